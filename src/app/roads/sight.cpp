/*
 * Answers, for the roads, what a player could see and touch right now under a given name. Called
 * turns the name into objects, by path first and then by what controls show or do. ReachOf then
 * tries each of them on its canvas or through the cameras, and yields either a place for the
 * finger or the obstacle, which WhyNot reports. The scene is looked at afresh in each call; only
 * Search remembers something, namely which list it is turning and in which direction.
 */
#include "app/roads/sight.h"

#include "engine/base/split_reader.h"
#include "engine/base/utf16.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/physics/collider.h"
#include "engine/physics/collider_pointer.h"
#include "engine/physics/shape.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"

namespace client {
namespace {

using namespace engine;

template <class Visit>
void ForEach(SceneObject& object, Among among, Visit& visit) {
    // Cuts off the whole branch, children included.
    if (among == Among::Active && !object.IsActive()) return;
    visit(object);
    // Parents come before their children and siblings in their order, which decides who is first
    // where callers take the first match.
    for (auto* child : object.Children()) ForEach(*child, among, visit);
}

/// "Row3/claim" is a claim somewhere below a Row3.
bool IsNamed(const SceneObject& object, const std::vector<std::string>& path) {
    if (object.Name() != path.back()) return false;
    const auto* above = object.Parent();
    // Climbs from the last name but one to the first, and levels between them may be skipped:
    // List/Row3/Box/claim answers to "Row3/claim" and to "List/claim". The step to the parent
    // after each match keeps one object from serving two names. A path of one name skips the loop.
    for (size_t i = path.size() - 1; i-- > 0; above = above->Parent()) {
        while (above && above->Name() != path[i]) above = above->Parent();
        if (!above) return false;
    }
    return true;
}

/// Not what only a control inside it does, as a row of an open list.
bool Shows(const Control& control, const std::string& text) {
    const auto labels = control.Object().GetAllBelow<Label>();
    return std::ranges::any_of(labels, [&](const Label* label) {
        // The plain text must be the whole of it: "Claim" does not find a button that reads "Claim
        // all". The nearest control above the label must be this one, or a dropdown would answer
        // for its rows.
        return label->Text().find(text) != std::string::npos && label->PlainText() == text &&
               &label->Object().GetAbove<Control>()->Object() == &control.Object();
    });
}

/// By name; if there is none, by what controls show or do.
std::vector<SceneObject*> Called(const std::string& name, Among among = Among::Active) {
    const auto path = Split(name, '/');
    std::vector<SceneObject*> found;
    const auto visit = [&](SceneObject& object) {
        if (IsNamed(object, path)) found.push_back(&object);
    };
    for (auto* top : Scenes::Tops()) ForEach(*top, among, visit);
    // Names win: a text on a button is not looked at while some object is called the same.
    if (!found.empty()) return found;
    for (auto* control : Scenes::FindAll<Control>(among)) {
        const auto* button = control->As<Button>();
        const auto does = [&](const Binding& binding) { return binding.operation == name; };
        if ((button && std::ranges::any_of(button->clicked.bindings, does)) || Shows(*control, name))
            found.push_back(&control->Object());
    }
    return found;
}

bool IsPartOf(const SceneObject& part, const SceneObject& whole) {
    return &part == &whole || part.IsBelow(whole);
}

bool IsOnScreen(glm::vec2 place) {
    // The far edges are outside: at a width of 1920, x = 1919.5 still counts and 1920 does not.
    return place.x >= 0 && place.y >= 0 && place.x < float(Screen::Width()) && place.y < float(Screen::Height());
}

/// On the screen's own canvases. What stands in the world has its place from the main camera.
bool IsOnCanvas(const SceneObject& object) {
    // Without a rect, or on a canvas that is not among the screen's own, an object is treated as
    // standing in the world.
    const auto* canvas = object.RectOrNull() ? Canvas::Of(object) : nullptr;
    return canvas && std::ranges::count(Canvas::OnScreen(), canvas) > 0;
}

struct Reach {
    // Set when a finger gets there, and then obstacle is empty; otherwise obstacle says why not.
    std::optional<glm::vec2> place;
    std::string obstacle;
};

Reach OnCanvas(const SceneObject& object) {
    const auto bounds = object.Rect().Bounds();
    const auto start = CanvasToScreen(object.Rect(), bounds.LowerLeft()),
               end = CanvasToScreen(object.Rect(), bounds.UpperRight());
    // Only what lies on the screen counts: what darkens it is often larger.
    const glm::vec2 screen(Screen::Width() - 1, Screen::Height() - 1);
    // On a screen 1920 wide, a panel from -400 to 800 counts from 0 to 800, so its middle is tried
    // at 400 and not at 200.
    const auto least = glm::clamp(glm::min(start, end), glm::vec2(0), screen),
               most = glm::clamp(glm::max(start, end), glm::vec2(0), screen);
    // Both ends were clamped to the same edge: 2000 to 2300 becomes 1919 to 1919.
    if (least.x == most.x || least.y == most.y) return {{}, "it lies outside the screen"};
    Reach reach;
    // Where its middle is covered, as by a list's edge or by its own buttons, another part will do.
    for (const glm::vec2 part : {glm::vec2(.5, .5), {.5, .2}, {.5, .8}, {.2, .5}, {.8, .5}, {.2, .2}, {.8, .8}}) {
        // With 100 to 300 in sight, the part .2 lies at 140.
        const auto place = glm::mix(least, most, part);
        const auto hits = Canvas::HitsAt(place);
        if (hits.empty() || !IsPartOf(hits[0]->Object(), object)) {
            // Overwritten by each part that fails, so the last one tried is reported.
            reach.obstacle = hits.empty() ? "touches pass through it" : hits[0]->Object().Path() + " lies over it";
            continue;
        }
        const auto *control = hits[0]->Object().GetAbove<Control>(), *own = object.Get<Control>();
        // A hit without a control above it is accepted. If the object is a control itself, the hit
        // must belong to it and not to a button inside it; if it is a mere container, a usable
        // control within will do.
        if (!control || (control->CanBeUsed() && (!own || control == own))) return {place, {}};
        reach.obstacle = control->CanBeUsed() ? control->Object().Path() + " lies over it" : "it cannot be used now";
    }
    return reach;
}

Reach InWorld(const SceneObject& object) {
    const auto* main = Camera::Main();
    const auto* collider = object.GetBelow<Collider>();
    const auto* shape = object.GetBelow<Shape>();
    if (!main || (!collider && !shape)) return {{}, "it stands in the world, and nothing there feels a finger"};
    std::vector<const Camera*> cameras{main};
    // Overlay cameras are asked after the main one, and only while they live.
    for (const auto& overlay : main->overlays)
        if (overlay && overlay->IsLive()) cameras.push_back(overlay.Get());
    // A shape's bounds are flat, so the depth comes from its transform.
    const glm::vec3 middle =
        collider ? collider->Center() : glm::vec3(shape->Bounds().Center(), shape->GetTransform().Position().z);
    Reach reach{{}, "no camera sees it"};
    for (const auto* camera : cameras) {
        const glm::vec3 seen = camera->ToScreen(middle);
        const glm::vec2 place(seen);
        // A depth of 0 or less is not in front of the camera, though it may still project to a
        // place on the screen.
        if (seen.z <= 0 || !IsOnScreen(place)) continue;
        // Whatever feels a touch on a canvas comes before the world.
        if (const auto hits = Canvas::HitsAt(place); !hits.empty()) {
            reach.obstacle = hits[0]->Object().Path() + " lies over it";
            continue;
        }
        // The collider found there must be the object or a part of it; otherwise the next camera
        // is tried.
        const auto* under = ColliderPointer::ObjectAt(place);
        if (under && IsPartOf(*under, object)) return {place, {}};
        if (under) reach.obstacle = under->Path() + " stands before it";
    }
    return reach;
}

Reach ReachOf(const SceneObject& object) {
    return IsOnCanvas(object) ? OnCanvas(object) : InWorld(object);
}

/// The words of a link, within their text.
std::optional<glm::vec2> PlaceOfLink(const std::string& words) {
    for (const auto* label : Scenes::FindAll<Label>()) {
        const auto& layout = label->Layout();
        for (const auto& link : layout.Text().links) {
            // Links count in UTF-16 units while the text is a byte string, so a plain substr would
            // cut Chinese words in the wrong place. A link at 4 with length 3 covers 4 up to 7.
            const auto first = size_t(link.first), end = first + size_t(link.length);
            if (Utf16Slice(layout.Text().Plain(), first, end) != words) continue;
            const auto bounds = label->Rect().Bounds();
            // Halfway between the cursor before the letter and the one after it, so the finger
            // does not land on an edge. The cursor is measured from the label's upper left corner.
            const auto inside =
                (layout.CursorAt(link.first) + layout.CursorAt(link.first + 1)) * 0.5f;  // its first letter
            const auto place = CanvasToScreen(label->Rect(), glm::vec2(bounds.x, bounds.Top()) + inside);
            const auto hits = Canvas::HitsAt(place);
            if (!hits.empty() && &hits[0]->Object() == &label->Object() && label->LinkAt(place)) return place;
        }
    }
    return {};
}

/// Of the first of its graphics that shows there.
std::optional<glm::vec2> SeenMiddle(const SceneObject& object) {
    const auto isSeen = [&](const Graphic* graphic, glm::vec2 place) {
        // Something in front hides the graphic only if it takes touches and belongs to another
        // object; mere decoration and the object's own parts do not.
        for (const auto* shown : IsOnScreen(place) ? Canvas::ShownAt(place) : std::vector<Graphic*>()) {
            if (shown == graphic) return true;
            if (shown->IsTarget() && !IsPartOf(shown->Object(), object)) return false;
        }
        return false;
    };
    if (!IsOnCanvas(object)) return {};
    for (const auto* graphic : object.GetAllBelow<Graphic>())
        if (const auto place = CanvasToScreen(graphic->Rect(), graphic->Rect().Bounds().Center());
            isSeen(graphic, place))
            return place;
    return {};
}

std::vector<ScrollArea*> ListsInSight() {
    std::vector<ScrollArea*> lists;
    for (auto* list : Scenes::FindAll<ScrollArea>()) {
        const auto& view = list->Viewport();
        const auto hits = Canvas::HitsAt(CanvasToScreen(view, view.Bounds().Center()));
        // A list whose middle is covered, as by a popup, is left out, since the wheel would turn
        // what lies over it.
        if (list->Content() && !hits.empty() && IsPartOf(hits[0]->Object(), list->Object())) lists.push_back(list);
    }
    return lists;
}

/// 1 where it lies further on, -1 further back, 0 when the list shows it.
float WayTo(const SceneObject& object, const ScrollArea& list) {
    const auto& view = list.Viewport();
    const glm::vec2 middle =
        view.PointToLocal(object.Rect().PointToWorld(glm::vec3(object.Rect().Bounds().Center(), 0)));
    const auto bounds = view.Bounds();
    if (bounds.Contains(middle)) return 0;
    // Upwards is positive, so further on in a vertical list means lower: in a view from -200 to
    // 200, a row at -350 gives 1 and one at 350 gives -1.
    return (list.isVertical ? middle.y < bounds.y : middle.x >= bounds.Right()) ? 1 : -1;
}

/// By a third of what it shows, so that nothing is passed over.
void Turn(const ScrollArea& list, float way) {
    constexpr float unitsPerNotch = 40;
    const auto& view = list.Viewport();
    const float third = (list.isVertical ? view.Size().y : view.Size().x) / 3;
    const auto place = CanvasToScreen(view, view.Bounds().Center());
    // The pointer goes there first, so that the wheel meets this list.
    Input::Post({.kind = InputEvent::PointerMove, .position = place});
    // A view 600 units high turns by 200, which is 5 notches; further on is the negative
    // direction. Lists that run sideways get the same vertical wheel.
    Input::Post({.kind = InputEvent::Wheel, .position = place, .wheel = {0, -way * third / unitsPerNotch}});
}

}  // namespace

std::optional<glm::vec2> Sight::PlaceOf(const std::string& name) {
    // Of several with the name, the first that can be reached is taken, so a covered one does not
    // block the others. Links are the last resort.
    for (const auto* object : Called(name))
        if (const auto reach = ReachOf(*object); reach.place) return reach.place;
    return PlaceOfLink(name);
}

bool Sight::IsSeen(const std::string& name) {
    return std::ranges::any_of(Called(name), [](const SceneObject* object) {
        // What stands in the world or draws nothing counts as seen once it is active.
        return !IsOnCanvas(*object) || !object->GetBelow<Graphic>() || SeenMiddle(*object);
    });
}

std::optional<glm::vec2> Sight::MiddleOf(const std::string& name) {
    // Being drawn is enough here, whether or not it feels a touch, unlike in PlaceOf.
    for (const auto* object : Called(name))
        if (const auto middle = SeenMiddle(*object)) return middle;
    return {};
}

bool Sight::Reads(const std::string& name, const std::string& text) {
    return std::ranges::any_of(Called(name), [&](const SceneObject* object) {
        const auto labels = object->GetAllBelow<Label>();
        return std::ranges::any_of(
            labels, [&](const Label* label) { return label->PlainText().find(text) != std::string::npos; });
    });
}

std::string Sight::WhyNot(const std::string& name) {
    if (const auto found = Called(name); !found.empty()) return ReachOf(*found[0]).obstacle;
    // Nothing active has the name, so a second look includes what is switched off.
    const auto asleep = Called(name, Among::All);
    return asleep.empty() ? "there is no such thing" : asleep[0]->Path() + " is switched off";
}

void Sight::Search::LookFurther() {
    const auto lists = ListsInSight();
    const auto known = Called(name);
    // If the object exists inside a list, that list is turned straight towards it; once it is
    // shown, the way is 0 and the wheel does not move.
    for (auto* list : lists)
        for (const auto* object : known)
            if (object->IsBelow(list->Content()->Object())) return Turn(*list, WayTo(*object, *list));
    // An object outside these lists cannot be brought into sight by turning them. Only an unknown
    // name is searched for blindly, as its row may not exist until the list gets there.
    if (!known.empty() || lists.empty()) return;
    // Two ways per list, on and then back: with two lists, ways 0 and 1 turn the first, 2 and 3
    // the second, and 4 begins again.
    auto& list = *lists[ways / 2 % lists.size()];
    const float way = ways % 2 ? -1 : 1;
    const glm::vec2 position = list.Position();
    // A vertical position runs from 1 at the top to 0 at the bottom, so it is reversed to give 0
    // at the start and 1 at the end.
    const float gone = list.isVertical ? 1 - position.y : position.x;
    constexpr float almost = 0.001f;
    // At the end of its way the list rests for this call, and the next call takes the next way.
    // The small margin absorbs rounding, without which the search could stay at an end for good.
    if (way > 0 ? gone > 1 - almost : gone < almost)
        ++ways;
    else
        Turn(list, way);
}

}  // namespace client

/*
 * Draws canvases into lists and finds what lies under a point of the screen. One walk through the
 * objects serves both, so that drawing and pointing agree on order, groups and masks. Live
 * canvases are kept in one list; those on screen are sorted from back to front, and each keeps its
 * picture until something in it or the scale changes. A root canvas draws all below it, down to
 * the next root. Places on the screen are counted from the lower left corner of the base canvas,
 * in units that the screen's scale turns into pixels.
 */
#include "engine/ui/canvas.h"

#include <algorithm>

#include "engine/base/process_state.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/render/view.h"
#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphic.h"

namespace engine {
namespace {

// Plain pointers, in the order of enabling: Enabled adds a canvas and Disabled must take it out
// before it goes.
ProcessState<std::vector<Canvas*>> liveCanvases;

}  // namespace

REGISTER(Canvas)
REGISTER(CanvasGroup)
REGISTER(Mask)

namespace {

/// Visits the graphics of one canvas from back to front, with what the groups around them bring along.
class CanvasWalk {
 public:
    void Walk(const Canvas& canvas) {
        top = &canvas;
        // One that sorts itself inside another leaves its masks, but not its groups.
        const auto* parent = canvas.Object().Parent();
        // Begins at the parent, since the walk adds the groups on the canvas's own object itself.
        Walk(canvas.Object(), parent ? GroupsFrom(*parent) : Groups());
    }

 protected:
    struct Groups {
        float alpha = 1;
        bool blocksPointers = true;

        // Alphas multiply: 0.5 inside 0.8 gives 0.4. Once a group lets pointers through, those
        // below it cannot take that back, unless one ignores the groups above.
        void Add(const CanvasGroup& group) {
            alpha *= group.Alpha();
            blocksPointers = blocksPointers && group.BlocksPointers();
        }
    };

    // Not virtual, but protected: walks live on the stack and are not deleted through this base.
    ~CanvasWalk() = default;
    virtual void Visit(Graphic& graphic, const Groups& groups) = 0;
    /// False leaves out what is below the mask.
    virtual bool EnterMask(RectTransform& rect) = 0;
    virtual void LeaveMask() {}

 private:
    static Groups GroupsFrom(const SceneObject& object) {
        Groups groups;
        for (const auto* above = &object; above; above = above->Parent()) {
            const auto* group = above->Get<CanvasGroup>();
            if (!group || !group->IsLive()) continue;
            groups.Add(*group);
            // Its own values are in already; just those further up are left out, as when the walk
            // goes down and starts over at such a group.
            if (group->IgnoresGroupsAbove()) break;
        }
        return groups;
    }

    // `groups` is a copy, so what an object adds reaches its children but not its siblings.
    void Walk(const SceneObject& object, Groups groups) {
        if (!object.IsActive() || object.IsDoomed()) return;  // a second finger must not press it again
        const Mask* mask = nullptr;
        // Goes through all components before anything is visited, so a group counts for a graphic
        // that stands before it on the same object.
        for (auto* component : object.Components()) {
            if (!component->IsLive()) continue;
            if (const auto* group = component->As<CanvasGroup>()) {
                if (group->IgnoresGroupsAbove()) groups = {};
                groups.Add(*group);
            } else if (const auto* inner = component->As<Canvas>()) {
                // Leaves out the whole object with its children. `top` is excepted, or the walk
                // would end where it begins.
                if (inner != top && inner->IsRoot()) return;  // it draws itself
            } else if (!mask) {
                mask = component->As<Mask>();
            }
        }
        // By index, with the size read anew each time, so the loop holds even if a visit adds
        // components.
        for (size_t i = 0; i < object.Components().size(); ++i) {
            auto* graphic = object.Components()[i]->As<Graphic>();
            if (graphic && graphic->IsLive()) Visit(*graphic, groups);
        }
        // Graphics on the mask's own object came before, so the mask does not cut them. LeaveMask
        // follows only a mask that was entered, which keeps clips in pairs.
        if (mask && !EnterMask(object.Rect())) return;
        for (const auto* child : object.Children()) Walk(*child, groups);
        if (mask) LeaveMask();
    }

    const Canvas* top = nullptr;
};

class Painter final : public CanvasWalk {
 public:
    Painter(DrawList& to, const glm::mat4& worldToCanvas) : list(to), toCanvas(worldToCanvas) {}

 private:
    void Visit(Graphic& graphic, const Groups& groups) override {
        if (groups.alpha <= 0) return;
        list.SetSpace(toCanvas * graphic.GetTransform().ToWorld());
        list.SetAlpha(groups.alpha);
        list.SetMaterial(graphic.GetMaterial(), graphic.Rect().Bounds());
        graphic.Draw(list);
    }
    bool EnterMask(RectTransform& rect) override {
        // The bounds are in the mask's own coordinates, so its space has to be set before the
        // clip.
        list.SetSpace(toCanvas * rect.ToWorld());
        list.PushClip(rect.Bounds());
        return true;
    }
    void LeaveMask() override { list.PopClip(); }

    DrawList& list;
    const glm::mat4 toCanvas;
};

/// What lies at a point and counts there.
template <bool (*counts)(const Graphic& graphic, float alpha, bool blocksPointers)>
class PointFinder final : public CanvasWalk {
 public:
    explicit PointFinder(glm::vec3 worldPoint) : point(worldPoint) {}
    std::vector<Graphic*> found;

 private:
    void Visit(Graphic& graphic, const Groups& groups) override {
        if (!counts(graphic, groups.alpha, groups.blocksPointers)) return;
        // Each graphic is tested in its own space, so turned and scaled ones are hit where they
        // are seen. The bounds are asked first, then the graphic's finer test.
        const glm::vec2 local = graphic.GetTransform().PointToLocal(point);
        if (graphic.Rect().Bounds().Contains(local) && graphic.IsHit(local)) found.push_back(&graphic);
    }
    bool EnterMask(RectTransform& rect) override { return rect.Bounds().Contains(glm::vec2(rect.PointToLocal(point))); }

    const glm::vec3 point;
};

// Alpha does not matter here: an invisible graphic can still take pointers.
bool IsHit(const Graphic& graphic, float, bool blocksPointers) {
    return graphic.IsTarget() && blocksPointers;
}
bool IsShown(const Graphic& graphic, float alpha, bool) {
    return alpha * graphic.Alpha() > 0;
}

void AddCanvases(ScreenPicture& picture) {
    // The picture gets pointers to the lists inside the canvases, which therefore have to stay
    // alive while it is used.
    for (auto* canvas : Canvas::OnScreen()) picture.canvases.push_back(&canvas->Picture());
}
const PictureSource canvases{&AddCanvases};

}  // namespace

// Adds up outwards: order 2 inside a canvas of order 10 gives 12. One in the world counts by
// itself.
int Canvas::Order() const {
    const auto* parent = isInWorld ? nullptr : Object().Parent();
    const auto* outer = parent ? Of(*parent) : nullptr;
    return outer ? outer->Order() + order : order;
}

void Canvas::SetOrder(int newOrder) {
    order = sortingOrder = newOrder;
    NoteVisualChange();
}

void Canvas::SetSortsItself(bool sorts) {
    if (sortsItself == sorts) return;
    const bool wasLive = IsLive();
    // Leaves and enters again, so that the canvas around it hears of the change both ways. This
    // also puts it last among the live ones, which decides between equals in OnScreen.
    if (wasLive) Disabled();
    sortsItself = sorts;
    if (wasLive) Enabled();
}

void Canvas::Enabled() {
    NoteVisualChange();  // to the canvas around it, which may have drawn what is below
    Object().SetDrawsItself(sortsItself || isInWorld);
    liveCanvases->push_back(this);
    sortingOrder = order;
    if (isInWorld) EnterView(*this);
    FitScreen();
}

void Canvas::Disabled() {
    std::erase(*liveCanvases, this);
    if (isInWorld) LeaveView(*this);
    Object().SetDrawsItself(false);
    NoteVisualChange();  // now that canvas may draw it
}

// Asks Of, which asks this again one canvas further up, until the parents run out. A canvas that
// is switched off does not count, so one inside it can become a root.
bool Canvas::IsRoot() const {
    if (sortsItself || isInWorld) return true;
    const auto* parent = Object().Parent();
    return !parent || !Of(*parent);
}

Canvas* Canvas::Of(const SceneObject& object) {
    for (const auto* above = &object; above; above = above->Parent())
        if (auto* canvas = above->Get<Canvas>(); canvas && canvas->IsSwitchedOn() && canvas->IsRoot()) return canvas;
    return nullptr;
}

std::vector<Canvas*> Canvas::OnScreen() {
    std::vector<Canvas*> shown;
    for (auto* canvas : *liveCanvases)
        if (!canvas->isInWorld && canvas->IsRoot()) shown.push_back(canvas);
    // Inner ones that sort themselves lie over their outer one at the same order.
    const auto depth = [](const Canvas* canvas) {
        int levels = 0;
        for (const auto* above = canvas->Object().Parent(); above; above = above->Parent()) ++levels;
        return levels;
    };
    // Stable, so canvases with equal order and depth stay as they were enabled. An inner one of
    // order 0 in an outer one of order 3 also has 3, and comes later by its depth.
    std::ranges::stable_sort(shown, {},
                             [&](const Canvas* canvas) { return std::pair(canvas->Order(), depth(canvas)); });
    return shown;
}

void Canvas::FitScreen() {
    const auto* parent = Object().Parent();
    // Inner canvases keep the size they were given, even if they sort themselves.
    if (isInWorld || (parent && Of(*parent))) return;
    const float scale = Screen::PixelsPerUnit();
    // 1920 by 1080 pixels at 2 pixels per unit make 960 by 540 units.
    const glm::vec2 size = glm::vec2(Screen::Width(), Screen::Height()) / scale;
    auto* rect = Object().RectOrNull();
    if (rect && rect->Size() != size) rect->SetSize(size);
}

std::vector<Canvas*> Canvas::Outermost() {
    std::vector<Canvas*> outermost;
    for (auto* canvas : *liveCanvases) {
        const auto* parent = canvas->Object().Parent();
        if (!parent || !Of(*parent)) outermost.push_back(canvas);
    }
    return outermost;
}

// The one whose lower left corner is that of the screen. Goes outwards through all canvases that
// sort themselves; one in the world is its own base.
const Canvas& Canvas::Base() const {
    const auto* parent = Object().Parent();
    const auto* outer = isInWorld || !parent ? nullptr : Of(*parent);
    return outer ? outer->Base() : *this;
}

glm::vec2 Canvas::Corner() const {
    const auto bounds = Rect().Bounds();
    return bounds.LowerLeft();
}

glm::mat4 Canvas::PictureToWorld() const {
    // Moves by the corner first and then into the world. With a corner at (-480, -270), the
    // picture's (0, 0) lies there and not at the rect's origin.
    return glm::translate(GetTransform().ToWorld(), glm::vec3(Corner(), 0));
}

const DrawList& Canvas::Picture() {
    // Before the check below, since it may resize the rect that is drawn.
    FitScreen();
    const float scale = isInWorld ? 1 : Screen::PixelsPerUnit();
    if (filledAt == Object().LastPictureChange() && filledScale == scale && !list.IsStale()) return list;
    // A canvas that sorts itself inside another one counts from the screen's corner all the same.
    list.Begin(scale, !isInWorld);
    Painter(list, glm::inverse(Base().PictureToWorld())).Walk(*this);
    // Read again after the walk, so that changes noted while drawing count as drawn and do not
    // fill the list once more next time.
    filledAt = Object().LastPictureChange();
    filledScale = scale;
    return list;
}

template <class Finder>
std::vector<Graphic*> Canvas::FindAt(glm::vec2 screenPoint) {
    std::vector<Graphic*> all;
    for (auto* canvas : OnScreen()) {
        Finder finder(canvas->WorldAt(screenPoint));
        finder.Walk(*canvas);
        all.insert(all.end(), finder.found.begin(), finder.found.end());
    }
    // Canvases and walks both go from back to front, so the topmost comes first after this.
    std::ranges::reverse(all);
    return all;
}

std::vector<Graphic*> Canvas::HitsAt(glm::vec2 screenPoint) {
    return FindAt<PointFinder<&IsHit>>(screenPoint);
}
std::vector<Graphic*> Canvas::ShownAt(glm::vec2 screenPoint) {
    return FindAt<PointFinder<&IsShown>>(screenPoint);
}

std::optional<glm::vec2> Canvas::ToScreen(glm::vec3 world) const {
    if (isInWorld) {
        const auto* camera = Camera::Main();
        if (!camera) return {};
        const auto seen = camera->ToScreen(world);
        // What is not in front of the camera has no place on the screen.
        return seen.z > 0 ? std::optional(glm::vec2(seen)) : std::nullopt;
    }
    const auto& base = Base();
    const glm::vec2 local = base.GetTransform().PointToLocal(world);
    // With the corner at (-480, -270) and 2 pixels per unit, local (0, 0) gives (960, 540);
    // WorldAt goes the same way back.
    return (local - base.Corner()) * Screen::PixelsPerUnit();
}

glm::vec3 Canvas::WorldAt(glm::vec2 screenPoint) const {
    const auto& base = Base();
    return base.GetTransform().PointToWorld(glm::vec3(screenPoint / Screen::PixelsPerUnit() + base.Corner(), 0));
}

std::optional<glm::vec2> Canvas::FromScreen(glm::vec2 screenPoint, const RectTransform& space) const {
    if (isInWorld) {
        const auto* camera = Camera::Main();
        if (!camera) return {};
        const auto ray = camera->Through(screenPoint);
        const glm::vec3 normal = space.Forward();
        const float towards = glm::dot(ray.direction, normal);
        // The ray runs along the plane and would meet it nowhere, or so far off that the division
        // is of no use.
        if (std::abs(towards) < 1e-6f) return {};
        // Where the ray meets the plane of `space`, which may be tilted against the canvas: 5 away
        // along the normal with `towards` 0.5 gives 10. Below 0 it lies behind the ray's origin.
        const float distance = glm::dot(space.Position() - ray.origin, normal) / towards;
        if (distance < 0) return {};
        return glm::vec2(space.PointToLocal(ray.origin + ray.direction * distance));
    }
    return glm::vec2(space.PointToLocal(WorldAt(screenPoint)));
}

std::optional<glm::vec2> ScreenToLocal(const RectTransform& rect, glm::vec2 screenPoint) {
    const auto* canvas = Canvas::Of(rect.Object());
    return canvas ? canvas->FromScreen(screenPoint, rect) : std::nullopt;
}

glm::vec2 CanvasToScreen(const RectTransform& rect, glm::vec2 localPoint) {
    const auto* canvas = Canvas::Of(rect.Object());
    const auto point = canvas ? canvas->ToScreen(rect.PointToWorld(glm::vec3(localPoint, 0))) : std::nullopt;
    // Without a canvas, or for a point the main camera cannot place, this gives (0, 0); callers
    // that must tell the difference need Canvas::ToScreen.
    return point.value_or(glm::vec2(0));
}

void CanvasGroup::SetAlpha(float newAlpha) {
    // Only a real change is noted, so setting the same alpha each frame does not spoil the
    // picture.
    if (alpha != newAlpha) NoteVisualChange();
    alpha = newAlpha;
}

void CanvasGroup::SetInteractable(bool canBeUsed) {
    if (isInteractable != canBeUsed) NoteVisualChange();
    isInteractable = canBeUsed;
}

void CanvasGroup::SetIgnoresGroupsAbove(bool ignores) {
    if (ignoresGroupsAbove != ignores) NoteVisualChange();
    ignoresGroupsAbove = ignores;
}

// The nearest group speaks first. One that is not interactable forbids at once, even if it ignores
// those above; one that is and ignores them allows, whatever stands further up.
bool CanvasGroup::LetsUse(const SceneObject& object) {
    for (const auto* above = &object; above; above = above->Parent()) {
        const auto* group = above->Get<CanvasGroup>();
        if (!group || !group->IsSwitchedOn()) continue;
        if (!group->isInteractable) return false;
        if (group->ignoresGroupsAbove) return true;
    }
    return true;
}

}  // namespace engine

/*
 * Keeps the tree of scene objects and decides which of them are active. Changes of the switch or
 * the parent end in Refresh, which compares the wanted state with the present one and calls Wake
 * or Sleep; these pass the change on to components first and then to children. Hooks run in the
 * middle of this and may change the same lists and flags, so the loops check again after each
 * call. Attach and Detach also stamp the trees they touch with a growing number, from which
 * canvases see that something changed.
 */
#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/scene/component_life.h"
#include "engine/scene/component_type.h"
#include "engine/scene/layers.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"

namespace engine {
namespace {

int64_t lastNumber = 0;
// One counter for all trees, so that stamps from different objects can be compared.
uint64_t changes = 0;  // of how anything looks

/// Visits a list that the visits may change: who stands in it all the while is visited.
template <class T, class Visit>
void ForEachLive(const std::vector<T*>& list, Visit visit) {
    // The index moves on only if the visited entry still stands there. If visiting a in [a, b, c]
    // removes a, then b slides to index 0 and is visited next.
    for (size_t i = 0; i < list.size();) {
        auto* now = list[i];
        if (!visit(*now)) return;
        if (i < list.size() && list[i] == now) ++i;
    }
}

}  // namespace

SceneObject::SceneObject() : number(++lastNumber) {}

SceneObject& SceneObject::Make(std::string name, SceneObject* parent) {
    auto& made = MakeAsleep(std::move(name), parent, parent && parent->RectOrNull());
    made.SetActive(true);
    return made;
}

SceneObject& SceneObject::MakeAsleep(std::string name, SceneObject* parent, bool asRectangle) {
    auto* made = new SceneObject;
    // Balanced by the LetGo in FreeDestroyed, after Bury has listed the object.
    made->Keep();
    made->name = std::move(name);
    // Must come before SetActive(true), which returns early for an object that is switched on
    // already, as new ones are by default.
    made->switchedOn = false;
    made->transform = asRectangle ? new RectTransform : new Transform;
    made->AddComponent(*made->transform);
    made->Attach(parent ? *parent : Scenes::Current());
    return *made;
}

std::string SceneObject::Path() const {
    // Parent() hides the scene's top, so the scene name is not part of the path.
    const auto* above = Parent();
    return above ? above->Path() + "/" + name : name;
}

// ---- activity

void SceneObject::SetActive(bool on) {
    if (switchedOn == on) return;
    switchedOn = on;
    Refresh();
}

void SceneObject::Refresh() {
    NoteVisualChange();
    // A switched-on object below a sleeping parent stays asleep until the parent's Wake refreshes
    // it. Without a parent only a scene's top can be active, so a detached object goes to sleep.
    const bool shouldBeActive = switchedOn && !destroying && (parent ? parent->active : isSceneTop);
    if (shouldBeActive == active) return;
    if (shouldBeActive)
        Wake();
    else
        Sleep();
}

void SceneObject::Wake() {
    // Set before the loops, because the children's Refresh reads it from their parent.
    active = true;
    // Hooks may add components and children, or put this very object to sleep again.
    ForEachLive(components, [this](Component& component) {
        ComponentLife::Create(component);
        if (active && component.switchedOn) ComponentLife::SetLive(component, true);
        return active;
    });
    if (!active) return;
    ForEachLive(children, [this](SceneObject& child) {
        child.Refresh();
        return active;
    });
}

// The mirror of Wake. If a hook wakes the object again, the nested Wake has already gone through
// the lists, and this pass stops instead of undoing it.
void SceneObject::Sleep() {
    active = false;
    ForEachLive(components, [this](Component& component) {
        ComponentLife::SetLive(component, false);
        return !active;
    });
    if (active) return;
    ForEachLive(children, [this](SceneObject& child) {
        child.Refresh();
        return !active;
    });
}

// ---- place in the tree

SceneObject* SceneObject::Parent() const {
    return parent && !parent->isSceneTop ? parent : nullptr;
}

// Ends at the object right below the scene's top, so two such objects in one scene keep separate
// stamps. Called on the scene's top, it returns that.
const SceneObject& SceneObject::Top() const {
    const auto* top = this;
    while (top->parent && !top->parent->isSceneTop) top = top->parent;
    return *top;
}

void SceneObject::NoteVisualChange() {
    NotePictureChange();
    // Takes the number NotePictureChange has just drawn, so the order of these two lines matters.
    Top().lastVisualChange = changes;
}

void SceneObject::NotePictureChange() {
    // Climbs to the nearest object that draws itself, or else to the one without a visible parent.
    // A change inside a nested drawer thus leaves the stamps of outer ones alone.
    auto* drawer = this;
    while (!drawer->drawsItself && drawer->Parent()) drawer = drawer->parent;
    drawer->lastPictureChange = ++changes;
}

uint64_t SceneObject::LastPictureChange() const {
    uint64_t last = 0;  // where it stands, and what fades it, counts too
    for (const auto* above = this; above; above = above->Parent()) last = std::max(last, above->lastPictureChange);
    return last;
}

void SceneObject::Attach(SceneObject& to) {
    parent = &to;
    to.children.push_back(this);
    NoteVisualChange();
}

void SceneObject::Detach() {
    // Noted while the parent is still set, so the tree being left gets the stamp. Attach notes
    // after linking, for the tree being joined.
    NoteVisualChange();
    if (parent) std::erase(parent->children, this);
    parent = nullptr;
}

void SceneObject::SetParent(SceneObject* newParent, bool keepPlace) {
    auto& to = newParent ? *newParent : Scenes::Current();
    if (parent == &to) return;
    if (&to == this || to.IsBelow(*this)) throw std::logic_error(Path() + " cannot hang below itself");
    // World values are read before the move, since they are to be restored under another parent.
    // Only position and rotation are restored.
    const auto place = transform->Position();
    const auto turn = transform->Rotation();
    Detach();
    Attach(to);
    if (keepPlace) {
        transform->SetPosition(place);
        transform->SetRotation(turn);
    }
    Refresh();
    TellParentChanged();
}

void SceneObject::TellParentChanged() {
    // Size is read anew in each round, so components added by a hook on the way are told too.
    for (size_t i = 0; i < components.size(); ++i) ComponentLife::TellParentChanged(*components[i]);
    for (size_t i = 0; i < children.size(); ++i) children[i]->TellParentChanged();
}

int SceneObject::Index() const {
    if (!parent) return 0;
    return static_cast<int>(std::ranges::find(parent->children, this) - parent->children.begin());
}

void SceneObject::SetIndex(int index) {
    if (!parent) return;
    NoteVisualChange();
    auto& siblings = parent->children;
    std::erase(siblings, this);
    // The object is already out of the list when the index is clamped. Of three children two
    // remain, so index 9 becomes 2, which is last; a negative index becomes 0.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    // Follows the raw parent, so a scene's top counts as above its objects, unlike in FindAbove.
    for (const auto* above = parent; above; above = above->parent)
        if (above == &other) return true;
    return false;
}

RectTransform* SceneObject::RectOrNull() const {
    return transform->As<RectTransform>();
}

RectTransform& SceneObject::Rect() const {
    auto* rect = RectOrNull();
    if (!rect) throw std::logic_error(Path() + " has no rectangle");
    return *rect;
}

void SceneObject::SetLayer(std::string_view layerName) {
    if (const auto known = LayerNumber(layerName)) layer = *known;
}

// ---- components

void SceneObject::AddComponent(Component& component) {
    component.Keep();
    component.object = this;
    // Linked and listed before any hook runs, so that a created hook can already find the
    // component. On a sleeping object the hooks wait for Wake.
    components.push_back(&component);
    if (!active) return;
    ComponentLife::Create(component);
    // Asked again because the created hook may have put the object to sleep.
    if (active && component.switchedOn) ComponentLife::SetLive(component, true);
}

// ---- finding by name

SceneObject* SceneObject::Find(std::string_view path) const {
    const auto slash = path.find('/');
    const auto first = path.substr(0, slash);
    for (auto* child : children) {
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return child;
        // A dead end does not stop the search: for "Group/Icon" with two children named Group, the
        // second is tried when the first has no Icon.
        if (auto* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindDeep(std::string_view wanted) const {
    // Depth first: a match deep below the first child wins over the second child itself.
    for (auto* child : children) {
        if (child->name == wanted) return child;
        if (auto* found = child->FindDeep(wanted)) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindAbove(std::string_view wanted) const {
    for (auto* above = Parent(); above; above = above->Parent())
        if (above->name == wanted) return above;
    return nullptr;
}

}  // namespace engine

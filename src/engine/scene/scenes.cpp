/*
 * Holds the open scenes, the object that carries what outlives them, and the shelf for templates,
 * each as a top object with isSceneTop set. New objects without a parent hang below Current, which
 * opens a nameless scene when none is left. Lookups go through Tops, so they cover kept objects
 * and open scenes but not the shelf. Closing takes a scene off the list first and destroys it
 * afterwards, either queued or at once.
 */
#include "engine/scene/scenes.h"

#include <algorithm>

#include "engine/base/process_state.h"
#include "engine/scene/destruction.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

struct Loaded {
    std::vector<Ref<SceneObject>> scenes;
    Ref<SceneObject> current;  // if it is open; else the last one
    Ref<SceneObject> kept, shelf;

    // Scenes end before the kept objects and the shelf, so their hooks can still reach both.
    // DestroyNow merely buries, hence the release at the end.
    ~Loaded() {
        for (const auto& scene : std::exchange(scenes, {}))
            if (scene) scene->DestroyNow();
        for (auto* top : {&kept, &shelf})
            if (const auto last = std::exchange(*top, {})) last->DestroyNow();
        FreeDestroyed();
    }
};
// Goes first: whatever ends with its scene may touch anything else once more.
ProcessState<Loaded> loaded{true};

template <class Matches>
SceneObject* FindActive(const SceneObject& below, const Matches& matches) {
    for (auto* child : below.Children()) {
        // An inactive child is skipped with everything below it, as nothing there can be active.
        if (!child->IsActive()) continue;
        if (matches(*child)) return child;
        if (auto* found = FindActive(*child, matches)) return found;
    }
    return nullptr;
}

template <class Matches>
SceneObject* FindActive(const Matches& matches) {
    for (const auto* top : Scenes::Tops())
        if (auto* found = FindActive(*top, matches)) return found;
    return nullptr;
}

// Inactive objects are included, unlike in FindActive.
void CollectLayer(const SceneObject& below, int layer, std::vector<SceneObject*>& all) {
    for (auto* child : below.Children()) {
        if (child->Layer() == layer) all.push_back(child);
        CollectLayer(*child, layer, all);
    }
}

}  // namespace

SceneObject& Scenes::MakeTop(std::string name) {
    // Built by hand because MakeAsleep without a parent asks for Current, which with no scene open
    // would come back here without end.
    auto* top = new SceneObject;
    top->Keep();
    top->name = std::move(name);
    top->isSceneTop = true;
    top->transform = new Transform;
    top->AddComponent(*top->transform);
    // The switch is on by default and isSceneTop stands in for an active parent, so this wakes the
    // top.
    top->Refresh();
    return *top;
}

SceneObject& Scenes::Current() {
    auto& scenes = loaded->scenes;
    std::erase(scenes, nullptr);
    if (scenes.empty()) return Open("");
    // The current scene may be closed yet alive until the end of the frame. With A and B open and
    // A current, closing A makes B the answer at once.
    return std::ranges::count(scenes, loaded->current) > 0 ? *loaded->current : *scenes.back();
}

const std::string& Scenes::CurrentName() {
    return Current().Name();
}

SceneObject& Scenes::Open(std::string name) {
    auto& scene = MakeTop(std::move(name));
    loaded->scenes.push_back(&scene);
    MakeCurrent(scene);
    return scene;
}

void Scenes::MakeCurrent(SceneObject& scene) {
    loaded->current = &scene;
}

void Scenes::Close(std::string_view name, void (SceneObject::*destroy)()) {
    // Works on a copy, because the entries leave the list before any hook runs; objects made by
    // those hooks then join another scene. Every scene of that name is closed.
    const auto open = loaded->scenes;
    std::erase_if(loaded->scenes, [name](const auto& scene) { return !scene || scene->Name() == name; });
    for (const auto& scene : open)
        if (scene && scene->Name() == name) ((*scene).*destroy)();
}

void Scenes::Close(std::string_view name) {
    Close(name, &SceneObject::Destroy);
}

void Scenes::CloseNow(std::string_view name) {
    Close(name, &SceneObject::DestroyNow);
}

bool Scenes::IsOpen(std::string_view name) {
    return std::ranges::count(Names(), name) > 0;
}

std::vector<std::string> Scenes::Names() {
    std::vector<std::string> names;
    for (const auto& scene : loaded->scenes)
        if (scene) names.push_back(scene->Name());
    return names;
}

void Scenes::KeepOverLoads(SceneObject& object) {
    // Made on first use. It is a scene top too, so objects moved below it still report no parent.
    if (!loaded->kept) loaded->kept = &MakeTop("kept");
    object.SetParent(loaded->kept.Get());
}

std::vector<SceneObject*> Scenes::KeptObjects() {
    return loaded->kept ? loaded->kept->Children() : std::vector<SceneObject*>();
}

SceneObject& Scenes::Shelf() {
    if (!loaded->shelf) {
        loaded->shelf = &MakeTop("shelf");
        // Everything attached below stays asleep, whatever its own switch says, because Refresh
        // asks the parent.
        loaded->shelf->SetActive(false);
    }
    return *loaded->shelf;
}

std::vector<SceneObject*> Scenes::Tops() {
    // Leaves the shelf out, so templates do not turn up in searches, not even in those that
    // include inactive objects.
    std::vector<SceneObject*> tops;
    if (loaded->kept) tops.push_back(loaded->kept.Get());
    for (const auto& scene : loaded->scenes)
        if (scene) tops.push_back(scene.Get());
    return tops;
}

SceneObject* Scenes::Find(std::string_view name) {
    return FindActive([name](const SceneObject& object) { return object.Name() == name; });
}

SceneObject* Scenes::FindTagged(std::string_view tag) {
    return FindActive([tag](const SceneObject& object) { return object.Tag() == tag; });
}

std::vector<SceneObject*> Scenes::FindOnLayer(int layer) {
    std::vector<SceneObject*> all;
    for (const auto* top : Tops()) CollectLayer(*top, layer, all);
    return all;
}

}  // namespace engine

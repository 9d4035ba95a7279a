/*
 * Keeps shared lists of the live components that override a hook, and calls their hooks. SetLive
 * enters a component in the lists its type asks for and takes it out again; the functions of the
 * frame loop walk them. Each hook runs in a guard that names the component and the hook. Hooks may
 * switch components on and off during a walk, so places are emptied first and swept out after it.
 */
#include "engine/scene/component_life.h"

#include <algorithm>
#include <glm/vec2.hpp>

#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/component_type.h"
#include "engine/scene/hook_list.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

struct RectWatch {
    Component* component;
    glm::vec2 size;
};

struct Lists {
    HookList fixedUpdates, updates, lateUpdates, focusChanges, quits;
    std::vector<Component*> starting;
    std::vector<RectWatch> rectangles;
};
ProcessState<Lists> lists;

template <class Hook>
void Call(Component& component, const char* hook, Hook run) {
    Guard([&] { return component.Place() + "." + hook; }, run);
}

}  // namespace

void ComponentLife::Create(Component& component) {
    if (component.created) return;
    component.created = true;
    Call(component, "Created", [&] { component.Created(); });
}

void ComponentLife::SetLive(Component& component, bool live) {
    // Keeps a component from joining the lists twice. The flag changes before any hook runs, so a
    // hook that asks for the same state again ends here.
    if (component.live == live) return;
    component.live = live;
    component.NoteVisualChange();
    const auto& type = component.Type();
    const auto& hooks = type.hooks;
    auto& all = *lists;
    if (live) {
        // Started comes once in a component's life, however often it goes off and on; one that
        // went off before its turn is queued anew.
        if (hooks.started && !component.started) all.starting.push_back(&component);
        if (hooks.fixedUpdate) all.fixedUpdates.Add(component, 0);
        if (hooks.update) all.updates.Add(component, 0);
        // The other lists use 0 throughout and so keep the order of becoming live.
        if (hooks.lateUpdate) all.lateUpdates.Add(component, type.lateOrder);
        if (hooks.focusChanged) all.focusChanges.Add(component, 0);
        if (hooks.quit) all.quits.Add(component, 0);
        // The present size is where the watch begins, so RectChanged comes only with a later
        // difference. Without a rectangle there is nothing to watch.
        if (hooks.rectChanged)
            if (const auto* rect = component.Object().RectOrNull())
                all.rectangles.push_back({&component, rect->Size()});
        // Comes after the entries: if Enabled switches its component off, the nested call finds
        // them and can remove them.
        Call(component, "Enabled", [&] { component.Enabled(); });
    } else {
        // RunStarted may be walking this list. Erasing would move the later ones forward, and one
        // would be skipped.
        std::ranges::replace(all.starting, &component, nullptr);
        if (hooks.fixedUpdate) all.fixedUpdates.Remove(component);
        if (hooks.update) all.updates.Remove(component);
        if (hooks.lateUpdate) all.lateUpdates.Remove(component);
        if (hooks.focusChanged) all.focusChanges.Remove(component);
        if (hooks.quit) all.quits.Remove(component);
        if (hooks.rectChanged) {
            const auto watched = std::ranges::find(all.rectangles, &component, &RectWatch::component);
            if (watched != all.rectangles.end()) watched->component = nullptr;
        }
        // As live is already false, a routine token that Disabled asks for comes cancelled.
        component.StopRoutines();
        Call(component, "Disabled", [&] { component.Disabled(); });
    }
}

void ComponentLife::RunDestroyedHook(Component& component) {
    // A component whose Created never ran gets no Destroyed, but its endings run all the same,
    // since helpers may have added them.
    if (component.created) Call(component, "Destroyed", [&] { component.Destroyed(); });
    // The endings are moved out first, so one that adds another does not change the list being
    // walked.
    for (auto& ending : std::exchange(component.endings, {})) Call(component, "Destroyed", ending);
}

void ComponentLife::RunStarted() {
    auto& starting = lists->starting;
    for (size_t i = 0; i < starting.size(); ++i) {  // what becomes live here starts here too
        // Walked by index, since a hook may add to the list and move its memory.
        auto* component = std::exchange(starting[i], nullptr);
        if (!component) continue;
        // Set before the hook. Otherwise a Started that switches its component off and on would
        // queue it again, and this loop would call it once more.
        component->started = true;
        Call(*component, "Started", [&] { component->Started(); });
    }
    starting.clear();
}

void ComponentLife::RunFixedUpdates() {
    lists->fixedUpdates.Run(
        [](Component& component) { Call(component, "FixedUpdate", [&] { component.FixedUpdate(); }); });
}

void ComponentLife::RunUpdates() {
    lists->updates.Run([](Component& component) { Call(component, "Update", [&] { component.Update(); }); });
}

void ComponentLife::RunLateUpdates() {
    lists->lateUpdates.Run(
        [](Component& component) { Call(component, "LateUpdate", [&] { component.LateUpdate(); }); });
}

void ComponentLife::RunRectChanges() {
    auto& rectangles = lists->rectangles;
    for (size_t i = 0; i < rectangles.size(); ++i) {
        auto* component = rectangles[i].component;
        const glm::vec2 size = component ? component->Rect().Size() : glm::vec2();
        if (!component || size == rectangles[i].size) continue;
        // Noted before the hook, so a size that the hook sets itself counts as a new change. If
        // the width goes from 100 to 120 and the hook makes it 110, the next run sees 110 against
        // 120 and calls again.
        rectangles[i].size = size;
        Call(*component, "RectChanged", [&] { component->RectChanged(); });
    }
    // Places are taken out only here, after the walk, so the indices above stay valid.
    std::erase_if(rectangles, [](const RectWatch& watch) { return !watch.component; });
}

void ComponentLife::TellFocus(bool focused) {
    lists->focusChanges.Run(
        [focused](Component& component) { Call(component, "FocusChanged", [&] { component.FocusChanged(focused); }); });
}

void ComponentLife::TellQuit() {
    lists->quits.Run([](Component& component) { Call(component, "Quit", [&] { component.Quit(); }); });
}

void ComponentLife::TellParentChanged(Component& component) {
    if (component.created) Call(component, "ParentChanged", [&] { component.ParentChanged(); });
}

void ComponentLife::TellVisible(Component& component, bool visible) {
    Call(component, visible ? "BecameVisible" : "BecameInvisible", [&] {
        if (visible)
            component.BecameVisible();
        else
            component.BecameInvisible();
    });
}

}  // namespace engine

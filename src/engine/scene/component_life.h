#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {

/// Calls the hooks of live components, each from the list of those that override it. For the scene and the frame loop.
class ComponentLife {
 public:
    static void Create(Component& component);
    /// Begins or ends being live: switched on, on an active object.
    static void SetLive(Component& component, bool live);
    static void RunDestroyedHook(Component& component);

    static void RunStarted();
    static void RunFixedUpdates();
    static void RunUpdates();
    static void RunLateUpdates();
    /// Tells those whose rectangle changed its size since the last call.
    static void RunRectChanges();
    static void TellFocus(bool focused);
    static void TellQuit();
    static void TellParentChanged(Component& component);
    static void TellVisible(Component& component, bool visible);
};

}  // namespace engine

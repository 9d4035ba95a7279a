#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace client {

using namespace engine;

/// What opens inside a screen and lies over the rest of it. While it can be seen, the back key closes it instead of the
/// screen, the foremost first.
struct IPanel {
    virtual void Close() = 0;
    /// For one whose object stays when it closes.
    virtual bool IsOpen() const { return true; }

    /// Of those below that object; false when none is open.
    static bool CloseForemost(const SceneObject& top);

 protected:
    ~IPanel() = default;
};

/// Most of them: switched on to open, off to close. Templates add it to a panel that needs no class of its own.
class Panel : public Component, public IPanel {
    DESCRIBE(Panel, Component, OPERATIONS(Close))

 public:
    void Close() override { Object().SetActive(false); }
};

}  // namespace client

#pragma once

#include "ui/framework/ui_base.h"

namespace client {

/// Tells the player that he has come to the end of an episode.
class MissionCompleted : public UIBase {
    DESCRIBE(MissionCompleted, UIBase, OPERATIONS(Back))

 private:
    void Back() { OnBack(); }
};

}  // namespace client

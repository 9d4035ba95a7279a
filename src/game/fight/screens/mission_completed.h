#pragma once

#include "ui/framework/ui_base.h"

namespace client {

/// Tells the player that he has come to the end of an episode. Its argument is the episode's name.
class MissionCompleted : public UIBase {
    DESCRIBE(MissionCompleted, UIBase, FIELDS(TITLE(heading)), OPERATIONS(Back))

 private:
    void OnShow(const Arg& episodeName) override;
    void Back() { OnBack(); }

    Ref<Label> heading;
};

}  // namespace client

#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// On a screen: gives a lesson when the player first sees it.
class CheckTutorialLesson : public Component {
    DESCRIBE(CheckTutorialLesson, Component, FIELDS(lesson))

 public:
    /// The same for a screen that knows itself when a lesson is due: gives it, unless it is done already. Whether it
    /// was; a mark (TutorialMark) is only asked for, and reported by its caller.
    static bool DoCheck(int lesson);

 private:
    void Enabled() override;
    Task<> CheckOnceShown();

    int lesson = 0;
    bool isChecked = false;
};

}  // namespace client

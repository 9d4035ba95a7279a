#include "story/guide/screens/check_tutorial_lesson.h"

#include "data/state/neighbours.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(CheckTutorialLesson)

bool CheckTutorialLesson::DoCheck(int lesson) {
    auto* tutorial = ITutorial::Current();
    if (!tutorial) return true;
    const bool isDone = tutorial->IsDoTutorial(lesson);
    Log::Info("檢查教學 : {}{}", lesson, isDone ? " 教學已執行過!!!" : "");
    if (isDone)
        tutorial->DoTutorialEndActive(lesson);
    else
        tutorial->DoTutorialFlow(lesson);
    return isDone;
}

void CheckTutorialLesson::Enabled() {
    if (!isChecked) CheckOnceShown().Forget();
}

/// Screens that are built ahead of their use come to life for a moment, and others behind the curtain: the player is to
/// see what it is about.
Task<> CheckTutorialLesson::CheckOnceShown() {
    co_await Until([] { return !UI().IsPreloadingRetainedUI() && !UI().IsSceneTransitionRunning(); }, RoutineToken());
    if (!std::exchange(isChecked, true)) DoCheck(lesson);
}

}  // namespace client

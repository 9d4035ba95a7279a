#pragma once

#include <functional>

#include "engine/task/task.h"

namespace client {

/// Ways for the curtain to come and to go.
enum class SceneTransitionAnimationId {
    Default = 0,
    LeftToMid = 1,
    MidToLeft = 2,
    RightToMid = 3,
    MidToRight = 4,
    PaintWipeScheme1Enter = 100,
    PaintWipeScheme1Exit = 101,
    PaintWipeScheme2Enter = 102,
    PaintWipeScheme2Exit = 103,
    PaintWipeScheme3Enter = 104,
    PaintWipeScheme3Exit = 105,
    PaintWipeScheme4Enter = 106,
    PaintWipeScheme4Exit = 107,
    DirectionalPaintWipeLeftToRightEnter = 108,
    DirectionalPaintWipeLeftToRightExit = 109,
    DirectionalPaintWipeRightToLeftEnter = 110,
    DirectionalPaintWipeRightToLeftExit = 111,
};

struct SceneTransitionStepArgs {
    float seconds = 0;
    SceneTransitionAnimationId animation = SceneTransitionAnimationId::Default;
};

/// How long the curtain stays down: until what happens behind it is over, or for so many seconds.
struct SceneTransitionWaitArgs {
    static constexpr float WaitUntilEventCompleted = -1;
    float waitValue = WaitUntilEventCompleted;
    /// These two only while waiting for the event. 0 means no limit; the event itself runs on.
    float minimumWaitSeconds = 0, maximumWaitSeconds = 0;
};

using AsyncAction = std::function<engine::Task<>()>;

/// What happens behind the curtain, and how that looks. It must not start another transition and wait for it, which
/// could only begin after this one.
struct SceneTransition {
    AsyncAction event = {};
    bool startsAtOnce = false;  ///< the event, while the curtain still comes down
    /// A picture for long waits, at once or after what has to happen in the dark. If that fails, the event never runs.
    bool showLoadingPicture = false;
    AsyncAction beforeLoading = {};
    /// Where the loading scene lies over everything already, it takes the curtain's place and fades away at the end.
    bool endsLoadingScene = false;
    SceneTransitionStepArgs enter{0.1f}, exit{0.2f};
    SceneTransitionWaitArgs wait = {};
    AsyncAction exitParallelAction = {};  ///< while the curtain lifts
    AsyncAction afterExitAction = {};
    bool showLoadingText = false;  ///< the same picture and its word, once the curtain is down
};

}  // namespace client

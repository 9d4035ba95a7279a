#pragma once

#include <functional>
#include <string>

namespace client {

/// Who wants to open the stage screen.
enum class StageUIEntryGuardSource { ActivityGoto = 0, SLook = 1, SGotoTransition = 2 };

/// The boss of a nightmare activity can be fought a few times a day. Without a try left his stage screen stays closed.
struct StageUIEntryGuard {
    /// True when it may not open now; the player is told what he can do. If that is to buy a try, and he agrees, the
    /// screen that asks may buy it, and go on from there.
    static bool TryBlockStageUI(const std::string& stageId, StageUIEntryGuardSource source,
                                std::function<void()> buyTry = {});
};

/// Offers one more try, or says that there is none today.
struct NightmareStageActivityPurchasePopup {
    static void Show(const std::string& eventId, StageUIEntryGuardSource source = StageUIEntryGuardSource::ActivityGoto,
                     std::function<void()> buyTry = {});
};

}  // namespace client

/*
 * Reads the elapsed time anew in every Update and derives the clock, the chest and the button from
 * it, so no state of the display is kept here. A tap sends the claim.
 */
#include "game/farm/screens/idle_income_reward.h"

#include "core/time_tools.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/farm/idle_income.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(IdleInComeReward)

void IdleInComeReward::Created() {
    Update();
}

void IdleInComeReward::Update() {
    const auto seconds = IdleInCome::ElapsedSeconds();
    // An empty optional is less than any number, so without a time this is false, and so is
    // hasReward below.
    const bool isFull = seconds > Table<ArgsManager>().IdleRewardMaxTime();
    inComeTime->Object().SetActive(seconds.has_value());
    inComeTime->SetText(isFull ? "12:00:00" : TimeHelper::FormatTime(seconds.value_or(0), false));
    const bool hasReward = seconds >= IdleInCome::leastSeconds;
    inComeIcon->SetActive(hasReward);
    // Stays off while a claim is on its way, so that a second tap cannot send another.
    rewardBtn->SetInteractable(hasReward && !claiming.IsPending());
}

void IdleInComeReward::BtnReward() {
    claiming.Ask("claim", &IdleInCome::Claim, NotifyKey::RefreshIdleTime).Forget();
}

}  // namespace client

/*
 * Shows a rank as a sprite, either at once or under a stamp animation. currentTargetRank holds the
 * rank to show before the sprite catches up, so Enabled can restore it after a change was cut
 * short.
 */
#include "game/training/widgets/training_rank_icon.h"

#include <algorithm>

#include "core/audio_ctrl.h"
#include "engine/anim/animator.h"
#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(TrainingRankIcon)

void TrainingRankIcon::SetRankIcon(int rank) {
    // Ends a swap that is still waiting, which would otherwise play its sound later.
    changes.End();
    currentTargetRank = rank;
    ShowTarget();
}

void TrainingRankIcon::SetTargetRankAndTriggerRankUp(int rank) {
    if (rank == currentTargetRank) return;
    // With no active animation to cover the swap, the sprite changes directly.
    if (!RankUpAnimation || !RankUpAnimation->Object().IsActive()) return SetRankIcon(rank);
    currentTargetRank = rank;
    RankUpAnimation->SetTrigger("RankUp");
    ShowUnderStamp().Forget();
}

Task<> TrainingRankIcon::ShowUnderStamp() {
    constexpr double secondsUntilStamp = 1.0 / 3;
    const auto run = changes.Begin();
    co_await Delay(secondsUntilStamp, this);
    // A newer change has taken over.
    if (!run) co_return;
    ShowTarget();
    AudioFunc::PlayRankUpSound();
}

/// Whatever it missed while it was hidden.
void TrainingRankIcon::Enabled() {
    if (currentTargetRank > 0) SetRankIcon(currentTargetRank);
}

void TrainingRankIcon::ShowTarget() {
    const auto last = int(ratingSprites.size()) - 1;
    // Rank 1 is sprite 0; ranks beyond the list use the last sprite.
    if (last >= 0) currentRankIcon->SetSprite(ratingSprites[size_t(std::clamp(currentTargetRank - 1, 0, last))]);
}

}  // namespace client

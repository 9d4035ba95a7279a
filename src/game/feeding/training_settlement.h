#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/feeding/egg_training_result_panel.h"
#include "ui/framework/covered_request.h"

namespace client {

class EggTrainingUI;

/// The end of a training: asks the server what became of the creature, turns its feeding screen into the page that
/// shows it, celebrates what was reached, and leaves.
class TrainingSettlement {
 public:
    explicit TrainingSettlement(EggTrainingUI* of);

    /// The player wants to see the result.
    void Settle() { Ask(CoveredRequest::Cover::Curtain).Forget(); }
    /// The same as the screen opens, under the curtain that is down already; ends when the result is there, or when
    /// none is expected any more.
    Task<> SettleAtOnce() { return Ask(CoveredRequest::Cover::AlreadyDown); }
    bool IsResultShown() const { return isResultShown; }
    /// The player has seen the result, and all that it brought.
    bool IsCelebrated() const { return isCelebrated; }
    /// Back to the meals, whatever goes on.
    void Reset();

 private:
    Task<> Ask(CoveredRequest::Cover cover);
    void OnFinished(const HatchData& result);
    static Task<> Celebrate(Ref<EggTrainingUI> screen, TrainingSummary summary, Generation::Run run);
    static Task<> Leave(Ref<EggTrainingUI> screen, EggTrainingResultPanel::Exit exit);

    EggTrainingUI& screen;
    bool isResultShown = false, isCelebrated = false;
    CoveredRequest request;
    Generation celebrations;
    Subscriptions subscriptions;
};

}  // namespace client

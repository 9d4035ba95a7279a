#pragma once

#include "core/subscriptions.h"
#include "game/eggs/hatch_data.h"
#include "ui/framework/covered_request.h"

namespace client {

class EggTrainingUI;

/// The end of a training: asks the server what became of the creature, and turns its feeding screen into the page that
/// shows it.
class TrainingSettlement {
 public:
    explicit TrainingSettlement(EggTrainingUI* of);

    /// The player wants to see the result.
    void Settle();
    /// The same as the screen opens, under the curtain that is down already; ends when the result is there, or when
    /// none is expected any more.
    Task<> SettleAtOnce();
    bool IsResultShown() const { return isResultShown; }
    /// Grows with each result, for the guide.
    int PageVersion() const { return pageVersion; }
    /// Back to the meals, whatever goes on.
    void Reset();

 private:
    void OnFinished(const HatchData& result);

    EggTrainingUI& screen;
    bool isResultShown = false;
    int pageVersion = 0;
    CoveredRequest request;
    Subscriptions subscriptions;
};

}  // namespace client

#include "game/feeding/training_settlement.h"

#include "game/eggs/mob_egg_factory_data.h"
#include "game/feeding/egg_training_result_panel.h"
#include "game/feeding/egg_training_ui.h"
#include "net/mud_server_mgr.h"

namespace client {

TrainingSettlement::TrainingSettlement(EggTrainingUI* of) : screen(*of), request(of), subscriptions(of) {}

void TrainingSettlement::Settle() {}

Task<> TrainingSettlement::SettleAtOnce() {
    return {};
}

void TrainingSettlement::Reset() {
    isResultShown = false;
}

void TrainingSettlement::OnFinished(const HatchData&) {}

}  // namespace client

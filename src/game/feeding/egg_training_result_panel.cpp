#include "game/feeding/egg_training_result_panel.h"

#include "engine/scene/register.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(EggTrainingResultPanel)

Control* EggTrainingResultPanel::CollectButton() const {
    return collectBtn->Object().IsActive() ? collectBtn.Get() : nullptr;
}

}  // namespace client

#include "game/training/screens/new_training_ui.h"

#include "engine/anim/animator.h"
#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/screens/slot_machine_info.h"
#include "game/training/screens/training_event_log_panel.h"
#include "game/training/screens/training_event_selection_panel.h"
#include "game/training/screens/training_event_stage_panel.h"
#include "game/training/widgets/training_board.h"
#include "game/training/widgets/training_mobview.h"
#include "game/training/widgets/training_rank_icon.h"
#include "ui/system/unlock_icon_animation.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(NewTrainingUI)

void NewTrainingUI::OnShow(const Arg&) {}
void NewTrainingUI::OpenWebUrl() {}
Control* NewTrainingUI::PlotGuideControl(PlotGuideTargetId) const {
    return nullptr;
}
RectTransform* NewTrainingUI::PlotGuideRect(PlotGuideTargetId) const {
    return nullptr;
}

}  // namespace client

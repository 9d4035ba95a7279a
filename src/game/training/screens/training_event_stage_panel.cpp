#include "game/training/screens/training_event_stage_panel.h"

#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/training/screens/training_event_spine.h"
#include "render/spine_md.h"

namespace client {

REGISTER(TrainingEventStagePanel)

void TrainingEventStagePanel::Created() {}
void TrainingEventStagePanel::Destroyed() {}
void TrainingEventStagePanel::OnShowFableDetail() {}

}  // namespace client

#include "game/training/screens/training_event_skill_replacement_panel.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(TrainingEventSkillReplacementPanel)

}  // namespace client

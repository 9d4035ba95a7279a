#include "game/training/screens/training_event_selection_panel.h"

#include "engine/asset/assets.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/screens/training_event_skill_replacement_panel.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(TrainingEventSelectionItem)
REGISTER(TrainingEventSelectionPanel)

}  // namespace client

#include "game/training/screens/training_event_log_panel.h"

#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TrainingEventLogPanel)

}  // namespace client

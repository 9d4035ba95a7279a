#include "game/training/screens/slot_machine_info.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(SlotMachineGrid)
REGISTER(SlotMachineInfo)

}  // namespace client

#include "game/fight/screens/mission_completed.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(MissionCompleted)

}  // namespace client

#include "game/training/screens/training_event_spine.h"

#include "engine/anim/skeleton.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(TrainingEventSpine)

}  // namespace client

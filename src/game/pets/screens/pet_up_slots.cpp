#include "game/pets/screens/pet_up_slots.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(PetUpSlots)

Control* PetUpSlots::GuideControl(PlotGuideTargetId) const {
    return nullptr;
}

}  // namespace client

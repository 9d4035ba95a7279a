#pragma once

#include "game/pets/screens/pet_up_part.h"
#include "ui/framework/plot_guide.h"

namespace client {

/// The price of the next star: a slot for each material, and the button that pays.
class PetUpSlots : public PetUpPart {
    DESCRIBE(PetUpSlots, PetUpPart)

 public:
    /// Everything that the guide points at here, in the pickers and in the last question; null while it is not to be
    /// pressed.
    Control* GuideControl(PlotGuideTargetId target) const;
};

}  // namespace client

#pragma once

#include "game/pets/screens/pet_up_part.h"

namespace client {

/// Celebrates a new star, and holds back what it brings until the player has seen it.
class PetUpResult : public PetUpPart {
    DESCRIBE(PetUpResult, PetUpPart)

 public:
    /// The guide may go on: the player waits for no star, or has seen it and all that it brought.
    bool GuideIsIdleOrResultReady() const { return true; }
};

}  // namespace client

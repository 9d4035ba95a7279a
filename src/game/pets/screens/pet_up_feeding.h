#pragma once

#include "game/pets/screens/pet_up_part.h"

namespace client {

/// The page on which the player feeds the kind, which grows fond of him.
class PetUpFeeding : public PetUpPart {
    DESCRIBE(PetUpFeeding, PetUpPart)

 public:
    /// At each show of the screen: all that can be fed. Over when the pictures are there.
    Task<> ShowFoods();
};

}  // namespace client

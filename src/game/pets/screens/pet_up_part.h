#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "game/pets/intimacy.h"
#include "game/pets/pet_spirit.h"

namespace client {

using namespace engine;

/// A kind of pet as its player had raised it when the awakening screen began to show it.
struct PetUpKind {
    /// Fails for a kind of which the tables or the server have not told everything.
    static std::shared_ptr<const PetUpKind> Of(const std::string& petId);

    std::shared_ptr<Pet> pet;  ///< stands for the kind
    PetSpiritData spirit;
    int star = 0;
    Intimacy intimacy;
    PetUpgradeData::Bonuses bonuses{};  ///< of the stars that it has
    AwakeningRequirement requirement;   ///< for the next one
    std::string eggId;                  ///< of the egg that a later star brings; empty when none will
};

/// One area of the awakening screen. What it shows is always about the kind that the player sees: while another one
/// loads, nothing can be touched.
class PetUpPart : public Component {
    DESCRIBE(PetUpPart, Component)

 public:
    /// That kind from now on; for null, nothing. Comes unseen, between two fades, and is over when the pictures are
    /// there. The same kind comes again when its star has changed.
    virtual Task<> Show(std::shared_ptr<const PetUpKind>) { co_return; }
    /// The player leaves: ends what runs, closes what lies over the screen, and waits for no answer any more.
    virtual void Leave() {}
};

}  // namespace client

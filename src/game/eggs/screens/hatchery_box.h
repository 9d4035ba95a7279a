#pragma once

#include <memory>
#include <string>

namespace client {

class PetData;
struct HatchData;

/// A box of the hatchery as it is right now, the way screens show it. The server's next message may change it: keep the
/// number, and ask anew.
struct HatcheryBox {
    enum State { Locked, Empty, Egg, Creature };
    /// What a creature does next.
    enum Step { ChooseBooks, Train, Feed };
    static constexpr int count = 8;

    explicit HatcheryBox(int boxNumber);
    /// The first one that is not open yet; 0 when all are.
    static int NextLocked();

    int number;  ///< from 1
    State state = Locked;
    std::shared_ptr<const HatchData> data;  ///< null while it is locked or empty
    std::shared_ptr<const PetData> pet;     ///< what lives in there, or in the egg; null for an unknown kind

    Step NextStep() const;
    /// What the egg or the creature is called.
    std::string Name() const;
    /// Addresses of pictures; empty where there is none.
    std::string EggPicture() const;
    std::string RarityFrame() const;
};

/// The kind of pet in an egg, by its item; empty for an item that is none.
std::string PetInEgg(const std::string& eggId);

}  // namespace client

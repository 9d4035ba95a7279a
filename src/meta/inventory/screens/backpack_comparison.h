#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "game/feeding/comparison_pets.h"

namespace client {

using namespace engine;

class BackpackPets;
class ButtonPlus;

/// Lets the player choose in the storage with whom a trained creature is compared. What has nothing to do with that is
/// out of sight meanwhile.
class BackpackComparison : public Component {
    DESCRIBE(BackpackComparison, Component, FIELDS(pets, hidden, changeButton), OPERATIONS(Confirm))

 public:
    using Args = BackpackPetComparisonSelectionArgs;

    /// Without any the storage is as ever. The list has to be filled anew.
    void Begin(const Args* newArgs);
    /// Shows who is compared now.
    void ChooseCurrent();
    bool IsOn() const { return args.has_value(); }
    /// After another choice.
    void Refresh();

 private:
    bool IsCandidate(const Pet& pet) const;
    /// Null when that one is no candidate, or compared already.
    std::shared_ptr<Pet> NewChoice() const;
    void Confirm();

    Ref<BackpackPets> pets;
    std::vector<Ref<SceneObject>> hidden;
    Ref<ButtonPlus> changeButton;

    std::optional<Args> args;
};

}  // namespace client

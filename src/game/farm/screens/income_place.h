#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class Pet;
class SpineMD;

/// A place on the farm: whoever works there shows on its icon and on the meadow. Another place can be opened for a
/// price.
class IncomePlace : public Component {
    DESCRIBE(IncomePlace, Component, FIELDS(pet, lock, priceText, worker), OPERATIONS(Tap, Buy))

 public:
    /// Null for nobody. Over when the pet is there.
    Task<> Show(std::shared_ptr<const Pet> newPet);
    void Offer(int price);
    void Hide();

    std::function<void()> tapped, wanted;  ///< the latter while it is for sale

 private:
    void Tap() { tapped(); }
    void Buy() { wanted(); }
    Task<> ShowWorker(std::shared_ptr<const Pet> newPet);
    Task<> Bring(std::shared_ptr<const Pet> newPet);

    Ref<BeastIcon> pet;
    Ref<SceneObject> lock;
    Ref<Label> priceText;
    Ref<SpineMD> worker;

    std::string guid;  // of the worker
};

}  // namespace client

#pragma once

#include "engine/base/event.h"
#include "game/farm/pet_gene.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
}

namespace client {

class ComnEgg;

/// The egg of a pair makes its entrance, in the colour of its element; then a card tells more. Its argument is a
/// PetGeneGetEggData.
class MateGetEggAnimation : public UIBase {
    DESCRIBE(MateGetEggAnimation, UIBase, FIELDS(animator, removeTime))

 public:
    /// The egg is there, or the card at once when it has no colour.
    static inline Event<> begun;

 private:
    void OnShow(const Arg& egg) override;
    bool TryConsumeUIManagerBack() override;
    Task<> Play(std::string movement);
    void AniEnd();
    Task<> GiveWayToCard();

    Ref<Animator> animator;
    float removeTime = 8;  ///< seconds until it gives way to the card
    PetGeneGetEggData shown;
};

/// What the player has got: the egg, its generation, and what its parents pass on.
class FarmUI_EggLevelUp : public UIBase {
    DESCRIBE(FarmUI_EggLevelUp, UIBase, FIELDS(comnEgg, GenarationTxt, COUNT(valueTxt, 6)), OPERATIONS(ToHatch))

 private:
    void OnShow(const Arg& egg) override;
    void ToHatch();

    Ref<ComnEgg> comnEgg;
    Ref<Label> GenarationTxt;
    std::vector<Ref<Label>> valueTxt;
};

}  // namespace client

#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "game/farm/idle_income.h"

namespace engine {
class VirtualList;
}

namespace client {

using namespace engine;

class BeastIcon;
class ButtonPlus;
class PetFilterInfo;
class PetGrid;

/// The pets that can work on the farm. Those who are to do so lead the list.
class IdleInComeSelectMobPage : public Component {
    DESCRIBE(IdleInComeSelectMobPage, Component,
             FIELDS(petFilterInfo, GridScrollView, strips, gridsButton, stripsButton, nonePage),
             OPERATIONS(ShowFilter, BtnPetGrids, BtnPetStrips))

 public:
    void Show(IdleInCome::Lineup newLineup);

    std::function<void(const std::string& guid)> tapped;

    /// For the guide; null while that one is out of sight, or has a place already.
    ButtonPlus* IdleButtonAt(int index) const;

 private:
    void Created() override;
    void RefreshPetScroll();
    void Mark(BeastIcon& icon) const;
    /// From 1 on; 0 for those who have no place.
    int PlaceOf(const std::string& guid) const;
    void ShowFilter();
    void BtnPetGrids() { ShowAs(false); }
    void BtnPetStrips() { ShowAs(true); }
    void ShowAs(bool asStrips);

    Ref<PetFilterInfo> petFilterInfo;
    Ref<PetGrid> GridScrollView;
    Ref<VirtualList> strips;                     // the same pets with what they find
    Ref<SceneObject> gridsButton, stripsButton;  // to the other one
    Ref<SceneObject> nonePage;

    IdleInCome::Lineup lineup;
};

}  // namespace client

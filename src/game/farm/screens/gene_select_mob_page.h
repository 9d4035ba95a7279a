#pragma once

#include <array>
#include <functional>
#include <set>

#include "engine/scene/component.h"

namespace engine {
class Dropdown;
}

namespace client {

using namespace engine;

class BeastIcon;
class Pet;
class PetFilterInfo;
class PetGrid;

/// The pets that can be paired. Those that the player has chosen lead the list.
class GeneSelectMobPage : public Component {
    DESCRIBE(GeneSelectMobPage, Component, FIELDS(petFilterInfo, orderDropdown, mobsScroll, nonePage),
             OPERATIONS(ShowFilter, SwitchOrder, ChangeOption))

 public:
    using Pair = std::array<std::string, 2>;  ///< guids, left and right; empty for nobody

    /// Whoever is meant for another place is left out.
    void Show(Pair pair, std::set<std::string> pairedElsewhere);

    std::function<void(const std::string& guid)> tapped;

 private:
    void Created() override;
    void OrderPets();
    /// For a player who wants to see others.
    void ArrangeAnew();
    bool CanBePaired(const Pet& pet) const;
    /// 0 and 1 for the two who are chosen.
    int RankOf(const Pet& pet) const;

    void ShowFilter();
    void SwitchOrder();
    void ChangeOption(int option);

    Ref<PetFilterInfo> petFilterInfo;
    Ref<Dropdown> orderDropdown;
    Ref<PetGrid> mobsScroll;
    Ref<SceneObject> nonePage;

    Pair chosen;
    std::set<std::string> elsewhere;
    int tag = 0;  // the only one that shows; 0 for all
    bool isTaggedFirst = true;
};

}  // namespace client

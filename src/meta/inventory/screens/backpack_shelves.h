/*
 * Binds the general shelf to a typed grid and to the player's collection of pets or treasures.
 * FillList takes the owned things, drops the unwanted, has the order bar arrange them and hands
 * them to the grid; from then on the grid's entries are the list, and guids and positions are read
 * from them. Filling a cell asks the base class whether it is framed, and a tap goes back there
 * with the guid. The subclasses supply the collection and the rule for what is wanted.
 */
#pragma once

#include "data/state/data_center.h"
#include "engine/task/combine.h"
#include "game/pets/widgets/pet_grid.h"
#include "game/pets/widgets/pet_order_bar.h"
#include "game/pets/widgets/treasure_grid.h"
#include "meta/inventory/screens/backpack_shelf.h"

namespace client {

class PetCommonInfo;
class PetFilterInfo;
class TreasureCommonInfo;
class TreasureFilterInfo;

/// A shelf with a grid for things of one class.
template <class Thing, class Grid>
class BackpackShelfOf : public BackpackShelf {
 public:
    VirtualList& List() const override { return *grid; }
    bool IsOwned(const std::string& guid) const override { return All().Contains(guid); }

 protected:
    using Things = std::vector<std::shared_ptr<Thing>>;

    virtual const DataCenter::Owned<Thing>& All() const = 0;
    /// Whether the list is to show that one.
    virtual bool IsWanted(const Thing& thing) const = 0;

    void Created() override {
        // The frame is worked out as a cell is filled, so after a change of the choice or the
        // marks the list has to be refreshed to show it.
        grid->fill = [this](auto& icon, const std::shared_ptr<Thing>& thing) {
            orderBar->ShowValue(icon, *thing);
            icon.Select(IsFramed(thing->guid));
        };
        grid->tapped = [this](const std::shared_ptr<Thing>& thing) { Tap(thing->guid); };
    }
    size_t Owned() const override { return All().Size(); }
    Task<> FillList() override {
        // The order matters: unwanted things go before Arrange, and Show takes the vector over, so
        // things is not to be used after it.
        Things things = All().Values();
        std::erase_if(things, [this](const auto& thing) { return !IsWanted(*thing); });
        orderBar->Arrange(things);
        grid->Show(std::move(things));
        // The engine's All joins the picture tasks into one; it needs the qualifier because the
        // member All hides it.
        return engine::All(grid->Pictures());
    }
    std::vector<std::string> Guids() const override {
        std::vector<std::string> guids;
        for (const auto& thing : grid->Entries()) guids.push_back(thing->guid);
        return guids;
    }
    /// The player's own of those, as they are now.
    Things Find(const std::vector<std::string>& guids) const {
        // Guids no longer owned are left out and the order is kept: for a, b, c with b gone this
        // returns a and c.
        Things found;
        for (const auto& guid : guids)
            if (const auto* thing = All().Find(guid)) found.push_back(*thing);
        return found;
    }

    Ref<Grid> grid;
};

/// The player's pets in the storage.
class BackpackPets : public BackpackShelfOf<Pet, PetGrid> {
    // The template in between has no description of its own, so BackpackShelf stands as the base
    // and grid is listed here.
    DESCRIBE(BackpackPets, BackpackShelf, FIELDS(grid, petFilterInfo, petCommonInfo))

 public:
    /// While this is set, the list shows those for whom it holds, whatever the filter says.
    std::function<bool(const Pet& pet)> isCandidate;

    const Words& GetWords() const override;
    RemoveActivityRewardPreview RewardFor(const std::vector<std::string>& guids) const override;
    bool IsPrecious(const std::string& guid) const override;
    Task<bool> PartWith(const std::vector<std::string>& guids, CoveredRequest& request) const override;

 private:
    void Created() override;
    const DataCenter::Owned<Pet>& All() const override { return Player().pets; }
    int Capacity() const override;
    bool IsWanted(const Pet& pet) const override;
    ButtonPlus* ButtonOf(const SceneObject& cell) const override;
    Task<std::function<void()>> Prepare(std::string guid) override;
    void AddRoom() override;
    void ShowFilter() override;
    void ShowDetail() override;

    Ref<PetFilterInfo> petFilterInfo;
    Ref<PetCommonInfo> petCommonInfo;
};

/// His treasures.
class BackpackTreasures : public BackpackShelfOf<Treasure, TreasureGrid> {
    DESCRIBE(BackpackTreasures, BackpackShelf, FIELDS(grid, treasureFilterInfo, treasureCommonInfo))

 public:
    const Words& GetWords() const override;
    RemoveActivityRewardPreview RewardFor(const std::vector<std::string>& guids) const override;
    bool IsPrecious(const std::string& guid) const override;
    Task<bool> PartWith(const std::vector<std::string>& guids, CoveredRequest& request) const override;

 private:
    void Created() override;
    const DataCenter::Owned<Treasure>& All() const override { return Player().treasures; }
    int Capacity() const override;
    bool IsWanted(const Treasure& treasure) const override;
    ButtonPlus* ButtonOf(const SceneObject& cell) const override;
    Task<std::function<void()>> Prepare(std::string guid) override;
    void AddRoom() override;
    void ShowFilter() override;
    void ShowDetail() override;

    Ref<TreasureFilterInfo> treasureFilterInfo;
    Ref<TreasureCommonInfo> treasureCommonInfo;
};

}  // namespace client

/*
 * Fills the team widgets with pets and treasures made from a small index, so they come out the
 * same each time. SampleTeamUI shows a whole team from MakeTeam, and also six cells each for pets
 * and treasures, which Arrange fills anew whenever the sort order or the filter reports a change.
 * SampleTeamDetailUI shows another such team in detail.
 */
#include "data/tables/rows/command_skill.h"
#include "data/tables/rows/pet_base.h"
#include "engine/scene/register.h"
#include "game/pets/widgets/empty_info.h"
#include "game/pets/widgets/pet_order_bar.h"
#include "game/stages/widgets/team_infos.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/treasure_filter_info.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

/// The widgets for teams: `./play --screen SampleTeamUI`, and SampleTeamDetailUI.
namespace client {
namespace {

std::shared_ptr<Pet> MakePet(int index) {
    const auto& kinds = Rows<pet_base>();
    const auto pet = std::make_shared<Pet>(kinds[size_t(index) % kinds.size()]->pt_ID, 1);
    pet->birthday = index;
    // Some values fall with the index, some rise and some stay, so sorting by different ones gives
    // different orders: index 0 starts with 900 and 80, index 5 with 715 and 85.
    pet->fightQuality.SetValues(std::vector{900 - 37 * index, 80 + index, 70 - index, 60, 50 + 3 * index, 40});
    return pet;
}

std::shared_ptr<Treasure> MakeTreasure(int index) {
    constexpr const char* kinds[] = {"IT10001", "IT10002", "IT10011", "IT10023", "IT10034", "IT10045"};
    const auto treasure = std::make_shared<Treasure>(kinds[index % 6], "NA001", index + 1, "NA002", 10 - index);
    treasure->getTime = -index;
    return treasure;
}

/// Three pets with two treasures.
std::shared_ptr<Team> MakeTeam() {
    const auto team = std::make_shared<Team>();
    team->type = 1;
    // The slot doubles as the index, so slot 4 holds the pet that MakePet(4) makes; slots not
    // named here stay as Team left them.
    for (const int slot : {0, 1, 4}) team->pets[size_t(slot)] = MakePet(slot);
    for (const int slot : {0, 3}) team->treasures[size_t(slot)] = MakeTreasure(slot);
    team->commanderSkill = std::make_shared<CommanderSkill>(Rows<command_skill>().front()->skill_id);
    return team;
}

class SampleTeamUI : public Component {
    DESCRIBE(SampleTeamUI, Component, FIELDS(team, order, filter, COUNT(pets, 6), COUNT(treasures, 6), empty),
             OPERATIONS(SwitchKind, ShowFilter, OnBack))

 private:
    void Created() override {
        team->SetUp(*MakeTeam(), true);
        empty->ShowPet();
        order->changed = [this] { Arrange(); };
        filter->filterAction = [this] { Arrange(); };
        // Comes after both handlers are set, so a change it reports can reach Arrange.
        filter->Refresh();
    }
    void Arrange() {
        std::vector<std::shared_ptr<Pet>> shownPets;
        std::vector<std::shared_ptr<Treasure>> shownTreasures;
        for (int i = 0; i < 6; ++i) {
            shownPets.push_back(MakePet(i));
            const auto treasure = MakeTreasure(i);
            if (filter->treasureFilter.Fits(treasure->data)) shownTreasures.push_back(treasure);
        }
        order->Arrange(shownPets);
        order->Arrange(shownTreasures);
        // Six pets are made above, so there may be no more than six cells; treasures is read with
        // the same index and needs as many cells.
        for (size_t i = 0; i < pets.size(); ++i) {
            pets[i]->SetPet(*shownPets[i]);
            order->ShowValue(*pets[i], *shownPets[i]);
            const bool isThere = i < shownTreasures.size();
            // The filter can leave fewer than six treasures, so the cells left over are hidden,
            // and skipped before the list is read past its end.
            treasures[i]->Object().SetActive(isThere);
            if (!isThere) continue;
            treasures[i]->SetTreasure(*shownTreasures[i], true);
            order->ShowValue(*treasures[i], *shownTreasures[i]);
        }
    }
    void SwitchKind() {
        order->SwitchTo(PetOrderBar::Kind::Treasure);
        empty->ShowTreasure();
    }
    void ShowFilter() { UI().Show(UIType::TreasureFilterUI, filter.Get()).Forget(); }
    void OnBack() { Object().Destroy(); }

    Ref<TeamCommonInfo> team;
    Ref<PetOrderBar> order;
    Ref<TreasureFilterInfo> filter;
    std::vector<Ref<BeastIcon>> pets;
    std::vector<Ref<ItemIcon>> treasures;
    Ref<EmptyInfo> empty;
};
REGISTER(SampleTeamUI)

class SampleTeamDetailUI : public Component {
    DESCRIBE(SampleTeamDetailUI, Component, FIELDS(team), OPERATIONS(OnBack))

 private:
    void Created() override {
        team->SetUp(MakeTeam());
        team->ShowPet(0);
    }
    void OnBack() { Object().Destroy(); }

    Ref<TeamDetailInfo> team;
};
REGISTER(SampleTeamDetailUI)

}  // namespace
}  // namespace client

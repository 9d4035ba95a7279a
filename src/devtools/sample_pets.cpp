/*
 * Shows pet and treasure widgets filled with generated data. SamplePet derives a pet wholly from
 * its index, so the same index gives the same values on each run, and the grid, the icons and the
 * pickers build on it. The pickers also go through SampleRequirement, which adds forty pets to the
 * player's own before a panel is shown. The last three components open a UI and destroy
 * themselves; two of them show the first entry of what the player already owns.
 */
#include "data/state/data_center.h"
#include "data/tables/rows/pet_base.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/screens/pet_choice_confirm_ui.h"
#include "game/pets/screens/pet_choice_ui.h"
#include "game/pets/screens/pet_dual_choice_ui.h"
#include "game/pets/widgets/material_icon.h"
#include "game/pets/widgets/pet_grid.h"
#include "ui/framework/ui_manager.h"

/// The widgets for pets, each with what it can show: `./play --screen SamplePetGridUI`.
namespace client {
namespace {

// The index wraps round the table of kinds, which must not be empty. Index 5 gives guid "5", level
// 5, tag 5 and MaxHp 900 + 37 * 5 = 1085. The tag is 0 unless the index is a multiple of 5, and 55
// also gives 0, since 55 % 11 is 0.
std::shared_ptr<Pet> SamplePet(int index) {
    const auto& kinds = Rows<pet_base>();
    const auto pet = std::make_shared<Pet>(kinds[size_t(index) % kinds.size()]->pt_ID, 1);
    pet->guid = std::to_string(index);
    pet->level = index % 16;
    pet->tag = uint8_t(index % 5 == 0 ? index % 11 : 0);
    pet->fightQuality.MaxHp = 900 + 37 * index;
    return pet;
}

/// Two thousand pets. A tap marks one, and whoever is held is shown in full.
class SamplePetGridUI : public Component {
    DESCRIBE(SamplePetGridUI, Component, FIELDS(pets, ROW(petIcon), NAME(chosen)),
             OPERATIONS(ShowLast, ShowNone, ShowAll, OnBack))

 private:
    void Created() override {
        // The callbacks are set before ShowAll, so they are in place when the grid gets its first
        // pets.
        pets->fill = [](BeastIcon& icon, const std::shared_ptr<Pet>& pet) { icon.ShowPower(pet->fightQuality.MaxHp); };
        pets->tapped = [this](const std::shared_ptr<Pet>& pet) { Choose(*pet); };
        pets->held = [this](const std::shared_ptr<Pet>& pet) { chosen->SetText(pet->Nickname() + " …"); };
        ShowAll();
        // Needs at least one entry, which the ShowAll just above provides.
        Choose(*pets->Entries().front());
    }
    void Choose(const Pet& pet) {
        chosen->SetText(pet.Nickname());
        pets->Mark(pet.guid);
    }
    void ShowAll() {
        std::vector<std::shared_ptr<Pet>> all;
        for (int i = 0; i < 2000; ++i) all.push_back(SamplePet(i));
        pets->Show(all);
    }
    void ShowNone() { pets->Show({}); }
    // The guid of the last pet that ShowAll makes, since SamplePet uses the index as guid.
    void ShowLast() { pets->Focus("1999"); }
    void OnBack() { Object().Destroy(); }

    Ref<PetGrid> pets;
    Ref<BeastIcon> petIcon;
    Ref<Label> chosen;
};
REGISTER(SamplePetGridUI)

class SampleMaterialIconUI : public Component {
    DESCRIBE(SampleMaterialIconUI, Component, FIELDS(COUNT(icons, 8)), OPERATIONS(OnBack))

 private:
    void Created() override {
        // A candidate is either a pet or an item id; the icons take both through the same Show.
        const AwakeningMaterialCandidate pet{.pet = SamplePet(5)}, item{.itemId = "IT17000"};
        for (const size_t i : {0, 1}) icons[i]->Show(pet);
        for (const size_t i : {2, 3, 4}) icons[i]->Show(item);
        // Icons 0 and 2 stay unmarked, so a marked and an unmarked one of each sort can be
        // compared.
        icons[1]->Mark(1);
        icons[3]->Mark(2);
        icons[4]->MarkSeveral();
        icons[5]->ShowWanted(*pet.pet);
        icons[6]->ShowWanted(2, 4);
        icons[7]->ShowWanted(*pet.pet);
        icons[7]->Show(pet);  // what was grey before
    }
    void OnBack() { Object().Destroy(); }

    std::vector<Ref<MaterialIcon>> icons;
};
REGISTER(SampleMaterialIconUI)

// ---- the pickers of materials, for a player who owns forty pets

AwakeningRequirement SampleRequirement() {
    AwakeningRequirement need{
        .OriginalGeneration = 1, .OriginalCount = 2, .OtherPetElement = 2, .OtherPetRarity = 3, .OtherPetCount = 3};
    // Multiples of 12 (0, 12, 24 and 36) become the four original candidates, the other 36 pets
    // the rest. Those four also have generation 0 + 1 = 1, as OriginalGeneration asks, because a
    // multiple of 12 is one of 3 too.
    for (int i = 0; i < 40; ++i) {
        const auto pet = SamplePet(i);
        pet->generation = i % 3 + 1;
        // The pets stay in the player's data under guids "0" to "39" after the panel is gone.
        Player().pets.Set(pet->guid, pet);
        auto& offered = i % 12 == 0 ? need.OriginalMaterialCandidates : need.OtherMaterialCandidates;
        offered.push_back({.pet = pet, .materialRarity = pet->data.Rarity()});
    }
    return need;
}

class SamplePetDualChoice : public Component {
    DESCRIBE(SamplePetDualChoice, Component, FIELDS(panel))

 private:
    void Started() override {
        const auto need = SampleRequirement();
        const auto& others = need.OtherMaterialCandidates;
        // The two short lists hold pet 12, and pets 3 and 4: the other candidates start at pet 1,
        // so index 2 is pet 3. Both are one short of the counts 2 and 3 in need. SamplePet(0) is a
        // new object, not the pet already stored under guid "0".
        panel
            ->ShowAsync(SamplePet(0), need, {need.OriginalMaterialCandidates[1]}, {others[2], others[3]},
                        [](const auto&, const auto&) { return Task<>(); })
            .Forget();
    }

    Ref<PetDualChoiceUI> panel;
};
REGISTER(SamplePetDualChoice)

class SamplePetChoice : public Component {
    DESCRIBE(SamplePetChoice, Component, FIELDS(panel))

 private:
    void Started() override {
        // Taken by value, because the requirement it comes from is a temporary that ends with this
        // line.
        const auto all = SampleRequirement().OtherMaterialCandidates;
        panel->ShowAsync(all, 3, {all[1]}, {}, [](const auto&) { return Task<>(); }).Forget();
    }

    Ref<PetChoiceUI> panel;
};
REGISTER(SamplePetChoice)

class SamplePetChoiceConfirm : public Component {
    DESCRIBE(SamplePetChoiceConfirm, Component, FIELDS(panel))

 private:
    void Started() override {
        auto all = SampleRequirement().OriginalMaterialCandidates;
        // Four pets and then one item, so the panel gets both sorts of candidate.
        all.push_back({.itemId = "IT17000"});
        panel->ShowAsync(all, 1500, false, [] {}).Forget();
    }

    Ref<PetChoiceConfirmUI> panel;
};
REGISTER(SamplePetChoiceConfirm)

/// The first of the player's pets in full, as the bag will open it.
class SamplePetDetail : public Component {
    DESCRIBE(SamplePetDetail, Component)

 private:
    void Created() override {
        Player().filterPets = Player().pets.Values();
        // Without pets nothing opens, and front() on an empty list would be undefined; the object
        // still goes away.
        if (!Player().filterPets.empty())
            UI().ShowNextWithUITransition(UIType::PetDetailUI, Player().filterPets.front()).Forget();
        Object().Destroy();
    }
};
REGISTER(SamplePetDetail)

/// The same for his treasures.
class SampleTreasureDetail : public Component {
    DESCRIBE(SampleTreasureDetail, Component)

 private:
    void Created() override {
        Player().filterTreasures = Player().treasures.Values();
        if (!Player().filterTreasures.empty())
            UI().ShowNextWithUITransition(UIType::TreasureDetailUI, Player().filterTreasures.front()).Forget();
        Object().Destroy();
    }
};
REGISTER(SampleTreasureDetail)

class SampleTreasure : public Component {
    DESCRIBE(SampleTreasure, Component)

 private:
    void Created() override {
        // Built from a table id, so the player needn't own this treasure.
        UI().Show(UIType::TreasureCommonUI, Treasure(TreasureData("IT10034"))).Forget();
        Object().Destroy();
    }
};
REGISTER(SampleTreasure)

}  // namespace
}  // namespace client

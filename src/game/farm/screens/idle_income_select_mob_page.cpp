/*
 * Shows the same filtered and sorted pets twice, as a grid and as strips. Both are filled on every
 * refresh, so ShowAs has only to switch which one is visible. The lineup decides who leads and
 * which number an icon bears; a tap goes out through tapped, and Show brings the changed lineup
 * back.
 */
#include "game/farm/screens/idle_income_select_mob_page.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "game/farm/screens/idle_income_strip.h"
#include "game/pets/widgets/pet_grid.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/pet_filter_info.h"

namespace client {

REGISTER(IdleInComeSelectMobPage)

void IdleInComeSelectMobPage::Created() {
    // Mark goes by the guid on the icon, so the grid must have put the pet there before it calls
    // this.
    GridScrollView->fill = [this](BeastIcon& icon, const std::shared_ptr<Pet>&) { Mark(icon); };
    GridScrollView->tapped = [this](const std::shared_ptr<Pet>& pet) { tapped(pet->guid); };
    petFilterInfo->filterAction = [this] {
        RefreshPetScroll();
        GridScrollView->ScrollTo(0);
        strips->ScrollTo(0);
    };
}

void IdleInComeSelectMobPage::Show(IdleInCome::Lineup newLineup) {
    lineup = std::move(newLineup);
    RefreshPetScroll();
}

void IdleInComeSelectMobPage::RefreshPetScroll() {
    auto pets = Player().pets.Values();
    std::erase_if(pets, [this](const auto& pet) { return !petFilterInfo->petFilter.Fits(*pet); });
    std::ranges::stable_sort(pets, {}, [this](const auto& pet) {
        const int place = PlaceOf(pet->guid);
        // False sorts before true, so those with a place come first, in the order of their places.
        // The others all have place 0 and go by rarity: 5 comes before 3.
        return std::tuple(place == 0, place, -pet->data.Rarity());
    });
    nonePage->SetActive(pets.empty());
    // The strips get the list before the grid does, since the grid takes it by move.
    strips->Show<IdleInComeStrip>(pets, [this](IdleInComeStrip& strip, const std::shared_ptr<Pet>& pet) {
        // Must come before Mark, which would otherwise look up the guid of the pet that this strip
        // showed before.
        strip.Set(*pet);
        Mark(*strip.beastIcon);
        Extensions::On(*strip.beastIcon->button, [this, guid = pet->guid] { tapped(guid); });
    });
    GridScrollView->Show(std::move(pets));
}

void IdleInComeSelectMobPage::Mark(BeastIcon& icon) const {
    const int place = PlaceOf(icon.guid);
    icon.Select(place > 0);
    icon.SetOrder(place);
}

void IdleInComeSelectMobPage::ShowAs(bool asStrips) {
    for (auto* part : {&strips->Object(), gridsButton.Get()}) part->SetActive(asStrips);
    for (auto* part : {&GridScrollView->Object(), stripsButton.Get()}) part->SetActive(!asStrips);
}

int IdleInComeSelectMobPage::PlaceOf(const std::string& guid) const {
    const auto found = std::ranges::find(lineup, guid);
    // In a lineup of A and B, B is at index 1 and gets place 2, which leaves 0 free for pets that
    // are not in it.
    return found == lineup.end() ? 0 : int(found - lineup.begin()) + 1;
}

void IdleInComeSelectMobPage::ShowFilter() {
    UI().Show(UIType::PetFilterUI, petFilterInfo).Forget();
}

ButtonPlus* IdleInComeSelectMobPage::IdleButtonAt(int index) const {
    // Only the visible view is searched, and each keeps its icon elsewhere: a strip holds one,
    // while a grid cell is one.
    const bool asStrips = strips->Object().IsActive();
    const auto* cell = asStrips ? strips->CellOf(index) : GridScrollView->CellOf(index);
    if (!cell) return nullptr;
    const auto& icon = asStrips ? *cell->Get<IdleInComeStrip>()->beastIcon : *cell->Get<BeastIcon>();
    return PlaceOf(icon.guid) == 0 ? icon.button.Get() : nullptr;
}

}  // namespace client

/*
 * Builds the list from the player's pets: it leaves out those that cannot be paired, puts the
 * chosen two first and orders the others by tag. Show, the filter, the dropdown and the order
 * switch each change their own piece of state and then go through OrderPets, which makes the list
 * anew. A tap changes nothing here; it goes out through tapped, which the owner must have set, and
 * the marks follow once Show brings a new pair.
 */
#include "game/farm/screens/gene_select_mob_page.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "game/pets/widgets/pet_grid.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/pet_filter_info.h"

namespace client {

REGISTER(GeneSelectMobPage)

void GeneSelectMobPage::Created() {
    constexpr int tags = 10;
    std::vector<std::string> options{InLanguage("全部標記", "Every tag")};
    for (int each = 1; each <= tags; ++each) options.push_back(Format(InLanguage("標記 {0}", "Tag {0}"), each));
    orderDropdown->SetOptions(std::move(options));

    mobsScroll->fill = [this](BeastIcon& icon, const std::shared_ptr<Pet>& pet) {
        icon.ShowPower(pet->Power());
        // The pair has two places, so a rank of 2 means that the pet is in neither.
        icon.Select(RankOf(*pet) < 2);
    };
    mobsScroll->tapped = [this](const std::shared_ptr<Pet>& pet) { tapped(pet->guid); };
    mobsScroll->held = [](const std::shared_ptr<Pet>& pet) { UI().Show(UIType::BeastDetailUI, pet).Forget(); };

    petFilterInfo->GenerationExclusiveMax = Table<ArgsManager>().MaxGeneration();
    petFilterInfo->Refresh();
    petFilterInfo->filterAction = [this] { ArrangeAnew(); };
}

void GeneSelectMobPage::Show(Pair pair, std::set<std::string> pairedElsewhere) {
    chosen = std::move(pair);
    elsewhere = std::move(pairedElsewhere);
    OrderPets();
}

void GeneSelectMobPage::OrderPets() {
    auto pets = Player().pets.Values();
    std::erase_if(pets, [this](const auto& pet) { return !CanBePaired(*pet); });
    std::ranges::stable_sort(pets, {}, [this](const auto& pet) {
        const bool isTagged = pet->tag != 0;
        // By rank, then by group, then by tag. With tagged pets first, tags 1 and 3 and an
        // untagged pet come as 1, 3, untagged; the other way round, they come as untagged, 3, 1.
        // Equal pets keep the order that Values gave them.
        return std::tuple(RankOf(*pet), isTagged != isTaggedFirst, isTaggedFirst ? pet->tag : -pet->tag);
    });
    // Has to be read before the list is moved away below. A pair with anybody in it keeps the sign
    // off, even if the filter hides every pet.
    nonePage->SetActive(pets.empty() && chosen == Pair());
    mobsScroll->Show(std::move(pets));
}

void GeneSelectMobPage::ArrangeAnew() {
    OrderPets();
    mobsScroll->ScrollTo(0);
}

// Holds for the chosen two as well: one that the filter or the tag rules out leaves the list, but
// stays in the pair. The highest generation itself is already too high.
bool GeneSelectMobPage::CanBePaired(const Pet& pet) const {
    return !pet.isMating && !elsewhere.contains(pet.guid) && pet.generation < petFilterInfo->GenerationExclusiveMax &&
           petFilterInfo->petFilter.Fits(pet) && (tag == 0 || tag == pet.tag);
}

int GeneSelectMobPage::RankOf(const Pet& pet) const {
    return int(std::ranges::find(chosen, pet.guid) - chosen.begin());
}

void GeneSelectMobPage::ShowFilter() {
    UI().Show(UIType::PetFilterUI, petFilterInfo).Forget();
}

void GeneSelectMobPage::SwitchOrder() {
    isTaggedFirst = !isTaggedFirst;
    ArrangeAnew();
}

void GeneSelectMobPage::ChangeOption(int option) {
    // The first option is every tag and option n is tag n, so the index serves as the tag.
    tag = option;
    ArrangeAnew();
}

}  // namespace client

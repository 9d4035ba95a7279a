/*
 * Fills in what differs between pets and treasures: texts and lessons, which things the list
 * shows, what counts as precious, and how one is loaded, detailed and given up. The base shelf
 * calls these hooks with guids, which are looked up anew in the player's data, as things can go
 * between a tap and its effect. Prepare loads first and returns a function that puts the result on
 * the page. Both kinds give things up through Part, which differs in packets and collection alone.
 */
#include "meta/inventory/screens/backpack_shelves.h"

#include "app/settings/web_url.h"
#include "engine/scene/register.h"
#include "game/pets/widgets/pet_common_info.h"
#include "game/pets/widgets/treasure_common_info.h"
#include "meta/inventory/screens/bag_capacity.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/events/remove_activity_reward_preview.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/pet_filter_info.h"
#include "ui/widgets/filters/treasure_filter_info.h"

namespace client {

REGISTER(BackpackPets)
REGISTER(BackpackTreasures)

namespace {

// Sends the guids as one string, a,b,c for three of them, and takes the request as answered once
// at least one of those is missing from the collection that owned points to. The list must not be
// empty: any_of over nothing is false, so no answer would ever fit.
template <auto owned>
Task<bool> Part(auto& ask, auto& gone, const std::vector<std::string>& guids, CoveredRequest& request) {
    const auto isOneGone = [](const std::vector<std::string>& sent) {
        return std::ranges::any_of(sent, [](const auto& guid) { return !(Player().*owned).Contains(guid); });
    };
    return request.Ask("part", {ask, fmt::format("{}", fmt::join(guids, ","))}, {gone, isOneGone, guids});
}

constexpr int rarityS = 4;

}  // namespace

// ---- pets

const BackpackShelf::Words& BackpackPets::GetWords() const {
    static constexpr Words words{.title = "PU000063",
                                 .help = WebUrlType::PetGet,
                                 .lesson = 13,
                                 .partingTitle = "dis_title_01",
                                 .tip = "PB000018",
                                 .part = "PU000005",
                                 .dialogTitle = "410012",
                                 .question = "pet_bye01",
                                 .alertQuestion = "pet_bye02",
                                 .partingHelp = WebUrlType::PetTransform,
                                 .partingLesson = 23};
    return words;
}

void BackpackPets::Created() {
    // The base sets the grid's fill and tap handlers, without which the cells show no values and
    // taps go nowhere.
    BackpackShelfOf::Created();
    // rearranged is read when the filter fires, not now, so its owner may set it later, but before
    // the first filtering: calling an empty std::function throws.
    petFilterInfo->filterAction = [this] { rearranged(); };
}

int BackpackPets::Capacity() const {
    return Player().bagData->petCapacity;
}

bool BackpackPets::IsWanted(const Pet& pet) const {
    // A candidate test replaces the whole rule, including the part that keeps tagged or mating
    // pets out while marking.
    if (isCandidate) return isCandidate(pet);
    // Pets that cannot go vanish from the list while marking, so MarkAll, which copies the list's
    // guids, does not reach them.
    const bool canGo = pet.tag == 0 && !pet.isMating;
    return petFilterInfo->petFilter.Fits(pet) && (canGo || !IsMarking());
}

ButtonPlus* BackpackPets::ButtonOf(const SceneObject& cell) const {
    return cell.Get<BeastIcon>()->button.Get();
}

Task<std::function<void()>> BackpackPets::Prepare(std::string guid) {
    // Find's result is dereferenced, so the pet must still be owned when this starts; Tap tests
    // that before it chooses. The returned function keeps its own copy of what was loaded.
    const auto next = co_await petCommonInfo->Prepare(*Player().pets.Find(guid));
    co_return [this, next] { petCommonInfo->Apply(next); };
}

void BackpackPets::AddRoom() {
    CheckAddCapcity(BagData::Storage::Pet);
}

void BackpackPets::ShowFilter() {
    UI().Show(UIType::PetFilterUI, petFilterInfo).Forget();
}

void BackpackPets::ShowDetail() {
    const auto* pet = Player().pets.Find(Chosen());
    if (!pet) return;
    Player().filterPets = grid->Entries();
    UI().ShowNextWithUITransition(UIType::PetDetailUI, *pet).Forget();
}

RemoveActivityRewardPreview BackpackPets::RewardFor(const std::vector<std::string>& guids) const {
    return RemoveActivityRewardPreview::BuildPets(Find(guids));
}

bool BackpackPets::IsPrecious(const std::string& guid) const {
    const auto* pet = Player().pets.Find(guid);
    // Either is enough: rarity 4 at the lowest ability level counts, and so does rarity 2 one
    // level above it. A guid no longer owned is not precious.
    return pet && ((*pet)->data.Rarity() >= rarityS || (*pet)->abilityLevel > PetData::minAbilityLevel);
}

Task<bool> BackpackPets::PartWith(const std::vector<std::string>& guids, CoveredRequest& request) const {
    return Part<&DataCenter::pets>(CommonServices::ServerManager().SPetDestroy, CommonServices::ClientManager().CPetDel,
                                   guids, request);
}

// ---- treasures

const BackpackShelf::Words& BackpackTreasures::GetWords() const {
    static constexpr Words words{.title = "PU000067",
                                 .help = WebUrlType::TreasureGet,
                                 .lesson = 24,
                                 .partingTitle = "dis_title_02",
                                 .tip = "PB000022",
                                 .part = "equip_break01",
                                 .dialogTitle = "equip_break01",
                                 .question = "eqrk00105",
                                 .alertQuestion = "eqrk00106",
                                 .partingHelp = WebUrlType::TreasureUpcycling,
                                 .partingLesson = 26};
    return words;
}

void BackpackTreasures::Created() {
    BackpackShelfOf::Created();
    treasureFilterInfo->filterAction = [this] { rearranged(); };
}

int BackpackTreasures::Capacity() const {
    return Player().bagData->treasureCapacity;
}

bool BackpackTreasures::IsWanted(const Treasure& treasure) const {
    return treasureFilterInfo->treasureFilter.Fits(treasure.data) && (treasure.tag == 0 || !IsMarking());
}

ButtonPlus* BackpackTreasures::ButtonOf(const SceneObject& cell) const {
    return cell.Get<ItemIcon>()->button.Get();
}

Task<std::function<void()>> BackpackTreasures::Prepare(std::string guid) {
    const auto next = co_await treasureCommonInfo->Prepare(**Player().treasures.Find(guid));
    co_return [this, next] { treasureCommonInfo->Apply(*next); };
}

void BackpackTreasures::AddRoom() {
    CheckAddCapcity(BagData::Storage::Treasure);
}

void BackpackTreasures::ShowFilter() {
    UI().Show(UIType::TreasureFilterUI, treasureFilterInfo).Forget();
}

void BackpackTreasures::ShowDetail() {
    const auto* treasure = Player().treasures.Find(Chosen());
    if (!treasure) return;
    Player().filterTreasures = grid->Entries();
    UI().ShowNextWithUITransition(UIType::TreasureDetailUI, *treasure).Forget();
}

RemoveActivityRewardPreview BackpackTreasures::RewardFor(const std::vector<std::string>& guids) const {
    return RemoveActivityRewardPreview::BuildTreasures(Find(guids));
}

/// Of the highest rarity only refined ones count.
bool BackpackTreasures::IsPrecious(const std::string& guid) const {
    const auto* treasure = Player().treasures.Find(guid);
    // Rarity must be exactly 4 here, where pets take 4 and above: a treasure of rarity 5 counts
    // when it is refined, one of rarity 4 in any case.
    return treasure && ((*treasure)->data.Rarity() == rarityS || (*treasure)->IsRefined());
}

Task<bool> BackpackTreasures::PartWith(const std::vector<std::string>& guids, CoveredRequest& request) const {
    return Part<&DataCenter::treasures>(CommonServices::ServerManager().SPetGemDestroy,
                                        CommonServices::ClientManager().CPetGemDestroy, guids, request);
}

}  // namespace client

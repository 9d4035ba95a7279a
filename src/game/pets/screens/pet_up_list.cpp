/*
 * Shows the player's kinds of pet in two groups: the pinned ones in a frame, in the order they
 * were pinned, and the others in a grid, filtered and sorted. Build and Refresh take owned from
 * the player's spirits, and PinnedKinds and SortedKinds derive the groups from it, so that no kind
 * stands in both. A new filter, order or pin goes through ShowAnew, which fades the grid out,
 * rebuilds both groups and fades it in again. A tap is only passed on through tapped; the mark
 * moves when Select is called.
 */
#include "game/pets/screens/pet_up_list.h"

#include <set>

#include "collection/book_list_data.h"
#include "core/settings/local_record.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/book_pet.h"
#include "data/tables/table.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "game/pets/pet_spirit.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/pet_filter_info.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(PetUpList)

namespace {

/// Each player of this device has pins of his own.
std::string PinsKey() {
    return "PetUpUI_PinnedPets_" + PlayerSetting::Login::guid;
}

std::vector<std::string> LoadPins() {
    std::vector<std::string> pins;
    // Empty and repeated ids are dropped while the order stays: "a,,b,a" gives a, b.
    for (auto& id : Split(LocalRecord::Load<std::string>(PinsKey()), ','))
        if (!id.empty() && std::ranges::find(pins, id) == pins.end()) pins.push_back(std::move(id));
    return pins;
}

// The kind must have a spirit among the player's, as those in owned do, because the result of the
// lookup is dereferenced directly.
const PetSpirit& SpiritOf(const Pet& kind) {
    return **Player().petSpirits.Find(kind.data.Id());
}

}  // namespace

void PetUpList::Created() {
    // Taken once, before pins add to it. ShowPins starts from this value each time, or the gap
    // would grow with every show.
    topPadding = beastScroll->Padding().z;
    beastScroll->fill = [this](BeastIcon& icon, const std::shared_ptr<Pet>& kind) {
        icon.petLevelStar->SetSpiritLevel(*kind);
        icon.Object().GetOrAdd<ScrollFocusRow>().Bind(*scrollFocus);
    };
    beastScroll->tapped = [this](const std::shared_ptr<Pet>& kind) { tapped(kind->data.Id()); };
    petFilterInfo->filterAction = [this] { ShowAnew().Forget(); };
}

Task<> PetUpList::Build() {
    // Ends a running ShowAnew, which could have left the grid half faded; hence the full alpha set
    // next.
    sortings.End();
    CanvasGroupFadeTransition::SetAlpha({CanvasGroupFadeTransition::GetOrAddCanvasGroup(&beastScroll->Object())}, 1);
    orderDropdown->SetOptions({Text("sort01"), Text("TEAM000016")});
    // Set silently, so that filling in the current mode does not count as a choice by the player.
    orderDropdown->SetValueSilently(int(sortMode));
    // Pins and owned kinds must both be in place before ShowKinds derives the two groups from
    // them.
    pinned = LoadPins();
    owned = OwnedKinds();
    co_await ShowKinds();
}

void PetUpList::Refresh() {
    // The pins are not loaded again here; the list in memory stays in force.
    owned = OwnedKinds();
    ShowAnew().Forget();
}

// ---- which kinds, and in which order

PetUpList::Kinds PetUpList::OwnedKinds() {
    // Missing ids are collected first, so that the exception names them all at once.
    std::set<std::string> known, missing;
    for (const auto* page : Rows<book_pet>()) known.insert(page->pt_ID);
    Kinds kinds;
    for (const auto& [id, spirit] : Player().petSpirits) {
        if (!known.contains(id)) missing.insert(id);
        kinds.push_back(Player().BookListData->GetPet(id));
    }
    if (!missing.empty())
        throw std::runtime_error(
            fmt::format("[PetUpUI] CSoulBeastAdd 靈獸缺少 book_pet：{}", fmt::join(missing, "、")));
    return kinds;
}

bool PetUpList::IsPinned(const std::string& petId) const {
    return std::ranges::find(pinned, petId) != pinned.end();
}

PetUpList::Kinds PetUpList::PinnedKinds() const {
    Kinds kinds;
    for (const auto& id : pinned) {
        const auto kind = std::ranges::find(owned, id, [](const auto& one) { return one->data.Id(); });
        // A pinned id that the player does not own is passed over here but stays in the saved
        // list.
        if (kind != owned.end()) kinds.push_back(*kind);
    }
    return kinds;
}

PetUpList::Kinds PetUpList::SortedKinds() const {
    struct Entry {
        std::shared_ptr<Pet> kind;
        std::string id;
        bool canAwaken;
        int value, rarity;
    };
    std::vector<Entry> entries;
    auto filter = petFilterInfo->petFilter;
    for (const auto& kind : owned) {
        const PetSpirit& spirit = SpiritOf(*kind);
        const std::string id = kind->data.Id();
        // A filter value of 0 lets every stage of awakening through.
        const bool hasStage = filter.awakening == 0 || filter.awakening == spirit.Awakening();
        // Pinned kinds are left to ShowPins, so the filter does not hide them.
        if (IsPinned(id) || !hasStage || !filter.Fits(kind->data)) continue;
        entries.push_back({kind, id, spirit.data.CanAwaken(spirit.level),
                           sortMode == SortMode::AwakeningStar ? spirit.level : spirit.birthday, kind->data.Rarity()});
    }
    std::ranges::stable_sort(entries, [this](const Entry& one, const Entry& other) {
        // Kinds that can awaken come first in both directions; isDescending turns round only what
        // follows.
        if (one.canAwaken != other.canAwaken) return one.canAwaken;
        const auto& [low, high] = isDescending ? std::tie(other, one) : std::tie(one, other);
        // The ids are crossed on purpose to run against the other keys. Descending puts value 5
        // before 3, and with equal value and rarity "p1" before "p2"; ascending reverses both. As
        // ids differ, the order is fully settled.
        return std::tie(low.value, low.rarity, high.id) < std::tie(high.value, high.rarity, low.id);
    });
    Kinds kinds;
    for (auto& entry : entries) kinds.push_back(std::move(entry.kind));
    return kinds;
}

std::string PetUpList::First() const {
    // Follows the order on screen, where pins come first; empty when neither group has a kind.
    auto kinds = PinnedKinds();
    if (kinds.empty()) kinds = SortedKinds();
    return kinds.empty() ? "" : kinds.front()->data.Id();
}

// ---- how they show

Task<> PetUpList::ShowKinds() {
    // Pins go first, because the height of their frame decides the grid's top padding.
    auto pictures = ShowPins();
    beastScroll->Show(SortedKinds());
    beastScroll->Object().Get<ScrollArea>()->SetPosition({0, 1});
    std::ranges::copy(beastScroll->Pictures(), std::back_inserter(pictures));
    // The empty notice needs both groups to be empty, as the filter may clear the grid while pins
    // remain.
    emptyInfo->SetActive(beastScroll->Entries().empty() && pins.Size() == 0);
    return All(std::move(pictures));
}

/// They stand in a frame of their own, above the grid and scrolled with it.
std::vector<Task<>> PetUpList::ShowPins() {
    std::vector<Task<>> pictures;
    pins.Fill(PinnedKinds(), [&](BeastIcon& icon, const std::shared_ptr<Pet>& kind) {
        pictures.push_back(icon.SetPetAsync(*kind));
        icon.petLevelStar->SetSpiritLevel(*kind);
        icon.Select(icon.id == selected);
        Extensions::On(*icon.button, [this, id = icon.id] { tapped(id); });
    });
    pinItemGroup->SetActive(pins.Size() > 0);
    // Forces the layout now; the height read below would otherwise still be that from before the
    // rows were filled.
    LayoutNow(*pinItemGroup);
    auto padding = beastScroll->Padding();
    // With a base of 10 and a frame 120.4 high the padding becomes 131; without pins it is back at
    // 10.
    padding.z = topPadding + (pins.Size() > 0 ? std::ceil(pinItemGroup->Rect().Size().y) : 0);
    beastScroll->SetPadding(padding);
    return pictures;
}

Task<> PetUpList::ShowAnew() {
    constexpr float fadeSeconds = 0.1f;
    // A new run outdates the one before it. After quick changes in a row, the older run stops at
    // its next check and leaves the rest to the newest.
    const auto run = sortings.Begin();
    const auto isCurrent = [run] { return bool(run); };
    const CanvasGroupFadeTransition::Groups list{
        CanvasGroupFadeTransition::GetOrAddCanvasGroup(&beastScroll->Object())};
    scrollFocus->Cancel();
    if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync(list, 0, fadeSeconds, isCurrent)) co_return;
    co_await ShowKinds();
    // Checked once more, since a newer run may have begun fading out while the pictures loaded.
    co_await CanvasGroupFadeTransition::FadeCheckedAsync(list, 1, fadeSeconds, isCurrent);
}

void PetUpList::Select(const std::string& petId) {
    // Remembered as well as drawn, because ShowPins reads it to mark the right icon after a
    // rebuild.
    selected = petId;
    beastScroll->Mark(petId);
    for (size_t i = 0; i < pins.Size(); ++i) pins[i].Select(pins[i].id == petId);
    ShowPinButton();
}

void PetUpList::ShowPinButton() {
    pinButton->SetActive(!selected.empty());
    pinButtonMark->SetActive(IsPinned(selected));
}

// ---- what the player changes

void PetUpList::ShowFilter() {
    UI().Show(UIType::PetFilterUI, petFilterInfo).Forget();
}

void PetUpList::ChangeOption(int option) {
    // The option's index is taken as the enum's value, so the texts in Build must stand in the
    // order of SortMode.
    sortMode = SortMode(option);
    ShowAnew().Forget();
}

void PetUpList::SwitchOrder() {
    isDescending = !isDescending;
    ShowAnew().Forget();
}

void PetUpList::TogglePinnedSelectedPet() {
    if (selected.empty()) return;
    // Erasing nothing means that the kind was not pinned, so it joins at the end, as the last of
    // the pins.
    if (std::erase(pinned, selected) == 0) pinned.push_back(selected);
    // Saved at once as ids joined by commas, the form that LoadPins splits again.
    LocalRecord::Save(PinsKey(), fmt::format("{}", fmt::join(pinned, ",")));
    // Called directly, so that the button changes without waiting for the fade.
    ShowPinButton();
    ShowAnew().Forget();
}

}  // namespace client

/*
 * Lists what can be given to a creature: food from the bag on one page, answers to its current
 * wish on the other. Open and Refresh take the box record, and a change of wish picks the page;
 * Show then rebuilds the items for that page, and the cells from them. The choice is kept as a
 * food id and an answer index rather than as an item, so it survives a rebuild. Taps and new
 * amounts end by calling changed, while Open and Refresh leave the redraw of the screen to their
 * caller.
 */
#include "game/feeding/feed_menu.h"

#include <algorithm>

#include "core/control_bindings.h"
#include "core/settings/local_record.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/eggs/hatch_data.h"
#include "game/feeding/traning_scroll_item.h"
#include "game/training/training_texts.h"
#include "meta/inventory/item.h"
#include "meta/inventory/owned_amounts.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(FeedMenu)

namespace {

// What the player has chosen is kept on the device.
std::string FoodKey(const HatchData& box) {
    return Format("EggTrainingUI.FeedSelection.v1.{0}.{1}", PlayerSetting::Login::OwnerKey(), box.PetId);
}
std::string AnswerKey(int wish) {
    return Format("EggTrainingUI.FeedEventSelection.v1.{0}.{1}", PlayerSetting::Login::OwnerKey(), wish);
}

}  // namespace

void FeedMenu::Created() {
    for (size_t i = 0; i < typeToggles.size(); ++i)
        Extensions::On(*typeToggles[i], [this, i](bool isOn) {
            if (!isOn || !box) return;
            Turn(Page(i));
            changed();
        });
    for (const auto& toggle : trainingTagToggles)
        Extensions::On(*toggle, [this](bool isOn) {
            if (!isOn || !box) return;
            Show();
            scrollView->ScrollTo(0);
            changed();
        });
    subscriptions.Listen<&FeedMenu::OnAmounts>(amountsChanged);
}

void FeedMenu::Open(std::shared_ptr<const HatchData> newBox) {
    box = std::move(newBox);
    food = LocalRecord::Load<std::string>(FoodKey(*box));
    // Cleared so that Refresh takes the wish for a new one: with 0 here and an EventId of 12, it
    // loads the saved answer and turns to the wishes.
    wish = 0;
    page = Meals;
    placeInFood.reset();
    Extensions::SetOnly(trainingTagToggles, 0);
    if (box->EventId > 0)
        Refresh(box);
    else
        Turn(Meals);
}

void FeedMenu::Refresh(std::shared_ptr<const HatchData> newBox) {
    box = std::move(newBox);
    // The same wish keeps the player on the page he chose; a new one, or the end of one, resets
    // the answer and turns the page.
    if (std::exchange(wish, box->EventId) == box->EventId) return Show();
    answer = wish > 0 ? LocalRecord::Load<int>(AnswerKey(wish)) : 0;
    Turn(wish > 0 ? Wishes : Meals);
}

void FeedMenu::OnAmounts() {
    if (!box) return;
    Show();
    changed();
}

// ---- the pages

void FeedMenu::Turn(Page next) {
    auto& area = *scrollView->Get<ScrollArea>();
    // The place is noted before Show replaces the list; an empty list has none worth keeping.
    if (page == Meals && next == Wishes && !items.empty()) placeInFood = area.Position();
    page = next;
    Show();
    feedScrollFocus->Cancel();
    // Wishes start from a fixed position, food returns to where it was left, and without such a
    // place the list moves to the chosen food.
    if (page == Wishes)
        area.SetPosition({0, 1});
    else if (placeInFood)
        area.SetPosition(*placeInFood);
    else
        Focus(true);
}

void FeedMenu::Show() {
    Extensions::SetOnly(typeToggles, page);
    typeToggles[Wishes]->SetInteractable(wish > 0);
    eventNotice->SetActive(wish > 0);
    trainingTagToggleGroup->SetActive(page == Meals);
    eventGroup->SetActive(page == Wishes);

    items = page == Meals ? FoodInBag() : Answers();
    itemNoCount->SetActive(page == Meals && items.empty());
    scrollView->Show<TraningScrollItem>(items, [this](TraningScrollItem& cell, const TraningItemData& item) {
        cell.SetData(item);
        cell.SetColor(IsChosen(item) && CanGive(item));
        cell.btn->SetInteractable(CanGive(item));
        Extensions::On(*cell.btn, [this, item] { Choose(item); });
    });
}

std::vector<TraningItemData> FeedMenu::FoodInBag() const {
    std::vector<TraningItemData> found;
    for (const auto& [id, potion] : Player().petPotions) {
        const auto* row = Find<item_data>(id);
        if (!row || potion.amount < 1) continue;
        auto item = TraningItemData::Food(*row, potion.amount);
        // Tag 0 shows everything. The others match the attribute by index; a negative type is
        // treated as 0, and one beyond the tags shows under tag 0 alone.
        const auto attribute = size_t(std::max(item.AttributesType(), 0));
        const bool isShown = trainingTagToggles[0]->IsOn() ||
                             (attribute < trainingTagToggles.size() && trainingTagToggles[attribute]->IsOn());
        if (isShown) found.push_back(std::move(item));
    }
    // Highest rank first: ranks 5 and 3 compare as -5 and -3. Equal ranks go by id.
    std::ranges::sort(found, [](const TraningItemData& a, const TraningItemData& b) {
        return std::pair(-a.Data->IT_RANK, a.Id()) < std::pair(-b.Data->IT_RANK, b.Id());
    });
    return found;
}

std::vector<TraningItemData> FeedMenu::Answers() const {
    const auto* event = Find<pet_feed_event>(wish);
    eventDescTxt->SetText(event ? Text(event->event_desc, CreatureName(*box)) : "");
    if (event) return TraningItemData::Answers(*event);
    Log::Error("EggTrainingUI 餵食事件查無 pet_feed_event，eventId:{}", wish);
    return {};
}

// ---- what is chosen

bool FeedMenu::IsChosen(const TraningItemData& item) const {
    // An EventIndex of 0 marks food, so an answer is never compared by its id.
    return item.EventIndex ? item.EventIndex == answer : item.Id() == food;
}

bool FeedMenu::CanGive(const TraningItemData& item) const {
    return item.IsAffordable() && (item.EventIndex || box->GetRemainingFeedCount() > 0);
}

// The result points into items, so it must not be kept past the next Show.
const TraningItemData* FeedMenu::Chosen() const {
    const auto item = std::ranges::find_if(items, [this](const auto& one) { return IsChosen(one) && CanGive(one); });
    return item == items.end() ? nullptr : &*item;
}

void FeedMenu::Choose(const TraningItemData& item) {
    // An answer is saved at once, a food by RememberFood when it is given.
    if (item.EventIndex)
        LocalRecord::Save(AnswerKey(wish), answer = item.EventIndex);
    else
        food = item.Id();
    scrollView->Refresh();
    Focus(false);
    changed();
}

void FeedMenu::DropChoice() {
    if (!Chosen()) return;
    // The saved record isn't touched, so the last saved choice returns when the menu is opened
    // again.
    page == Meals ? food.clear() : void(answer = 0);
    scrollView->Refresh();
    changed();
}

void FeedMenu::RememberFood() const {
    LocalRecord::Save(FoodKey(*box), food);
}

void FeedMenu::Focus(bool immediate) {
    const auto* chosen = page == Meals ? Chosen() : nullptr;
    if (!chosen) return;
    const int index = int(chosen - items.data());
    // The list may have no cell for an item out of view, so it is scrolled in before its cell can
    // be focused.
    if (!scrollView->CellOf(index)) scrollView->ScrollTo(index);
    if (auto* cell = scrollView->CellOf(index)) feedScrollFocus->Focus(cell->Get<RectTransform>(), immediate);
}

}  // namespace client

/*
 * Lets the player pick a food and an amount and gives them to one pet, which is kept by guid and
 * looked up again whenever it is needed. Created ties the panel to changes of the player's amounts
 * and to the packets for intimacy points and level, and these lead to Refresh, which redraws from
 * the current data. MostOf sets the limit on which the counter, the feed button and Feed itself
 * rest.
 */
#include "game/pets/screens/pet_feed_info.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/intimacy_joy.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(FeedItemInfo)
REGISTER(PetFeedInfo)

void PetFeedInfo::Show(const Pet& pet) {
    joy->Hide();
    guid = pet.guid;
    chosenFood.clear();
    descriptionText->SetText("");
    // A food that gains 20 with the count at 3 shows "+60".
    countAdjust->updateHandler = [this] {
        addIntimacyExpText->SetText(Format("+{0}", Intimacy::GainOf(chosenFood) * countAdjust->Count()));
    };
    // Refresh returns at once while the panel is switched off, so this has to come first.
    Object().SetActive(true);
    Refresh();
}

void PetFeedInfo::Created() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&PetFeedInfo::Refresh>(amountsChanged);
    // A change in the request only updates the limits and the button, while an answer also puts
    // the count back to one.
    feeding.changed = [this] { OfferCount(); };
    feeding.answered = [this] { BeginCount(); };
    subscriptions.Listen<&PetFeedInfo::Refresh>(packets.CObjPropLong.subHandlers[CObjPropLongType::PetIntimacyExp]);
    subscriptions.Listen<&PetFeedInfo::OnIntimacyLevel>(
        packets.CObjPropShort.subHandlers[CObjPropShortType::PetIntimacyLv]);
}

void PetFeedInfo::Disabled() {
    joy->Hide();
}

/// Null once it is no longer the player's.
const Pet* PetFeedInfo::ShownPet() const {
    const auto* pet = Player().pets.Find(guid);
    return pet ? pet->get() : nullptr;
}

Intimacy PetFeedInfo::Fondness() const {
    const auto* pet = ShownPet();
    return pet ? Intimacy{pet->intimacyLv, pet->intimacyExp} : Intimacy();
}

int PetFeedInfo::MostOf(const std::string& food) const {
    if (!ShownPet()) return 0;
    return std::min(ItemData::maxUsage, Fondness().MostFood(Player().GetMaterialAmount(food), Intimacy::GainOf(food)));
}

void PetFeedInfo::CheckFeedItem(const std::string& food) {
    chosenFood = food;
    descriptionText->SetText(Text(ItemData(food).Description()));
    ShowFoods();
    BeginCount();
}

void PetFeedInfo::Refresh() {
    if (!Object().IsSwitchedOn()) return;
    const auto fondness = Fondness();
    intimacyLevelText->SetText(ToText(fondness.level));
    // At the highest level there is nothing left to feed for, so the food page goes and the points
    // read 0.
    itemPage->SetActive(!fondness.IsHighest());
    intimacyExpText->SetText(ToText(fondness.IsHighest() ? 0 : fondness.exp));
    intimacyLvUpExpText->SetText(ToText(fondness.Needed()));
    intimacyExpScrollbar->SetSize(fondness.Progress());
    // Drops a choice that can no longer be fed, before ShowFoods draws the mark from it.
    if (MostOf(chosenFood) == 0) chosenFood.clear();
    ShowFoods();
    OfferCount();
}

void PetFeedInfo::ShowFoods() {
    foods.Fill(Intimacy::Foods(), [this](FeedItemInfo& cell, const std::string& food) {
        auto& icon = *cell.itemIcon;
        icon.SetItem(Item(food, Player().GetMaterialAmount(food)), true);
        icon.Select(food == chosenFood);
        Extensions::On(*icon.button, [this, food] { CheckFeedItem(food); });
    });
}

void PetFeedInfo::BeginCount() {
    // Starts again at one within the narrowest limits; OfferCount then widens them to what can be
    // given.
    countAdjust->SetCount(1, 1, 1);
    OfferCount();
}

void PetFeedInfo::OfferCount() {
    const int most = MostOf(chosenFood);
    countAdjust->Object().SetActive(most > 0);
    feedButton->SetInteractable(most > 0 && !feeding.IsPending());
    if (most > 0)
        countAdjust->SetLimits(1, most);
    else
        addIntimacyExpText->SetText("");
}

void PetFeedInfo::Feed() {
    // Tested again at the click, because the button's state dates from the last OfferCount.
    if (MostOf(chosenFood) > 0) feeding.Use(chosenFood, countAdjust->Count(), {guid});
}

void PetFeedInfo::OnIntimacyLevel(const DataPacket::CObjPropShort& packet) {
    Refresh();
    // A level packet for another pet refreshes the numbers too, but the animation is kept for the
    // shown pet on a visible panel.
    const auto* pet = packet.guid == guid && Object().IsActive() ? Player().pets.Find(guid) : nullptr;
    if (pet) joy->Play(*pet).Forget();
}

}  // namespace client

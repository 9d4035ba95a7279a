/*
 * Shows one ability of an owned treasure and pays for a chosen number of refining attempts. SetUp
 * keeps the guid and the index, and Refresh looks the treasure up by them again whenever a packet
 * about it arrives. Refresh works out the price, OfferTimes turns the player's means into the
 * limits of the counter, and CheckAmounts sets the cost labels and the button. TreasureRefineInfo
 * stands apart: it sums up finished attempts from the ability and the result packet it is given.
 */
#include "game/pets/screens/treasure_ability_info.h"

#include "core/number_tools.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/ability_info.h"

namespace client {

REGISTER(TreasureAbilityInfo)
REGISTER(TreasureRefineInfo)

namespace {

constexpr int maxTimes = 100;  // at once

int MaterialOwned() {
    return Player().GetMaterialAmount(TreasureData::materialId);
}

/// What is free sets no limit.
int Affordable(int owned, int price) {
    // With 250 owned and a price of 40 this gives 6. A price of 0 gives maxTimes, which also
    // avoids a division by zero.
    return price > 0 ? owned / price : maxTimes;
}

}  // namespace

void TreasureAbilityInfo::Created() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&TreasureAbilityInfo::OnTreasure>(packets.CGemUpdate);
    subscriptions.Listen<&TreasureAbilityInfo::OfferTimes>(amountsChanged);
    // The counter and the request share one handler, since the button depends on both: on the cost
    // of the chosen count and on whether an answer is still awaited.
    countAdjust->updateHandler = refining.changed = [this] { CheckAmounts(); };
}

void TreasureAbilityInfo::SetUp(const std::string& newGuid, int newIndex) {
    // Setting up the same treasure again keeps a pending request; moving to another one gives it
    // up.
    if (newGuid != guid) refining.GiveUp();
    guid = newGuid;
    index = newIndex;
    Refresh();
}

void TreasureAbilityInfo::OnTreasure(const DataPacket::CGemUpdate& packet) {
    if (packet.guid == guid) Refresh();
}

/// The player counts his attempts anew.
void TreasureAbilityInfo::Refresh() {
    const auto* found = Player().treasures.Find(guid);
    if (!found) return;
    const Treasure& treasure = **found;
    const auto place = size_t(index);
    // The size is tested before the entry is read. A negative index turns into a huge place and so
    // counts as no ability.
    const bool isThere = place < treasure.data.abilities.size() && treasure.data.abilities[place];
    Object().SetActive(isThere);
    if (!isThere) return;

    const auto& ability = treasure.data.abilities[place];
    const int level = treasure.abilityLevels[place];
    nameText->SetText(Text(ability.Name()));
    levelText->SetText(ToText(level));
    maxLevelText->SetText(ToText(ability.MaxLevel()));
    descriptionText->SetText(ability.GetDescriptionText(level));

    const bool canRise = level < ability.MaxLevel();
    itemGroup->SetActive(canRise);
    countGroup->SetActive(canRise);
    button->Object().SetActive(canRise);
    // At the highest level there is no next step to pay for, so the price and the counter are left
    // as they are.
    if (!canRise) return;
    price = AbilityUpgrade(ability.UpgradeGroup(), level);
    countAdjust->SetCount(1, 1, 1);
    OfferTimes();
}

/// As many as he can pay for.
void TreasureAbilityInfo::OfferTimes() {
    const int affordable =
        std::min(Affordable(MaterialOwned(), price.ItemAmount()), Affordable(Player().coin, price.CoinAmount()));
    // The scarcer means decides: material for 6 attempts and coins for 4 allow 4. When he can
    // afford none the limit stays at 1, so the price of one attempt can still be shown, and
    // CheckAmounts keeps the button off.
    countAdjust->SetLimits(1, std::clamp(affordable, 1, maxTimes));
}

void TreasureAbilityInfo::CheckAmounts() {
    const auto show = [times = countAdjust->Count()](Label& ownedText, Label& spentText, int owned, int price) {
        const bool isEnough = owned >= times * price;
        ownedText.SetText(UnitConverter::NumUnitToString(owned));
        ownedText.SetColor(isEnough ? Color::white : Color{1, 0, 0});
        spentText.SetText(UnitConverter::NumUnitToString(times * price));
        return isEnough;
    };
    // Both calls are made before their results are combined; joined in one condition, a lack of
    // material would skip the coin labels.
    const bool hasMaterial = show(*itemAmountText, *itemAmountSpentText, MaterialOwned(), price.ItemAmount());
    const bool hasCoins = show(*coinAmountText, *coinAmountSpentText, Player().coin, price.CoinAmount());
    button->SetInteractable(price && hasMaterial && hasCoins && !refining.IsPending());
}

/// Paid once, however often the player taps.
void TreasureAbilityInfo::Refine() {
    const auto* found = Player().treasures.Find(guid);
    if (!found) return;
    const std::string ability = (*found)->data.abilities.at(size_t(index)).Id();
    // The answer must match both the treasure and the ability, so that a result for something else
    // is not taken for this one.
    const auto isResult = [](const std::string& treasure, const std::string& what,
                             const DataPacket::CPetGemRefine& result) {
        return result.guid == treasure && result.abilityId == what;
    };
    refining
        .Pay("refining of " + guid,
             {CommonServices::ServerManager().SPetGemRefine, guid, ability, countAdjust->Count()},
             {CommonServices::ClientManager().CPetGemRefine, isResult, guid, ability})
        .Forget();
}

Task<> TreasureAbilityInfo::PlayResult(bool isSuccess) {
    // The same name sets the trigger and is passed to Through, so it has to match the animator
    // letter for letter.
    const char* result = isSuccess ? "Upgrate" : "Failed";
    animator->SetTrigger(result);
    return animator->Through(result, this);
}

void TreasureRefineInfo::SetUp(const TreasureData::Ability& ability, const DataPacket::CPetGemRefine& result) {
    // The spent amounts use the price at the old level: 5 attempts at 40 each show 200.
    const AbilityUpgrade price(ability.UpgradeGroup(), result.oldLevel);
    oldAbilityInfo->SetUp(ability, result.oldLevel);
    newAbilityInfo->SetUp(ability, result.newLevel);
    timesText->SetText(ToText(result.times));
    itemAmountSpentText->SetText(ToText(result.times * price.ItemAmount()));
    coinAmountSpentText->SetText(ToText(result.times * price.CoinAmount()));
}

}  // namespace client

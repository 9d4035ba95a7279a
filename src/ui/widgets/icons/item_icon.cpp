/*
 * Shows an item, a kind of pet or a treasure, with its amount and what it costs. The item and
 * treasure requests store their values in the fields first, since WriteAmount and ShowSpent read
 * the numbers from there, then set the marks and last give ShowPictures an address for all three
 * images. SetAmount and SetAmountSpent can follow in either order, as each compares its new number
 * with the stored other one to choose white or red.
 */
#include "ui/widgets/icons/item_icon.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(ItemIcon)

namespace {

constexpr Color enough = Color::white, tooLittle{1, 0, 0};

void Write(Label& label, int number) {
    label.SetText(UnitConverter::NumUnitToString(number));
}

/// What shows and hides together with a number.
SceneObject& GroupOf(const Label& label) {
    // Each number label needs a parent object, because that parent is what gets switched on and
    // off.
    return *label.Object().Parent();
}

void ShowItemPage(const std::string& id) {
    UI().Show(UIType::LinkInfoPage, std::make_shared<ItemBase>(id)).Forget();
}

std::string TagOf(const Treasure& treasure, bool hasTag) {
    return hasTag ? IconAddresses::TagBadge(treasure.tag) : std::string();
}

}  // namespace

std::string ItemIcon::LoadIconPath(const ItemData& data) {
    // Ids that begin with AT take their picture from SuitIcon/, unless the item is a Frame, which
    // keeps its usual key.
    const bool isSuit = data.Category() != ItemCategory::Frame && data.Id().starts_with("AT");
    return isSuit ? "SuitIcon/" + data.Icon() + ".png" : data.IconKey();
}

Task<> ItemIcon::ShowPictures(std::string picture, std::string frame, std::string badge) {
    return Image::ShowAll({{icon, picture}, {rarityImage, frame}, {tagImage, badge}});
}

void ItemIcon::ShowMarks(bool canAdd, bool hasAmount) {
    plus->SwitchOn(canAdd);
    Select(false);
    GroupOf(*amountText).SetActive(hasAmount);
}

Task<> ItemIcon::SetEmptyAsync(bool canAdd) {
    guid.clear();
    ShowMarks(canAdd, false);
    return ShowPictures(IconAddresses::emptySlot);
}

// ---- items and pets

Task<> ItemIcon::SetItemAsync(const Item& item, bool showZero) {
    amount = item.amount;
    // Cleared so that a later SetAmount does not measure this item against the cost of the one
    // before.
    amountSpent = 0;
    ShowMarks(false, amount > 0 || showZero);
    WriteAmount(showZero && amount == 0);
    ShowSpent(false);
    if (!item.data) return ShowPictures({});
    return ShowPictures(item.data.IconKey(), IconAddresses::RarityFrame(item.data.Rarity()));
}

Task<> ItemIcon::SetItemAsync(const std::string& id, int newAmount, More more) {
    amount = newAmount;
    amountSpent = more.amountSpent;
    // A cost keeps the group in sight even at amount 0, so that 0 of 5 can be read.
    ShowMarks(false, amount >= 1 || amountSpent > 0);
    WriteAmount(false);
    ShowSpent(amountSpent > 0);
    const auto openOnTap = [&](std::function<void()> open) {
        if (!more.showInfoUI) return;
        button->SwitchOn(true);
        // Icons are used again for other things; without this, one tap would also open the pages
        // of earlier ones. Without showInfoUI the listeners stay as they are.
        button->clicked.RemoveListeners();
        button->clicked.Add(std::move(open));
    };

    // Ids that begin with P are kinds of pet. The listener shares ownership of the pet, which
    // therefore lives until the tap needs it.
    if (id.starts_with('P')) {
        const auto pet = std::make_shared<Pet>(id, PetData::maxAbilityLevel);
        if (!pet->data.Check()) return ShowPictures({});
        openOnTap([pet] { UI().ShowNext(UIType::BeastDetailUI, pet).Forget(); });
        // The images are cleared here, so a caller with a picture of its own has to set it after
        // this call.
        if (!more.isAutoLoadIcon) return ShowPictures({});
        return ShowPictures(pet->data.IconKey(), IconAddresses::RarityFrame(pet->data.Rarity()));
    }
    const ItemData data(id);
    if (!data) return ShowPictures({});
    // Written a second time for the colour, now that the item is known: 3 owned at a cost of 5
    // turns red, 5 at 5 stays white.
    if (amountSpent > 0) WriteAmount(amount < amountSpent);
    openOnTap([id] { ShowItemPage(id); });
    return more.isAutoLoadIcon ? ShowPictures(LoadIconPath(data)) : ShowPictures({});
}

void ItemIcon::SetItemByIdleIncomeGrid(const std::string& id) {
    plus->SwitchOn(false);
    Select(false);
    // Only the text is emptied. The group around it and the stored amount are left alone, unlike
    // in the other item requests.
    amountText->SetText("");
    ShowSpent(false);
    const ItemData data(id);
    ShowPictures(data ? data.IconKey() : std::string()).Forget();
}

void ItemIcon::SetItemByIdleIncomeStrip(const std::string& id) {
    SetItemByIdleIncomeGrid(id);
    if (ItemData(id)) Extensions::On(*button, [id] { ShowItemPage(id); });
}

// ---- treasures

void ItemIcon::Describe(const Treasure& treasure) {
    guid = treasure.guid;
    type = treasure.data.Type();
    rarity = treasure.data.Rarity();
    ShowMarks(false, false);
}

Task<> ItemIcon::SetTreasureAsync(const Treasure& treasure, bool hasTag) {
    Describe(treasure);
    if (!treasure.data) return ShowPictures({});
    return ShowPictures(treasure.data.IconKey(), IconAddresses::RarityFrame(rarity), TagOf(treasure, hasTag));
}

// Takes the treasure by value because it is still needed after the wait for the pictures, when a
// caller's own may be gone.
Task<std::shared_ptr<ItemIcon::PreparedTreasureIcon>> ItemIcon::PrepareTreasureIconAsync(Treasure treasure,
                                                                                         bool hasTag) {
    const auto pictures = co_await PreparedPictures::Load(
        {treasure.data.IconKey(), IconAddresses::RarityFrame(treasure.data.Rarity()), TagOf(treasure, hasTag)});
    co_return std::make_shared<PreparedTreasureIcon>(PreparedTreasureIcon{std::move(treasure), hasTag, pictures});
}

void ItemIcon::ApplyPreparedTreasureIcon(const PreparedTreasureIcon& prepared) {
    // Asks for the same three addresses that PrepareTreasureIconAsync has loaded, so the two have
    // to be changed together.
    SetTreasure(prepared.treasure, prepared.hasTag);
}

// ---- single marks

Task<> ItemIcon::SetRarityAsync(int newRarity) {
    co_await rarityImage->ShowAsync(IconAddresses::RarityFrame(newRarity));
}

Task<> ItemIcon::SetTagAsync(int tag) {
    co_await tagImage->ShowAsync(IconAddresses::TagBadge(tag));
}

void ItemIcon::WriteAmount(bool isShort) {
    Write(*amountText, amount);
    amountText->SetColor(isShort ? tooLittle : enough);
}

void ItemIcon::ShowSpent(bool isShown) {
    signText->Object().SetActive(isShown);
    amountSpentText->Object().SetActive(isShown);
    if (!isShown) return;
    // The labels show only if the group around them is active too, and hiding them above does not
    // touch that group.
    GroupOf(*amountSpentText).SetActive(true);
    if (amountSpent > 0) Write(*amountSpentText, amountSpent);
}

void ItemIcon::SetAmount(int newAmount, bool showZero) {
    amount = newAmount;
    GroupOf(*amountText).SetActive(true);
    // With no cost stored, a 0 turns red only if showZero is set. With a cost of 5, an amount of 4
    // is red either way.
    WriteAmount((amount == 0 && showZero) || amount < amountSpent);
}

void ItemIcon::SetAmountSpent(int newAmountSpent) {
    amountSpent = newAmountSpent;
    ShowSpent(true);
    if (amountSpent > 0) amountText->SetColor(amount < amountSpent ? tooLittle : enough);
}

void ItemIcon::SetAmountAndTotal(int newAmount, int limit, bool isColor) {
    amount = newAmount;
    amountSpent = limit;
    ShowSpent(true);
    // Written here as well, because ShowSpent leaves the text alone when the limit is 0.
    Write(*amountSpentText, limit);
    Write(*amountText, amount);
    if (isColor) amountText->SetColor(amount < limit ? tooLittle : enough);
}

void ItemIcon::SetOrder(int order) {
    GroupOf(*orderText).SetActive(order > 0);
    if (order > 0) orderText->SetText(std::to_string(order));
}

}  // namespace client

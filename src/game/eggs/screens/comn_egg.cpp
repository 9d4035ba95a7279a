/*
 * Fills single egg cells, and a screen for things just found, which sorts its list into eggs and
 * the rest and hands each group to its own rows. Both find an egg's element through the pet data
 * looked up from the item's gid, and both leave out the element's look when that number is out of
 * range. The way to the hatchery, on the button and in its handler, hangs on one check in
 * HatcheryActions.
 */
#include "game/eggs/screens/comn_egg.h"

#include "core/game_values.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/eggs/screens/hatchery_box.h"
#include "game/pets/beast_data.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/icon_addresses.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ComnEgg)
REGISTER(ComnUIGetEgg)

void ComnEgg::SetData(const ItemBase* item, bool showMobMini) {
    const PetData pet(item ? PetInEgg(item->gid) : "");
    const auto showIf = [isKnown = pet.Check()](const Ref<Image>& image, const std::string& address) {
        if (image) image->Show(isKnown ? address : "");
    };
    const int element = int(pet.Element());
    // Elements count from 1 and tagColors from 0, so element 3 takes tagColors[2], while 0 or 4
    // hides both tinted images.
    const bool hasColor = element >= 1 && element <= int(tagColors.size());
    for (const auto& image : {itemBg, iconFrame}) {
        image->Object().SetActive(hasColor);
        if (hasColor) image->SetColor(tagColors[size_t(element - 1)]);
    }
    // Follows the tint so that SetColor can't undo it. The frame is left as tinted.
    itemBg->SetAlpha(0.25f);
    showIf(itemIcon, IconAddresses::Egg(element));
    showIf(rarityImage, IconAddresses::RarityFrame(pet.Rarity()));
    showIf(mobIcon, showMobMini ? pet.IconKey() : "");
}

bool ComnUIGetEgg::IsEggItem(const ItemBase& item) {
    return item.bagType == int(BagType::Egg) || item.useType == int(ItemUseType::PetEgg);
}

void ComnUIGetEgg::InitOnceComponents() {
    titleTxt->SetText(Text("EGZO000024"));
    ToHatchTxt->SetText(Text("EGZO000026"));
    BackBtnTxt->SetText(Text("EGZO000027"));
}

void ComnUIGetEgg::OnShow(const Arg& items) {
    constexpr const char* elements[] = {"EGZO000001", "EGZO000002", "EGZO000003"};
    const auto found = items.To<std::vector<std::shared_ptr<ItemBase>>>();
    std::vector<std::shared_ptr<ItemBase>> eggItems, otherItems;
    // Keeps the order of the list within each group. The list must hold no null pointer, since
    // each item is dereferenced here.
    for (const auto& item : found) (IsEggItem(*item) ? eggItems : otherItems).push_back(item);

    eggs.Fill(eggItems, [](ComnEgg& cell, const auto& item) { cell.SetData(item.get(), false); });
    others.Fill(otherItems, [](ItemIcon& cell, const auto& item) {
        const bool isClothing = AvatarTool::IsSuitType(item->category);
        cell.SetItem(item->gid, item->amount, {.isAutoLoadIcon = !isClothing, .showInfoUI = true});
        // SetItem was told not to load an icon for clothing, so the picture is set here from the
        // cid.
        if (isClothing) cell.icon->Show("SuitIcon/" + item->cid + ".png");
        cell.SetRarity(item->rank);
    });
    // The first egg alone decides the text, whatever elements the others have. Element 2 reads
    // elements[1]; without an egg the text is empty.
    const int element = eggItems.empty() ? 0 : int(PetData(PetInEgg(eggItems.front()->gid)).Element());
    DetailTxt->SetText(element >= 1 && element <= 3 ? Text("EGZO000025", Text(elements[element - 1])) : "");
    toHatchBtn->SetActive(!HatcheryActions::IsGuidedToHatchery());
}

void ComnUIGetEgg::ToHatch() {
    // Repeats the check that hides the button in OnShow, because the guidance may have begun since
    // then.
    if (!HatcheryActions::IsGuidedToHatchery()) HatcheryActions::GoToHatchery();
}

void ComnUIGetEgg::OnClose() {
    if (UI().CheckIsShowing(UIType::EggZoneUI)) Tell(&IPlotGuide::OnHubDisplay, UIType::EggZoneUI);
}

}  // namespace client

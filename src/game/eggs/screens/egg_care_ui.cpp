/*
 * Compares what the egg in one box wants with what the player owns, and lets one button either
 * send the care request or open a pack to fill the gap. Refresh rebuilds missingItems, and the
 * button's handler relies on that map, so Refresh has to run whenever amounts change. The hatching
 * itself is reported through the hatched event; its result is handed to the waiting request, which
 * then replaces this screen with the one that shows the creature.
 */
#include "game/eggs/screens/egg_care_ui.h"

#include "core/control_bindings.h"
#include "core/scene_extensions.h"
#include "data/state/data_center.h"
#include "data/tables/table.h"
#include "engine/anim/animator.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/egg_care.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/egg_transform_mob_ui.h"
#include "game/eggs/screens/hatchery_box.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/item_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(CareItem)
REGISTER(EggCareUI)

// ---- one thing that it wants

void CareItem::Show(const std::string& itemId, int wanted, int owned) {
    const bool isMissing = owned < wanted;
    icon->Show(ItemData(itemId).IconKey());
    name->SetText(Text(EggCareUI::GetCareActionLocalizationKey(itemId)));
    value->SetText(StringTool::Color(std::to_string(owned), isMissing ? "red" : "white") + " / " +
                   std::to_string(wanted));
    noItem->SetActive(isMissing);
    // The link to the item's information is switched on only while too few are owned.
    button->SwitchOn(isMissing);
    Extensions::On(*button, [itemId] { UI().Show(UIType::LinkInfoPage, itemId).Forget(); });
}

std::string EggCareUI::GetCareActionLocalizationKey(const std::string& itemId) {
    constexpr int first = 120007, last = 120014;
    // The place in the range gives the text number: IT120009 is the third, so it becomes
    // care_act_03. Outside the range, an id that begins with "care_" is returned as it is, and
    // other ids use the item's name.
    for (int id = first; id <= last; ++id)
        if (itemId == "IT" + std::to_string(id)) return Format("care_act_{0:00}", id - first + 1);
    return itemId.starts_with("care_") ? itemId : ItemData(itemId).Name();
}

// ---- the screen

void EggCareUI::InitOnceEvents() {
    subscriptions.Listen<&EggCareUI::Refresh>(amountsChanged);
    subscriptions.Listen<&EggCareUI::OnHatched>(MobEggFactoryData::hatched);
}

void EggCareUI::OnShow(const Arg& box) {
    // Has to be set first, as the picture and Refresh both read the box by this number.
    eggSlotIdx = box.To<int>();
    image_icon_eggs->Show(HatcheryBox(eggSlotIdx).EggPicture());
    PlayIdle();
    Refresh();
}

void EggCareUI::OnDisplay() {
    PlayIdle();
    Refresh();
}

void EggCareUI::PlayIdle() {
    constexpr int movements = 8;
    // Clears a trigger that is still waiting from an earlier call, so that only the new movement
    // is pending.
    Extensions::ResetAllTrigger(*eggAnimator);
    // The upper end is exclusive, hence the + 1: the names run from EggCare01 to EggCare08.
    eggAnimator->SetTrigger("EggCare0" + std::to_string(Random::Range(1, movements + 1)));
}

void EggCareUI::Refresh() {
    const HatcheryBox box(eggSlotIdx);
    // Null when the box holds no egg or the table has no row for its pet. The list is then empty
    // and the button can't be pressed.
    const auto* wants = box.state == HatcheryBox::Egg ? Find<egg_hatch_data>(box.data->PetId) : nullptr;
    // Emptied before Fill, whose cell function collects the shortages again. With 5 wanted and 2
    // owned, the entry is 3.
    missingItems.clear();
    careItems.Fill(wants ? CareItemsOf(*wants) : std::vector<std::pair<std::string, int>>(),
                   [this](CareItem& cell, const auto& want) {
                       const auto& [itemId, wanted] = want;
                       const int owned = Player().GetMaterialAmount(itemId);
                       if (owned < wanted) missingItems[itemId] = wanted - owned;
                       cell.Show(itemId, wanted, owned);
                   });
    const bool hasPack = !OwnedPacks().empty();
    careBtnText->SetText(Text(missingItems.empty() || !hasPack ? "care_01" : "pet_care_pack_01"));
    // The test of wants matters here: without an egg nothing is missing either, and that alone
    // would enable the button.
    careBtn->SetInteractable(wants && (missingItems.empty() || hasPack));
}

std::vector<std::shared_ptr<ItemBase>> EggCareUI::OwnedPacks() {
    std::vector<std::shared_ptr<ItemBase>> packs;
    // Packs that are absent or used up are skipped, so each one returned can be opened.
    for (const char* id : {"IT90005", "IT93008"})
        if (const auto pack = Player().packetData->GetAllItemByGid(id); pack && pack->amount > 0) packs.push_back(pack);
    return packs;
}

void EggCareUI::OnButtonCare() {
    if (missingItems.empty()) return Care();
    const auto packs = OwnedPacks();
    // A choice is offered only between two packs. A single one opens directly, and with none the
    // press does nothing.
    if (packs.size() < 2) {
        if (!packs.empty()) OpenPack(packs.front());
        return;
    }
    // The player may choose after this screen has gone, so the callback holds a Ref and tests it
    // instead of using a bare pointer.
    const auto open = [self = Ref<EggCareUI>(this)](const std::shared_ptr<ItemBase>& pack) {
        if (self) self->OpenPack(pack);
    };
    UI().Show(UIType::ComnUI_ItemChoose, ComnUI_ItemChooseArgs{Text("choose_item_01"), "", packs, open}).Forget();
}

/// It offers what is missing first.
void EggCareUI::OpenPack(const std::shared_ptr<ItemBase>& pack) {
    UI().Show(UIType::SelectableItemUI, SelectableItemUIArgs{pack, missingItems}).Forget();
}

// ---- hatching

void EggCareUI::Care() {
    enum { TakeCare = 2 };
    // Nothing is shown from here. The request stays open until OnHatched answers it for the same
    // box.
    caring
        .Send({.name = "care for box " + std::to_string(eggSlotIdx),
               .ask = {CommonServices::ServerManager().SEggHatch, int(TakeCare), eggSlotIdx, Values{""}}})
        .Forget();
}

void EggCareUI::OnHatched(const HatchData& box, bool isNew) {
    // The event is raised for other boxes too, and those must not answer this screen's request.
    if (box.BoxIndex != eggSlotIdx) return;
    // The result is copied into the function, so it doesn't depend on the event's box still
    // existing when it runs.
    caring.Answer([result = HatchResult{box.pet, box.BoxIndex, isNew}] { return ShowResult(result); });
}

/// In the place of this screen, so that the way back leads to the hatchery.
Task<> EggCareUI::ShowResult(HatchResult result) {
    // Being static, this needs nothing from the screen that it closes; all that the next one shows
    // is in the result.
    UI().Close(UIType::EggCareUI);
    return WithoutResult(UI().ShowNextReadyForTransition(UIType::EggTransformMobUI, result));
}

// ---- the guide

Control* EggCareUI::PlotGuideControl(PlotGuideTargetId target) const {
    // The guide gets the button only while it can be pressed and the pack's selection isn't
    // showing; otherwise it gets null.
    const bool isShown = target == PlotGuideTargetId::EggCareAction && careBtn->Object().IsActive() &&
                         careBtn->IsInteractable() && !UI().CheckIsShowing(UIType::SelectableItemUI);
    return isShown ? careBtn.Get() : nullptr;
}

}  // namespace client

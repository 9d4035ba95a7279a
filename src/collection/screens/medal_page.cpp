/*
 * Shows the medals of one kind of creature, and a single medal with its demands, its reward and a
 * button to take it. A caller gets the figure from Prepare and hands it to Show with the same
 * kind; Show stores petId first, because the list, the figure and the step to one medal all read
 * it. While enabled, both components listen to BookListData::changed, so what they show of earned
 * and claimed medals is read anew from the book. ShowOne and ShowAll switch between the two views.
 */
#include "collection/screens/medal_page.h"

#include <ranges>

#include "app/config.h"
#include "collection/screens/medal_icon.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/tables/rows/book_pet_medal.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/pets/pet.h"
#include "game/training/training_texts.h"
#include "meta/inventory/item_list.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(MendalDetailUI)
REGISTER(MendalDisplayPage)

// ---- one medal

void MendalDetailUI::Created() {
    Extensions::On(*GetButton, [this] { Claim().Forget(); });
}

void MendalDetailUI::Show(const book_pet_medal& row) {
    data = &row;
    Object().SetActive(true);
    TitleTxt->SetText(Text("hb_0006", Text(row.qq_id)));
    MedalIcon->SetIcon(row.medal_id);

    // The position here is also the index into AttributeNameDic, so both must keep the same order.
    const int needed[] = {row.attr_1, row.attr_2, row.attr_3, row.attr_4, row.attr_5, row.attr_6};
    const bool isEarned = Player().BookListData->HasMedal(row.pt_ID, row.medal_id);
    size_t line = 0;
    // Demands that are not above 0 are skipped and the rest close up: {0, 30, 0, 50, 0, 0} fills
    // labels 0 and 1 with the names at 1 and 3, and the loop below hides labels 2 to 5.
    for (size_t i = 0; i < std::size(needed); ++i) {
        if (needed[i] <= 0) continue;
        auto& demand = *text_requirement[line++];
        demand.SetText(Text("BPM_10001", Text(Config::AttributeName::AttributeNameDic[i]), needed[i]));
        demand.Object().Parent()->SetActive(true);
        demand.Object().Parent()->Find("CheckFrame/Mark")->SetActive(isEarned);
    }
    for (; line < text_requirement.size(); ++line) text_requirement[line]->Object().Parent()->SetActive(false);

    const auto gifts = Reward(row.rw_id).items;
    // Runs over the icons, not the gifts, so icons left from a richer reward are hidden.
    for (size_t i = 0; i < item_icons.size(); ++i) {
        item_icons[i]->Object().SetActive(i < gifts.size());
        if (i < gifts.size()) item_icons[i]->SetItem(gifts[i].data.Id(), gifts[i].amount, {.showInfoUI = true});
    }
    RefreshButton();
}

void MendalDetailUI::RefreshButton() {
    // The book can change while this is enabled but no medal has been shown yet.
    if (!data) return;
    const auto& book = *Player().BookListData;
    // An unearned medal has no button, an earned one with a notice can be claimed, and an earned
    // one without it keeps a button that can't be pressed.
    const bool canClaim = book.HasUnclaimedMedalNotice(data->pt_ID, data->medal_id);
    GetButton->Object().SetActive(book.HasMedal(data->pt_ID, data->medal_id));
    GetButton->SetInteractable(canClaim);
    GetButtonText->SetText(Text(canClaim ? "410018" : "410017"));
}

Task<> MendalDetailUI::Claim() {
    constexpr int medalReward = 2;
    // Taken before the wait, since the component may be gone when the coroutine goes on.
    const CancelToken life(this);
    CommonServices::ServerManager().SReward.SendData(medalReward, {data->pt_ID, data->medal_id});
    co_await ButtonExtension::Clear(GetButton, 1000);
    if (!life.IsCancelled()) RefreshButton();
}

// ---- all of them

Task<MendalDisplayPage::Model> MendalDisplayPage::Prepare(const std::string& kind) {
    const auto pet = Player().BookListData->GetPet(kind);
    return SpineGraphicTransition::PrepareBeastAsync(spine.Get(), {pet, &pet->data}, "[MendalDisplayPage]");
}

void MendalDisplayPage::Show(const std::string& kind, const Model& model) {
    petId = kind;
    const auto& pet = Player().BookListData->GetPet(petId)->data;
    TitleTxt->SetText(Text(pet.Name()) + Text("hb_0005"));
    // Elements count from 1, so 1 to 3 pick backgrounds 0 to 2. An element of 0 wraps to the
    // largest size_t, fails the range check and switches the image off.
    const auto land = size_t(pet.Element()) - 1;
    elementBGImg->SwitchOn(land < elementBG.size());
    if (land < elementBG.size()) elementBGImg->SetSprite(elementBG[land]);
    ShowAll();
    RefreshMedals();
    ShowCreature(model).Forget();
}

Task<> MendalDisplayPage::ShowCreature(Model model) {
    // Makes an earlier run stale, so that a slow older figure can't replace a newer one; isCurrent
    // reports this to the transition.
    const auto run = displays.Begin();
    const auto pet = Player().BookListData->GetPet(petId);
    spine->ResetData();
    if (!model) co_return;
    const auto isCurrent = [run] { return bool(run); };
    if (!co_await SpineGraphicTransition::ApplyPreparedBeastAsync(spine.Get(), {pet, &pet->data}, model,
                                                                  "[MendalDisplayPage]", isCurrent))
        co_return;
    co_await spine->SetPreviewPetMedalFx(&pet->data, PetMedalFxDisplaySpace::RendererUI);
}

void MendalDisplayPage::SetGlow(bool isVisible) const {
    spine->SetPetMedalFxVisible(isVisible);
}

void MendalDisplayPage::RefreshMedals() {
    const int earned = Player().BookListData->GetMedalCount(petId);
    Quantity->SetText(ToText(earned));
    Quantity_Max->SetText(ToText(medalCount));
    // Without the cast the integer division would give 0 until every medal is earned.
    scrollbar->SetSize(float(earned) / medalCount);
    medals.Fill(std::views::iota(1, medalCount + 1), [this](Comn_MedalIcon& cell, int medal) {
        cell.Object().SetName("Medal" + ToText(medal));
        cell.Show(petId, medal);
        cell.NameTxt->SetText(MedalName(petId, medal));
        Extensions::On(*cell.button, [this, medal] { ShowOne(medal); });
    });
}

void MendalDisplayPage::ShowAll() {
    one->Object().SetActive(false);
    all->SetActive(true);
}

void MendalDisplayPage::ShowOne(int medal) {
    const auto* row = FindMedal(petId, medal);
    // Checked before the list is hidden, so a medal without a row leaves the list in view.
    if (!row) return;
    all->SetActive(false);
    one->Show(*row);
}

}  // namespace client

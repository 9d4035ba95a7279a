/*
 * Joins two shelves, a parting panel and a comparison into one screen. The turning content holds
 * which kind is shown, as a number that Kind reads back, and ShowKind opens that shelf and closes
 * the other. Taps reach the panels through marked, filters and the order bar go through Renew, and
 * packets just set isStale, which Update turns into a Refresh. Refresh fills the shelf first,
 * since the empty notice depends on what the list then holds.
 */
#include "meta/inventory/screens/backpack_ui.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/widgets/empty_info.h"
#include "meta/inventory/screens/backpack_comparison.h"
#include "meta/inventory/screens/backpack_parting.h"
#include "meta/inventory/screens/backpack_shelves.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "router/ui_arguments.h"
#include "story/guide/screens/check_tutorial_lesson.h"
#include "story/quests/story_gate.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/turning_content.h"

namespace client {

REGISTER(BackpackUI)

void BackpackUI::InitOnceComponents() {
    content->show = [this](int) { return ShowKind(); };
    orderBar->changed = pets->rearranged = treasures->rearranged = [this] { content->Renew(); };
    pets->marked = treasures->marked = [this] {
        parting->Refresh();
        comparison->Refresh();
    };
    // Things that may not go are hidden while marking, so the list has to be filled again as well
    // as the title changed.
    parting->closed = [this] {
        ShowFrame();
        Refresh().Forget();
    };
}

void BackpackUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CPropShort.subHandlers[CPropShortType::PetCapacity]);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CPropShort.subHandlers[CPropShortType::GemCapacity]);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CPetAdd);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CPetTag);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CGemAdd);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CGemUpdate);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CGemTag);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CPetDel);
    subscriptions.Listen<&BackpackUI::RefreshLater>(packets.CPetGemDestroy);
}

void BackpackUI::OnShow(const Arg& shown) {
    // Parting left open from the last visit would otherwise keep its title and the hidden tabs,
    // since ShowFrame goes by IsOpen.
    if (parting->IsOpen()) parting->Close();
    // As gives null for any other argument, and that null is passed on to Begin. Begin comes
    // before Open because ShowFrame asks IsOn for the title and tabs.
    const auto* comparing = shown.As<BackpackPetComparisonSelectionArgs>();
    comparison->Begin(comparing);
    const auto kind = shown.To<BackpackKind>();
    // The toggles are picked by position, so their order here must follow the numbers of
    // BackpackKind.
    Extensions::SetOnly({petToggle, treasureToggle}, size_t(kind));
    loading.Track(content->Open(int(kind)), "things");
    comparison->ChooseCurrent();
    if (!comparing) CheckTutorialLesson::DoCheck(Shelf().GetWords().lesson);
    CommonServices::ServerManager().SClick.SendData("bag_pet_equ", "");
}

void BackpackUI::Update() {
    if (isStale) Refresh().Forget();
}

// ---- tabs

BackpackShelf& BackpackUI::ShelfOf(BackpackKind kind) const {
    if (kind == BackpackKind::Treasure) return *treasures;
    return *pets;
}

BackpackKind BackpackUI::Kind() const {
    return BackpackKind(content->Shown());
}

void BackpackUI::ChangePets(bool isOn) {
    // False comes when the toggle goes off, and must not turn to its tab.
    if (isOn) TurnTo(BackpackKind::Pet);
}

void BackpackUI::ChangeTreasures(bool isOn) {
    if (isOn) TurnTo(BackpackKind::Treasure);
}

void BackpackUI::TurnTo(BackpackKind kind) {
    Extensions::PlaySound(Extensions::SoundOf(ToggleClickSoundType::Common));
    content->TurnTo(int(kind));
    CheckTutorialLesson::DoCheck(ShelfOf(kind).GetWords().lesson);
}

Task<> BackpackUI::ShowKind() {
    const bool isTreasure = Kind() == BackpackKind::Treasure;
    pets->Open(!isTreasure);
    treasures->Open(isTreasure);
    orderBar->SwitchTo(isTreasure ? PetOrderBar::Kind::Treasure : PetOrderBar::Kind::Pet);
    ShowFrame();
    auto pictures = Refresh();
    // The list is already filled here, though its pictures may still be loading, so the scroll
    // does not wait for them.
    Shelf().List().ScrollTo(0);
    return pictures;
}

Task<> BackpackUI::Refresh() {
    // Cleared before the work, so that a packet arriving from here on asks for another round.
    isStale = false;
    auto pictures = Shelf().Refresh();
    // This asks the list, not the storage: a filter that fits nothing brings up the empty notice
    // too.
    if (!Shelf().IsEmpty())
        emptyInfo->Hide();
    else if (Kind() == BackpackKind::Treasure)
        emptyInfo->ShowTreasure();
    else
        emptyInfo->ShowPet();
    parting->Refresh();
    comparison->Refresh();
    return pictures;
}

void BackpackUI::ShowFrame() {
    const bool isParting = parting->IsOpen();
    const auto& words = Shelf().GetWords();
    titleText->SetText(Text(comparison->IsOn() ? "petwalk_10009" : isParting ? words.partingTitle : words.title));
    removeText->SetText(Text(words.part));
    tabs->SetActive(!isParting && !comparison->IsOn());
    removeButton->Object().SetActive(!isParting && !comparison->IsOn());
}

// ---- what the player does

void BackpackUI::EnableRemove() {
    if (!CheckReleaseUnlocked()) return;
    // Open has to precede ShowFrame, which asks IsOpen for the title and buttons.
    parting->Open(Shelf());
    ShowFrame();
    Refresh().Forget();
    CheckTutorialLesson::DoCheck(Shelf().GetWords().partingLesson);
}

void BackpackUI::OpenWebUrl() {
    const auto& words = Shelf().GetWords();
    EWebViewerUI::Emit(parting->IsOpen() ? words.partingHelp : words.help);
}

// ---- the guide

Control* BackpackUI::PlotGuideControl(PlotGuideTargetId target) const {
    using enum PlotGuideTargetId;
    const bool isParting = parting->IsOpen(), showsTreasures = Kind() == BackpackKind::Treasure;
    Control* control = nullptr;
    if (target == BackpackRemove) control = removeButton.Get();
    if (target == BackpackTreasureToggle) control = treasureToggle.Get();
    if (target == BackpackConfirmRemove) control = parting->ConfirmButton();
    // LastButton scrolls the list, so it is asked just when the treasures are on show for parting.
    if (target == BackpackLastTreasure && isParting && showsTreasures) control = treasures->LastButton();
    if (target == BackpackFirstTreasure && !isParting && showsTreasures) control = treasures->FirstButton();
    if (target == BackpackTreasureInfo) control = treasures->InfoButton();
    // A hidden control counts as none; this also covers the targets that are not tied to a tab
    // above, such as the info button.
    return control && control->Object().IsActive() ? control : nullptr;
}

}  // namespace client

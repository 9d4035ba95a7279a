/*
 * Runs the screen on which the player picks a kind of pet, and keeps the portrait and the parts in
 * step with that pick. Taps on the list and packets about pets all end in Choose, which marks the
 * kind, begins a new run and leaves the loading to SwapTo. Prepare gathers what has to be loaded,
 * then Apply hands the kind to the parts. The run guards the shared content: a choice that has
 * been overtaken by a later one must no longer touch it.
 */
#include "game/pets/screens/pet_up_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/input_field.h"
#include "game/pets/screens/pet_up_feeding.h"
#include "game/pets/screens/pet_up_list.h"
#include "game/pets/screens/pet_up_result.h"
#include "game/pets/screens/pet_up_role.h"
#include "game/pets/screens/pet_up_slots.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/content_fade.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(PetUpUI)

namespace {

constexpr float fadeSeconds = 0.1f;

}  // namespace

void PetUpUI::InitOnceEvents() {
    list->tapped = [this](const std::string& petId) { Choose(petId, false).Forget(); };
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&PetUpUI::OnSoulBeast>(packets.CSoulBeast);
    subscriptions.Listen<&PetUpUI::OnSoulBeastAdd>(packets.CSoulBeastAdd);
}

// Both Apply and Leave go through this list, so a part left out of it would neither get the new
// kind nor be told to leave.
std::vector<PetUpPart*> PetUpUI::Parts() const {
    return {role.Get(), slots.Get(), result.Get(), feeding.Get()};
}

void PetUpUI::OnShow(const Arg&) {
    coinInfo->SetData(Config::GameValues::coinGid);
    loading.Track(Open(), "PetUpUI BagGroup 幻獸圖示與版面");
    loading.Track(feeding->ShowFoods(), "PetUpUI FeedPage 親密度道具圖示與版面");
}

void PetUpUI::OnHide() {
    Leave();
}

void PetUpUI::OnClose() {
    Leave();
}

void PetUpUI::Leave() {
    for (auto* part : Parts()) part->Leave();
}

// ---- the chosen kind

Task<> PetUpUI::Open() {
    const auto icons = list->Build();
    const auto first = list->First();
    // Without any kind the pet page is turned on, and Choose still runs with the empty id so that
    // the parts are told there is nothing to show.
    if (first.empty()) pageToggles[PetPage]->SetOn(true);
    co_await Choose(first, true);
    // Awaited last, so that the chosen kind need not wait for the icons.
    co_await icons;
}

// The id is taken by value because the coroutine can outlive the string of its caller, such as
// that of a packet.
Task<> PetUpUI::Choose(std::string petId, bool isFirst) {
    chosen = petId;
    list->Select(petId);
    const auto run = choices.Begin();
    for (const auto& group : chosenContent) group->SetInteractable(false);
    bool isShown = true;
    try {
        co_await SwapTo(petId, isFirst, run);
    } catch (const OperationCancelled&) {
        isShown = false;
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
        isShown = false;
    }
    // An empty Prepared hides the portrait and gives the parts a null kind. The run is tested
    // first, or a late failure would wipe out a newer choice.
    if (run && !isShown) co_await Apply({});
    // Tested again because another choice may have begun during Apply; that one makes the content
    // usable when it is done.
    if (!run) co_return;
    // A fade that broke off may have left the content half transparent.
    CanvasGroupFadeTransition::SetAlpha(chosenContent, 1);
    for (const auto& group : chosenContent) group->SetInteractable(true);
}

/// What shows fades out while the new kind loads. The first one comes with the screen.
Task<> PetUpUI::SwapTo(std::string petId, bool isFirst, Generation::Run run) {
    co_await PreparedContentFadeTransition<Prepared>::Run(
        {.current = isFirst ? CanvasGroupFadeTransition::Groups() : chosenContent,
         .target = chosenContent,
         .prepare = [this, petId] { return Prepare(petId); },
         .apply = [this](Prepared next) { return Apply(std::move(next)); },
         .isActive = [run] { return bool(run); },
         .fadeOutSeconds = fadeSeconds,
         .fadeInSeconds = fadeSeconds});
}

Task<PetUpUI::Prepared> PetUpUI::Prepare(std::string petId) {
    Prepared next;
    // No kind is a valid choice: the null kind in the result tells Apply to hide the portrait.
    if (petId.empty()) co_return next;
    next.kind = PetUpKind::Of(petId);
    next.portrait = co_await portrait->Prepare(next.kind->pet);
    co_return next;
}

Task<bool> PetUpUI::Apply(Prepared next) {
    portrait->Object().SetActive(next.kind != nullptr);
    if (next.kind) portrait->Apply(next.portrait);
    std::vector<Task<>> shown;
    // The tasks are collected first and awaited together, so Apply is over when the slowest part
    // is.
    for (auto* part : Parts()) shown.push_back(part->Show(next.kind));
    co_await All(std::move(shown));
    co_return true;
}

void PetUpUI::OnSoulBeast(const DataPacket::CSoulBeast& packet) {
    constexpr int levelUp = 1;
    if (packet.cmd == levelUp) ShowAnew(packet.beastId);
}

void PetUpUI::OnSoulBeastAdd(const DataPacket::CSoulBeastAdd& packet) {
    ShowAnew(packet.beastId);
}

/// The player has that kind only now, or has awakened it.
void PetUpUI::ShowAnew(const std::string& petId) {
    list->Refresh();
    // A packet about a kind other than the chosen one refreshes the list and leaves the content
    // alone.
    if (chosen.empty())
        Choose(list->First(), false).Forget();
    else if (chosen == petId)
        Choose(petId, false).Forget();
}

// ---- pages

void PetUpUI::TurnTo(RightPanelPage page, bool isOn) {
    // The toggle being switched off reports too and is ignored. Page turns have a generation of
    // their own, so turning a page does not end the loading of a kind.
    if (isOn) CanvasGroupFadeTransition::TurnTo(pages, page, fadeSeconds, turns);
}

void PetUpUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::PetUp);
}

// ---- guide

Control* PetUpUI::PlotGuideControl(PlotGuideTargetId target) const {
    if (target != PlotGuideTargetId::PetUpBack) return slots->GuideControl(target);
    return returnButton->Object().IsActive() ? returnButton.Get() : nullptr;
}

/// The result of an awakening can be seen when the celebration of it is over.
RectTransform* PetUpUI::PlotGuideRect(PlotGuideTargetId target) const {
    if (target == PlotGuideTargetId::PetUpAwakenResult) return result->IsBusy() ? nullptr : &Rect();
    return IPlotGuideHub::PlotGuideRect(target);
}

}  // namespace client

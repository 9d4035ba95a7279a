/*
 * Turns the list of an item's sources into buttons and takes the player to the chosen one.
 * ShowSources splits the list, SetData wires up each button, and a click leads to Ask, which puts
 * the question. On confirmation the router may take over the trip; otherwise Go tries a facility
 * transition, then a walk to an NPC, or lets the destination open its screen.
 */
#include "router/btn_goto.h"

#include "app/assets/atlas_mgr.h"
#include "app/const.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "router/destination.h"
#include "router/go_to.h"
#include "router/neighbours.h"
#include "router/system_ui_manager.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BtnGoto)

void BtnGoto::SetData(const std::string& entry, std::function<void()> clicked) {
    const auto destination = Destination::Parse(entry);
    // Comes before the early return, so a button whose entry cannot be read is disabled too.
    btn->SetInteractable(destination && destination->actionKey != "0");
    if (!destination) return Log::Error("no source of an item: {}", entry);
    Object().SetName(destination->own);
    nameTxt->SetText(Text(destination->textId));
    AtlasMgr::GetSprite(eAtlasType::Source, destination->own, image);
    Extensions::On(*btn, [to = *destination, clicked] { Ask(to, clicked); });
}

namespace {

constexpr const char *eggHunt = "NC00009", *gacha = "ui_gacha_main";

/// He opens a screen by himself, once the player stands before him.
void GoToIncome(SystemUiManager& router, const std::string& npcId) {
    constexpr const char* uiEvent = "idleincome";
    auto& world = Const::Get();
    const auto* npcs = INpcCtrl::Current();
    const bool isThere = npcs && npcs->IsInTalkRange(npcId);
    // Both are written either way, so that nothing of an earlier trip stays pending when the
    // player is already there.
    world.PendingGotoNpcID = isThere ? "" : npcId;
    world.PendingGotoUiEventKey = isThere ? "" : uiEvent;
    if (!isThere) return SystemUiManager::MoveToNpcWithUIExitTransition(npcId);
    UI().CloseNormalAll();
    router.SetUiEvent(uiEvent);
}

void Go(SystemUiManager& router, const Destination& to, const std::function<void()>& clicked) {
    if (clicked) clicked();
    UI().ClosePopupAll();
    if (to.actionKey == gacha) UI().CloseNormalAll();  // the others open over the page, which comes back after them
    const bool isSomeone = to.actionKey.starts_with("NC");
    // True also when the NPC is still locked: then nothing opens, and the player is not sent
    // walking either.
    if (isSomeone && router.TryStartFacilityEntryTransition(to.actionKey, CloseBeforeTrip)) return;
    Notify(NotifyKey::HideMainUIMenu);
    // Has no row among the facilities, so the transition above does not open it as one.
    if (to.actionKey == "NC00007")
        GoToIncome(router, to.actionKey);
    else if (isSomeone)
        SystemUiManager::MoveToNpcWithUIExitTransition(to.actionKey);
    else
        to.Enter();
}

}  // namespace

void BtnGoto::Ask(const Destination& to, const std::function<void()>& clicked) {
    auto* router = SystemUiManager::Instance();
    if (!router || !router->CheckNavigationUnlocked(to.actionKey)) return;
    ConfirmMessageArgs question{.content = Text("SRC00100") + Text(to.textId)};
    if (to.actionKey == eggHunt) {
        question.content = Text("STG0018");
        question.confirmText = Text("SRC00009");
    } else if (to.actionKey == gacha) {
        question.content = Text("STG0019");
        question.confirmText = Text("410002");
    }
    // Copies what the two references stand for, so the question does not depend on the caller's
    // objects.
    question.confirm = [=] {
        // Checked again, as things may have changed while the question was open. If the router
        // starts the navigation it has been given `clicked` itself, so Go must not run as well.
        if (router->CheckNavigationUnlocked(to.actionKey) && !router->TryStartPlayerNavigation(to.actionKey, clicked))
            Go(*router, to, clicked);
    };
    ShowConfirm(std::move(question));
}

void ShowSources(const Ref<SceneObject>& section, TemplateRows<BtnGoto>& buttons, const std::string& sources,
                 const std::function<void()>& clicked) {
    // An invalid text counts as no sources, which hides the section.
    auto ways = IsValid(sources) ? Split(sources, ',') : std::vector<std::string>();
    std::erase(ways, "");  // after a comma at the end
    if (section) section->SetActive(!ways.empty());
    buttons.Fill(ways, [&](BtnGoto& button, const std::string& way) { button.SetData(way, clicked); });
}

}  // namespace client

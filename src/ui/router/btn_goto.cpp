/*
 * Fills a button that leads to the source of an item and asks before going there. SetData parses
 * the entry and binds the click; Ask checks the lock, builds the question and enters the
 * destination once the player confirms.
 */
#include "ui/router/btn_goto.h"

#include "app/assets/atlas_mgr.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"
#include "ui/router/destination.h"
#include "ui/router/system_ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BtnGoto)

void BtnGoto::SetData(const std::string& entry, std::function<void()> clicked) {
    const auto destination = Destination::Parse(entry);
    // An action key of "0" still shows its name and picture, but can't be pressed. An entry that
    // can't be parsed leaves both as they were.
    btn->SetInteractable(destination && destination->actionKey != "0");
    if (!destination) return Log::Error("no source of an item: {}", entry);
    nameTxt->SetText(Text(destination->textId));
    AtlasMgr::GetSprite(eAtlasType::Source, destination->own, image);
    // The destination is copied, since the local one ends with this call.
    Extensions::On(*btn, [to = *destination, clicked] { Ask(to, clicked); });
}

void BtnGoto::Ask(const Destination& to, const std::function<void()>& clicked) {
    auto* router = SystemUiManager::Instance();
    if (!router || !router->CheckNavigationUnlocked(to.actionKey)) return;
    const bool isGacha = to.actionKey == "ui_gacha_main";
    ConfirmMessageArgs question{.title = Text("410012"), .content = Text("SRC00100") + Text(to.textId)};
    if (to.actionKey == "NC00009") {
        question.content = Text("STG0018");
        question.confirmText = Text("SRC00009");
    } else if (isGacha) {
        question.content = Text("STG0019");
        question.confirmText = Text("410002");
    }
    question.confirm = [=] {
        // Checked a second time, because the lock may have changed while the question was open.
        if (!router->CheckNavigationUnlocked(to.actionKey)) return;
        // If this navigation takes over, it has received the callback, and the steps below must
        // not run as well.
        if (router->TryStartPlayerNavigation(to.actionKey, clicked)) return;
        if (isGacha)
            UI().CloseNormalAll();  // the others open over the page, which comes back after them
        else if (clicked)
            clicked();
        Notify(NotifyKey::HideMainUIMenu);
        to.Enter();
    };
    ShowConfirm(std::move(question));
}

}  // namespace client

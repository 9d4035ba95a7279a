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
#include "ui/router/system_ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BtnGoto)

namespace {

void Go(const std::string& actionKey) {
    const bool isSomeone = actionKey.starts_with("NC");
    UI().CloseNormalAll();
    Notify(NotifyKey::HideMainUIMenu);
    const boost::json::object args{{isSomeone ? "npc_name" : "ui_name", actionKey}};
    SystemUiManager::Instance()->SetUiEvent(isSomeone ? "move_to_npc" : actionKey, &args);
}

}  // namespace

void BtnGoto::SetData(const std::string& entry, std::function<void()> clicked) {
    const size_t first = entry.find('_'), second = first == std::string::npos ? first : entry.find('_', first + 1);
    if (second == std::string::npos) {
        Log::Error("no source of an item: {}", entry);
        btn->SetInteractable(false);
        return;
    }
    const std::string picture = entry.substr(0, first), contentKey = entry.substr(first + 1, second - first - 1),
                      actionKey = entry.substr(second + 1);
    nameTxt->SetText(Text(contentKey));
    AtlasMgr::GetSprite(eAtlasType::Source, picture, image);
    btn->SetInteractable(actionKey != "0");
    Extensions::On(*btn, [=] { Ask(actionKey, contentKey, clicked); });
}

void BtnGoto::Ask(const std::string& actionKey, const std::string& contentKey, const std::function<void()>& clicked) {
    auto* router = SystemUiManager::Instance();
    if (!router || !router->CheckNavigationUnlocked(actionKey)) return;
    ConfirmMessageArgs question{.title = Text("410012"), .content = Text("SRC00100") + Text(contentKey)};
    if (actionKey == "NC00009") {
        question.content = Text("STG0018");
        question.confirmText = Text("SRC00009");
    } else if (actionKey == "ui_gacha_main") {
        question.content = Text("STG0019");
        question.confirmText = Text("410002");
    }
    question.confirm = [=] {
        if (!router->CheckNavigationUnlocked(actionKey) || router->TryStartPlayerNavigation(actionKey, clicked)) return;
        if (clicked) clicked();
        Go(actionKey);
    };
    ShowConfirm(std::move(question));
}

}  // namespace client

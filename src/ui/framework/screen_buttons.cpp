/*
 * Turns button presses and key releases into calls on the screen manager, the running fight or the
 * scene loader. The buttons differ in what they try first: a fight in progress, the screen above
 * them, or a plain back press. The key components poll their maps in Update.
 */
#include "ui/framework/screen_buttons.h"

#include "core/subscriptions.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(GameCommon)
REGISTER(HotKey)
REGISTER(AnyKeyToSceneEvent)
REGISTER(Simple)

void GameCommon::Back() {
    UI().Back();
}

void GameCommon::FightBack() {
    Ref<UIBase> screen = Object().GetAbove<UIBase>();
    // A button without a screen above it falls back to the open big map, so that the map is not
    // asked about a press that counts as its own.
    if (!screen && UI().CheckIsShowing(UIType::BigMapUI)) screen = UI().GetUI(UIType::BigMapUI);
    FightBackByCurrentContext(screen);
}

bool GameCommon::TryLeaveFight() {
    const bool isThere = IFight::IsOn();
    if (isThere) Tell(&IFight::BackToSquare);
    return isThere;
}

void GameCommon::FightBackByCurrentContext(const Ref<UIBase>& backConsumerToIgnore) {
    if (!TryLeaveFight()) UI().BackWithUITransition(backConsumerToIgnore).Forget();
}

void GameCommon::CloseUI() {
    if (const auto* screen = Object().GetAbove<UIBase>())
        UI().Close(screen->type);
    else
        Back();
}

void HotKey::Update() {
    for (const auto& [key, type] : hotKeyList) {
        if (!Input::WasReleased(key)) continue;
        // The old value decides: false shows this key's screen, true hides all, whichever key is
        // released.
        if (std::exchange(isShowUI, !isShowUI)) {
            Log::Info("<Color=#10ff10>[關閉全部介面]</Color>");
            return Notify(NotifyKey::HideAllUI);
        }
        Log::Info("<Color=#10ff10>[顯示讀取介面]</Color> {}", NameOf(type));
        return Notify(NotifyKey::CheckShowUI, type, true);
    }
}

void AnyKeyToSceneEvent::Update() {
    for (const auto& [key, sceneEvent] : hotKeyList)
        if (Input::WasReleased(key)) SceneDataManager::SceneEventLoadScene(sceneEvent);
}

void Simple::OnShow(const Arg& obj) {
    if (const auto* text = obj.As<std::string>()) titleText->SetText(*text);
}

}  // namespace client

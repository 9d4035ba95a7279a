/*
 * Drives the frame around the hub: top bar, player icon, buffs, locks and keys. Packets and
 * notifications lead to the refresh methods, each of which redraws its part from the current data,
 * so they can be called at any time and repeatedly. Progress in the story is passed on to the plot
 * guides and to the login popups. Keys and escape are handed to HubFeatures and HubMenu, which do
 * the actual opening.
 */
#include "world/hub/main_ui.h"

#include "app/assets/atlas_mgr.h"
#include "app/config.h"
#include "app/settings/config_setting.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/buff_base.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/running_buffs.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "social/screens/chat_group.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/unlock_icon_animation.h"
#include "ui/widgets/icons/player_icon.h"
#include "world/hub/hub_features.h"
#include "world/hub/hub_menu.h"
#include "world/hub/lobby_main.h"
#include "world/hub/main_feature_state.h"

namespace client {

REGISTER(MainUI)
REGISTER(MainUIBuffItem)

void MainUIBuffItem::SetData(const BuffData& buff) {
    // A buff may come without its table row; then there is no icon name to look up.
    icon->Show(buff.buff_base ? AtlasMgr::GetSpritePath(eAtlasType::FarmIcon, buff.buff_base->buff_icon) : "");
}

// HubFeatures must sit on the same object as this component, as HubMenu must for Menu; both are
// looked up at each call and not kept.
HubFeatures& MainUI::Features() const {
    return *Get<HubFeatures>();
}

HubMenu& MainUI::Menu() const {
    return *Get<HubMenu>();
}

// ---- what it shows

void MainUI::InitOnceComponents() {
    versionText->SetText(InLanguage("版本：", "Version: ") + ConfigSetting::Get().version);
    coinInfo->SetData(Config::GameValues::coinGid, true);
    mobiInfo->SetData(Config::GameValues::MobiGid, true);
}

void MainUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&MainUI::OnProperty>(packets.CPropShort);
    subscriptions.Listen<&MainUI::OnStoryline>(packets.CStoryline);
    subscriptions.Listen<&MainUI::OnStorylineUpdate>(packets.CStorylineUpdate);
    subscriptions.Listen<&MainUI::RefreshMainTopBar>(NotifyKey::RefreshMainTopBar);
    subscriptions.Listen<&MainUI::RefreshBuff>(NotifyKey::RefreshBuff);
    subscriptions.Listen<&MainUI::RefreshUnlockIconAnimations>(NotifyKey::RefreshPlazaMap);
}

void MainUI::OnShow(const Arg&) {
    enum { SystemTimestamp = 1 };
    CommonServices::ServerManager().SQuery.SendData(SystemTimestamp, {});
    RefreshPictureAndFrame();
}

void MainUI::Enabled() {
    RefreshMainTopBar();
    RefreshBuff();
    // Started ahead and not waited for, so that dialogues and rewards needn't load when they are
    // first called for.
    UI().Preload(UIType::DialogueUI).Forget();
    UI().Preload(UIType::ComnUI_Reward).Forget();
}

void MainUI::RefreshMainTopBar() {
    const auto& scene = CommonServices::curSceneName();
    // The tab group and the feature state are optional; a hub without them skips these steps.
    if (tabGroup) tabGroup->SetActive(scene != Config::SceneName::MidAutumnFestival);
    if (mainFeatureState) mainFeatureState->Show(scene);
}

void MainUI::RefreshPictureAndFrame() {
    playerIcon->SetUp(Player().picture, Player().frame, Player().Guid());
}

void MainUI::RefreshBuff() {
    buffs.Fill(RunningBuffs(), [](MainUIBuffItem& item, const BuffData& buff) { item.SetData(buff); });
}

void MainUI::RefreshUnlockIconAnimations() {
    // Goes through the locks below this object and refreshes those that can take their state from
    // their owner.
    for (auto* lock : Object().GetAllBelow<UnlockIconAnimation>(Among::All))
        if (lock->CanRefreshFromOwner()) lock->RefreshLockState();
}

// Null for a target that has no button here, so the caller has to check.
ButtonPlus* MainUI::GuideButton(PlotGuideTargetId target) const {
    switch (target) {
        case PlotGuideTargetId::Wish:
            return _btnGacha.Get();
        case PlotGuideTargetId::PetUp:
            return _btnPetUp.Get();
        case PlotGuideTargetId::MobBag:
            return _btnMob.Get();
        case PlotGuideTargetId::PlayerCard:
            return playerIcon->button.Get();
        default:
            return nullptr;
    }
}

// ---- what the server tells

void MainUI::OnProperty(const DataPacket::CPropShort& packet) {
    // The subscription covers the whole packet, whatever property it carries, so the others are
    // sorted out here.
    if (packet.propId == int(CPropShortType::Picture) || packet.propId == int(CPropShortType::Frame))
        RefreshPictureAndFrame();
}

void MainUI::OnStoryline(const DataPacket::CStoryline& packet) {
    // Only the main story refreshes the locks here, but the guides and the popups hear of each
    // type.
    if (packet.type == Config::StorylineType::MAIN) RefreshUnlockIconAnimations();
    OnStorylineUpdate();
}

void MainUI::OnStorylineUpdate() {
    Tell(&IPlotGuide::OnStorylineChanged);
    // This step may be the one that takes the player far enough for the popups. Calling it on each
    // update is harmless, since the login slot limits them.
    LobbyMain::TryQueueMainHubLoginPopups();
}

// ---- keys

void MainUI::Update() {
    if (!UI().ShouldBlockGameKeyboardInput()) HandleKeys();
}

void MainUI::HandleKeys() {
    const auto& unlock = *Player().unlockData;
    if (Input::WasPressed(Key::P)) Features().ShowPlayerInfo();
    // Team and pet exclude each other: with T and C pressed in the same frame, T wins. The other
    // keys are checked independently.
    if (Input::WasPressed(Key::T))
        Features().EditTeam();
    else if (Input::WasPressed(Key::C))
        Features().ShowPet();
    // Gacha and shop have to be unlocked first; the keys above ask for no unlock here.
    if (Input::WasPressed(Key::G) && unlock.IsUnlockNpc("gacha")) Features().ShowGacha();
    if (Input::WasPressed(Key::B) && unlock.IsUnlockNpc("product_iap_shop")) Features().ShowShop();
}

void MainUI::OnEscape() {
    // One press does one thing: an action that takes the escape comes first, then an open chat is
    // hidden, and only then is it the menu's turn.
    if (TryHandleActionEscape()) return;
    if (chatGroup->IsShow()) return chatGroup->HideChat();
    // An open menu gets the call in any case; a closed one only when nothing is awaited.
    if (Menu().IsOpen() || !IsAnythingAwaited()) Menu().ShowMenu();  // what is awaited would come over it
}

bool MainUI::IsBlockingGameKeyboardInput() const {
    return Menu().IsOpen();
}

bool MainUI::IsBlockingSceneWheelInput() const {
    // An open chat holds back the wheel but, unlike the menu, not the keyboard.
    return chatGroup->IsShow() || IsBlockingGameKeyboardInput();
}

}  // namespace client

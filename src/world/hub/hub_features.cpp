/*
 * Carries out the presses on the hub's buttons. Many handlers start a screen through UI() without
 * waiting for it, and some also end the hint that led the player there. That goes out as a UiHint
 * notification, which HubHints receives. The moves between places first slide HubMenu away and
 * close what is open, and only then load a scene or turn to the server. ClickNpcEntry looks a
 * resident up in the tables and picks one of three ways for him to answer.
 */
#include "world/hub/hub_features.h"

#include "app/config.h"
#include "collection/player_card_data.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/rows/npc_data.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "game/stages/team.h"
#include "net/mud_server_mgr.h"
#include "story/dialogue/dialogue_packet.h"
#include "story/events/daily_base.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/settings/game_setting_ui.h"
#include "world/hub/hub_menu.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(HubFeatures)

namespace {

/// The guide's hand has led the player there.
void EndHint(const char* name) {
    // The false switches the hand off. HubHints looks the name up as a key, so it must be spelled
    // as in the table there; a name that isn't listed is only logged.
    Notify(NotifyKey::UiHint, name, false);
}

// Normal screens and popups are closed by separate calls, so clearing the view takes both.
void CloseScreens() {
    UI().CloseNormalAll();
    UI().ClosePopupAll();
}

}  // namespace

void HubFeatures::PlayClick() {
    Extensions::PlaySound(ButtonClickSoundType::Common);
}

// ---- the player and what he owns

void HubFeatures::ShowPlayerInfo() {
    // No screen is opened here: the card is only requested, under the player's own guid.
    PlayerCardData::Request(Player().Guid());
    EndHint("eprofile");
    PlayClick();
}

void HubFeatures::EditTeam() {
    UI().ShowNextWithUITransition(UIType::TeamUI, TeamUse::Main).Forget();
    EndHint("ui_team");
    PlayClick();
}

void HubFeatures::ShowPet() {
    UI().ShowNextWithUITransition(UIType::BackpackUI).Forget();
    EndHint("bag_pet_equ");
    PlayClick();
}

void HubFeatures::ShowPetUp() {
    UI().ShowNextWithUITransition(UIType::PetUpUI).Forget();
    PlayClick();
}

void HubFeatures::ShowBag() {
    UI().ShowNextWithUITransition(UIType::BagUI, "BagUI").Forget();
    EndHint("bag_main");
    PlayClick();
}

void HubFeatures::ShowBook() {
    UI().ShowNextWithUITransition(UIType::BookUI).Forget();
    EndHint("handbook");
    PlayClick();
}

void HubFeatures::ShowFashion() {
    UI().ShowNext(UIType::AvatarUI, "AvatarUI").Forget();
    PlayClick();
}

// ---- shops and gifts

void HubFeatures::ShowGacha() {
    UI().ShowWithUITransition(UIType::GachaUI).Forget();
    EndHint("ui_gacha_main");
    PlayClick();
}

void HubFeatures::ShowShop() {
    // While the shop is locked no screen opens, but the click below still sounds.
    if (CheckShopUnlocked()) UI().ShowFirstWithUITransition(UIType::MallUI).Forget();
    PlayClick();
}

void HubFeatures::ShowBonus() {
    UI().ShowNextWithUITransition(UIType::ShopSpecialUI).Forget();
    PlayClick();
}

void HubFeatures::ShowChainGift() {
    UI().Show(UIType::ChainGiftUI).Forget();
    PlayClick();
}

// ---- what there is to do

void HubFeatures::ShowQuest() {
    UI().ShowNextWithUITransition(UIType::QuestUI, "QuestUI").Forget();
    EndHint("ui_quest");
    PlayClick();
}

void HubFeatures::ShowDailyCheck() {
    // True as long as today's check is still to be done; the screen gets it as its argument.
    const bool signsIn = !Player().dailyData->IsTodayDailyCheck();
    UI().ShowNext(UIType::DailyUI, signsIn).Forget();
    PlayClick();
}

void HubFeatures::ShowActivityListUI() {
    UI().ShowNextWithUITransition(UIType::ActivityListUI).Forget();
    PlayClick();
}

void HubFeatures::ShowMelee() {
    UI().Show(UIType::FightIslandUI).Forget();
    PlayClick();
}

void HubFeatures::ShowUnLock() {
    UI().ShowWithUITransition(UIType::HistoryUI).Forget();
    PlayClick();
}

void HubFeatures::ShowBuff() {
    UI().Show(UIType::FarmUI_BonusDetail).Forget();
    PlayClick();
}

// ---- others, and the program

void HubFeatures::ShowMail() {
    UI().ShowNextWithUITransition(UIType::MailUI).Forget();
    PlayClick();
}

void HubFeatures::ShowWhisper() {
    UI().ShowNext(UIType::WhisperUI).Forget();
    PlayClick();
}

void HubFeatures::ShowGuild() {
    // The guild is reached through an event, not through a screen of UI(). Without a current
    // receiver nothing but the click happens.
    if (auto* events = IUiEvents::Current()) events->SetUiEvent("family_create");
    PlayClick();
}

void HubFeatures::ShowSetting() {
    UI().ShowNext(UIType::LoginGameSettingUI, GameSettingUI::EntryMode::Main).Forget();
    PlayClick();
}

// ---- places

void HubFeatures::ShowMiniMap() {
    // Season scenes have no map, so the player gets a message instead. Elsewhere a second press
    // while the map is showing doesn't open it again.
    if (Config::SceneName::IsSeasonScene(Scenes::CurrentName()))
        ShowPopupText(InLanguage("此場景不支援地圖", "There is no map of this place"));
    else if (!UI().CheckIsShowing(UIType::MiniMapUI))
        UI().ShowNext(UIType::MiniMapUI).Forget();
    PlayClick();
}

void HubFeatures::EnterMainScene() {
    Get<HubMenu>()->HideMainUIMenu();
    CloseScreens();
    // In the main scene already, the press does no more than clear the view: the server isn't told
    // and nothing is loaded.
    if (Scenes::CurrentName() != Config::SceneName::Main) {
        CommonServices::ServerManager().SClick.SendData("leave_area", Player().area);
        // Set before loading begins, so whoever reads the name meanwhile already gets the
        // destination.
        CommonServices::curSceneName() = Config::SceneName::Main;
        // Handed over as beforeLoadScene, so it also catches screens that were opened after the
        // first CloseScreens, together with the hub's own. It captures nothing and so doesn't
        // depend on this component still being there.
        const auto closeAll = [] {
            UI().CloseMainHubUIs();
            CloseScreens();
        };
        SceneDataManager::LoadSceneWithGlobalTransition(
            {.sceneName = Config::SceneName::Main, .beforeLoadScene = closeAll, .showLoadingText = true})
            .Forget();
    }
    PlayClick();
}

void HubFeatures::EnterPlazaArea() {
    // While the plaza is closed the press has no effect at all, not even the click.
    if (!Player().isPlazaOpen) return;
    Get<HubMenu>()->HideMainUIMenu();
    CloseScreens();
    // Unlike the way back to the main scene, no scene is loaded here. The message to the server is
    // passed to AskFor as a function, not sent on the spot.
    if (Scenes::CurrentName() != Config::SceneName::Plaza)
        AskFor("plaza", [] { CommonServices::ServerManager().SClick.SendData("enter_area", "1"); });
    PlayClick();
}

void HubFeatures::ClickNpcEntry(const std::string& npcId) {
    constexpr int byServer = 1;
    const auto* npc = Find<npc_data>(npcId);
    // Played before the checks, so a press on an unknown resident is heard too.
    PlayClick();
    if (!npc) return;
    // For such a resident the dialogue tables aren't consulted; only his id goes to the server.
    // The lambda holds its own copy of the id, because the caller's string may be gone when it
    // runs.
    if (npc->npc_server == byServer)
        return AskFor(npcId, [npcId] { CommonServices::ServerManager().SLook.SendData(npcId); });

    const std::string square = npc->npc_dialogs;
    const auto* dialogue = Find<dialogue_square>(square);
    if (!dialogue) return;
    // Both ways below use this one action: it is either run now or given to the dialogue screen.
    // It keeps a copy of the square's id, since the screen outlives this call.
    const auto act = [square] { Notify(NotifyKey::NpcActionEvent, square); };
    // With autorun_first_event at 1 the event is announced at once and no dialogue is shown.
    if (dialogue->autorun_first_event == 1) return act();
    UI().Show(UIType::DialogueUI, DialoguePacket{.dialogueMode = DialoguePacket::ILMode, .arg = square, .action = act})
        .Forget();
}

}  // namespace client

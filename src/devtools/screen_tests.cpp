/*
 * Holds tests that mostly open a screen or message with fixed content, some by sending a
 * notification and some by calling UI() directly. Created has to come first: it makes sure there
 * is a SystemUiManager, which some tests use without checking, and fills a bag when no game server
 * is connected. The small helpers near the top wrap the arguments, and Update offers four keys for
 * two of the screens.
 */
#include "devtools/screen_tests.h"

#include "core/notify_key.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/order_data.h"
#include "data/tables/table.h"
#include "devtools/test_ad.h"
#include "engine/base/log.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/stages/episode.h"
#include "meta/inventory/packet_data.h"
#include "net/network.h"
#include "router/system_ui_manager.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/small_screens.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(ScreenTests)

namespace {

constexpr const char* rewardTitle = "410015";

// Ids for which Make returns nothing are left out, so the result can be shorter than what was
// asked for, or empty.
std::vector<std::shared_ptr<ItemBase>> MakeItems(const std::vector<std::pair<const char*, int>>& amounts) {
    std::vector<std::shared_ptr<ItemBase>> items;
    for (const auto& [id, amount] : amounts)
        if (auto item = ItemBase::Make(id, amount)) items.push_back(std::move(item));
    return items;
}

void ShowItems(const std::vector<std::pair<const char*, int>>& amounts) {
    const auto items = MakeItems(amounts);
    // If none of the ids gave an item, no reward screen is opened at all.
    if (!items.empty()) Notify(NotifyKey::ShowUI, UIType::ComnUI_Reward, Arg(ComnUIRewardArgs{items, rewardTitle}));
}

void ShowMessage(const NotifyKey::Key<UIType, Arg>& way, const char* content) {
    // A call while one is showing is dropped, not queued, so two tests cannot stack their
    // messages.
    if (UI().CheckIsShowing(UIType::ConfirmMessage)) return;
    Notify(way, UIType::ConfirmMessage, Arg(ConfirmMessageArgs{.title = "提示", .content = content}));
}

void ShowMap(MapType type) {
    Notify(NotifyKey::ShowNextUI, UIType::BigMapUI, Arg(MapArgs{type}));
}

void CheckShow(UIType type, bool isFirst = false) {
    Notify(NotifyKey::CheckShowUI, type, isFirst);
}

}  // namespace

/// Without a game, there is a bag all the same, with two things in it.
void ScreenTests::Created() {
    if (!SystemUiManager::Instance()) SceneObject::Make("SystemUiManager").Add<SystemUiManager>();
    // Has to listen before the Notify below, or InitTestUi would miss it.
    subscriptions.Listen<&ScreenTests::InitTestUi>(NotifyKey::InitSystemUi);
    // With a game server connected it ends here, so the player's real data is not overwritten by
    // the samples.
    if (Network::Instance().IsConnected(GAME_SERVER_ID)) return;
    Notify(NotifyKey::InitSystemUi);
    Player().InitData();
    Player().packetData->CItemUpdate("IT30201", 10);
    Player().packetData->CItemUpdate("IT40008", 20);
}

void ScreenTests::InitTestUi() {
    // Neither call is waited for, so the second starts whether or not the first is done.
    UI().ShowUI(PreloadUIs, false, false).Forget();
    UI().ShowUI(ShowUIs, true, false).Forget();
}

void ScreenTests::Update() {
    if (Input::WasPressed(Key::F5)) CheckShow(UIType::StartGameUI, true);
    if (Input::WasPressed(Key::F6)) Notify(NotifyKey::HideUI, UIType::StartGameUI);
    if (Input::WasPressed(Key::F7)) CheckShow(UIType::BackpackUI, true);
    if (Input::WasPressed(Key::F8)) Notify(NotifyKey::HideUI, UIType::BackpackUI);
}

void ScreenTests::ShowMainBottomUI() {
    ShowItems({{"IT00001", 1000}, {"IT30405", 2}, {"IT56001", 3}});
}
void ScreenTests::ShowMainLeftUI() {
    TestAd::PlayAdReward().Forget();
}
void ScreenTests::ShowMainTopUI() {
    FreezeUI::Show("購買流程進行中，請稍後...").Forget();
}
void ScreenTests::ShowMapRightUI() {
    ShowMessage(NotifyKey::ShowNextUI, "測試內文123");
}
void ScreenTests::ShowValueInfoUI() {
    ShowMessage(NotifyKey::ShowUI, "測試內文567");
}
void ScreenTests::TestCloneUIAsync() {
    CheckShow(UIType::MainUI3D);
}
void ScreenTests::TestMsg() {
    SystemUiManager::Instance()->CMsgUI(int(CMsgUIType::MSG_UI_MARQUEE), "測試跑馬燈", nullptr);
}
void ScreenTests::TestShopSpecialUI() {
    CheckShow(UIType::ShopSpecialUI);
}
void ScreenTests::TestEpMainInfoUI() {
    ShowMap(MapType::Adventure);
}
void ScreenTests::TestEggZoneUI() {
    ShowMap(MapType::Explore);
}
void ScreenTests::TestRes() {
    ShowMap(MapType::Resource);
}

void ScreenTests::TestStageNormalUI() {
    // Looks for the first episode that is cleared and has stages, and opens its last stage. The
    // return leaves after one screen; if no episode fits, nothing happens.
    for (const auto& episode : Player().episodes.Values()) {
        if (!episode->clear || episode->stageIds.empty()) continue;
        return Notify(NotifyKey::ShowNextUI, UIType::StageUI, Arg(episode->stageIds.back()));
    }
}

void ScreenTests::TestEggFactoryDetailUI() {
    CheckShow(UIType::EggFactoryDetailUI);
}
void ScreenTests::TestEggTrainingUI() {
    Notify(NotifyKey::ShowNextUI, UIType::EggTrainingUI, Arg(1));
}
void ScreenTests::TestEggCareUI() {
    Notify(NotifyKey::ShowNextUI, UIType::EggCareUI, Arg(1));
}
void ScreenTests::TestBagUI() {
    Notify(NotifyKey::ShowNextUI, UIType::BagUI, Arg("BagUI"));
}

void ScreenTests::TestMsgIconPopup() {
    // The number flips between 0 and 1 below, so repeated calls show the two pets in turn.
    SystemUiManager::Instance()->CMsgUI(int(CMsgUIType::MSG_UI_ICON), number == 0 ? "PT00001 1" : "PT00002 1", nullptr);
    number = number == 0 ? 1 : 0;
}

void ScreenTests::TestCReward() {
    ShowItems({{"IT61058", 1}});
}
void ScreenTests::TestFindEggToCReward() {
    // Unlike ShowItems, this sends the list even if no item could be made.
    Notify(NotifyKey::ShowNextUI, UIType::EggFound_Animation, Arg(MakeItems({{"IT61058", 1}})));
}
void ScreenTests::TestWebView() {
    Notify(NotifyKey::ShowNextUI, UIType::WebViewerUI, Arg(WebViewerData{.url = "https://example.com/"}));
}
void ScreenTests::TestPlayCard() {
    CheckShow(UIType::PlayerCardUI);
}
void ScreenTests::TestChatUI() {
    CheckShow(UIType::ChatUI);
}

void ScreenTests::TestContent() {
    const boost::json::object values{{"1", "guid"}, {"2", "人名"}, {"3", "PT00001"}, {"4", "寵物QQID"}};
    // The four values are keyed by the numbers in the VE tags, so VE1 goes with guid and VE3 with
    // PT00001.
    const auto text =
        StringTool::ReplaceSystemTag("<link=3_<VE1>>[<VE2>]</link>獲得S級幻獸<link=3_<VE3>>[<VE4>]</link>", &values);
    // Logged as well, since the label may turn the link tags into a link and not show them.
    Log::Line(LogLevel::Info, text);
    tMP_Text->SetText(text);
}

void ScreenTests::TestGacha() {
    UI().Show(UIType::GachaUI).Forget();
}
void ScreenTests::TestBeastMasterUI() {
    UI().Show(UIType::BeastMasterUI).Forget();
}
void ScreenTests::TestTrainingPrepareUI() {
    UI().Show(UIType::TrainingPrepareUI).Forget();
}

/// The second line tells that the row exists.
void ScreenTests::TestDB() {
    Log::Info(">>>>>>>>>>>>>>>>>>>>1.");
    if (Find<order_data>("icon_Npc_011", 1)) Log::Info(">>>>>>>>>>>>>>>>>>>>2.");
}

void ScreenTests::ShowGameSettingUI() {
    // Works as a switch: a second call closes the screen that the first one opened.
    if (UI().CheckIsShowing(UIType::GameSettingUI)) return UI().Close(UIType::GameSettingUI);
    Notify(NotifyKey::ShowUI, UIType::GameSettingUI, Arg());
}

}  // namespace client

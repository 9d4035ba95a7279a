/*
 * Runs the login page. Showing it leads to PreLogin, which starts the login manager's polling; the
 * outcome comes back through the listener overrides. Success shows the start button, a failure
 * goes through RePairLogin and a delay back to PreLogin, and a new player is led over the opening
 * film to character creation. StartGame and character creation both go through a LoadDataState
 * whose callback takes the next step. Steps that wait compare the login manager's attempt count
 * with the one they remembered, so that an outdated step ends quietly.
 */
#include "login/login_ui.h"

#include "app/assets/atlas_mgr.h"
#include "app/assets/res_manager.h"
#include "app/config.h"
#include "app/in_game_states.h"
#include "app/main_flow.h"
#include "app/settings/config_setting.h"
#include "app/settings/web_url.h"
#include "app/start_up_states.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/asset/assets.h"
#include "engine/asset/catalog.h"
#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "login/change_server_transition.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/settings/game_setting_ui.h"
#include "ui/system/small_screens.h"
#include "ui/system/video_player_ui.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(LoginUI)
REGISTER(LoginUIUpdate)

void LoginUI::InitOnceComponents() {
    txt_Version->SetText(InLanguage("版本：", "Version: ") + ConfigSetting::Get().version);
}

void LoginUI::InitOnceEvents() {
    // Used for the web pages and the account change. StartGame turns its own button off, and
    // Repair does nothing before the player has confirmed.
    const Extensions::Holding once{.blocksRepeat = true};
    constexpr auto sound = ButtonClickSoundType::Common;
    Extensions::On(*btn_StartGame, [this] { StartGame(); });
    Extensions::On(*btn_Repair, &LoginUI::Repair);
    Extensions::On(
        *btn_Announcement, [] { EWebViewerUI::Emit(WebUrlType::Announcement); }, sound, once);
    Extensions::On(
        *btn_CustomerService, [] { EWebViewerUI::Emit(WebUrlType::CustomerService); }, sound, once);
    Extensions::On(
        *btn_ChangeAcc, [this] { ChangeAccount(); }, sound, once);
}

void LoginUI::OnShow(const Arg&) {
    if (!bgmKey.empty()) AudioCtrl::GetInstance().Play(bgmKey, true, AudioType::BGM);
    go_StartOp->SetActive(true);
    PreLogin();
}

// ---- the login

void LoginUI::Update() {
    // The indicator is an optional field, so a page may lack it. Its state is asked for anew at
    // each update, so no event has to hide it.
    if (connecting) connecting->SetActive(CommonServices::LoginManager().IsKeptWaiting());
}

// Reached when the page is shown, after a failed login and after a change of account. A stored
// login type leads to polling alone; with NONE the login buttons are opened too, unless a player
// is still loaded, in which case the game restarts and nothing below runs.
void LoginUI::PreLogin() {
    // A change of the server has led back here, and now somebody else may log in: he finds nothing of the player
    // before.
    if (PlayerSetting::Login::userLoginType() == ILoginUser::NONE && !Player().Guid().empty())
        return CommonServices::MainFlowManager().RestartGame();
    auto& login = CommonServices::LoginManager();
    login.RePair();
    login.StartPolling(false);
    // Hidden until OnLoginSuccess shows it again, so the game cannot be started while the login is
    // still open.
    ShowStart(false);
    if (PlayerSetting::Login::userLoginType() == ILoginUser::NONE) UI().Show(UIType::LoginButtonsUI).Forget();
}

void LoginUI::OnLoginSuccess(int) {
    Object().SetActive(true);
    ShowStart(true);
    UI().Close(UIType::LoginButtonsUI);
}

void LoginUI::RePairLogin() {
    // The failure may have come after the start. What loads since then serves the next login, but leads nowhere itself.
    Object().SetActive(true);
    if (auto* load = CommonServices::MainFlowManager().GetFlow<LoadDataState>()) load->Exit();
    UI().Close(UIType::VideoPlayerUI);
    UI().LiftCovers();
    ChangeServerTransition::GiveUp();
    // Hidden before the delay begins, so that the failed login cannot be started in the meantime.
    ShowStart(false);
    DelayRePairLogin().Forget();
}

Task<> LoginUI::DelayRePairLogin() {
    const auto run = repairs.Begin();
    // Remembered before the wait to notice a login begun during it: with 4 attempts before and 5
    // after, the task ends without PreLogin.
    const int attempts = CommonServices::LoginManager().Attempts();
    co_await Delay(3, this);
    // A login that the player has made meanwhile is not to be thrown away.
    if (!run || CommonServices::LoginManager().Attempts() != attempts) co_return;
    PreLogin();
}

void LoginUI::ShowStart(bool isShown) {
    // Both properties are set because StartGame turns off only the first. Without this line a
    // button shown again after a start that failed would not react.
    btn_StartGame->SetInteractable(isShown);
    btn_StartGame->Object().SetActive(isShown);
}

void LoginUI::OnShowLoadingBar(bool isShow) {
    go_LoadingBar->SetActive(isShow);
}

void LoginUI::StartGame() {
    // A second press must not begin a second load. Only ShowStart(true), after the next successful
    // login, makes the button usable again.
    btn_StartGame->SetInteractable(false);
    const auto load = std::make_shared<LoadDataState>();
    load->callback = [] {
        // The login type is read when the tables are loaded, not when the button is pressed, as it
        // may have been cleared in between. The qualified name picks the free function; the bare
        // one would find the member, which a lambda without this cannot call.
        if (PlayerSetting::Login::userLoginType() == ILoginUser::NONE) return ::client::RePairLogin();
        CommonServices::LoginManager().EnterToGameServer(0);
    };
    Hide();
    CommonServices::MainFlowManager().SetState(load);
}

/// The login under way ends with it, so that a late answer does not log the old account in.
void LoginUI::ChangeAccount() {
    // Has to come before PreLogin, which reads it to decide between a restart and the login
    // buttons.
    PlayerSetting::Login::userLoginType.Set(ILoginUser::NONE);
    PreLogin();
}

// ---- a new player

void LoginUI::DoCreateChar() {
    Hide();
    UI().Close(UIType::LoginButtonsUI);  // a guest has pressed one of them
    PlayWorldviewThenCreateChar().Forget();
}

/// The opening film first; without it, or once it is over, the character. Both end with the login that asked for them.
Task<> LoginUI::PlayWorldviewThenCreateChar() {
    // Holds the attempt count of the start but asks for the current one at each call. Both
    // conditions are needed: the same attempt may have moved on to another state, and a new
    // attempt may have reached the same state.
    const auto isWanted = [attempts = CommonServices::LoginManager().Attempts()] {
        const auto& login = CommonServices::LoginManager();
        return login.Attempts() == attempts && login.CurrentState() == LoginManager::State::CreateCharWaitingForUser;
    };
    // Shared, because goOn is copied into the film's event and is also called below. With a flag
    // of its own in each copy, the tables could be loaded twice.
    const auto hasGoneOn = std::make_shared<bool>(false);
    const auto goOn = [hasGoneOn, isWanted] {
        if (std::exchange(*hasGoneOn, true) || !isWanted()) return;
        const auto load = std::make_shared<LoadDataState>();  // without the tables nobody would stand there
        load->callback = [isWanted] {
            // Asked a second time, since the login may have ended while the tables were loading.
            if (isWanted()) CommonServices::MainFlowManager().Set<CreateCharState>();
        };
        CommonServices::MainFlowManager().SetState(load);
    };
    co_await UI().Show(UIType::VideoPlayerUI, VideoPlayerDefine{.VideoName = Config::MovieDefine::OPENINGANIMATION,
                                                                .ActionEvent = goOn,
                                                                .isStopEndFrame = true});
    if (const auto* film = UI().GetComponent<VideoPlayerUI>(UIType::VideoPlayerUI))
        co_await film->WaitUntilPreparedAsync();
    // Without a film on screen nothing else would go on from here. If the film's event has already
    // called goOn, the flag turns this call into nothing.
    if (!UI().CheckIsShowing(UIType::VideoPlayerUI)) goOn();
}

// ---- beside the login

void LoginUI::HandleErrorMessageDisplay() {
    // During a review the first error is swallowed and later ones are shown. Outside it the
    // exchange is not even evaluated, so the flag stays set and each error is shown.
    if (CommonServices::LoginManager().IsReview && std::exchange(isFirstReconnectInReview, false)) return;
    ShowPopupText(Text("400000"));
}

Task<> LoginUI::CheckGameOpenTime() {
    constexpr const char* pattern = "yyyy-MM-dd HH:mm:ss";
    const int64_t seconds = Clock::UnixMilliseconds() / 1000;
    const auto now = DateTime::AtUnix(seconds, Clock::ZoneOffset(seconds)), opening = DateTime::Of(2025, 8, 15, 14);
    Log::Info("當前時間：{}", now.Format(pattern));
    Log::Info("遊戲開放時間：{}", opening.Format(pattern));
    // At 13:59:59 on the opening day the dialog still appears, at 14:00:00 it no longer does. The
    // task ends normally either way, so a caller learns nothing from it about whether the game is
    // open.
    if (now >= opening) co_return;
    co_await AskConfirm({.content = InLanguage("親愛的冒險者您好，CBQuilbo刪檔測試於2025/08/15 14:00 正式開放。",
                                               "Dear adventurer, the CBQuilbo test opens on 2025/08/15 at 14:00."),
                         .confirmText = InLanguage("確定", "OK")});
}

void LoginUI::Repair() {
    ShowConfirm(ConfirmMessageArgs{
        .content = InLanguage("下載資源將全部被清除, 是否執行?", "All downloaded files will be removed. Go on?"),
        .confirm = [] {
            // Either manager may not exist yet, hence the checks; the data and the asset cache are
            // cleared regardless.
            if (auto* resources = ResManager::Instance()) resources->ClearData();
            if (auto* atlases = AtlasMgr::Current()) atlases->ClearData();
            DataCenter::ClearData();
            // Not awaited, so the cache may still be in the middle of clearing when this callback
            // returns.
            Assets::GetCatalog().ClearCache().Forget();
        }});
}

void LoginUIUpdate::OnSetting() {
    UI().Show(UIType::LoginGameSettingUI, GameSettingUI::EntryMode::Login).Forget();
}

void LoginUIUpdate::OnCloseGame() {
    AskToLeaveGame();
}

}  // namespace client

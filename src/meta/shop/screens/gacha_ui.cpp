/*
 * Shows a tab and a page for each open wishing pool and sends draws to the server. ShowPools
 * builds the list of pools, and a tab switched on turns the view to its place. The view then calls
 * ShowPool, which sets the current pool that the buttons and popups read. A draw runs from Draw
 * through AskAndDraw to Send, and its results come back as a packet that Reveal turns into the
 * result screen. InitOnceEvents joins these parts, so it has to run before the first ShowPools.
 */
#include "meta/shop/screens/gacha_ui.h"

#include "app/assets/object_loader.h"
#include "app/settings/config_setting.h"
#include "core/app_tools.h"
#include "core/control_bindings.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/token_info.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/gacha_ticket_notices.h"
#include "meta/shop/screens/gacha_root_ui.h"
#include "meta/shop/screens/missed_wish.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "story/events/activity_data.h"
#include "story/guide/screens/check_tutorial_lesson.h"
#include "story/guide/screens/tutorial_manager.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(GachaTab)
REGISTER(GachaUI)

namespace {

/// From left to right; there is at most one pool of each name.
constexpr std::string_view poolNames[] = {"PON001", "PON002", "PON006", "PON007",
                                          "PON003", "PON004", "PON005", "PON000"};
constexpr std::string_view firstPool = "PON000", usualPool = "PON005";

enum CGachaCommand { Results = 1, Special = 4 };

// The map is keyed by the place of a name in poolNames, so walking it gives the order of the tabs
// whatever the order of the table rows. PON001 gets key 0 and PON000 gets key 7, so PON000 comes
// last.
std::vector<const wishing_pool_data*> OpenPools() {
    const bool hasAcceptedOffer = Player().event090RewardState == 1;
    std::map<std::ptrdiff_t, const wishing_pool_data*> open;  // by place
    for (const auto* pool : Rows<wishing_pool_data>()) {
        if (!GachaTicketNotices::IsPoolAvailable(*pool)) continue;
        if (pool->pool_name == firstPool && hasAcceptedOffer) continue;
        const auto* name = std::ranges::find(poolNames, pool->pool_name);
        // The first test keeps an unknown name out of the map. Of two rows with one name the first
        // stays, as emplace does not overwrite. Both cases are logged and the others go on.
        if (name == std::end(poolNames) || !open.emplace(name - poolNames, pool).second)
            Log::Error("GachaUI 祈願池名稱未知或重複：pool_name={}, EVENT_id={}", pool->pool_name, pool->EVENT_id);
    }
    std::vector<const wishing_pool_data*> pools;
    for (const auto& [place, pool] : open) pools.push_back(pool);
    return pools;
}

/// Where those begin who are here for the first time.
const wishing_pool_data* PoolForBeginners() {
    // State 0 leads to PON000, any other state to PON005. Whether that pool is open is not asked
    // here; ShowPools falls back to the first tab when it is not in the list.
    const auto name = Player().event090RewardState == 0 ? firstPool : usualPool;
    const auto named =
        Rows<wishing_pool_data>([name](const wishing_pool_data& pool) { return pool.pool_name == name; });
    return named.empty() ? nullptr : named.front();
}

// The tab and the bonus button both take this notice, so they light up for the same pool and
// quest.
std::vector<NoticeInfo> BonusNotice(const wishing_pool_data& pool) {
    return {{NoticeId::NoticeGachaBonus, std::vector{pool.EVENT_id, pool.pool_bonus_quest}}};
}

}  // namespace

void GachaTab::Show(const wishing_pool_data& pool) {
    for (const auto& label : {textOn, textOff}) label->SetText(Text(pool.pool_name));
    eventImage->SetActive(pool.pool_type == 1);
    auto notices = BonusNotice(pool);
    notices.push_back({NoticeId::NoticeGachaToken, pool.EVENT_id});
    // The old notices have to go first, or a tab shown again for another pool would still answer
    // to the earlier one.
    notice->DeregisterNotice();
    notice->RegisterNotice(notices);
}

void GachaUI::InitOnceEvents() {
    subscriptions.Listen<&GachaUI::OnGacha>(CommonServices::ClientManager().CGacha);
    subscriptions.Listen<&GachaUI::RefreshPools>(NotifyKey::CActivityCtl);
    subscriptions.Listen<&GachaUI::OnOfferAccepted>(NotifyKey::RefreshGachaUiLayoutState);
    subscriptions.Listen<&GachaUI::OnShowEvaluateMsg>(NotifyKey::OnShowEvaluateMsg);
    // A place is an index into pools, which has the order of the tabs. ShowPools therefore fills
    // pools before it opens the view.
    poolView->show = [this](int place) { return ShowPool(*pools.at(size_t(place))); };
    Extensions::On(*detailBtn, [this] { ShowDetail(); });
    Extensions::On(*recordBtn, [this] { ShowRecord(); });
    Extensions::On(*bonusBtn, [this] { ShowBonus(); });
    Extensions::On(*helpBtn, [] { EWebViewerUI::Emit(WebUrlType::Gacha); });
    Extensions::On(*shopBtn, [] { TokenInfo::GoToMobiMine(); });
    // The pool is read at the press, not when the button is set up, so one button serves whichever
    // pool was shown last.
    Extensions::On(*one->button, [this] { Draw(*pool, GachaponType::ONE); });
    Extensions::On(*ten->button, [this] { Draw(*pool, GachaponType::TEN); });
}

void GachaUI::OnShow(const Arg&) {
    constexpr int lesson = 16;
    isReviewDue = false;
    mobiInfo->SetData(PlayerData::mobiId, true);
    // Whoever has not finished this lesson counts as a beginner. For all others the null pool
    // matches no entry in ShowPools, which means the leftmost tab.
    const bool isBeginner = !CheckTutorialLesson::DoCheck(lesson);
    if (isBeginner) CommonServices::ServerManager().SClick.SendData("ui_gacha_main", "");
    ShowPools(isBeginner ? PoolForBeginners() : nullptr);
}

void GachaUI::OnDisplay() {
    // OnHide clears the viewed marks, so the pool in sight is marked again here, without waiting
    // for a turn to another tab.
    Player().gachaTicketNotices->MarkViewed(pool->EVENT_id);
}

void GachaUI::OnHide() {
    Player().gachaTicketNotices->ClearViewed();
}

// ---- pools

void GachaUI::ShowPools(const wishing_pool_data* wanted) {
    // Packets and notifications also lead here through RefreshPools, at times when the screen may
    // not be on display.
    if (!IsDisplayed()) return;
    pools = OpenPools();
    if (pools.empty()) {
        Log::Error("GachaUI 沒有任何可顯示祈願池，請確認常駐祈願池資料。");
        return Close();
    }
    // Pools are compared by address. If the list is PON001, PON005, PON000 and PON005 is wanted,
    // open becomes 1; a null pool, or one that has closed since, gives 0.
    const auto found = std::ranges::find(pools, wanted);
    const size_t open = found == pools.end() ? 0 : size_t(found - pools.begin());
    std::vector<Ref<Toggle>> toggles;
    tabs.Fill(pools, [&](GachaTab& each, const wishing_pool_data* of) {
        each.Show(*of);
        // The place is captured before the toggle is pushed below, so it equals the index of this
        // tab: 0 for the first, 1 for the second. Pushing first would shift every tab by one.
        Extensions::On(*each.toggle, [this, place = int(toggles.size())](bool isOn) {
            if (isOn) poolView->TurnTo(place);
        });
        toggles.push_back(each.toggle);
    });
    Extensions::SetOnly(toggles, open);
    loading.Track(poolView->Open(int(open)), "GachaBackground:" + pools[open]->pool_bg);
}

// The texts, buttons and notices change at once; the returned task covers just the background
// picture.
Task<> GachaUI::ShowPool(const wishing_pool_data& chosen) {
    pool = &chosen;
    Player().gachaTicketNotices->MarkViewed(pool->EVENT_id);
    // A pool that still has its offer shows neither ticket info nor the single draw. The ten
    // button stays, and AskAndDraw sends the offer command when it is pressed.
    const bool isFree = OffersFirst(*pool);
    topTicketInfo->SetActive(!isFree);
    if (!isFree) wishTokenInfo->SetData(pool->wishing_token);
    one->Object().SetActive(!isFree);
    one->Show(*pool, GachaponType::ONE);
    ten->Show(*pool, GachaponType::TEN);
    bonusProgress->Show(*pool);
    bonusNotice->DeregisterNotice();
    bonusNotice->RegisterNotice(BonusNotice(*pool));
    ShowPeriod();
    return ShowBackground(pool->pool_bg);
}

void GachaUI::ShowPeriod() {
    // A pool without an activity has no dates, so its period is hidden and the texts are left
    // alone.
    const auto activity = Player().activityData->GetActivityCtlBase(pool->EVENT_id);
    period->SetActive(activity != nullptr);
    if (!activity) return;
    timeStart->SetText(TimeHelper::GetActivityDateTimeByTimestamp(activity->timeStampActivityStart));
    timeEnd->SetText(TimeHelper::GetActivityDateTimeByTimestamp(activity->timeStampActivityEnd));
}

Task<> GachaUI::ShowBackground(std::string name) {
    // The new run begins before the name is compared. If A is in sight, B is loading and the
    // player turns back to A, this makes B's run stale, so B cannot replace A when it arrives.
    const auto run = backgrounds.Begin();
    if (name == backgroundName) co_return;
    const auto made = co_await GameObjectLoader::Load("Gacha/" + name + ".prefab", bannerBg, Token());
    // A picture that arrives too late was still created, so it has to be unloaded here.
    if (!run) {
        GameObjectLoader::Unload(made);
    } else if (made) {
        // The exchange stores the new background and hands the old one to Unload. A failed load
        // comes to neither branch: the old picture and its name stay, and a later call with the
        // failed name tries again.
        GameObjectLoader::Unload(std::exchange(background, made));
        backgroundName = name;
    }
}

// ---- drawing

void GachaUI::Draw(const wishing_pool_data& from, GachaponType type) {
    if (type == GachaponType::TEN && from.pool_type == 0) MakeReviewDue(TutorialMark::NormalTen);
    AskAndDraw(from, type).Forget();
}

// The pool is taken by value because the coroutine waits for the player's answer, during which the
// caller's reference need not stay valid.
Task<> GachaUI::AskAndDraw(wishing_pool_data from, GachaponType type) {
    enum { Roll = 1, Offer = 4 };
    // Taken before the wait, so that a yes given after this display has ended sends nothing.
    const auto display = DisplayToken();
    if (!co_await AgreesToDraw(from, type) || display.IsCancelled()) co_return;
    // An offer goes out as command 4 without data. Otherwise it is command 1 with the number 1 for
    // a single draw or 2 for ten.
    if (OffersFirst(from))
        Send(from, Offer, {});
    else
        Send(from, Roll, {type == GachaponType::ONE ? 1 : 2});
}

void GachaUI::AcceptOffer(const wishing_pool_data& pool) {
    enum { Accept = 1 };
    // This is the same command and number that AskAndDraw sends for ten draws, but without asking
    // the player first.
    Send(pool, Accept, {2});
}

void GachaUI::Send(const wishing_pool_data& to, int cmd, std::vector<int> data) {
    const auto ask = [](const std::string& id, int cmd, const std::vector<int>& data) {
        // The pool is noted before its packet goes out, so the expectation stands by the time an
        // answer can come.
        MissedWish::Expect(id);
        CommonServices::ServerManager().SGacha.SendData(id, cmd, data);
    };
    const auto isDrawn = [](const std::string& pool, const DataPacket::CGacha& packet) {
        return packet.cmd == Results && packet.event_id == pool;
    };
    auto& packets = CommonServices::ClientManager();
    // Two things can end the wait: results for this very pool, or a change of the Event090
    // property. Results for another pool do not match isDrawn and leave the request waiting.
    drawing
        .Pay("wish at " + to.EVENT_id, {ask, to.EVENT_id, cmd, data},
             Reply(packets.CGacha, isDrawn, to.EVENT_id).Or(packets.CPropByte.subHandlers[CPropByteType::Event090]),
             CoveredRequest::Cover::Curtain)
        .Forget();
}

void GachaUI::OpenAnswer(const AsyncAction& open) {
    // A waiting request takes the opening as its answer, under its own cover. Without one, the
    // transition is played here.
    if (drawing.IsWaiting())
        drawing.Answer(open);
    else
        UI().PlayUIEnterTransition(open).Forget();
}

void GachaUI::OnGacha(const DataPacket::CGacha& packet) {
    if (packet.cmd == Results) Reveal(packet.event_id);
    if (packet.cmd == Special) RefreshPools();
}

void GachaUI::Reveal(const std::string& eventId) {
    const auto* from = Find<wishing_pool_data>(eventId);
    if (!IsDisplayed() || !from) return;
    const GachaReveal reveal{from, RevealDraw(*from)};
    // Fewer results than the server sent means that some are unknown to this version. With ten
    // sent and nine known, the message appears and the nine are still revealed; with none known,
    // the message is all there is.
    if (reveal.results.size() < Player().gachaServerData->GachaResults(eventId).size())
        ShowConfirm(ConfirmMessageArgs{
            .content = InLanguage("許願得到了這個版本還不認識的東西，更新遊戲後就能看到。",
                                  "Your wish has brought something that this version of the game does not know yet.")});
    if (reveal.results.empty()) return;
    if (std::ranges::any_of(reveal.results, [](const auto& result) { return result.pet && result.IsRare(); }))
        MakeReviewDue(TutorialMark::FirstGetSPet);
    // The reveal is captured by value, since the opening may run after this method has returned.
    OpenAnswer([reveal] { return WithoutResult(UI().ShowNextReadyForTransition(UIType::GachaRootUI, reveal)); });
}

/// The pool that made the offer is closed from now on.
void GachaUI::OnOfferAccepted() {
    if (Player().event090RewardState == 1 && UI().CheckIsShowing(UIType::GachaRootUI))
        OpenAnswer([] {
            UI().Close(UIType::GachaRootUI);
            UI().Display(UIType::GachaUI);
            return Task<>();
        });
    // In state 1 OpenPools leaves out PON000. If that was the current pool, it is no longer found
    // and the first tab opens.
    RefreshPools();
}

// ---- what else there is to know

void GachaUI::ShowDetail() {
    // This popup goes by the wish group, while the record and the bonus go by EVENT_id.
    UI().Show(UIType::GachaPickupPopupUI, pool->wish_group).Forget();
}

void GachaUI::ShowRecord() {
    UI().Show(UIType::GachaReportPopupUI, pool->EVENT_id).Forget();
}

void GachaUI::ShowBonus() {
    UI().Show(UIType::GachaRewardBonusPopupUI, pool->EVENT_id).Forget();
}

// ---- the review

/// At the first time of certain things.
void GachaUI::MakeReviewDue(TutorialMark mark) {
    // A mark that was reached before returns without touching the flag, so a review made due by
    // another mark stays due.
    if (CheckTutorialLesson::DoCheck(int(mark))) return;
    isReviewDue = true;
    TutorialManager::Report(int(mark));
}

void GachaUI::OnShowEvaluateMsg() {
    // The exchange clears the flag even when there is no store page, so one due review leads to
    // one question at most.
    if (!std::exchange(isReviewDue, false) || ConfigSetting::Get().storePage.empty()) return;
    ShowConfirm(ConfirmMessageArgs{
        .title = Text("review_popup_title"),
        .content = Text("review_popup_text"),
        .confirm = [] { Global::GameTools::OpenURL(ConfigSetting::Get().storePage); },
        .confirmText = Text("review_popup_yes"),
    });
}

}  // namespace client

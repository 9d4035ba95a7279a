/*
 * Runs a screen of three tabs, two with books and one with blessings, above the player's level and
 * points. Showing it fills the header, the season part and the notices, then goes through
 * SwitchTo, which fades and calls ShowContent for the list. Server packets and point notices come
 * in through the subscriptions and refresh what they touch. The current page, fairytalType,
 * decides which list is filled, filtered or reloaded.
 */
#include "game/training/books/screens/beast_master_ui.h"

#include <algorithm>

#include "app/config.h"
#include "collection/player_card_data.h"
#include "core/control_bindings.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "engine/base/array_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/training/beast_master_data.h"
#include "game/training/books/widgets/bless_list.h"
#include "game/training/books/widgets/fable_detail_panel.h"
#include "game/training/books/widgets/fable_filter_panel.h"
#include "game/training/books/widgets/fairytal_content_list.h"
#include "game/training/books/widgets/master_points.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "story/events/activity_data.h"
#include "ui/framework/content_fade.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(BeastMasterUI)

namespace {

constexpr const char* resetItemId = "IT50004";
constexpr float fadeSeconds = 0.1f;

// Null when there is no such activity; the callers take that as a season that is over.
std::shared_ptr<ActivityBase> Season() {
    return Player().activityData->GetActivityById(Config::GameValues::rainbowSession);
}

/// The highest level first, but before all others what can be learned now.
void PutInOrder(std::vector<user_fable_info>& books) {
    // Levels 3, 0 and 5 come out as 5, 3, 0, since the level is negated. Books of the same level
    // stand by ascending uid.
    std::ranges::sort(books, {}, [](const user_fable_info& book) { return std::pair(-book.fb_lv, book.uid); });
    const auto others = std::ranges::stable_partition(books, [](const user_fable_info& book) {
        return book.fb_lv == 0 && Player().beastMasterData->IsOwnUnlockProphecy(book.uid);
    });
    // The learnable books all have level 0 and so stand by ascending uid; turning them round puts
    // the highest uid first. The rest keep the order of the sort.
    std::reverse(books.begin(), others.begin());
}

float PartOf(int value, int most) {
    // 30 of 120 gives 0.25. Values beyond the maximum fill the bar and no more, and a maximum of 0
    // gives an empty bar instead of a division by zero.
    return most > 0 ? std::clamp(float(value) / float(most), 0.f, 1.f) : 0;
}

}  // namespace

void BeastMasterUI::InitOnceEvents() {
    for (size_t i = 0; i < tabs.size(); ++i)
        Extensions::On(*tabs[i], [this, i](bool isOn) {
            // The toggle that goes off reports too; only the one that goes on may start a switch.
            if (isOn) SwitchTo(FairytaleType(i)).Forget();
        });
    Extensions::On(*playerIcon->button, [] { PlayerCardData::Request(Player().Guid()); });
    filterPanel->action = [this] { OnClickSearch(); };
    subscriptions.Listen<&BeastMasterUI::OnBeastMaster>(CommonServices::ClientManager().CBeastMaster);
    subscriptions.Listen<&BeastMasterUI::OnPoints>(NotifyKey::RefreshBeastMasterSeasonPoint);
    subscriptions.Listen<&BeastMasterUI::UpdateSeasonCycle>(NotifyKey::RefreshBeastMasterLastSeasonPoint);
}

void BeastMasterUI::OnShow(const Arg& page) {
    if (const auto* wanted = page.As<FairytaleType>()) fairytalType = *wanted;
    // The page may come from the argument or from the last visit, so a season that has ended since
    // then is caught here, before the tabs and the content use it.
    if (!Season() && fairytalType == FairytaleType::Season) fairytalType = FairytaleType::Prophecy;
    Extensions::SetOnly(tabs, size_t(fairytalType));
    playerIcon->SetUp(Player().picture, Player().frame, Player().Guid());
    nestKeyInfo->SetData(resetItemId);
    RefreshPlayer();
    RefreshSeason();
    RefreshNotices();
    loading.Track(SwitchTo(fairytalType), "content");
}

// ---- the player

void BeastMasterUI::RefreshPlayer() {
    const auto& master = *Player().beastMasterData;
    const int most = master.PlayerNowMaxExp;
    playerLv->SetText(ToText(master.PlayerLv));
    playerExp->SetText(ToText(master.PlayerExp));
    playerNowMaxExp->SetText(most != 0 ? ToText(most) : "Max");
    // A maximum of 0 means that there is no further level to reach. PartOf would give an empty bar
    // for it, so the full bar is set here, to go with the "Max" text.
    scrollbar->SetSize(most != 0 ? PartOf(master.PlayerExp, most) : 1);
    beastMasterPoints->SetText(ToText(master.BeastMasterPoints));
    beastMasterSeasonPoints->SetText(ToText(master.BeastMasterSeasonPoints));
}

void BeastMasterUI::RefreshNotices() {
    const auto& master = *Player().beastMasterData;
    const bool waiting[] = {master.CheckProphecyNotice(false), master.CheckBlessNotice(),
                            master.CheckProphecyNotice(true)};
    for (size_t i = 0; i < std::size(waiting); ++i) notices[i]->SetActive(waiting[i]);
}

void BeastMasterUI::RefreshSeason() {
    const auto season = Season();
    tabs[size_t(FairytaleType::Season)]->SetInteractable(season != nullptr);
    seasonText->SetText(season ? Text("fb_season_title01") : InLanguage("賽季已結束", "The season is over"));
    seasonCycle->SetActive(!season);
    UpdateSeasonCycle();
    const auto timeText = [](int64_t time) { return TimeHelper::GetActivityDateTimeByTimestamp(time); };
    seasonStartTimeText->SetText(season ? timeText(season->timeStampActivityStart) : "");
    seasonEndTimeText->SetText(season ? timeText(season->timeStampActivityEnd) : "");
}

void BeastMasterUI::UpdateSeasonCycle() {
    const auto* limit = Find<args>("fbp_max");
    const int most = limit ? limit->args_value : 0;
    // The last season's points count only up to fbp_max: with a limit of 50, 80 points show as 50
    // and a full bar. Without that row both numbers are 0.
    const int points = std::min(Player().beastMasterData->BeastMasterLastSeasonPoints, most);
    seasonCyclePointMax->SetText(ToText(most));
    seasonCyclePoint->SetText(ToText(points));
    seasonCycleScrollbar->SetSize(PartOf(points, most));
}

void BeastMasterUI::ShowResetPointMessage() {
    const bool hasTicket = Player().GetMaterialAmount(resetItemId) > 0;
    const auto content = hasTicket ? InLanguage("是否使用點數重置劵重置?", "Use a ticket and get your points back?")
                                   : InLanguage("點數重置劵重置不足", "You have no ticket that gives your points back");
    // The dialog opens without a ticket as well, but then confirming it does nothing. The answer
    // is the one from when the dialog was opened.
    const auto takeBack = [hasTicket] {
        if (hasTicket) UsePoints(PointsUse::TakeAllBack, "");
    };
    ShowConfirm(ConfirmMessageArgs{.content = content, .confirm = takeBack});
}

void BeastMasterUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::BeastMaster);
}

// ---- what he learns

/// The old page fades out before the new one is filled. The last one that was asked for is what shows in the end.
Task<> BeastMasterUI::SwitchTo(FairytaleType page) {
    // A later switch makes this run out of date, and the checks below then stop it from fading any
    // further.
    const auto run = switches.Begin();
    const auto isCurrent = [run] { return bool(run); };
    const CanvasGroupFadeTransition::Groups sections{
        CanvasGroupFadeTransition::GetOrAddCanvasGroup(&books->Object()),
        CanvasGroupFadeTransition::GetOrAddCanvasGroup(&blessings->Object())};
    // The page changes only after the fade-out. Whoever goes back to the old tab during it finds
    // his page still current, skips the fade-out, and the fade-in below brings the section back.
    if (page != fairytalType)
        if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync(sections, 0, fadeSeconds, isCurrent)) co_return;
    // From here on, packets and searches work on the new page, so this has to come before the
    // content is filled.
    fairytalType = page;
    co_await ShowContent();
    if (run) co_await CanvasGroupFadeTransition::FadeCheckedAsync(sections, 1, fadeSeconds, isCurrent);
}

Task<> BeastMasterUI::ShowContent() {
    const bool isBless = fairytalType == FairytaleType::Bless, isSeason = fairytalType == FairytaleType::Season;
    books->Object().SetActive(!isBless);
    blessings->Object().SetActive(isBless);
    filterTarget->SetActive(!isBless);
    for (const auto& part : normalSubObj) part->SetActive(!isSeason);
    for (const auto& part : seasonSubObj) part->SetActive(isSeason);
    if (isBless) return blessings->ShowBlessings();
    const auto& master = *Player().beastMasterData;
    // ShowBooks takes its list by value, so sorting it leaves the player's own list as it was. The
    // filter has no part here: the page shows its full list.
    return ShowBooks(isSeason ? master.SeasonList : master.ProphecyList);
}

Task<> BeastMasterUI::ShowBooks(std::vector<user_fable_info> shown) {
    PutInOrder(shown);
    // An empty list has no book whose details could be shown.
    books->fableDetailPanel->Object().SetActive(!shown.empty());
    return books->ShowBooks(shown);
}

void BeastMasterUI::OnShowFilter() {
    filterPanel->Object().SetActive(true);
}

void BeastMasterUI::OnClickSearch() {
    const auto& master = *Player().beastMasterData;
    const auto& all = fairytalType == FairytaleType::Season ? master.SeasonList : master.ProphecyList;
    // The books are filtered from the full list each time, so a second search doesn't narrow down
    // the first.
    ShowBooks(FilterBooks(all, filterPanel->GetFilters())).Forget();
}

void BeastMasterUI::OnBeastMaster(const DataPacket::CBeastMaster& packet) {
    enum { Blessings = 3, Books = 4, OneBook = 6, BookCount = 7 };
    if (packet.cmd == OneBook) {
        const auto uid = ArrayReader(packet.data).Get<std::string>(0);
        // The two sides must agree: a season's book is chosen only on the season page, another
        // book only off it.
        const bool isShown = BeastMasterData::IsSeasonBook(uid) == (fairytalType == FairytaleType::Season);
        if (isShown) books->Choose(uid);
    }
    // These commands fill the current page again. The others do with the refresh of notices,
    // player and points below.
    if (packet.cmd == Blessings || packet.cmd == Books || packet.cmd == BookCount) ShowContent().Forget();
    RefreshNotices();
    OnPoints();
}

/// Whatever they buy shows whether they suffice.
void BeastMasterUI::OnPoints() {
    // The header comes from the same data as the lists, so all are refreshed together, even the
    // section that is hidden now.
    RefreshPlayer();
    books->Refresh();
    blessings->Refresh();
}

}  // namespace client

/*
 * Keeps the beast master's level, points, books and blessings in step with server packets, and
 * answers what can be learned, raised or used. CBeastMaster turns pairs of uid and level into
 * table rows and leaves out those that the tables lack. Level packets take a longer path: they are
 * gathered for a frame, compared with the level of the last evaluation, and then announced, handed
 * to the farm screen or held back until a training result is done. The notice checks read the
 * stored lists and points, so values are stored before notices are refreshed.
 */
#include "game/training/beast_master_data.h"

#include "app/analytics_events.h"
#include "app/config.h"
#include "core/subscriptions.h"
#include "core/ui_type.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/rows/user_level_exp.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "meta/inventory/packet_data.h"
#include "story/events/activity_data.h"

namespace client {

namespace {

constexpr const char* seasonActivity = Config::GameValues::rainbowSession;
constexpr int mostBooks = 100;  // that any training could take along

// Elements come in twos.
template <class Second, class Use>
void ForEachPair(const ArrayReader& row, Use use) {
    // An odd row is still read: of five elements, two pairs are used and the fifth is dropped.
    if (row.Size() % 2) Log::Error("Server 傳回的資料長度錯誤，無法二二配對");
    for (size_t i = 0; i + 1 < row.Size(); i += 2) use(row.Get<std::string>(i), row.Get<Second>(i + 1));
}

// Null, with a log entry, when the table has no such row; callers then leave the entry out or the
// list as it is.
template <class Row>
const Row* AtLevel(const std::string& uid, int level) {
    const auto* row = Find<Row>(uid, level);
    if (!row) Log::Error("{} : uid >> {}, level >> {}", Access::Name<Row>(), uid, level);
    return row;
}

const user_fable_info* Book(const std::string& uid, int level) {
    return AtLevel<user_fable_info>(uid, level);
}

const user_bless_info* Blessing(const std::string& uid, int level) {
    return AtLevel<user_bless_info>(uid, level);
}

/// Goes by the table: a server may name any level.
int PointsOfLevels(int first, int last) {
    // Both ends count: 31 to 33 adds the player_point of the rows for 31, 32 and 33.
    int points = 0;
    for (const auto* row : Rows<user_level_exp>(
             [=](const user_level_exp& row) { return row.player_lv >= first && row.player_lv <= last; }))
        points += row->player_point;
    return points;
}

template <class Row>
void Replace(std::vector<Row>& list, const Row& row) {
    for (auto& entry : list)
        if (entry.uid == row.uid) entry = row;
}

/// A book stays of the kind that it was when the player got it.
void Replace(std::vector<user_fable_info>& list, user_fable_info row) {
    // Being no template, this overload is chosen for books. The row comes by value because its
    // type is overwritten before it is stored.
    for (auto& entry : list)
        if (entry.uid == row.uid) {
            row.fb_type = entry.fb_type;
            entry = row;
        }
}

bool IsSeasonOpen() {
    return Player().activityData->HasActivity(seasonActivity);
}

}  // namespace

void BeastMasterData::CBeastMaster(int cmd, const boost::json::array& data) {
    enum { LevelInfo = 1, Exp, Blessings, Books, OneBlessing, OneBook, BookCount, UnlockConditions };
    Log::Info("[幻獸師系統資料] cmd: {}", cmd);
    const ArrayReader row(data);
    switch (cmd) {
        case LevelInfo:
            SetPlayerLevelInfo(row.Get<int>(0), row.Get<int>(1));
            break;
        case Exp:
            // Neither this value nor the book count enters the notice checks, so both cases return
            // before the refresh.
            return row.ReadInto(PlayerExp);
        case Blessings: {
            std::vector<user_bless_info> blessings;
            ForEachPair<int>(row, [&](const std::string& uid, int level) {
                if (const auto* blessing = Blessing(uid, level)) blessings.push_back(*blessing);
            });
            BlessList = std::move(blessings);
            break;
        }
        case Books: {
            // Built aside and moved in whole: books missing from the packet disappear, and the old
            // lists stay until all pairs are read.
            std::vector<user_fable_info> books, seasonBooks;
            ForEachPair<int>(row, [&](const std::string& uid, int level) {
                auto& list = IsSeasonBook(uid) ? seasonBooks : books;
                std::erase_if(list, [&](const auto& known) { return known.uid == uid; });  // the last entry counts
                if (const auto* book = Book(uid, level)) list.push_back(*book);
            });
            ProphecyList = std::move(books);
            SeasonList = std::move(seasonBooks);
            break;
        }
        case OneBlessing:
            if (const auto* blessing = Blessing(row.Get<std::string>(0), row.Get<int>(1)))
                Replace(BlessList, *blessing);
            break;
        case OneBook:
            if (const auto* book = Book(row.Get<std::string>(0), row.Get<int>(1))) {
                Replace(ProphecyList, *book);
                Replace(SeasonList, *book);
            }
            break;
        case BookCount:
            BeastMasterBookConst = std::clamp(row.Get<int>(0), 0, mostBooks);
            return;
        case UnlockConditions:
            ForEachPair<std::string>(row, [this](const std::string& uid, const std::string& condition) {
                prophecyUnlockList[uid] = condition;
            });
            break;
    }
    RefreshNotices({NoticeId::NoticeBeastMaster});
}

void BeastMasterData::SetSeasonPoints(int value) {
    BeastMasterSeasonPoints = value;
    Notify(NotifyKey::RefreshBeastMasterSeasonPoint);
    RefreshNotices({NoticeId::NoticeBeastMaster});
}

void BeastMasterData::SetLastSeasonPoints(int value) {
    BeastMasterLastSeasonPoints = value;
    Notify(NotifyKey::RefreshBeastMasterLastSeasonPoint);
}

void BeastMasterData::SetPlayerLevelInfo(int level, int points) {
    PlayerLv = level;
    BeastMasterPoints = points;
    const auto* row = Find<user_level_exp>(level);
    PlayerNowMaxExp = row ? row->exp_cost : -1;
    AnalyticsEvents::levelArrived(level);
    // Only the first packet starts an evaluation; those that follow during its wait merely update
    // PlayerLv, which it reads afterwards.
    if (!std::exchange(isEvaluating, true)) EvaluateLevelUp().Forget();
}

// Levels that come together are shown together.
Task<> BeastMasterData::EvaluateLevelUp() {
    const int first = PlayerLv;
    co_await NextFrame();
    // Cleared before the early return below, or no later level would be evaluated.
    isEvaluating = false;
    const int before = std::exchange(levelBefore, PlayerLv);
    if (PlayerLv <= before) co_return;

    // With 30 evaluated last and packets for 30, 31 and 32 in one frame, first is 30 and the sum
    // begins at 31, so level 30 isn't counted again.
    const int points = PointsOfLevels(std::max(first, before + 1), PlayerLv);
    const auto& scene = CommonServices::curSceneName();
    // levelBefore is already raised, so a level reported in these scenes isn't shown later on.
    if (scene != "Init" && !Config::SceneName::IsBeforeGame(scene)) ShowMasterLevelUp(points);
}

void BeastMasterData::ShowMasterLevelUp(int points) {
    if (deferral.isOn)
        deferral = {true, true, points};
    else if (auto* farm = ILevelUpHost::Current())
        farm->ShowLevelUpLater(points);
    else
        Announce(UIType::MasterLevelUp, points);
}

bool BeastMasterData::TryConsumeTrainingResultLevelUp(int& points) {
    // Takes the level out and ends the deferral in one step; calling again at once gives false and
    // 0 points.
    const auto waiting = std::exchange(deferral, {});
    points = waiting.points;
    return waiting.hasLevelUp;
}

void BeastMasterData::CancelTrainingResultLevelUpDeferral() {
    // The deferral must be off before ShowMasterLevelUp runs, or the level would be put back to
    // wait.
    if (int points; TryConsumeTrainingResultLevelUp(points)) ShowMasterLevelUp(points);
}

bool BeastMasterData::IsSeasonBook(const std::string& uid) {
    const auto* detail = Find<user_fable_detail>(uid);
    if (!detail) Log::Error("user_fable_detail has no {}", uid);
    return detail && detail->fb_type02 == 1;
}

std::vector<user_fable_info> BeastMasterData::GetAllProphecyList() const {
    auto books = ProphecyList;
    if (IsSeasonOpen()) books.insert(books.end(), SeasonList.begin(), SeasonList.end());
    return books;
}

std::vector<user_fable_info> BeastMasterData::GetUnlockProphecyList() const {
    auto books = GetAllProphecyList();
    std::erase_if(books, [](const auto& book) { return book.fb_lv < 1; });
    return books;
}

bool BeastMasterData::IsUnlockedProphecy(const std::string& uid) const {
    return std::ranges::any_of(GetUnlockProphecyList(), [&](const auto& book) { return book.uid == uid; });
}

const user_fable_info& BeastMasterData::GetServerToUserFableInfo(const std::string& uid) const {
    // The static row outlives the call. A reference to a stored book, however, holds only until a
    // Books packet replaces its list.
    static const user_fable_info none;
    for (const auto* list : {&ProphecyList, &SeasonList})
        if (const auto book = std::ranges::find(*list, uid, &user_fable_info::uid); book != list->end()) return *book;
    return none;
}

bool BeastMasterData::IsOwnUnlockProphecy(const std::string& uid) const {
    const auto condition = prophecyUnlockList.find(uid);
    if (condition == prophecyUnlockList.end()) return false;
    // So many points, or a material.
    if (const auto points = ToNumber<int>(condition->second)) return BeastMasterPoints >= *points;
    return Player().packetData->matItemList.Contains(condition->second);
}

bool BeastMasterData::CheckProphecyNotice(bool season) const {
    if (season && !IsSeasonOpen()) return false;
    const int points = season ? BeastMasterSeasonPoints : BeastMasterPoints;
    return std::ranges::any_of(season ? SeasonList : ProphecyList, [&](const user_fable_info& book) {
        // A book at level 0 needs its unlock condition. From level 1 on, fb_point is what it
        // takes, and a value below 1 is left out, since even 0 points would cover it.
        return book.fb_lv == 0 ? IsOwnUnlockProphecy(book.uid) : book.fb_point >= 1 && points >= book.fb_point;
    });
}

bool BeastMasterData::CheckBlessNotice() const {
    return std::ranges::any_of(BlessList, [this](const user_bless_info& blessing) {
        return blessing.bl_point >= 1 && BeastMasterPoints >= blessing.bl_point;
    });
}

}  // namespace client

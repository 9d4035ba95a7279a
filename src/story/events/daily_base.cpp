/*
 * Holds the signed days and extra rewards as the server last told them, and sends sign-ins and
 * claims. A claim changes nothing here: the lists change when CDaily gets an answer, which then
 * tells the listeners and refreshes the notice.
 */
#include "story/events/daily_base.h"

#include <array>

#include "core/common_services.h"
#include "core/time_tools.h"
#include "data/state/notice_id.h"
#include "data/tables/table.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"

namespace client {

namespace {

/// So many signed days bring an extra reward.
constexpr std::array<int, 4> thresholds = {3, 6, 15, 25};

}  // namespace

void DailyBase::CDaily(int cmd, const boost::json::array& data) {
    enum { Times = 1, Days, ExtraRewards };
    Log::Info("[讀取簽到資料]\n cmd:{}, data:{}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    if (cmd == Times) {
        row.ReadInto(TimeSpan, LeftTime);
    } else if (cmd == Days || cmd == ExtraRewards) {
        (cmd == Days ? DailyCheck : AccumulationCheck) = row.All<int>();
    }
    // Listeners are called after the data is stored, so they can read the new state.
    changed(cmd);
    RefreshNotices({NoticeId::NoticeDaily});
}

void DailyBase::SignIn(int type, int year, int month, int day) {
    CommonServices::ServerManager().SPunchIn.SendData(type, Format("{0:0000}-{1:00}-{2:00}", year, month, day));
}

bool DailyBase::IsTodayDailyCheck() const {
    return IsSigned(TimeUtility::GetCurrentTimeOffset(false).Split().day);
}

int DailyBase::SignedDays() const {
    return int(std::ranges::count(DailyCheck, 1));
}

// With 7 signed days and the flags 1, 0, 0, 0, the second reward waits: 7 reaches 6 and its flag
// is 0. Places that the server sent no flag for don't count.
bool DailyBase::CheckHasAccumulateItem() const {
    for (size_t i = 0; i < thresholds.size() && i < AccumulationCheck.size(); ++i)
        if (SignedDays() >= thresholds[i] && AccumulationCheck[i] == 0) return true;
    return false;
}

void DailyBase::Collect(int days) const {
    enum { FirstReward = 3 };
    const auto found = std::ranges::find(thresholds, days);
    if (found == thresholds.end() || SignedDays() < days) return;
    const auto today = TimeUtility::GetCurrentTimeOffset(false).Split();
    // Extra rewards are claimed as sign-in types counted from 3: 15 days is at place 2, so type 5
    // is sent.
    SignIn(FirstReward + int(found - thresholds.begin()), today.year, today.month, today.day);
}

}  // namespace client

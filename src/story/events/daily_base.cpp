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

void DailyBase::CDaily(int cmd, const boost::json::array& data) {
    enum { Times = 1, Days, ExtraRewards };
    Log::Info("[讀取簽到資料]\n cmd:{}, data:{}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    if (cmd == Times) {
        row.ReadInto(TimeSpan, LeftTime);
    } else if (cmd == Days || cmd == ExtraRewards) {
        (cmd == Days ? DailyCheck : AccumulationCheck) = row.All<int>();
    }
    changed(cmd);
    RefreshNotices({NoticeId::NoticeDaily});
}

void DailyBase::SignIn(int type, int year, int month, int day) {
    CommonServices::ServerManager().SPunchIn.SendData(type, Format("{0:0000}-{1:00}-{2:00}", year, month, day));
}

bool DailyBase::IsTodayDailyCheck() const {
    const auto today = size_t(TimeUtility::GetCurrentTimeOffset(false).Split().day - 1);
    return today < DailyCheck.size() && DailyCheck[today] == 1;
}

int DailyBase::SignedDays() const {
    return int(std::ranges::count(DailyCheck, 1));
}

bool DailyBase::CheckHasAccumulateItem() const {
    constexpr std::array<int, 4> thresholds = {3, 6, 15, 25};
    for (size_t i = 0; i < thresholds.size() && i < AccumulationCheck.size(); ++i)
        if (SignedDays() >= thresholds[i] && AccumulationCheck[i] == 0) return true;
    return false;
}

}  // namespace client

/*
 * Keeps the activities that the server announces and tells which of them run now. CActivityCtl
 * builds an ActivityBase from each opening and files it in two maps: one with everything
 * announced, one with what is playable. Lookups by id, the extra data and the banners work on the
 * playable map. Whether something runs is worked out anew at each question, from the server's
 * clock and the times in the announcement. The page behind an activity comes from the tables, by
 * way of its navigation id.
 */
#include "story/events/activity_data.h"

#include "core/common_services.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "net/mud_server_mgr.h"

namespace client {

std::string ActionKeyOf(const activity_group& row) {
    if (IsInvalid(row.navigation)) return {};
    const auto* event = Find<dialogue_event_data>(row.navigation);
    return event ? event->event_func : std::string();
}

ActivityBase::ActivityBase(const boost::json::array& data) {
    const ArrayReader values(data);
    values.ReadInto(activityId, playable, timeStampActivityStart, timeStampActivityEnd, timeStampActivityEndRecently);
    constexpr size_t effects = 5;  // a list, or whatever the server has instead when there are none
    if (values.Size() > effects && values.At(effects).is_array()) effectId = values.Array(effects).All<std::string>();
    // An id that the tables don't know leaves the row unset and the names empty. IsActivityActive
    // tests for that before it goes on to EventFunc, which reads the row.
    if (const auto* known = Find<activity_group>(activityId); !known) return;
    row = TableRow<activity_group>(activityId, "ActivityBase");
    name = Text(row->activity_name);
    if (IsValid(row->activity_des)) activity_des = Text(row->activity_des);
}

std::string ActivityBase::EventFunc() const {
    auto key = ActionKeyOf(*row);
    // The flag is set by the very test that reads it, so each object logs this once, however often
    // it is asked. A new announcement makes a new object, which may log again.
    if (key.empty() && !std::exchange(hasLoggedInvalidNavigation, true)) {
        const bool isKnown = Find<dialogue_event_data>(row->navigation);
        Log::Error(
            "ActivityBase 缺少可用導引，活動目前仍有問題且只會顯示不開啟：activityId={}, name={}, "
            "navigation={}, reason={}",
            activityId, name, row->navigation,
            IsInvalid(row->navigation) ? "navigation 未設定"
            : isKnown                  ? "dialogue_event_data.event_func 未設定"
                                       : "找不到對應的 dialogue_event_data");
    }
    return key;
}

bool ActivityBase::IsActivityActive() const {
    if (!row) return false;
    // Only the times are borrowed from the other activity, named by the first value of the
    // coefficient. It has to be playable, or the raid doesn't run. The shared pointer keeps it
    // alive while its times are read.
    const auto* times = this;
    std::shared_ptr<ActivityBase> other;
    // Raids run when another activity does.
    if (SplitReader(EventFunc(), '_').Text(0) == "Raid") {
        const auto otherId = SplitReader(row->activity_coefficient, ',').Text(0);
        other = Player().activityData->GetActivityById(otherId);
        if (!other) return false;
        times = other.get();
    }
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    // Both ends belong to the running time.
    return times->timeStampActivityStart <= now && now <= times->timeStampActivityEnd;
}

// An opening replaces the object of an earlier one, so activityInfoData and extraInfo start empty
// again. If playable has dropped below 1, the activity leaves the playable map but stays among the
// announced. Types other than Open and Close change nothing.
void ActivityData::CActivityCtl(int type, const boost::json::array& data) {
    if (type == Close) {
        const auto id = ArrayReader(data).Get<std::string>(0);
        dictActivityCtlBase.Remove(id);
        dictActivityBase.Remove(id);
        Log::Info("關閉活動 : 活動ID : {}", id);
    } else if (type == Open) {
        const auto activity = std::make_shared<ActivityBase>(data);
        Player().loginStream.Name(activity->activityId);
        dictActivityCtlBase.Set(activity->activityId, activity);
        if (activity->playable >= 1)
            dictActivityBase.Set(activity->activityId, activity);
        else
            dictActivityBase.Remove(activity->activityId);
        Log::Info("開放活動 : 活動ID : {} , 活動開始時間 : {} , 活動結束時間戳 : {} , 可遊玩註記 : {}",
                  activity->activityId, activity->timeStampActivityStart, activity->timeStampActivityEnd,
                  activity->playable);
    }
}

void ActivityData::COperationEvent(const std::string& eventId, const boost::json::array& data) {
    const auto activity = GetActivityById(eventId);
    if (!activity) return;
    // The new counts replace the old list whole, before the notices that may look at them are
    // refreshed.
    activity->activityInfoData = ArrayReader(data).All<int64_t>();
    RefreshNotices({NoticeId::NoticeEightDaysBonus, NoticeId::NoticeOnlineBonus});
}

void ActivityData::UpdateActivityExtraInfo(const boost::json::array& attrs) {
    if (attrs.size() < 2) return;
    const ArrayReader row(attrs);
    if (const auto activity = GetActivityById(row.Get<std::string>(0))) activity->extraInfo = row.Get<std::string>(1);
}

std::shared_ptr<ActivityBase> ActivityData::Find(const Activities& activities, const std::string& id) {
    const auto* found = activities.Find(id);
    return found ? *found : nullptr;
}

bool ActivityData::IsActive(const std::string& id) const {
    const auto activity = GetActivityById(id);
    return activity && activity->IsActivityActive();
}

std::shared_ptr<ActivityBase> ActivityData::FindActiveBannerActivity(const std::string& actionKey) const {
    // Rows without a page have an empty key as well, so an empty one would match them.
    if (actionKey.empty()) return nullptr;
    for (const auto& [id, activity] : dictActivityBase)
        if (activity->Row().banner_order >= 1 && ActionKeyOf(activity->Row()) == actionKey &&
            activity->IsActivityActive())
            return activity;
    return nullptr;
}

bool ActivityData::IsBefore(const ActivityBase& a, const ActivityBase& b) {
    // False sorts before true, hence the negation: a running activity with banner 7 comes before
    // one with banner 2 that isn't running.
    const auto keyOf = [](const ActivityBase& activity) {
        return std::pair(!activity.IsActivityActive(), activity.Row().banner_order);
    };
    return keyOf(a) < keyOf(b);
}

void ActivityData::SActivityReward(const std::string& eventId, int idx) {
    CommonServices::ServerManager().SEvent.SendData(eventId, idx);
}

}  // namespace client

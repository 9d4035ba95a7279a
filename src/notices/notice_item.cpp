/*
 * Ties a scene object to the notices it stands for and keeps it active while one of them applies.
 * RegisterNotice records them, enrols the item with the NoticeManager and checks at once; later
 * the manager calls CheckCondition when one is notified. DeregisterNotice ends the enrolment, also
 * on destruction.
 */
#include "notices/notice_item.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/unlock.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "story/quests/story_gate.h"

namespace client {

REGISTER(NoticeItem)

void NoticeItem::RegisterNotice(const std::vector<NoticeInfo>& infos) {
    for (const auto& info : infos) {
        if (subscriptions.Contains(info.funcId)) continue;
        subscriptions.Set(info.funcId, info);
        NoticeManager::GetInstance().RegisterNotice(info.funcId, *this);
    }
    CheckCondition();
}

void NoticeItem::DeregisterNotice() {
    for (const auto& [id, info] : subscriptions) NoticeManager::GetInstance().DeregisterNotice(id, *this);
    subscriptions.Clear();
}

void NoticeItem::CheckCondition() {
    bool isShown = false;
    try {
        isShown = CanCheckNoticeConditions() && HasNotice();
    } catch (const std::exception& error) {
        Log::Error("[NoticeItem] 紅點檢查失敗。物件：{}，unlockID：{}\n{}", Object().Name(),
                   unlockID.empty() ? "<未設定>" : unlockID, error.what());
    }
    // Reached after an exception too, so a failed check hides the dot.
    Object().SetActive(isShown);
}

bool NoticeItem::HasNotice() const {
    return std::ranges::any_of(subscriptions, [](const auto& subscription) {
        const auto& [id, data, systemId] = subscription.second;
        // The system test comes first, so the condition of a closed system is not run.
        return (systemId.empty() || Player().unlockData->IsOpen(systemId)) &&
               NoticeManager::GetInstance().CheckCondition(id, data);
    });
}

bool NoticeItem::CanCheckNoticeConditions() const {
    if (unlockID.empty()) return true;
    // An unlockID without a row counts as locked and is logged.
    if (const auto* row = Find<unlock>(unlockID)) return IsStoryBeyond(row->unlock_function_01);
    Log::Error("[NoticeItem] 缺少解鎖資料。物件：{}，unlockID：{}", Object().Name(), unlockID);
    return false;
}

}  // namespace client

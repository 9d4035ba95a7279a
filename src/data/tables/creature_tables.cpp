#include "data/tables/creature_tables.h"

#include "core/subscriptions.h"
#include "engine/base/clock.h"

namespace client {

void SkillBaseActiveManager::Initialize() {
    for (const auto* row : Rows())
        if (!row->skill_event_1.empty() && row->skill_event_1 != "0")
            SuperiorSkillDic[row->skill_event_1] = row->skill_id;
}

void buff_base_dataMgr::CBuff(const std::string& buffId, int secondsLeft) {
    const int now = static_cast<int>(Clock::UnixMilliseconds() / 1000);
    BuffDatas.Set(buffId, BuffData{buffId, secondsLeft, now, Find(buffId)});
    Notify(NotifyKey::RefreshBuff);
}

}  // namespace client

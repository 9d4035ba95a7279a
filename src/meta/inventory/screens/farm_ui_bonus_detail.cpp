/*
 * Shows one row for each running buff, with a countdown in it. A row whose time is up calls back
 * into RefreshBuff, which reads the running buffs anew and fills the rows again, just as a
 * RefreshBuff notification does.
 */
#include "meta/inventory/screens/farm_ui_bonus_detail.h"

#include "app/assets/atlas_mgr.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/tables/rows/buff_base.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/running_buffs.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(FarmUI_BuffItem)
REGISTER(FarmUI_BonusDetail)

void FarmUI_BuffItem::SetData(const BuffData& buff, std::function<void()> ended) {
    const auto* kind = buff.buff_base;
    // Without a table row the picture and words stay blank, but the time still runs.
    icon->Show(kind ? AtlasMgr::GetSpritePath(eAtlasType::FarmIcon, kind->buff_icon) : "");
    desc->SetText(kind ? Text(kind->buff_desc) : "");
    const auto wording = [bar = fill](int64_t left) {
        constexpr float hour = 3600;
        // Measured against one hour, 3600 seconds, and not against the buff's whole length.
        bar->SetFillAmount(TimeHelper::CalculateProgress(float(left), hour));
        return TimeHelper::FormatTime(double(left), true);
    };
    Countdown::On(*time, wording).ShowFor(buff.end.SecondsLeft(), std::move(ended));
}

void FarmUI_BonusDetail::InitOnceEvents() {
    subscriptions.Listen<&FarmUI_BonusDetail::RefreshBuff>(NotifyKey::RefreshBuff);
}

void FarmUI_BonusDetail::RefreshBuff() {
    const auto running = RunningBuffs();
    buffItems.Fill(
        running, [this](FarmUI_BuffItem& row, const BuffData& buff) { row.SetData(buff, [this] { RefreshBuff(); }); });
    noneObj->SetActive(running.empty());
}

}  // namespace client

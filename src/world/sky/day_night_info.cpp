/*
 * Shows how long the present day or night still lasts. While enabled, a ticker works out the rest
 * from the server's time and the sky colour, and writes it to the label.
 */
#include "world/sky/day_night_info.h"

#include "core/common_services.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(DayNightInfo)

std::string DayNightInfo::TimeLeft(int serverTime, bool isDay) {
    constexpr int dayMinute = 0, nightMinute = 30, hour = 3600;
    const int next = (isDay ? nightMinute : dayMinute) * 60;
    // By day, 930 s into the hour leaves 1800 - 930 = 870 s, "14:30". By night the next switch is
    // at 0, so adding an hour keeps the difference from going negative: 2700 s in leaves 900.
    const int left = (next - serverTime % hour + hour) % hour;
    return Format("{0:00}:{1:00}", left / 60, left % 60);
}

void DayNightInfo::Enabled() {
    enum { SystemTimestamp = 1 };
    CommonServices::ServerManager().SQuery.SendData(SystemTimestamp, {""});
    clock.Start(SecondTicker::AtOnce, [this] {
        // Read anew at each tick, so that a switch is followed while the text is showing.
        const bool isDay = Player().sceneryData->skyColor == SceneryData::Daytime;
        resetTimeText->SetText(TimeLeft(TimeHelper::GetCurrentServerTimestamp(), isDay));
    });
}

}  // namespace client

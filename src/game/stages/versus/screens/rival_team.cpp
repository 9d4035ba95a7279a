/*
 * Draws a rival's team from one comma-separated text onto a row of icons, and words a length of
 * time for the countdown.
 */
#include "game/stages/versus/screens/rival_team.h"

#include "core/control_bindings.h"
#include "core/time_tools.h"
#include "engine/base/split_reader.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

void ShowRivalTeam(const std::vector<Ref<BeastIcon>>& slots, const std::string& team,
                   const std::function<void(const std::string& petGuid)>& tapped) {
    // The last name counts the values per pet, so slot 2 reads parts 6, 7 and 8.
    enum { Guid, Kind, Power, columns };
    const SplitReader parts(team, ',');
    for (size_t slot = 0; slot < slots.size(); ++slot) {
        auto& icon = *slots[slot];
        const auto& guid = parts.Text(slot * columns + Guid);
        const bool isThere = IsValid(guid);
        // An empty slot takes no taps, nor does a pet when the caller passed no handler.
        icon.button->SwitchOn(isThere && tapped);
        if (!isThere) {
            icon.SetEmpty(false);
            continue;
        }
        icon.SetPetDisplay(parts.Text(slot * columns + Kind));
        icon.ShowPower(parts.Number(slot * columns + Power));
        if (tapped) Extensions::On(*icon.button, [tapped, guid] { tapped(guid); });
    }
}

std::string PeriodText(int64_t seconds) {
    // From one full day up the days alone are shown and the rest is dropped; below that FormatTime
    // words the seconds.
    const int days = TimeHelper::GetTotalDays(int(seconds));
    return Text("PV00020",
                days > 0 ? std::to_string(days) + " " + Text("36") : TimeHelper::FormatTime(int(seconds), false));
}

}  // namespace client

/*
 * Copies out the buffs that still have time left; one with exactly 0 seconds left counts as ended.
 */
#include "meta/inventory/running_buffs.h"

#include "data/state/data_center.h"

namespace client {

std::vector<BuffData> RunningBuffs() {
    std::vector<BuffData> running;
    for (const auto& [id, buff] : Player().buffs)
        if (buff.end.SecondsLeft() > 0) running.push_back(buff);
    return running;
}

}  // namespace client

/*
 * Holds one activity's schedule as a plain row, with times as text and spans as whole numbers,
 * described by RECORD.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// When an activity takes place.
struct activity_data {
    std::string event_episode, start_time, end_time;
    int interval = 0, duration = 0, play_duration = 0;
    std::string argument, empty;

    RECORD(activity_data, event_episode, start_time, end_time, interval, duration, play_duration, argument, empty)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An entry of the activity center. `activity_coefficient` lists values separated by commas. Text ids:
/// `activity_name`, `activity_des`.
struct activity_group {
    std::string activity_id;
    int banner_order = 0, time_left = 0, activity_time = 0;
    std::string activity_name, primary_banner, secondary_banner;
    int des_display = 0;
    std::string activity_des;
    int close_auto = 0;
    std::string navigation, activity_coefficient;

    RECORD(activity_group, activity_id, banner_order, time_left, activity_time, activity_name, primary_banner,
           secondary_banner, des_display, activity_des, close_auto, navigation, activity_coefficient)
};

}  // namespace client

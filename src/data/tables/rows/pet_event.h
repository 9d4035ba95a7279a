#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An event of the training with up to three choices, each with its cost and gains. The events of a `groupid` are
/// drawn by `weight`. Text id: `event_desc`.
struct pet_event {
    int uid = 0;
    std::string groupid;
    int weight = 0;
    std::string event_desc;
    int mobi_1 = 0, mobi_2 = 0, mobi_3 = 0, item_count_1 = 0, item_count_2 = 0, item_count_3 = 0;
    std::string item_id_1, item_id_2, item_id_3, point_1, point_2, point_3, train_count_1, train_count_2, train_count_3,
        time_1, time_2, time_3, action_1, action_2, action_3;

    RECORD(pet_event, uid, groupid, weight, event_desc, mobi_1, item_id_1, item_count_1, point_1, train_count_1, time_1,
           action_1, mobi_2, item_id_2, item_count_2, point_2, train_count_2, time_2, action_2, mobi_3, item_id_3,
           item_count_3, point_3, train_count_3, time_3, action_3)
};

}  // namespace client

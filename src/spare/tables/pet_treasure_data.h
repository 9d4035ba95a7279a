#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Five places with their rewards; the third and fourth are named `rw_4` and `rw_4_1`. No table of it is loaded.
struct pet_treasure_data {
    std::string ptd_id;
    int sbp_1_switch = 0, sbp_2_switch = 0, sbp_3_switch = 0;
    std::string sbp_1_id, sbp_2_id, sbp_3_id, pts_1, pts_2, pts_3, rw_1, rw_2, rw_4;
    int sbp_4_switch = 0;
    std::string sbp_4_id, pts_4, rw_4_1;
    int sbp_5_switch = 0;
    std::string sbp_5_id, pts_5, rw_5;

    RECORD(pet_treasure_data, ptd_id, sbp_1_switch, sbp_1_id, pts_1, rw_1, sbp_2_switch, sbp_2_id, pts_2, rw_2,
           sbp_3_switch, sbp_3_id, pts_3, rw_4, sbp_4_switch, sbp_4_id, pts_4, rw_4_1, sbp_5_switch, sbp_5_id, pts_5,
           rw_5)
};

}  // namespace client

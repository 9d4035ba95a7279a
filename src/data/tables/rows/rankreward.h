/*
 * Holds one ranking's rewards as a flat row in which a band is three fields sharing a two-digit
 * suffix, so band 03 is r_rank_start03, r_rank_end03 and r_reward_id03.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The rewards of a ranking: eight bands from a first to a last rank.
struct rankreward {
    std::string r_id;
    int r_type = 0;
    int r_rank_start01 = 0, r_rank_start02 = 0, r_rank_start03 = 0, r_rank_start04 = 0, r_rank_start05 = 0,
        r_rank_start06 = 0, r_rank_start07 = 0, r_rank_start08 = 0, r_rank_end01 = 0, r_rank_end02 = 0,
        r_rank_end03 = 0, r_rank_end04 = 0, r_rank_end05 = 0, r_rank_end06 = 0, r_rank_end07 = 0, r_rank_end08 = 0;
    std::string r_reward_id01, r_reward_id02, r_reward_id03, r_reward_id04, r_reward_id05, r_reward_id06, r_reward_id07,
        r_reward_id08;

    // Here the fields go band by band, unlike the declarations, which group them by kind: band n
    // takes places 3n to 3n + 2, so band 8 takes 24 to 26.
    RECORD(rankreward, r_id, r_type, r_rank_start01, r_rank_end01, r_reward_id01, r_rank_start02, r_rank_end02,
           r_reward_id02, r_rank_start03, r_rank_end03, r_reward_id03, r_rank_start04, r_rank_end04, r_reward_id04,
           r_rank_start05, r_rank_end05, r_reward_id05, r_rank_start06, r_rank_end06, r_reward_id06, r_rank_start07,
           r_rank_end07, r_reward_id07, r_rank_start08, r_rank_end08, r_reward_id08)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A medal that pets of one kind can win. Text id: `qq_id`.
struct book_pet_medal {
    std::string id;
    int sn = 0, medal_id = 0;
    std::string pt_ID, qq_id;
    int medal_weight = 0;
    int attr_1 = 0, attr_2 = 0, attr_3 = 0, attr_4 = 0, attr_5 = 0, attr_6 = 0;
    std::string medal_icon, rw_id, medal_source;
    int book_turn = 0;

    RECORD(book_pet_medal, id, sn, medal_id, pt_ID, qq_id, medal_weight, attr_1, attr_2, attr_3, attr_4, attr_5, attr_6,
           medal_icon, rw_id, medal_source, book_turn)
};

}  // namespace client

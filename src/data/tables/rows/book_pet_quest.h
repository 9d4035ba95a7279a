#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Something to find out about a pet for the bestiary.
struct book_pet_quest {
    int groupid = 0, type = 0;
    std::string type_detail, pet_quest_desc, reward;

    RECORD(book_pet_quest, groupid, type, type_detail, pet_quest_desc, reward)
};

}  // namespace client

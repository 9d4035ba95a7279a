#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A treasure's page in the bestiary.
struct book_treasure {
    int sn = 0;
    std::string pt_ID;
    int book_turn = 0;

    RECORD(book_treasure, sn, pt_ID, book_turn)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A pet's page in the bestiary.
struct book_pet {
    int sn = 0;
    std::string pt_ID, pt_icon, pet_tachie;
    int book_turn = 0;

    RECORD(book_pet, sn, pt_ID, pt_icon, pet_tachie, book_turn)
};

}  // namespace client

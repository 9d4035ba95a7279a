#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Clothes that belong together and what wearing them gives. Text id: `avatar_name`.
struct avatar_effect {
    std::string id, group_id, avatar_id_male, avatar_id_female, avatar_name, attr_1, attr_2, attr_3;
    int book_turn = 0;

    RECORD(avatar_effect, id, group_id, avatar_id_male, avatar_id_female, avatar_name, attr_1, attr_2, attr_3,
           book_turn)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A pack that opens once `last_pack` is bought. Text id: `name`.
struct chain_pack {
    int num = 0, last_pack = 0, price = 0;
    std::string name;
    std::string IT_id_01, IT_id_02, IT_id_03, IT_id_04;
    int IT_num_01 = 0, IT_num_02 = 0, IT_num_03 = 0, IT_num_04 = 0;

    RECORD(chain_pack, num, last_pack, price, name, IT_id_01, IT_num_01, IT_id_02, IT_num_02, IT_id_03, IT_num_03,
           IT_id_04, IT_num_04)
};

}  // namespace client

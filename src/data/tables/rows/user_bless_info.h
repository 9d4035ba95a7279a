#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A blessing on one of its levels. Text ids: `bl_name_qq`, `QQID_01`, `QQID_02`.
struct user_bless_info {
    std::string id, uid;
    int bl_level = 0;
    std::string bl_name, bl_name_qq;
    int bl_element = 0;
    std::string bl_icon, QQID_01, QQID_02;
    int bl_point = 0;
    std::string coefficient;

    RECORD(user_bless_info, id, uid, bl_level, bl_name, bl_name_qq, bl_element, bl_icon, QQID_01, QQID_02, bl_point,
           coefficient)
};

}  // namespace client

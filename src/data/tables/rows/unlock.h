#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A feature of the game, how it opens, and the screens it belongs to.
struct unlock {
    std::string unlock_sys_id, unlock_type, unlock_function_01, unlock_icon, unlock_title, unlock_des, course_tip,
        sys_SRC, UI_Entrance, UI_Open;
    int UI_NoticeCondition = 0;

    RECORD(unlock, unlock_sys_id, unlock_type, unlock_function_01, unlock_icon, unlock_title, unlock_des, course_tip,
           sys_SRC, UI_Entrance, UI_Open, UI_NoticeCondition)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The picture and the music of the login screen.
struct login_background {
    std::string login_bg_id, login_bgm_id;

    RECORD(login_background, login_bg_id, login_bgm_id)
};

}  // namespace client

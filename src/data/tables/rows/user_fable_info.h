#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A fable book on one of its levels. Text ids: `fb_qq`, `fb_text`.
struct user_fable_info {
    std::string id, uid;
    int fb_lv = 0;
    std::string fb_qq, fb_icon;
    int fb_type = 0;
    std::string fb_text;
    std::string fb_tag_icon_01, fb_tag_icon_02, fb_tag_icon_03, fb_tag_qq_01, fb_tag_qq_02, fb_tag_qq_03;
    int fb_point = 0;

    RECORD(user_fable_info, id, uid, fb_lv, fb_qq, fb_icon, fb_type, fb_text, fb_tag_icon_01, fb_tag_qq_01,
           fb_tag_icon_02, fb_tag_qq_02, fb_tag_icon_03, fb_tag_qq_03, fb_point)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A hair style for new characters of one gender and race, in three colours.
struct new_char_hair {
    std::string hair_style;
    int gender = 0, race = 0;
    std::string de_hair_icon_1, de_hair_icon_2, de_hair_icon_3, de_hair_aid_1, de_hair_aid_2, de_hair_aid_3,
        de_hair_color_1, de_hair_color_2, de_hair_color_3;

    RECORD(new_char_hair, hair_style, gender, race, de_hair_icon_1, de_hair_aid_1, de_hair_color_1, de_hair_icon_2,
           de_hair_aid_2, de_hair_color_2, de_hair_icon_3, de_hair_aid_3, de_hair_color_3)
};

}  // namespace client

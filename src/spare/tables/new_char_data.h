/*
 * Describes one starting hair style as a flat record, with three numbered sets of hair fields and
 * thirty item slots held as text.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A hair style for new characters with what they wear. No table of it is loaded.
struct new_char_data {
    std::string hair_style;
    int gender = 0, race = 0;
    // Grouped by kind; the number at the end ties the icon, aid and colour of one set together.
    std::string de_hair_icon_1, de_hair_icon_2, de_hair_icon_3, de_hair_aid_1, de_hair_aid_2, de_hair_aid_3,
        de_hair_color_1, de_hair_color_2, de_hair_color_3;
    // Separate members rather than a list, so each slot has a field name of its own, with two
    // digits from 01 to 30.
    std::string avatar_item_01, avatar_item_02, avatar_item_03, avatar_item_04, avatar_item_05, avatar_item_06,
        avatar_item_07, avatar_item_08, avatar_item_09, avatar_item_10, avatar_item_11, avatar_item_12, avatar_item_13,
        avatar_item_14, avatar_item_15, avatar_item_16, avatar_item_17, avatar_item_18, avatar_item_19, avatar_item_20,
        avatar_item_21, avatar_item_22, avatar_item_23, avatar_item_24, avatar_item_25, avatar_item_26, avatar_item_27,
        avatar_item_28, avatar_item_29, avatar_item_30;

    // The order differs from the declaration: icon, aid and colour of set 1 come before those of
    // set 2. A member added above has to be named here too, or code that walks the described
    // fields will not meet it.
    RECORD(new_char_data, hair_style, gender, race, de_hair_icon_1, de_hair_aid_1, de_hair_color_1, de_hair_icon_2,
           de_hair_aid_2, de_hair_color_2, de_hair_icon_3, de_hair_aid_3, de_hair_color_3, avatar_item_01,
           avatar_item_02, avatar_item_03, avatar_item_04, avatar_item_05, avatar_item_06, avatar_item_07,
           avatar_item_08, avatar_item_09, avatar_item_10, avatar_item_11, avatar_item_12, avatar_item_13,
           avatar_item_14, avatar_item_15, avatar_item_16, avatar_item_17, avatar_item_18, avatar_item_19,
           avatar_item_20, avatar_item_21, avatar_item_22, avatar_item_23, avatar_item_24, avatar_item_25,
           avatar_item_26, avatar_item_27, avatar_item_28, avatar_item_29, avatar_item_30)
};

}  // namespace client

#pragma once

#include <string>

#include "engine/base/describe.h"

/// Rows that only `GameData::Table` knows.
namespace client::GameData {

/// Which avatar tables there are.
struct KeyTable {
    std::string avatar_hat_data, avatar_hair_data, avatar_face_decor_data, avatar_suit_data, avatar_back_decor_data,
        avatar_weapon_data, avatar_mob_weapon_data, avatar_mob_armour_data, avatar_define_data;

    RECORD(KeyTable, avatar_hat_data, avatar_hair_data, avatar_face_decor_data, avatar_suit_data,
           avatar_back_decor_data, avatar_weapon_data, avatar_mob_weapon_data, avatar_mob_armour_data,
           avatar_define_data)
};

/// A text in three languages.
struct Language {
    int ID = 0;
    std::string LanguageID, ZHTW, EN, ZHCN;

    RECORD(Language, ID, LanguageID, ZHTW, EN, ZHCN)
};

/// A text that is needed before the language table is there.
struct Pre_QQ {
    std::string preQQ_ID, QQ_MSG, US, UseSys1, FunHelp;

    RECORD(Pre_QQ, preQQ_ID, QQ_MSG, US, UseSys1, FunHelp)
};

}  // namespace client::GameData

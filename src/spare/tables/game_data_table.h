#pragma once

#include <string_view>
#include <vector>

#include "data/tables/rows/boss_base.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/qq_data.h"
#include "spare/tables/game_data.h"

namespace client::GameData {

/// Lists of rows that were loaded from documents which hold a table column by column.
struct Table {
    static inline std::vector<client::boss_base> boss_base;
    static inline std::vector<client::item_data> item_data;
    static inline std::vector<client::mob_base> mob_base;
    static inline std::vector<client::npc_data> npc_data;
    static inline std::vector<client::pet_base> pet_base;
    static inline std::vector<GameData::Pre_QQ> Pre_QQ;
    static inline std::vector<client::qq_data> qq_data;

    /// Replaces the list of the document's type: {"Type": "pet_base", "Fields": {"name": {"Values": [...]}, ...}}.
    /// Raises for an unknown type, a missing column or a value that does not fit.
    static void Load(std::string_view data);
};

}  // namespace client::GameData

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/tables/rows/effect_info.h"
#include "data/tables/table_row.h"

namespace client {

/// How a buff or debuff looks at a level. Without a row in the tables it shows nothing.
class FightBufferData {
 public:
    FightBufferData() = default;
    FightBufferData(const std::string& id, int level);

    explicit operator bool() const { return bool(row); }
    const std::string& Id() const { return row->effect_id; }
    /// Name and Description are text ids.
    const std::string& Name() const { return name; }
    std::string Description() const { return name + "_DESC"; }
    /// As many as the text ids of what it calls out.
    std::vector<std::string> Icons() const;
    std::vector<std::string> TextKeys() const;
    std::string IconKey(size_t index) const { return "FightIcon/" + Icons().at(index) + ".png"; }

    static constexpr int treasureSource = 3;
    /// 1 to 4: where it comes from; 0 for what no list shows.
    int Source() const { return row->effect_area; }
    bool CanAddShow() const { return row->show_timing_add != 0; }
    bool CanTriggerShow() const { return row->work_timing_add != 0; }
    /// What the description of a treasure's buff tells.
    const std::optional<float>& Value() const { return value; }

 private:
    TableRow<effect_info> row;
    std::string name;
    std::optional<float> value;
};

/// A buff or debuff on a fighter.
struct FightBuffer {
    enum Type { Buff = 1, Debuff = 2, LastingDebuff = 3 };

    FightBufferData data;
    int count = 0;
    int round = 0;  ///< how many are left; 0 for one that stays
    int type = 0;   ///< Type, or something else
};

}  // namespace client

#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/anim_state_clip.h"
#include "data/tables/rows/avatar_define_data.h"
#include "data/tables/rows/firstname_data.h"
#include "data/tables/rows/guild_icon_data.h"
#include "data/tables/rows/lastname_data.h"
#include "data/tables/rows/new_char_hair.h"

// Tables of avatars, names and looks.
namespace client {

enum class GuildIconEntryType { Icon = 1, Frame = 2 };

/// The clips of the two bodies' animation states, under the name of each body's controller.
class animStateClipMgr {
 public:
    explicit animStateClipMgr(IDataManagerListener* listener);
    ~animStateClipMgr() { current = nullptr; }

    /// Empty when there is none.
    std::string GetClipName(const std::string& controllerName, const std::string& stateName) const;

    static inline animStateClipMgr* current = nullptr;

 private:
    void Fill(std::string_view json);

    static constexpr std::array<std::string_view, 2> controllers = {"HB_Controller", "HG_Controller"};
    std::map<std::string, std::map<std::string, animStateClip>> clips;
};

class avatar_define_dataMgr : public KeyedTable<&avatar_define_data::slot_id> {
 public:
    using KeyedTable::KeyedTable;

    /// Raises for a slot that is not in the table.
    const std::vector<std::string>& GetSlotsName(int slot_id) const;
};

class firstname_dataMgr : public KeyedTable<&firstname_data::FN_ID> {
 public:
    using KeyedTable::KeyedTable;

    /// Raises when the table is empty.
    const std::string& GetRandomName() const;
};

class lastname_dataMgr : public KeyedTable<&lastname_data::LN_ID> {
 public:
    using KeyedTable::KeyedTable;

    /// Raises when no name has that length.
    const std::string& GetRandomName(int nameLen) const;
};

class new_char_dataMgr : public KeyedTable<&new_char_hair::hair_style> {
 public:
    using KeyedTable::KeyedTable;

    std::vector<const new_char_hair*> GetHairByRaceAndGender(int race, int genderType) const;
};

class guild_icon_dataMgr : public KeyedTable<&guild_icon_data::guild_id> {
 public:
    using KeyedTable::KeyedTable;

    /// False for an id that has no row of that type; `data` is null then.
    bool TryGetData(int id, GuildIconEntryType entryType, const guild_icon_data*& data) const;
    std::vector<const guild_icon_data*> GetListByType(GuildIconEntryType entryType) const;
};

}  // namespace client

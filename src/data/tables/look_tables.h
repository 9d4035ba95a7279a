#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/anim_state_clip.h"
#include "data/tables/rows/avatar_back_decor_data.h"
#include "data/tables/rows/avatar_data.h"
#include "data/tables/rows/avatar_define_data.h"
#include "data/tables/rows/avatar_ear_data.h"
#include "data/tables/rows/avatar_effect.h"
#include "data/tables/rows/avatar_face_decor_data.h"
#include "data/tables/rows/avatar_facial_expression_data.h"
#include "data/tables/rows/avatar_floating_part_data.h"
#include "data/tables/rows/avatar_hair_data.h"
#include "data/tables/rows/avatar_hat_data.h"
#include "data/tables/rows/avatar_l_handobject_data.h"
#include "data/tables/rows/avatar_r_handobject_data.h"
#include "data/tables/rows/avatar_suit_data.h"
#include "data/tables/rows/firstname_data.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/guild_icon_data.h"
#include "data/tables/rows/lastname_data.h"
#include "data/tables/rows/login_background.h"
#include "data/tables/rows/new_char_hair.h"
#include "data/tables/rows/picture_data.h"
#include "data/tables/rows/sticker_group_data.h"
#include "data/tables/rows/title_data.h"

// Tables of avatars, names and looks.
namespace client {

enum class GuildIconEntryType { Icon = 1, Frame = 2 };

/// The clips of the two bodies' animation states: one row per body, under the name of its controller.
class animStateClipMgr {
 public:
    explicit animStateClipMgr(IDataManagerListener* listener);

    /// Empty when there is none.
    std::string GetClipName(const std::string& controllerName, const std::string& stateName) const;

 private:
    void Fill(std::string_view json);

    static constexpr std::array<std::string_view, 2> controllers = {"HB_Controller", "HG_Controller"};
    std::map<std::string, std::map<std::string, animStateClip>> clips;
};

class avatar_back_decor_dataMgr : public KeyedTable<&avatar_back_decor_data::bd_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_dataMgr : public KeyedTable<&avatar_data::id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_define_dataMgr : public KeyedTable<&avatar_define_data::slot_id> {
 public:
    using KeyedTable::KeyedTable;

    /// Raises for a slot that is not in the table.
    const std::vector<std::string>& GetSlotsName(int slot_id) const;
};

class avatar_face_decor_dataMgr : public KeyedTable<&avatar_face_decor_data::fd_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_floating_part_dataMgr : public KeyedTable<&avatar_floating_part_data::fl_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_hair_dataMgr : public KeyedTable<&avatar_hair_data::hair_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_hat_dataMgr : public KeyedTable<&avatar_hat_data::hat_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_L_handobject_dataMgr : public KeyedTable<&avatar_L_handobject_data::lh_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_R_handobject_dataMgr : public KeyedTable<&avatar_R_handobject_data::rh_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_suit_dataMgr : public KeyedTable<&avatar_suit_data::su_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_facial_expression_dataMgr : public KeyedTable<&avatar_facial_expression_data::fd_id> {
 public:
    using KeyedTable::KeyedTable;
};

class avatar_ear_dataMgr : public KeyedTable<&avatar_ear_data::ep_id> {
 public:
    using KeyedTable::KeyedTable;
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

class title_dataMgr : public KeyedTable<&title_data::title_data_id> {
 public:
    using KeyedTable::KeyedTable;
};

class picture_dataMgr : public KeyedTable<&picture_data::picture_id> {
 public:
    using KeyedTable::KeyedTable;
};

class frame_dataMgr : public KeyedTable<&frame_data::frame_id> {
 public:
    using KeyedTable::KeyedTable;
};

class guild_icon_dataMgr : public KeyedTable<&guild_icon_data::guild_id> {
 public:
    using KeyedTable::KeyedTable;

    /// False for an id that has no row of that type; `data` is null then.
    bool TryGetData(int id, GuildIconEntryType entryType, const guild_icon_data*& data) const;
    std::vector<const guild_icon_data*> GetListByType(GuildIconEntryType entryType) const;
};

class avatar_effect_dataMgr : public KeyedTable<&avatar_effect::group_id> {
 public:
    using KeyedTable::KeyedTable;
};

class sticker_group_dataMgr : public KeyedTable<&sticker_group_data::sticker_group_id> {
 public:
    using KeyedTable::KeyedTable;
};

class login_background_dataMgr : public KeyedTable<&login_background::login_bg_id> {
 public:
    using KeyedTable::KeyedTable;
};

}  // namespace client

#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/activity_data.h"
#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/dialogue_data.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/rows/dialogue_txt_data.h"
#include "data/tables/rows/interaction.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/rows/quest_data.h"
#include "data/tables/rows/quest_plot.h"
#include "data/tables/rows/quiz_bank.h"
#include "data/tables/rows/unlock.h"
#include "data/tables/rows/video_data.h"

// Tables of quests, dialogue and activities.
namespace client {

class dialogue_data_dataMgr : public KeyedTable<&dialogue_data::dialog_group_id> {
 public:
    using KeyedTable::KeyedTable;
};

class dialogue_txt_data_dataMgr : public KeyedTable<&dialogue_txt_data::txt_id> {
 public:
    using KeyedTable::KeyedTable;
};

class dialogue_event_data_dataMgr : public KeyedTable<&dialogue_event_data::event_id> {
 public:
    using KeyedTable::KeyedTable;
};

class dialogue_squareMgr : public KeyedTable<&dialogue_square::txt_id> {
 public:
    using KeyedTable::KeyedTable;
};

class activity_group_dataMgr : public KeyedTable<&activity_group::activity_id> {
 public:
    using KeyedTable::KeyedTable;
};

class ActivityDataManager : public KeyedTable<&activity_data::event_episode> {
 public:
    using KeyedTable::KeyedTable;
};

class quest_dataMgr : public KeyedTable<&quest_data::quest_id> {
 public:
    using KeyedTable::KeyedTable;

    std::vector<const quest_data*> GetQuestDataByGroup(int id) const;
};

class npc_dataMgr : public KeyedTable<&npc_data::npc_id> {
 public:
    using KeyedTable::KeyedTable;
};

class InteractionManager : public KeyedTable<&interaction::interact_num> {
 public:
    using KeyedTable::KeyedTable;
};

class unlock_dataMgr : public KeyedTable<&unlock::unlock_sys_id> {
 public:
    using KeyedTable::KeyedTable;
};

class video_dataMgr : public KeyedTable<&video_data::video_id> {
 public:
    using KeyedTable::KeyedTable;
};

class QuizBankManager : public KeyedTable<&quiz_bank::qz_num> {
 public:
    using KeyedTable::KeyedTable;
};

class quest_plot_dataMgr : public KeyedTable<&quest_plot::plot_id> {
 public:
    using KeyedTable::KeyedTable;
};

}  // namespace client

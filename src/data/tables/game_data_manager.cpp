/*
 * Builds the game's tables and fills them one after another from JSON assets. Initialize
 * constructs the tables, and their constructors hand back a read task through RegisterReadTask;
 * ReadData then runs those tasks in order, and each one passes its text through
 * LoadAddressableData to the table's own parser. A table that fails is logged and skipped, so the
 * reading still reaches its end and sets doneInitialize. When the assets' edition has changed
 * since the last reading, ReadData builds a new set of tables and keeps the old set alive beside
 * it.
 */
#include "data/tables/game_data_manager.h"

#include "core/colorize.h"
#include "core/common_services.h"
#include "core/subscriptions.h"
#include "data/tables/creature_tables.h"
#include "data/tables/item_tables.h"
#include "data/tables/look_tables.h"
#include "data/tables/rows/ability_born.h"
#include "data/tables/rows/ability_nur.h"
#include "data/tables/rows/activity_data.h"
#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/area_base.h"
#include "data/tables/rows/avatar_back_decor_data.h"
#include "data/tables/rows/avatar_data.h"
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
#include "data/tables/rows/battle_pass.h"
#include "data/tables/rows/battlefield_data.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/book_pet.h"
#include "data/tables/rows/book_pet_medal.h"
#include "data/tables/rows/book_treasure.h"
#include "data/tables/rows/boss_base.h"
#include "data/tables/rows/buff_base.h"
#include "data/tables/rows/chain_pack.h"
#include "data/tables/rows/chat_frame_data.h"
#include "data/tables/rows/command_skill.h"
#include "data/tables/rows/daily_punch.h"
#include "data/tables/rows/dialogue_data.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/rows/dialogue_txt_data.h"
#include "data/tables/rows/draw_rates.h"
#include "data/tables/rows/drop_data.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/rows/effect_info.h"
#include "data/tables/rows/egg_care_list.h"
#include "data/tables/rows/egg_hatch_data.h"
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/rows/equip_upgrade.h"
#include "data/tables/rows/event_mating.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/gacha_bonus.h"
#include "data/tables/rows/idle_income_data.h"
#include "data/tables/rows/idle_income_type.h"
#include "data/tables/rows/illegalword_data.h"
#include "data/tables/rows/incubate_slot.h"
#include "data/tables/rows/interaction.h"
#include "data/tables/rows/label_data.h"
#include "data/tables/rows/login_background.h"
#include "data/tables/rows/mall_data.h"
#include "data/tables/rows/mating_probability.h"
#include "data/tables/rows/mating_slot.h"
#include "data/tables/rows/melee_buff.h"
#include "data/tables/rows/melee_preference_info.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/rows/nur_lv_data.h"
#include "data/tables/rows/order_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_battle_test.h"
#include "data/tables/rows/pet_common_event.h"
#include "data/tables/rows/pet_event.h"
#include "data/tables/rows/pet_feed_event.h"
#include "data/tables/rows/pet_intimacy.h"
#include "data/tables/rows/pet_option_event.h"
#include "data/tables/rows/pet_skill_pool.h"
#include "data/tables/rows/pet_tag.h"
#include "data/tables/rows/pet_upgrade.h"
#include "data/tables/rows/picture_data.h"
#include "data/tables/rows/product_data.h"
#include "data/tables/rows/quiz_bank.h"
#include "data/tables/rows/rankreward.h"
#include "data/tables/rows/reward_data.h"
#include "data/tables/rows/shop_data.h"
#include "data/tables/rows/skill_active_info.h"
#include "data/tables/rows/stage_challenge.h"
#include "data/tables/rows/stage_effect.h"
#include "data/tables/rows/sticker_group_data.h"
#include "data/tables/rows/store_data.h"
#include "data/tables/rows/title_data.h"
#include "data/tables/rows/training_restrict.h"
#include "data/tables/rows/unlock.h"
#include "data/tables/rows/user_bless_info.h"
#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/rows/user_fable_info.h"
#include "data/tables/rows/user_level_exp.h"
#include "data/tables/rows/user_model_data.h"
#include "data/tables/rows/video_data.h"
#include "data/tables/rows/wishing_group_data.h"
#include "data/tables/rows/wishing_pool_data.h"
#include "data/tables/story_tables.h"
#include "data/tables/training_tables.h"
#include "data/tables/world_tables.h"
#include "engine/asset/assets.h"

namespace client {

namespace {
/// Rows are asked for so often that the way over the services would show.
GameDataManager* made = nullptr;
}  // namespace

GameDataManager& Tables() {
    // The constructor sets the pointer and the destructor clears it, so a call outside that span
    // goes to the services and never to a destroyed object.
    return made ? *made : ServiceInstance::Default().GetService<GameDataManager>();
}

GameDataManager::GameDataManager() {
    made = this;
}
GameDataManager::~GameDataManager() {
    made = nullptr;
}

void MakeTables() {
    Tables();
}

template <class Manager, class... Values>
void GameDataManager::Make(Values... values) {
    // Passing `this` as the listener lets the table's constructor append its read task, so the
    // order of the Make calls is the order of loading. The shared_ptr<void> still destroys the
    // table as its real type, which is why tables without a common base fit into one list.
    managers.push_back(std::make_shared<Manager>(this, values...));
}

void GameDataManager::Initialize() {
    LogIn(Colorize::Green, "初始化 - GameDataManager");
    // Old tables go before new ones are made: ~animStateClipMgr sets its static `current` to null,
    // which would otherwise wipe out the pointer that the new one has just set. The tasks hold
    // bare pointers to their tables, so both lists are emptied together.
    managers.clear();
    readTask.clear();
    // The order in which they load.
    Make<KeyedTable<&dialogue_data::dialog_group_id>>();
    Make<KeyedTable<&dialogue_txt_data::txt_id>>();
    Make<KeyedTable<&dialogue_event_data::event_id>>();
    Make<KeyedTable<&dialogue_square::txt_id>>();
    // A table with queries of its own, like this one, has a class derived from KeyedTable; a plain
    // table only needs its key field named.
    Make<ItemDataManager>();
    Make<KeyedTable<&chain_pack::num>>();
    Make<KeyedTable<&activity_group::activity_id>>();
    Make<KeyedTable<&activity_data::event_episode>>();
    Make<animStateClipMgr>();
    Make<ArgsManager>();
    Make<KeyedTable<&avatar_back_decor_data::bd_id>>();
    Make<KeyedTable<&avatar_data::id>>();
    Make<avatar_define_dataMgr>();
    Make<KeyedTable<&avatar_face_decor_data::fd_id>>();
    Make<KeyedTable<&avatar_floating_part_data::fl_id>>();
    Make<KeyedTable<&avatar_hair_data::hair_id>>();
    Make<KeyedTable<&avatar_hat_data::hat_id>>();
    Make<KeyedTable<&avatar_L_handobject_data::lh_id>>();
    Make<KeyedTable<&avatar_R_handobject_data::rh_id>>();
    Make<KeyedTable<&avatar_suit_data::su_id>>();
    Make<KeyedTable<&avatar_facial_expression_data::fd_id>>();
    Make<KeyedTable<&avatar_ear_data::ep_id>>();
    Make<KeyedTable<&drop_data::drop_id>>();
    Make<KeyedTable<&drop_group_data::drop_group_id>>();
    Make<firstname_dataMgr>();
    Make<lastname_dataMgr>();
    Make<new_char_dataMgr>();
    Make<EpisodeDataManager>();
    Make<StageDataManager>();
    Make<KeyedTable<&stage_effect::stage_effect_id>>();
    Make<KeyedTable<&stage_challenge::challenge_id>>();
    Make<KeyedTable<&beast_base::bt_ID>>();
    Make<KeyedTable<&pet_base::pt_ID>>();
    Make<KeyedTable<&mob_base::mo_ID>>();
    Make<KeyedTable<&boss_base::bo_ID>>();
    Make<KeyedTable<&pet_event::uid>>();
    // One id has a row for each star here, so the key joins both. Ids must not run into the
    // number: "A1" with 12 and "A11" with 2 both give "A112", and the later row would replace the
    // earlier.
    Make<LeveledTable<&pet_upgrade::id, &pet_upgrade::target_star>>();
    Make<KeyedTable<&pet_intimacy::level>>();
    Make<KeyedTable<&pet_battle_test::uid>>();
    Make<KeyedTable<&pet_common_event::uid>>();
    Make<KeyedTable<&pet_feed_event::uid>>();
    Make<KeyedTable<&pet_option_event::uid>>();
    Make<KeyedTable<&training_restrict::uid>>();
    Make<KeyedTable<&product_data::product_id>>();
    Make<quest_dataMgr>();
    Make<KeyedTable<&reward_data::reward_id>>();
    Make<KeyedTable<&title_data::title_data_id>>();
    Make<KeyedTable<&user_model_data::id>>();
    Make<KeyedTable<&picture_data::picture_id>>();
    Make<KeyedTable<&frame_data::frame_id>>();
    Make<KeyedTable<&chat_frame_data::chat_frame_id>>();
    Make<KeyedTable<&label_data::label_id>>();
    Make<guild_icon_dataMgr>();
    Make<KeyedTable<&draw_rates::drop_id>>();
    Make<KeyedTable<&egg_zone_base::zone_id>>();
    Make<LeveledTable<&battlefield_data::battle_ground_id, &battlefield_data::battle_wave>>();
    Make<KeyedTable<&Incubate_slot::number>>();
    Make<SkillBaseActiveManager>();
    Make<KeyedTable<&skill_active_info::skill_id>>();
    Make<KeyedTable<&pet_skill_pool::skillpool_id>>();
    Make<KeyedTable<&effect_info::effect_id>>();
    Make<KeyedTable<&command_skill::skill_id>>();
    Make<LeveledTable<&ability_born::bornAbility_id, &ability_born::bornAbility_level>>();
    Make<KeyedTable<&ability_nur::na_id>>();
    Make<KeyedTable<&nur_lv_data::effect_id>>();
    Make<LeveledTable<&equip_upgrade::upgrade_group, &equip_upgrade::upgrade_level>>();
    Make<KeyedTable<&egg_hatch_data::egg_item_id>>();
    Make<KeyedTable<&egg_care_list::care_id>>();
    Make<KeyedTable<&pet_tag::number>>();
    Make<KeyedTable<&npc_data::npc_id>>();
    Make<KeyedTable<&book_pet::sn>>();
    Make<KeyedTable<&book_pet_medal::id>>();
    Make<book_pet_quest_dataMgr>();
    Make<KeyedTable<&book_treasure::sn>>();
    Make<KeyedTable<&avatar_effect::group_id>>();
    Make<KeyedTable<&buff_base::buff_id>>();
    Make<KeyedTable<&idle_income_data::episode_id>>();
    Make<KeyedTable<&idle_income_type::race_rank>>();
    Make<KeyedTable<&mating_slot::mat_number>>();
    Make<KeyedTable<&mating_probability::uid>>();
    Make<KeyedTable<&illegalword_data::IW_ID>>();
    Make<KeyedTable<&store_data::shop_group>>();
    Make<KeyedTable<&shop_data::item_sno>>();
    Make<KeyedTable<&sticker_group_data::sticker_group_id>>();
    Make<KeyedTable<&login_background::login_bg_id>>();
    Make<KeyedTable<&area_base::area_id>>();
    Make<KeyedTable<&rankreward::r_id>>();
    Make<KeyedTable<&mall_data::uid>>();
    Make<mating_groupMgr>();
    Make<KeyedTable<&daily_punch::days>>();
    Make<WeatherInfoManager>();
    Make<KeyedTable<&interaction::interact_num>>();
    Make<KeyedTable<&battle_pass::bp_id>>();
    Make<KeyedTable<&unlock::unlock_sys_id>>();
    Make<KeyedTable<&video_data::video_id>>();
    Make<KeyedTable<&melee_preference_info::ELM_NONE>>();
    Make<KeyedTable<&melee_buff::index>>();
    Make<KeyedTable<&wishing_group_data::wish_num>>();
    Make<KeyedTable<&wishing_pool_data::EVENT_id>>();
    Make<KeyedTable<&gacha_bonus::bonus_id>>();
    Make<KeyedTable<&quiz_bank::qz_num>>();
    Make<KeyedTable<&order_data::id>>();
    Make<KeyedTable<&user_fable_info::id>>();
    Make<KeyedTable<&user_bless_info::id>>();
    Make<KeyedTable<&user_fable_detail::uid>>();
    Make<KeyedTable<&user_level_exp::player_lv>>();
    // The file is named in lower case, unlike the row type, so the name is given. The read task
    // keeps only a string_view of it, which a literal outlives.
    Make<KeyedTable<&EVENT_mating::num>>("event_mating");
}

Task<> GameDataManager::ReadData(Progress progress) {
    // A second caller gets the task already under way; its own progress callback is dropped.
    if (!reading.IsDone()) return reading;
    // Before the first reading doneInitialize is false, so the tables that Initialize made are
    // used as they are, whatever the edition. With the edition unchanged after a reading, readTask
    // is empty and the new task ends without loading anything or reporting progress.
    if (doneInitialize && edition != Assets::Edition()) {
        // This must come before Initialize, which clears managers: rows are handed out as plain
        // pointers into the tables and would dangle if these were destroyed.
        former.insert(former.end(), managers.begin(), managers.end());
        // From here until the new tables are filled, DoneInitialize answers false.
        doneInitialize = false;
        Initialize();
    }
    // Noted before the reading starts, so that an update in the middle isn't missed: begun at
    // edition 3 with 4 arriving meanwhile, the next ReadData after it compares 3 with 4 and reads
    // again.
    edition = Assets::Edition();
    return reading = ReadTables(std::move(progress));
}

Task<> GameDataManager::ReadTables(Progress progress) {
    // The coroutine is suspended between tables. An index stays valid if a task is registered
    // meanwhile, and that task is then run too; an iterator could be invalidated.
    for (size_t i = 0; i < readTask.size(); ++i) {
        co_await readTask[i]();
        // Counts tables that were tried, failed ones included: three tasks report 1, 2 and 3 of 3.
        if (progress) progress(static_cast<int>(i) + 1, static_cast<int>(readTask.size()));
    }
    // Emptied so that a further ReadData for the same edition doesn't fill the tables again.
    readTask.clear();
    doneInitialize = true;
}

Task<> GameDataManager::LoadAddressableData(std::string addressableName, TextCallback callBack) {
    constexpr int mostFailures = 4;
    const std::string name = addressableName + ".json";
    Log::Info("<color=#05ff05ff>[開始讀取 Addressable]</color>\n {}", addressableName);
    auto text = co_await Assets::Load<TextAsset>(name);
    // The count carries over from table to table. Starting from 0, a table gets four loads: the
    // failures raise it to 1, 2 and 3, each followed by a new try, and the fourth ends the loop.
    // The next table starts at 4, so its first failure makes 5 and it gets no second try. With the
    // assets out of reach, the remaining tables thus cost one load each.
    while (!text && ++readAddressableError < mostFailures) {
        co_await Assets::GetCatalog().CleanCache();
        text = co_await Assets::Load<TextAsset>(name);
    }
    // The callback isn't called, so the table has no rows and its Initialize doesn't run either.
    // Returning normally lets ReadTables go on to the next table.
    if (!text) {
        LogIn(Colorize::Red, "讀取 {} 失敗", addressableName);
        co_return;
    }
    Log::Info("<color=#05ff05ff>[讀取 Addressable]</color>\n {} 成功", addressableName);
    // One successful load gives the following tables their full number of tries again. Reset
    // before the parsing, as the count is about loading and not about bad content.
    readAddressableError = 0;
    // DataManager::Fill catches errors in the records itself; what arrives here comes from
    // elsewhere, such as a table's Initialize or animStateClipMgr::Fill. Let through, it would
    // skip the release below and end ReadTables before doneInitialize is set.
    try {
        callBack(text->text);
    } catch (const std::exception& error) {
        Log::Error("{} - {}", addressableName, error.what());
    }
    // Only after the callback, which reads the text through a string_view; a table has to copy
    // what it keeps.
    Assets::Release(text);
}

// ReadData doesn't touch the loading bar itself and reports only through its callback, so the bar
// is put to zero separately.
void GameDataManager::InitProgress() {
    Notify(NotifyKey::SET_LOADING_BAR, 0.0f);
}

}  // namespace client

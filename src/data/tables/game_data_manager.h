#pragma once

#include <memory>

#include "core/service.h"
#include "data/tables/data_manager.h"

namespace client {

class dialogue_data_dataMgr;
class dialogue_txt_data_dataMgr;
class dialogue_event_data_dataMgr;
class dialogue_squareMgr;
class ItemDataManager;
class ChainPackManager;
class activity_group_dataMgr;
class ActivityDataManager;
class animStateClipMgr;
class ArgsManager;
class avatar_back_decor_dataMgr;
class avatar_dataMgr;
class avatar_define_dataMgr;
class avatar_face_decor_dataMgr;
class avatar_floating_part_dataMgr;
class avatar_hair_dataMgr;
class avatar_hat_dataMgr;
class avatar_L_handobject_dataMgr;
class avatar_R_handobject_dataMgr;
class avatar_suit_dataMgr;
class avatar_facial_expression_dataMgr;
class avatar_ear_dataMgr;
class DropDataManager;
class DropGroupDataManager;
class firstname_dataMgr;
class lastname_dataMgr;
class new_char_dataMgr;
class EpisodeDataManager;
class StageDataManager;
class StageEffectManager;
class StageChallengeManager;
class BeastBaseManager;
class PetBaseManager;
class MobBaseManager;
class BossBaseManager;
class PetEventManager;
class PetUpgradeManager;
class PetIntimacyManager;
class PetBattleTestManager;
class PetCommonEventManager;
class PetFeedEventManager;
class PetOptionEventManager;
class TrainingRestrictManager;
class ProductDataManager;
class quest_dataMgr;
class RewardDataManager;
class title_dataMgr;
class UserModelDataManager;
class picture_dataMgr;
class frame_dataMgr;
class guild_icon_dataMgr;
class draw_rates_dataMgr;
class egg_zone_base_DataMgr;
class BattlefieldDataManager;
class Incubate_slot_dataMgr;
class SkillBaseActiveManager;
class SkillActiveInfoManager;
class PetSkillPoolManager;
class EffectInfoManager;
class CommandSkillManager;
class AbilityBornManager;
class AbilityNurManager;
class NurLvDataManager;
class EquipUpgradeManager;
class egg_hatch_dataMgr;
class egg_care_list_dataMgr;
class pet_tag_dataMgr;
class npc_dataMgr;
class book_pet_dataMgr;
class book_pet_medal_dataMgr;
class book_pet_quest_dataMgr;
class book_treasure_dataMgr;
class avatar_effect_dataMgr;
class buff_base_dataMgr;
class idle_income_dataMgr;
class idle_income_typeMgr;
class mating_slot_dataMgr;
class mating_probability_dataMgr;
class illegalword_dataMgr;
class store_dataMgr;
class shop_dataMgr;
class sticker_group_dataMgr;
class login_background_dataMgr;
class area_baseMgr;
class RankrewardManager;
class mall_dataMgr;
class mating_groupMgr;
class DailyPunchManager;
class WeatherInfoManager;
class InteractionManager;
class battle_pass_dataMgr;
class unlock_dataMgr;
class video_dataMgr;
class MeleePreferenceInfoManager;
class MeleeBuffManager;
class wishing_group_dataMgr;
class wishing_pool_dataMgr;
class gacha_bonus_dataMgr;
class QuizBankManager;
class order_dataMgr;
class user_fable_info_dataMgr;
class user_bless_info_dataMgr;
class user_fable_detail_DataMgr;
class user_level_exp_dataMgr;
class event_mating_dataMgr;

/// All tables of the game, loaded once per run and kept. The managers' classes are in creature_tables.h, item_tables.h
/// and so on.
///
///     const auto* row = Tables().petBaseManager->GetData(id);
class GameDataManager : public ServiceBase, public IDataManagerListener {
 public:
    using Progress = std::function<void(int done, int total)>;

    GameDataManager();
    ~GameDataManager() override;

    /// Makes the managers; nothing is loaded yet.
    void Initialize() override;
    /// Loads the tables one after another. A table that cannot be had stays empty; the game goes on. Whoever asks while
    /// they load waits for the same ones.
    Task<> ReadData(Progress progress);
    void InitProgress();
    bool DoneInitialize() const { return doneInitialize; }
    void SetDoneInitialize(bool done) { doneInitialize = done; }

    void RegisterReadTask(std::function<Task<>()> task) override { readTask.push_back(std::move(task)); }
    Task<> LoadAddressableData(std::string addressableName, TextCallback callBack) override;

    dialogue_data_dataMgr* Dialogue_data_dataMgr = nullptr;
    dialogue_txt_data_dataMgr* Dialogue_txt_data_dataMgr = nullptr;
    dialogue_event_data_dataMgr* Dialogue_event_data_dataMgr = nullptr;
    dialogue_squareMgr* Dialogue_squareMgr = nullptr;
    ItemDataManager* itemDataManager = nullptr;
    ChainPackManager* ChainPackManager = nullptr;
    activity_group_dataMgr* Activity_group_dataMgr = nullptr;
    ActivityDataManager* ActivityDataManager = nullptr;
    animStateClipMgr* AnimStateClipMgr = nullptr;
    ArgsManager* argsManager = nullptr;
    avatar_back_decor_dataMgr* Avatar_back_decor_dataMgr = nullptr;
    avatar_dataMgr* Avatar_dataMgr = nullptr;
    avatar_define_dataMgr* Avatar_define_dataMgr = nullptr;
    avatar_face_decor_dataMgr* Avatar_face_decor_dataMgr = nullptr;
    avatar_floating_part_dataMgr* Avatar_floating_part_dataMgr = nullptr;
    avatar_hair_dataMgr* Avatar_hair_dataMgr = nullptr;
    avatar_hat_dataMgr* Avatar_hat_dataMgr = nullptr;
    avatar_L_handobject_dataMgr* Avatar_L_handobject_DataMgr = nullptr;
    avatar_R_handobject_dataMgr* Avatar_R_handobject_DataMgr = nullptr;
    avatar_suit_dataMgr* Avatar_suit_dataMgr = nullptr;
    avatar_facial_expression_dataMgr* Avatar_facial_expression_DataMgr = nullptr;
    avatar_ear_dataMgr* Avatar_ear_dataMgr = nullptr;
    DropDataManager* dropDataManager = nullptr;
    DropGroupDataManager* dropGroupDataManager = nullptr;
    firstname_dataMgr* Firstname_dataMgr = nullptr;
    lastname_dataMgr* Lastname_dataMgr = nullptr;
    new_char_dataMgr* New_char_dataMgr = nullptr;
    EpisodeDataManager* episodeDataManager = nullptr;
    StageDataManager* stageDataManager = nullptr;
    StageEffectManager* stageEffectManager = nullptr;
    StageChallengeManager* stageChallengeManager = nullptr;
    BeastBaseManager* beastBaseManager = nullptr;
    PetBaseManager* petBaseManager = nullptr;
    MobBaseManager* mobBaseManager = nullptr;
    BossBaseManager* bossBaseManager = nullptr;
    PetEventManager* petEventManager = nullptr;
    PetUpgradeManager* petUpgradeManager = nullptr;
    PetIntimacyManager* petIntimacyManager = nullptr;
    PetBattleTestManager* petBattleTestManager = nullptr;
    PetCommonEventManager* petCommonEventManager = nullptr;
    PetFeedEventManager* petFeedEventManager = nullptr;
    PetOptionEventManager* petOptionEventManager = nullptr;
    TrainingRestrictManager* trainingRestrictManager = nullptr;
    ProductDataManager* productDataManager = nullptr;
    quest_dataMgr* Quest_dataMgr = nullptr;
    RewardDataManager* rewardDataManager = nullptr;
    title_dataMgr* Title_dataMgr = nullptr;
    UserModelDataManager* userModelDataManager = nullptr;
    picture_dataMgr* Picture_dataMgr = nullptr;
    frame_dataMgr* Frame_dataMgr = nullptr;
    guild_icon_dataMgr* Guild_icon_dataMgr = nullptr;
    draw_rates_dataMgr* Draw_rates_DataMgr = nullptr;
    egg_zone_base_DataMgr* Egg_zone_base_DataMgr = nullptr;
    BattlefieldDataManager* battlefieldDataManager = nullptr;
    Incubate_slot_dataMgr* Incubate_Slot_DataMgr = nullptr;
    SkillBaseActiveManager* skillBaseActiveManager = nullptr;
    SkillActiveInfoManager* skillActiveInfoManager = nullptr;
    PetSkillPoolManager* petSkillPoolManager = nullptr;
    EffectInfoManager* effectInfoManager = nullptr;
    CommandSkillManager* commandSkillManager = nullptr;
    AbilityBornManager* abilityBornManager = nullptr;
    AbilityNurManager* abilityNurManager = nullptr;
    NurLvDataManager* nurLvDataManager = nullptr;
    EquipUpgradeManager* equipUpgradeManager = nullptr;
    egg_hatch_dataMgr* Egg_Hatch_DataMgr = nullptr;
    egg_care_list_dataMgr* Egg_Care_List_DataMgr = nullptr;
    pet_tag_dataMgr* PetTag_DataMgr = nullptr;
    npc_dataMgr* Npc_DataMgr = nullptr;
    book_pet_dataMgr* Book_Pet_DataMgr = nullptr;
    book_pet_medal_dataMgr* Book_Pet_Medal_DataMgr = nullptr;
    book_pet_quest_dataMgr* Book_Pet_Quest_DataMgr = nullptr;
    book_treasure_dataMgr* Book_Treasure_DataMgr = nullptr;
    avatar_effect_dataMgr* Avatar_Effect_DataMgr = nullptr;
    buff_base_dataMgr* Buff_base_DataMgr = nullptr;
    idle_income_dataMgr* Idle_income_DataMgr = nullptr;
    idle_income_typeMgr* Idle_income_TypeMgr = nullptr;
    mating_slot_dataMgr* Mating_Slot_DataMgr = nullptr;
    mating_probability_dataMgr* Mating_Probability_DataMgr = nullptr;
    illegalword_dataMgr* illegalword_DataMgr = nullptr;
    store_dataMgr* Store_DataMgr = nullptr;
    shop_dataMgr* Shop_DataMgr = nullptr;
    sticker_group_dataMgr* Sticker_Group_DataMgr = nullptr;
    login_background_dataMgr* Login_Background_DataMgr = nullptr;
    area_baseMgr* area_baseMgr = nullptr;
    RankrewardManager* rankrewardManager = nullptr;
    mall_dataMgr* Mall_DataMgr = nullptr;
    mating_groupMgr* mating_groupMgr = nullptr;
    DailyPunchManager* DailyPunch = nullptr;
    WeatherInfoManager* weatherInfoManager = nullptr;
    InteractionManager* InteractionManager = nullptr;
    battle_pass_dataMgr* battle_pass_dataMgr = nullptr;
    unlock_dataMgr* unlock_DataMgr = nullptr;
    video_dataMgr* Video_dataMgr = nullptr;
    MeleePreferenceInfoManager* MeleePreferenceInfoManager = nullptr;
    MeleeBuffManager* MeleeBuffManager = nullptr;
    wishing_group_dataMgr* Wishing_Group_DataMgr = nullptr;
    wishing_pool_dataMgr* WishingPool_DataMgr = nullptr;
    gacha_bonus_dataMgr* gacha_bonus_dataMgr = nullptr;
    QuizBankManager* QuizBankManager = nullptr;
    order_dataMgr* order_DataMgr = nullptr;
    user_fable_info_dataMgr* user_Fable_Info_DataMgr = nullptr;
    user_bless_info_dataMgr* user_Bless_Info_DataMgr = nullptr;
    user_fable_detail_DataMgr* user_Fable_Detail_DataMgr = nullptr;
    user_level_exp_dataMgr* user_level_exp_DataMgr = nullptr;
    event_mating_dataMgr* event_mating_DataMgr = nullptr;

 private:
    template <class Manager>
    void Make(Manager*& field);

    Task<> ReadTables(Progress progress);

    std::vector<std::shared_ptr<void>> managers;
    std::vector<std::function<Task<>()>> readTask;
    Task<> reading;
    bool doneInitialize = false;
    int readAddressableError = 0;  // failures in a row, over all tables
};

/// The one GameDataManager.
GameDataManager& Tables();

}  // namespace client

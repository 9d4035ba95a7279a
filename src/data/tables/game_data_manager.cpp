#include "data/tables/game_data_manager.h"

#include "app/common_services.h"
#include "core/colorize.h"
#include "core/subscriptions.h"
#include "data/tables/creature_tables.h"
#include "data/tables/item_tables.h"
#include "data/tables/look_tables.h"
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
    return made ? *made : ServiceInstance::Default().GetService<GameDataManager>();
}

GameDataManager::GameDataManager() {
    made = this;
}
GameDataManager::~GameDataManager() {
    made = nullptr;
}

template <class Manager>
void GameDataManager::Make(Manager*& field) {
    auto made = std::make_shared<Manager>(this);
    field = made.get();
    managers.push_back(std::move(made));
}

void GameDataManager::Initialize() {
    LogIn(Colorize::Green, "初始化 - GameDataManager");
    // The order in which they load.
    Make(Dialogue_data_dataMgr);
    Make(Dialogue_txt_data_dataMgr);
    Make(Dialogue_event_data_dataMgr);
    Make(Dialogue_squareMgr);
    Make(itemDataManager);
    Make(ChainPackManager);
    Make(Activity_group_dataMgr);
    Make(ActivityDataManager);
    Make(AnimStateClipMgr);
    Make(argsManager);
    Make(Avatar_back_decor_dataMgr);
    Make(Avatar_dataMgr);
    Make(Avatar_define_dataMgr);
    Make(Avatar_face_decor_dataMgr);
    Make(Avatar_floating_part_dataMgr);
    Make(Avatar_hair_dataMgr);
    Make(Avatar_hat_dataMgr);
    Make(Avatar_L_handobject_DataMgr);
    Make(Avatar_R_handobject_DataMgr);
    Make(Avatar_suit_dataMgr);
    Make(Avatar_facial_expression_DataMgr);
    Make(Avatar_ear_dataMgr);
    Make(dropDataManager);
    Make(dropGroupDataManager);
    Make(Firstname_dataMgr);
    Make(Lastname_dataMgr);
    Make(New_char_dataMgr);
    Make(episodeDataManager);
    Make(stageDataManager);
    Make(stageEffectManager);
    Make(stageChallengeManager);
    Make(beastBaseManager);
    Make(petBaseManager);
    Make(mobBaseManager);
    Make(bossBaseManager);
    Make(petEventManager);
    Make(petUpgradeManager);
    Make(petIntimacyManager);
    Make(petBattleTestManager);
    Make(petCommonEventManager);
    Make(petFeedEventManager);
    Make(petOptionEventManager);
    Make(trainingRestrictManager);
    Make(productDataManager);
    Make(Quest_dataMgr);
    Make(rewardDataManager);
    Make(Title_dataMgr);
    Make(userModelDataManager);
    Make(Picture_dataMgr);
    Make(Frame_dataMgr);
    Make(Guild_icon_dataMgr);
    Make(Draw_rates_DataMgr);
    Make(Egg_zone_base_DataMgr);
    Make(battlefieldDataManager);
    Make(Incubate_Slot_DataMgr);
    Make(skillBaseActiveManager);
    Make(skillActiveInfoManager);
    Make(petSkillPoolManager);
    Make(effectInfoManager);
    Make(commandSkillManager);
    Make(abilityBornManager);
    Make(abilityNurManager);
    Make(nurLvDataManager);
    Make(equipUpgradeManager);
    Make(Egg_Hatch_DataMgr);
    Make(Egg_Care_List_DataMgr);
    Make(PetTag_DataMgr);
    Make(Npc_DataMgr);
    Make(Book_Pet_DataMgr);
    Make(Book_Pet_Medal_DataMgr);
    Make(Book_Pet_Quest_DataMgr);
    Make(Book_Treasure_DataMgr);
    Make(Avatar_Effect_DataMgr);
    Make(Buff_base_DataMgr);
    Make(Idle_income_DataMgr);
    Make(Idle_income_TypeMgr);
    Make(Mating_Slot_DataMgr);
    Make(Mating_Probability_DataMgr);
    Make(illegalword_DataMgr);
    Make(Store_DataMgr);
    Make(Shop_DataMgr);
    Make(Sticker_Group_DataMgr);
    Make(Login_Background_DataMgr);
    Make(area_baseMgr);
    Make(rankrewardManager);
    Make(Mall_DataMgr);
    Make(mating_groupMgr);
    Make(DailyPunch);
    Make(weatherInfoManager);
    Make(InteractionManager);
    Make(battle_pass_dataMgr);
    Make(unlock_DataMgr);
    Make(Video_dataMgr);
    Make(MeleePreferenceInfoManager);
    Make(MeleeBuffManager);
    Make(Wishing_Group_DataMgr);
    Make(WishingPool_DataMgr);
    Make(gacha_bonus_dataMgr);
    Make(QuizBankManager);
    Make(order_DataMgr);
    Make(user_Fable_Info_DataMgr);
    Make(user_Bless_Info_DataMgr);
    Make(user_Fable_Detail_DataMgr);
    Make(user_level_exp_DataMgr);
    Make(event_mating_DataMgr);
}

Task<> GameDataManager::ReadData(Progress progress) {
    if (reading.IsDone()) reading = ReadTables(std::move(progress));
    return reading;
}

Task<> GameDataManager::ReadTables(Progress progress) {
    for (size_t i = 0; i < readTask.size(); ++i) {
        co_await readTask[i]();
        if (progress) progress(static_cast<int>(i) + 1, static_cast<int>(readTask.size()));
    }
    readTask.clear();
    doneInitialize = true;
}

Task<> GameDataManager::LoadAddressableData(std::string addressableName, TextCallback callBack) {
    constexpr int mostFailures = 4;
    const std::string name = addressableName + ".json";
    Log::Info("<color=#05ff05ff>[開始讀取 Addressable]</color>\n {}", addressableName);
    auto text = co_await Assets::Load<TextAsset>(name);
    while (!text && ++readAddressableError < mostFailures) {
        co_await Assets::GetCatalog().ClearCache();
        text = co_await Assets::Load<TextAsset>(name);
    }
    if (!text) {
        LogIn(Colorize::Red, "讀取 {} 失敗", addressableName);
        co_return;
    }
    Log::Info("<color=#05ff05ff>[讀取 Addressable]</color>\n {} 成功", addressableName);
    readAddressableError = 0;
    try {
        callBack(text->text);
    } catch (const std::exception& error) {
        Log::Error("{} - {}", addressableName, error.what());
    }
    Assets::Release(text);
}

void GameDataManager::InitProgress() {
    Notify(NotifyKey::SET_LOADING_BAR, 0.0f);
}

}  // namespace client

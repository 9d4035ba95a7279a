/*
 * Gives each screen a number and lists the same names once more for ENUM_NAMES. No enumerator sets
 * a value, so a number is nothing but the position in the list, from None at 0 to
 * SpiritBeastStarLevelUp at 193. A new screen therefore belongs at the end of both lists; one put
 * in between would shift the number of each screen after it.
 */
#pragma once

#include "engine/base/describe.h"

namespace client {

/// Every screen. Servers and stored settings know the numbers, and a screen's template lies at "UI/" and its name, so
/// both stay as they are, misspelt names too.
// clang-format off
enum class UIType {
    // None takes 0, so a value-initialized UIType{} means no screen, and the first real one,
    // MainUI3D, is 1. Swapping two names here changes what their stored numbers open, although the
    // code still compiles.
    None, MainUI3D, ActivityListUI, AdvertisementUI, ActionUI, AvatarUI, BackpackUI, BagUI, BasicUI, BigMapUI,
    AdventureMap, TowerMap, ResourceMap, ExploreMap, TowerUI, BuyCoinUI, BuyGemUI, BeastMasterUI, ComnUI_Reward,
    ConfirmOptions, ConfirmMessage, ConfirmSpend, ComnUI_GetEgg, FarmUI_EggLevelUp, ComnUI_UseItem, ComnUI_BuyItem,
    CostCheckUI, ChatUI, CreateChar3dUI, DdebugUI, DialogueUI, DownLoadUI, EggCareUI, EggFactoryDetailUI,
    EggTrainingUI, EggTransformMobUI, EggZoneUI, EggFound_Animation, EggCd02UI, FarmIdleInComeUI, FarmDecUI,
    FarmMainUI, FarmGeneUI, FarmGeneCdUI, ArenaUI, ShurabaUI, FightUI, FloatUpUI, FreezeUI, FriendsUI, GamePlayUI,
    // Neighbours often share a theme, but that is no rule to sort by: GachaUI is 52 and
    // GachaRootUI 56 only because of where they stand.
    GameSettingUI, GachaUI, GachaPickupPopupUI, GachaReportPopupUI, GachaRewardBonusPopupUI, GachaRootUI, HistoryUI,
    JobLevelUI, LoginButtonsUI, LoginUI, LogoUI, LoadingScreenUI, LoginGameSettingUI, LinkInfoPage, LinkInfoUsePage,
    LinkTextHint, MainBottomUI, MainLeftUI, MainTopUI, MallShopUI, MarqueeUI, MateGetEggAnimation, MiniMapUI,
    MiniRadarUI, MobEquipUI, MobListUI, MoneyNotEnoughUI, NavigationUI, CreateCharUI, PartyPopupUI, PetExploreUI,
    BeastDetailUI, PetDetailUI, PetRecommendUI, PetSkillSelectionUI, TreasureCommonUI, TreasureDetailUI, PetFilterUI,
    TreasureFilterUI, PlayerUI, PopupMsgUI, PreloadingUI, ProfilePopupUI, PlayerCardUI, PVEUI, QuestUI,
    VersusHistoryUI, VideoPlayerUI, RankingUI, RankingRewardUI, AmbrelleSignInUI, Sample01UI, SelectHeroUI,
    // Similar names are separate screens with their own numbers and templates: SettingUI is 105
    // here and GameSettingUI is 51, MallUI is 107 and MallShopUI is 70.
    SelectServerUI, SettingUI, ShopSpecialUI, MallUI, ShowCareAnimation, ShowTraningAnimation, Simple, SkillUI,
    SocialOptionUI, StageUI, StartGameUI, StoreHouseUI, StageRaidsAnimation, TeamUI, TeamPreferenceUI,
    TouchSelectCharacterUI, TutorialMaskUI, TutorialPictureUI, UnlockCourseUI, UnlockSystemUI, ValueInfoUI,
    // The spelling is part of the template's path, so MobSkillnfo, number 125, is looked for at
    // "UI/MobSkillnfo". Changing the name means moving the template with it and changing the
    // second list as well.
    MobSkillnfo, ItemPopuplnfo, WebViewerUI, WeatherUI, WeatherInfoUI, StoreUI, MailUI, WhisperCreateUI, WhisperUI,
    BookUI, DailyUI, BossActivityUI, BiweeklyActivityUI, BossDetailUI, FightIslandBattleUI, FightIslandUI,
    FightStylePopup, FightIslandUIResult, EightDayUI, FirstRechargeUI, BattlePassUI, BattlePassBuyEXPUI,
    ChargeTotalUI, PVEActivityUI, ActivityAnnoucementUI, FarmUI_BonusDetail, ComnUI_ItemChoose, SelectableItemUI,
    ChainGiftUI, MoonFesActivityUI, MoonFesRankingUI, MoonFesUI, MoonFesPassUI, MissionCompleted, ActionInfoPopupUI,
    GuildInfoUI, GuildListInfoUI, GuildListUI, GuildRankingUI, NewTrainingUI, TrainingPrepareUI, BeastMasterMSG,
    // Reserved169 and Reserved170 hold their places: their names tell their positions, and
    // OrderListUI after them is 171. Without the two, OrderListUI would fall to 169 and all later
    // screens would move down by two. They also give a quick check that nothing was added or lost
    // before them.
    Recharge690UI, Recharge1690UI, Reserved169, Reserved170, OrderListUI, SeasonRecord, PlatformChooseUI, EggQuestUI,
    ZongziActivityUI, DragonBoatRechargeUI, GlobalTransitionUI, TrainMateActivityUI, ComnUI_RewardInfo,
    ZongziActivityUI_Reward, NightMareActivityUI, FableBookPopUpUI, PassPhaseRewardUI, LimitedTimeBundleUI,
    // Later additions stand apart from their relatives, since only the end of the list is free:
    // MainUI2D is 186 while MainUI3D is 1, and StoreUI_BeastDetail is 187 while StoreUI is 130.
    TrainingRankingUI, MainUI2D, StoreUI_BeastDetail, QixiFestivalUI, MasterLevelUp, RemoveActivityUI,
    // The next screen goes after this last name and gets 194.
    TutorialVideoUI, PetUpUI, SpiritBeastStarLevelUp
};
// Repeats the enumerators in the same order and spelling, 194 names in all. An added or renamed
// screen has to be entered here too. The rows break at other places than above, so compare the two
// lists name by name and not row by row.
ENUM_NAMES(UIType,
           None, MainUI3D, ActivityListUI, AdvertisementUI, ActionUI, AvatarUI, BackpackUI, BagUI, BasicUI, BigMapUI,
           AdventureMap, TowerMap, ResourceMap, ExploreMap, TowerUI, BuyCoinUI, BuyGemUI, BeastMasterUI,
           ComnUI_Reward, ConfirmOptions, ConfirmMessage, ConfirmSpend, ComnUI_GetEgg, FarmUI_EggLevelUp,
           ComnUI_UseItem, ComnUI_BuyItem, CostCheckUI, ChatUI, CreateChar3dUI, DdebugUI, DialogueUI, DownLoadUI,
           EggCareUI, EggFactoryDetailUI, EggTrainingUI, EggTransformMobUI, EggZoneUI, EggFound_Animation, EggCd02UI,
           FarmIdleInComeUI, FarmDecUI, FarmMainUI, FarmGeneUI, FarmGeneCdUI, ArenaUI, ShurabaUI, FightUI, FloatUpUI,
           FreezeUI, FriendsUI, GamePlayUI, GameSettingUI, GachaUI, GachaPickupPopupUI, GachaReportPopupUI,
           GachaRewardBonusPopupUI, GachaRootUI, HistoryUI, JobLevelUI, LoginButtonsUI, LoginUI, LogoUI,
           LoadingScreenUI, LoginGameSettingUI, LinkInfoPage, LinkInfoUsePage, LinkTextHint, MainBottomUI, MainLeftUI,
           MainTopUI, MallShopUI, MarqueeUI, MateGetEggAnimation, MiniMapUI, MiniRadarUI, MobEquipUI, MobListUI,
           MoneyNotEnoughUI, NavigationUI, CreateCharUI, PartyPopupUI, PetExploreUI, BeastDetailUI, PetDetailUI,
           PetRecommendUI, PetSkillSelectionUI, TreasureCommonUI, TreasureDetailUI, PetFilterUI, TreasureFilterUI,
           PlayerUI, PopupMsgUI, PreloadingUI, ProfilePopupUI, PlayerCardUI, PVEUI, QuestUI, VersusHistoryUI,
           VideoPlayerUI, RankingUI, RankingRewardUI, AmbrelleSignInUI, Sample01UI, SelectHeroUI, SelectServerUI,
           SettingUI, ShopSpecialUI, MallUI, ShowCareAnimation, ShowTraningAnimation, Simple, SkillUI, SocialOptionUI,
           StageUI, StartGameUI, StoreHouseUI, StageRaidsAnimation, TeamUI, TeamPreferenceUI, TouchSelectCharacterUI,
           TutorialMaskUI, TutorialPictureUI, UnlockCourseUI, UnlockSystemUI, ValueInfoUI, MobSkillnfo, ItemPopuplnfo,
           WebViewerUI, WeatherUI, WeatherInfoUI, StoreUI, MailUI, WhisperCreateUI, WhisperUI, BookUI, DailyUI,
           BossActivityUI, BiweeklyActivityUI, BossDetailUI, FightIslandBattleUI, FightIslandUI, FightStylePopup,
           FightIslandUIResult, EightDayUI, FirstRechargeUI, BattlePassUI, BattlePassBuyEXPUI, ChargeTotalUI,
           PVEActivityUI, ActivityAnnoucementUI, FarmUI_BonusDetail, ComnUI_ItemChoose, SelectableItemUI, ChainGiftUI,
           MoonFesActivityUI, MoonFesRankingUI, MoonFesUI, MoonFesPassUI, MissionCompleted, ActionInfoPopupUI,
           GuildInfoUI, GuildListInfoUI, GuildListUI, GuildRankingUI, NewTrainingUI, TrainingPrepareUI,
           BeastMasterMSG, Recharge690UI, Recharge1690UI, Reserved169, Reserved170, OrderListUI, SeasonRecord,
           PlatformChooseUI, EggQuestUI, ZongziActivityUI, DragonBoatRechargeUI, GlobalTransitionUI,
           TrainMateActivityUI, ComnUI_RewardInfo, ZongziActivityUI_Reward, NightMareActivityUI, FableBookPopUpUI,
           PassPhaseRewardUI, LimitedTimeBundleUI, TrainingRankingUI, MainUI2D, StoreUI_BeastDetail, QixiFestivalUI,
           MasterLevelUp, RemoveActivityUI, TutorialVideoUI, PetUpUI, SpiritBeastStarLevelUp)
// clang-format on

}  // namespace client

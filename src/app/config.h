#pragma once

#include <string_view>

namespace client {

/// Values that are fixed in the program. Ids are those of the tables and the server.
namespace Config {

constexpr int OnlineTestWaitTime = 10;  ///< seconds, for the look whether the content server answers
constexpr bool IsCbMode = false;        ///< the build for store reviews, with ads that are no real ones
constexpr bool bDeveloperMode = false;  ///< the keys O and P play and stop effects

namespace GameValues {
constexpr int CharacterMaxLv = 300, PetMaxEvolutionLv = 6, pctNum = 100, uniqueItemMaxControl = 99,
              maxQueryCharacterCount = 30, mobStaminaMax = 10000;
constexpr float slowFrameSpd = 0.35f, normFrameSpd = 1, accelFrameSpd = 2, melt_feedback = 0.2f, pet_reset = 0.5f,
                pet_release = 0.2f, forget_material = 0.3f;

constexpr const char *MobiGid = "IT00001", *coinGid = "IT00002", *hatchCoinGid = "IT00003", *challCoinGid = "IT00009",
                     *meleeCoin = "IT00010", *friendlyGid = "IT00011", *challengeCoinGid = "IT00014",
                     *wishingPoolGid = "IT00015", *wishingPool_2Gid = "IT00016", *resonanceKeyGid = "IT00018",
                     *guildCoinGid = "IT00019", *seasonCoin = "IT00021";
constexpr const char* forgeNpcDialogueId = "DG000004";

constexpr const char *First_Recharge_Bonus = "EVENT001", *Eight_Day_Challenge = "EVENT002",
                     *totalTopupEventName = "EVENT003", *totalChargeEventName = "EVENT004",
                     *FestivalBattlePassEventName = "EVENT005", *cycleActivityEventName = "EVENT006",
                     *MoonFestPuzzle = "EVENT008", *ChainGiftEvent = "EVENT010", *firstRechargeEventName = "EVENT011",
                     *RechargeEvent690Name = "EVENT012", *RechargeEvent1690Name = "EVENT013", *onlineBonus = "EVENT014",
                     *eightDaysBonus = "EVENT015", *SevenDaySignin = "EVENT017", *activityTopupEventName = "EVENT019",
                     *Dish_Out_the_Power = "EVENT020", *Meow_Flag = "EVENT021", *rainbowSession = "EVENT103",
                     *ShurabaEventName = "EVENT105", *SeasonBattlePassEventName = "EVENT107";
}  // namespace GameValues

/// Seconds, but for the two in milliseconds.
namespace CooldownTime {
constexpr int refreshList = 10, button = 2, loadingTime_milesecond = 500, delayProtocalTime = 150;
constexpr double waitProtocalTime = 1.5;
}  // namespace CooldownTime

namespace EggZone {
constexpr const char* ProbailityItemId = "IT40007";
}

namespace StorylineType {
constexpr int MAIN = 1, SUB_ONE = 2, SUB_TWO = 3, SUB_THREE = 4, ACTIVITY = 5;
}

namespace SceneName {
constexpr const char *Login = "LoginPage", *Creation = "Scene000", *Main = "MainScene", *Plaza = "Scene001",
                     *Season = "Scene002", *BrawlLobby = "Scene003", *BrawlIsland = "Scene004",
                     *SeasonHard = "Scene005", *MidAutumnFestival = "Scene051", *Halloween = "Scene052",
                     *Christmas = "Scene053", *FightPrefix = "Fight", *FarmYard = "FarmYard",
                     *Farmhouse = "FarmScene_Mode5";
/// Where nobody is in the game yet: on the login page, and while he makes a character.
inline bool IsBeforeGame(std::string_view name) {
    return name == Login || name == Creation;
}
inline bool IsSeasonScene(std::string_view name) {
    return name == Season || name == SeasonHard;
}
/// Where none of the village's people are. Whoever wants to see one of them goes home first.
inline bool IsAway(std::string_view name) {
    return IsSeasonScene(name) || name == FarmYard || name == Farmhouse;
}
inline bool IsFightScene(std::string_view name) {
    return name.starts_with(FightPrefix);
}
}  // namespace SceneName

namespace MovieDefine {
constexpr const char *OPENINGANIMATION = "OpeningAnimation", *ENDINGANIMATION = "EndingAnimation",
                     *TRAIL_S_FINAL = "Trail_s_Final";
}

namespace GachaAnimationSenceAnimatorDefine {
constexpr const char *Normal = "Normal", *Rare = "Rare", *Change = "Change", *stage2 = "2stage", *stage3 = "3stage",
                     *Gold = "Gold", *Silver = "Silver";
}

/// Limits of what players type and choose.
namespace UIVal {
constexpr int tagMax = 4, nameLength = 7, introLength = 30, titleLength = 10, textLength = 500, maxbits = 16,
              maxExploreGroupSelectCount = 2;
}

/// Text ids and icons of a pet's six main attributes, and text ids of all 21, by index.
namespace AttributeName {
constexpr const char* AttributeNameDic[] = {"PU000020", "PU000021", "PU000023", "PU000022", "PU000024", "PU000025"};
constexpr const char* AttributeIconNameDic[] = {"comn_icon_state_01", "comn_icon_state_02", "comn_icon_state_04",
                                                "comn_icon_state_03", "comn_icon_state_05", "comn_icon_state_06"};
constexpr const char* AttributeNameDic_21[] = {"PU000020", "PU000021", "PU000023", "PU000022", "PU000024", "PU000025",
                                               "PU000026", "PU000027", "PU000028", "PU000029", "PU000030", "PU000031",
                                               "PU000032", "PU000033", "PU000034", "PU000035", "PU000036", "PU000037",
                                               "PU000038", "PU000039", "PU000040"};
}  // namespace AttributeName

}  // namespace Config

}  // namespace client

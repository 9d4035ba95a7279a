/*
 * Defines the events of the client's bus as compile-time constants, pairing each number with the
 * types of the values that go with it. A Key object holds just the number; the types live in its
 * template arguments. NotifyProxy files listeners under the number and hands values on as untyped
 * pointers, so two keys with one number would reach each other's listeners and could have their
 * values misread. Numbers start at 0 for start-up, at 1000 for the login and game server and at
 * 2000 for the rest.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/arg.h"

namespace client {

using namespace engine;

// A scoped enum declared without a base type is an int and complete from here on. Its definition
// has to keep int as the base, or files that see both will not compile.
enum class PaidCardType;
enum class QuestType;
enum class UIType;
// Key stores no value of its types, so these records can stay incomplete here. Code that builds or
// reads such a value needs the header that defines the record.
struct GenePreviewData;
struct ItemBase;
struct user_fable_info;
class Player01;

/// What parts of the client tell each other over the event bus (core/subscriptions.h), and what they pass on with it.
/// A key with a record of a screen stands beside that screen. Many are there for their numbers alone: look who tells
/// one before you listen to it.
namespace NotifyKey {

// The order of Values is the order in which they are passed: Key<UIType, bool> means a UIType,
// then a bool. An empty list means that the event carries nothing, so a listener has to fetch
// whatever changed from elsewhere.
template <class... Values>
struct Key {
    // What listeners are looked up by. It must differ from that of every other key, those declared
    // beside screens included, because neither name nor types take part in the lookup.
    int number;
};

// Start-up
inline constexpr Key<> SYNC_DONE_LOGO{0};
inline constexpr Key<> SYNC_LOGIN_START{10};

// Talking to the login and the game server
inline constexpr Key<> SYNC_SERVER_VERSION{1000};
inline constexpr Key<> SYNC_LOGIN_REQUEST{1001};
inline constexpr Key<> SYNC_SERVER_LIST_REQUEST{1002};
inline constexpr Key<> SYNC_ENTER_WORLD{1003};
inline constexpr Key<> SYNC_RECONNECT{1004};
inline constexpr Key<> SYNC_CONNECT_GAMESERVER{1005};
inline constexpr Key<> GS_LOGIN{1006};
inline constexpr Key<> GS_BIND_ACCOUNT{1007};
inline constexpr Key<> GS_CLIENT_STARTGAME{1008};
// BattleMessageHandler::Initialize listens to this number. GS_CLIENT_STARTGAME, one lower, is an
// event of its own and does not reach that handler.
inline constexpr Key<> GS_STARTGAME{1009};

// Connection, synchronisation and taps; a scene's assets are there
inline constexpr Key<> SERVER_CONNECTING{2000};
inline constexpr Key<> CLIENT_TO_SERVER{2001};
inline constexpr Key<> SERVER_TO_CLIENT{2002};
inline constexpr Key<> FORWARD_GAME_ASSET_READY{2003};
inline constexpr Key<> SYNC_BUFF{2004};
inline constexpr Key<> SYNC_HERO{2005};
inline constexpr Key<> SYNC_PLAYER_DATA{2006};
inline constexpr Key<> SYNC_NOTIFICATION{2007};
inline constexpr Key<> SYNC_GAME_FRIENDS_DATA{2008};
inline constexpr Key<> SYNC_FRIENDS_INVITATION_DATA{2009};
inline constexpr Key<> SYNC_REWARD{2010};
inline constexpr Key<> SYNC_UNLOCK_DATA{2011};
inline constexpr Key<> SYNC_MISSION{2012};
// HeartMessageHandler listens here and answers with a line in the log.
inline constexpr Key<> SYNC_HEART{2013};
inline constexpr Key<> SYNC_BATTLE{2014};
inline constexpr Key<> TAP_LOGIN{2015};
inline constexpr Key<> TAP_ATTACK{2016};
inline constexpr Key<> TAP_PLAY{2017};
// Unlike the other three taps, this one carries a value.
inline constexpr Key<std::string> TAP_SEND_CONVERSATION{2018};
inline constexpr Key<> FORWARD_UUID_CREATED{2019};

// Screens
inline constexpr Key<UIType, Arg> ShowUI{2020};
// Takes the same pair as ShowUI and ShowNextUI, a screen and an Arg. Mixing up the three compiles
// without complaint, since they differ in nothing but the number.
inline constexpr Key<UIType, Arg> ShowFirstUI{2021};
inline constexpr Key<UIType, Arg> ShowNextUI{2022};
inline constexpr Key<UIType, bool> CheckShowUI{2023};
// Names several screens in one event but has no room for an Arg. A screen that needs one has to be
// shown through a key that carries it.
inline constexpr Key<std::vector<UIType>> ShowUIs{2024};
inline constexpr Key<> BackUI{2025};
inline constexpr Key<UIType> DisplayUI{2026};
inline constexpr Key<UIType> HideUI{2027};
// This and CloseAllUI carry no UIType, whereas HideUI and CloseUI name the one screen that they
// mean.
inline constexpr Key<> HideAllUI{2028};
inline constexpr Key<UIType> CloseUI{2029};
inline constexpr Key<> CloseAllUI{2030};

// The loading screen
inline constexpr Key<std::function<void()>> SHOW_LOADING_UI{2031};  ///< called once the screen is up
inline constexpr Key<> HIDE_LOADING_UI{2032};
inline constexpr Key<> CLOSE_LOADING_SENCE_UI{2033};
inline constexpr Key<float> SET_LOADING_BAR{2034};  ///< from 0 to 1
inline constexpr Key<> SET_LOGIN_UI_DATA{2035};

// Data for the older screens; the marks on the mini-map
inline constexpr Key<> SET_SELECTSERVER_DATA{2038};
// Arg looks the same in each key that uses it, so the type list does not tell which record is
// inside. Where a note beside the key names the record, sender and listener both have to keep to
// it.
inline constexpr Key<Arg> SET_GAMEPLAY_UI_DATA{2039};  ///< GamePlayUI::GamePlayUIData
inline constexpr Key<Arg> SET_PLAYER_UI_DATA{2040};    ///< PlayerUI::PlayerData
inline constexpr Key<> SET_PET_UI_DATA{2041};
inline constexpr Key<Arg> SET_SKILL_UI_DATA{2042};  ///< SkillUI::SkillData
inline constexpr Key<> SET_BACKBAG_UI_DATA{2043};
inline constexpr Key<Arg> SET_MALLSHOP_DATA{2044};  ///< MallShopUI::MallShopData
inline constexpr Key<> SET_MINIMAP_UI_DATA{2045};
// From here to MiniMap_Farm six keys carry one int each. Their types are alike, so a wrong choice
// among them is not caught when compiling.
inline constexpr Key<int> MiniMap_Incubator{2046};
inline constexpr Key<int> MiniMap_ResonanceInstitute{2047};
inline constexpr Key<int> MiniMap_UnlimitedHealthBoss1{2048};
inline constexpr Key<int> MiniMap_UnlimitedHealthBoss2{2049};
inline constexpr Key<int> MiniMap_SharedHealthBoss{2050};
inline constexpr Key<int> MiniMap_Farm{2051};
inline constexpr Key<Arg> SET_MINIRADAR_UI{2052};  ///< MiniRadarUI::MiniRadaarUIData
inline constexpr Key<> SET_BATTLEMAP_DATA{2053};
inline constexpr Key<> SET_BATTLESCENE_DATA{2054};
inline constexpr Key<> SET_FRIENDS_DATA{2055};
inline constexpr Key<> SET_MAP_DATA{2056};
inline constexpr Key<> SET_SETTING_DATA{2057};

// The system screens; two keys named after packets
inline constexpr Key<> InitSystemUi{2058};
inline constexpr Key<> CPropLong{2059};
// The type is a plain int, so the compiler accepts numbers that are no CObjPropByteType.
inline constexpr Key<int> CObjPropByte{2060};  ///< which one: a CObjPropByteType

// Something changed on the server: activities, currencies, genes, training, income, names, event pages
inline constexpr Key<> CActivityCtl{2061};
inline constexpr Key<> RefreshMobiInfo{2062};
// Separate keys let a display listen to the one currency that it shows. Two more, for contests,
// stand at the end of the list.
inline constexpr Key<> RefreshCoinInfo{2063};
inline constexpr Key<> RefreshHatchCoinInfo{2064};
inline constexpr Key<> RefreshMeleeCoinInfo{2065};
inline constexpr Key<> RefreshGuildCoinInfo{2066};
inline constexpr Key<> RefreshGeneInfo{2067};
inline constexpr Key<> TrainingRoundResultUpdated{2068};
inline constexpr Key<> RefreshIdleInCome{2069};
inline constexpr Key<> RefreshIdleTime{2070};
inline constexpr Key<> RefreshMainTopBar{2071};
inline constexpr Key<> RefreshPlayerNameInfo{2072};
inline constexpr Key<> RefreshFightIsLand{2073};
inline constexpr Key<> RefreshMoonFesUI{2074};
inline constexpr Key<> RefreshMeetingMagpieBridge{2075};
inline constexpr Key<> RefreshMeetingMagpieBridgeQuest{2076};
inline constexpr Key<> SetUnlockInfo{2077};

// Floating messages and the marquee
inline constexpr Key<std::string> AppendTextBgBuffer{2078};
inline constexpr Key<std::string> AppendTextBuffer{2079};
inline constexpr Key<std::string> AppendTextIconBuffer{2080};
inline constexpr Key<std::string> AppendTextQuestBuffer{2081};
inline constexpr Key<std::string> AppendTextGemBuffer{2082};
// Two strings come first, then the ItemBase. Exchanging the strings goes unnoticed by the
// compiler. The other AppendText keys take a single string.
inline constexpr Key<std::string, std::string, ItemBase> AppendTextPetSkillBuffer{2083};
inline constexpr Key<std::string> AddStandardMarquee{2084};

// Shop, formation, pet card, materials, egg zones, genes on the farm
inline constexpr Key<int> OnShopSpecialLight{2085};
inline constexpr Key<int> OnIndexData{2086};
inline constexpr Key<int> OnUpDataMobFormation{2087};
inline constexpr Key<> ShowBornMob{2088};
inline constexpr Key<> OnUpDataPetCardInfo{2089};
inline constexpr Key<> OnUpDataMaterialItem{2090};
inline constexpr Key<> OnUpEggZoneProbailityItem{2091};
inline constexpr Key<> UpdateLevel{2092};
inline constexpr Key<> UpdateClass{2093};
inline constexpr Key<> UnLockGrid{2094};
inline constexpr Key<> UpdateGrid{2095};
inline constexpr Key<> UpdateGeneFullInfo{2096};
inline constexpr Key<int> UpdateGeneMateInfo{2097};  ///< the place, from 0
inline constexpr Key<> UpdateGeneMaxLock{2098};
inline constexpr Key<> UpdateGeneUnLock{2099};
// Naming a vector of an incomplete record is fine here, because the vector itself is not
// instantiated until somebody makes one.
inline constexpr Key<std::vector<GenePreviewData>> UpdateGenePreview{2100};

// Plaza, people in the world, what characters of the game do, hints
inline constexpr Key<bool> PlazaCharacterInfo{2101};
inline constexpr Key<> FarmSyncCheckPet{2102};
inline constexpr Key<std::string> NpcActionEvent{2103};
inline constexpr Key<std::string, bool> UiHint{2104};
inline constexpr Key<> UiHintClose{2105};
inline constexpr Key<> CloseAllCharacter{2106};
inline constexpr Key<> RemoveMoveVFX{2107};

// The account service's sign-in page
inline constexpr Key<> CloseAmbrelleSignInUI{2108};
inline constexpr Key<std::string> OnAmbrelleSignIn{2109};

// Chat
inline constexpr Key<bool> OnWorldChatIsOverMsg{2110};
// The family channel passes nothing, while the keys for world, system and guild pass a bool. A
// listener meant for all four has to allow for that.
inline constexpr Key<> OnFamilyChatIsOverMsg{2111};
inline constexpr Key<bool> OnSystemChatIsOverMsg{2112};
inline constexpr Key<bool> OnGuildChatIsOverMsg{2113};
inline constexpr Key<> OnNewWorldMessage{2114};
inline constexpr Key<> OnNewFamilyMessage{2115};
inline constexpr Key<> OnNewSystemMessage{2116};
inline constexpr Key<> OnNewGuildMessage{2117};
inline constexpr Key<bool> OnMainUIChatMessageNotice{2118};

// Menus of the hub, weather, season records, quests
inline constexpr Key<> OnStartDropdown{2119};
inline constexpr Key<> OnCancelDropdown{2120};
inline constexpr Key<> OnFashionAvatar{2121};
inline constexpr Key<> HideMainUIMenu{2122};
inline constexpr Key<> RefreshPunchTicket{2123};
inline constexpr Key<int> OnUpDateWeather{2124};
inline constexpr Key<> SethMainFeatureState{2125};
inline constexpr Key<> OnUpdateWeaterForcast{2126};
inline constexpr Key<> RefreshRainbowRecord{2127};
inline constexpr Key<> RefreshWorldBossScore{2128};
inline constexpr Key<> RefreshQuestList{2129};
inline constexpr Key<> RefreshQuestOkList{2130};

// Mall, offers, passes, buffs, rewards, cards, orders, guild, fable books, avatars, activities, gacha, beast
// master, plaza
inline constexpr Key<> ShowSceneNPCButton{2133};
inline constexpr Key<int> GiftParkBannerClick{2134};
inline constexpr Key<int> UpdateMallData{2135};
inline constexpr Key<> RefreshSystemTimestamp{2136};
inline constexpr Key<> RefreshFirstRechargeTime{2137};
inline constexpr Key<QuestType, std::string> RefreshFirstRecharge{2138};
inline constexpr Key<> RefreshBattlePass{2139};
inline constexpr Key<> RefreshBuff{2140};
inline constexpr Key<> RefreshPetRecommend{2141};
inline constexpr Key<> CheckUiQueueFlag{2142};
inline constexpr Key<> OnRewardUIClose{2143};
inline constexpr Key<> OnRewardUIShow{2144};
inline constexpr Key<> MonthlyCardInfoUpdated{2145};
inline constexpr Key<> WeeklyCardInfoUpdated{2146};
// Says which kind of card changed; the monthly and weekly keys above have the kind in their name
// and carry nothing.
inline constexpr Key<PaidCardType> PaidCardInfoUpdated{2147};
inline constexpr Key<int> DelayEnableTouchMove{2148};
inline constexpr Key<> RefreshOrderAll{2149};
// Carries a string, where RefreshOrderAll has no value to narrow down what it concerns.
inline constexpr Key<std::string> RefreshOrderSub{2150};
inline constexpr Key<> RefreshGuildMember{2151};
inline constexpr Key<> RefreshGuildInfo{2152};
inline constexpr Key<> RefreshGuildLog{2153};
inline constexpr Key<Player01> OnClickPlayerIcon{2154};
inline constexpr Key<std::string> OnDisPlayBookItem{2155};
inline constexpr Key<std::string> RefreshPetNotesData{2156};
inline constexpr Key<user_fable_info> OnBookUpItem{2157};
inline constexpr Key<int> UpdateBookUpItem{2158};
// Three book keys with similar names differ in what they pass: OnBookUpItem a record,
// UpdateBookUpItem an int, and this one a record, a bool and an int.
inline constexpr Key<user_fable_info, bool, int> UpdateBookUpItemData{2159};
inline constexpr Key<bool> UpdateBtnUnEquipState{2160};
inline constexpr Key<> SlotMachineOver{2161};
inline constexpr Key<int, std::string, std::string> OnUpdateAvatarSelect{2162};
// Has the same three types as OnUpdateAvatarSelect, so only the name at the call keeps the two
// apart.
inline constexpr Key<int, std::string, std::string> OnUpdateAvatarSelectShow{2163};
inline constexpr Key<> RrfreshDemoAvatar{2164};
inline constexpr Key<bool> ActivityListDoDarkIn{2165};
inline constexpr Key<> RefreshBiweeklyActivity{2166};
inline constexpr Key<> RefreshZongziCoalitionActivity{2167};
inline constexpr Key<> RefreshDishOutThePowerActivity{2168};
inline constexpr Key<> RefreshNightmareStageActivity{2169};
inline constexpr Key<std::string> OnUpdateFableBookSelect{2170};
inline constexpr Key<std::string> OnUpdateFableBookAutoSelect{2171};
inline constexpr Key<bool> OnSendIsShowEvaluateMsg{2172};
inline constexpr Key<> OnShowEvaluateMsg{2173};
inline constexpr Key<> RefreshBeastMasterSeasonPoint{2174};
inline constexpr Key<> RefreshBeastMasterLastSeasonPoint{2175};
inline constexpr Key<> RefreshRainbowMode{2176};
inline constexpr Key<> RefreshGachaUiLayoutState{2177};
inline constexpr Key<> RefreshPlazaMap{2178};

// Currencies of contests
inline constexpr Key<> RefreshChallCoinInfo{2179};
// The next number after this one is 2181, but keys beside screens draw on the same numbers, so
// look there before taking it. The same goes for gaps in this list, such as 2036 and 2037.
inline constexpr Key<> RefreshSeasonCoinInfo{2180};

}  // namespace NotifyKey
}  // namespace client

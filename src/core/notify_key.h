#pragma once

#include <string_view>

#include "engine/base/describe.h"

namespace client {

/// What parts of the client tell each other over the event bus. A key is sent without arguments unless its comment
/// lists them.
enum class NotifyKey : int {
    // Start-up
    SYNC_DONE_LOGO = 0,
    SYNC_LOGIN_START = 10,

    // Talking to the login and the game server
    SYNC_SERVER_VERSION = 1000,
    SYNC_LOGIN_REQUEST,
    SYNC_SERVER_LIST_REQUEST,
    SYNC_ENTER_WORLD,
    SYNC_RECONNECT,
    SYNC_CONNECT_GAMESERVER,
    GS_LOGIN,
    GS_BIND_ACCOUNT,
    GS_CLIENT_STARTGAME,
    GS_STARTGAME,

    // Connection, synchronisation and taps; a scene's assets are there
    SERVER_CONNECTING = 2000,
    CLIENT_TO_SERVER,
    SERVER_TO_CLIENT,
    FORWARD_GAME_ASSET_READY,
    SYNC_BUFF,
    SYNC_HERO,
    SYNC_PLAYER_DATA,
    SYNC_NOTIFICATION,
    SYNC_GAME_FRIENDS_DATA,
    SYNC_FRIENDS_INVITATION_DATA,
    SYNC_REWARD,
    SYNC_UNLOCK_DATA,
    SYNC_MISSION,
    SYNC_HEART,
    SYNC_BATTLE,
    TAP_LOGIN,
    TAP_ATTACK,
    TAP_PLAY,
    TAP_SEND_CONVERSATION,  ///< (text)
    FORWARD_UUID_CREATED,

    // Screens
    ShowUI,       ///< (UIType, object)
    ShowFirstUI,  ///< (UIType, object)
    ShowNextUI,   ///< (UIType, object)
    CheckShowUI,  ///< (UIType, bool)
    ShowUIs,      ///< (list of UIType)
    BackUI,
    DisplayUI,  ///< (UIType)
    HideUI,     ///< (UIType)
    HideAllUI,
    CloseUI,  ///< (UIType)
    CloseAllUI,

    // The loading screen
    SHOW_LOADING_UI,  ///< (callback), called once the screen is up
    HIDE_LOADING_UI,
    CLOSE_LOADING_SENCE_UI,
    SET_LOADING_BAR,  ///< (float), from 0 to 1
    SET_LOGIN_UI_DATA,
    SET_LOADING_UI_DATA,  ///< (LoadingUI::LoadingViewData)

    // Data for the older screens; the marks on the mini-map
    SET_STARTGAME_UI_DATA,  ///< (StartGameUI::StartGameData)
    SET_SELECTSERVER_DATA,
    SET_GAMEPLAY_UI_DATA,  ///< (GamePlayUI::GamePlayUIData)
    SET_PLAYER_UI_DATA,    ///< (PlayerUI::PlayerData)
    SET_PET_UI_DATA,
    SET_SKILL_UI_DATA,  ///< (SkillUI::SkillData)
    SET_BACKBAG_UI_DATA,
    SET_MALLSHOP_DATA,  ///< (MallShopUI::MallShopData)
    SET_MINIMAP_UI_DATA,
    MiniMap_Incubator,             ///< (int)
    MiniMap_ResonanceInstitute,    ///< (int)
    MiniMap_UnlimitedHealthBoss1,  ///< (int)
    MiniMap_UnlimitedHealthBoss2,  ///< (int)
    MiniMap_SharedHealthBoss,      ///< (int)
    MiniMap_Farm,                  ///< (int)
    SET_MINIRADAR_UI,              ///< (MiniRadarUI::MiniRadaarUIData)
    SET_BATTLEMAP_DATA,
    SET_BATTLESCENE_DATA,
    SET_FRIENDS_DATA,
    SET_MAP_DATA,
    SET_SETTING_DATA,

    // The system screens; two keys named after packets
    InitSystemUi,
    CPropLong,
    CObjPropByte,  ///< (int)

    // Something changed on the server: activities, currencies, genes, training, income, names, event pages
    CActivityCtl,
    RefreshMobiInfo,
    RefreshCoinInfo,
    RefreshHatchCoinInfo,
    RefreshMeleeCoinInfo,
    RefreshGuildCoinInfo,
    RefreshGeneInfo,
    TrainingRoundResultUpdated,
    RefreshIdleInCome,
    RefreshIdleTime,
    RefreshMainTopBar,
    RefreshPlayerNameInfo,
    RefreshFightIsLand,
    RefreshMoonFesUI,
    RefreshMeetingMagpieBridge,
    RefreshMeetingMagpieBridgeQuest,
    SetUnlockInfo,

    // Floating messages and the marquee
    AppendTextBgBuffer,        ///< (text)
    AppendTextBuffer,          ///< (text)
    AppendTextIconBuffer,      ///< (text)
    AppendTextQuestBuffer,     ///< (text)
    AppendTextGemBuffer,       ///< (text)
    AppendTextPetSkillBuffer,  ///< (text, text, ItemBase)
    AddStandardMarquee,        ///< (text)

    // Shop, formation, pet card, materials, egg zones, genes on the farm
    OnShopSpecialLight,    ///< (int)
    OnIndexData,           ///< (int)
    OnUpDataMobFormation,  ///< (int)
    ShowBornMob,
    OnUpDataPetCardInfo,
    OnUpDataMaterialItem,
    OnUpEggZoneProbailityItem,
    UpdateLevel,
    UpdateClass,
    UnLockGrid,
    UpdateGrid,
    UpdateGeneFullInfo,
    UpdateGeneMateInfo,
    UpdateGeneMaxLock,
    UpdateGeneUnLock,
    UpdateGenePreview,  ///< (list of FarmGenePreviewGroup::GenePreviewData)

    // Plaza, people in the world, what characters of the game do, hints
    PlazaCharacterInfo,  ///< (bool)
    FarmSyncCheckPet,
    NpcActionEvent,  ///< (text)
    UiHint,          ///< (text, bool)
    UiHintClose,
    CloseAllCharacter,
    RemoveMoveVFX,

    // The account service's sign-in page
    CloseAmbrelleSignInUI,
    OnAmbrelleSignIn,  ///< (text)

    // Chat
    OnWorldChatIsOverMsg,  ///< (bool)
    OnFamilyChatIsOverMsg,
    OnSystemChatIsOverMsg,  ///< (bool)
    OnGuildChatIsOverMsg,   ///< (bool)
    OnNewWorldMessage,
    OnNewFamilyMessage,
    OnNewSystemMessage,
    OnNewGuildMessage,
    OnMainUIChatMessageNotice,  ///< (bool)

    // Menus of the hub, weather, season records, quests
    OnStartDropdown,
    OnCancelDropdown,
    OnFashionAvatar,
    HideMainUIMenu,
    RefreshPunchTicket,
    OnUpDateWeather,  ///< (int)
    SethMainFeatureState,
    OnUpdateWeaterForcast,
    RefreshRainbowRecord,
    RefreshWorldBossScore,
    RefreshQuestList,
    RefreshQuestOkList,

    // Mall, offers, passes, buffs, rewards, cards, orders, guild, fable books, avatars, activities, gacha, beast
    // master, plaza
    ShowSceneNPCButton = 2133,
    GiftParkBannerClick,  ///< (int)
    UpdateMallData,       ///< (int)
    RefreshSystemTimestamp,
    RefreshFirstRechargeTime,
    RefreshFirstRecharge,  ///< (QuestType, text)
    RefreshBattlePass,
    RefreshBuff,
    RefreshPetRecommend,
    CheckUiQueueFlag,
    OnRewardUIClose,
    OnRewardUIShow,
    MonthlyCardInfoUpdated,
    WeeklyCardInfoUpdated,
    PaidCardInfoUpdated,   ///< (PaidCardType)
    DelayEnableTouchMove,  ///< (int)
    RefreshOrderAll,
    RefreshOrderSub,  ///< (text)
    RefreshGuildMember,
    RefreshGuildInfo,
    RefreshGuildLog,
    OnClickPlayerIcon,      ///< (Player01)
    OnDisPlayBookItem,      ///< (text)
    RefreshPetNotesData,    ///< (text)
    OnBookUpItem,           ///< (user_fable_info)
    UpdateBookUpItem,       ///< (int)
    UpdateBookUpItemData,   ///< (user_fable_info, bool, int)
    UpdateBtnUnEquipState,  ///< (bool)
    SlotMachineOver,
    OnUpdateAvatarSelect,      ///< (int, text, text)
    OnUpdateAvatarSelectShow,  ///< (int, text, text)
    RrfreshDemoAvatar,
    ActivityListDoDarkIn,  ///< (bool)
    RefreshBiweeklyActivity,
    RefreshZongziCoalitionActivity,
    RefreshDishOutThePowerActivity,
    RefreshNightmareStageActivity,
    OnUpdateFableBookSelect,      ///< (text)
    OnUpdateFableBookAutoSelect,  ///< (text)
    OnSendIsShowEvaluateMsg,      ///< (bool)
    OnShowEvaluateMsg,
    RefreshBeastMasterSeasonPoint,
    RefreshBeastMasterLastSeasonPoint,
    RefreshRainbowMode,
    RefreshGachaUiLayoutState,
    RefreshPlazaMap,
};
ENUM_NAMES(NotifyKey, SYNC_DONE_LOGO, SYNC_LOGIN_START, SYNC_SERVER_VERSION, SYNC_LOGIN_REQUEST,
           SYNC_SERVER_LIST_REQUEST, SYNC_ENTER_WORLD, SYNC_RECONNECT, SYNC_CONNECT_GAMESERVER, GS_LOGIN,
           GS_BIND_ACCOUNT, GS_CLIENT_STARTGAME, GS_STARTGAME, SERVER_CONNECTING, CLIENT_TO_SERVER, SERVER_TO_CLIENT,
           FORWARD_GAME_ASSET_READY, SYNC_BUFF, SYNC_HERO, SYNC_PLAYER_DATA, SYNC_NOTIFICATION, SYNC_GAME_FRIENDS_DATA,
           SYNC_FRIENDS_INVITATION_DATA, SYNC_REWARD, SYNC_UNLOCK_DATA, SYNC_MISSION, SYNC_HEART, SYNC_BATTLE,
           TAP_LOGIN, TAP_ATTACK, TAP_PLAY, TAP_SEND_CONVERSATION, FORWARD_UUID_CREATED, ShowUI, ShowFirstUI,
           ShowNextUI, CheckShowUI, ShowUIs, BackUI, DisplayUI, HideUI, HideAllUI, CloseUI, CloseAllUI, SHOW_LOADING_UI,
           HIDE_LOADING_UI, CLOSE_LOADING_SENCE_UI, SET_LOADING_BAR, SET_LOGIN_UI_DATA, SET_LOADING_UI_DATA,
           SET_STARTGAME_UI_DATA, SET_SELECTSERVER_DATA, SET_GAMEPLAY_UI_DATA, SET_PLAYER_UI_DATA, SET_PET_UI_DATA,
           SET_SKILL_UI_DATA, SET_BACKBAG_UI_DATA, SET_MALLSHOP_DATA, SET_MINIMAP_UI_DATA, MiniMap_Incubator,
           MiniMap_ResonanceInstitute, MiniMap_UnlimitedHealthBoss1, MiniMap_UnlimitedHealthBoss2,
           MiniMap_SharedHealthBoss, MiniMap_Farm, SET_MINIRADAR_UI, SET_BATTLEMAP_DATA, SET_BATTLESCENE_DATA,
           SET_FRIENDS_DATA, SET_MAP_DATA, SET_SETTING_DATA, InitSystemUi, CPropLong, CObjPropByte, CActivityCtl,
           RefreshMobiInfo, RefreshCoinInfo, RefreshHatchCoinInfo, RefreshMeleeCoinInfo, RefreshGuildCoinInfo,
           RefreshGeneInfo, TrainingRoundResultUpdated, RefreshIdleInCome, RefreshIdleTime, RefreshMainTopBar,
           RefreshPlayerNameInfo, RefreshFightIsLand, RefreshMoonFesUI, RefreshMeetingMagpieBridge,
           RefreshMeetingMagpieBridgeQuest, SetUnlockInfo, AppendTextBgBuffer, AppendTextBuffer, AppendTextIconBuffer,
           AppendTextQuestBuffer, AppendTextGemBuffer, AppendTextPetSkillBuffer, AddStandardMarquee, OnShopSpecialLight,
           OnIndexData, OnUpDataMobFormation, ShowBornMob, OnUpDataPetCardInfo, OnUpDataMaterialItem,
           OnUpEggZoneProbailityItem, UpdateLevel, UpdateClass, UnLockGrid, UpdateGrid, UpdateGeneFullInfo,
           UpdateGeneMateInfo, UpdateGeneMaxLock, UpdateGeneUnLock, UpdateGenePreview, PlazaCharacterInfo,
           FarmSyncCheckPet, NpcActionEvent, UiHint, UiHintClose, CloseAllCharacter, RemoveMoveVFX,
           CloseAmbrelleSignInUI, OnAmbrelleSignIn, OnWorldChatIsOverMsg, OnFamilyChatIsOverMsg, OnSystemChatIsOverMsg,
           OnGuildChatIsOverMsg, OnNewWorldMessage, OnNewFamilyMessage, OnNewSystemMessage, OnNewGuildMessage,
           OnMainUIChatMessageNotice, OnStartDropdown, OnCancelDropdown, OnFashionAvatar, HideMainUIMenu,
           RefreshPunchTicket, OnUpDateWeather, SethMainFeatureState, OnUpdateWeaterForcast, RefreshRainbowRecord,
           RefreshWorldBossScore, RefreshQuestList, RefreshQuestOkList, ShowSceneNPCButton, GiftParkBannerClick,
           UpdateMallData, RefreshSystemTimestamp, RefreshFirstRechargeTime, RefreshFirstRecharge, RefreshBattlePass,
           RefreshBuff, RefreshPetRecommend, CheckUiQueueFlag, OnRewardUIClose, OnRewardUIShow, MonthlyCardInfoUpdated,
           WeeklyCardInfoUpdated, PaidCardInfoUpdated, DelayEnableTouchMove, RefreshOrderAll, RefreshOrderSub,
           RefreshGuildMember, RefreshGuildInfo, RefreshGuildLog, OnClickPlayerIcon, OnDisPlayBookItem,
           RefreshPetNotesData, OnBookUpItem, UpdateBookUpItem, UpdateBookUpItemData, UpdateBtnUnEquipState,
           SlotMachineOver, OnUpdateAvatarSelect, OnUpdateAvatarSelectShow, RrfreshDemoAvatar, ActivityListDoDarkIn,
           RefreshBiweeklyActivity, RefreshZongziCoalitionActivity, RefreshDishOutThePowerActivity,
           RefreshNightmareStageActivity, OnUpdateFableBookSelect, OnUpdateFableBookAutoSelect, OnSendIsShowEvaluateMsg,
           OnShowEvaluateMsg, RefreshBeastMasterSeasonPoint, RefreshBeastMasterLastSeasonPoint, RefreshRainbowMode,
           RefreshGachaUiLayoutState, RefreshPlazaMap)

}  // namespace client

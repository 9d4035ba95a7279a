#pragma once

#include <optional>

#include "core/settings/local_record.h"
#include "engine/base/event.h"

namespace client {

/// One stored setting: `if (PlayerSetting::Fight::IsAutoPlay())`, `PlayerSetting::Fight::Speed.Set(2)`. Who acts on a
/// change listens to it.
template <class T>
class Setting {
 public:
    explicit Setting(const char* name, T otherwise = T()) : key(name), defaultValue(std::move(otherwise)) {}
    Setting(const Setting&) = delete;

    T operator()() const { return LocalRecord::Load<T>(key, defaultValue); }
    void Set(const T& value) {
        LocalRecord::Save(key, value);
        changed(value);
    }
    const char* Key() const { return key; }

    Event<T> changed;

 private:
    const char* key;
    T defaultValue;
};

/// What the player chose on this device. Keys, types and defaults are those that installed clients have stored.
struct PlayerSetting {
    /// For a new run of the app.
    static void Init();

    struct Login {
        static inline Setting<std::string> userLoginNid{"USER_LOGIN_NID_KEY"};
        static inline Setting<int> userLoginType{"USER_LOGIN_TYPE_KEY", -1};
        static inline Setting<std::string> userGuestUUID{"USER_GUEST_UUID_KEY"};
        static inline Setting<std::string> userCorvaneUUID{"USER_CORVANE_UUID_KEY"};
        static inline Setting<std::string> userGoogleUUID{"USER_GOOGLE_UUID_KEY"};
        static inline Setting<std::string> userAppleUUID{"USER_APPLE_UUID_KEY"};
        static inline Setting<std::string> userSteamUUID{"USER_STEAM_UUID_KEY"};

        /// Guest, developer account, Google, Apple, Steam; empty for another type.
        static std::string GetUUID(int loginType);

        /// Who is logged in, as the login says; some settings belong to one account on one server.
        static inline std::string account, guid, nid;
        static inline int serverId = 0;
        /// "account.server", for the names of what this device keeps for one player; empty before the login.
        static std::string OwnerKey();
    };

    struct Display {
        static constexpr int PET_VIEW_MAX_COUNT = 10;

        static inline Setting<int> qualityLevel{"QUALITY_LEVEL_KEY"};
        static inline Setting<int> gameLanguage{"GAME_LANGUAGE"};
        static inline Setting<int> characterViewCount{"VIEW_COUNT_VALUE_KEY"};
        static int PetViewCount() { return petViewCount(); }
        static void SetPetViewCount(int count);
        static Event<int>& PetViewCountChanged() { return petViewCount.changed; }
        static inline Setting<bool> showSelfName{"SHOW_SELF_NAME", true};
        static inline Setting<bool> showOtherName{"SHOW_OTHER_NAME", true};
        static inline Setting<int> showPetName{"SHOW_PET_NAME", 1};
        static inline Setting<int> showWeaponAvatar{"SHOW_WEAPON_AVATAR", 1};
        static inline Setting<int> targetFrameRate{"TARGET_FRAME_RATE", 30};
        static inline Setting<int> RainbowClickDay{"RAINBOW_CLICK_DAY", -1};
        static inline Setting<bool> isGameFull{"IS_GAME_FULL", false};
        static inline Setting<int> gameResolutions{"GAME_RESOLUTIONS"};

        // Older versions stored both of these in another way, which the first look takes over.
        static bool UseVirtualGamePad();
        static void SetUseVirtualGamePad(bool use);
        static bool HideUIWhenMoving();
        static void SetHideUIWhenMoving(bool hide);
        static bool MovingMainUiVisible() { return !HideUIWhenMoving(); }
        static void SetMovingMainUiVisible(bool visible) { SetHideUIWhenMoving(!visible); }

     private:
        static void EnsureMoveUiFlagsMigrated();
        static inline Setting<int> petViewCount{"", PET_VIEW_MAX_COUNT};  // stored under the empty name
        static inline Setting<bool> useVirtualGamePad{"USE_VIRTUAL_GAMEPAD", true};
        static inline Setting<bool> hideUIWhenMoving{"HIDE_UI_WHEN_MOVING"};
    };

    struct Volume {
        /// Gives both levels their first value.
        static void Init();
        static inline Setting<bool> BgmVolume{"BGM_VOLUME_KEY", true};
        static inline Setting<bool> GeneralVolume{"GENERAL_VOLUME_KEY", true};
        static inline Setting<bool> VoiceVolume{"VOICE_VOLUME_KEY", true};
        static inline Setting<float> bgmVolumeChange{"BGM_VOLUME_CHANGE_KEY"};
        static inline Setting<float> audioVolumeChange{"AUDIO_VOLUME_CHANGE_KEY"};
    };

    struct Fight {
        static inline Setting<bool> IsAutoPlay{"FightIsAutoPlay"};
        static inline Setting<int> Speed{"FightSpeed", 1};
        static inline Setting<bool> BattleCamera{"FightBattleCamera", true};
    };

    struct MiniMap {
        /// Of the account that is logged in; false, with a line in the log, before that.
        static bool IsActiveTeleport();
        static void SetIsActiveTeleport(bool active);
        static std::optional<std::string> TryBuildIsActiveTeleportRecordKey();
    };

    struct Notice {
        static inline Setting<bool> AnnounceNoticeEnabled{"ANNOUNCE_NOTICE_ENABLED_KEY ",
                                                          true};  // the blank belongs to it
        static inline Setting<bool> FarmNoticeEnabled{"FARM_NOTICE_ENABLED_KEY", true};
        static inline Setting<bool> HatchNoticeEnabled{"HATCH_NOTICE_ENABLED_KEY", true};
        static inline Setting<bool> TrainingNoticeEnabled{"TRAINING_NOTICE_ENABLED_KEY", true};
        static inline Setting<bool> GeneNoticeEnabled{"GENE_NOTICE_ENABLED_KEY", true};
        static inline Setting<bool> ActiveNoticeEnabled{"ACTIVE_NOTICE_ENABLED_KEY", true};
    };

    struct UnlockInfoData {
        static inline Setting<std::string> iconUnlockAnimation{"ICON_UNLOCK_ANIMATION"};
    };

    struct Localization {
        /// 0 is Traditional Chinese, 1 English. The device's own language decides until the player does.
        static int Language();
        static void SetLanguage(int language);
        /// The column of the language table, "TW" or "US".
        static std::string GetLanguageText() { return Language() == 0 ? "TW" : "US"; }

     private:
        static inline Setting<int> language{"LocalizationLanguage", 1};
    };

    struct NpcButton {
        enum class Type { None, Show, Hide };
        static inline Setting<int> hideFinger{"HideFinger"};
    };

    /// What pops up by itself, once a day or once a run. A day begins at five in the morning.
    struct DailyPopup {
        static constexpr int ResetHour = 5;
        static std::string GetCurrentResetToken();

        static bool AnnouncementDailyPopup();
        static void SetAnnouncementDailyPopup(bool shows);
        static bool AnnouncementHideToday();
        static void SetAnnouncementHideToday(bool hides);
        static void MarkAnnouncementShownThisSession();
        /// These two are true at the first call of a run only.
        static bool ConsumeLoginUiQueueSlot();
        static bool TryClaimTrailSFinalThisSession();

     private:
        static inline Setting<std::string> hideToday{"DAILY_POPUP_ANNOUNCEMENT_HIDE_TODAY"};
    };

    /// A value from a stored text of "name value" lines; lines that begin with "#" are left out, the first name counts.
    static std::string GetData(const std::string& contentKey, const std::string& key, const std::string& defaultValue);
};

}  // namespace client

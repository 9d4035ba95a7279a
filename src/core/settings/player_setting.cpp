/*
 * Handles the settings that need more than a plain load and store: limits, older keys, names made
 * from the account, day tokens and marks for one run. Lasting values go through Setting or
 * LocalRecord, while the marks sit in the session state that Init resets. The map's teleport
 * record needs the account and server id in Login to be set first.
 */
#include "core/settings/player_setting.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/split_reader.h"
#include "engine/device/device.h"

namespace client {
namespace {

struct Session {
    bool hasShownAnnouncement = false, hasQueuedLoginUi = false, hasClaimedTrailSFinal = false;
};
ProcessState<Session> session;

}  // namespace

void PlayerSetting::Init() {
    *session = {};
}

std::string PlayerSetting::Login::GetUUID(int loginType) {
    switch (loginType) {
        case 0:
            return userGuestUUID();
        case 1:
            return userCorvaneUUID();
        case 2:
            return userGoogleUUID();
        case 3:
            return userAppleUUID();
        case 4:
            return userSteamUUID();
        default:
            return {};
    }
}

// Account "abc" on server 3 gives "abc.3". An empty account or a server id of 0 or less gives an
// empty text, which callers must check.
std::string PlayerSetting::Login::OwnerKey() {
    return account.empty() || serverId <= 0 ? std::string() : fmt::format("{}.{}", account, serverId);
}

void PlayerSetting::Display::SetPetViewCount(int count) {
    // 12 is stored as 10, and -1 as 0.
    petViewCount.Set(std::clamp(count, 0, PET_VIEW_MAX_COUNT));
}

// Derives both newer flags from the older keys unless both are stored. An old SHOW_GAMEPAD of 0
// means no pad, 1 a pad with hiding, 2 a pad without. MOVING_VIEW, if present, has the last word
// on hiding, where 0 means hide. The results are saved directly, so no changed event is raised.
void PlayerSetting::Display::EnsureMoveUiFlagsMigrated() {
    if (LocalRecord::Contains(useVirtualGamePad.Key()) && LocalRecord::Contains(hideUIWhenMoving.Key())) return;
    bool usesPad = true, hides = false;
    if (const auto old = Preferences::Int("SHOW_GAMEPAD")) {
        usesPad = *old != 0;
        hides = *old == 1;
    }
    if (const auto old = Preferences::Int("MOVING_VIEW")) hides = *old == 0;
    LocalRecord::Save(useVirtualGamePad.Key(), usesPad);
    LocalRecord::Save(hideUIWhenMoving.Key(), hides);
}

bool PlayerSetting::Display::UseVirtualGamePad() {
    EnsureMoveUiFlagsMigrated();
    return useVirtualGamePad();
}
void PlayerSetting::Display::SetUseVirtualGamePad(bool use) {
    // Must come before the Set: with just this key stored, the next look would find the other
    // missing and overwrite the player's choice.
    EnsureMoveUiFlagsMigrated();
    useVirtualGamePad.Set(use);
}
bool PlayerSetting::Display::HideUIWhenMoving() {
    EnsureMoveUiFlagsMigrated();
    return hideUIWhenMoving();
}
void PlayerSetting::Display::SetHideUIWhenMoving(bool hide) {
    EnsureMoveUiFlagsMigrated();
    LocalRecord::Save("MOVING_VIEW", hide ? 0 : 1);  // older versions read it
    hideUIWhenMoving.Set(hide);
}

void PlayerSetting::Volume::Init() {
    // The declared default of both levels is 0, so a missing key is stored as 1. A level the
    // player has set to 0 has its key and stays.
    for (auto* level : {&bgmVolumeChange, &audioVolumeChange})
        if (!LocalRecord::Contains(level->Key())) level->Set(1);
}

std::optional<std::string> PlayerSetting::MiniMap::TryBuildIsActiveTeleportRecordKey() {
    const auto owner = Login::OwnerKey();
    if (!owner.empty()) return "MiniMapIsActiveTeleport." + owner;
    Log::Error("[MiniMap] 無法建立飛行券狀態紀錄 key，account/serverId 不完整。account:{}, serverId:{}", Login::account,
               Login::serverId);
    return {};
}

bool PlayerSetting::MiniMap::IsActiveTeleport() {
    const auto key = TryBuildIsActiveTeleportRecordKey();
    return key && LocalRecord::Load<bool>(*key);
}

// Without a complete owner the change is dropped, and the log line from building the key is the
// one trace of it.
void PlayerSetting::MiniMap::SetIsActiveTeleport(bool active) {
    if (const auto key = TryBuildIsActiveTeleportRecordKey()) LocalRecord::Save(*key, active);
}

int PlayerSetting::Localization::Language() {
    // The device is asked just while nothing is stored; the answer is then kept, so a later change
    // of the device's language has no effect.
    if (!LocalRecord::Contains(language.Key())) {
        const std::string device = Device::Language();
        Log::Info("Application.systemLanguage: {}", device);
        language.Set(device.starts_with("zh") ? 0 : 1);
    }
    return language();
}

void PlayerSetting::Localization::SetLanguage(int newLanguage) {
    language.Set(newLanguage);
}

std::string PlayerSetting::DailyPopup::GetCurrentResetToken() {
    const int64_t now = Clock::UnixMilliseconds() / 1000;
    // Going back five hours moves the change of date: at 04:59 the token is still yesterday's, at
    // 05:00 it becomes today's.
    return DateTime::AtUnix(now - ResetHour * 3600, Clock::ZoneOffset(now)).Format("yyyyMMdd");
}

bool PlayerSetting::DailyPopup::AnnouncementHideToday() {
    // A token of an earlier day no longer matches, so the hiding ends without being cleared.
    return hideToday() == GetCurrentResetToken();
}

void PlayerSetting::DailyPopup::SetAnnouncementHideToday(bool hides) {
    if (hides)
        hideToday.Set(GetCurrentResetToken());
    else
        LocalRecord::Remove(hideToday.Key());
}

bool PlayerSetting::DailyPopup::AnnouncementDailyPopup() {
    return !AnnouncementHideToday() && !session->hasShownAnnouncement;
}

// True lifts today's hiding but leaves the session mark, so an announcement already shown in this
// run stays back. False changes nothing.
void PlayerSetting::DailyPopup::SetAnnouncementDailyPopup(bool shows) {
    if (shows) SetAnnouncementHideToday(false);
}

void PlayerSetting::DailyPopup::MarkAnnouncementShownThisSession() {
    session->hasShownAnnouncement = true;
}

bool PlayerSetting::DailyPopup::ConsumeLoginUiQueueSlot() {
    // Sets the mark and returns its former state in one step; Init makes the slot free again.
    return !std::exchange(session->hasQueuedLoginUi, true);
}

bool PlayerSetting::DailyPopup::TryClaimTrailSFinalThisSession() {
    return !std::exchange(session->hasClaimedTrailSFinal, true);
}

std::string PlayerSetting::GetData(const std::string& contentKey, const std::string& key,
                                   const std::string& defaultValue) {
    for (const auto& line : Split(LocalRecord::Load<std::string>(contentKey), '\n')) {
        const SplitReader parts(line, ' ');
        if (line.starts_with('#') || parts.Size() < 2 || parts.Text(0) != key) continue;
        // The value ends at the next blank: "name Big Sword" gives "Big". The carriage return of a
        // Windows line end is taken off, and if nothing is left the default is returned without
        // looking at later lines.
        std::string value = parts.Text(1);
        std::erase(value, '\r');
        return value.empty() ? defaultValue : value;
    }
    return defaultValue;
}

}  // namespace client

/*
 * Registers for push messages and, when the game loses focus, schedules reminders from the player
 * data of that moment. Regaining focus cancels them, so the next loss of focus schedules them
 * afresh with new times. Both kinds of reminder pass through SendNotification, which drops those
 * whose time has already come.
 */
#include "login/notification_manager.h"

#include <ranges>

#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/base/log.h"
#include "engine/device/services.h"
#include "engine/scene/register.h"
#include "game/farm/pet_gene.h"

namespace client {

REGISTER(NotificationManager)

namespace {
constexpr const char* channel = "default_channel";
}

void NotificationManager::Init() {
    // Only the component is limited to one; the registration and the channel below are requested
    // at each call.
    if (!Instance()) SceneObject::Make("NotificationManager").Add<NotificationManager>();
    auto& system = Platform<Notifications>::Get();
    // Answers may come on another thread, which may write to the log.
    system.Register(
        [](const Notifications::Message& message) {
            Log::Info("收到一則推播通知！");
            Log::Info("通知資料 keys:{}", fmt::join(std::views::keys(message), ", "));
            Log::Info("通知資料 values:{}", fmt::join(std::views::values(message), ", "));
        },
        [](const std::string& error) {
            // An empty error is how success is reported here.
            if (error.empty())
                Log::Info("已取得推播通知 token");
            else
                Log::Info("取得推播通知 token 失敗: {}", error);
        });
    system.AskPermission();
    system.AddChannel({.id = channel, .name = "Default Channel", .description = "Full Lives"});
}

void NotificationManager::FocusChanged(bool hasFocus) {
    if (hasFocus) return Platform<Notifications>::Get().CancelAll();
    GeneNotification();
    FarmNotification();
}

void NotificationManager::GeneNotification() {
    const auto& genes = Player().petGene;
    if (!genes || !PlayerSetting::Notice::GeneNoticeEnabled()) return;
    // Each entry gets a reminder with its own remaining time.
    for (const auto& [place, pair] : genes->fullMateingInfo)
        SendNotification(Text("settings00040"), pair.GetRemainingTime());
}

void NotificationManager::FarmNotification() {
    const auto& player = Player();
    // With an idleTime of -1 there is nothing to count from, and the sum below would be
    // meaningless.
    if (player.idleTime == -1 || !PlayerSetting::Notice::FarmNoticeEnabled()) return;
    // Widened before the addition, so the sum is made in 64 bits. For a maximum of 36000, an
    // update at 1000000 with idleTime 6000 and the present at 1010000, the reminder comes in
    // 1036000 - 6000 - 1010000 = 20000 seconds.
    const int64_t full = int64_t{Table<ArgsManager>().IdleRewardMaxTime()} + player.idleClientUpdateTime;
    SendNotification(Text("settings00034"), full - player.idleTime - TimeHelper::GetUnixTimestamp());
}

void NotificationManager::SendNotification(const std::string& text, int64_t seconds) {
    if (seconds <= 0) return;
    Platform<Notifications>::Get().Schedule({.title = "",
                                             .text = text,
                                             .smallIcon = "icon_0",
                                             .largeIcon = "icon_1",
                                             .channel = channel,
                                             .color = {0.012f, 0.639f, 1},
                                             .seconds = double(seconds)});
}

}  // namespace client

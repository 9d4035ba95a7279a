#include "login/notification_manager.h"

#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/device/services.h"
#include "engine/scene/register.h"
#include "game/farm/pet_gene.h"

namespace client {

REGISTER(NotificationManager)

void NotificationManager::Init() {
    if (!Instance()) SceneObject::Make("NotificationManager").Add<NotificationManager>();
    Platform<Notifications>::Get().AskPermission();
}

void NotificationManager::FocusChanged(bool hasFocus) {
    if (hasFocus) return Platform<Notifications>::Get().CancelAll();
    GeneNotification();
    FarmNotification();
}

void NotificationManager::GeneNotification() {
    const auto& genes = Player().petGene;
    if (!genes || !PlayerSetting::Notice::GeneNoticeEnabled()) return;
    for (const auto& [place, pair] : genes->fullMateingInfo)
        SendNotification(Text("settings00040"), pair.GetRemainingTime());
}

void NotificationManager::FarmNotification() {
    const auto& player = Player();
    if (player.idleTime == -1 || !PlayerSetting::Notice::FarmNoticeEnabled()) return;
    const int64_t full = int64_t{Table<ArgsManager>().IdleRewardMaxTime()} + player.idleClientUpdateTime;
    SendNotification(Text("settings00034"), full - player.idleTime - TimeHelper::GetUnixTimestamp());
}

void NotificationManager::SendNotification(const std::string& text, int64_t seconds) {
    if (seconds <= 0) return;
    Platform<Notifications>::Get().Schedule(
        {.title = "", .text = text, .smallIcon = "icon_0", .largeIcon = "icon_1", .seconds = double(seconds)});
}

}  // namespace client

/*
 * Takes the two event packets from the server and hands them to the player's data. One concerns
 * the activities as a whole, and goes to the activity data before listeners and notices hear of
 * it. The other belongs to a single event and is passed on by its id, to a class that does its own
 * checks and notifications.
 */
#include "core/subscriptions.h"
#include "data/state/notice_id.h"
#include "data/state/packet_handlers.h"
#include "story/events/activity_data.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/events/nightmare_stage.h"

// Which events run, and what each of them tells.
namespace client {

namespace {

// The data must be updated first, since listeners and notices that look at it now would otherwise
// still find the old activities.
void CActivityCtl(const DataPacket::CActivityCtl& packet) {
    Player().activityData->CActivityCtl(packet.cmd, packet.data);
    Notify(NotifyKey::CActivityCtl);
    using enum NoticeId;
    // These are refreshed on every such packet, whatever its command. A new notice that depends on
    // which activities run has to be added here to follow them.
    RefreshNotices({NoticeEightDayClick,
                    NoticeChargeTotal,
                    NoticeTopupTotal,
                    NoticeBattlePassReward,
                    NoticeBattlePassQuest,
                    NoticeFirstRecharge,
                    NoticeRecharge690,
                    NoticeRecharge1690,
                    NoticeBiweeklyActivityReward,
                    NoticeSevenDaySignin,
                    NoticeZongziCoalition,
                    NoticeActivityTopupTotal,
                    NoticeMiniMapShuraba,
                    NoticeMainGameUIRightPageEntry,
                    NoticeMiniMapWorldBoss1,
                    NoticeMiniMapWorldBoss2,
                    NoticeNightmareStageActivity,
                    NoticeQixiFestival,
                    NoticeMeetingMagpieBridge,
                    NoticeRemoveActivity,
                    NoticeMoonFes,
                    NoticeGachaToken});
}

// The two fixed ids are compared first, and only then are the nightmare definitions asked, as
// their ids are not fixed here. An id that matches none is dropped without a log entry.
void CEvent(const DataPacket::CEvent& packet) {
    auto& player = Player();
    if (packet.eventId == MoonFesData::EventId)
        player.moonFesData->CEvent(packet.cmd, packet.data);
    else if (packet.eventId == MeetingMagpieBridgeData::EventId)
        player.meetingMagpieBridgeData->CEvent(packet.cmd, packet.data);
    else if (NightmareStageActivityDefinition::IsNightmareStageEvent(packet.eventId))
        player.nightmareStageActivityData->CEvent(packet.eventId, packet.cmd, packet.data);
}

}  // namespace

void PacketHandlers::ListenToEvents() {
    Listen(packets.CActivityCtl, CActivityCtl);
    Listen(packets.CEvent, CEvent);
}

}  // namespace client

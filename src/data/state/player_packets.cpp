/*
 * Takes in the player's record and look, the signals about how far the login has come, and what
 * the server wants shown. A new record replaces the old one as a whole, except for a few values
 * that the client alone knows. Signals are answered, kept as flags or passed to the login.
 * Messages for screens go through Tell, so this code knows the interfaces and not the screens.
 */
#include "app/config.h"
#include "app/in_game_states.h"
#include "app/login_neighbour.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "data/state/packet_handlers.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "net/packet_frame.h"
#include "world/maps/neighbours.h"

// The player's record, how far the server has come with sending it, and what the server has to say.
namespace client {

namespace {

// An id without a case is passed over without a log line.
void CSignal(const DataPacket::CSignal& packet) {
    enum { DataComplete = 1, KeepAlive = 2, ItemsSent = 3, QuestsSent = 4, ChallengeStarsSent = 5, WalkableArea = 6 };
    auto& server = CommonServices::ServerManager();
    switch (packet.signalId) {
        case DataComplete:
            // Closes the login stream first, so that what the server didn't name is gone before
            // the login hears that the data is ready.
            Player().loginStream.End();
            Tell(&ILogin::RecServerReady);
            // A new player is still on his way to the island, and enters when he is there.
            if (CommonServices::curSceneName() == Config::SceneName::Creation && EnterGameState::WaitSignalOne())
                return;
            // Whoever gets here enters now: the flag is cleared and 2 is sent. In the case above
            // the flag stays set and nothing is sent yet.
            EnterGameState::WaitSignalOne() = false;
            server.SSignal.SendData(2);
            Log::Info("玩家數據接收完成");
            break;
        case KeepAlive:
            server.SSignal.SendData(1);
            break;
        case ItemsSent:
            DataCenter::isFinishUserItem = true;
            break;
        case QuestsSent:
            DataCenter::isFinishUserQuest = true;
            break;
        case ChallengeStarsSent:
            DataCenter::isFinishUserChallengeStar = true;
            break;
        case WalkableArea: {
            const auto* characters = ICharacterCtrl::Current();
            // Without a character controller a fixed text goes out, so the server gets an answer
            // either way.
            server.SInput.SendData(characters ? characters->GetAreaHightBug() : "area_high @ @ @ @ @ @ @ @");
            break;
        }
    }
}

// The order matters: "quit" is meant for the old server, so it is sent and flushed before the
// login moves to the new one.
void CReLogin(const DataPacket::CReLogin& packet) {
    Log::Info("[重新登入 CReLogin] serverId:{}", packet.serverId);
    CommonServices::ServerManager().SInput.SendData("quit");
    CommonServices::Network().Flush(GAME_SERVER_ID);
    Tell(&ILogin::MoveToServer, packet.serverId, packet.wsUrl, packet.ticket);
}

/// The client alone knows these. They last over a lost connection, after which the record comes anew.
void TakeAlong(const PlayerData& from, PlayerData& to) {
    // CCharScore overwrites the rest of the record, so another value that the client alone knows
    // has to be copied here if it is to last.
    to.fightTeamNumber = from.fightTeamNumber;
    to.isAutoEnterBattle = from.isAutoEnterBattle;
    to.mapEpisodeIds = from.mapEpisodeIds;
}

void CCharScore(const DataPacket::CCharScore& packet) {
    Log::Info("CCharScore - [登入遊戲時, 初始玩家資料] {}", boost::json::serialize(packet.data));
    PlayerData& record = Player();
    // Built apart from the record in use: if an element can't be read, the constructor raises and
    // the old record stays whole.
    PlayerData sent(packet.data);
    TakeAlong(record, sent);
    // Values that the array doesn't hold, such as hatchCoin, fall back to their defaults until
    // their own packets come. The character object is replaced too, so a pointer kept from before
    // still shows the old look.
    record = std::move(sent);
    // Comes from the settings on the device, so it has to be set again after the record is
    // replaced.
    record.isActiveTeleport = PlayerSetting::MiniMap::IsActiveTeleport();
    // Currencies missing from the array are announced as well, because the replacement has reset
    // them.
    for (const auto& currency :
         {NotifyKey::RefreshMobiInfo, NotifyKey::RefreshCoinInfo, NotifyKey::RefreshHatchCoinInfo,
          NotifyKey::RefreshMeleeCoinInfo, NotifyKey::RefreshGuildCoinInfo, NotifyKey::RefreshGeneInfo,
          NotifyKey::RefreshPunchTicket, NotifyKey::RefreshChallCoinInfo, NotifyKey::RefreshSeasonCoinInfo})
        Notify(currency);
    amountsChanged();
}

// The player's own look; those of others belong to the world.
void CAvatarChange(const DataPacket::CAvatarChange& packet) {
    auto& look = *Player().character;
    if (packet.guid == look.guid) look.ApplyAvatarPart(packet.idx, packet.model);
}

void CMsgUI(const DataPacket::CMsgUI& packet) {
    // Just the first argument is used, and only if it is an object; otherwise the receiver gets
    // null.
    const auto* args = packet.args.empty() ? nullptr : packet.args[0].if_object();
    Tell(&IUiEvents::CMsgUI, packet.uiType, packet.msg, args);
}

}  // namespace

void PacketHandlers::ListenToPlayer() {
    Listen(packets.CSignal, CSignal);
    Listen(packets.CReLogin, CReLogin);
    Listen(packets.CTicket,
           [](const DataPacket::CTicket& packet) { Tell(&ILogin::SetReconnectTicket, packet.ticket); });
    Listen(packets.CBind,
           [](const DataPacket::CBind& packet) { Tell(&ILogin::CBind, packet.bindType, packet.bindUuid); });

    Listen(packets.CCharScore, CCharScore);
    Listen(packets.CAvatarWear,
           [](const DataPacket::CAvatarWear& packet) { Player().character->ApplyAvatarPart(packet.idx, packet.guid); });
    // Taking a part off means applying an empty one at its place.
    Listen(packets.CAvatarUnload,
           [](const DataPacket::CAvatarUnload& packet) { Player().character->ApplyAvatarPart(packet.idx, ""); });
    Listen(packets.CAvatarChange, CAvatarChange);
    Listen(packets.CMonthlyCard, [](const DataPacket::CMonthlyCard& packet) {
        // The enum value is the position in the array that the constructor of PlayerData fills.
        Player().paidCardDatas[size_t(PaidCardType::MonthlyCard)].HandlePacket(packet.cmd, packet.data);
    });
    Listen(packets.CWeeklyCard, [](const DataPacket::CWeeklyCard& packet) {
        Player().paidCardDatas[size_t(PaidCardType::WeeklyCard)].HandlePacket(packet.cmd, packet.data);
    });

    Listen(packets.CMsgUI, CMsgUI);
    Listen(packets.CPlayVideo,
           [](const DataPacket::CPlayVideo& packet) { Tell(&IUiEvents::PlayServerVideo, packet.title); });
}

}  // namespace client

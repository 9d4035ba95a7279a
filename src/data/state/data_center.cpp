#include "data/state/data_center.h"

#include "app/common_services.h"
#include "app/in_game_states.h"
#include "app/login_neighbour.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "net/packet_frame.h"
#include "world/maps/neighbours.h"

namespace client {

void DataCenter::Initialize() {
    playerData = {};

    auto& packets = CommonServices::ClientManager();
    Listen(packets.CSignal, &DataCenter::CSignal);
    Listen(packets.CReLogin, &DataCenter::CReLogin);
}

void DataCenter::Release() {
    for (auto& subscription : subscriptions) subscription.End();
    subscriptions.clear();
}

void DataCenter::InitData() {}

void DataCenter::CSignal(const DataPacket::CSignal& packet) {
    enum { DataComplete = 1, KeepAlive = 2, ItemsSent = 3, QuestsSent = 4, ChallengeStarsSent = 5, WalkableArea = 6 };
    auto& server = CommonServices::ServerManager();
    switch (packet.signalId) {
        case DataComplete:
            if (CommonServices::curSceneName() == "Scene000") return;  // a character is still being made
            EnterGameState::WaitSignalOne() = false;
            if (auto* login = ILogin::Current()) login->RecServerReady();
            server.SSignal.SendData(2);
            Log::Info("玩家數據接收完成");
            break;
        case KeepAlive:
            server.SSignal.SendData(1);
            break;
        case ItemsSent:
            isFinishUserItem = true;
            break;
        case QuestsSent:
            isFinishUserQuest = true;
            break;
        case ChallengeStarsSent:
            isFinishUserChallengeStar = true;
            break;
        case WalkableArea: {
            const auto* characters = ICharacterCtrl::Current();
            server.SInput.SendData(characters ? characters->GetAreaHightBug() : "area_high @ @ @ @ @ @ @ @");
            break;
        }
    }
}

void DataCenter::CReLogin(const DataPacket::CReLogin& packet) {
    Log::Info("[重新登入 CReLogin] serverId:{}", packet.serverId);
    CommonServices::ServerManager().SInput.SendData("quit");
    CommonServices::Network().Flush(GAME_SERVER_ID);
    if (auto* login = ILogin::Current()) login->MoveToServer(packet.serverId, packet.wsUrl, packet.ticket);
}

}  // namespace client

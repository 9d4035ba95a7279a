#include "game/stages/screens/stage_battle.h"

#include "app/config.h"
#include "data/state/data_center.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

/// Takes back what the question has changed, unless a fight comes of it.
Task<> FollowUp(Task<bool> answer) {
    if (co_await answer) co_return;
    if (auto* screens = UIManager::Instance()) screens->ActiveLoading(false);
    // Who asks on the field of an earlier fight is still there, and has to get away from it.
    Player().isStageBattle = Config::SceneName::IsFightScene(CommonServices::curSceneName());
}

}  // namespace

void StageBattle::Begin(const std::string& stageId) {
    Ask([stageId] { CommonServices::ServerManager().SFight.SendData(stageId); });
}

void StageBattle::Ask(std::function<void()> ask) {
    if (request.IsPending()) return;
    if (subscriptions.IsEmpty())
        subscriptions.Listen(CommonServices::ClientManager().CFight.handler, [this](const DataPacket::CFight& packet) {
            if (CFightCmd(packet.cmd) == CFightCmd::CombatStart) request.Answer();
        });
    const auto begin = [ask] {
        Player().isStageBattle = true;
        UI().ActiveLoading(true);  // until the fight begins
        ask();
    };
    // Of the tries that he has.
    const auto covered = CoveredRequest::Cover::AlreadyDown;
    FollowUp(request.Send({.name = "stage battle", .ask = begin, .cover = covered, .isPaid = true})).Forget();
}

}  // namespace client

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
    Ask("fight at " + stageId, {CommonServices::ServerManager().SFight, stageId});
}

void StageBattle::Ask(const std::string& which, const Question& ask) {
    if (request.IsPending()) return;
    request.answered = [] { Player().isStageBattle = true; };  // the player may have given it up already
    request.answered();
    UI().ActiveLoading(true);  // until the fight begins
    const auto begins = [](const DataPacket::CFight& packet) {
        return CFightCmd(packet.cmd) == CFightCmd::CombatStart;
    };
    // Of the tries that he has.
    FollowUp(
        request.Pay(which, ask, {CommonServices::ClientManager().CFight, begins}, CoveredRequest::Cover::AlreadyDown))
        .Forget();
}

}  // namespace client

#include "game/stages/screens/stage_battle.h"

#include "data/state/data_center.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

/// The picture that says "please wait" goes, unless a fight comes of it.
Task<> FollowUp(Task<bool> answer) {
    if (co_await answer) co_return;
    if (auto* screens = UIManager::Instance()) screens->ActiveLoading(false);
}

}  // namespace

void StageBattle::Begin(const std::string& stageId) {
    Ask("fight at " + stageId, {CommonServices::ServerManager().SFight, stageId});
}

void StageBattle::Ask(const std::string& which, const Question& ask) {
    if (request.IsPending()) return;
    request.answered = [] { Tell(&IFight::ComesFromScreen); };  // the player may have given it up already
    UI().ActiveLoading(true);                                   // until the fight begins
    const auto begins = [](const DataPacket::CFight& packet) {
        return CFightCmd(packet.cmd) == CFightCmd::CombatStart;
    };
    // Of the tries that he has.
    FollowUp(
        request.Pay(which, ask, {CommonServices::ClientManager().CFight, begins}, CoveredRequest::Cover::AlreadyDown))
        .Forget();
}

}  // namespace client

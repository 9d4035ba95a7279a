#include "game/training/books/widgets/master_points.h"

#include "core/subscriptions.h"
#include "engine/base/process_state.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/covered_request.h"

namespace client {

namespace {

struct Payment : engine::ProcessWide {
    void OnAnswer() { request.Answer(); }

    CoveredRequest request;
    Subscriptions subscriptions{this};
};

ProcessState<Payment> payment;

}  // namespace

void UsePoints(PointsUse how, const std::string& uid) {
    payment->subscriptions.Listen<&Payment::OnAnswer>(CommonServices::ClientManager().CBeastMaster);
    const auto ask = [how, uid] { CommonServices::ServerManager().SBeastMaster.SendData(int(how), {uid}); };
    payment->request.Pay("points for " + uid, ask).Forget();
}

}  // namespace client

/*
 * Sends the wish as its number, with the uid as the one value, through a single request shared by
 * the whole process, so wishes for different uids hold each other up.
 */
#include "game/training/books/widgets/master_points.h"

#include "engine/base/process_state.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/covered_request.h"

namespace client {

namespace {

ProcessState<CoveredRequest> payment;

}  // namespace

void UsePoints(PointsUse how, const std::string& uid) {
    payment
        ->Pay("points for " + uid, {CommonServices::ServerManager().SBeastMaster, int(how), Values{uid}},
              CommonServices::ClientManager().CBeastMaster)
        .Forget();
}

}  // namespace client

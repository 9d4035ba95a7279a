/*
 * Passes the manager's own packet fields to Register when it is built.
 */
#include "net/mud_client_mgr.h"

namespace client {

MudClientMgr::MudClientMgr() {
    engine::Access::OwnFields<MudClientMgr>([this](std::string_view, auto field) { Register(this->*field); });
}

MudClientMgr::~MudClientMgr() = default;

}  // namespace client

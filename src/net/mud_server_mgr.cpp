#include "net/mud_server_mgr.h"

namespace client {

MudServerMgr::MudServerMgr() {
    engine::Access::OwnFields<MudServerMgr>([this](std::string_view, auto field) {
        auto& packet = this->*field;
        Register(packet.server, packet);
    });
}

MudServerMgr::~MudServerMgr() = default;

}  // namespace client

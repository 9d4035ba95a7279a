#pragma once

#include "core/subscriptions.h"

namespace client::MessageLayer {

/// Opens the older start page, and begins the services of the message layer when a game starts from there.
class ServerMgr : public Component {
    DESCRIBE(ServerMgr, Component, FIELDS(uuid, ip, port))

 public:
    std::string uuid = "gm001", ip = "127.0.0.1";
    uint32_t port = 80;

 private:
    void Created() override;
    void Started() override;
    void OnStartGame();

    Subscriptions subscriptions{this};
};

}  // namespace client::MessageLayer

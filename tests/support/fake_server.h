#pragma once

#include <string>
#include <vector>

#include "net/mud_client_mgr.h"
#include "net/network.h"
#include "standin/client_link.h"

namespace client {

/// A server that a test plays without a network: it reads what the client sends, and what it sends has arrived at once.
///
///     FakeServer server;
///     tap(button);
///     EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(ui_bag, )"));
///     server.Send(pet);                       // a DataPacket::CPetAdd
class FakeServer {
 public:
    explicit FakeServer(uint8_t connection = GAME_SERVER_ID);

    /// What the client sent since the last call.
    std::vector<std::string> TakeRequests();
    /// The same for a stand-in that answers by itself.
    std::vector<standin::Request> ReadRequests();

    template <class Packet>
    void Send(const Packet& packet) {
        SendFrame(standin::ClientLink::FrameOf(packet));
    }
    void SendFrame(ByteView frame) {
        Network::ClientManager().ResolvePacket(connection, link.Encipher(frame));
        Network::ClientManager().ReadNetProtocol(connection);
    }

 private:
    const uint8_t connection;
    standin::ClientLink link;
};

}  // namespace client

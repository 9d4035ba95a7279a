/*
 * Reads what the client has queued for one connection and turns it into texts such as a test can
 * compare. ReadRequests empties the queue through the link, and TakeRequests builds on it, so a
 * request is handed out once, by whichever is called first.
 */
#include "tests/support/fake_server.h"

#include "net/mud_server_mgr.h"

namespace client {
namespace {

std::string TextOf(const Values& values) {
    return boost::json::serialize(values.Json());
}
// For values that fmt can write as they are; the plain function above wins for Values.
template <class Value>
const Value& TextOf(const Value& value) {
    return value;
}

template <class Packet>
std::string TextOf(std::string_view name, const standin::Request& request) {
    Packet packet;
    request.ReadInto(packet);
    std::string fields;
    engine::Access::OwnFields<Packet>([&](std::string_view, auto field) {
        fmt::format_to(std::back_inserter(fields), "{}{}", fields.empty() ? "" : ", ", TextOf(packet.*field));
    });
    return fmt::format("{}({})", name, fields);
}

}  // namespace

// Brings both ends of the connection to their beginning, with empty first packets, before a frame
// is exchanged.
FakeServer::FakeServer(uint8_t connection) : connection(connection) {
    Network::ServerManager().FirstPacketLPCTalkVersion(connection, {});
    Network::ClientManager().ResetFirstReceive(connection, {});
}

std::vector<standin::Request> FakeServer::ReadRequests() {
    MudServerMgr& client = Network::ServerManager();
    std::vector<standin::Request> requests;
    // Frames that the link makes no request of are skipped, and the reading goes on.
    while (client.HasData(connection))
        if (const auto request = link.Read(client.GetData(connection))) requests.push_back(*request);
    return requests;
}

std::vector<std::string> FakeServer::TakeRequests() {
    MudServerMgr& client = Network::ServerManager();
    std::vector<std::string> texts;
    for (const auto& request : ReadRequests())
        engine::Access::OwnFields<MudServerMgr>([&](std::string_view name, auto field) {
            using Packet = std::remove_cvref_t<decltype(client.*field)>;
            // The server is compared as well as the id, so a packet of another connection with the
            // same id isn't taken for this one.
            if (Packet::server == connection && (client.*field).Id() == request.packetId)
                texts.push_back(TextOf<Packet>(name, request));
        });
    return texts;
}

}  // namespace client

#include <fstream>

#include "engine/base/log.h"
#include "net/mud_client_mgr.h"
#include "standin/client_link.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

/// Takes the bytes as a server's: an odd first byte means a message as it stands, an even one frames in two messages.
void FeedToClient(ByteView input) {
    MudClientMgr client;
    client.CCharShow.handler.Add(
        [](const auto& packet) { return packet.PetList().size() + packet.Picture() + packet.Frame(); });
    client.ResetFirstReceive(GAME_SERVER_ID, {});
    if (input.size() < 2) return;
    const ByteView bytes = input.subspan(2);
    if (input[0] & 1) {
        client.ResolvePacket(GAME_SERVER_ID, bytes);
    } else {
        standin::ClientLink server;
        const size_t cut = std::min<size_t>(input[1], bytes.size());
        client.ResolvePacket(GAME_SERVER_ID, server.Encipher(bytes.first(cut)));
        client.ReadNetProtocol(GAME_SERVER_ID);
        client.ResolvePacket(GAME_SERVER_ID, server.Encipher(bytes.subspan(cut)));
    }
    for (size_t left = bytes.size(); left > 0; left -= std::min<size_t>(left, 6))
        client.ReadNetProtocol(GAME_SERVER_ID);
}

/// What a fuzzer found worth trying, a line of hexadecimal digits each.
TEST(CorpusTest, NoBytesOfAServerDoHarm) {
    size_t logged = 0;
    const int listener = engine::Log::AddListener([&](auto, const std::string& line) { logged += line.size(); });
    std::ifstream corpus("tests/net/corpus.txt");
    for (std::string line; corpus >> line;) {
        Bytes input;
        for (size_t i = 0; i + 1 < line.size(); i += 2) input.push_back(std::stoi(line.substr(i, 2), nullptr, 16));
        FeedToClient(input);
    }
    engine::Log::RemoveListener(listener);
    EXPECT_GT(logged, 0);
}

}  // namespace
}  // namespace client

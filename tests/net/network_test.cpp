/*
 * Runs the client's one Network object against a local WebSocket peer and checks which tips it
 * gives and which bytes cross. The tips write into a shared list, which Hear waits on, returns and
 * empties, so a comparison starts where the previous one stopped. The clock is moved by hand, so
 * waits of many seconds take a few steps. Where the contents of messages matter, a ClientLink
 * plays the server's side of the cipher and reads the version tag first.
 */
#include "net/network.h"

#include <random>

#include "core/common_services.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "net/server_state.h"
#include "standin/client_link.h"
#include "tests/support/engine_test.h"
#include "tests/support/fake_server.h"
#include "tests/support/log_recorder.h"
#include "tests/support/web_socket_peer.h"

namespace client {
namespace {

using engine::WebSocketPeer;
using testing::ElementsAre;

std::vector<std::string> heard;

struct Tips : INetTips {
    explicit Tips(bool reconnects) : reconnects(reconnects) {}
    void OnConnecting() override { heard.push_back("connecting"); }
    void OnConnected() override { heard.push_back("connected"); }
    void OnConnectionError(const std::string&) override { heard.push_back("error"); }
    void OnDisconnected(uint16_t code) override { heard.push_back(fmt::format("disconnected {}", code)); }
    void OnReconnecting() override { heard.push_back("reconnecting"); }
    // Closing from inside the tip is what ends a connection that is given up, and it is heard as
    // "disconnected 0" right after "stop".
    void OnStopReconnect(uint8_t connection) override {
        heard.push_back("stop");
        Network::Instance().CloseConnection(connection);
    }
    bool OnReconnect() override { return reconnects; }
    bool reconnects;
};

struct HandTime : engine::TimeSource {
    // Static, so a test can still move the time after the Clock has taken ownership of the source.
    // Nothing sets it back between tests, which is why they add to it instead of assigning.
    static inline double seconds = 0;
    double SteadySeconds() override { return seconds; }
    int64_t UnixMilliseconds() override { return 0; }
    int ZoneOffset(int64_t) override { return 0; }
};

class NetworkTest : public engine::EngineTest {
 protected:
    NetworkTest() {
        engine::Clock::SetSource(std::make_unique<HandTime>());
        RealTime::InitStartupTime();
        network.SetTips(std::make_shared<Tips>(true));
        heard.clear();
    }
    /// Steps until the tips have heard so much, and returns it.
    std::vector<std::string> Hear(size_t count) {
        // The count is a minimum: further tips from the same step are returned too, and the
        // caller's exact list then fails.
        EXPECT_TRUE(StepUntil([&] { return heard.size() >= count; }));
        return std::exchange(heard, {});
    }
    void Open(WebSocketPeer& peer, uint8_t id, int autoReconnectCount = -1) {
        network.OpenConnection({peer.Url(), autoReconnectCount}, id);
        peer.Accept();
        EXPECT_THAT(Hear(2), ElementsAre("connecting", "connected"));
    }

    Network& network = Network::Instance();
};

TEST_F(NetworkTest, PacketsCrossInPiecesAndSurviveALostConnection) {
    std::mt19937 random(1);
    std::vector<int> received, expected, answered;
    Network::ClientManager().CSignal.handler.Add([&](const auto& signal) {
        received.push_back(signal.signalId);
        Network::ServerManager().SSignal.SendData(signal.signalId);
    });
    WebSocketPeer peer;
    for (int round = 0; round < 2; ++round) {
        Open(peer, GAME_SERVER_ID);
        // A new link for each round, since the cipher begins anew on both sides with a connection.
        standin::ClientLink link;
        EXPECT_FALSE(link.Read(peer.Receive()));
        Bytes frames;
        for (int i = 0; i < 200; ++i) {
            DataPacket::CSignal signal;
            signal.signalId = round * 1000 + i;
            expected.push_back(signal.signalId);
            const Bytes frame = standin::ClientLink::FrameOf(signal);
            frames.insert(frames.end(), frame.begin(), frame.end());
        }
        // The joined frames are cut without regard to where one ends, in pieces of 0 to 299 bytes,
        // so a message may hold several frames, part of one or nothing. A piece of 0 leaves pos
        // where it is and the loop draws again. Pieces are enciphered in the order they are sent,
        // because the cipher runs on from one to the next.
        for (size_t pos = 0; pos < frames.size();) {
            const size_t size = std::min<size_t>(frames.size() - pos, random() % 300);
            peer.Send(link.Encipher(ByteView(frames).subspan(pos, size)));
            pos += size;
        }
        ASSERT_TRUE(StepUntil([&] { return received.size() == expected.size(); }));
        for (int i = 0; i < 200; ++i) {
            Step();
            DataPacket::SSignal answer;
            link.Read(peer.Receive())->ReadInto(answer);
            answered.push_back(answer.signalId);
        }
        peer.Vanish();
        // 1006 is the WebSocket code for a connection lost without a closing handshake. Open
        // passed a retry count of -1, so the loss goes straight to "stop" with no new try.
        EXPECT_THAT(Hear(4), ElementsAre("error", "disconnected 1006", "stop", "disconnected 0"));
        const LogRecorder log;
        Network::ServerManager().SSignal.SendData(9);
        EXPECT_FALSE(Network::ServerManager().HasData(GAME_SERVER_ID)) << "nothing is kept for another connection";
        EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr("is not open")));
    }
    EXPECT_EQ(received, expected);
    EXPECT_EQ(answered, expected);
}

TEST_F(NetworkTest, TheLastWordsLeaveBeforeTheProgramEnds) {
    WebSocketPeer peer;
    Open(peer, GAME_SERVER_ID);
    Network::ServerManager().SInput.SendData("first");
    Network::ServerManager().SInput.SendData("quit");
    // Flush has to send both requests by itself, as no Step comes before the peer reads.
    network.Flush(GAME_SERVER_ID);
    standin::ClientLink link;
    EXPECT_FALSE(link.Read(peer.Receive()));
    for (const char* expected : {"first", "quit"}) {
        DataPacket::SInput input;
        link.Read(peer.Receive())->ReadInto(input);
        EXPECT_EQ(input.arg, expected);
    }
}

TEST_F(NetworkTest, TriesAgainAsOftenAsItMay) {
    auto peer = std::make_unique<WebSocketPeer>();
    Open(*peer, LOGIN_SERVER_ID, 2);
    peer.reset();
    EXPECT_THAT(Hear(2), ElementsAre("error", "disconnected 1006"));
    const auto tryAgain = [&](size_t count) {
        // The wait ends between 4.9 and 5.1 seconds and starts over after each try. Counted from
        // the first loss, the tries come at 5.1 and 10.2 seconds; at 10.0 nothing may happen yet,
        // though a fixed beat of 5 seconds would be due.
        HandTime::seconds += 4.9;
        Step();
        EXPECT_THAT(heard, ElementsAre());
        HandTime::seconds += 0.2;
        return Hear(count);
    };
    EXPECT_THAT(tryAgain(4), ElementsAre("connecting", "reconnecting", "error", "disconnected 1006"));
    EXPECT_THAT(tryAgain(6),
                ElementsAre("connecting", "reconnecting", "error", "disconnected 1006", "stop", "disconnected 0"));
    HandTime::seconds += 10;
    Step();
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(NetworkTest, ANewConnectionTakesThePlaceOfTheOldOne) {
    WebSocketPeer first, second;
    Open(first, GAME_SERVER_ID);
    network.OpenConnection({second.Url()}, GAME_SERVER_ID);
    // The old connection under the same id is closed with 1000, the normal closing code, before
    // the new one is tried.
    EXPECT_THAT(Hear(2), ElementsAre("disconnected 1000", "connecting"));
    first.Receive();  // the version tag
    EXPECT_EQ(first.ReceiveClose(), 1000);
    second.Accept();
    EXPECT_THAT(Hear(1), ElementsAre("connected"));
    EXPECT_TRUE(network.IsConnected(GAME_SERVER_ID));
    network.CloseAllConnection();
    EXPECT_THAT(heard, ElementsAre("disconnected 1000"));
    EXPECT_FALSE(network.IsConnected(GAME_SERVER_ID));
}

TEST_F(NetworkTest, AnAddressThatLeadsNowhereEndsDisconnected) {
    network.OpenConnection({""}, GAME_SERVER_ID);
    EXPECT_THAT(Hear(5), ElementsAre("connecting", "error", "disconnected 1006", "stop", "disconnected 0"));
}

TEST_F(NetworkTest, NotesInTheGamesScenesThatThePlayerIsNotLoggedIn) {
    int notes = 0;
    const int listener = engine::Log::AddListener(
        [&](engine::LogLevel, const std::string& line) { notes += line.find("[心跳包]") != line.npos; });
    WebSocketPeer peer;
    Open(peer, GAME_SERVER_ID);
    const auto notesAfter = [&](const std::string& scene, double seconds) {
        CommonServices::curSceneName() = scene;
        HandTime::seconds += seconds;
        Step();
        return std::exchange(notes, 0);
    };
    EXPECT_EQ(notesAfter("MainScene", 9.9), 0);
    // 9.9 seconds were too few, 10.1 in all bring one note. The two later waits of 10.1 seconds
    // bring none, first because of the scene, then because of the server state.
    EXPECT_EQ(notesAfter("MainScene", 0.2), 1);
    EXPECT_EQ(notesAfter("LoginPage", 10.1), 0);
    ServerState::SetState(ServerState::GameServerConnected);
    EXPECT_EQ(notesAfter("MainScene", 10.1), 0);
    // The listener holds a reference to notes, so it must go before the test returns.
    engine::Log::RemoveListener(listener);
}

TEST_F(NetworkTest, TheFakeServerSpeaksWithTheClient) {
    FakeServer server;
    Network::ServerManager().SClick.SendData("ui_bag", "0");
    Network::ServerManager().SQuery.SendData(1, {"a", 2});
    // Neither direction needs a Step here: requests can be taken right after they are made, and
    // Send reaches the handler before it returns.
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(ui_bag, 0)", "SQuery(1, [\"a\",2])"));
    int amount = 0;
    Network::ClientManager().CItemUpdate.handler.Add([&](const auto& item) { amount = item.amount; });
    DataPacket::CItemUpdate item;
    item.amount = 7;
    server.Send(item);
    EXPECT_EQ(amount, 7);
}

}  // namespace
}  // namespace client

/*
 * Drives a WebSocket against a scripted peer and compares the exact sequence of events it reports.
 * The fixture's callbacks turn each event into a string in one shared list, so order and count are
 * checked together. A test connects, lets the peer accept or misbehave, and steps the engine until
 * enough events have arrived. Reconnecting does not empty that list, so later expectations include
 * the earlier events unless the test clears them.
 */
#include "engine/net/web_socket.h"

#include "tests/support/engine_test.h"
#include "tests/support/web_socket_peer.h"

namespace engine {
namespace {

using testing::ElementsAre;
using Bytes = WebSocket::Bytes;

Bytes BytesOf(std::string_view text) {
    return {text.begin(), text.end()};
}

class WebSocketTest : public EngineTest {
 protected:
    // Calling this again destroys the previous socket before the new one is made, because emplace
    // replaces the value in place. The callbacks write to the fixture's members, so those must
    // outlive the socket's events.
    void Connect(const std::string& url, WebSocket::Limits limits = {}) {
        WebSocket::Events heard;
        heard.opened = [this] { events.push_back("opened"); };
        heard.received = [this](const Bytes& message) { events.emplace_back(message.begin(), message.end()); };
        heard.failed = [this](const std::string& error) {
            events.push_back("failed");
            lastError = error;
        };
        heard.closed = [this](int code) { events.push_back(fmt::format("closed {}", code)); };
        socket.emplace(url, heard, limits);
    }
    void ConnectToPeer() {
        Connect(peer.Url());
        peer.Accept();
        // A failed ASSERT returns from this helper only, so the calling test goes on and fails
        // later at its own expectations.
        ASSERT_TRUE(StepUntil([this] { return socket->IsOpen(); }));
    }
    // Waits for at least this many events, so a surplus one passes here and is caught by the
    // comparison of the whole list.
    bool SeeEvents(size_t count) {
        return StepUntil([&] { return events.size() >= count; });
    }

    WebSocketPeer peer;
    std::optional<WebSocket> socket;
    std::vector<std::string> events;
    std::string lastError;
};

TEST_F(WebSocketTest, CarriesMessagesBothWaysInOrder) {
    Connect(peer.Url());
    EXPECT_FALSE(socket->Send(BytesOf("too early")));
    peer.Accept();
    ASSERT_TRUE(SeeEvents(1));

    // Five million bytes exceed the 65,535 that a 16-bit frame length can state, so this message
    // needs the 64-bit form. The empty string covers the other end.
    const std::string large(5'000'000, 'x');
    for (const auto& text : {std::string("a"), std::string(), large, std::string("b")}) {
        EXPECT_TRUE(socket->Send(BytesOf(text)));
        EXPECT_EQ(peer.Receive(), BytesOf(text));
    }
    peer.Send(BytesOf("1"));
    peer.SendInPieces({BytesOf("in "), BytesOf("three "), BytesOf("pieces")});
    peer.Send(BytesOf(large));
    peer.Close(4001);
    // Five events are the opening, three messages and the close: the pieces must arrive joined as
    // one message.
    ASSERT_TRUE(SeeEvents(5));
    EXPECT_THAT(events, ElementsAre("opened", "1", "in three pieces", large, "closed 4001"));
    EXPECT_FALSE(socket->Send(BytesOf("too late")));
}

TEST_F(WebSocketTest, EveryFaultGivesOneErrorAndOneClose) {
    struct Case {
        const char* name;
        std::string url;
        bool opens;
        std::function<void()> fault;
        WebSocket::Limits limits;
    };
    // The temporary peer is gone at the end of this statement, which leaves an address where
    // nobody listens.
    const std::string nobody = WebSocketPeer().Url();
    auto sends = [this](const Bytes& bytes) {
        return [this, bytes] {
            peer.Accept();
            peer.SendRaw(bytes);
        };
    };
    // The frame announces 100 bytes but only three follow before the connection goes.
    auto vanishes = [this, sends] {
        sends({0x82, 100, 1, 2, 3})();
        peer.Vanish();
    };
    // The flag tells whether "opened" must come before the failure. In the endless message, 127
    // says that the next eight bytes hold the length, here about 9 * 10^18, so it can never be
    // complete.
    const std::vector<Case> cases = {
        {"no address", "not an address", false, [] {}, {}},
        {"another protocol", "http://127.0.0.1/", false, [] {}, {}},
        {"refused", nobody, false, [] {}, {}},
        {"garbage for an answer", peer.Url(), false, [&] { peer.AnswerInstead("\x01garbage\r\n\r\n"); }, {}},
        {"turned away", peer.Url(), false, [&] { peer.AnswerInstead("HTTP/1.1 404 Not Found\r\n\r\n"); }, {}},
        {"garbage for a message", peer.Url(), true, sends(Bytes(20, 0xff)), {}},
        {"endless message", peer.Url(), true, sends({0x82, 127, 0x7f, 0, 0, 0, 0, 0, 0, 0}), {}},
        {"gone within a message", peer.Url(), true, vanishes, {}},
        {"silent once open", peer.Url(), true, [&] { peer.Accept(); }, {.silence = 0.1}},
        {"silent from the start", peer.Url(), false, [] {}, {.connecting = 0.1}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        events.clear();
        lastError.clear();
        Connect(each.url, each.limits);
        each.fault();
        EXPECT_TRUE(SeeEvents(each.opens ? 3 : 2));
        // One more step gives a second error or close the chance to show up before the exact
        // comparison.
        Step();
        if (each.opens)
            EXPECT_THAT(events, ElementsAre("opened", "failed", "closed 1006"));
        else
            EXPECT_THAT(events, ElementsAre("failed", "closed 1006"));
        EXPECT_NE(lastError, "");
    }
}

TEST_F(WebSocketTest, ClosingSendsWhatIsUnderWayAndHearsNothingMore) {
    ConnectToPeer();
    socket->Send(BytesOf("last words"));
    peer.Send(BytesOf("unheard"));
    // No step runs between the peer's message and this call, so the message is still undelivered,
    // and the step below must bring the close without it.
    socket->Close(4002);
    EXPECT_FALSE(socket->IsOpen());
    Step();
    EXPECT_THAT(events, ElementsAre("opened", "closed 4002"));
    EXPECT_EQ(peer.Receive(), BytesOf("last words"));
    EXPECT_EQ(peer.ReceiveClose(), 4002);

    ConnectToPeer();
    EXPECT_THAT(events, ElementsAre("opened", "closed 4002", "opened"));
}

TEST_F(WebSocketTest, MayBeDestroyedAtAnyTime) {
    Connect(peer.Url());
    socket.reset();  // while connecting

    WebSocketPeer other;
    std::optional<WebSocket> own;
    // The callback destroys the socket that is calling it, so the code raising the event must not
    // touch its object after the callback returns.
    own.emplace(other.Url(), WebSocket::Events{.opened = [&] { own.reset(); }});  // inside its own event
    other.Accept();
    EXPECT_TRUE(StepUntil([&] { return !own; }));
    EXPECT_EQ(other.ReceiveClose(), WebSocket::normalClosure);
    EXPECT_THAT(events, ElementsAre());
}

TEST_F(WebSocketTest, TrustsOnlyCertificatesThatTheSystemKnows) {
    WebSocketPeer secured(WebSocketPeer::Kind::Secured);
    Connect(secured.Url());
    EXPECT_THROW(secured.Accept(), std::exception);
    ASSERT_TRUE(SeeEvents(2));
    EXPECT_THAT(lastError, testing::HasSubstr("certificate"));

    // The variable is set only around the connect call, so the test depends on the socket reading
    // it before its constructor returns.
    setenv("SSL_CERT_FILE", secured.CertificateFile().c_str(), 1);
    Connect(secured.Url());
    unsetenv("SSL_CERT_FILE");
    secured.Accept();
    secured.Send(BytesOf("secret"));
    // Two of the four events are left over from the refused connection above.
    ASSERT_TRUE(SeeEvents(4));
    EXPECT_THAT(events, ElementsAre("failed", "closed 1006", "opened", "secret"));
}

}  // namespace
}  // namespace engine

/*
 * Turns requests into the bytes a connection would carry and compares them in hex. The fixture
 * opens both connections on its own MudServerMgr, and Sent takes the next waiting message and lets
 * that connection's link decipher it into number and record. Manager and link must see the same
 * messages in the same order, as their ciphers move together.
 */
#include "core/common_services.h"
#include "net/mud_server_mgr.h"
#include "standin/client_link.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using engine::EngineTest;
using testing::ElementsAre;

std::string Hex(ByteView bytes) {
    return fmt::format("{:02X}", fmt::join(bytes, " "));
}

class RequestsTest : public EngineTest {
 protected:
    RequestsTest() {
        for (const uint8_t connection : {LOGIN_SERVER_ID, GAME_SERVER_ID}) {
            server.FirstPacketLPCTalkVersion(connection, {});
            EXPECT_EQ(Sent(connection), "tag");
        }
    }

    /// Number and record of the next request that waits for a connection.
    std::string Sent(uint8_t connection) {
        if (!server.HasData(connection)) return "nothing";
        const auto request = links[connection].Read(server.GetData(connection));
        return request ? fmt::format("{:X}: {}", request->packetId, Hex(request->record)) : "tag";
    }

    MudServerMgr server;
    // Indexed by connection number, so both ids must stay below 2.
    standin::ClientLink links[2];
};

TEST_F(RequestsTest, FieldsTravelInOrderAndCutToTheirWidth) {
    // Numbers go high byte first and lose the upper bytes that do not fit: 70000 is 0x11170 and
    // travels as 11 70, 260 is 0x104 and becomes 04 in one byte. Fractions are cut toward zero, so
    // -2.7 is sent as -2, FF FE. A string stops at its first zero byte, which ends it on the wire
    // as well.
    const std::vector<std::pair<std::function<void()>, std::string>> cases{
        {[&] { server.SLogin.SendData("g", "t"); }, "8001: 67 00 74 00 6D 6F 62 69 6C 65 00"},
        {[&] { server.SMoveTo.SendData(-2, 256, 70000, 260, 1); }, "8002: FF FE 01 00 11 70 04 01"},
        {[&] { server.SSignal.SendData(-2); }, "8004: FF FF FF FE"},
        {[&] { server.SReward.SendData(70000, nullptr); }, "8006: 11 70 6E 75 6C 6C 00"},
        {[&] { server.SEggHatch.SendData(6, 3); }, "800C: 06 03 5B 5D 00"},
        {[&] {
             // JSON travels as UTF-8 text with a closing zero; the quote is escaped as 5C 22 and
             // the character after it takes three bytes.
             server.SQuery.SendData(1, {1, "\"二"});
         },
         "8017: 01 5B 31 2C 22 5C 22 E4 BA 8C 22 5D 00"},
        {[&] { server.SStoryline.SendData(2, std::vector<std::string>{"a"}); }, "8025: 02 5B 22 61 22 5D 00"},
        {[&] { server.SMapInfo.SendData("", -2.7f, 0, 2.7f, 1); }, "802A: 00 FF FE 00 00 00 02 01"},
        {[&] { server.SChainPack.SendData(300); }, "8035: 2C"},
        {[&] { server.SMall.SendData(300, 1); }, "8036: 01 2C 01"},
        {[&] { server.SInput.SendData(""); }, "nothing"},
        {[&] { server.SInput.SendData(std::string("a\0b", 3)); }, "8003: 61 00"},
    };
    for (const auto& [send, expected] : cases) {
        send();
        EXPECT_EQ(Sent(GAME_SERVER_ID), expected);
    }
    server.MT_LToken.SendData("t", 3, "d");
    EXPECT_EQ(Sent(LOGIN_SERVER_ID), "1002: 74 00 00 03 64 00");
}

TEST_F(RequestsTest, AFrameThatIsTooLongIsNotSent) {
    // With its closing zero the longest text gives a record of 32762 bytes; one byte more and the
    // request is dropped.
    server.SInput.SendData(std::string(32768 - 7, 'x'));
    EXPECT_TRUE(server.HasData(GAME_SERVER_ID));
    server.ClearBuffer(GAME_SERVER_ID);
    server.SInput.SendData(std::string(32768 - 6, 'x'));
    EXPECT_FALSE(server.HasData(GAME_SERVER_ID));
    server.SLook.SendData("a");
    EXPECT_EQ(Sent(GAME_SERVER_ID), "8005: 61 00") << "what was dropped garbles nothing";
}

TEST_F(RequestsTest, AnOpenedConnectionBeginsWithTheTagAndForgetsWhatWaited) {
    server.SLook.SendData("lost");
    server.FirstPacketLPCTalkVersion(GAME_SERVER_ID, {});
    // Opening again restarts the manager's cipher, so the link is replaced too.
    links[GAME_SERVER_ID] = standin::ClientLink();
    server.SLook.SendData("a");
    EXPECT_EQ(Sent(GAME_SERVER_ID), "tag");
    EXPECT_EQ(Sent(GAME_SERVER_ID), "8005: 61 00");
    EXPECT_EQ(Sent(GAME_SERVER_ID), "nothing");

    MudServerMgr neverOpened;
    neverOpened.SLook.SendData("a");
    EXPECT_FALSE(neverOpened.HasData(GAME_SERVER_ID));
}

TEST_F(RequestsTest, SomeRequestsTellTheClientToo) {
    std::vector<std::string> seen;
    server.SFight.activeLoading.Add([&] { seen.push_back("loading"); });
    server.SGuild.groupActionRequested.Add([&](int cmd) { seen.push_back(fmt::format("group {}", cmd)); });
    server.SFight.SendData("S1");
    server.SGuild.SendData(6);
    EXPECT_THAT(seen, ElementsAre("loading", "group 6"));
    server.SClick.SendData("ui_bag", "");
    EXPECT_FALSE(CommonServices::ConsumeEnterAreaRequested());
    server.SClick.SendData("enter_area", "1");
    // Asking also clears the mark, so the second question gets a no.
    EXPECT_TRUE(CommonServices::ConsumeEnterAreaRequested());
    EXPECT_FALSE(CommonServices::ConsumeEnterAreaRequested());
}

}  // namespace
}  // namespace client

/*
 * Feeds a client connection the bytes a server would send and checks what its listeners hear.
 * `ClientLink` composes and enciphers frames, `ResolvePacket` takes them in, and `ReadNetProtocol`
 * hands complete ones to the listeners. Nothing is heard before that last call, so tests feed
 * first and read afterwards. The fixture's listeners note what they hear in `seen`, which `Take`
 * empties.
 */
#include <random>

#include "net/lpc_talk.h"
#include "net/mud_client_mgr.h"
#include "standin/client_link.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using engine::EngineTest;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr uint8_t game = GAME_SERVER_ID;

void Append(Bytes& to, const Bytes& bytes) {
    to.insert(to.end(), bytes.begin(), bytes.end());
}

class MessagesTest : public EngineTest {
 protected:
    MessagesTest() {
        client.ResetFirstReceive(game, {});
        // Items are noted as their amount and signals as a negative number, so one list shows both
        // kind and order: a signal 7 appears as -7.
        client.CItemUpdate.handler.Add([this](const auto& item) { seen.push_back(item.amount); });
        client.CSignal.handler.Add([this](const auto& signal) { seen.push_back(-signal.signalId); });
    }

    static Bytes Item(int amount) {
        DataPacket::CItemUpdate item;
        item.guid = "guid";
        item.amount = amount;
        return standin::ClientLink::FrameOf(item);
    }
    /// The records of one frame after another one's header.
    static Bytes Frame(int protocol, int id, const std::vector<Bytes>& records) {
        // Records are joined without separators, and the protocol says how to read them: 1 holds
        // one record, 2 several of the same packet, 4 several where each later one begins with its
        // own packet number.
        Bytes all;
        for (const auto& record : records) Append(all, record);
        return PacketFrame::Compose(id, all, protocol);
    }
    std::vector<int> Take() {
        client.ReadNetProtocol(game);
        return std::exchange(seen, {});
    }

    MudClientMgr client;
    standin::ClientLink server;
    std::vector<int> seen;
};

TEST_F(MessagesTest, EveryNumberHasItsPacket) {
    std::set<int> ids;
    engine::Access::OwnFields<MudClientMgr>([&](std::string_view, auto field) { ids.insert((client.*field).Id()); });
    std::set<int> expected{0x2000, 0x2001, 0x2002, 0x2003, 0x2004};
    for (int id = 1; id <= 90; ++id) expected.insert(id);
    // 61 and 87 belong to no packet; the test of broken frames uses 61 as its unknown number.
    expected.erase(61);
    expected.erase(87);
    EXPECT_EQ(ids, expected);
}

TEST_F(MessagesTest, FramesArriveWholeAndInOrderHoweverTheyAreCut) {
    std::mt19937 random(1);
    Bytes stream;
    std::vector<int> expected;
    for (int i = 0; i < 3000; ++i) {
        Append(stream, Item(i));
        expected.push_back(i);
    }
    std::vector<int> all;
    for (size_t pos = 0; pos < stream.size();) {
        // About half the pieces are under 20 bytes and can cut through a frame, while the others
        // reach up to 39,999 and can bring many at once. A piece may also be empty.
        const size_t size = std::min<size_t>(stream.size() - pos, random() % 2 ? random() % 20 : random() % 40000);
        client.ResolvePacket(game, server.Encipher(ByteView(stream).subspan(pos, size)));
        pos += size;
        for (const int amount : Take()) all.push_back(amount);
    }
    // One call reads at most 50 frames, so the backlog left by large pieces takes repeated calls.
    for (std::vector<int> more; !(more = Take()).empty();) {
        EXPECT_LE(more.size(), 50);
        all.insert(all.end(), more.begin(), more.end());
    }
    EXPECT_EQ(all, expected);
}

TEST_F(MessagesTest, ABrokenFrameCostsOnlyItself) {
    // An item's record is a text ended by a zero byte, then a four-byte number, high byte first.
    // `noEnd` lacks that zero.
    const Bytes one = {'a', 0, 0, 0, 0, 1}, two = {'a', 0, 0, 0, 0, 2}, noEnd = {'a', 'b', 'c'};
    const Bytes signal = {0, 12, 0, 0, 0, 7}, unknown = {0, 61, 0, 0, 0, 7};
    const int id = client.CItemUpdate.Id();
    // Records are heard as they are read, so those before a broken one count and those after it do
    // not. In the mixed frame with 61, -7 is heard once although a sound signal follows, since
    // nothing tells where an unknown record ends. A single record must fill its frame exactly; one
    // more byte loses it.
    const std::vector<std::tuple<const char*, Bytes, std::vector<int>>> cases{
        {"one record", Frame(1, id, {one}), {1}},
        {"one record and more", Frame(1, id, {one, {0}}), {}},
        {"a text without end", Frame(1, id, {noEnd}), {}},
        {"nothing", Frame(1, id, {}), {}},
        {"several records", Frame(2, id, {one, two, one}), {1, 2, 1}},
        {"several records, a broken one first", Frame(2, id, {noEnd}), {}},
        {"several records, a broken one later", Frame(2, id, {one, noEnd}), {1}},
        {"mixed records", Frame(4, id, {one, signal, signal}), {1, -7, -7}},
        {"mixed records, an unknown one later", Frame(4, id, {one, signal, unknown, signal}), {1, -7}},
        {"mixed records, half a number", Frame(4, id, {one, {0}}), {1}},
        {"an unknown packet", Frame(1, 61, {one}), {}},
        {"an unknown layout", Frame(3, id, {one}), {}},
    };
    for (const auto& [name, frame, expected] : cases) {
        Bytes frames = frame;
        // The sound item behind each case, in the same message, shows that the broken frame is
        // skipped as a whole.
        Append(frames, Item(99));
        client.ResolvePacket(game, server.Encipher(frames));
        std::vector<int> withNext = expected;
        withNext.push_back(99);
        EXPECT_EQ(Take(), withNext) << name;
    }
}

TEST_F(MessagesTest, AfterAnImpossibleLengthTheNextMessageCountsAgain) {
    Bytes frames = Item(1);
    // What follows item 1 cannot be a frame and, unlike one cut short, is not waited for. The next
    // message is read from its beginning.
    Append(frames, {0, 5, 0, 1, 0, 30, 1, 2, 3});
    client.ResolvePacket(game, server.Encipher(frames));
    client.ResolvePacket(game, server.Encipher(Item(2)));
    EXPECT_THAT(Take(), ElementsAre(1, 2));
}

TEST_F(MessagesTest, OnlyARightTagOpensTheConnection) {
    const auto greet = [&](auto change) {
        Bytes message = LPCTalkTool::ComposePacketVersionTag();
        Append(message, Item(1));
        // Altered before enciphering, so that the client deciphers exactly this change. A new tool
        // enciphers each greeting and the last one must still succeed, so a refusal has to leave
        // the client waiting for a first message.
        change(message);
        MudCryptogramTool({}).DoEncryptData(message);
        client.ResolvePacket(game, message);
        return Take();
    };
    client.ResolvePacket(game, {});
    // Bytes 32 and 33 hold a length, high byte first. Cutting to 33 bytes leaves half of it, and
    // 0x7F in front claims at least 32,512.
    EXPECT_THAT(greet([](Bytes& message) { message.resize(33); }), IsEmpty());
    EXPECT_THAT(greet([](Bytes& message) { message[32] = 0x7F; }), IsEmpty());                // longer than it is
    EXPECT_THAT(greet([](Bytes& message) { message[32] = 0, message[33] = 1; }), IsEmpty());  // shorter than its fields
    EXPECT_THAT(greet([](Bytes& message) { ++message[35]; }), IsEmpty());                     // other commands
    EXPECT_THAT(greet([](Bytes& message) { ++message[37]; }), IsEmpty());                     // another protocol
    EXPECT_THAT(greet([](Bytes&) {}), ElementsAre(1));
}

TEST_F(MessagesTest, AListenerMayFailOrCloseTheConnection) {
    // Throws after the fixture's own listener has noted the amount; the second record must still
    // be heard.
    auto failing = client.CItemUpdate.handler.Add([](const auto&) { throw std::runtime_error("not today"); });
    const Bytes record = {'a', 0, 0, 0, 0, 1};
    client.ResolvePacket(game, server.Encipher(Frame(2, client.CItemUpdate.Id(), {record, record})));
    EXPECT_THAT(Take(), ElementsAre(1, 1));
    failing.End();
    // Clears the buffer in the middle of reading: item 2 has arrived already but is lost, and
    // reading must stop there.
    client.CItemUpdate.handler.Add([this](const auto&) { client.ClearBuffer(game); });
    client.ResolvePacket(game, server.Encipher(Item(1)));
    client.ResolvePacket(game, server.Encipher(Item(2)));
    EXPECT_THAT(Take(), ElementsAre(1));
}

TEST_F(MessagesTest, CommandsReachTheListenersOfTheirKey) {
    using namespace DataPacket;
    std::vector<std::string> heard;
    client.CPetParty.handler.Add([&](const CPetParty& party) { heard.push_back(fmt::format("all {}", party.cmd)); });
    client.CPetParty.subHandlers[CPetPartyCmd::LoadTeam].Add([&](const CPetParty&) { heard.push_back("team"); });
    client.CFightReward.subHandlers[CFightRewardType::IslandBattleground].Add(
        [&](const CFightReward& reward) { heard.push_back(reward.stage); });
    const auto send = [&](const auto& packet) {
        client.ResolvePacket(game, server.Write(packet));
        client.ReadNetProtocol(game);
    };
    CPetParty party;
    // 2 is `LoadTeam`, heard first by the listener for all commands and then by the one for its
    // key; 9 has no listener of its own.
    for (const int cmd : {1, 2, 9}) {
        party.cmd = cmd;
        send(party);
    }
    CFightReward reward;
    reward.stage = "S1";
    send(reward);
    reward.data = {"2"};
    send(reward);
    client.CPetParty.Reset();
    send(party);
    EXPECT_THAT(heard, ElementsAre("all 1", "all 2", "team", "all 9", "S1"));
}

TEST_F(MessagesTest, FieldsAreReadAsTheyWereWritten) {
    DataPacket::CCharShow shown;
    shown.guid = "二";
    shown.z = -2;
    // These values reveal errors: -2 needs its sign, 0x0102 would become 0x0201 with swapped
    // bytes, and 200 would turn negative as a signed byte.
    shown.title = 0x0102;
    shown.flag = 200;
    shown.data = {1, 2, 3, 4, "5", 6};
    client.ResolvePacket(game, server.Write(shown));
    client.ReadNetProtocol(game);
    const auto& read = client.CCharShow;
    EXPECT_EQ(std::tie(read.guid, read.z, read.title, read.flag, read.data, read.avatar),
              std::tie(shown.guid, shown.z, shown.title, shown.flag, shown.data, shown.avatar));
    EXPECT_EQ(read.PetList(), (boost::json::array{1, 2, 3, 4}));
    EXPECT_EQ(read.Picture(), 5);
    EXPECT_EQ(read.Frame(), 6);
    // With just three entries all count as pets, and the picture falls back to 0.
    shown.data = {1, 2, 3};
    EXPECT_EQ(shown.PetList(), shown.data);
    EXPECT_EQ(shown.Picture(), 0);
}

TEST_F(MessagesTest, TextsAndListsMayBeMalformed) {
    std::string result;
    client.CDefaultMsg.handler.Add([&](const auto& packet) { result = packet.msg; });
    client.CReward.handler.Add([&](const auto& packet) { result = boost::json::serialize(packet.data); });
    const auto read = [&](int id, const std::string& text) {
        Bytes record;
        BufferTool::PutString(text, record);
        client.ResolvePacket(game, server.Encipher(PacketFrame::Compose(id, record)));
        // Set after sending and before reading, so it survives when no listener is called.
        result = "dropped";
        client.ReadNetProtocol(game);
        return result;
    };
    const int text = client.CDefaultMsg.Id(), list = client.CReward.Id();
    EXPECT_EQ(read(text, "plain ASCII \xF0\x9F\x98\x80"), "plain ASCII 😀");
    // Each byte outside valid UTF-8 is replaced singly: the emoji cut to three bytes gives three
    // marks.
    EXPECT_EQ(read(text, "二\xFF|\xC0\x80|\xED\xA0\x80|\xF0\x9F\x98"),
              "二\uFFFD|\uFFFD\uFFFD|\uFFFD\uFFFD\uFFFD|\uFFFD\uFFFD\uFFFD");
    EXPECT_EQ(read(list, " [1, \"\xFF\"] "), "[1,\"\uFFFD\"]");
    EXPECT_EQ(read(list, ""), "[]");
    // Empty text counts as an empty list, but these drop the packet. The last is cut to 30,000
    // opening brackets, nesting that must be refused without exhausting the reader.
    for (const auto& broken : {std::string("[1, 2"), std::string("{}"), std::string("null"), std::string(100'000, '[')})
        EXPECT_EQ(read(list, broken.substr(0, 30'000)), "dropped") << broken.substr(0, 10);
}

}  // namespace
}  // namespace client

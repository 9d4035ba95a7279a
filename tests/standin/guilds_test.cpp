/*
 * Founding a guild, looking for members and leaving are played through as requests of one rich
 * player. Each request clears what was heard before and returns what was sent in reply, so a test
 * can search the guild's log for an entry. The state of a guild is read back with SignOf.
 */
#include <gmock/gmock.h>

#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "standin/domains/guilds.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;
using boost::json::array;
using client::GuildCommand;
using testing::HasSubstr;

class GuildsTest : public testing::Test {
 protected:
    GuildsTest() {
        player.send = [this](client::ByteView frame) { heard.append(frame.begin(), frame.end()); };
    }
    void Ask(GuildCommand command, array data) {
        SGuild request;
        request.cmd = uint8_t(command);
        request.data = client::Values(std::move(data));
        Send(request);
    }
    template <class Packet>
    std::string Send(const Packet& packet) {
        heard.clear();
        // The packet is turned into a record of its fields first, so the game has to read it back
        // from there.
        Request request{packet.Id(), {}};
        client::PacketFields::PutAll(packet, request.record);
        game.Answer(player, request);
        return heard;
    }
    std::string Log() {
        SClick click;
        click.uiId = "ui_guild_log";
        return Send(click);
    }

    Game game;
    Player& player = game.PlayerOf("user-rich");
    std::string heard;
};

TEST_F(GuildsTest, AGuildIsPaidOnce) {
    const int coins = player.Has("IT00002");
    for (int i = 0; i < 2; ++i) Ask(GuildCommand::Create, {"Lantern", 1, 101, 0, 1});
    EXPECT_EQ(player.Has("IT00002"), coins - 20000) << "the name is taken the second time";
    EXPECT_EQ(SignOf(game, player.guild).name, "Lantern");
}

TEST_F(GuildsTest, WhoLooksForMembersFindsOne) {
    Ask(GuildCommand::Create, {"Lantern", 1, 101, 0, 1});
    SChannel message;
    message.channel = 1;
    // The message carries the guild's id in a chat tag, so it can only be written once the guild
    // exists.
    message.msg = "<chat00024," + player.guild + ",Lantern>";
    Send(message);
    // The new member takes a moment to come, and the log is asked for after that.
    game.Pass(3);
    EXPECT_THAT(Log(), HasSubstr("GUILD_LOG_JOIN"));
}

TEST_F(GuildsTest, TheLastMemberEndsAGuild) {
    Ask(GuildCommand::Create, {"Lantern", 1, 101, 0, 1});
    // A copy, because player.guild is empty once he has left.
    const auto guild = player.guild;
    // He names himself as the one to go. Nobody else is in the guild, so it ends, and its sign has
    // no name any more.
    Ask(GuildCommand::KickMember, {boost::json::value(player.guid)});
    EXPECT_EQ(player.guild, "");
    EXPECT_EQ(SignOf(game, guild).name, "");
}

}  // namespace
}  // namespace standin

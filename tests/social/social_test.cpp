/*
 * Feeds server packets to the player state and checks what the chat channels, the mailbox and the
 * guild make of them, beside direct checks of chat text, stickers and rank rules. For the channels
 * there are two ways in: Say delivers one live message, and a CQueryResult delivers a page of
 * history, with the channel's number before the rows. Both end in the same Channel object, which
 * joins them by message id, and Texts reads the outcome back in the channel's own order.
 */
#include "core/time_tools.h"
#include "social/channels.h"
#include "social/chat_text.h"
#include "social/emoji_list.h"
#include "social/guild_data.h"
#include "social/mail_box_data.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

class SocialTest : public PlayerStateTest {
 protected:
    // Channel 1 is the one the tests read back through chWorld. The id matters more than the text,
    // since a later message with the same id takes the place of this one.
    void Say(int id, const std::string& text, int channel = 1) {
        DataPacket::CChannel packet;
        packet.channel = uint8_t(channel);
        packet.msgId = id;
        packet.msg = text;
        packet.msgTime = TimeHelper::GetUnixTimestamp();
        Receive(packet);
    }
    static std::vector<std::string> Texts(const Channel& channel) {
        std::vector<std::string> texts;
        for (const auto& message : channel.ChannelChatDatas()) texts.push_back(message->msg);
        return texts;
    }
};

TEST_F(SocialTest, MessagesShowNoTagsButStickers) {
    struct Case {
        const char *message, *shown;
    };
    // Brackets are taken out while the words in them stay, unless the tag is a known key, a sprite
    // or a size. The last two rows put one tag inside another: taking out the inner part must not
    // leave a working size tag behind.
    for (const auto& [message, shown] :
         {Case{"a < b", "a < b"}, Case{"<b>big</b>", "bbig/b"}, Case{"<CHAT_JOIN,Lin>", "Welcome, Lin"},
          Case{"<CHAT_JOIN,*IT00001*>", "Welcome, *IT00001"}, Case{"<nobody,knows>", "nobody,knows"},
          Case{"<PL10001,x>", "Arrival"}, Case{"<sprite name=ST00001>", "<sprite name=ST00001>"},
          Case{"<size=99><sprite name=ST1>x</size>", "<sprite name=ST1>x"}, Case{"<sprite <size=99>x", "sprite x"},
          Case{"<<b>size=99>x<sprite a>", "size=99>x<sprite a>"}})
        EXPECT_EQ(ChatText::Resolve(message), shown);
    EXPECT_EQ(ChatText::GetParsedQQMsg("<CHAT_JOIN,Wu>"), "Welcome, Wu");
    // The name carries a tag of its own. Its opening bracket is dropped, so the closing one that
    // stays is plain text and the size has no effect.
    EXPECT_EQ(ChatText::GetParsedQQMsg("<CHAT_JOIN,Wu<size=500>>"), "Welcome, Wusize=500>");
    // The key has to stand at the very beginning; with words before it the result is empty.
    EXPECT_EQ(ChatText::GetParsedQQMsg("hello <CHAT_JOIN,Wu>"), "");
    EXPECT_EQ(GuildLogItemData({"g1", 1, "CHAT_JOIN", "<size=500>Wu"}).GetDisplayMessage(), "Welcome, size=500Wu");
}

TEST_F(SocialTest, StickersStandInTextsAndAreGivenBack) {
    // Stickers are loaded over several frames, so the test waits for one of them before it counts.
    EXPECT_TRUE(StepUntil([] { return TextSprites::Find("ST00003") != nullptr; }));
    const auto held = [] {
        return std::ranges::count_if(Assets::Held(),
                                     [](const auto& asset) { return asset.find("Emoji") != std::string::npos; });
    };
    const auto once = held();
    EXPECT_GT(once, 0);
    // A second Load is done at once and takes no further hold on the assets, so the count stays
    // the same.
    EXPECT_TRUE(EmojiList::Load().IsDone());
    EXPECT_EQ(held(), once);
    Scenes::FindAll<EmojiList>().at(0)->Object().Destroy();  // as a restart does
    Step();
    EXPECT_EQ(held(), 0);
}

TEST_F(SocialTest, AMessageIsThereOnce) {
    auto& world = *Player().chWorld;
    Say(7, "late");
    EXPECT_TRUE(world.ChannelChatDatas()[0]->isShowDate);
    // Row 5 is new, row 7 has the id of the live message and replaces its text, and row 6 has too
    // few fields and is left out.
    Receive<DataPacket::CQueryResult>(
        2, Rows({{5, 100, "g", "old", "Wu", 1, 1}, {7, 200, "g", "again", "Wu", 1, 1}, {6, 99}}));
    EXPECT_THAT(Texts(world), ElementsAre("old", "again"));
    EXPECT_TRUE(world.isNew) << "nobody has read it yet";
    world.isNew = false;
    // Id 3 lies before what is held already, so a page of older history does not raise the flag
    // again. Id 10 below lies after 7 and does.
    Receive<DataPacket::CQueryResult>(2, Rows({{3, 90, "g", "older", "Wu", 1, 1}}));
    EXPECT_FALSE(world.isNew);
    Receive<DataPacket::CQueryResult>(2, Rows({{10, 100, "g", "unseen", "Wu", 1, 1}, {4, 90, "g", "old", "Wu", 1, 1}}));
    EXPECT_TRUE(world.isNew);
    Say(1, "lost", 9);
    EXPECT_THAT(log.errors, testing::Contains("illegal channel 9 !!!"));
}

TEST_F(SocialTest, ATalkHasNoGapAfterALostConnection) {
    const auto page = [this](int first) {
        const auto line = [&](int i) { return array{first + i, 100, "g", std::to_string(first + i), "Wu", 1, 1}; };
        Receive<DataPacket::CQueryResult>(2, {line(0), line(1), line(2)});
    };
    page(1);
    Say(9, "9");  // comes before the newest page
    // Rows 4 to 6 are lacking between the old page and this one, so 1 to 3 are dropped rather than
    // shown next to 7. The older pages that follow fill the channel up to nine.
    page(7);
    EXPECT_THAT(Texts(*Player().chWorld), ElementsAre("7", "8", "9"));
    for (const int first : {4, 1}) page(first);
    EXPECT_EQ(Player().chWorld->ChannelChatDatas().size(), 9);
}

TEST_F(SocialTest, WhatAGuildSaidIsNotNewAgainAfterALostConnection) {
    auto& guild = *Player().chGuild;
    DataPacket::CPropStr ownGuild;
    ownGuild.propId = int(CPropStrType::Guild);
    ownGuild.data = "g1";
    // The guild packet empties the channel in both rounds, yet the same row 5 counts as new only
    // in the first: what was read is remembered beyond the emptying.
    for (const bool isNew : {true, false}) {
        Receive(ownGuild);
        EXPECT_THAT(Texts(guild), testing::IsEmpty());
        Receive<DataPacket::CQueryResult>(7, Rows({{5, 100, "g", "Hello", "Wu", 1, 1}}));
        EXPECT_EQ(std::exchange(guild.isNew, false), isNew);
    }
}

TEST_F(SocialTest, ABrokenMailCostsOnlyItself) {
    // The placeholders take the values in the order of their keys as text, "1", "10", "2", so {1}
    // is "c" and {2} is "b".
    const boost::json::object values = {{"2", "b"}, {"10", "c"}, {"1", "<i>a"}};
    Receive<DataPacket::CMail>(
        2, Rows({{"m1", "GM", 1, "{0}{1}{2}", values, 9, 1, 0, 0}, {"m2"}, {"m3", "GM", 1, "0", 0, 9, 0, 1, 0}}));
    const auto& box = *Player().mailBoxData;
    ASSERT_EQ(box.Mails().size(), 2);
    EXPECT_EQ(box.Mails()[0]->Title, "i>acb") << "somebody's name is no tag";
    EXPECT_EQ(box.Mails()[1]->Title, "");
    Receive<DataPacket::CMail>(5, {"m1"});
    EXPECT_TRUE(box.Mails()[0]->IsRewarded);
    Receive<DataPacket::CMail>(4, {"m1"});
    EXPECT_EQ(box.Mails().size(), 1);
}

TEST_F(SocialTest, RanksMayGiveRanksBelow) {
    using GuildRankUi::CanAssignRank, GuildRankUi::CanOpenPositionChange;
    // A rank may also give its own rank, not just those below it, but nothing above; a Member may
    // not give even its own.
    EXPECT_TRUE(CanAssignRank(GuildRank::Leader, GuildRank::Leader));
    EXPECT_FALSE(CanAssignRank(GuildRank::Deputy, GuildRank::Leader));
    EXPECT_TRUE(CanAssignRank(GuildRank::Cadre, GuildRank::Cadre));
    EXPECT_FALSE(CanAssignRank(GuildRank::Member, GuildRank::Member));
    EXPECT_TRUE(CanOpenPositionChange(GuildRank::Deputy, GuildRank::Deputy));
    EXPECT_FALSE(CanOpenPositionChange(GuildRank::Deputy, GuildRank::Leader)) << "nobody would lead the guild";
    EXPECT_FALSE(CanOpenPositionChange(GuildRank::Member, GuildRank::Member));
}

}  // namespace
}  // namespace client

#include "standin/game.h"

#include <gmock/gmock.h>

#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"

namespace standin {
namespace {

using namespace DataPacket;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// A server's world with one player, whose messages are kept as they travel.
class GameTest : public testing::Test {
 protected:
    GameTest() { Come(); }
    void Come() {
        // The frame is only a view of bytes, so it is copied to be kept.
        player.send = [this](client::ByteView frame) { heard.emplace_back(frame.begin(), frame.end()); };
        // Losing the connection means that send is empty, which is what the last test looks for.
        player.cut = [this] { player.send = nullptr; };
    }
    void Input(const std::string& text) {
        SInput input;
        input.arg = text;
        Ask(input);
    }
    void Redeem(const std::string& code) {
        SGiftCard card;
        card.giftId = code;
        Ask(card);
    }
    // The list is emptied with each look, so a check sees only what came since the one before.
    std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

    Game game;
    Player& player = game.PlayerOf("somebody");

 private:
    template <class Packet>
    void Ask(const Packet& packet) {
        game.Answer(player, packet);
    }

    std::vector<std::string> heard;
};

TEST_F(GameTest, TheMostExactAnswerIsTaken) {
    const auto say = [](const char* text) {
        return [text](Player& player, const SInput&) { player.Send<CDefaultMsg>(text); };
    };
    game.On<SInput>("greet", say("greets"));
    game.On<SInput>("greet Ada", say("greets Ada"));
    // Handlers match whole words from the start. "greet Bo" falls to "greet", "greet Ada twice" to
    // the longer "greet Ada", and "greetings" to neither, so five inputs bring four answers.
    for (const char* text : {"greet", "greet Bo", "greet Ada", "greet Ada twice", "greetings"}) Input(text);
    EXPECT_THAT(TakeHeard(), ElementsAre(HasSubstr("greets"), HasSubstr("greets"), HasSubstr("greets Ada"),
                                         HasSubstr("greets Ada")));
}

TEST_F(GameTest, WhoCannotPayKeepsHisMoneyAndHearsWhy) {
    player.amounts = {{"IT00002", 30}};
    EXPECT_FALSE(player.Pay("IT00002", 31));
    EXPECT_EQ(player.Has("IT00002"), 30);
    EXPECT_THAT(TakeHeard(), ElementsAre(HasSubstr("ITN00002")));
    EXPECT_TRUE(player.Pay("IT00002", 30));
    EXPECT_EQ(player.Has("IT00002"), 0);
}

TEST_F(GameTest, WhateverHasAnIdCanBeGiven) {
    const auto pets = player.pets.size(), treasures = player.treasures.size();
    const int coins = player.Has("IT00002");
    // The id alone decides where a gift goes: creatures, treasures, clothes or plain amounts. A
    // new kind of creature also enters soulBeasts, and an unknown id throws.
    for (const char* id : {"PT00007", "IT10001", "AT21001", "IT00002", "IT00910"}) player.Give(id, 2);
    EXPECT_EQ(player.pets.size(), pets + 2);
    EXPECT_EQ(player.treasures.size(), treasures + 2);
    EXPECT_TRUE(player.clothes.contains("AT21001") && player.soulBeasts.contains("PT00007"));
    EXPECT_EQ(player.Has("IT00002"), coins + 2);
    EXPECT_EQ(player.Has("IT00910"), 2);
    EXPECT_THROW(player.Give("IT99999"), std::invalid_argument);
}

TEST_F(GameTest, WhatComesLaterComesAlsoWhenHeHasLeft) {
    player.After(5, [](Player& player) { player.Add("IT00002", 1000); });
    // He leaves before the 5 seconds are over. After 4 nothing has come, after 6 the coins are
    // there.
    player.cut();
    const int before = player.Has("IT00002");
    game.Pass(4);
    EXPECT_EQ(player.Has("IT00002"), before);
    game.Pass(2);
    EXPECT_EQ(player.Has("IT00002"), before + 1000);
    EXPECT_EQ(&game.PlayerOf("somebody"), &player) << "and he finds it at his next login";
}

TEST_F(GameTest, TheNextRequestOfAClassMayComeToGrief) {
    const auto reply = [this] { Input("reply yes"); };
    // The code holds back the next SInput: no answer at once, but one within 4 seconds.
    Redeem("LATE SInput");
    reply();
    EXPECT_THAT(TakeHeard(), IsEmpty());
    game.Pass(4);
    EXPECT_THAT(TakeHeard(), ElementsAre(HasSubstr("heard: yes")));
    // This time the answer never comes, not even after a minute. Other messages may, so only the
    // answer itself is ruled out.
    Redeem("SILENT SInput");
    reply();
    game.Pass(60);
    EXPECT_THAT(TakeHeard(), testing::Not(testing::Contains(HasSubstr("heard")))) << "though the sky may change";
    // A refusal sends one message in place of the answer, and the request after it is served as
    // usual.
    Redeem("REFUSED SInput");
    reply();
    EXPECT_THAT(TakeHeard(), ElementsAre(testing::Not(HasSubstr("heard"))));
    reply();
    EXPECT_THAT(TakeHeard(), ElementsAre(HasSubstr("heard: yes"))) << "only the next one";
    Redeem("CUT SInput");
    reply();
    EXPECT_FALSE(player.send);
}

}  // namespace
}  // namespace standin

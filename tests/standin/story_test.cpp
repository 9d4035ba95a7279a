/*
 * Leads a new player through the story on the standin server by handing client packets to Game and
 * watching player.step. Send passes a packet to Game::Answer and then calls Pass, Ask fills the
 * packet in first, and StepAfterCard reports where the story stands. The first test takes the
 * steps in order, so its later parts count on what the earlier ones left in player and hatchery.
 * The other tests jump to a step with GoToStep or bring players of their own.
 */
#include <gmock/gmock.h>

#include "engine/base/random.h"
#include "net/mud_server_mgr.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/stages.h"
#include "standin/domains/story.h"
#include "standin/game.h"

namespace standin {
namespace {

using namespace DataPacket;

/// Whoever has just begun does what the story asks for, with what it gives him.
class ServerOfStoryTest : public testing::Test {
 protected:
    ServerOfStoryTest() { engine::Random::Seed(1); }  // with bad luck, even the first fight can be lost
    template <class Packet>
    void Send(const Packet& packet) {
        Send(packet, player);
    }
    template <class Packet>
    void Send(const Packet& packet, Player& by) {
        game.Answer(by, packet);
        game.Pass(2);
    }
    template <class Packet>
    void Ask(int cmd, client::Values data, int place = 1) {
        Packet packet;
        packet.cmd = uint8_t(cmd);
        // Packet types without a pos member lose this line when the template is compiled, so one
        // helper serves both kinds. The default place of 1 matches hatchery.boxes[1], which Train
        // watches.
        if constexpr (requires { packet.pos; }) packet.pos = uint8_t(place);
        packet.data = std::move(data);
        Send(packet);
    }
    /// The card of the step is tapped, which goes on once the step is done.
    int StepAfterCard() {
        // The id follows from the step: at step 1 the card is PL10001. A step that is not done yet
        // comes back unchanged, so a refusal can be checked as well.
        enum { Done = 2 };
        Ask<SStoryline>(Done, {"PL" + std::to_string(10000 + player.step)});
        return player.step;
    }
    void Train() {
        enum { Finish = 4, TakeBooks = 9, Next = 10, Decide = 11 };
        Ask<SEggHatch>(TakeBooks, {""});
        const auto& box = hatchery.boxes[1];
        // A round with an offer takes two packets, Next and then Decide, hence twice mostRounds.
        // The bound also ends the loop if the rounds stop advancing.
        for (int i = 0; i < 2 * mostRounds && box.rounds < box.lastRound; ++i)
            Ask<SEggHatch>(box.offer.empty() ? Next : Decide, {1, 1});
        Ask<SEggHatch>(Finish, {""});
    }
    void Fight(const char* stage) { Fight(stage, player); }
    void Fight(const char* stage, Player& by) {
        SFight fight;
        fight.sid = stage;
        Send(fight, by);
        SFightDemo demo;
        // The count is fixed and the outcome is not looked at: with the opening SFight, 101
        // packets go out, each followed by Pass(2). Callers check the step or HasWon afterwards.
        for (int i = 0; i < 100; ++i) {
            demo.cmd = 2;  // by itself
            Send(demo, by);
        }
    }

    Game game;
    Player& player = game.PlayerOf("somebody");
    Hatchery& hatchery = player.Of<Hatchery>();
};

TEST_F(ServerOfStoryTest, TheFirstEightStepsCanBeDone) {
    EXPECT_EQ(StepAfterCard(), 1) << "nothing is done yet";
    Train();
    EXPECT_EQ(player.pets.size(), 1u);
    // From here on a failed step ends the test, because the packets that follow count on the step
    // before.
    ASSERT_EQ(StepAfterCard(), 2);

    SSoulBeast awakening;
    awakening.cmd = 1;
    awakening.beastId = "PT00001";
    awakening.data = {player.pets[1].guid, "IT17000"};
    Send(awakening);
    ASSERT_EQ(StepAfterCard(), 3);

    SEggHunt hunt;
    hunt.zoneId = "EZ001";
    hunt.data = {""};
    Send(hunt);
    ASSERT_EQ(StepAfterCard(), 4);

    SUse box;
    box.guid = "IT90005";
    box.amount = 1;
    box.data = {"IT120010", 1};
    Send(box);
    enum { Care = 2, TakeBooks = 9 };
    Ask<SEggHatch>(Care, {""});
    Ask<SEggHatch>(TakeBooks, {""});
    ASSERT_EQ(StepAfterCard(), 5);

    SGacha wish;
    wish.event_id = "POOL01";
    wish.cmd = 1;
    wish.data = {2};
    Send(wish);
    ASSERT_EQ(StepAfterCard(), 6);

    Fight("SG101001");
    Fight("SG101002");
    ASSERT_EQ(StepAfterCard(), 7);

    enum { Claim = 1, Save };
    Ask<SGarden>(Save, {player.pets[0].guid, ""});
    Ask<SGarden>(Claim, {0});
    ASSERT_EQ(StepAfterCard(), 8);

    SAvatarWear hat;
    hat.guid = "AT21001";
    hat.idx = 1;
    Send(hat);
    EXPECT_EQ(StepAfterCard(), 9);
}

TEST_F(ServerOfStoryTest, CountsACreatureThatWasHatchedAndLeftAlone) {
    GoToStep(player, 4);
    hatchery.boxes[1] = {.egg = EggOf("PT00001")};
    SClick home;
    home.uiId = "backward";
    Send(home);
    ASSERT_EQ(StepAfterCard(), 4);

    // The new value replaces the whole box, egg included. The packet stays the same, so the
    // creature alone makes the difference.
    hatchery.boxes[1] = {.creature = player.NewPet("PT00001")};
    Send(home);
    EXPECT_EQ(StepAfterCard(), 5);
}

TEST_F(ServerOfStoryTest, BringsTreasuresToTakeApartAndToRefine) {
    GoToStep(player, 29);
    ASSERT_FALSE(player.treasures.empty());
    SPetGemDestroy parting;
    parting.guid = player.treasures.back().guid;
    Send(parting);
    ASSERT_EQ(StepAfterCard(), 30);

    GoToStep(player, 31);
    ASSERT_FALSE(player.treasures.empty());
    const auto& treasure = player.treasures.back();
    SPetGemRefine refining;
    refining.guid = treasure.guid;
    refining.abilityId = treasure.abilities.at(0).id;
    refining.times = 1;
    Send(refining);
    EXPECT_EQ(StepAfterCard(), 32);
}

TEST_F(ServerOfStoryTest, GivesAgainWhatAStepTakesToWhoeverAsksWhatToDo) {
    enum { AskWhatToDo = 1 };
    // The first tuple fixes the type that the braced entries take. Step 4 has to stay last,
    // because the check after the loop sees the boxes that the last pass left.
    for (const auto& [step, thing, amount] : {std::tuple(2, "IT17000", 1),
                                              {5, "IT00015", 10},
                                              {13, "IT00002", 800},
                                              {24, "IT00001", 200},
                                              {4, "IT90005", 2}}) {
        GoToStep(player, step);
        player.pets.clear();
        hatchery.boxes.clear();
        // Takes the stock to zero, so at step 13 the first question has to bring all 800, and the
        // second must leave it at 800 instead of 1600.
        player.Add(thing, -player.Has(thing));
        Ask<SStoryline>(AskWhatToDo, {"PL" + std::to_string(10000 + step)});
        EXPECT_EQ(player.Has(thing), amount) << step;
        Ask<SStoryline>(AskWhatToDo, {"PL" + std::to_string(10000 + step)});
        EXPECT_EQ(player.Has(thing), amount) << "only what is missing";
    }
    EXPECT_FALSE(hatchery.boxes.empty()) << "there is an egg again";
}

TEST_F(ServerOfStoryTest, OpensWhereAStepLeads) {
    for (const auto& [step, stage] :
         {std::pair(12, "SG150001"), {20, "SG410001"}, {26, "SG210001"}, {32, "SG501001"}}) {
        GoToStep(player, step - 1);
        EXPECT_FALSE(EnterStage(player, stage)) << stage;
        GoToStep(player, step);
        EXPECT_TRUE(EnterStage(player, stage)) << stage;
    }
}

TEST_F(ServerOfStoryTest, WhoeverHasTrainedWinsTheFightsThatTheStoryAsksFor) {
    for (const auto& [step, stage] :
         {std::pair(18, "SG103001"), {22, "SG103002"}, {27, "SG103003"}, {30, "SG103004"}}) {
        // The step goes in by the name alone, user-PL10018 for step 18. A single fight can be
        // lost, so up to five are allowed, and the first win ends them.
        auto& newcomer = game.PlayerOf("user-PL" + std::to_string(10000 + step));
        constexpr int fewTries = 5;
        for (int i = 0; i < fewTries && !HasWon(newcomer, stage); ++i) Fight(stage, newcomer);
        EXPECT_TRUE(HasWon(newcomer, stage)) << stage;
    }
}

}  // namespace
}  // namespace standin

/*
 * Drives the team screen by taps on slots, fields and team tabs, and checks who stands in front
 * and what is sent to the server. Changes are collected on the screen and go out when another team
 * is chosen, which is why the tests tap Team2 before they look at the requests. Two of the three
 * pets are of one kind, for the rule about twins in a team.
 */
#include "game/stages/screens/team_ui.h"

#include "game/stages/widgets/team_infos.h"
#include "net/mud_client_mgr.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {
namespace {

using boost::json::array;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

struct TeamUITest : PlayerStateTest {
    TeamUITest() {
        AddPet("a", "PT00001", 100);
        AddPet("b", "PT00002", 90);
        AddPet("a2", "PT00001", 80);
        Receive<DataPacket::CPetParty>(1, {int(TeamUse::Main), 1});
    }
    /// With these pets by their slots.
    void Open(std::initializer_list<const char*> pets) {
        array team(15, "0");
        team[0] = 1;
        team[14] = "";
        // The index is raised before it is used, because entry 0 holds the team's number; the
        // first pet lands in entry 1.
        for (size_t i = 0; const char* pet : pets) team[++i] = pet;
        Receive<DataPacket::CPetParty>(2, team);
        UI().Show(UIType::TeamUI, TeamUse::Main).Forget();
        EXPECT_TRUE(Shows(UIType::TeamUI));
        Step();
        server.TakeRequests();
    }

    static SceneObject& Node(const char* name, const char* below = "") {
        auto* node = UI().GetUI(UIType::TeamUI)->Object().FindDeep(name);
        return *below ? *node->Find(below) : *node;
    }
    void Tap(const char* name, const char* below = "") {
        finger.Tap(Node(name, below));
        Step(0.2);
    }
    static std::string PetInFront() { return Node("Slot1").Get<TeamMemberInfo>()->beastIcon->guid; }

    Finger finger;
};

TEST_F(TeamUITest, SavesOnlyWhatChangedAndLeavesNoGapInFront) {
    Open({"a", "b"});
    Tap("Team2");
    EXPECT_THAT(server.TakeRequests(), Not(Contains(HasSubstr("SPetParty"))));
    Tap("Team1");
    // Pet b moves to the fourth field and a is taken out, which leaves a gap before b. What is
    // sent has b in the first of six places and the other five empty.
    Tap("Slot2", "Beast");
    Tap("Field4");
    Tap("Slot1", "Beast");
    Tap("Out");
    Tap("Team2");
    EXPECT_THAT(server.TakeRequests(), Contains(HasSubstr(R"(["b","","","","","")")));
}

TEST_F(TeamUITest, WhatWasSentCountsBeforeTheServerAnswers) {
    Open({"a", "b"});
    Tap("Slot2", "Beast");
    Tap("Field1");
    Tap("Team2");
    server.TakeRequests();
    Tap("Team1");
    EXPECT_EQ(PetInFront(), "b");
    // The team already went out with the earlier tap, so leaving it again without a change sends
    // nothing.
    Tap("Team2");
    EXPECT_THAT(server.TakeRequests(), Not(Contains(HasSubstr("SPetParty"))));
    UI().Close(UIType::TeamUI);
    UI().Show(UIType::TeamUI, TeamUse::Main).Forget();
    ASSERT_TRUE(Shows(UIType::TeamUI));
    EXPECT_EQ(PetInFront(), "b") << "also for who comes back";
    Tap("Team2");
    // The server's own list replaces what the screen had sent, and a is in front again.
    Receive<DataPacket::CPetParty>(2, {1, "a", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", ""});
    Tap("Team1");
    EXPECT_EQ(PetInFront(), "a") << "the server knows better";
}

TEST_F(TeamUITest, TwoOfAKindFightInOneTeamOnlyInEachOthersPlace) {
    Open({"a", "b"});
    // The first cell is a2, the only pet outside the team and of the same kind as a. In the third
    // field it would stand beside a, so a stays; in the first it takes a's place.
    Tap("Picker", "Pets/Content/Cell");
    Tap("Field3");
    EXPECT_EQ(PetInFront(), "a");
    Tap("Field1");
    EXPECT_EQ(PetInFront(), "a2");
}

TEST_F(TeamUITest, SaysSoWhenNobodyIsLeftToChoose) {
    Open({"a", "b", "a2"});
    // All three pets are in the team, so none is left to pick until b is taken out.
    EXPECT_TRUE(Node("Picker", "Empty").IsActive());
    Tap("Slot2", "Beast");
    Tap("Out");
    EXPECT_FALSE(Node("Picker", "Empty").IsActive());
}

}  // namespace
}  // namespace client

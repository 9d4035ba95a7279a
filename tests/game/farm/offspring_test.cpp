/*
 * Checks which kinds a pair can have, in which order they are listed, and when a pair is too old.
 * The helper Of builds two pets, the left one of the first generation, and asks Offspring about
 * them.
 */
#include "game/farm/offspring.h"

#include "core/time_tools.h"
#include "game/pets/pet.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

/// With the tables of the game.
class OffspringTest : public PlayerStateTest {
 protected:
    // Sends each address to the catalog folder, because the expected kinds depend on the real
    // rows.
    OffspringTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {}

    static Offspring Of(const char* left, const char* right, int generation = 1) {
        Pet one(left, 1), other(right, 1);
        one.generation = 1;
        other.generation = generation;
        return Offspring::Of(one, other);
    }
};

TEST_F(OffspringTest, ListsTheParentsFirstAndThenTheirKin) {
    const auto special = Of("PT00001", "PT00007");
    EXPECT_THAT(special.kinds, ElementsAre("PT00001", "PT00007", "PT00004"));
    EXPECT_EQ(special.EggElement(), 1);
    // The order of the arguments does not decide: PT00006 is given second but listed first.
    const auto usual = Of("PT00002", "PT00006");
    EXPECT_THAT(usual.kinds, ElementsAre("PT00006", "PT00002", "PT00011", "PT00009")) << "the more common parent first";
    EXPECT_EQ(usual.EggElement(), 0) << "a mixed one";
    EXPECT_THAT(Of("PT00012", "PT00012").kinds, ElementsAre("PT00012", "PT00006", "PT00009"));
}

TEST_F(OffspringTest, HasNoYoungAfterTheLastGeneration) {
    EXPECT_FALSE(Of("PT00001", "PT00002", 4).IsBeyondLastGeneration());
    // One parent of generation 5 is enough, although the other is of the first.
    EXPECT_TRUE(Of("PT00001", "PT00002", 5).IsBeyondLastGeneration());
}

TEST_F(OffspringTest, AnEventBringsAnotherKindToItsPairs) {
    EXPECT_EQ(Of("PT00008", "PT00003").eventKind, "");
    const int now = TimeHelper::GetCurrentServerTimestamp();
    // The event runs from a minute ago to a minute from now. It changes only the pair of PT00008
    // and PT00003, not PT00008 with another partner.
    Receive<DataPacket::CActivityCtl>(1, {"EVENT021", 1, now - 60, now + 60, now + 60, array()});
    EXPECT_EQ(Of("PT00008", "PT00003").kinds.front(), "PT00005");
    EXPECT_EQ(Of("PT00008", "PT00002").eventKind, "");
}

}  // namespace
}  // namespace client

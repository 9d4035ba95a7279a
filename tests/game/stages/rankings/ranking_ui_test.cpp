/*
 * Opens the ranking screens and feeds them answers of the server, to see which rows come into
 * sight. An answer belongs to one board: it is shown if that board is in front, waits if it
 * belongs to another tab, and stays out of sight if the screen was opened for something else. Open
 * remembers the type that it showed, and Node looks in that screen, so Open has to come first.
 */
#include "game/stages/rankings/screens/ranking_ui.h"

#include "engine/ui/label.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using boost::json::array;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using enum CQueryResultCmd;

struct RankingUITest : PlayerStateTest {
    void Open(const Arg& board, UIType type = UIType::RankingUI) {
        shown = type;
        UI().Show(type, board).Forget();
        EXPECT_TRUE(Shows(type));
        Step();
    }
    void Answer(CQueryResultCmd cmd, array rows) {
        Receive<DataPacket::CQueryResult>(int(cmd), std::move(rows));
        Step();
    }
    void Tap(const std::string& name) {
        Finger().Tap(*Node(name));
        Step(0.5);
    }
    SceneObject* Node(const std::string& name) const { return UI().GetUI(shown)->Object().FindDeep(name); }

    /// Who is in sight, the player himself last.
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto* row : Scenes::FindAll<RankingInfo>())
            names.push_back(row->Object().Find("Name")->Get<Label>()->Text());
        return names;
    }

    UIType shown = UIType::None;
};

TEST_F(RankingUITest, ShowsOnlyTheBoardThatItWasOpenedFor) {
    Open(FightType::Arena);
    EXPECT_THAT(server.TakeRequests(), Contains("SClick(ui_arena_board, )"));
    Answer(ShurabaRanking,
           Rows({array{1, "p1", "Duellist", 1, 1, 0, 1, 2, 3}, array{0, "me", "Lin", 1, 1, 0, 0, 0, 0}}));
    EXPECT_THAT(Names(), IsEmpty());
    // The rows come in as 2, 1, 0 and are shown by rank, except that the 0, here the player's own
    // row, goes last.
    Answer(ArenaRanking, Rows({array{2, "p2", "Second", 1, 1, 1, 2, 3}, array{1, "p1", "<b>First</b>", 1, 1, 1, 2, 3},
                               array{0, "me", "Lin", 1, 1, 0, 0, 0}}));
    EXPECT_THAT(Names(), ElementsAre("<b>First</b>", "Second", "Lin"));
    EXPECT_FALSE(Node("Nobody")->IsActive());
    // An empty answer is an answer, too: it clears the rows and brings up the notice.
    Answer(ArenaRanking, {});
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_TRUE(Node("Nobody")->IsActive());
}

TEST_F(RankingUITest, AnAnswerForATabThatThePlayerLeftWaitsThere) {
    Open(FightType::Season);
    Tap("RewardTab");
    Tap("RankTab");
    EXPECT_TRUE(Node("Nobody")->IsActive()) << "nothing has come";
    // The easy board is in front, so this waits until HardTab is tapped.
    Answer(RainbowHardRanking, Rows({array{1, "me", "Hard", 1, 1, 9, 0}}));
    EXPECT_THAT(Names(), IsEmpty());
    Tap("HardTab");
    EXPECT_THAT(Names(), ElementsAre("Hard"));
    Answer(RainbowEasyRanking, Rows({array{1, "me", "Easy", 1, 1, 9, 0}}));
    EXPECT_THAT(Names(), ElementsAre("Hard"));
    Tap("RewardTab");
    // Neither board is in sight behind the rewards, so no row may appear.
    Answer(RainbowHardRanking, Rows({array{1, "me", "Late", 1, 1, 9, 0}}));
    EXPECT_THAT(Names(), IsEmpty());
    Tap("RankTab");
    // Coming back starts at the easy board, not at the hard one that was left, and shows the
    // answer that has waited there.
    EXPECT_THAT(Names(), ElementsAre("Easy"));
}

TEST_F(RankingUITest, EachPetOfACompetitionHasItsBoard) {
    // The command is the same for both pets; the sixth column names the pet.
    const auto board = [](const char* pet, const char* name) { return Rows({array{1, "me", name, 1, 1, pet, 100}}); };
    Open(TrainingCompetitionRankingContext{.ActivityId = "EVENT103", .Entries = {{"PT00001", ""}, {"PT00002", ""}}},
         UIType::TrainingRankingUI);
    EXPECT_FALSE(Node("Pet3")->IsActive());
    Answer(TrainingCompetitionRanking, board("PT00001", "First"));
    EXPECT_THAT(Names(), ElementsAre("First"));
    Tap("Pet2");
    Step(0.5);
    EXPECT_THAT(Names(), IsEmpty());
    Answer(TrainingCompetitionRanking, {});
    EXPECT_TRUE(Node("Nobody")->IsActive());
    Answer(TrainingCompetitionRanking, board("PT00002", "Second"));
    EXPECT_THAT(Names(), ElementsAre("Second"));
    // Only the last of two quick wishes counts.
    Finger().Tap(*Node("Pet1"));
    Finger().Tap(*Node("Pet2"));
    Step(0.5);
    // No new answer has come, so this row is the one that was received before.
    EXPECT_THAT(Names(), ElementsAre("Second"));
}

}  // namespace
}  // namespace client

/*
 * Follows the arena, the duels and their history from the server's answers to the rows on the
 * screen, and from taps to the requests they send. The fixture sets up a team of one pet and three
 * tries for duels. Open remembers which screen is shown, and later lookups and taps search in that
 * one, so it has to come first. Rows are found across the scene by their type and compared by a
 * single label.
 */
#include "engine/ui/label.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_data.h"
#include "game/stages/versus/screens/arena_ui.h"
#include "game/stages/versus/screens/versus_history_ui.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {
namespace {

using boost::json::array;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using enum CQueryResultCmd;

/// The arena, duels, and what both leave behind.
struct VersusTest : PlayerStateTest {
    VersusTest() {
        AddPet("a", "PT00001", 100);
        Receive<DataPacket::CPetParty>(1, {int(TeamUse::Shuraba), 1});
        Receive<DataPacket::CPetParty>(2, {1, "a", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", ""});
        Tell(CPropByteType::ShurabaTimes, 3);
    }
    void Tell(CPropByteType property, int value) {
        DataPacket::CPropByte packet;
        packet.propId = int16_t(property);
        packet.value = uint8_t(value);
        // The same packet serves for the start and for later changes, so a test can use up the
        // tries while the screen is open.
        Receive(packet);
    }
    void Open(UIType type, const Arg& argument = {}) {
        shown = type;
        UI().Show(type, argument).Forget();
        EXPECT_TRUE(Shows(type));
        Step();
        // Requests sent while opening are dropped, so the checks see only what a tap or a close
        // caused.
        server.TakeRequests();
    }
    void Answer(CQueryResultCmd cmd, array rows) {
        Receive<DataPacket::CQueryResult>(int(cmd), std::move(rows));
        Step();
    }
    SceneObject& Node(const std::string& name) const { return *UI().GetUI(shown)->Object().FindDeep(name); }
    void Tap(const std::string& name) {
        Finger().Tap(Node(name));
        Step();
    }
    template <class Row>
    static std::vector<std::string> Texts(const char* of) {
        std::vector<std::string> texts;
        for (const auto* row : Scenes::FindAll<Row>())
            texts.push_back(row->Object().FindDeep(of)->template Get<Label>()->Text());
        return texts;
    }

    UIType shown = UIType::None;
};

TEST_F(VersusTest, RivalsStandFromTheLowestPlaceAndABadRowStopsNobody) {
    Open(UIType::ArenaUI);
    const auto rival = [](int rank, const char* name) {
        return array{rank, name, name, 1, 1, 0, 0, 2000, "p,PT00001,5,0"};
    };
    // The rows arrive unsorted, and one has a single field. That one is left out, while the others
    // stand by falling rank: 7, 3, and last the one with rank 0.
    Answer(SearchArenaRival, Rows({rival(3, "three"), array{"broken"}, rival(0, "none"), rival(7, "seven")}));
    EXPECT_THAT(Texts<RivalInfo>("Name"), ElementsAre("seven", "three", "none"));
}

TEST_F(VersusTest, ASearchCanBeGivenUpAlsoWithoutTriesLeft) {
    Open(UIType::ShurabaUI);
    Tap("Find");
    EXPECT_THAT(server.TakeRequests(), Contains("SShuraba(1)"));
    // The tries run out while the search is on. The second tap must still send the 0 that ends it;
    // only then is the button dead, as no new search can be paid for.
    Tell(CPropByteType::ShurabaTimes, 0);
    Tap("Find");
    EXPECT_THAT(server.TakeRequests(), Contains("SShuraba(0)"));
    EXPECT_FALSE(Node("Find").Get<ButtonPlus>()->IsInteractable());
}

TEST_F(VersusTest, AFoundMatchIsNotGivenUpByLeaving) {
    FightController::Get();
    Open(UIType::ShurabaUI);
    Tap("Find");
    DataPacket::CFight begins;
    begins.cmd = uint8_t(CFightCmd::CombatStart);
    begins.value = uint8_t(FightType::Shuraba);
    Receive(begins);
    // Drops the request of the search itself, so that what is left can only come from closing the
    // screen.
    server.TakeRequests();
    UI().Close(UIType::ShurabaUI);
    Step();
    EXPECT_THAT(server.TakeRequests(), Not(Contains("SShuraba(0)")));
    EXPECT_TRUE(FightController::Get().IsStageBattle());
}

TEST_F(VersusTest, TheHistoryIsToldFromThePlayersSide) {
    Open(UIType::VersusHistoryUI, FightType::Arena);
    // The player's guid stands on the second side of this fight, with the name Lin. That is why
    // the row shows a defence and puts Lin, not Mika, under Self.
    const array fight{1700000000, 2, "other", 900, "", "Mika", 1, 1, Player().Guid(), 1000, "a,PT00001", "Lin", 1, 1};
    Answer(ShurabaHistory, Rows({fight}));
    // The screen was opened for the arena, so an answer with the history of duels must add no
    // rows.
    EXPECT_THAT(Texts<VersusHistoryInfo>("Date"), ElementsAre());
    Answer(ArenaHistory, Rows({fight}));
    // 1700000000 is 2023/11/14 22:13:20 in UTC; the row shows it eight hours later, so the date
    // moves on by a day.
    EXPECT_THAT(Texts<VersusHistoryInfo>("Date"), ElementsAre("2023/11/15 06:13:20"));
    const auto& row = Scenes::FindAll<VersusHistoryInfo>().front()->Object();
    EXPECT_TRUE(row.FindDeep("Won")->IsActive());
    EXPECT_TRUE(row.FindDeep("Defence")->IsActive());
    EXPECT_EQ(row.Find("Self/Name")->Get<Label>()->Text(), "Lin");
}

}  // namespace
}  // namespace client

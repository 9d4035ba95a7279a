/*
 * Checks the panels that refine a treasure's abilities: how many attempts can be paid, that an
 * attempt is sent once, and what the attempts have cost in the end. The fixture gives the player
 * treasures, material and coins through packets, and the line follows those without being set up
 * again. After a tap the line stays shut until the result for its own ability arrives.
 */
#include "data/tables/rows/equip_upgrade.h"
#include "engine/ui/label.h"
#include "game/pets/screens/treasure_ability_info.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/count_adjust.h"

namespace client {
namespace {

class TreasurePanelsTest : public PlayerStateTest {
 protected:
    void AddTreasure(const char* guid, int level1, int level2) {
        DataPacket::CGemAdd packet;
        // Two pairs of ability and level close the packet; the second argument of the line's
        // SetUp, 0 or 1, picks one of them.
        packet.data = {guid, "IT10001", 1, 0, 0, "NA001", level1, "NA002", level2};
        Receive(packet);
    }
    void Own(int material, int coins) {
        DataPacket::CMaterialUpdate sand;
        sand.guid = TreasureData::materialId;
        sand.amount = material;
        Receive(sand);
        DataPacket::CPropLong money;
        money.propId = 4;
        money.value = coins;
        Receive(money);
    }
    static std::string Read(const Component& panel, const char* label) {
        return panel.Object().FindDeep<Label>(label)->Text();
    }
};

TEST_F(TreasurePanelsTest, RefinesAsOftenAsThePlayerCanPay) {
    AddTreasure("a", 2, 10);  // an attempt costs 2 and 200
    auto& line = MakeScreen<TreasureAbilityInfo>();
    line.SetUp("a", 0);
    auto& count = *line.Object().GetBelow<CountAdjust>(Among::All);
    // The poorer of the two sides decides, at 2 material and 200 coins an attempt: 50 / 2 = 25,
    // and 700 / 200 = 3 with 100 left. In the third case 90000 coins would pay for 450, but 100 is
    // the most. With 1 material nothing can be paid; the count still stands at 1, and the button
    // is shut.
    struct {
        int material, coins, most;
        bool canRefine;
    } const cases[] = {{50, 90000, 25, true}, {5000, 700, 3, true}, {5000, 90000, 100, true}, {1, 90000, 1, false}};
    for (const auto& [material, coins, most, canRefine] : cases) {
        Own(material, coins);
        EXPECT_EQ(line.button->IsInteractable(), canRefine) << material << " and " << coins;
        count.Max();
        EXPECT_EQ(count.Count(), most) << material << " and " << coins;
    }
    line.SetUp("a", 1);
    EXPECT_FALSE(line.button->Object().IsActive()) << "it cannot rise any more";

    equip_upgrade free = *Rows<equip_upgrade>()[1];
    free.source_count = 0;
    Table<equip_upgrade>().Alter(free);
    line.SetUp("a", 0);
    Own(0, 90000);
    EXPECT_TRUE(line.button->IsInteractable()) << "only the coins count";

    count.Max();
    DataPacket::CMaterialUpdate other;
    other.guid = "IT00500";
    other.amount = 1;
    Receive(other);
    EXPECT_EQ(count.Count(), 100) << "this has nothing to do with it";
}

TEST_F(TreasurePanelsTest, EachAttemptIsPaidOnce) {
    AddTreasure("a", 2, 10);
    Own(50, 90000);
    auto& line = MakeScreen<TreasureAbilityInfo>();
    line.SetUp("a", 0);
    line.button->clicked.bindings = {{&line, "Refine", {}}};  // as its asset does
    server.TakeRequests();
    Finger().Tap(line.button->Object());
    Finger().Tap(line.button->Object());
    EXPECT_EQ(server.TakeRequests().size(), 1);
    DataPacket::CPetGemRefine result;
    result.guid = "a";
    result.abilityId = "NA002";
    Receive(result);
    EXPECT_FALSE(line.button->IsInteractable()) << "that was the other one";
    result.abilityId = "NA001";
    Receive(result);
    EXPECT_TRUE(line.button->IsInteractable());
}

TEST_F(TreasurePanelsTest, SumsUpWhatTheAttemptsHaveCost) {
    AddTreasure("a", 3, 1);  // the new level is there before the answer
    auto& panel = MakeScreen<TreasureRefineInfo>();
    DataPacket::CPetGemRefine result;
    result.oldLevel = 2;
    result.newLevel = 3;
    result.times = 3;
    // Three attempts at the price of level 2: 3 * 2 = 6 and 3 * 200 = 600. The treasure already
    // stands at 3, so the price has to go by the result's oldLevel.
    panel.SetUp((*Player().treasures.Find("a"))->data.abilities[0], result);
    EXPECT_EQ(Read(panel, "itemAmountSpentText"), "6");
    EXPECT_EQ(Read(panel, "coinAmountSpentText"), "600");
}

}  // namespace
}  // namespace client

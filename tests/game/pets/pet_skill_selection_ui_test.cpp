/*
 * Walks an invitation item through its skill choice, from the table rows that describe it to the
 * request that uses it up. The item, its pool and the owned amount have to be in place before the
 * screen is shown, because the screen gets nothing but the item's id. Tapping a row turns its
 * choice on or off, and the confirm button follows the number chosen.
 */
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_skill_pool.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {
namespace {

using testing::ElementsAre;

TEST_F(PlayerStateTest, AnInvitationTakesExactlyAsManySkillsAsItAllows) {
    item_data ticket;
    ticket.IT_ID = "IT00932";
    ticket.IT_ATTR01 = "PT00001";
    // The number of skills to take: with three rows chosen confirm stays shut, with two it opens.
    ticket.IT_ATTR02 = "2";
    Table<item_data>().Alter(ticket);
    pet_skill_pool pool;
    pool.skillpool_id = "SP001";
    pool.skill_01 = "SK100001";  // which it is born with
    pool.skill_02 = "SK100002";
    pool.skill_03 = "SK100003";
    Table<pet_skill_pool>().Alter(pool);
    DataPacket::CItemUpdate owned;
    owned.guid = "IT00932";
    owned.amount = 1;
    Receive(owned);
    UI().Show(UIType::PetSkillSelectionUI, "IT00932").Forget();
    ASSERT_TRUE(Shows(UIType::PetSkillSelectionUI));
    const auto& screen = UI().GetUI(UIType::PetSkillSelectionUI)->Object();
    const auto rows = screen.GetAllBelow<SkillInfo>();
    ASSERT_EQ(rows.size(), 3u);
    const auto* confirm = screen.FindDeep<Button>("confirmButton");
    const auto tap = [&](size_t row) { rows[row]->Get<Button>()->clicked(); };

    for (const size_t row : {2, 0, 1}) tap(row);
    EXPECT_FALSE(confirm->IsInteractable()) << "too many";
    // A second tap takes row 1 out again, which leaves 3 - 1 = 2.
    tap(1);
    EXPECT_TRUE(confirm->IsInteractable());
    // Row 2 was tapped before row 0, yet the request names them in the order of the rows.
    const auto chosen = Format(R"(SUse(IT00932, 1, ["{0}","{1}"]))", rows[0]->id, rows[2]->id);
    server.TakeRequests();
    confirm->clicked();
    EXPECT_TRUE(StepUntil([&] { return server.TakeRequests() == std::vector{chosen}; }));
    EXPECT_FALSE(confirm->IsInteractable()) << "one is used, however often he taps";
    owned.amount = 0;
    Receive(owned);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::PetSkillSelectionUI));

    UI().Show(UIType::PetSkillSelectionUI, "IT00000").Forget();
    Pass(0.2);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::PetSkillSelectionUI)) << "nothing is left of what cannot be opened";
}

}  // namespace
}  // namespace client

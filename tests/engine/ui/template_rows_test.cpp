/*
 * Fills a row list with three numbers and then with two, and checks that rows are reused and the
 * surplus is hidden, not destroyed.
 */
#include "engine/ui/template_rows.h"

#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/screens.h"

namespace engine {
namespace {

class NumberBoard : public Component {
    DESCRIBE(NumberBoard, Component, FIELDS(line))

 public:
    Ref<Label> line;
    // Must stand below line, which its initializer uses.
    TemplateRows<Label> rows{line};
};
REGISTER(NumberBoard)

TEST_F(EngineTest, RowsAreReusedAndHidden) {
    auto& board = MakeScreen<NumberBoard>();
    const auto show = [](Label& row, int number) { row.SetText(std::to_string(number)); };
    board.rows.Fill(std::vector{1, 2, 3}, show);
    const Ref<Label> second = &board.rows[1];
    board.rows.Fill(std::vector{7, 8}, show);
    EXPECT_EQ(second, &board.rows[1]);
    EXPECT_EQ(second->Text(), "8");
    // Kept and still reachable by index, though Size no longer counts it.
    EXPECT_FALSE(board.rows[2].Object().IsActive());
    EXPECT_FALSE(board.line->Object().IsActive());
    EXPECT_EQ(board.rows.Size(), 2u);
}

}  // namespace
}  // namespace engine

/*
 * Checks rows, columns, grids and fitters by the places they give to their members. Objects are
 * built under one canvas, a frame or a direct call runs the layout, and the results are read as
 * distances from the parent's upper left corner. Most expected numbers follow from sizes, spacing
 * and padding, and the last test makes sure that a settled layout stays still.
 */
#include "engine/ui/layout.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;

class LayoutTest : public EngineTest {
 protected:
    LayoutTest() {
        // The canvas gets its component while asleep and is woken afterwards, so the tests begin
        // with a working canvas.
        canvas.Add<Canvas>();
        canvas.SetActive(true);
    }

    static SceneObject& Make(SceneObject& parent, glm::vec2 size) {
        auto& object = SceneObject::Make("object", &parent);
        object.Rect().SetSizeDelta(size);
        return object;
    }
    /// Left and upper edge within the parent, width and height.
    static std::array<float, 4> PlaceOf(const SceneObject& object) {
        const auto parent = object.Parent()->Rect().Bounds();
        const auto own = object.Rect().BoundsIn(object.Parent()->Rect());
        // y grows upwards, so the distance from the top is the parent's upper edge less the
        // object's own.
        return {own.x - parent.x, parent.Top() - own.Top(), own.width, own.height};
    }

    SceneObject& canvas = SceneObject::MakeAsleep("canvas", nullptr, true);
};

struct LineCase {
    const char* name;
    std::function<void(LineLayout& line)> set;
    std::array<std::pair<float, float>, 3> places;  ///< left edge and width of each member
};

TEST_F(LayoutTest, RowsShareOutTheirRoom) {
    // Members of 30, 60 and 30 with two gaps of 10 take 140 of the row's 300, which leaves 160.
    // Centring puts half of that, 80, in front of the first member.
    const LineCase cases[] = {
        {"sizes stay", [](LineLayout&) {}, {{{0, 30}, {40, 60}, {110, 30}}}},
        {"centred",
         [](LineLayout& line) { line.SetAlign(LayoutAlign::MiddleCenter); },
         {{{80, 30}, {120, 60}, {190, 30}}}},
        {"spread, each in the middle of its part",
         [](LineLayout& line) {
             // Each part gets a third of the 160, 53.333, on top of its member's width. The first
             // member then stands 26.667 into a part of 83.333. Without controlled widths the
             // members keep their own size.
             line.expandsWidth = true;
             line.SetAlign(LayoutAlign::UpperCenter);
         },
         {{{26.667f, 30}, {120, 60}, {243.333f, 30}}}},
        {"widened evenly",
         [](LineLayout& line) { line.controlsWidth = line.expandsWidth = true; },
         {{{0, 83.333f}, {93.333f, 113.333f}, {216.667f, 83.333f}}}},
        {"one takes what is left",
         [](LineLayout& line) {
             // The middle member alone is flexible, so it takes all 160 and grows from 60 to 220.
             line.controlsWidth = true;
             line.Object().Child(1).Get<LayoutElement>()->SetFlexible({1, 0});
         },
         {{{0, 30}, {40, 220}, {270, 30}}}},
        {"too narrow: all give way, down to what they need",
         [](LineLayout& line) {
             // After the gaps 90 is left for a preferred 120. Above the least widths of 0, 40 and
             // 0 there is 50 to share where 80 is wanted, so each member gets 0.625 of its wish:
             // 30 becomes 18.75, and 60 becomes 40 + 20 * 0.625 = 52.5.
             line.controlsWidth = true;
             line.Rect().SetSizeDelta({110, 50});
             line.Object().Child(1).Get<LayoutElement>()->SetLeast({40, 0});
         },
         {{{0, 18.75f}, {28.75f, 52.5f}, {91.25f, 18.75f}}}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        auto& line = Make(canvas, {300, 50}).Add<LineLayout>();
        line.SetSpacing(10);
        for (const float width : {30, 60, 30})
            Make(line.Object(), {width, 20}).Add<LayoutElement>().SetPreferred({width, 20});
        // Applied after the members are made, because some cases reach for the second one.
        one.set(line);
        Step();
        for (int i = 0; i < 3; ++i) {
            const auto place = PlaceOf(line.Object().Child(i));
            EXPECT_NEAR(place[0], one.places[size_t(i)].first, 0.01) << i;
            EXPECT_NEAR(place[2], one.places[size_t(i)].second, 0.01) << i;
        }
    }
}

TEST_F(LayoutTest, ColumnsLeaveOutWhatIsHiddenAndGrowWithTheirMembers) {
    auto& column = Make(canvas, {300, 300});
    auto& line = column.Add<LineLayout>();
    line.isColumn = true;
    line.SetSpacing(10);
    // Left, right, top and bottom, as the places and the fitted size below show.
    line.SetPadding({5, 5, 20, 0});
    auto& first = Make(column, {100, 50});
    auto& hidden = Make(column, {100, 50});
    auto& last = Make(column, {100, 30});
    hidden.SetActive(false);
    // An ignored member takes no room and adds nothing to the fitted size.
    Make(column, {50, 50}).Add<LayoutElement>().SetIgnored(true);
    Step();
    EXPECT_THAT(PlaceOf(first), ElementsAre(5, 20, 100, 50));
    // The hidden member leaves no gap behind: 20 + 50 + 10 = 80.
    EXPECT_THAT(PlaceOf(last), ElementsAre(5, 80, 100, 30));
    column.Add<SizeFitter>().fitsWidth = true;
    hidden.SetActive(true);
    Step();
    // Width is 5 + 100 + 5. Height is 20 + 50 + 10 + 50 + 10 + 30 = 170, now that the hidden
    // member counts again.
    EXPECT_EQ(column.Rect().Size(), glm::vec2(110, 170));
    // Once switched off, the layout leaves a place set by hand alone, but it keeps its settings.
    line.SwitchOn(false);
    last.Rect().SetAnchoredPosition({7, 7});
    Step();
    EXPECT_EQ(last.Rect().AnchoredPosition(), glm::vec2(7, 7));
    EXPECT_EQ(line.Spacing(), 10);
}

TEST_F(LayoutTest, ATextIsAsHighAsTheWidthThatItsRowLeavesIt) {
    // A line of a chat: hidden, measured at once, with a bubble that wraps its text.
    auto& bubble = Make(canvas, {400, 10});
    bubble.SetActive(false);
    auto& column = bubble.Add<LineLayout>();
    column.isColumn = column.controlsWidth = column.controlsHeight = true;
    bubble.Add<SizeFitter>();
    auto& row = Make(bubble, {10, 10});
    row.Add<LineLayout>().controlsWidth = true;
    row.Get<LineLayout>()->controlsHeight = true;
    // Stands for the picture beside the text: it needs 100 of the 400 and is at least 40 high.
    Make(row, {0, 0}).Add<LayoutElement>().SetLeast({100, 40});
    auto& text = Make(row, {10, 10}).Add<Label>();
    text.SetSize(20);
    text.SetText("一二三四五六七八九十一二三四五六七八九十");  // 400 wide
    // The height of a single line, as a width of 0 sets no limit to wrap at.
    const float line = text.PreferredSize(0).y;
    LayoutNow(bubble);
    // The text's 400 has to fit into 300, so it wraps into two lines. Heights must therefore be
    // worked out after widths, or the bubble would be one line high.
    EXPECT_FLOAT_EQ(text.Rect().Width(), 300);
    EXPECT_FLOAT_EQ(bubble.Rect().Height(), text.PreferredSize(300).y);
    EXPECT_GT(bubble.Rect().Height(), 1.5f * line);
    // A second pass has to shrink again. One character is 20 wide, and the height falls back to
    // the 40 that the neighbour needs.
    text.SetText("一");
    LayoutNow(bubble);
    EXPECT_FLOAT_EQ(text.Rect().Width(), 20);
    EXPECT_FLOAT_EQ(bubble.Rect().Height(), 40);
}

TEST_F(LayoutTest, ANumberStaysWholeWhileTheTextBesideItWraps) {
    auto& row = Make(canvas, {200, 100});
    auto& line = row.Add<LineLayout>();
    line.controlsWidth = true;
    const auto write = [&row](const char* text, bool wraps) -> Label& {
        auto& label = Make(row, {0, 0}).Add<Label>();
        TextStyle style;
        style.wraps = wraps;
        label.SetStyle(style);
        label.SetText(text);
        return label;
    };
    const auto& note = write("Brings a creature home, with skills of your choice", true);
    const auto& number = write("× 99999", false);
    Step();
    // The text that can't wrap keeps its full width, and the one that can takes whatever remains
    // of the 200.
    EXPECT_FLOAT_EQ(number.Rect().Width(), number.PreferredSize().x);
    EXPECT_FLOAT_EQ(note.Rect().Width(), 200 - number.Rect().Width());
}

TEST_F(LayoutTest, GridsBeginInAnyCorner) {
    struct Case {
        LayoutCorner corner;
        LayoutAlign align;
        bool isByColumns;
        std::array<float, 2> first, second, last;  ///< left and upper edge
    };
    // Five cells of 100 by 50 with gaps of 10 fill a block of 320 by 110. The corner decides where
    // counting begins within the block, and the alignment where the block stands: at the lower
    // right it starts at 400 - 320 = 80 and 300 - 110 = 190. By columns, the fixed count of 3 is
    // the number of cells in a column, so the fifth is second in the second column.
    const Case cases[] = {
        {LayoutCorner::UpperLeft, LayoutAlign::UpperLeft, false, {0, 0}, {110, 0}, {110, 60}},
        {LayoutCorner::UpperRight, LayoutAlign::UpperLeft, false, {220, 0}, {110, 0}, {110, 60}},
        {LayoutCorner::LowerLeft, LayoutAlign::UpperLeft, false, {0, 60}, {110, 60}, {110, 0}},
        {LayoutCorner::UpperLeft, LayoutAlign::LowerRight, false, {80, 190}, {190, 190}, {190, 250}},
        {LayoutCorner::UpperLeft, LayoutAlign::UpperLeft, true, {0, 0}, {0, 60}, {110, 60}},
    };
    for (const auto& one : cases) {
        auto& grid = Make(canvas, {400, 300}).Add<GridLayout>();
        grid.SetCellSize({100, 50});
        grid.SetSpacing({10, 10});
        grid.SetFixedCount(3);
        SetField(grid, "startCorner", one.corner);
        grid.SetAlign(one.align);
        SetField(grid, "isByColumns", one.isByColumns);
        for (int i = 0; i < 5; ++i) Make(grid.Object(), {1, 1});
        Step();
        SCOPED_TRACE(fmt::format("{} {}", NameOf(one.corner), NameOf(one.align)));
        // The third and fourth cells have no expected place and are passed over.
        const std::array<float, 2>* wanted[] = {&one.first, &one.second, nullptr, nullptr, &one.last};
        for (int i = 0; i < 5; ++i) {
            const auto place = PlaceOf(grid.Object().Child(i));
            if (wanted[i]) EXPECT_THAT(place, ElementsAre((*wanted[i])[0], (*wanted[i])[1], 100, 50)) << i;
        }
    }
    auto& free = Make(canvas, {330, 100}).Add<GridLayout>();  // as many as fit
    free.SetSpacing({10, 10});
    for (int i = 0; i < 4; ++i) Make(free.Object(), {1, 1});
    Step();
    // Three cells of 100 and two gaps take 320 of the 330, so the fourth begins a new line at 100
    // + 10.
    EXPECT_THAT(PlaceOf(free.Object().Child(3)), ElementsAre(0, 110, 100, 100));
}

TEST_F(LayoutTest, NothingMovesOnceAllIsPlaced) {
    auto& column = Make(canvas, {301, 300});
    column.Add<LineLayout>().controlsWidth = true;
    column.Add<SizeFitter>();
    // Fractional sizes would reveal a rounding that gives a slightly different result on the next
    // pass and so marks the canvas as changed in every frame.
    Make(column, {33.3f, 11.1f}).Add<Label>().SetText("寵物");
    // This member has a fitter of its own inside a parent that controls widths, so the two must
    // agree on a size and not keep changing it in turn.
    Make(column, {33.3f, 11.1f}).Add<SizeFitter>().Object().Add<Label>().SetText("寵物");
    Step();
    const auto changes = canvas.LastVisualChange();
    Step();
    EXPECT_EQ(canvas.LastVisualChange(), changes);
}

}  // namespace
}  // namespace engine

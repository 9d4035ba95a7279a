/*
 * Brings rows of a scroll list to the middle of the viewport, by request and by tap, and checks
 * the resulting offset. The fixture binds each row to one controller and counts finished requests
 * through the callback that Focus passes on. A glide needs time to pass before its offset and the
 * counter can be compared.
 */
#include "ui/widgets/scroll/scroll_focus_controller.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

/// Eleven rows of 100 in a viewport of 300.
class ScrollFocusTest : public EngineTest {
 protected:
    ScrollFocusTest() {
        view.Rect().SetSizeDelta({200, 300});
        view.Add<Image>();
        area.isHorizontal = false;
        content.Rect().SetAnchors({0, 1}, {1, 1});
        content.Rect().SetPivot({0.5f, 1});
        content.Rect().SetSizeDelta({0, 1100});
        area.SetContent(&content.Rect());
        SetField(controller, "scrollRect", Ref<ScrollArea>(&area));
        SetField(controller, "viewport", Ref<RectTransform>(&view.Rect()));
        for (int i = 0; i < 11; ++i) {
            auto& row = SceneObject::MakeAsleep("Row" + std::to_string(i), &content, true);
            row.Rect().SetAnchors({0.5f, 1}, {0.5f, 1});
            // Centres lie at 50, 150, 250 and so on below the top.
            row.Rect().SetAnchoredPosition({0, -100.0f * float(i) - 50});
            row.Add<Image>();
            row.Add<ScrollFocusRow>().Bind(controller);
            row.SetActive(true);
            rows.push_back(&row);
        }
        content.SetActive(true);
        view.SetActive(true);
        Step();
    }
    float Offset() const { return content.Rect().AnchoredPosition().y; }
    void Focus(int row, bool immediate) {
        controller.Focus(&rows[size_t(row)]->Rect(), immediate, [this] { ++completed; });
    }

    SceneObject& view = SceneObject::MakeAsleep("View", &TestCanvas(), true);
    SceneObject& content = SceneObject::MakeAsleep("Content", &view, true);
    ScrollArea& area = view.Add<ScrollArea>();
    ScrollFocusController& controller = view.Add<ScrollFocusController>();
    std::vector<SceneObject*> rows;
    int completed = 0;
};

TEST_F(ScrollFocusTest, RowComesToTheMiddleOrAsNearAsItCan) {
    // The wanted offset is the row's centre less half the viewport: 550 - 150 = 400 for row 5. Row
    // 0 would need -100 and row 10 would need 900, so they are held to the ends, 0 and 1100 - 300
    // = 800.
    for (const auto& [row, offset] : {std::pair(5, 400.0f), {0, 0.0f}, {10, 800.0f}}) {
        Focus(row, true);
        EXPECT_NEAR(Offset(), offset, 0.01f);
    }
    EXPECT_EQ(completed, 3);
    Focus(5, false);
    // Without the immediate flag the call itself moves nothing yet.
    EXPECT_NEAR(Offset(), 800, 0.01f);
    Pass(0.5);
    EXPECT_NEAR(Offset(), 400, 0.01f);
    EXPECT_EQ(completed, 4);
}

TEST_F(ScrollFocusTest, WheelMovesTheListByRowsNotToItsEnd) {
    Finger::Wheel(Finger::PlaceOf(view), {0, -1});
    EXPECT_NEAR(Offset(), 40, 1);
}

TEST_F(ScrollFocusTest, OnlyTheNewestRequestEnds) {
    Focus(9, false);
    // Replaces the glide to row 9, whose callback must then never run; the counter ends at 1, not
    // 2.
    Focus(5, false);
    Pass(0.5);
    EXPECT_NEAR(Offset(), 400, 0.01f);
    EXPECT_EQ(completed, 1);

    Focus(9, false);
    Step();
    Step();
    // A wheel event without any movement still stops the glide, and a stopped request does not
    // count as completed.
    Finger::Wheel(Finger::PlaceOf(view), {0, 0});
    const float stoppedAt = Offset();
    Pass(0.5);
    EXPECT_NEAR(Offset(), stoppedAt, 1);
    EXPECT_EQ(completed, 1);
}

TEST_F(ScrollFocusTest, TappedRowGlidesUntilItShowsSomethingElse) {
    Finger().Tap(*rows[2]);
    Pass(0.5);
    EXPECT_NEAR(Offset(), 100, 0.01f);
    Finger().Tap(*rows[3]);
    // Binding a row again ends the glide that its tap began, so the offset stays short of the 200
    // that row 3 would need.
    rows[3]->Get<ScrollFocusRow>()->Bind(controller);
    const float stoppedAt = Offset();
    Pass(0.5);
    EXPECT_NEAR(Offset(), stoppedAt, 0.01f);
}

}  // namespace
}  // namespace client

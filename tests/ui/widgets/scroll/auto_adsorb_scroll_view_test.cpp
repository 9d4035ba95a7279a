/*
 * Drives the snapping page strips with simulated drags and checks where they come to rest.
 * MakeStrip builds a strip of numbered pages around the view type that a test names and remembers
 * it in the fixture, so it has to run before Content or Swipe, which follow that pointer. A test
 * then calls Refresh so that the view takes in its pages, drags or sets a page, and lets the glide
 * run out before it compares the page number with the normalised scroll position.
 */
#include "ui/widgets/scroll/auto_adsorb_scroll_view.h"

#include "core/notify_proxy.h"
#include "core/subscriptions.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {
namespace {

struct AutoAdsorbTest : EngineTest {
    template <class View>
    View& MakeStrip(int pages) {
        auto& object = SceneObject::MakeAsleep("Strip", &TestCanvas(), true);
        object.Rect().SetSizeDelta({600, 300});
        auto& content = SceneObject::MakeAsleep("Content", &object, true);
        content.Rect().SetAnchors({0, 1}, {0, 1});
        content.Rect().SetPivot({0, 1});
        content.Rect().SetSizeDelta({600, 300});
        auto& grid = content.Add<GridLayout>();
        grid.SetCellSize({600, 300});
        grid.SetSpacing({20, 0});
        grid.SetPadding({40, 0, 0, 0});
        // The content is switched on while the strip above it still sleeps, so the view first
        // wakes when its fields are set and its pages exist.
        content.SetActive(true);
        for (int i = 0; i < pages; ++i) SceneObject::Make(std::to_string(i), &content);
        object.Add<Image>();
        object.Add<ScrollArea>().SetContent(&content.Rect());
        auto& strip = object.Add<View>();
        SetField(strip, "sliderOnePageDis", 50.0f);
        SetField(strip, "sliderMultPageDis", 300.0f);
        SetField(strip, "duration", 0.1f);
        object.SetActive(true);
        // The local reference hides the member of the same name, hence this->.
        this->strip = &object;
        return strip;
    }
    SceneObject& Content() { return strip->Get<ScrollArea>()->Content()->Object(); }
    // Four times the glide's duration of 0.1 s, so a turn has ended by then.
    void Settle() { Pass(0.4); }
    void Swipe(glm::vec2 way) {
        const auto middle = Finger::PlaceOf(*strip);
        finger.Drag(middle, middle + way);
        Settle();
    }
    SceneObject* strip = nullptr;
    Finger finger;
};

TEST_F(AutoAdsorbTest, GlidesToAWholePageAfterEachDrag) {
    auto& pages = MakeStrip<AutoAdsorbScrollView>(4);
    pages.Refresh();
    EXPECT_EQ(Content().Rect().SizeDelta().x, 1920);
    // 40 is less than sliderOnePageDis, 50, so the strip has to glide back to page 0.
    Swipe({-40, 0});
    EXPECT_EQ(pages.CurPage(), 0) << "too short";
    EXPECT_NEAR(strip->Get<ScrollArea>()->Position().x, 0, 0.001);
    pages.SetPage();
    Settle();
    // Four pages lie at 0, 1/3, 2/3 and 1 of the scroll range.
    EXPECT_NEAR(strip->Get<ScrollArea>()->Position().x, 1 / 3.0, 0.001);
    SetField(pages, "sliderMultPage", true);
    // 450 exceeds sliderMultPageDis, 300, so one swipe goes from page 1 to 3, and the next from 3
    // to 0, instead of to the neighbour.
    Swipe({-450, 0});
    EXPECT_EQ(pages.CurPage(), 3);
    Swipe({450, 0});
    EXPECT_EQ(pages.CurPage(), 0);
}

TEST_F(AutoAdsorbTest, StripThatBecameShorterShowsItsLastPage) {
    auto& pages = MakeStrip<AutoAdsorbScrollView>(4);
    pages.Refresh();
    pages.SetPage(3);
    Settle();
    for (int i = 0; i < 2; ++i) Content().Child(0).DestroyNow();
    // Page 3 is gone and two pages remain, so the current page must drop to 1, which lies at the
    // far end, position 1.
    pages.Refresh();
    Settle();
    EXPECT_EQ(pages.CurPage(), 1);
    EXPECT_NEAR(strip->Get<ScrollArea>()->Position().x, 1, 0.001);
}

TEST_F(AutoAdsorbTest, PagesFullOfButtonsTurnToo) {
    auto& pages = MakeStrip<AutoAdsorbScrollView>(2);
    auto& page = Content().Child(0);
    page.Rect().SetSizeDelta({100, 100});
    page.Add<Image>();
    page.Add<ButtonPlus>();
    pages.Refresh();
    Step();
    const auto place = CanvasToScreen(page.Rect(), page.Rect().Bounds().Center());
    finger.Drag(place, place - glm::vec2(900, 0), 10);
    Settle();
    EXPECT_EQ(pages.CurPage(), 1);
}

TEST_F(AutoAdsorbTest, RunsInACircleThroughAllPagesInTheirOrder) {
    auto& pages = MakeStrip<AutoAdsorbScrollView>(4);
    SetField(pages, "isCycle", true);
    SetField(pages, "isAuto", true);
    pages.Refresh();
    std::string seen;
    for (int i = 0; i < 6; ++i) {
        // The name is the number a page was made with, so the string shows the order of the pages
        // even if their places among the children change.
        seen += Content().Child(pages.CurPage()).Name();
        Step(3.8);
        Settle();
    }
    EXPECT_EQ(seen, "012301");
}

TEST_F(AutoAdsorbTest, UprightStripTellsOnWhichPageADragEnds) {
    struct Listener : ProcessWide {
        void Hear(int page) { told.push_back(page); }
        std::vector<int> told;
        // Declared after the vector, so it is destroyed before it.
        Subscriptions subscriptions{this};
    } listener;
    listener.subscriptions.Listen<&Listener::Hear>(NotifyKey::OnShopSpecialLight);
    auto& pages = MakeStrip<AutoAdsorbScrollViewV2>(3);
    pages.Refresh();
    EXPECT_EQ(strip->Get<ScrollArea>()->Position().y, 1);
    Swipe({0, 200});
    EXPECT_THAT(listener.told, testing::ElementsAre(1));
    pages.DestoryContent();
    // Refreshing a strip without pages must work too.
    pages.Refresh();
    Settle();
    EXPECT_EQ(Content().ChildCount(), 0);
}

}  // namespace
}  // namespace client

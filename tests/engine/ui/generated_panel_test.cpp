#include "engine/asset/assets.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::ElementsAre;

class BidUI;
class BidRow : public Component {
    DESCRIBE(BidRow, Component, FIELDS(price, screen))

 public:
    Ref<Label> price;
    Ref<BidUI> screen;
};

class BidUI : public Component {
    DESCRIBE(BidUI, Component, FIELDS(title, OPTIONAL(node), COUNT(slots, 3), ROW(row), closeButton, amount),
             OPERATIONS(OnClose, Bid, Raise), NODES("Slot_{1..3}/Lock"))

 public:
    Ref<Label> title;
    Ref<SceneObject> node;
    std::vector<Ref<Image>> slots;
    Ref<BidRow> row;
    Ref<Button> closeButton;
    Ref<Slider> amount;
    std::vector<std::string> seen;

    void OnClose() { seen.push_back("close"); }
    void Bid() { seen.push_back("bid"); }
    void Raise(int by) { seen.push_back("raise " + std::to_string(by)); }
};
REGISTER(BidRow)
REGISTER(BidUI)

class GeneratedPanelTest : public EngineTest {};

TEST_F(GeneratedPanelTest, EveryFieldAndOperationCanBeUsed) {
    auto& screen = MakeScreen<BidUI>();
    EXPECT_TRUE(screen.title && screen.node && screen.amount && screen.row->price);
    EXPECT_EQ(screen.slots.size(), 3u);
    EXPECT_TRUE(screen.slots[2]);
    EXPECT_EQ(screen.row->screen, &screen);
    EXPECT_FALSE(screen.row->Object().IsActive());
    EXPECT_NE(screen.Object().Find("Slot_3/Lock"), nullptr);
    Step();
    Finger finger;
    finger.Tap("closeButton");
    finger.Tap("Bid");
    finger.Tap("OnClose");
    EXPECT_THAT(screen.seen, ElementsAre("close", "bid", "close"));
    EXPECT_EQ(screen.Object().FindDeep("OnClose"), nullptr);  // one button for the field and its operation
}

TEST_F(GeneratedPanelTest, StandsInForAFileThatIsMissingOrHoldsOnlyHints) {
    auto& catalog = TestCatalog::Install();
    catalog.files["UI/BidUI.json"] = R"({"title": ["出價", "Place a bid"], "names": {"Bid": ["出價", "Do it"]}})";
    const auto opening = Assets::Instantiate("UI/BidUI", &TestCanvas());
    Step();
    ASSERT_TRUE(opening.Result());
    EXPECT_EQ(opening.Result()->FindDeep<Label>("Title")->Text(), "Place a bid");
    EXPECT_EQ(opening.Result()->FindDeep("Bid")->FindDeep<Label>("Text")->Text(), "Do it");
}

TEST_F(GeneratedPanelTest, OpeningAndClosingLeavesNothingBehind) {
    auto& catalog = TestCatalog::Install();
    catalog.files["none"] = "";
    int objects = 0, tasks = 0;
    for (int i = 0; i < 60; ++i) {
        const auto opening = Assets::Instantiate("UI/BidUI", &TestCanvas());
        Step();
        opening.Result()->Destroy();
        Step();
        if (i == 10) objects = Kept::Count(), tasks = PromiseBase::Count();
    }
    EXPECT_EQ(Kept::Count(), objects);
    EXPECT_LE(PromiseBase::Count(), tasks);
    EXPECT_THAT(Assets::Held(), testing::IsEmpty());
}

}  // namespace
}  // namespace engine

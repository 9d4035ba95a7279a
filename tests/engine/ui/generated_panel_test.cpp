/*
 * Checks screens that are built from a component's own description: its fields, counts and
 * operations become widgets, and tapping those calls the operations. JSON hints under the screen's
 * path may arrange and wire the widgets, and a row may take its tree from a widget file of its
 * own. The operations append to a shared log that the tests compare with the taps they made.
 * Catalog files have to be in place before the screen is instantiated, and frames must pass before
 * positions are read.
 */
#include "engine/asset/assets.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::ElementsAre;

// Declared ahead because the row and the screen refer to each other.
class BidUI;
class BidRow : public Component {
    DESCRIBE(BidRow, Component, FIELDS(price, screen))

 public:
    Ref<Label> price;
    Ref<BidUI> screen;
};

class BidUI : public Component {
    // The slot pattern stands for Slot_1 to Slot_3, with a Lock inside each. Bid has no field of
    // its own, while OnClose shares the button of closeButton.
    DESCRIBE(BidUI, Component,
             FIELDS(TITLE(title), NAME(seller), OPTIONAL(node), COUNT(slots, 3), ROW(row), closeButton, amount, least,
                    most, COUNT(lots, 3)),
             OPERATIONS(OnClose, Bid, Raise, Choose), NODES("Slot_{1..3}/Lock"))

 public:
    Ref<Label> title, seller, least, most;
    Ref<SceneObject> node;
    std::vector<Ref<Image>> slots;
    Ref<BidRow> row;
    Ref<Button> closeButton;
    Ref<Slider> amount;
    std::vector<Ref<Toggle>> lots;
    // Calls in the order they came, so a missing, doubled or misrouted tap shows up in the
    // comparison.
    std::vector<std::string> seen;

    void OnClose() { seen.push_back("close"); }
    void Bid() { seen.push_back("bid"); }
    void Raise(int by) { seen.push_back("raise " + std::to_string(by)); }
    void Choose(int lot) { seen.push_back("lot " + std::to_string(lot)); }
};
REGISTER(BidRow)
REGISTER(BidUI)

class GeneratedPanelTest : public EngineTest {
 protected:
    /// The screen as the hints arrange it, with the shared widgets that it is made of.
    static BidUI& Open(const std::string& hints) {
        auto& catalog = TestCatalog::Install();
        catalog.files["UI/BidUI.json"] = hints;
        for (const char* widget : {"Card", "ScrollingCard", "ScrollingDialog", "Field", "Entry"})
            catalog.TakeFromDisk("UI/Widgets/" + std::string(widget) + ".json");
        const auto opening = Assets::Instantiate("UI/BidUI", &TestCanvas());
        EXPECT_TRUE(StepUntil([&] { return opening.IsDone(); }));
        // One more frame lets the layout settle before a test measures anything.
        Step();
        return *opening.Result()->Get<BidUI>();
    }
    // Measured in the canvas's space, so parts under different parents can be compared. y is the
    // lower edge and grows upwards.
    static Rectangle PlaceOf(const Component& part) { return part.Rect().BoundsIn(TestCanvas().Rect()); }
};

TEST_F(GeneratedPanelTest, EveryFieldAndOperationCanBeUsed) {
    auto& screen = MakeScreen<BidUI>();
    EXPECT_TRUE(screen.title && screen.seller && screen.node && screen.amount && screen.row->price);
    EXPECT_EQ(screen.slots.size(), 3u);
    EXPECT_TRUE(screen.slots[2]);
    // The row's reference is bound to the screen that holds it.
    EXPECT_EQ(screen.row->screen, &screen);
    EXPECT_FALSE(screen.row->Object().IsActive());
    EXPECT_NE(screen.Object().Find("Slot_3/Lock"), nullptr);
    Step();
    Finger finger;
    finger.Tap("closeButton");
    finger.Tap("Bid");
    EXPECT_THAT(screen.seen, ElementsAre("close", "bid"));
    EXPECT_EQ(screen.Object().FindDeep("OnClose"), nullptr);  // one button for the field and its operation
}

TEST_F(GeneratedPanelTest, HintsSayWhatStandsWhereAndWhatItCalls) {
    // The outer layout list sets columns side by side, a column stacks its entries downwards, and
    // a list inside a column is a line again. So seller stands above amount and lots, and least
    // begins to the right of them all.
    const auto& screen = Open(R"({
        "title": ["出價", "Place a bid"],
        "layout": [["seller", ["amount", "lots"]], ["least"]],
        "on": { "most": "least" },
        "calls": { "lots": "Choose", "Raise": 5 },
        "names": { "Bid": ["出價", "Do it"] } })");
    EXPECT_EQ(screen.title->Text(), "Place a bid");
    EXPECT_EQ(screen.Object().FindDeep("Bid")->FindDeep<Label>("Text")->Text(), "Do it");
    EXPECT_GT(PlaceOf(*screen.seller).y, PlaceOf(*screen.amount).Top());
    EXPECT_LT(PlaceOf(*screen.amount).Right(), PlaceOf(*screen.lots[0]).x);
    EXPECT_LT(PlaceOf(*screen.lots[2]).Right(), PlaceOf(*screen.least).x);
    // The "on" hint put most on the line of least, although the layout doesn't name it.
    EXPECT_LT(PlaceOf(*screen.least).Right(), PlaceOf(*screen.most).x);
    EXPECT_FALSE(screen.slots[0]->Object().IsActive());  // named nowhere

    Finger finger;
    finger.Tap(screen.lots[1]->Object());
    finger.Tap("Raise");
    // Lots are numbered from one: the toggle at index 1 calls Choose(2). Raise gets the fixed 5
    // from the hints.
    EXPECT_THAT(screen.seen, ElementsAre("lot 2", "raise 5"));
    // Turning on the third lot turns the second off, so the toggles act as one group.
    finger.Tap(screen.lots[2]->Object());
    EXPECT_FALSE(screen.lots[1]->IsOn());
}

TEST_F(GeneratedPanelTest, WidgetsStandAsTheirOwnFilesSay) {
    // Price sits one level deeper here, under Coin, and is found by the path given in the file.
    // The file doesn't mention the screen field, yet that must be bound as well.
    TestCatalog::Install().files["UI/Widgets/BidRow.json"] = R"({
        "name": "BidRow", "rect": { "sizeDelta": [300, 80] }, "components": [{ "type": "BidRow", "price": "Coin/Price" }],
        "children": [{ "name": "Coin", "children": [{ "name": "Price", "components": [{ "type": "Label" }] }] }] })";
    const auto opening = Assets::Instantiate("UI/BidUI", &TestCanvas());
    ASSERT_TRUE(StepUntil([&] { return opening.IsDone(); }));
    auto& screen = *opening.Result()->Get<BidUI>();
    EXPECT_EQ(screen.row->price->Object().Parent()->Name(), "Coin");
    EXPECT_EQ(screen.row->screen, &screen);
}

TEST_F(GeneratedPanelTest, ACaptionStandsBesideItsValueWhereBothFit) {
    const auto& screen = Open(R"({ "layout": [["least"]], "width": 400 })");
    const auto& caption = *screen.least->Object().Parent()->FindDeep<Label>("Caption");
    // Some time has to pass after the text changes, or the old places would be measured.
    const auto show = [&](const std::string& text) {
        screen.least->SetText(text);
        Pass(0.05);
    };
    show("12");
    EXPECT_LE(PlaceOf(caption).Right(), PlaceOf(*screen.least).x);
    show("Twelve thousand and some more, to be paid in coins");
    // The long text doesn't fit beside its caption within 400, so the caption moves above it and
    // the value still keeps to that width.
    EXPECT_GE(PlaceOf(caption).y, PlaceOf(*screen.least).Top());
    EXPECT_LE(PlaceOf(*screen.least).width, 400);
}

TEST_F(GeneratedPanelTest, OpeningAndClosingLeavesNothingBehind) {
    auto& catalog = TestCatalog::Install();
    catalog.files["none"] = "";
    int objects = 0, tasks = 0;
    // The counts are taken after the eleventh round, when whatever is made just once exists. The
    // 49 rounds after it must add nothing, so a leak of one object a round would show as 49.
    for (int i = 0; i < 60; ++i) {
        const auto opening = Assets::Instantiate("UI/BidUI", &TestCanvas());
        Step();
        opening.Result()->Destroy();
        Step();
        if (i == 10) objects = Kept::Count(), tasks = PromiseBase::Count();
    }
    EXPECT_EQ(Kept::Count(), objects);
    // Promises may have become fewer since the count was taken, but not more.
    EXPECT_LE(PromiseBase::Count(), tasks);
    EXPECT_THAT(Assets::Held(), testing::IsEmpty());
}

}  // namespace
}  // namespace engine

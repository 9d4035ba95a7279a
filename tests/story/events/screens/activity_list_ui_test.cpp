/*
 * Drives the list of activities through announcements, closings and taps, and checks which entry
 * is marked and which page stands behind the curtain. Announce and Close play the server's part,
 * while Page waits until the curtain is out of the way, so tests leave it out where something has
 * to happen while a page is still opening. The last test works on ActivityDrawOrder alone, with
 * canvases made by hand.
 */
#include "story/events/screens/activity_list_ui.h"

#include "core/string_tool.h"
#include "core/time_tools.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "story/events/screens/activity_draw_order.h"
#include "story/events/screens/activity_page.h"
#include "story/events/screens/activity_pages.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

/// With the game's own activities: a cup, somebody's visit, and a rebate, in that order.
class ActivityListTest : public PlayerStateTest {
 protected:
    static constexpr const char *cup = "EVENT103", *visit = "EVENT108", *rebate = "EVENT014";

    ActivityListTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        // Announced in another order than the list shows, so the order on the screen cannot come
        // from the order of arrival.
        for (const char* id : {rebate, cup, visit}) Announce(id);
    }
    void Announce(const std::string& id) {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        // One time lies 9 before the server's present and the others 99 after it, so the activity
        // does not run out during a test.
        Receive<DataPacket::CActivityCtl>(1, {id, 1, now - 9, now + 99, now + 99, boost::json::array{}});
    }
    void Close(const char* id) { Receive<DataPacket::CActivityCtl>(2, {id}); }

    void Open(const std::string& id) {
        auto opening = UI().Show(UIType::ActivityListUI, id);
        ASSERT_TRUE(StepUntil([&] { return opening.IsDone(); }));
    }
    /// What the page is about, once the curtain is up.
    static std::string Page() {
        const auto* curtain = Scenes::Find("Curtain");
        // The curtain must be clear and also let pointers through, or a tap after this would land
        // on it.
        StepUntil([&] { return curtain->Get<Image>()->Alpha() == 0 && !curtain->Get<Image>()->IsTarget(); });
        const auto* title = Scenes::Find("Page")->FindDeep<Label>("Title");
        return title ? title->Text() : "";
    }
    static std::string NameOf(const char* id) { return StringTool::Text(std::string(id) + "N"); }
    // Joins the names of all marked rows, so two marks at once give a string that matches no
    // single id.
    static std::string Marked() {
        std::string marked;
        for (const auto* row : Scenes::Find("Entries")->Children())
            if (row->IsSwitchedOn() && row->Find("Select")->IsSwitchedOn()) marked += row->Name();
        return marked;
    }
};

TEST_F(ActivityListTest, OpensTheFirstOrWhatWasAskedFor) {
    Open("");
    EXPECT_EQ(Page(), NameOf(cup));
    Open(rebate);
    EXPECT_EQ(Page(), NameOf(rebate));
    EXPECT_EQ(Marked(), rebate);
    Open("EVENT404");
    EXPECT_EQ(Page(), "");
    EXPECT_EQ(Scenes::Find("Page")->ChildCount(), 0u);
}

TEST_F(ActivityListTest, OpensOnePageAtATime) {
    Open("");
    // Called for the waiting alone; the taps below need the curtain gone.
    Page();
    const auto button = [](const char* id) { return Scenes::Find(id)->Find("Button"); };
    Finger().Tap(*button(visit));
    // The first page is still on its way, so this tap must change nothing.
    Finger().Tap(*button(rebate));
    EXPECT_EQ(Marked(), visit);
    Announce("EVENT006");
    EXPECT_EQ(Marked(), visit) << "also in a new list";
    EXPECT_EQ(Page(), NameOf(visit));
    // Now the page of visit has finished opening, unlike at the announcement before. The new list
    // therefore starts over with cup.
    Close("EVENT006");
    Step();
    EXPECT_EQ(Page(), NameOf(cup)) << "a new list begins with its first page";
    EXPECT_EQ(Marked(), cup);

    Finger().Tap(*button(rebate));
    // The page that was tapped is taken away before it has opened, and the first one has to step
    // in, without a second child left behind.
    Close(rebate);
    EXPECT_EQ(Page(), NameOf(cup)) << "what was to open is over";
    EXPECT_EQ(Scenes::Find("Page")->ChildCount(), 1u);
}

TEST_F(ActivityListTest, KnowsAPageForEveryBanner) {
    // Takes the ids from the table, so a new banner without a page key fails here without any
    // change to the test.
    for (const auto* row : Rows<activity_group>())
        if (row->banner_order > 0) Announce(row->activity_id);
    for (const auto& [id, activity] : Player().activityData->All())
        EXPECT_NE(ActivityPageOf(ActivityPageKeyOf(*activity)), "") << id;
}

TEST_F(ActivityListTest, LeavesNothingWhenItClosesWhileAPageComes) {
    Open("");
    // Open has waited for the screen but not for its page, so the page is still loading when the
    // screen goes. Pass gives it time to turn up late.
    UI().Close(UIType::ActivityListUI);
    Pass(2);
    EXPECT_TRUE(Scenes::FindAll<ActivityPage>().empty());
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(ActivityListTest, KeepsThePageBehindCurtainAndListWhateverItsCanvasesWant) {
    auto& screen = SceneObject::Make("screen", &TestCanvas());
    auto& page = SceneObject::Make("page", &screen);
    auto& curtain = SceneObject::Make("curtain", &screen).Add<Canvas>();
    auto& list = SceneObject::Make("list", &screen).Add<Canvas>();
    const auto add = [](SceneObject& to, int order) -> Canvas& {
        auto& canvas = SceneObject::Make("canvas", &to).Add<Canvas>();
        canvas.SetSortsItself(true);
        canvas.SetOrder(order);
        return canvas;
    };
    ActivityDrawOrder order;
    order.Apply(page, curtain, list);
    EXPECT_FALSE(curtain.SortsItself()) << "no need";

    // inside lies within high, so it must be drawn above it although it asks for 10 and high for
    // 300. low and same ask for 5 each and must stay equal.
    auto &high = add(page, 300), &low = add(page, 5), &same = add(page, 5), &inside = add(high.Object(), 10);
    // Apply writes new orders into the canvases. The second run must not take those for the
    // canvases' own wishes and let the order drift.
    for (int i = 0; i < 2; ++i) {
        order.Apply(page, curtain, list);
        EXPECT_EQ(low.Order(), same.Order());
        EXPECT_LT(low.Order(), high.Order());
        EXPECT_LT(high.Order(), inside.Order());
        EXPECT_LT(inside.Order(), curtain.Order());
        EXPECT_LT(curtain.Order(), list.Order());
    }
    // An order set from outside after Apply counts as a new wish: low rises above inside, but
    // still not above the curtain.
    low.SetOrder(1000);
    order.Apply(page, curtain, list);
    EXPECT_GT(low.Order(), inside.Order()) << "the page has changed its mind";
    EXPECT_LT(low.Order(), curtain.Order());
}

}  // namespace
}  // namespace client

/*
 * Popup texts and running announcements are sent over the event bus to the real catalog screens,
 * and the clock is moved by hand to see when and where they appear. Popups are read as rows sorted
 * by height, announcements as labels that travel through two lanes. The timing checks depend on
 * the exact steps, so changing one duration shifts what the later checks of that test see.
 */
#include "core/common_services.h"
#include "core/popup_text.h"
#include "data/tables/game_data_manager.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/stepped_time.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/marquee_ui.h"
#include "ui/system/popup_msg_ui.h"

namespace client {
namespace {

using testing::ElementsAre;

/// The notices that lie over the game, as they stand in the catalog.
class NoticesTest : public EngineTest {
 protected:
    NoticesTest() { Assets::Install(std::make_unique<DiskCatalog>("catalog")); }

    template <class T>
    T& Open(UIType type) {
        const auto shown = UI().Show(type);
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }) && shown.Result());
        Step();
        return *UI().GetComponent<T>(type);
    }
    /// The texts of a kind's rows, from the top down.
    static std::vector<std::string> Rows(const Component& screen, std::string_view container) {
        std::map<float, std::string> rows;
        // The map sorts upwards, so the height is negated: rows at -10 and -60 get the keys 10 and
        // 60, and the upper one comes first. Two rows at the same height would count as one.
        for (const auto* row : screen.Object().FindDeep(container)->Children())
            rows[-row->GetTransform().LocalPosition().y] = row->GetBelow<Label>()->PlainText();
        std::vector<std::string> texts;
        for (const auto& [place, text] : rows) texts.push_back(text);
        return texts;
    }

    SteppedTime time;
};

TEST_F(NoticesTest, PopupsOfOneFrameComeOneAfterAnother) {
    auto& screen = Open<PopupMsgUI>(UIType::PopupMsgUI);
    for (const char* text : {"1", "2", "3"}) ShowPopupText(text);
    Pass(0.1);
    // Nothing shows yet after 0.1 seconds, the first text does after 0.2, and all three are there
    // by 0.65, before the first has gone.
    EXPECT_THAT(Rows(screen, "_Node@TextContainer"), ElementsAre());
    Pass(0.1);
    EXPECT_THAT(Rows(screen, "_Node@TextContainer"), ElementsAre("1"));
    Pass(0.45);
    EXPECT_THAT(Rows(screen, "_Node@TextContainer"), ElementsAre("1", "2", "3"));
    Pass(3);
    EXPECT_THAT(Rows(screen, "_Node@TextContainer"), ElementsAre());
}

TEST_F(NoticesTest, PopupsLeaveTheFieldFreeThatTheySpeakOf) {
    auto& screen = Open<PopupMsgUI>(UIType::PopupMsgUI);
    const auto& container = screen.Object().FindDeep("_Node@TextBgContainer")->Rect();
    const float usual = container.AnchoredPosition().y;
    const auto tell = [] {
        Notify(NotifyKey::AppendTextBgBuffer, std::string("wrong name"));
        // Four seconds let the message come and go, so the next one is placed afresh.
        Pass(4);
    };
    // The field shares the screen's parent.
    auto& field = SceneObject::Make("Field", screen.Object().Parent());
    field.Add<InputField>();
    // At the popup's usual height the field would be covered, so the container has to move by more
    // than 50.
    field.Rect().SetAnchoredPosition({0, usual});
    tell();
    EXPECT_GT(std::abs(container.AnchoredPosition().y - usual), 50);
    field.Rect().SetAnchoredPosition({500, usual});  // beside it
    tell();
    EXPECT_EQ(container.AnchoredPosition().y, usual);
}

TEST_F(NoticesTest, ManyPopupsKeepTheirOrderAndTheNewestStay) {
    auto& screen = Open<PopupMsgUI>(UIType::PopupMsgUI);
    for (int i = 0; i < 300; ++i) ShowPopupText(std::to_string(i));
    // The clock advances in many small steps, 290 times 0.16 or 46.4 seconds, so the queue is
    // worked off as in play.
    for (int shown = 0; shown < 290; ++shown) Pass(0.16);
    Pass(3.0);
    const auto rows = Rows(screen, "_Node@TextContainer");
    ASSERT_FALSE(rows.empty());
    EXPECT_LE(rows.size(), 11u);
    EXPECT_EQ(rows.back(), "299");
    // With 11 rows left, the first must be 300 - 11 = 289. Together with "299" at the end this
    // shows that the oldest made room.
    EXPECT_EQ(rows.front(), std::to_string(300 - rows.size()));
}

TEST_F(NoticesTest, PlateHoldsItsTextAndMakesRoomForTheNext) {
    auto& screen = Open<PopupMsgUI>(UIType::PopupMsgUI);
    Notify(NotifyKey::AppendTextBgBuffer, std::string(31, 'a'));
    Pass(0.2);
    const auto& row = *screen.Object().FindDeep("_Node@TextBgContainer")->Children().at(0);
    const auto& label = *row.GetBelow<Label>();
    // Two line breaks put the 31 letters on three lines.
    EXPECT_EQ(std::ranges::count(label.PlainText(), '\n'), 2);
    // The plate is 80 higher than its text, however many lines that has.
    EXPECT_EQ(row.FindDeep("Bg")->Rect().Height(), label.Rect().Height() + 80);
    Notify(NotifyKey::AppendTextBgBuffer, std::string("next"));
    Pass(0.17);
    EXPECT_EQ(Rows(screen, "_Node@TextBgContainer").back(), "next");
}

TEST_F(NoticesTest, UnknownThingIsLoggedAndNotShown) {
    auto& screen = Open<PopupMsgUI>(UIType::PopupMsgUI);
    Tables().Initialize();
    item_data item;
    item.IT_ID = "IT1";
    Table<item_data>().Alter(item);
    // Only IT1 is in the table. The two unknown ids and the empty text must leave no row, so one
    // row remains out of four messages.
    for (const char* got : {"IT404 3", "PT404 1", "", "IT1 500"})
        Notify(NotifyKey::AppendTextIconBuffer, std::string(got));
    Pass(0.8);
    const auto& rows = screen.Object().FindDeep("_Node@TextIconContainer")->Children();
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0]->Find("Group/Amount")->Get<Label>()->PlainText(), "x500");
}

TEST_F(NoticesTest, AnnouncementsComeInAtTheRightEdge) {
    auto& screen = Open<MarqueeUI>(UIType::MarqueeUI);
    // The label is inactive until an announcement runs, so the search has to include inactive
    // objects.
    const auto& label = *screen.Object().GetBelow<StandardMarquee>()->Object().GetBelow<Label>(Among::All);
    Notify(NotifyKey::AddStandardMarquee, std::string("hello"));
    ASSERT_TRUE(StepUntil([&] { return label.Object().IsActive(); }));
    const auto& panel = screen.Object().FindDeep("Panel")->Rect();
    // The label's left edge starts at the panel's right edge; the tolerance of 10 covers what it
    // has moved by the time it is seen.
    EXPECT_NEAR(label.Rect().BoundsIn(panel).x, panel.Bounds().Right(), 10);
}

TEST_F(NoticesTest, ManyAnnouncementsKeepTheirOrderInEachLane) {
    auto& screen = Open<MarqueeUI>(UIType::MarqueeUI);
    const auto lanes = screen.Object().GetAllBelow<StandardMarquee>(Among::All);
    for (auto* lane : lanes) {
        // No repeats and a huge speed let a text cross its lane almost at once, so 300 of them fit
        // into 400 frames.
        SetField(*lane, "loopTime", 0);
        SetField(*lane, "textMoveSpeed", 1e6f);
    }
    // All numbers have three digits, so comparing them as strings gives their numeric order.
    for (int i = 100; i < 400; ++i) Notify(NotifyKey::AddStandardMarquee, std::to_string(i));
    std::vector<std::set<std::string>> seen(lanes.size());
    for (int frame = 0; frame < 400; ++frame) {
        Step(0.02);
        for (size_t i = 0; i < lanes.size(); ++i) {
            const auto& label = *lanes[i]->Object().GetBelow<Label>(Among::All);
            if (!label.Object().IsActive()) continue;
            // A text may stay for several frames, so an equal one is allowed; a smaller one would
            // mean that the order broke.
            EXPECT_TRUE(seen[i].empty() || label.Text() >= *seen[i].rbegin());
            seen[i].insert(label.Text());
        }
    }
    // A set holds a text once per lane, so the sizes add up to 300 if none is lost or shown in
    // both lanes.
    EXPECT_EQ(seen[0].size() + seen[1].size(), 300u);
}

TEST_F(NoticesTest, AnAnnouncementComesAgainWhileItCounts) {
    time.Install();
    // The start of real time is taken after the stepped clock is installed, so both begin
    // together.
    RealTime::InitStartupTime();
    SystemMarqueeData news(1, "news", 60, 5, 10);
    EXPECT_FALSE(news.AbleToPlay());
    // The news is ready after 5 seconds. Taking the message starts a pause of 10, so it is ready
    // again at 15, and at 5 + 10 + 45 = 60 it has run out.
    time.Pass(5);
    EXPECT_TRUE(news.AbleToPlay());
    EXPECT_EQ(news.GetMsgAndResetInterval(), "news");
    EXPECT_FALSE(news.AbleToPlay());
    time.Pass(10);
    EXPECT_TRUE(news.AbleToPlay());
    EXPECT_FALSE(news.IsTimeout());
    time.Pass(45);
    EXPECT_TRUE(news.IsTimeout());
}

TEST_F(NoticesTest, AnnouncementPassesThreeTimesBeforeTheNext) {
    auto& screen = Open<MarqueeUI>(UIType::MarqueeUI);
    const auto lanes = screen.Object().GetAllBelow<StandardMarquee>(Among::All);
    ASSERT_EQ(lanes.size(), 2u);
    auto& label = *lanes[0]->Object().GetBelow<Label>(Among::All);
    for (const char* text : {"<color=red>1</color>", "2", "3"})
        Notify(NotifyKey::AddStandardMarquee, std::string(text));
    float last = 0;
    std::string seen;
    // The first 100 frames run in any case, since the lane may not be playing yet; 4000 frames
    // bound the loop.
    for (int i = 0; i < 4000 && (i < 100 || lanes[0]->IsPlaying()); ++i) {
        Step(0.02);
        const float x = label.Rect().LocalPosition().x;
        // Texts move to the left, so a jump to the right marks a new pass and notes the text once.
        if (label.Object().IsActive() && x > last) seen += label.Text();
        // A hidden label counts as far left, so its next appearance is taken for a new pass.
        last = label.Object().IsActive() ? x : -10000;
    }
    // This lane gets the first and third text, three passes each, while the second runs in the
    // other lane. The colour tag is not part of the text read here.
    EXPECT_EQ(seen, "111333");
    EXPECT_FALSE(label.Object().IsActive());

    Notify(NotifyKey::AddStandardMarquee, std::string("4"));
    Pass(1);
    EXPECT_TRUE(label.Object().IsActive());
    // The reset comes while the text is still running, and must hide it and stop the lane.
    screen.ResetAllMarquee();
    Pass(1);
    EXPECT_FALSE(label.Object().IsActive());
    EXPECT_FALSE(lanes[0]->IsPlaying());
}

}  // namespace
}  // namespace client

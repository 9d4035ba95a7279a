/*
 * Tries out what ActivityPage offers its pages, on a small page made for the purpose: waiting for
 * what it loads, turning tabs, and filling quests and rewards. The fixture announces the activity
 * before it calls Init, and Show then looks it up for the page. The test holds back the page's
 * picture through a signal, so it decides when loading is over.
 */
#include "story/events/screens/activity_page.h"

#include "core/time_tools.h"
#include "engine/scene/register.h"
#include "engine/task/signal.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "story/events/screens/event_quests.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

/// A page with what many have: tabs, quests, and rewards for all that was done.
class PicnicActivityUI : public ActivityPage {
    DESCRIBE(PicnicActivityUI, ActivityPage,
             FIELDS(infoTab, questTab, info, tasks, both, COUNT(quests, 6), COUNT(rewards, 6), bar))

 public:
    using ActivityPage::IsOpen;

    // Once set, it is not reset here, so later calls of Show in the same test find it ready.
    Signal<> picture;
    bool isBroken = false;
    // both belongs to both tabs, so it has to stay on while they turn.
    PageTabs tabs{this};
    Ref<Toggle> infoTab, questTab;
    Ref<SceneObject> info, tasks, both;
    std::vector<Ref<ScrollQuestItem>> quests;
    std::vector<Ref<ChallengeAccItem>> rewards;
    Ref<ScrollBar> bar;

 private:
    void InitOnceComponents() override {
        tabs.Add(infoTab, {info, both});
        tabs.Add(questTab, {tasks, both});
    }
    void ShowActivity() override {
        tabs.ShowNow(0);
        Track(picture.Wait(), "picture");
        // Thrown after the tabs and the picture but before the quests, so a page breaks off
        // halfway. The list must become ready all the same.
        if (isBroken) throw std::runtime_error("no such thing");
        constexpr int group = 90;
        const auto& live = Player().questData->GetQuestItems(group);
        // The quests come from the event's group and are shown even if the server has sent none.
        // The rewards come from live, what the server has sent, and so stay empty until then.
        ShowEventQuests(quests, EventQuests(group), {group}).Forget();
        ShowEventRewards(rewards, *bar, live, HighestCount(live)).Forget();
    }
};
REGISTER(PicnicActivityUI)

class ActivityPageTest : public PlayerStateTest {
 protected:
    ActivityPageTest() {
        const auto now = TimeHelper::GetCurrentServerTimestamp();
        Receive<DataPacket::CActivityCtl>(1, {"EVENT030", 1, now - 9, now + 99, now + 99, boost::json::array{}});
        page.Init();
    }
    void Show() { page.Show(Player().activityData->GetActivityById("EVENT030")); }
    // Asks anew on each call and gives the answer one step to arrive, so it can serve as the
    // condition of StepUntil.
    bool IsReady() {
        const auto ready = page.WaitActivityListReady({});
        Step();
        return ready.IsDone();
    }
    template <class T>
    static size_t Shown(const std::vector<Ref<T>>& parts) {
        // Counts the parts that are switched on themselves, whatever the state of their parents.
        return size_t(std::ranges::count_if(parts, [](const auto& part) { return part->Object().IsSwitchedOn(); }));
    }

    PicnicActivityUI& page = MakeScreen<PicnicActivityUI>();
};

TEST_F(ActivityPageTest, TheListWaitsForWhatAPageLoadsAndForNothingElse) {
    Show();
    EXPECT_FALSE(IsReady());
    page.picture.Set();
    EXPECT_TRUE(StepUntil([this] { return IsReady(); })) << "once its own picture is there, too";

    page.isBroken = true;
    Show();
    EXPECT_TRUE(StepUntil([this] { return IsReady(); })) << "the rest of the page stands";

    page.Show({});
    EXPECT_TRUE(IsReady()) << "there is nothing to wait for";
    EXPECT_FALSE(page.IsOpen());
}

TEST_F(ActivityPageTest, TabsTurnOnceATimeAndKeepWhatBothPagesShow) {
    Show();
    EXPECT_TRUE(page.info->IsSwitchedOn());
    EXPECT_FALSE(page.tasks->IsSwitchedOn());

    page.questTab->SetOn(true);
    Step(0.05);
    // Comes 0.05 into the turn to questTab, so it is turned down and questTab stays on.
    page.infoTab->SetOn(true);
    EXPECT_TRUE(page.questTab->IsOn()) << "they turn already";
    // Ten steps of 0.05 cover half a second, so a moment in which both went dark would be noticed.
    for (int i = 0; i < 10; ++i) {
        Step(0.05);
        EXPECT_TRUE(page.both->IsSwitchedOn());
    }
    EXPECT_TRUE(page.tasks->IsSwitchedOn());
    EXPECT_FALSE(page.info->IsSwitchedOn());

    page.infoTab->SetOn(true);
    // ShowNow(0) has to win over the turn under way. Otherwise the old turn could end later and
    // leave info hidden or half faded, which the check of its alpha would reveal.
    Show();  // before they have turned
    Pass(0.5);
    EXPECT_TRUE(page.info->IsSwitchedOn());
    EXPECT_FALSE(page.tasks->IsSwitchedOn());
    EXPECT_EQ(page.info->Get<CanvasGroup>()->Alpha(), 1);
}

TEST_F(ActivityPageTest, QuestsThatTheServerHasNotSentAreLocked) {
    Show();
    EXPECT_EQ(Shown(page.quests), 5u) << "as many as the tables know";
    EXPECT_EQ(Shown(page.rewards), 0u);

    // Three quests, out of order and with the highest count at 2. From now on the server's three
    // are shown instead of the five from the tables, and each brings a reward.
    Receive<DataPacket::CQuest>(1, {90, Rows({{"QN003", 0, 2}, {"QN001", 1, 1}, {"QN005", 0, 2}})});
    Show();
    EXPECT_EQ(Shown(page.quests), 3u);
    EXPECT_EQ(Shown(page.rewards), 3u);
    EXPECT_FLOAT_EQ(page.bar->Size(), 0.5f) << "two, on the way from one to three";
}

}  // namespace
}  // namespace client

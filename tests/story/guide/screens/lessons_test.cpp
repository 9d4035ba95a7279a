/*
 * Checks how a lesson is reported to the server, when it counts as done and when its page may
 * open. DoCheck says whether the lesson is done already; if not, it reports it and may show a
 * page. The flags from the server alone make it done. Pages queue behind an open page and behind a
 * screen transition.
 */
#include "core/service.h"
#include "engine/task/waits.h"
#include "story/guide/screens/check_tutorial_lesson.h"
#include "story/guide/screens/tutorial_manager.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class LessonsTest : public PlayerStateTest {
 protected:
    // Called for its effect, the tutorial manager being in place before a lesson is given; the
    // result is not needed.
    LessonsTest() { ServiceInstance::Default().GetService<TutorialManager>(); }

    void SetDone(const char* flags) {
        DataPacket::CPropStr packet;
        packet.propId = uint8_t(CPropStrType::NewbieCourse);
        packet.data = flags;
        Receive(packet);
    }
    void SetStep(const char* id) {
        DataPacket::CStoryline packet;
        packet.type = 1;
        packet.plotId = id;
        packet.neededQty = 1;
        Receive(packet);
    }
    /// Gives the lesson, and says whether a page came.
    bool ShowsPage(int lesson) {
        // One second is enough for a page to open. It is closed again, so that the next call
        // starts without one.
        CheckTutorialLesson::DoCheck(lesson);
        Pass(1);
        const bool shows = UI().CheckIsShowing(UIType::WebViewerUI);
        UI().Close(UIType::WebViewerUI);
        return shows;
    }
};

TEST_F(LessonsTest, OneCountsAsDoneWhenTheServerSaysSo) {
    EXPECT_FALSE(CheckTutorialLesson::DoCheck(2));
    Step();
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SSet(1, [2])"));
    EXPECT_FALSE(ITutorial::Current()->IsDoTutorial(2));
    // The string is hexadecimal and its bits count from the left, beginning with 1, so 48 sets
    // lessons 2 and 5. Lesson 8 is the last bit, 9 lies beyond the string, and -1 and 0 before it.
    SetDone("48");  // 0100 1000
    for (const int done : {2, 5}) EXPECT_TRUE(CheckTutorialLesson::DoCheck(done)) << done;
    for (const int open : {-1, 0, 1, 8, 9}) EXPECT_FALSE(ITutorial::Current()->IsDoTutorial(open)) << open;
    CheckTutorialLesson::DoCheck(52);  // a mark, which its caller reports
    Step();
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
}

TEST_F(LessonsTest, APageStaysAwayWhereTheGuideShowsItsOwn) {
    EXPECT_TRUE(ShowsPage(24));
    SetStep("PL10031");
    EXPECT_FALSE(ShowsPage(24));
    // The guide's step holds back the page but not the report. The server has not confirmed lesson
    // 24, so it is reported both times.
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SSet(1, [24])", "SSet(1, [24])"));
}

TEST_F(LessonsTest, APageWaitsForTheOpenOne) {
    CheckTutorialLesson::DoCheck(35);
    CheckTutorialLesson::DoCheck(36);
    ASSERT_TRUE(Shows(UIType::WebViewerUI));
    Pass(1);
    UI().Close(UIType::WebViewerUI);
    EXPECT_TRUE(Shows(UIType::WebViewerUI));
}

TEST_F(LessonsTest, APageWaitsForTheCurtain) {
    // The inner lambda must capture nothing: it is a temporary that is gone long before the 5
    // seconds end, while its coroutine runs on.
    const auto way = UI().PlayUIEnterTransition([] { return []() -> Task<> { co_await Delay(5); }(); });
    CheckTutorialLesson::DoCheck(35);
    ASSERT_TRUE(Shows(UIType::WebViewerUI));
    // When the page is there the transition has ended, so the page did not open over it.
    EXPECT_TRUE(way.IsDone());
}

}  // namespace
}  // namespace client

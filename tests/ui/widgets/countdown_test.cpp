/*
 * Drives a countdown on a label through stepped time and checks the text it writes and how often
 * its end callback runs. Pass moves the time and then runs a frame, so the expectations after it
 * see a label that has had its update. The shared counter tells one end from several.
 */
#include "ui/widgets/countdown.h"

#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/screens.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

struct CountdownTest : EngineTest {
    CountdownTest() { time.Install(); }

    void Pass(double seconds) {
        time.Pass(seconds);
        Step();
    }

    SteppedTime time;
    Label& label = SceneObject::Make("Time", &TestCanvas()).Add<Label>();
    int ends = 0;
    std::function<void()> ended = [this] { ++ends; };
};

TEST_F(CountdownTest, CountsBesideTheClockThatTheServerToldAndEndsOnce) {
    // The server said 5000 just now, so an end at 5010 is ten seconds away, whatever the device's
    // own clock reads.
    ServerClock::Last() = {.systemTimestamp = 5000, .systemTimestampRefreshTime = TimeHelper::GetUnixTimestamp()};
    Countdown::On(label).ShowUntil(5010, ended);
    EXPECT_EQ(label.Text(), "00:00:10");
    Pass(3);
    EXPECT_EQ(label.Text(), "00:00:07");
    Pass(3600);  // the phone was put away
    EXPECT_EQ(label.Text(), "00:00:00");
    Pass(1);
    EXPECT_EQ(ends, 1);
}

TEST_F(CountdownTest, AnEndThatAsksAnewAsksOnceASecond) {
    ended = [this] {
        ++ends;
        Countdown::On(label).ShowFor(0, ended);  // the server has nothing new yet
    };
    Countdown::On(label).ShowFor(1, ended);
    // Forty frames of 0.1 s make four seconds, with one end in each second rather than one in each
    // frame.
    for (int frame = 0; frame < 40; ++frame) Pass(0.1);
    EXPECT_EQ(ends, 4);
}

TEST_F(CountdownTest, IsRightAtOnceWhenItsLabelIsShownAgain) {
    Countdown::On(label, [](int64_t left) { return std::to_string(left); }).ShowFor(60, ended);
    label.Object().SetActive(false);
    Pass(20);
    label.Object().SetActive(true);
    EXPECT_EQ(label.Text(), "40");
    label.Object().SetActive(false);
    Pass(100);
    EXPECT_EQ(ends, 0) << "nobody looks";
    label.Object().SetActive(true);
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace client

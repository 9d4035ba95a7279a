/*
 * Checks the basic building blocks of the core: the service locator, scene singletons, and timers
 * with their intervals. The services and the singleton write into one shared list when they start
 * or end, and the tests compare its order. Timers are fed their seconds by hand, while intervals
 * run on the engine's steps, with the clock's scale deciding which of them move.
 */
#include "core/service.h"
#include "core/singleton_base.h"
#include "core/timer.h"
#include "engine/scene/register.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// Shared by the whole file, so the fixture empties it before each test.
std::vector<std::string> seen;

class Inner : public ServiceBase {
 public:
    void Initialize() override { seen.push_back("inner"); }
    void Release() override { seen.push_back("released"); }
};
class Outer : public ServiceBase {
 public:
    // Asks for another service while its own creation is still under way, so the locator must cope
    // with nested requests.
    void Initialize() override {
        ServiceInstance::Default().GetService<Inner>();
        seen.push_back("outer");
    }
};
class Broken : public ServiceBase {
 public:
    void Initialize() override { throw std::runtime_error("not today"); }
};

class CoreTest : public EngineTest {
 protected:
    CoreTest() { seen.clear(); }
    ServiceLocator& locator = ServiceInstance::Default();
};

TEST_F(CoreTest, AServiceIsMadeOnceAndMayRequestOthersMeanwhile) {
    auto& outer = locator.GetService<Outer>();
    EXPECT_EQ(&outer, &locator.GetService<Outer>());
    EXPECT_THAT(seen, ElementsAre("inner", "outer"));
    // A service that fails to initialize must not stay behind half made.
    EXPECT_THROW(locator.GetService<Broken>(), std::runtime_error);
    EXPECT_FALSE(locator.HasService<Broken>());
    EXPECT_TRUE(locator.ReleaseService<Inner>());
    EXPECT_FALSE(locator.ReleaseService<Inner>());
    // After its release the service is made afresh, hence the second "inner".
    locator.GetService<Inner>();
    EXPECT_THAT(seen, ElementsAre("inner", "outer", "released", "inner"));
}

class Director : public SingletonBase<Director> {
    DESCRIBE(Director, SingletonBase<Director>)
    void OnAwake() override { seen.push_back(Object().Name()); }
};
REGISTER(Director)

TEST_F(CoreTest, TheFirstSingletonStaysAndOutlivesItsScene) {
    auto& first = SceneObject::Make("first").Add<Director>();
    Ref<Director> second = &SceneObject::Make("second").Add<Director>();
    EXPECT_EQ(Director::Instance(), &first);
    // The second one did wake, yet it never took the place of the first.
    EXPECT_THAT(seen, ElementsAre("first", "second"));
    // Closes the scene in which both were made. The second goes with it, while the first lives on
    // and stays the instance until it is destroyed.
    Scenes::Close("");
    Step();
    EXPECT_FALSE(second);
    EXPECT_EQ(Director::Instance(), &first);
    first.Object().DestroyNow();
    EXPECT_EQ(Director::Instance(), nullptr);
    auto& third = SceneObject::Make("third").Add<Director>();
    EXPECT_EQ(Director::Instance(), &third);
}

TEST_F(CoreTest, ATimerKeepsItsTimeWhilePausedAndScalesOnlyWhilePlaying) {
    DeltaTimer timer;
    timer.SetSpeed(2);
    timer.Play();
    timer.SetTimer(20);
    // At double speed 5 seconds count as 10, half of the 20 that were set.
    timer.UpdateTimer(5);
    EXPECT_DOUBLE_EQ(timer.GetTime(), 10);
    EXPECT_DOUBLE_EQ(timer.GetTimerCountdownRatio(), 0.5);
    timer.Pause();
    // While paused the timer reports its time without the speed, 5 and not 10, and the 3 seconds
    // that follow are not counted.
    EXPECT_DOUBLE_EQ(timer.GetTime(), 5);
    timer.UpdateTimer(3);
    timer.Play();
    EXPECT_DOUBLE_EQ(timer.GetTime(), 10);
    timer.UpdateTimer(5);
    EXPECT_TRUE(timer.IsTimerTimeout());
    timer.Reset();
    EXPECT_DOUBLE_EQ(timer.GetSpeed(), 1);
}

TEST_F(CoreTest, ATickThatIsSeenLateMovesTheNextOnes) {
    DeltaTimer timer(true);
    timer.SetTick(1);
    // The tick is seen at 1.5, so the next is due at 2.5: not yet at 2.4, but at 2.6. On a fixed
    // beat it would have come at 2.0.
    timer.UpdateTimer(1.5);
    EXPECT_TRUE(timer.IsTickTimeout());
    EXPECT_FALSE(timer.IsTickTimeout());
    timer.UpdateTimer(0.9);
    EXPECT_FALSE(timer.IsTickTimeout());
    timer.UpdateTimer(0.2);
    EXPECT_TRUE(timer.IsTickTimeout());
}

TEST_F(CoreTest, IntervalsRepeatOnTheirOwnClock) {
    const CancelSource source;
    RealTimer::SetInterval([] { seen.push_back("real"); }, 1000, source);
    DeltaTimer::SetInterval([] { seen.push_back("scaled"); }, 1000, source);
    // With the scale at 0 only the real interval fires. The next second brings both, and after the
    // cancel neither, which makes two real calls and one scaled.
    Clock::SetScale(0);
    Step(1);
    Clock::SetScale(1);
    Step(1);
    source.Cancel();
    Step(1);
    EXPECT_THAT(seen, UnorderedElementsAre("real", "real", "scaled"));
}

}  // namespace
}  // namespace client

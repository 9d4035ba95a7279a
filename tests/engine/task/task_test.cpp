/*
 * Checks coroutine tasks by the order in which they write words into a shared list. A test starts
 * several coroutines, lets them go with Forget, moves the clock by single steps or longer passes
 * and compares the list. The cases go from plain waits over conditions, cancelling and unheard
 * errors to combined tasks, time limits, signals and turnstiles. The last one counts what stays in
 * memory.
 */
#include <gmock/gmock.h>

#include "engine/base/unhandled_error.h"
#include "engine/scene/frame.h"
#include "engine/task/combine.h"
#include "engine/task/permit.h"
#include "engine/task/signal.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using Steps = std::shared_ptr<std::vector<std::string>>;

class TaskTest : public EngineTest {
 protected:
    // Coroutines get this as a parameter, not through a capture. Parameters are kept in the
    // coroutine itself, while captures belong to the lambda object, which may be gone when the
    // coroutine resumes.
    Steps steps = std::make_shared<std::vector<std::string>>();
};

Task<int> Answer() {
    co_return 42;
}

Task<> Fail(double after) {
    co_await Delay(after);
    throw std::runtime_error("broken");
}

TEST_F(TaskTest, RunsToItsFirstWaitInsideTheCallAndServesSeveralWaiters) {
    const auto work = [](Steps seen) -> Task<int> {
        seen->push_back("begun");
        co_await NextFrame();
        seen->push_back("over");
        co_return 7;
    }(steps);
    EXPECT_THAT(*steps, ElementsAre("begun"));
    const auto waiter = [](Steps seen, Task<int> awaited, std::string name) -> Task<> {
        seen->push_back(fmt::format("{} {}", name, co_await awaited));
    };
    waiter(steps, work, "a").Forget();
    waiter(steps, work, "b").Forget();
    Step();
    // The task is over by now, so this waiter gets its result at once, without another step.
    waiter(steps, work, "late").Forget();
    EXPECT_THAT(*steps, ElementsAre("begun", "over", "a 7", "b 7", "late 7"));
}

TEST_F(TaskTest, WaitsEndAtTheirStepInOrderOfArrival) {
    const auto wait = [](Steps seen, double seconds, std::string name) -> Task<> {
        co_await Delay(seconds);
        seen->push_back(name);
    };
    wait(steps, 0.001, "short").Forget();
    wait(steps, 0.5, "long").Forget();
    // Even a wait of zero lasts until the next step. It ends after "short", which came first,
    // although it asked for less.
    wait(steps, 0, "none").Forget();
    EXPECT_TRUE(steps->empty());
    Step();
    EXPECT_THAT(*steps, ElementsAre("short", "none"));
    // With the scale at zero a step of 10 s adds no time, so "long" stays pending.
    Clock::SetScale(0);
    Step(10);
    EXPECT_EQ(steps->size(), 2u);
    Clock::SetScale(1);
    Step(0.5);
    EXPECT_THAT(*steps, ElementsAre("short", "none", "long"));
}

TEST_F(TaskTest, AConditionIsAskedAtTheTaskStepOnlyAndItsErrorReachesTheWaiter) {
    // Static, so that the condition needs no capture, and set back to zero in case the test runs
    // again.
    static int asked;
    asked = 0;
    [](Steps seen) -> Task<> {
        try {
            // Answers no the first time and throws the second. The error comes out of the
            // co_await, where the coroutine catches it.
            co_await Until([] { return ++asked == 2 ? throw std::runtime_error("odd") : false; });
        } catch (const std::runtime_error& error) {
            seen->push_back(error.what());
        }
    }(steps)
                          .Forget();
    EXPECT_EQ(asked, 0);
    Step();
    EXPECT_EQ(asked, 1);
    Step();
    EXPECT_THAT(*steps, ElementsAre("odd"));
}

TEST_F(TaskTest, CancellingEndsAllBoundWaitsAtOnceAlsoFromInsideOne) {
    const CancelSource source;
    const auto wait = [](Steps seen, CancelToken token, std::string name) -> Task<> {
        try {
            co_await Delay(100, token);
        } catch (const OperationCancelled&) {
            seen->push_back(name);
        }
    };
    wait(steps, source.Token(), "a").Forget();
    [](CancelSource own) -> Task<> {
        // Shares its state with the source outside, so cancelling here ends the waits of the
        // others while this coroutine is itself running.
        co_await NextFrame(own.Token());
        own.Cancel();
    }(source)
                                .Forget();
    // The linked source is a temporary and dies with this statement, yet its token must still hear
    // of the cancellation.
    wait(steps, CancelSource({source.Token()}).Token(), "linked, its source gone").Forget();
    const CancelSource linked({source.Token()});
    wait(steps, linked.Token(), "linked").Forget();
    Step();
    // The order among the cancelled waits is left open. None of them sits out its 100 s.
    EXPECT_THAT(*steps, testing::UnorderedElementsAre("a", "linked, its source gone", "linked"));
    // Registered after the cancellation, so it is called right away.
    source.Token().OnCancel([this] { steps->push_back("late"); });
    EXPECT_EQ(steps->back(), "late");
}

TEST_F(TaskTest, OnlyErrorsThatNobodyAwaitsAreReportedAndOnce) {
    std::vector<std::string> heard;
    SetUnhandledErrorListener([&](const std::string& line) { heard.push_back(line); });
    // Nobody awaits this one, so its error is the single line that is reported.
    Fail(0).Forget();
    const auto awaited = Fail(0);
    [](Task<> task, Steps seen) -> Task<> {
        try {
            co_await task;
        } catch (const std::exception& error) {
            seen->push_back(error.what());
        }
    }(awaited, steps)
                                       .Forget();
    // The token is already cancelled when the wait begins. Such an end is not an error and must
    // not be reported.
    [](CancelToken token) -> Task<> { co_await Delay(1, token); }([] {
                                 const CancelSource cancelled;
                                 cancelled.Cancel();
                                 return cancelled.Token();
                             }())
                                 .Forget();
    Step();
    EXPECT_THAT(heard, ElementsAre("task: broken"));
    EXPECT_THAT(*steps, ElementsAre("broken"));
}

TEST_F(TaskTest, AllEndsWithTheFirstFailureAndFirstOfWithTheFirstEnd) {
    const auto note = [](Steps seen, Task<> work, std::string name) -> Task<> {
        try {
            co_await work;
            seen->push_back(name);
        } catch (const std::exception& error) {
            seen->push_back(name + " " + error.what());
        }
    };
    const auto wait = [](double seconds) -> Task<> { co_await Delay(seconds); };
    note(steps, All({wait(5), Fail(1)}), "all").Forget();
    note(steps, All({wait(2), wait(3)}), "both").Forget();
    note(steps, All({}), "nothing").Forget();
    // FirstOf gives the place of the winner counted from zero, so the wait of 2 s yields 1.
    [](Steps seen, Task<int> first) -> Task<> { seen->push_back(fmt::format("first {}", co_await first)); }(
                                           steps, FirstOf({wait(9), wait(2)}))
                                           .Forget();
    Pass(10);
    // In order of time: the empty set at once, the failure at 1 s without waiting for 5, the first
    // end at 2 s, and both at 3 s, when the slower one is through.
    EXPECT_THAT(*steps, ElementsAre("nothing", "all broken", "first 1", "both"));
}

TEST_F(TaskTest, ATimeOutDiffersFromACancellation) {
    const auto wait = [](double seconds) -> Task<int> {
        co_await Delay(seconds);
        co_return 5;
    };
    const auto note = [](Steps seen, Task<int> work) -> Task<> {
        try {
            seen->push_back(std::to_string(co_await work));
        } catch (const TimedOut&) {
            seen->push_back("timed out");
        } catch (const OperationCancelled&) {
            seen->push_back("cancelled");
        }
    };
    const CancelSource source;
    // The three end at 1 s with a result, at 2 s by the limit, and at once through the token.
    // Hence the order expected below.
    note(steps, Within(2, wait(1))).Forget();
    note(steps, Within(2, wait(3))).Forget();
    note(steps, Within(2, wait(3), source.Token())).Forget();
    source.Cancel();
    Pass(4);
    EXPECT_THAT(*steps, ElementsAre("cancelled", "5", "timed out"));
}

TEST_F(TaskTest, AConditionIsWaitedForOnlySoLong) {
    const auto passes = [end = Clock::Time() + 2] { return Clock::Time() >= end; };
    // The condition holds after 2 s. The limit of 3 s lets it through, while the limit of 1 s ends
    // with false rather than with an error.
    const auto patient = HoldsWithin(3, passes), hasty = HoldsWithin(1, passes);
    EXPECT_FALSE(patient.IsDone());
    Step(1);
    EXPECT_TRUE(hasty.IsDone() && !hasty.Result());
    EXPECT_FALSE(patient.IsDone());
    Step(1);
    EXPECT_TRUE(patient.IsDone() && patient.Result());
}

TEST_F(TaskTest, ASignalWakesAtTheNextTaskStepAndCountsOnce) {
    Signal<int> signal;
    [](Steps seen,
       Task<int> wait) -> Task<> { seen->push_back(std::to_string(co_await wait)); }(steps, signal.Wait()).Forget();
    signal.Set(3);
    // Comes before the waiter has woken. It neither replaces the 3 nor wakes anyone twice.
    signal.Set(4);
    EXPECT_TRUE(steps->empty());
    Step();
    EXPECT_THAT(*steps, ElementsAre("3"));
}

TEST_F(TaskTest, ATurnstileLetsOneThroughInOrderAndForgetsWhoLeft) {
    Turnstile turnstile;
    const CancelSource impatient;
    const auto pass = [](Task<Turnstile::Permit> entry, Steps seen, std::string name) -> Task<> {
        // Held until the coroutine ends, and giving it up lets the next one in. A permit dropped
        // early would mix the words of two passes.
        const auto permit = co_await entry;
        seen->push_back(name + " in");
        co_await Delay(1);
        seen->push_back(name + " out");
    };
    pass(turnstile.Enter(), steps, "a").Forget();
    pass(turnstile.Enter(impatient.Token()), steps, "b").Forget();
    pass(turnstile.Enter(), steps, "c").Forget();
    // Cancelled while a is still inside, so b leaves the queue without a word and c follows a.
    impatient.Cancel();
    Pass(6);
    EXPECT_THAT(*steps, ElementsAre("a in", "a out", "c in", "c out"));
    EXPECT_TRUE(turnstile.IsFree());
}

TEST_F(TaskTest, ManyDeepWaitsLeaveNothingBehind) {
    const int before = PromiseBase::Count();
    // A lambda cannot name itself, so it is handed in as self. Only the deepest of the 51 levels
    // waits for a frame.
    const auto nest = [](auto self, int depth) -> Task<int> {
        if (depth == 0) co_await NextFrame();
        co_return depth == 0 ? co_await Answer() : co_await self(self, depth - 1);
    };
    for (int i = 0; i < 100; ++i) nest(nest, 50).Forget();
    // One step must unwind all the levels, as the count is compared right after it.
    Step();
    EXPECT_EQ(PromiseBase::Count(), before);
}

}  // namespace
}  // namespace engine

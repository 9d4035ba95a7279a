/*
 * Checks what tweens do to positions, callbacks and waiting tasks while Step lets time pass. A
 * tween starts by itself once it is made, unless it is put into a sequence, which then drives it
 * on its own timeline. Callbacks made by Note write into seen, so a test compares both their order
 * and their number. OnComplete tells of a tween that reached its end, while OnEnded also comes
 * after a kill or the death of the target.
 */
#include "engine/tween/tween.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using testing::ElementsAre;

class TweenTest : public EngineTest {
 protected:
    // The linear ease makes X show the share of time that has passed, which the expected numbers
    // rely on.
    Tween Move(float to, float seconds) {
        return TweenLocalPosition(object.GetTransform(), {to, 0, 0}, seconds).SetEase(Ease::Linear);
    }
    float X() const { return object.GetTransform().LocalPosition().x; }
    std::function<void()> Note(std::string text) {
        return [this, text] { seen.push_back(text); };
    }

    SceneObject& object = SceneObject::Make("object");
    std::vector<std::string> seen;
};

TEST(Ease, EveryOneBeginsAtZeroAndEndsAtOne) {
    // The loop counts up to InOutBounce, so an ease declared after it would not be checked.
    for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
        const auto ease = Ease(i);
        // The samples lie just inside both ends, where a curve that jumps to 0 or 1 at the very
        // end would show.
        EXPECT_NEAR(EaseAt(ease, 0.0001f), 0, 0.02) << NameOf(ease);
        EXPECT_NEAR(EaseAt(ease, 0.9999f), 1, 0.02) << NameOf(ease);
    }
    // 1 - (1 - 0.5)² = 0.75.
    EXPECT_FLOAT_EQ(EaseAt(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_GT(EaseAt(Ease::OutBack, 0.7f, 5), EaseAt(Ease::OutBack, 0.7f));
}

TEST_F(TweenTest, GoesFromWhereItIsAndDiesWithItsTarget) {
    object.GetTransform().SetLocalPosition({2, 0, 0});
    Move(10, 1).OnComplete(Note("complete")).OnEnded(Note("ended"));
    Step(0.25);
    // A quarter of the way from 2 to 10: 2 + 8 * 0.25 = 4.
    EXPECT_FLOAT_EQ(X(), 4);
    Step(5);
    EXPECT_FLOAT_EQ(X(), 10);
    Move(0, 1).OnComplete(Note("never")).OnEnded(Note("died"));
    object.DestroyNow();
    Step(5);
    EXPECT_THAT(seen, ElementsAre("complete", "ended", "died"));
    EXPECT_EQ(Tween::RunningCount(), 0);
}

TEST_F(TweenTest, LoopsRestartGoBackOrGoOn) {
    // Three rounds go to 10, back to 0 and to 10 again, so 1.25 seconds lie a quarter into the way
    // back. OnStep comes between rounds, thus twice and not at the end.
    Move(10, 1).SetLoops(3, LoopKind::Yoyo).OnStep(Note("step"));
    Step(1.25);
    EXPECT_FLOAT_EQ(X(), 7.5);
    Step(5);
    EXPECT_FLOAT_EQ(X(), 10);
    EXPECT_THAT(seen, ElementsAre("step", "step"));
    object.GetTransform().SetLocalPosition({0, 0, 0});
    // Each round goes on from where the last one ended: after two and a half rounds of 10, X is
    // 25.
    Move(10, 1).SetLoops(3, LoopKind::Incremental);
    Step(2.5);
    EXPECT_FLOAT_EQ(X(), 25);
    Tween::KillTarget(object.GetTransform());
    auto endless = Move(0, 1).SetLoops(-1);
    Step(1000);
    EXPECT_TRUE(endless.IsRunning());
}

TEST_F(TweenTest, ASequenceRunsItsPartsAndCallbacksInOrderHoweverBigTheStep) {
    // One round puts the first move at 0 to 1, "between" at 1, an empty second, and the second
    // move at 2 to 3. Join starts "jump" together with that second move, and "half" is set at 0.5
    // without adding length.
    auto sequence = Tween::Sequence();
    sequence.Append(Move(10, 1).OnComplete(Note("first")))
        .AppendCallback(Note("between"))
        .AppendInterval(1)
        .Append(Move(0, 1))
        .Join(Tween::Make(nullptr, 0, [this](float) { seen.push_back("jump"); }))
        .InsertCallback(0.5f, Note("half"))
        .SetLoops(2)
        .OnComplete(Note("done"));
    EXPECT_FLOAT_EQ(sequence.Length(), 3);
    Step(0.75);
    EXPECT_FLOAT_EQ(X(), 7.5);
    EXPECT_THAT(seen, ElementsAre("half"));
    seen.clear();
    Step(10);
    // One step finishes the first round and runs the whole second one, yet no callback is left out
    // or swapped.
    EXPECT_THAT(seen, ElementsAre("first", "between", "jump", "half", "first", "between", "jump", "done"));
    EXPECT_FLOAT_EQ(X(), 0);
}

TEST_F(TweenTest, SequencesLoopInEveryKindAndRunTheSameAtAnyFrameRate) {
    struct Case {
        LoopKind kind;
        float end;
        std::vector<std::string> calls;
    };
    // On the way back of Yoyo the sequence's own callbacks run again in reverse, b before a, but
    // neither the completion of the move nor the callback of the inner sequence does.
    const Case cases[] = {
        {LoopKind::Restart, 10, {"a", "moved", "b", "inner", "a", "moved", "b", "inner", "done"}},
        {LoopKind::Yoyo, 0, {"a", "moved", "b", "inner", "b", "a", "done"}},
        {LoopKind::Incremental, 20, {"a", "moved", "b", "inner", "a", "moved", "b", "inner", "done"}},
    };
    for (const auto& [kind, end, calls] : cases) {
        for (const double frame : {0.01, 0.37, 1.5, 100.0}) {
            seen.clear();
            object.GetTransform().SetLocalPosition({0, 0, 0});
            auto inner = Tween::Sequence().AppendInterval(0.2f).AppendCallback(Note("inner"));
            auto sequence = Tween::Sequence();
            // a is at 0.1, the move ends at 1, b comes at 1.5 and "inner" at 1.7. With the last
            // interval a round takes 1.8 seconds, so two rounds are over within the 4 seconds
            // below.
            sequence.InsertCallback(0.1f, Note("a")).Insert(0, Move(10, 1).OnComplete(Note("moved")));
            sequence.AppendInterval(0.5f).AppendCallback(Note("b")).Append(inner).AppendInterval(0.1f);
            sequence.SetLoops(2, kind).OnComplete(Note("done"));
            for (double time = 0; time < 4; time += frame) Step(frame);
            EXPECT_EQ(seen, calls) << NameOf(kind) << " in frames of " << frame;
            EXPECT_FLOAT_EQ(X(), end) << NameOf(kind) << " in frames of " << frame;
        }
    }
}

TEST_F(TweenTest, KillingATargetInsideASequenceLeavesTheSequence) {
    auto sequence = Tween::Sequence();
    sequence.Append(Move(10, 1)).AppendCallback(Note("still"));
    Step(0.5);
    // The move stops halfway at 5, but its second still passes in the sequence before "still" is
    // called.
    Tween::KillTarget(object.GetTransform());
    Step(1);
    EXPECT_FLOAT_EQ(X(), 5);
    EXPECT_THAT(seen, ElementsAre("still"));
}

TEST_F(TweenTest, WhoeverAwaitsGoesOnAtTheEndOrTheKill) {
    // The tween is a parameter because a coroutine keeps its parameters in its own frame, whereas
    // captures stay in the lambda.
    const auto wait = [](Tween tween) -> Task<> { co_await tween; };
    const auto whole = wait(Move(1, 1).SetUnscaled());
    auto killed = Move(1, 100).SetName("slow").OnComplete(Note("never")).OnEnded(Note("ended"));
    const auto cut = wait(killed);
    // With a scale of 0 only the unscaled tween gets on.
    Clock::SetScale(0);
    Step(2);
    Clock::SetScale(1);
    EXPECT_TRUE(whole.IsDone());
    EXPECT_FALSE(cut.IsDone());
    // The kill lets the waiting task go on at once, without a step.
    Tween::KillNamed("slow");
    EXPECT_TRUE(cut.IsDone());
    // Complete skips the delay as well, and the second call finds nothing left to do, so
    // "completed" is noted once.
    auto completed = Move(5, 3).SetDelay(1).OnComplete(Note("completed"));
    completed.Complete();
    completed.Complete();
    EXPECT_FLOAT_EQ(X(), 5);
    EXPECT_THAT(seen, ElementsAre("ended", "completed"));
}

TEST_F(TweenTest, PathsShakesAndHopsEndWhereTheyShould) {
    auto& transform = object.GetTransform();
    TweenPath(transform, {{1, 0, 0}, {2, 3, 0}}, 1);
    Step(1.1);
    Step(1.1);
    EXPECT_LT(glm::distance(transform.Position(), glm::vec3(2, 3, 0)), 1e-4f);
    TweenShake(transform, {1, 1, 0}, 1);
    // These two moments lie within the shake, where the object must be away from its place of
    // rest; at the end it has to be back there.
    Step(0.05);
    Step(0.37);
    EXPECT_GT(glm::distance(transform.Position(), glm::vec3(2, 3, 0)), 0);
    Step(1);
    EXPECT_EQ(transform.Position(), glm::vec3(2, 3, 0));
    TweenHop(transform, {0, 0, 0}, 2, 3, 1);
    Step(1);
    Step(1);
    EXPECT_EQ(transform.Position(), glm::vec3(0, 0, 0));
}

TEST_F(TweenTest, EveryoneWhoAwaitsTheSameOneGoesOnUnlessItsOwnerIsGone) {
    const auto wait = [](Tween tween, std::function<void()> after) -> Task<> {
        co_await tween;
        after();
    };
    const auto waitWithOwner = [](Tween tween, Ref<Component> owner, std::function<void()> after) -> Task<> {
        // Waiting through Ended ties the task to an owner: when that is destroyed, the task is
        // over and the lines after the wait do not run.
        co_await tween.Ended(owner);
        after();
    };
    auto& owner = SceneObject::Make("owner");
    const auto tween = Move(1, 1);
    wait(tween, Note("first")).Forget();
    wait(tween, Note("second")).Forget();
    waitWithOwner(tween, &object.GetTransform(), Note("alive")).Forget();
    const auto cut = waitWithOwner(tween, &owner.GetTransform(), Note("dead"));
    owner.DestroyNow();
    EXPECT_TRUE(cut.IsDone());
    Step(2);
    EXPECT_THAT(seen, ElementsAre("first", "second", "alive"));
}

TEST_F(TweenTest, CallbacksMayEndTheirOwnTween) {
    auto killed = Tween::Sequence();
    // The lambda refers to the variable it is being added to, so the variable has to live through
    // the steps.
    killed.AppendCallback([&] { killed.Kill(); }).AppendInterval(1).AppendCallback(Note("after the kill"));
    Step(5);
    EXPECT_THAT(seen, ElementsAre());

    auto completed = Tween::Sequence();
    // Completing from inside still runs the callbacks that lie ahead, in order and without waiting
    // for the 9 seconds, and does not repeat the one that ran before.
    completed.AppendCallback(Note("first")).AppendCallback([&] { completed.Complete(); }).AppendInterval(9);
    completed.AppendCallback(Note("last")).OnComplete(Note("complete"));
    Step(0.1);
    EXPECT_THAT(seen, ElementsAre("first", "last", "complete"));

    auto moving = Move(7, 9);
    moving.OnUpdate([&] { moving.Complete(); });
    Step(0.1);
    EXPECT_FLOAT_EQ(X(), 7);
    EXPECT_FALSE(moving.IsRunning());
}

TEST_F(TweenTest, ADeadTargetIsNeverTouchedAndEndsAPausedTweenToo) {
    auto late = Move(1, 1);
    auto paused = Move(1, 1).OnEnded(Note("ended"));
    paused.Pause();
    // Destroy is followed by a step to take effect, and then Complete is called on a tween whose
    // target is gone. The paused tween would not notice by moving, yet it must end too.
    object.Destroy();
    Step();
    late.Complete();
    Step();
    EXPECT_EQ(Tween::RunningCount(), 0);
    EXPECT_THAT(seen, ElementsAre("ended"));
}

TEST_F(TweenTest, AnEndlessOneWithoutLengthStaysAtItsEnd) {
    // Any number of rounds of length zero fits into a step, so counting them one by one would
    // never finish. Both tweens stay running instead.
    Move(3, 0).SetLoops(-1);
    Tween::Sequence().SetLoops(-1);
    Step();
    Step();
    EXPECT_FLOAT_EQ(X(), 3);
    EXPECT_EQ(Tween::RunningCount(), 2);
}

TEST_F(TweenTest, AnEaseThatSwingsRunsTheCallbacksOfASequenceOnce) {
    auto sequence = Tween::Sequence();
    // This ease shoots past the end and swings back, so the time of the sequence crosses 0.99 more
    // than once. Many small steps are needed to meet these crossings, which a single large one
    // would jump over.
    sequence.AppendInterval(0.99f).AppendCallback(Note("late")).AppendInterval(0.01f).SetEase(Ease::OutElastic);
    for (int i = 0; i < 70; ++i) Step();
    EXPECT_THAT(seen, ElementsAre("late"));
}

}  // namespace
}  // namespace engine

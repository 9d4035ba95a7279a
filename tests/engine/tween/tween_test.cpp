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
    for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
        const auto ease = Ease(i);
        EXPECT_NEAR(EaseAt(ease, 0.0001f), 0, 0.02) << NameOf(ease);
        EXPECT_NEAR(EaseAt(ease, 0.9999f), 1, 0.02) << NameOf(ease);
    }
    EXPECT_FLOAT_EQ(EaseAt(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_GT(EaseAt(Ease::OutBack, 0.7f, 5), EaseAt(Ease::OutBack, 0.7f));
}

TEST_F(TweenTest, GoesFromWhereItIsAndDiesWithItsTarget) {
    object.GetTransform().SetLocalPosition({2, 0, 0});
    Move(10, 1).OnComplete(Note("complete")).OnEnded(Note("ended"));
    Step(0.25);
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
    Move(10, 1).SetLoops(3, LoopKind::Yoyo).OnStep(Note("step"));
    Step(1.25);
    EXPECT_FLOAT_EQ(X(), 7.5);
    Step(5);
    EXPECT_FLOAT_EQ(X(), 10);
    EXPECT_THAT(seen, ElementsAre("step", "step"));
    object.GetTransform().SetLocalPosition({0, 0, 0});
    Move(10, 1).SetLoops(3, LoopKind::Incremental);
    Step(2.5);
    EXPECT_FLOAT_EQ(X(), 25);
    Tween::KillTarget(object.GetTransform());
    auto endless = Move(0, 1).SetLoops(-1);
    Step(1000);
    EXPECT_TRUE(endless.IsRunning());
}

TEST_F(TweenTest, ASequenceRunsItsPartsAndCallbacksInOrderHoweverBigTheStep) {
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
    EXPECT_THAT(seen, ElementsAre("first", "between", "jump", "half", "first", "between", "jump", "done"));
    EXPECT_FLOAT_EQ(X(), 0);
}

TEST_F(TweenTest, KillingATargetInsideASequenceLeavesTheSequence) {
    auto sequence = Tween::Sequence();
    sequence.Append(Move(10, 1)).AppendCallback(Note("still"));
    Step(0.5);
    Tween::KillTarget(object.GetTransform());
    Step(1);
    EXPECT_FLOAT_EQ(X(), 5);
    EXPECT_THAT(seen, ElementsAre("still"));
}

TEST_F(TweenTest, WhoeverAwaitsGoesOnAtTheEndOrTheKill) {
    const auto wait = [](Tween tween) -> Task<> { co_await tween; };
    const auto whole = wait(Move(1, 1).SetUnscaled());
    auto killed = Move(1, 100).SetName("slow").OnComplete(Note("never")).OnEnded(Note("ended"));
    const auto cut = wait(killed);
    Clock::SetScale(0);
    Step(2);
    Clock::SetScale(1);
    EXPECT_TRUE(whole.IsDone());
    EXPECT_FALSE(cut.IsDone());
    Tween::KillNamed("slow");
    EXPECT_TRUE(cut.IsDone());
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

}  // namespace
}  // namespace engine

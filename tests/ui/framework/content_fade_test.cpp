/*
 * Tests fades of canvas groups by stepping frames: a swap that runs through, one that is
 * overtaken, a fade without duration and the fade of a list's cells. Swap builds a transition
 * whose callbacks write to the fixture's fields, and Run steps it to its end, after which the
 * tests read those fields.
 */
#include "ui/framework/content_fade.h"

#include "engine/task/waits.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

class ContentFadeTest : public EngineTest {
 protected:
    PreparedContentFadeTransition<int> Swap() {
        PreparedContentFadeTransition<int> swap{.current = {old}, .target = {fresh}};
        swap.prepare = []() -> Task<int> {
            // Longer than the fade-out of 0.1 seconds, so the old content is gone before the new
            // one is ready.
            co_await Delay(0.3);
            co_return 7;
        };
        swap.apply = [this](int content) -> Task<bool> {
            applied = content;
            // The inner coroutine captures nothing, so it doesn't depend on a lambda object that
            // may be gone when it resumes.
            return []() -> Task<bool> { co_return true; }();
        };
        swap.dispose = [this](int content) { disposed = content; };
        swap.isActive = [this] { return isActive; };
        swap.fadeOutSeconds = swap.fadeInSeconds = 0.1f;
        return swap;
    }
    bool Run(PreparedContentFadeTransition<int> swap) {
        const auto run = PreparedContentFadeTransition<int>::Run(std::move(swap));
        EXPECT_TRUE(StepUntil([&] { return run.IsDone(); }));
        return run.Result();
    }

    Ref<CanvasGroup> old = &SceneObject::MakeAsleep("Old", nullptr, true).Add<CanvasGroup>();
    Ref<CanvasGroup> fresh = &SceneObject::MakeAsleep("New", nullptr, true).Add<CanvasGroup>();
    bool isActive = true;
    // 0 means that the callback never ran, as the prepared content is 7.
    int applied = 0, disposed = 0;
};

TEST_F(ContentFadeTest, PreparesWhileTheOldContentFades) {
    EXPECT_TRUE(Run(Swap()));
    EXPECT_EQ(applied, 7);
    EXPECT_EQ(disposed, 0);
    EXPECT_EQ(old->Alpha(), 0);
    EXPECT_EQ(fresh->Alpha(), 1);
}

TEST_F(ContentFadeTest, WithoutTimeTheTargetIsReachedInAnyCase) {
    // The check refuses from the start, yet alpha must reach 0 while the result is false. No frame
    // is stepped, so the task has to be done on return.
    const auto fade = CanvasGroupFadeTransition::FadeCheckedAsync({old}, 0, 0, [] { return false; });
    EXPECT_FALSE(fade.Result());
    EXPECT_EQ(old->Alpha(), 0);
}

TEST_F(ContentFadeTest, ANewAlphaEndsTheFadeOfCells) {
    auto& list = SceneObject::MakeAsleep("List", nullptr, true);
    SceneObject::Make("Cell", &list);
    list.SetActive(true);
    const auto fade = ScrollCellFadeTransition::FadeContentAsync(&list, 0, 1);
    Step(0.5);
    const auto groups = ScrollCellFadeTransition::CollectVisibleCellGroups(&list);
    ASSERT_EQ(groups.size(), 1u);
    // Shows that the fade is still under way; otherwise the checks below would prove nothing about
    // ending it.
    EXPECT_LT(groups[0]->Alpha(), 1);
    CanvasGroupFadeTransition::SetAlpha(groups, 1);
    // A fade that was still alive could overwrite the alpha in this step.
    Step(0.1);
    EXPECT_EQ(groups[0]->Alpha(), 1);
    EXPECT_TRUE(fade.IsDone());
}

TEST_F(ContentFadeTest, AnOvertakenSwapGivesItsContentBack) {
    auto swap = Swap();
    swap.prepare = [this]() {
        // The swap turns inactive while it prepares, so its 7 arrives too late: apply is skipped
        // and dispose gets the content.
        isActive = false;
        return []() -> Task<int> { co_return 7; }();
    };
    EXPECT_FALSE(Run(std::move(swap)));
    EXPECT_EQ(applied, 0);
    EXPECT_EQ(disposed, 7);
}

}  // namespace
}  // namespace client

/*
 * Tests the swap of a pet's model through SpineGraphicTransition, which prepares a model, applies
 * it or loads it afresh. A fake view takes half a second for each step, leaving time to make a
 * swap outdated or destroy the view halfway. The checks are the returned bool, the number of
 * disposals of the prepared model and the log.
 */
#include "ui/framework/spine_graphic_transition.h"

#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "game/pets/beast_data.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"

namespace client {
namespace {

/// Takes half a second for everything, and is overtaken when the test says so.
class SlowModel : public Component, public IBeastModelView {
    DESCRIBE(SlowModel, Component)

 public:
    // Counts its disposals, so a test can tell that a prepared model was given back exactly once
    // per swap.
    struct Prepared : PreparedBeastSkeletonGraphic {
        void Dispose() override { ++disposals; }
        int disposals = 0;
    };

    Task<PreparedPtr> PrepareSkeletonGraphic(BeastPtr, IsCurrent) override {
        co_await Work("prepared");
        co_return std::make_shared<Prepared>();
    }
    Task<> ApplyPreparedSkeletonGraphic(PreparedPtr, ModelStart, IsCurrent) override { return Work("applied"); }
    Task<> SetSkeletonGraphic(BeastPtr, ModelStart, IsCurrent) override { return Work("loaded"); }
    bool SetSkeletonGraphicVisible(bool visible) override { return visible; }

    std::string done;
    bool isOvertaken = false;

 private:
    Task<> Work(std::string what) {
        co_await Delay(0.5);
        // Cancelled only after the delay, as a newer request would do it in the middle of the
        // work. What was done is recorded only by work that reached its end.
        if (isOvertaken) throw OperationCancelled();
        done = what;
    }
};
REGISTER(SlowModel)

struct SpineGraphicTransitionTest : EngineTest {
    template <class T>
    static T Finish(Task<T> task) {
        EXPECT_TRUE(StepUntil([&] { return task.IsDone(); }));
        return task.Result();
    }

    SlowModel& model = SceneObject::Make("Model").Add<SlowModel>();
    std::shared_ptr<const BeastData> beast = std::make_shared<BeastData>();
    std::shared_ptr<SlowModel::Prepared> prepared = std::make_shared<SlowModel::Prepared>();
    bool isCurrent = true;
    LogRecorder log;
};

using Transition = SpineGraphicTransition;

TEST_F(SpineGraphicTransitionTest, ShowsWhatWasPreparedOrLoadsIt) {
    EXPECT_TRUE(Finish(Transition::PrepareBeastAsync(&model, beast, "here")));
    EXPECT_TRUE(Finish(Transition::ApplyPreparedBeastAsync(&model, beast, prepared, "here")));
    EXPECT_EQ(model.done, "applied");
    EXPECT_EQ(prepared->disposals, 1);
    // Without a prepared model the same call falls back to loading, which the view records as
    // "loaded".
    EXPECT_TRUE(Finish(Transition::ApplyPreparedBeastAsync(&model, beast, nullptr, "here")));
    EXPECT_EQ(model.done, "loaded");
}

TEST_F(SpineGraphicTransitionTest, AnOvertakenSwapGivesThePreparedModelBack) {
    const auto apply = [&] {
        // Every call passes the same prepared model, so the disposals add up: outdated during the
        // work, outdated before it, cancelled by the view, view destroyed. That makes 4; the
        // cancelled preparation adds none, since it never got as far as making a model. None of
        // this is an error, so the log stays empty.
        return Transition::ApplyPreparedBeastAsync(&model, beast, prepared, "here", [this] { return isCurrent; });
    };
    auto overtaken = apply();
    isCurrent = false;
    EXPECT_FALSE(Finish(overtaken));
    EXPECT_FALSE(Finish(apply())) << "not even begun";
    isCurrent = model.isOvertaken = true;
    EXPECT_FALSE(Finish(apply()));
    EXPECT_FALSE(Finish(Transition::PrepareBeastAsync(&model, beast, "here")));
    model.isOvertaken = false;
    auto orphaned = apply();
    model.Object().Destroy();
    EXPECT_FALSE(Finish(orphaned));
    EXPECT_EQ(prepared->disposals, 4);
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(SpineGraphicTransitionTest, TellsWhatIsMissing) {
    EXPECT_FALSE(Finish(Transition::PrepareBeastAsync(nullptr, beast, "here")));
    EXPECT_FALSE(Finish(Transition::PrepareBeastAsync(&model, nullptr, "here")));
    EXPECT_FALSE(Finish(Transition::ApplyPreparedBeastAsync(&model, nullptr, nullptr, "here")));
    EXPECT_FALSE(Transition::SetSkeletonGraphicVisible(nullptr, true, "here"));
    EXPECT_TRUE(Transition::SetSkeletonGraphicVisible(&model, true, "here"));
    // One line for each failed call, in the order of the calls. The call that succeeds adds
    // nothing.
    EXPECT_THAT(log.lines,
                testing::ElementsAre(testing::HasSubstr("here 缺少 SpineMD"), testing::HasSubstr("here 缺少幻獸資料"),
                                     testing::HasSubstr("here 缺少幻獸資料，無法套用模型。"),
                                     testing::HasSubstr("here 缺少 SpineMD，無法切換")));
}

}  // namespace
}  // namespace client

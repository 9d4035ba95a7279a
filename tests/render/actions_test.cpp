/*
 * Follows actions through an ActionManager by a diary in which each notes its start, its work and
 * its end. Update moves the manager by one second and returns and empties the diary, so each
 * expectation covers one update and fixes the order within it. RunAction takes the place of what
 * was running, while QueueAction adds to it.
 */
#include "render/actions.h"

#include <gmock/gmock.h>

#include <functional>

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Writes down what it goes through.
struct Told : ActionBase {
    Told(std::vector<std::string>& diary, std::string called) : told(diary) { name = uid = std::move(called); }
    void OnStart() override { told.push_back(name + " starts"); }
    void OnUpdate(float) override {
        told.push_back(name + " works");
        if (work) work();
    }
    void OnDone() override { told.push_back(name + " ends"); }

    std::vector<std::string>& told;
    std::function<void()> work;
};

struct ActionsTest : testing::Test {
    // A negative time, the default, lets an action go on until it is marked done.
    std::shared_ptr<Told> Make(std::string name, float seconds = -1) {
        auto made = std::make_shared<Told>(told, std::move(name));
        made->SetDuration(seconds);
        return made;
    }
    std::vector<std::string> Update(float seconds = 1) {
        manager.OnUpdate(seconds);
        return std::exchange(told, {});
    }

    std::vector<std::string> told;
    ActionManager manager;
};

TEST_F(ActionsTest, AnActionEndsWithItsTimeOrWhenItSaysSo) {
    const auto timed = Make("timed", 2), endless = Make("endless");
    manager.RunAction(timed);
    manager.QueueAction(endless);
    manager.QueueAction(Make("short", 0));
    // The action that was run already works in this update, while queued ones only start. So timed
    // has used up its 2 seconds in the next update and ends without working, and short, with no
    // time at all, ends there too.
    EXPECT_THAT(Update(), ElementsAre("timed starts", "timed works", "endless starts", "short starts"));
    EXPECT_THAT(Update(), ElementsAre("timed ends", "endless works", "short ends"));
    endless->work = [&] { endless->MarkAsDone(); };
    EXPECT_THAT(Update(), ElementsAre("endless works", "endless ends"));
    EXPECT_THAT(Update(), IsEmpty());

    manager.RunAction(timed);
    // Run again, it counts from zero; otherwise it would end here.
    EXPECT_THAT(Update(), ElementsAre("timed starts", "timed works"));
}

TEST_F(ActionsTest, ItIsOverWithTheLastThingThatItBegan) {
    const auto whole = Make("whole", 1), part = Make("part");
    manager.RunAction(whole);
    whole->AddSubAction(part);
    EXPECT_THAT(Update(), ElementsAre("whole starts", "part starts", "part works"));
    EXPECT_FALSE(whole->IsDone());
    part->work = [&] {
        // Added before part is marked done, so whole still has something open although its own
        // second is over.
        whole->AddSubAction(Make("late", 1));
        part->MarkAsDone();
    };
    EXPECT_THAT(Update(), ElementsAre("part works", "late starts", "part ends"));
    EXPECT_THAT(Update(), ElementsAre("late ends", "whole ends"));
    EXPECT_TRUE(whole->IsDone());
}

TEST_F(ActionsTest, ActionsMayBeginAndEndOthersMeanwhile) {
    const auto first = Make("first"), second = Make("second"), last = Make("last");
    for (const auto& action : {first, second}) manager.QueueAction(action);
    Update();
    first->work = [&] {
        manager.RemoveAction("second");
        manager.RemoveAction("second");
        manager.RemoveAction("nobody");
    };
    EXPECT_THAT(Update(), ElementsAre("first works", "second ends"));
    first->work = [&] { manager.RunAction(last); };
    EXPECT_THAT(Update(), ElementsAre("first works", "last starts"));
    // The endless first was displaced by RunAction, and its end is not announced.
    EXPECT_THAT(Update(), ElementsAre("last works"));
}

}  // namespace
}  // namespace client

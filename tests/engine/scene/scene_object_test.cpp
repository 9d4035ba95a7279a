/*
 * Checks the life of scene objects: the order of hooks, references to destroyed objects,
 * coroutines, copies, searches and the layout of rectangles. Components write each hook and wait
 * into one shared list, and a test acts on the tree, steps frames and compares what was written.
 * The list is emptied when it is read and before each test of the fixture, so an expectation
 * covers just what happened since the last look.
 */
#include "engine/scene/scene_object.h"

#include "engine/base/unhandled_error.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/task/routine.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> seen;

// Empties the list while handing it out, so a call whose result is dropped serves to skip hooks a
// test does not care about.
std::vector<std::string> TakeSeen() {
    return std::exchange(seen, {});
}

/// Writes down its hooks.
class Witness : public Component {
    DESCRIBE(Witness, Component, FIELDS(label, other, node, crowd))

 public:
    std::string label = "w";
    Ref<Witness> other;
    Ref<SceneObject> node;
    std::vector<Ref<Witness>> crowd;
    std::function<void()> whenCreated, whenDestroyed;

    // The delay is not bound to the component, so the coroutine goes on after the destruction and
    // then still reads its own object.
    Task<> WaitAndSee() {
        seen.push_back("waits");
        co_await Delay(100);
        seen.push_back(IsDestroyed() ? "sees itself destroyed" : "lives");
    }
    // Bound to this component, the wait ends with it and the line after it is not reached.
    Task<> WaitBound() {
        co_await Delay(100, this);
        seen.push_back("never");
    }
    // Has no end of its own: it runs until it is stopped or its object is hidden.
    Routine Blink() {
        while (true) {
            co_await NextFrame();
            seen.push_back("blink");
        }
    }

 private:
    void Note(const char* hook) const { seen.push_back(label + " " + hook); }
    void Created() override {
        // Written before the callback runs, so the note stays even if that throws or destroys the
        // object.
        Note("created");
        if (whenCreated) whenCreated();
    }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override {
        Note("destroyed");
        if (whenDestroyed) whenDestroyed();
    }
};
REGISTER(Witness)

class LateWitness : public Component {
    DESCRIBE(LateWitness, Component)

 public:
    // Lower numbers run first, so this goes before LastWitness with its 5.
    static constexpr int lateOrder = -1;

 private:
    void Update() override { seen.push_back("update"); }
    void LateUpdate() override { seen.push_back("first"); }
};
REGISTER(LateWitness)

class LastWitness : public Component {
    DESCRIBE(LastWitness, Component)

 public:
    static constexpr int lateOrder = 5;

 private:
    void LateUpdate() override { seen.push_back("last"); }
};
REGISTER(LastWitness)

class SceneObjectTest : public EngineTest {
 protected:
    SceneObjectTest() { seen.clear(); }

    static Witness& MakeWitness(const std::string& label, SceneObject* parent = nullptr) {
        // Made asleep so that the label is in place before the first hook writes it. Otherwise the
        // note would read "w created". Under an inactive parent the last step wakes nothing yet.
        auto& object = SceneObject::MakeAsleep(label, parent, false);
        auto& witness = object.Add<Witness>();
        witness.label = label;
        object.SetActive(true);
        return witness;
    }
};

TEST_F(SceneObjectTest, HooksRunOnceEachAndOnlyWhileActive) {
    auto& parent = SceneObject::Make("parent");
    parent.SetActive(false);
    auto& a = MakeWitness("a", &parent);
    Step();
    EXPECT_THAT(TakeSeen(), IsEmpty());
    parent.SetActive(true);
    EXPECT_THAT(TakeSeen(), ElementsAre("a created", "a enabled"));
    // Hidden again before a frame has passed, so "a started" is still missing and comes only with
    // the next frame spent active.
    parent.SetActive(false);
    Step();
    EXPECT_THAT(TakeSeen(), ElementsAre("a disabled"));
    parent.SetActive(true);
    Step();
    Step();
    EXPECT_THAT(TakeSeen(), ElementsAre("a enabled", "a started"));
    // The component is already off when its object goes, so "a disabled" must not appear a second
    // time.
    a.SwitchOn(false);
    parent.DestroyNow();
    EXPECT_THAT(TakeSeen(), ElementsAre("a disabled", "a destroyed"));
}

TEST_F(SceneObjectTest, LateUpdatesFollowTheOrderOfTheirClasses) {
    auto& object = SceneObject::Make("object");
    // Added in the opposite order, so that the result can only come from lateOrder.
    object.Add<LastWitness>();
    object.Add<LateWitness>();
    Step();
    EXPECT_THAT(TakeSeen(), ElementsAre("update", "first", "last"));
}

TEST_F(SceneObjectTest, ADestroyedObjectLivesToTheEndOfTheFrameAndItsReferenceNeverMatchesANewOne) {
    auto& parent = SceneObject::Make("parent");
    Ref<Witness> ref = &MakeWitness("a", &parent);
    ref->Object().Destroy();
    // Destroy waits for the end of the frame, so the reference and the child still count until the
    // step.
    EXPECT_TRUE(ref);
    EXPECT_EQ(parent.ChildCount(), 1);
    Step();
    EXPECT_EQ(parent.ChildCount(), 0);
    // A new object of the same kind could take the old one's place, yet the old reference must not
    // match it.
    MakeWitness("b", &parent);
    EXPECT_FALSE(ref);
    EXPECT_TRUE(ref.WasDestroyed());
    // An empty reference never had a target, which differs from having lost one.
    EXPECT_FALSE(Ref<Witness>().WasDestroyed());
    EXPECT_THROW(ref->label.clear(), DeadReference);
}

TEST_F(SceneObjectTest, ACoroutineKeepsItsObjectsMemoryAndSeesItDestroyed) {
    auto& witness = MakeWitness("a");
    witness.WaitAndSee().Forget();
    witness.WaitBound().Forget();
    witness.Object().DestroyNow();
    // Two steps of 50 s make up the delay of 100. There is no "a started", because the object went
    // before its first frame.
    Step(50);
    Step(50);
    EXPECT_THAT(TakeSeen(),
                ElementsAre("a created", "a enabled", "waits", "a disabled", "a destroyed", "sees itself destroyed"));
    Step();
    EXPECT_EQ(PromiseBase::Count(), 0);
}

TEST_F(SceneObjectTest, ARoutineEndsWhenItsObjectIsHiddenOrItIsStopped) {
    auto& witness = MakeWitness("a");
    const auto running = witness.Blink();
    TakeSeen();
    Step();
    Step();
    // The routine waits at once when called, so two frames give two blinks, the first after the
    // hook.
    EXPECT_THAT(TakeSeen(), ElementsAre("a started", "blink", "blink"));
    witness.Object().SetActive(false);
    EXPECT_FALSE(running.IsRunning());
    witness.Object().SetActive(true);
    const auto again = witness.Blink();
    again.Stop();
    // Drops the notes of hiding and showing, so that only a blink of the stopped routine could
    // remain.
    TakeSeen();
    Step();
    EXPECT_THAT(TakeSeen(), IsEmpty());
}

TEST_F(SceneObjectTest, ACopyLeadsIntoItselfAndCanBeFilledBeforeItWakes) {
    auto& pattern = SceneObject::MakeAsleep("Slot [1] ", nullptr, false);
    auto& root = pattern.Add<Witness>();
    auto& inside = MakeWitness("inside", &pattern);
    auto& outside = MakeWitness("outside");
    root.other = &inside;
    root.node = &inside.Object();
    // One entry for each case: inside the pattern, outside of it, empty, and the holder itself.
    root.crowd = {&inside, &outside, nullptr, &root};
    TakeSeen();

    auto& copy = pattern.Copy(nullptr);
    EXPECT_EQ(copy.Name(), "Slot [1] ");
    EXPECT_THAT(TakeSeen(), IsEmpty());
    auto& copied = *copy.Get<Witness>();
    // References to something inside the pattern lead to its counterpart in the copy, while the
    // one to outside stays as it was.
    EXPECT_EQ(&copied.other->Object(), copy.Find("inside"));
    EXPECT_EQ(copied.node, copy.Find("inside"));
    EXPECT_EQ(copied.crowd[1], &outside);
    EXPECT_EQ(copied.crowd[3], &copied);
    // The copy sleeps like its pattern, so this label is set before the first hook. Waking then
    // goes from parent to child.
    copied.label = "copy";
    copy.SetActive(true);
    EXPECT_THAT(TakeSeen(), ElementsAre("copy created", "copy enabled", "inside created", "inside enabled"));
}

TEST_F(SceneObjectTest, HooksMayChangeTheTreeTheyRunIn) {
    auto& parent = SceneObject::Make("parent");
    parent.SetActive(false);
    auto& a = MakeWitness("a", &parent);
    MakeWitness("b", &parent);
    // The object destroys itself before it was enabled, so neither "a enabled" nor "a disabled"
    // appears. The new sibling wakes at once, and b still gets its turn although the children
    // changed meanwhile.
    a.whenCreated = [&] {
        a.Object().DestroyNow();
        MakeWitness("c", &parent);
    };
    parent.SetActive(true);
    EXPECT_THAT(TakeSeen(),
                ElementsAre("a created", "a destroyed", "c created", "c enabled", "b created", "b enabled"));
}

TEST_F(SceneObjectTest, AnErrorInAHookStopsNobodyElse) {
    auto& a = MakeWitness("a");
    MakeWitness("b");
    a.whenDestroyed = [] { throw std::runtime_error("broken"); };
    std::string line;
    SetUnhandledErrorListener([&](const std::string& text) { line = text; });
    Scenes::Current().DestroyNow();
    // The report names the class, the object, the hook and the message.
    EXPECT_EQ(line, "Witness at a.Destroyed: broken");
    EXPECT_EQ(seen.back(), "b destroyed");
}

TEST_F(SceneObjectTest, ClearedChildrenAreGoneAtOnce) {
    auto& list = SceneObject::Make("list");
    auto& old = MakeWitness("old", &list);
    list.ClearChildren();
    MakeWitness("new", &list);
    // The old child has left the list at once but is destroyed only at the end of the frame, so
    // its reference can still be used here.
    EXPECT_EQ(list.ChildCount(), 1);
    EXPECT_FALSE(old.IsDestroyed());
    Step();
    EXPECT_EQ(list.Child(0).Name(), "new");
}

TEST_F(SceneObjectTest, FindsByPathDepthTagAndClass) {
    auto& screen = SceneObject::Make("screen");
    auto& first = SceneObject::Make("Group", &screen);
    auto& second = SceneObject::Make("Group", &screen);
    auto& icon = MakeWitness("Icon (1)", &second);
    // Two children share a name. The path must go on to the second, as the first has no such
    // child, and the search by name through the scenes passes over the hidden one.
    first.SetActive(false);
    second.SetTag("TargetGoal");
    EXPECT_EQ(screen.Find("Group/Icon (1)"), &icon.Object());
    EXPECT_EQ(screen.FindDeep<Witness>("Icon (1)"), &icon);
    EXPECT_EQ(screen.GetBelow<Witness>(), &icon);
    EXPECT_EQ(Scenes::FindTagged("TargetGoal"), &second);
    EXPECT_EQ(Scenes::Find("Group"), &second);
    EXPECT_EQ(icon.Object().FindAbove("screen"), &screen);
    EXPECT_EQ(icon.Object().Path(), "screen/Group/Icon (1)");
    // An object cannot hang below its own descendant, for that would close a ring.
    EXPECT_THROW(screen.SetParent(&second), std::logic_error);
}

TEST_F(SceneObjectTest, AThousandObjectsLeaveNothingBehind) {
    // Makes the scene exist before counting, so that it is not taken for a leftover.
    Scenes::Current();
    const int before = Kept::Count();
    for (int i = 0; i < 1000; ++i) {
        auto& witness = MakeWitness("a");
        // Leaves a wait and a later call pending on purpose, so both must let go of the object
        // when it is destroyed.
        witness.WaitBound().Forget();
        witness.CallLater(
            "call", 1, [] {}, 1);
        witness.Object().Copy(nullptr).Destroy();
        witness.Object().Destroy();
        Step();
    }
    EXPECT_EQ(Kept::Count(), before);
    EXPECT_EQ(PromiseBase::Count(), 0);
}

TEST(RectTransform, FollowsItsParentsAtOnce) {
    // This test has no fixture, so it drops the shared state itself, before and after.
    ProcessStateBase::DropAll();
    auto& canvas = SceneObject::MakeAsleep("canvas", nullptr, true).Rect();
    canvas.SetSizeDelta({1280, 720});
    auto& child = SceneObject::Make("child", &canvas.Object()).Rect();
    child.SetAnchors({0, 0}, {0.5f, 1});
    child.SetOffsets({10, 20}, {-30, -40});
    // The anchors span half of 1280 by all of 720. The offsets take 10 + 30 and 20 + 40 away,
    // which leaves 600 by 660. The canvas is centred, so the lower left corner is -640 + 10 and
    // -360 + 20.
    EXPECT_EQ(child.Size(), glm::vec2(600, 660));
    EXPECT_EQ(child.WorldCorners()[0], glm::vec3(-630, -340, 0));
    EXPECT_EQ(child.BoundsIn(canvas), (Rectangle{-630, -340, 600, 660}));
    child.SetLocalPosition({0, 0, 0});
    EXPECT_EQ(child.LocalPosition(), glm::vec3(0, 0, 0));
    child.SetLocalAngles({0, 0, -90});
    // Angles come back between 0 and 360, so -90 reads as 270.
    EXPECT_NEAR(child.LocalAngles().z, 270, 0.001);
    ProcessStateBase::DropAll();
}

}  // namespace
}  // namespace engine

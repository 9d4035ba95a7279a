/*
 * Plays tween entries for size, position, rotation, opacity and colour and checks values at chosen
 * moments, end callbacks and whether the object stays active. The fixture turns off playing on
 * activation, so a test normally starts a tween through PlayTween, whose flag selects showing or
 * hiding. Scale fills one size entry with distinct values for every mode, which lets a single
 * number reveal the mode and direction. The last test drives the same tween through a group.
 */
#include "ui/widgets/tweens/tween_animation.h"

#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/screens.h"
#include "ui/widgets/tweens/tween_event.h"

namespace client {
namespace {

using Mode = TweenEntry::PlayMode;

struct TweenAnimationTest : EngineTest {
    // Otherwise waking the object would start the tween before the test asks for it.
    TweenAnimationTest() { tween.playByEvent = true; }

    void Wake() { object.SetActive(true); }
    float Size() const { return object.Rect().LocalScale().x; }
    /// A size entry that is on.
    void Scale(Mode mode, float duration = 1) {
        tween.tScale.isOn = true;
        tween.tScale.playMode = mode;
        tween.tScale.duration = duration;
        tween.tScale.begin = glm::vec3(2);
        tween.tScale.end = glm::vec3(4);
        // Neither sorted nor evenly spaced, so a held value differs from a blended one.
        tween.tScale.sequence = {glm::vec3(1), glm::vec3(2), glm::vec3(5), glm::vec3(3)};
    }

    SceneObject& object = SceneObject::MakeAsleep("Element", &TestCanvas(), true);
    TweenAnimation& tween = object.Add<TweenAnimation>();
    int ends = 0;
    std::function<void()> end = [this] { ++ends; };
};

TEST_F(TweenAnimationTest, PlayedAgainByItsOwnEndItStaysInSight) {
    tween.autoActive = true;
    Scale(Mode::Normal, 0.2f);
    // The callback shows the element again at the moment its hiding ends, so that ending must not
    // switch the object off afterwards.
    tween.PlayTween(false, [this] { tween.PlayTween(true); });
    Pass(1);
    EXPECT_TRUE(object.IsActive());
    tween.PlayTween(false);
    Pass(1);
    EXPECT_FALSE(object.IsActive());
}

TEST_F(TweenAnimationTest, EveryModeShowsForwardsAndHidesBackwards) {
    Wake();
    struct Case {
        Mode mode;
        bool trigger;
        float start, quarter, half, last;
    };
    // Normal blends from 2 to 4, so a quarter gives 2.5; hiding swaps the ends. PingPong covers
    // the way twice as fast and is back at its start at the end. Sequence holds its values instead
    // of blending: halfway it shows 2, not 3.5, and hiding reads the list from the back, 3, 5, 2,
    // 1.
    for (const auto& [mode, trigger, start, quarter, half, last] : {Case{Mode::Normal, true, 2, 2.5f, 3, 4},
                                                                    {Mode::Normal, false, 4, 3.5f, 3, 2},
                                                                    {Mode::Reverse, true, 4, 3.5f, 3, 2},
                                                                    {Mode::Reverse, false, 2, 2.5f, 3, 4},
                                                                    {Mode::PingPong, true, 2, 3, 4, 2},
                                                                    {Mode::PingPong, false, 4, 3, 2, 4},
                                                                    {Mode::Sequence, true, 1, 1, 2, 3},
                                                                    {Mode::Sequence, false, 3, 3, 5, 1}}) {
        Scale(mode);
        tween.PlayTween(trigger);
        EXPECT_FLOAT_EQ(Size(), start);
        for (const float expected : {quarter, half}) {
            Step(0.25);
            EXPECT_FLOAT_EQ(Size(), expected) << NameOf(mode) << trigger;
        }
        Step(0.5);
        EXPECT_FLOAT_EQ(Size(), last) << NameOf(mode) << trigger;
    }
}

TEST_F(TweenAnimationTest, LongestEntryThatCanPlayEndsTheWhole) {
    Scale(Mode::Normal, 0.5f);
    tween.tAlpha.isOn = true;  // there is no group to fade
    // Would hold back the end for nine seconds if an entry without a target counted.
    tween.tAlpha.duration = 9;
    tween.tPosition.isOn = true;
    tween.tPosition.duration = 0.2f;
    Wake();
    tween.PlayTween(true, end);
    Step(0.1);
    // At 0.4 s the position entry is done, but the size entry runs until 0.5 s.
    Step(0.3);
    EXPECT_EQ(ends, 0);
    Step(0.3);
    EXPECT_EQ(ends, 1);

    tween.tScale.isOn = tween.tPosition.isOn = false;
    // Only the opacity entry is left and it cannot play, so the callback comes within the call.
    tween.PlayTween(true, end);
    EXPECT_EQ(ends, 2) << "nothing to wait for";
}

TEST_F(TweenAnimationTest, HiddenElementStaysShownOnceItWasAskedFor) {
    Scale(Mode::Normal, 0.5f);
    tween.autoActive = true;
    tween.PlayTween(true);
    Pass(0.8);
    EXPECT_TRUE(object.IsActive());
    tween.PlayTween(false);
    Pass(0.8);
    EXPECT_FALSE(object.IsActive());
}

TEST_F(TweenAnimationTest, ElementHiddenWhileItComesTakesItsWholeTimeToGo) {
    Scale(Mode::Normal, 0.5f);
    tween.autoActive = tween.resetOnEnable = true;
    tween.PlayTween(true);
    Step(0.3);
    tween.PlayTween(false, end);
    Step(0.3);
    // Hiding starts from the full size and not from the 3.2 reached so far: 4 - 2 * 0.3 / 0.5 =
    // 2.8.
    EXPECT_FLOAT_EQ(Size(), 2.8f);
    EXPECT_EQ(ends, 0);
    // 0.6 s have passed since the hiding began, which is more than its 0.5 s.
    Step(0.3);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(object.IsActive());
}

TEST_F(TweenAnimationTest, PlaysByItselfEachTimeItIsShownAndAfterEveryInterval) {
    tween.playByEvent = false;
    Scale(Mode::Normal, 0.5f);
    tween.tScale.isInterval = true;
    tween.tScale.intervalTime = 1;
    Wake();
    Step(0.1);
    Step(0.6);
    EXPECT_FLOAT_EQ(Size(), 4);
    // The interval of 1 s runs from the start of the last play, not from its end: 0.1 + 0.6 + 0.3
    // begins the next one at 2.
    Step(0.3);
    EXPECT_FLOAT_EQ(Size(), 2);
    Step(0.25);
    EXPECT_FLOAT_EQ(Size(), 3);
    tween.Reset();
    Step(0.1);
    // Reset restores the size from before any play, not the entry's begin of 2, and the following
    // frame must not carry on.
    EXPECT_FLOAT_EQ(Size(), 1) << "as the element was made";
}

TEST_F(TweenAnimationTest, OneTurnGoesThroughAllItsDegrees) {
    tween.tRotation.isOn = true;
    tween.tRotation.duration = 1;
    tween.tRotation.end = {0, 0, 720};
    Wake();
    tween.PlayTween(true);
    // An eighth of 720 degrees. A blend of orientations would not turn at all, as 0 and 720 look
    // the same.
    Step(0.125);
    EXPECT_NEAR(object.Rect().LocalAngles().z, 90, 0.01);
    tween.tRotation.playMode = Mode::PingPong;
    tween.PlayTween(true);
    Step(0.3);
    // In PingPong the element does stand still, where counting degrees would give 432, that is 72.
    // Adding 1 lets an angle just below 360 pass as 0.
    EXPECT_NEAR(std::fmod(object.Rect().LocalAngles().z + 1, 360), 1, 0.01);
}

TEST_F(TweenAnimationTest, SpriteInTheWorldFadesFromWhite) {
    auto& sprite = object.Add<SpriteRenderer>();
    sprite.SetColor(Color::black);
    tween.tSprColor.isOn = true;
    tween.tSprColor.duration = 1;
    tween.tSprColor.end = Color(1, 0, 0, 0);
    Wake();
    tween.PlayTween(true);
    // The entry's begin is left at its default, white, and applies within the call.
    EXPECT_EQ(sprite.GetColor(), Color::white);
    Step(0.5);
    EXPECT_EQ(sprite.GetColor(), Color(1, 0.5f, 0.5f, 0.5f));
    tween.Reset();
    EXPECT_EQ(sprite.GetColor(), Color::black);
}

TEST_F(TweenAnimationTest, GroupCallsBackAtTheEndOfItsLastMember) {
    Scale(Mode::Normal, 0.5f);
    Wake();
    auto& group = SceneObject::Make("Group", &TestCanvas()).Add<TweenEvent>();
    group.TAEventPlayTrigger(true, end);
    EXPECT_EQ(ends, 0) << "an empty group does nothing";
    // The null member must be skipped and must not keep the group from ending.
    SetField(group, "tweenAnims", std::vector<Ref<TweenAnimation>>{&tween, nullptr});
    // With no direction given, the group alternates: forwards first, backwards next.
    group.TAEventPlayTrigger({}, end);
    EXPECT_FLOAT_EQ(Size(), 2);
    Pass(0.8);
    EXPECT_EQ(ends, 1);
    group.TAEventPlayTrigger({}, end);
    EXPECT_FLOAT_EQ(Size(), 4) << "backwards, this time";
    Pass(0.8);
    group.TAEventPlayOnceTrigger(true, end);
    Pass(0.8);
    group.TAEventPlayOnceTrigger(true, end);
    Pass(0.8);
    // Two alternating plays and the first of the two single ones; the repeated single play does
    // not call back.
    EXPECT_EQ(ends, 3);
}

}  // namespace
}  // namespace client

/*
 * Feeds made-up key and pointer events to Input and reads the state that results. Posted events
 * are gathered up by BeginFrame, so each step posts first, begins a frame and then looks. The
 * state is shared by the whole program, which is why both tests release everything before they
 * end.
 */
#include "engine/device/input.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

TEST(Input, ShowsAPressAndReleaseWithinOneFrame) {
    Input::Post({.kind = InputEvent::KeyDown, .key = Key::Escape});
    // The key goes down and up before a frame begins. Both changes must show in that frame, though
    // the key is no longer down.
    Input::Post({.kind = InputEvent::KeyUp, .key = Key::Escape});
    Input::Post({.kind = InputEvent::KeyDown, .key = Key::W});
    Input::BeginFrame();
    EXPECT_TRUE(Input::WasPressed(Key::Escape) && Input::WasReleased(Key::Escape));
    EXPECT_FALSE(Input::IsDown(Key::Escape));
    Input::Post({.kind = InputEvent::KeyDown, .key = Key::W, .isRepeat = true});
    Input::BeginFrame();
    EXPECT_TRUE(Input::IsDown(Key::W));
    EXPECT_FALSE(Input::WasPressed(Key::W)) << "a held key is pressed once";
    Input::ReleaseAll();
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsAnythingDown());
}

TEST(Input, TheFirstFingerCountsAsTheMouse) {
    Input::Post({.kind = InputEvent::PointerDown, .pointer = 0, .position = {10, 10}});
    Input::Post({.kind = InputEvent::PointerDown, .pointer = 1, .position = {50, 50}});
    Input::BeginFrame();
    EXPECT_TRUE(Input::WasPressed(leftMouse));
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(10, 10));
    ASSERT_EQ(Input::Touches().size(), 2u);

    Input::Post({.kind = InputEvent::PointerMove, .pointer = 1, .position = {55, 50}});
    // Moves within one frame add up: from 50 by way of 55 to 58 makes a step of 8.
    Input::Post({.kind = InputEvent::PointerMove, .pointer = 1, .position = {58, 50}});
    Input::Post({.kind = InputEvent::PointerUp, .pointer = 0, .position = {11, 10}});
    Input::BeginFrame();
    EXPECT_TRUE(Input::WasReleased(leftMouse));
    EXPECT_EQ(Input::Touches()[0].phase, Touch::Ended);
    EXPECT_EQ(Input::Touches()[1].phase, Touch::Moved);
    EXPECT_EQ(Input::Touches()[1].step, glm::vec2(8, 0));

    Input::ReleaseAll();
    Input::BeginFrame();
    // The finger that ended was listed for one frame only. The one that was still down is now
    // reported as Lost, again for a single frame.
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, Touch::Lost);
    Input::BeginFrame();
    EXPECT_TRUE(Input::Touches().empty());
}

}  // namespace
}  // namespace engine

/*
 * Tells whether the pointer is over a control and whether the press of the left button began over
 * one. Both answers live in state shared by the whole process and are worked out at most once per
 * frame for the same position. The press is only followed when somebody asks, so a frame without a
 * call can miss its beginning or its end.
 */
#include "core/click_tool.h"

#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/device/input.h"
#include "engine/ui/canvas.h"

namespace client {

using namespace engine;

namespace {

struct Press {
    bool startedFromUI = false;
    int64_t releaseFrame = -1;  ///< after it the press is forgotten; -1 while it is held
    int64_t updateFrame = -1;
};
ProcessState<Press> press;

/// Looking through all canvases is dear, and many ask in the same frame.
struct Answer {
    int64_t frame = -1;
    glm::vec2 position{0, 0};
    bool isOver = false;
};
ProcessState<Answer> lastAnswer;

}  // namespace

bool ClickTool::IsPointerOverUIObject() {
    return IsPointerOverUIObject(Input::PointerPosition());
}

bool ClickTool::IsPointerOverUIObject(glm::vec2 pos) {
    // The position is compared too, since two callers may ask about different points in one frame.
    if (lastAnswer->frame != Clock::Frame() || lastAnswer->position != pos)
        *lastAnswer = {Clock::Frame(), pos, !Canvas::HitsAt(pos).empty()};
    return lastAnswer->isOver;
}

bool ClickTool::IsPointerPressStartedFromUI() {
    UpdateMousePointerPressStartedFromUI();
    return press->startedFromUI;
}

bool ClickTool::IsPointerInputBlockedByUI() {
    return IsPointerPressStartedFromUI() || IsPointerOverUIObject();
}

void ClickTool::UpdateMousePointerPressStartedFromUI() {
    const int64_t now = Clock::Frame();
    // Later calls in the same frame change nothing, so the order of the callers does not matter.
    if (press->updateFrame == now) return;
    press->updateFrame = now;
    if (Input::WasPressed(leftMouse)) {
        press->startedFromUI = IsPointerOverUIObject();
        press->releaseFrame = -1;
    }
    if (!press->startedFromUI) return;
    // A release in frame 100 sets 101. In frame 101 the press still counts, as 101 < 101 is false;
    // frame 102 forgets it.
    if (Input::WasReleased(leftMouse) && press->releaseFrame < 0) press->releaseFrame = now + 1;
    if (press->releaseFrame >= 0 && press->releaseFrame < now) {
        press->startedFromUI = false;
        press->releaseFrame = -1;
    }
}

}  // namespace client

/*
 * Turns input events into calls on the handlers of the objects under each pointer. Process keeps
 * one PointerEvent per pointer and hands it to Press, Move or Release, which look for the object
 * in front and climb its parents to the nearest one with a live handler of the kind. What is
 * pressed and what may be dragged is settled at the press and kept in the event, so later moves
 * and the release refer to it wherever the pointer is by then. The selection is one for all
 * pointers.
 */
#include "engine/ui/pointer.h"

#include <map>

#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/device/screen.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace engine {
namespace {

using Chain = std::vector<Ref<SceneObject>>;  // from the innermost object upwards

struct State {
    // A map leaves its entries in place when others are added, so references to an event stay good
    // when a new pointer appears.
    std::map<int, PointerEvent> pointers;
    std::map<int, Chain> entered;
    Ref<SceneObject> selected;
};
ProcessState<State> state;

/// Calls all handlers on that very object.
template <class Handler, class Call>
void Tell(const Ref<SceneObject>& object, Call call) {
    if (!object) return;
    // Walks a copy, since a handler may change the object's list of components.
    for (auto* component : std::vector(object->Components()))
        if (auto* handler = component->IsLive() ? component->As<Handler>() : nullptr)
            Guard([component] { return "pointer on " + component->Place(); }, [&] { call(*handler); });
}

Chain ChainFrom(SceneObject* object) {
    Chain chain;
    for (; object; object = object->Parent()) chain.push_back(object);
    return chain;
}

void Enter(PointerEvent& event, SceneObject* under) {
    event.under = under;
    const Chain now = ChainFrom(under);
    // Only the difference between the chains is told. From icon, button, panel to label, button,
    // panel, the icon hears an exit and the label an enter; button and panel hear nothing. The new
    // chain is stored before any handler runs.
    const Chain before = std::exchange(state->entered[event.pointer], now);
    for (const auto& object : before)
        if (object && std::ranges::count(now, object) == 0)
            Tell<PointerEnterHandler>(object, [&](auto& handler) { handler.OnPointerExit(event); });
    for (const auto& object : now)
        if (std::ranges::count(before, object) == 0)
            Tell<PointerEnterHandler>(object, [&](auto& handler) { handler.OnPointerEnter(event); });
}

SceneObject* FrontAt(glm::vec2 position) {
    const auto hits = Canvas::HitsAt(position);
    return hits.empty() ? nullptr : &hits.front()->Object();
}

void Press(PointerEvent& event) {
    event.pressedAt = event.position;
    event.downAt = Clock::UnscaledTime();
    event.isDragging = false;
    Enter(event, FrontAt(event.position));
    auto* under = event.under.Get();
    // A press outside the selected object takes the selection away; inside it, the climb ends at
    // that object and it stays. The press itself selects nothing.
    if (HandlingObject<SelectHandler>(under) != Pointers::Selected()) Pointers::Select(nullptr);
    auto* down = HandlingObject<PointerDownHandler>(under);
    // A click needs this same object to be the nearest click handler at the release. So an object
    // inside a button that hears of presses but not of clicks keeps the button from being clicked.
    event.pressed = down ? down : HandlingObject<ClickHandler>(under);
    // Only a candidate so far: isDragging stays false until Move has passed the threshold.
    event.dragged = HandlingObject<DragHandler>(under);
    Tell<PointerDownHandler>(down, [&](auto& handler) { handler.OnPointerDown(event); });
    Tell<DragHandler>(event.dragged, [&](auto& handler) { handler.OnBeforeDrag(event); });
}

void LetGo(PointerEvent& event) {
    Tell<PointerDownHandler>(event.pressed, [&](auto& handler) { handler.OnPointerUp(event); });
    event.pressed = nullptr;
}

void Move(PointerEvent& event) {
    Enter(event, FrontAt(event.position));
    if (!event.dragged) return;
    if (!event.isDragging) {
        // Measured from the point of the press, not from the last event, so slow movement adds up.
        // The move that passes the threshold sends OnBeginDrag and then its first OnDrag.
        if (glm::distance(event.position, event.pressedAt) < Pointers::DragThreshold()) return;
        // What is dragged is not pressed any more, unless it is one and the same thing.
        if (event.pressed && event.pressed != event.dragged) LetGo(event);
        event.isDragging = true;
        Tell<DragHandler>(event.dragged, [&](auto& handler) { handler.OnBeginDrag(event); });
    }
    Tell<DragHandler>(event.dragged, [&](auto& handler) { handler.OnDrag(event); });
}

// A lost pointer counts as over nothing: the pressed object still hears OnPointerUp and a running
// drag still ends, but there is neither click nor drop.
void Release(PointerEvent& event, bool isLost) {
    auto* under = isLost ? nullptr : FrontAt(event.position);
    // Copied, because LetGo clears it before the click is decided.
    const auto pressed = event.pressed;
    LetGo(event);
    if (pressed && HandlingObject<ClickHandler>(under) == pressed)
        Tell<ClickHandler>(pressed, [&](auto& handler) { handler.OnPointerClick(event); });
    if (event.isDragging) {
        // The drop comes before the end of the drag, while the event still names what is dragged.
        Tell<DropHandler>(HandlingObject<DropHandler>(under), [&](auto& handler) { handler.OnDrop(event); });
        Tell<DragHandler>(event.dragged, [&](auto& handler) { handler.OnEndDrag(event); });
    }
    event.isDragging = false;
    event.dragged = nullptr;
    if (event.pointer >= 0 || isLost) Enter(event, nullptr);  // a finger that left is nowhere
}

}  // namespace

float Pointers::DragThreshold() {
    // At 2 pixels per unit this is 20 pixels.
    return 10 * Screen::PixelsPerUnit();
}

// Redirects the event without touching isDragging, and the former object hears no OnEndDrag.
// Called from an OnBeginDrag that Move has sent, the OnDrag of the same move already goes to the
// new object.
void Pointers::HandOver(PointerEvent& event, SceneObject& to) {
    event.dragged = &to;
    Tell<DragHandler>(&to, [&](auto& handler) { handler.OnBeginDrag(event); });
}

SceneObject* Pointers::Selected() {
    return state->selected.Get();
}

void Pointers::Select(SceneObject* object) {
    const Ref<SceneObject> now = object;
    if (state->selected == now) return;
    // Stored before anyone is told, so Selected already gives the new object inside OnDeselect.
    const auto before = std::exchange(state->selected, now);
    Tell<SelectHandler>(before, [](auto& handler) { handler.OnDeselect(); });
    Tell<SelectHandler>(now, [](auto& handler) { handler.OnSelect(); });
}

bool Pointers::IsOverCanvas(int pointer) {
    const auto known = state->pointers.find(pointer);
    return known != state->pointers.end() && known->second.under;
}

void Pointers::Process() {
    const auto inputs = Input::Events();
    for (size_t i = 0; i < inputs.size(); ++i) {
        const auto& input = inputs[i];
        if (input.pointer < leftMouse) continue;  // the other mouse buttons use no control
        const auto* next = i + 1 < inputs.size() ? &inputs[i + 1] : nullptr;
        // Only direct neighbours are compared, so moves keep their order with presses and
        // releases. Of three moves and an up, the third move and the up are handled, and the step
        // of that move covers the whole way.
        const bool isOvertaken = next && next->kind == input.kind && next->pointer == input.pointer;
        if (input.kind == InputEvent::PointerMove && isOvertaken) continue;  // a mouse may send dozens in a frame
        auto& event = state->pointers[input.pointer];
        switch (input.kind) {
            case InputEvent::PointerDown:
            case InputEvent::PointerMove:
            case InputEvent::PointerUp:
            case InputEvent::PointerLost:
                event.pointer = input.pointer;
                // A press starts with no step, since a finger may come down far from where it was
                // last.
                event.step = input.kind == InputEvent::PointerDown ? glm::vec2(0) : input.position - event.position;
                event.position = input.position;
                if (input.kind == InputEvent::PointerDown)
                    Press(event);
                else if (input.kind == InputEvent::PointerMove)
                    Move(event);
                else
                    Release(event, input.kind == InputEvent::PointerLost);
                break;
            case InputEvent::Wheel:
                event.wheel = input.wheel;
                Tell<WheelHandler>(HandlingObject<WheelHandler>(FrontAt(event.position)),
                                   [&](auto& handler) { handler.OnWheel(event); });
                break;
            default:
                break;  // keys go to whoever is selected
        }
    }
}

namespace {

const Frame::Step pointers{Frame::Place::Input, &Pointers::Process};

}  // namespace
}  // namespace engine

/*
 * Keeps the set of holds in force; moving is allowed only while it is empty.
 */
#include "app/move_hold.h"

#include <set>

#include "engine/base/process_state.h"
#include "engine/scene/component.h"

namespace client {

namespace {
engine::ProcessState<std::set<const MoveHold*>> holds;
}

MoveHold::MoveHold(engine::Component* of) {
    // Ends the hold with its component, which otherwise could block moving for good.
    of->WhenDestroyed([this] { End(); });
}

void MoveHold::Begin() {
    holds->insert(this);
}

void MoveHold::End() {
    holds->erase(this);
}

bool CanMove() {
    return holds->empty();
}

}  // namespace client

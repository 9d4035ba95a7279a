/*
 * Lists the pieces of state in the order of their first use, so that DropAll can take them down
 * from the back.
 */
#include "engine/base/process_state.h"

#include <algorithm>
#include <vector>

namespace engine {
namespace {

std::vector<ProcessStateBase*>& Made() {
    static auto* made = new std::vector<ProcessStateBase*>;
    return *made;
}

}  // namespace

void ProcessStateBase::Remember() {
    Made().push_back(this);
}

void ProcessStateBase::DropAll() {
    while (!Made().empty()) {
        const auto first = std::ranges::find_if(Made(), &ProcessStateBase::goesFirst);
        const auto next = first == Made().end() ? first - 1 : first;
        auto* state = *next;
        // Forgotten before it is dropped: a destructor may use other state, which is then
        // remembered anew and dropped in a later round.
        Made().erase(next);
        state->Drop();
    }
}

}  // namespace engine

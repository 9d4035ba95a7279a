#include "engine/base/process_state.h"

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
        auto* last = Made().back();
        Made().pop_back();
        last->Drop();
    }
}

}  // namespace engine

#include "app/const.h"

#include "engine/base/process_state.h"

namespace client {

namespace {
engine::ProcessState<Const> state;
}

Const& Const::Get() {
    return *state;
}

}  // namespace client

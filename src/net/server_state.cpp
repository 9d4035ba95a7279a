/*
 * Holds a single shared code, NONE until SetState replaces it, and stores any int unchecked.
 */
#include "net/server_state.h"

#include "engine/base/process_state.h"

namespace client {
namespace {

struct State {
    int code = ServerState::NONE;
};
engine::ProcessState<State> state;

}  // namespace

int ServerState::GetState() {
    return state->code;
}

void ServerState::SetState(int code) {
    state->code = code;
}

}  // namespace client

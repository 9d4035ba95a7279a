/*
 * Holds the one event that returns all joined observers to their first value.
 */
#include "data/state/data_observer.h"

#include "engine/base/process_state.h"

namespace client {

Event<>& DataReset::Reset() {
    static ProcessState<Event<>> event;
    return *event;
}

}  // namespace client

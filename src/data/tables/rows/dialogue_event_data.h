#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What a choice in a dialogue does, and when it can be chosen. Text id: `event_desc`.
struct dialogue_event_data {
    std::string event_id, event_desc, event_func, event_unlock_condition, empty;

    RECORD(dialogue_event_data, event_id, event_desc, event_func, event_unlock_condition, empty)
};

}  // namespace client

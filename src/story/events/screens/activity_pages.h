#pragma once

#include <string>

namespace client {

/// The address of the page that shows activities of that key, an `event_func` of the tables. Empty when there is none.
std::string ActivityPageOf(const std::string& eventFunc);

}  // namespace client

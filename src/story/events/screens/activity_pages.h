#pragma once

#include <string>

namespace client {

class ActivityBase;

/// Which kind of page shows an activity: the event function of the tables, which all raids share. Empty when they name
/// none.
std::string ActivityPageKeyOf(const ActivityBase& activity);

/// The address of that page; empty when there is none.
std::string ActivityPageOf(const std::string& key);

}  // namespace client

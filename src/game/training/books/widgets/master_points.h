#pragma once

#include <string>

namespace client {

/// What the master of beasts does with his points, as the server numbers it.
enum class PointsUse { RaiseBlessing = 2, LearnBook, RaiseBook, TakeAllBack };

/// Asks for it once: until the server has answered, or will not answer any more, another wish does nothing.
void UsePoints(PointsUse how, const std::string& uid);

}  // namespace client

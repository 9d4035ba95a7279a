#pragma once

#include <cstdint>

#include "engine/device/input.h"

namespace engine {

/// Key of an SDL key code, whose headers stay out of this one.
Key KeyOf(int32_t code);

}  // namespace engine

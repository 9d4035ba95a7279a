#pragma once

#include <functional>

namespace client {

/// Whoever joins or begins another guild leaves his own, so he is asked first. Without one it happens at once.
void ChangeGuild(std::function<void()> change);

}  // namespace client

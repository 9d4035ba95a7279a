#pragma once

#include <functional>

namespace engine {

/// Hands a job from any thread to the main thread. It runs early in the next frame, after those posted before it.
void Post(std::function<void()> job);

/// For the frame loop: runs what was posted until now. An error that leaves a job is logged, and the next one runs.
void RunPosted();

}  // namespace engine

#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/task/task.h"

namespace client {

/// A way through the program to a named point, as a player would take it. A file in tests/roads/ lists its steps, one a
/// line, with names as they stand on objects:
///
///     open SampleGiftUI
///     press claimAll
///     type 小火
///     wait Title
///     picture build/title.png
///
/// Each waits for what it names, for at most half a minute.
class Road {
 public:
    /// Raises BadOption when there is no road to that point, or a step in it is none.
    static Road To(const std::string& point);

    /// Ends at the point; fails with a line that names the step where it is stuck.
    engine::Task<> Walk() const { return WalkSteps(steps); }

 private:
    struct Step {
        std::string action, object;
        int line;
    };
    static engine::Task<> WalkSteps(std::vector<Step> steps);

    std::vector<Step> steps;
};

}  // namespace client

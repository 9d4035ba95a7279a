#pragma once

#include <istream>
#include <string>
#include <vector>

#include "engine/task/task.h"

namespace client {

/// A way through the program to a named point, as a player would take it. A file in tests/roads/ lists its steps, one a
/// line: docs/roads.md says which there are.
class Road {
 public:
    /// Raises BadOption when there is no road to that point, or a step in it is none.
    static Road To(const std::string& point);
    explicit Road(std::istream& lines);

    /// Ends at the point; fails with a line that names the step where it is stuck, and what was in the way.
    engine::Task<> Walk() const { return WalkSteps(steps); }

 private:
    struct Step {
        std::string line;
        int number;
        std::vector<std::string> words;  ///< what is done, and with what
    };
    static engine::Task<> WalkSteps(std::vector<Step> steps);

    std::vector<Step> steps;
};

}  // namespace client

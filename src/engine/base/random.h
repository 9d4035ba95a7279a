#pragma once

#include <vector>

namespace engine {

/// The program's one source of chance.
class Random {
 public:
    /// From 0 up to but not including 1.
    static double Value();
    /// Whole numbers stay below `max`; an empty range gives `min`.
    static int Range(int min, int max);
    static float Range(float min, float max);

    /// For tests: the next values of Value(), before chance takes over again.
    static void Script(std::vector<double> values);
};

}  // namespace engine

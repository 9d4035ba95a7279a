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

    /// From now on chance brings what it always brings after this number.
    static void Seed(unsigned number);
    /// For tests: the next values of Value(), before chance takes over again.
    static void Script(std::vector<double> values);
};

}  // namespace engine

#pragma once

#include <string>

namespace standin {

/// How fond a creature is of its master: a level, and what it has towards the next one.
struct Intimacy {
    int level = 0, exp = 0;

    /// Whether it is food, and the creature can grow any fonder. If so, it has eaten that many.
    bool Feed(const std::string& food, int amount);
};

}  // namespace standin

/*
 * Supplies random numbers, from a script while it lasts and from a generator after that. Both
 * Range methods draw through Value, which takes the lock itself; they must not hold it, as the
 * mutex is not recursive.
 */
#include "engine/base/random.h"

#include <algorithm>
#include <cstdint>
#include <deque>
#include <mutex>
#include <random>

#include "engine/base/process_state.h"

namespace engine {
namespace {

struct Source {
    std::mt19937_64 chance{std::random_device()()};
    std::deque<double> script;
};
ProcessState<Source> source;
std::mutex turn;  // a test's server rolls dice on a thread of its own

}  // namespace

double Random::Value() {
    const std::lock_guard lock(turn);
    // The upper 53 bits, as many as a double holds exactly, give a value from 0 up to but not
    // including 1.
    if (source->script.empty()) return static_cast<double>(source->chance() >> 11) * 0x1p-53;
    const double next = source->script.front();
    source->script.pop_front();
    return next;
}

int Random::Range(int min, int max) {
    if (max <= min) return min;
    // In 64 bits, since the distance between two ints may overflow an int. Range(1, 7) with 0.5
    // has span 6 and step 3, so it gives 4; `max` itself is never returned.
    const int64_t span = int64_t{max} - min;
    const auto step = static_cast<int64_t>(Value() * static_cast<double>(span));
    return static_cast<int>(min + std::min(step, span - 1));  // a script may hold a 1
}

float Random::Range(float min, float max) {
    return min + static_cast<float>(Value()) * (max - min);
}

void Random::Seed(unsigned number) {
    const std::lock_guard lock(turn);
    source->chance.seed(number);
}

// Replaces what is left of an earlier script. Each draw uses up one value, but a whole-number
// Range with nothing to choose from uses none.
void Random::Script(std::vector<double> values) {
    const std::lock_guard lock(turn);
    source->script.assign(values.begin(), values.end());
}

}  // namespace engine

#include "engine/base/random.h"

#include <cstdint>
#include <deque>
#include <random>

#include "engine/base/process_state.h"

namespace engine {
namespace {

struct Source {
    std::mt19937_64 chance{std::random_device()()};
    std::deque<double> script;
};
ProcessState<Source> source;

}  // namespace

double Random::Value() {
    if (source->script.empty()) return static_cast<double>(source->chance() >> 11) * 0x1p-53;
    const double next = source->script.front();
    source->script.pop_front();
    return next;
}

int Random::Range(int min, int max) {
    if (max <= min) return min;
    const double span = static_cast<double>(max) - min;
    return static_cast<int>(min + static_cast<int64_t>(Value() * span));
}

float Random::Range(float min, float max) {
    return min + static_cast<float>(Value()) * (max - min);
}

void Random::Script(std::vector<double> values) {
    source->script.assign(values.begin(), values.end());
}

}  // namespace engine

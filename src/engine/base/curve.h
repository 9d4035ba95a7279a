#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/color.h"
#include "engine/base/describe.h"

namespace engine {

/// Values at moments, with straight lines between them, or smooth ones. An asset sets it as a list of keys.
template <class T>
struct Curve {
    struct Key {
        float at = 0;
        T value{};
        bool isSmooth = false;  ///< leaves slowly for the next one, and arrives there slowly
        RECORD(Key, at, value, isSmooth)
    };
    std::vector<Key> keys;
    RECORD(Curve, keys)

    /// Before the first key and after the last, theirs; a default value without keys.
    T At(float time) const {
        const auto next = std::ranges::upper_bound(keys, time, {}, &Key::at);
        if (keys.empty()) return {};
        if (next == keys.begin()) return next->value;
        const auto& before = *std::prev(next);
        if (next == keys.end()) return before.value;
        const float part = (time - before.at) / (next->at - before.at);
        return before.value + (next->value - before.value) * (before.isSmooth ? part * part * (3 - 2 * part) : part);
    }
};

using FloatCurve = Curve<float>;
using Gradient = Curve<Color>;

}  // namespace engine

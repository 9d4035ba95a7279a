#pragma once

#include <cstdint>

namespace engine {

/// Counts whatever may change a canvas's picture: rectangles that move, objects that appear, controls that look
/// different. A canvas fills its draw list anew only when the count has grown.
class VisualChanges {
 public:
    static void Note() { ++count; }
    static uint64_t Count() { return count; }

 private:
    static inline uint64_t count = 1;
};

}  // namespace engine

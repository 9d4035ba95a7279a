#pragma once

#include <array>

#include "engine/ui/image.h"

namespace client {

using namespace engine;

/// Shows its sprite as a disc.
class CircleImage : public Image {
    DESCRIBE(CircleImage, Image, FIELDS(segments))

 public:
    void SetSegments(int count) { Change(segments, count); }
    void Draw(DrawList& list) override;

 private:
    int segments = 100;
};

namespace RaderChar {

enum StateType { value01 = 0, value02, value03, value04, value05, value06 };

/// Six values between two limits.
struct RaderState {
    int min_value = 0, max_value = 100;
    std::array<int, 6> values{};

    /// Types outside the six change nothing.
    void SetStateValue(int type, int value);
    /// As a part of the highest value; -1 for a type outside the six.
    float GetStateNormalized(int type) const;
};

/// Draws the first four values as the corners of a shape: up, right, down and left.
class RaderBar : public Graphic {
    DESCRIBE(RaderBar, Graphic)

 public:
    static constexpr float length = 260;  ///< of a full value

    void Init() { raderState = {}; }
    void SetValue(int index, int value) { raderState.SetStateValue(index, value); }
    void SetValueAll_Random();
    /// Shows the values as they are now.
    void UpdateRectStateVisual() { Change(shown, Corners()); }

    void Draw(DrawList& list) override;

    RaderState raderState;

 private:
    std::array<glm::vec2, 4> Corners() const;
    std::array<glm::vec2, 4> shown{};
};

}  // namespace RaderChar

}  // namespace client

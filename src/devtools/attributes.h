#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/color.h"

/// How SampleInspector shows a field, named below the description of its class:
///
///     DESCRIBE(Lamp, Component, FIELDS(reach, id))
///     ATTRIBUTES({"reach", MinMaxSliderAttribute(0, 10)}, {"id", ReadOnlyAttribute()})
namespace client {

using namespace engine;

/// A button that runs one of the class's operations.
struct ButtonAttribute {
    ButtonAttribute(std::string methodName, float r, float g, float b, float a)
        : methodName(std::move(methodName)), color(r, g, b, a) {}
    std::string methodName;
    Color color;
};

/// The colour of its name.
struct FontColorAttribute {
    enum class SafeColor { Red, Green, Blue, Yellow, Gray, Magenta, Cyan, Black, White };

    FontColorAttribute(float r, float g, float b, float a) : color(r, g, b, a) {}
    FontColorAttribute(SafeColor name) {
        constexpr Color colors[] = {{1, 0, 0},          {0, 1, 0}, {0, 0, 1}, {1, 235 / 255.f, 4 / 255.f},
                                    {0.5f, 0.5f, 0.5f}, {1, 0, 1}, {0, 1, 1}, Color::black};
        const size_t place = size_t(name);
        color = place < std::size(colors) ? colors[place] : Color::white;
    }
    Color color;
};

/// A part of a range, from x to y, with a handle for each end.
struct MinMaxSliderAttribute {
    explicit MinMaxSliderAttribute(float min = 0, float max = 1) : min(min), max(max) {}
    float min, max;
};

/// Shown, but not to be changed.
struct ReadOnlyAttribute {};

/// So much room above it.
struct SafeSpaceAttribute {
    explicit SafeSpaceAttribute(int space) : space(space) {}
    int space;
};

struct FieldAttribute {
    std::string_view field;
    std::variant<ButtonAttribute, FontColorAttribute, MinMaxSliderAttribute, ReadOnlyAttribute, SafeSpaceAttribute>
        look;
};

}  // namespace client

#define ATTRIBUTES(...)                                              \
 public:                                                             \
    static std::vector<::client::FieldAttribute> FieldAttributes() { \
        return {__VA_ARGS__};                                        \
    }                                                                \
                                                                     \
 private:

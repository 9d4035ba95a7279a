#pragma once

#include <algorithm>
#include <boost/json/fwd.hpp>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// A colour with parts from 0 to 1, alpha not multiplied in. A fresh one is transparent black.
struct Color {
    float r = 0, g = 0, b = 0, a = 0;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}

    /// Color::Hex(0x2563EB): two digits each for red, green and blue.
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    /// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a name such as "red"; nothing for any other text.
    static std::optional<Color> Read(std::string_view text);
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    static const Color white, black, clear;

    friend constexpr bool operator==(const Color&, const Color&) = default;
    friend constexpr Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend constexpr Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend constexpr Color operator*(Color x, float k) { return {x.r * k, x.g * k, x.b * k, x.a * k}; }
};

inline constexpr Color Color::white{1, 1, 1};
inline constexpr Color Color::black{0, 0, 0};
inline constexpr Color Color::clear{};

/// Assets write colours as such texts, saved files as {"r": 1, "g": 1, "b": 1, "a": 1}.
bool FromJson(const boost::json::value& json, Color& color);
boost::json::value ToJson(const Color& color);

/// A colour as pixels and vertices hold it.
struct Color32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;

    constexpr Color32() = default;
    constexpr Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    constexpr Color32(Color color) : r(Byte(color.r)), g(Byte(color.g)), b(Byte(color.b)), a(Byte(color.a)) {}
    constexpr operator Color() const { return {r / 255.f, g / 255.f, b / 255.f, a / 255.f}; }

    friend constexpr bool operator==(const Color32&, const Color32&) = default;

 private:
    static constexpr uint8_t Byte(float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }
};

}  // namespace engine

#include "engine/ui/generated/panel_art.h"

#include <cmath>
#include <map>

#include "engine/asset/sprite.h"
#include "engine/base/process_state.h"

namespace engine {
namespace {

using glm::vec2;

/// Paints a square pixel by pixel: `paint` gets the middle of each, y up.
template <class Paint>
PanelArt::Picture Draw(std::string name, int size, float border, Paint paint) {
    std::vector<Color32> pixels;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) pixels.push_back(paint(vec2(float(x) + 0.5f, float(y) + 0.5f)));
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->texture = std::make_shared<Texture>(name, size, size, std::move(pixels));
    sprite->rectangle = {0, 0, float(size), float(size)};
    sprite->border = {border, border, border, border};
    return sprite;
}

/// How far a point lies outside a rectangle with round corners around the middle; negative inside.
float OutsideRound(vec2 point, vec2 middle, vec2 half, float radius) {
    const vec2 beyond = glm::abs(point - middle) - half + radius;
    return glm::length(glm::max(beyond, vec2(0))) + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius;
}

float Coverage(float outside) {
    return std::clamp(0.5f - outside, 0.0f, 1.0f);
}

float DistanceToLine(vec2 point, vec2 from, vec2 to) {
    const vec2 way = to - from;
    const float along = std::clamp(glm::dot(point - from, way) / glm::dot(way, way), 0.0f, 1.0f);
    return glm::distance(point, from + way * along);
}

Color Mix(Color from, Color to, float part) {
    return from * (1 - part) + to * part;
}

struct Landscape {
    Color sky, farHill, hill, sun;
};
constexpr Landscape landscapes[] = {
    {Color::Hex(0xBFE3F7), Color::Hex(0x6BA58A), Color::Hex(0x3F7D63), Color::Hex(0xFFCF66)},
    {Color::Hex(0xFFC9A8), Color::Hex(0xD9825F), Color::Hex(0xA9573F), Color::Hex(0xFF8A5C)},
    {Color::Hex(0xCFC4F7), Color::Hex(0x8E7CC8), Color::Hex(0x5D4B9B), Color::Hex(0xFFF0C2)},
    {Color::Hex(0xFFE39A), Color::Hex(0xA9B35A), Color::Hex(0x6F8A3C), Color::Hex(0xF7A241)},
    {Color::Hex(0xB9EBDD), Color::Hex(0x46A8A0), Color::Hex(0x24726F), Color::Hex(0xFFDF7E)},
    {Color::Hex(0xFFC7D6), Color::Hex(0xD77A96), Color::Hex(0x9C4A68), Color::Hex(0xFFF0C2)},
};

PanelArt::Picture DrawLandscape(int coloring) {
    const auto& colors = landscapes[coloring];
    constexpr float size = 112;
    return Draw("landscape " + std::to_string(coloring), int(size), 0, [&](vec2 point) {
        const vec2 at = point / size;
        Color color = Mix(Mix(colors.sky, Color::white, 0.5f), colors.sky, at.y);
        color = Mix(color, colors.sun, Coverage(glm::distance(point, vec2(0.73f, 0.73f) * size) - 0.13f * size));
        // A hill is what lies below two slopes.
        const auto hill = [&](vec2 top, float slope) {
            return Coverage((at.y - top.y + std::abs(at.x - top.x) * slope) * size * 0.7f);
        };
        color = Mix(color, colors.farHill, hill({0.35f, 0.58f}, 0.95f));
        color = Mix(color, colors.hill, std::max(hill({0.73f, 0.41f}, 0.85f), Coverage(point.y - 0.05f * size)));
        return color.WithAlpha(Coverage(OutsideRound(point, vec2(size / 2), vec2(size / 2), 10)));
    });
}

ProcessState<std::map<std::string, PanelArt::Picture>> drawn;

template <class Make>
PanelArt::Picture Once(const std::string& name, Make make) {
    auto& picture = (*drawn)[name];
    if (!picture) picture = make();
    return picture;
}

}  // namespace

PanelArt::Picture PanelArt::Round(int radius) {
    const std::string name = "round" + std::to_string(radius);
    return Once(name, [&] {
        const float size = float(radius) * 2 + 2;
        return Draw(name, int(size), float(radius), [&](vec2 point) {
            return Color::white.WithAlpha(Coverage(OutsideRound(point, vec2(size / 2), vec2(size / 2), float(radius))));
        });
    });
}

PanelArt::Picture PanelArt::Ring(int radius) {
    const std::string name = "ring" + std::to_string(radius);
    return Once(name, [&] {
        const float size = float(radius) * 2 + 2;
        return Draw(name, int(size), float(radius), [&](vec2 point) {
            const float outside = OutsideRound(point, vec2(size / 2), vec2(size / 2), float(radius));
            return Color::white.WithAlpha(Coverage(outside) - Coverage(outside + 2));
        });
    });
}

PanelArt::Picture PanelArt::Disc() {
    return Once("disc", [] {
        return Draw("disc", 42, 20,
                    [](vec2 point) { return Color::white.WithAlpha(Coverage(glm::distance(point, vec2(21)) - 21)); });
    });
}

PanelArt::Picture PanelArt::Shadow() {
    return Once("shadow", [] {
        return Draw("shadow", 76, 36, [](vec2 point) {
            // It lies 8 below the card, so that it is faint above and strong below.
            const float outside = OutsideRound(point, vec2(38, 37), vec2(24, 23), 16);
            const float fade = 1 - std::clamp((outside + 8) / 22, 0.0f, 1.0f);
            return Color::Hex(0x3B5B8C, 0.25f * fade * fade);
        });
    });
}

PanelArt::Picture PanelArt::BackArrow() {
    return Once("arrow", [] {
        return Draw("arrow", 32, 0, [](vec2 point) {
            const float line =
                std::min(DistanceToLine(point, {20, 26}, {11, 16}), DistanceToLine(point, {11, 16}, {20, 6}));
            return Color::white.WithAlpha(Coverage(line - 2.6f));
        });
    });
}

PanelArt::Picture PanelArt::Chevron() {
    return Once("chevron", [] {
        return Draw("chevron", 24, 0, [](vec2 point) {
            const float line =
                std::min(DistanceToLine(point, {5, 15}, {12, 8}), DistanceToLine(point, {12, 8}, {19, 15}));
            return Color::white.WithAlpha(Coverage(line - 1.6f));
        });
    });
}

PanelArt::Picture PanelArt::Plus() {
    return Once("plus", [] {
        return Draw("plus", 64, 0, [](vec2 point) {
            const float line =
                std::min(DistanceToLine(point, {20, 32}, {44, 32}), DistanceToLine(point, {32, 20}, {32, 44}));
            return Color::white.WithAlpha(Coverage(line - 3.5f));
        });
    });
}

PanelArt::Picture PanelArt::Landscape(int coloring) {
    coloring = ((coloring % 6) + 6) % 6;
    return Once("landscape" + std::to_string(coloring), [&] { return DrawLandscape(coloring); });
}

int PanelArt::ColoringOf(std::string_view name) {
    int sum = 0;
    for (const char letter : name) sum += static_cast<unsigned char>(letter);
    return sum % 6;
}

}  // namespace engine

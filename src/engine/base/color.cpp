/*
 * Turns texts and JSON into colours and colours back into JSON. Read tries the names first, then
 * hex digits, whose count decides how they are split. FromJson takes either an object with four
 * parts or a text for Read, and leaves its target alone when it fails.
 */
#include "engine/base/color.h"

#include <boost/json/value.hpp>
#include <charconv>
#include <utility>

#include "engine/base/record.h"

namespace engine {
namespace {

constexpr std::pair<std::string_view, uint32_t> names[] = {
    {"red", 0xFF0000},    {"cyan", 0x00FFFF},   {"blue", 0x0000FF},   {"darkblue", 0x0000A0}, {"lightblue", 0xADD8E6},
    {"purple", 0x800080}, {"yellow", 0xFFFF00}, {"lime", 0x00FF00},   {"fuchsia", 0xFF00FF},  {"magenta", 0xFF00FF},
    {"white", 0xFFFFFF},  {"silver", 0xC0C0C0}, {"grey", 0x808080},   {"gray", 0x808080},     {"black", 0x000000},
    {"orange", 0xFFA500}, {"brown", 0xA52A2A},  {"maroon", 0x800000}, {"green", 0x008000},    {"olive", 0x808000},
    {"navy", 0x000080},   {"teal", 0x008080},   {"aqua", 0x00FFFF},
};

// Folds the capitals A to Z of `text` only, so the names in the table must be lower case.
bool IsSame(std::string_view text, std::string_view name) {
    return std::ranges::equal(text, name, [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a + 32 : a) == b; });
}

}  // namespace

std::optional<Color> Color::Read(std::string_view text) {
    for (const auto& [name, rgb] : names)
        if (IsSame(text, name)) return Hex(rgb);
    if (!text.starts_with('#')) return {};
    text.remove_prefix(1);
    uint32_t digits = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), digits, 16);
    // The whole rest must be hex digits: a lone "#", a stray character or a number beyond 32 bits
    // gives nothing.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    // One digit stands for a whole part, hence 15 as the divisor: "#F80" gives 15/15, 8/15 and 0,
    // the same as "#FF8800".
    const auto part = [digits](int place) { return static_cast<float>(digits >> place & 15) / 15; };
    switch (text.size()) {
        case 3:
            return Color(part(8), part(4), part(0));
        case 4:
            return Color(part(12), part(8), part(4), part(0));
        case 6:
            return Hex(digits);
        case 8:
            // The last two digits are alpha: "#FF000080" leaves 0xFF0000 for the colour and
            // 128/255 for alpha.
            return Hex(digits >> 8, static_cast<float>(digits & 255) / 255);
        default:
            return {};
    }
}

bool FromJson(const boost::json::value& json, Color& color) {
    if (const auto* parts = json.if_object()) {
        // Filled apart from `color`, so that a missing or unreadable part, alpha included, does
        // not leave it half changed.
        Color read;
        const std::pair<const char*, float*> members[] = {
            {"r", &read.r}, {"g", &read.g}, {"b", &read.b}, {"a", &read.a}};
        for (const auto& [name, part] : members) {
            const auto* member = parts->if_contains(name);
            if (!member || !ReadValue(*member, *part)) return false;
        }
        color = read;
        return true;
    }
    const auto* text = json.if_string();
    const auto read = text ? Color::Read(*text) : std::nullopt;
    if (read) color = *read;
    return read.has_value();
}

boost::json::value ToJson(const Color& color) {
    return {{"r", color.r}, {"g", color.g}, {"b", color.b}, {"a", color.a}};
}

}  // namespace engine

#pragma once

#include <string>

/// Addresses of the pictures that the icons of things and creatures share. A number without a picture has none.
namespace client::IconAddresses {

inline constexpr const char* emptySlot = "Image/icon_empty.png";

/// From C, 1, to SS, 5.
inline std::string OfRarity(const std::string& beginning, int rarity) {
    constexpr const char* ranks[] = {"c", "b", "a", "s", "ss"};
    return rarity < 1 || rarity > 5 ? std::string() : beginning + ranks[rarity - 1] + ".png";
}
/// Lies over a picture of the same size.
inline std::string RarityFrame(int rarity) {
    return OfRarity("Image/comn_icon_", rarity);
}
/// Its letter alone.
inline std::string RarityBadge(int rarity) {
    return OfRarity("Image/rarity_", rarity);
}

/// The egg of an element: water, fire, wind.
inline std::string Egg(int element) {
    constexpr const char* colours[] = {"Blue", "Red", "Green"};
    if (element < 1 || element > 3) return {};
    return "Image/" + std::string(colours[element - 1]) + "_Egg.png";
}

/// The player's tags, 1 to 10. The first picture is that of no tag.
inline std::string TagBadge(int tag) {
    if (tag < 1 || tag > 10) return {};
    return std::string("TagIcon/tag_a0") + (tag < 9 ? "0" : "") + std::to_string(tag + 1) + ".png";
}

}  // namespace client::IconAddresses

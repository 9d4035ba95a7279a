#pragma once

#include <boost/json/object.hpp>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>

namespace engine {

class ComponentType;
struct ClassPart;

/// Components as generated templates use them, and the few sizes and colours that no shared widget settles.
namespace panel_looks {

using Fields = boost::json::object;

constexpr std::string_view ink = "#1F2937", soft = "#5A5F6E", accent = "#2563EB";
constexpr float cardIcon = 88, entryIcon = 76, cardPicture = 112;
constexpr glm::vec2 buttonSize{150, 64};

struct TextLook {
    float size = 22;
    bool isBold = false;
    std::string_view color = ink;
    std::string_view align = "Left";
    bool wraps = true;      ///< else it shrinks a little, and ends with "…"
    bool isFigure = false;  ///< stands whole on one line
};
Fields Words(const TextLook& look, const std::string& text = {});
/// In the lower right corner of a picture.
Fields BadgeWords();

/// Members side by side, as wide as they like.
Fields Row(float spacing, std::string_view align = "MiddleLeft");
/// Members one below the other, all as wide as the column.
Fields Column(float spacing);
Fields Grid(glm::vec2 cell, float spacing, std::string_view align = "UpperLeft");
/// A layout element that neither grows nor shrinks.
Fields Exactly(glm::vec2 size);

/// An image of that address, or a plain one where the catalog lacks it.
Fields ImageOf(const std::string& address);
/// The picture that shows until there is another one.
std::string StandIn(std::string_view name);

std::string_view ColorOf(std::string_view look);
/// Of a bold text.
float WidthOf(const std::string& text, float size);

/// Whether it shows as a small square.
bool IsIcon(const ClassPart& part);
/// The size of a part that stands in a grid of its like; 0 for one that takes a whole row.
glm::vec2 CellOf(const ClassPart& part);
/// The class itself or, where it is abstract, one that can stand for it; null when there is none.
const ComponentType* Makeable(const ComponentType& type);

}  // namespace panel_looks
}  // namespace engine

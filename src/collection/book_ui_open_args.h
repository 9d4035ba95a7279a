#pragma once

#include <memory>
#include <string>

namespace client {

class Pet;
class Treasure;

/// The pages of the collection book; None is the closed book.
enum class BestiaryType { None = 0, Beast = 1, Treasure = 2, Medal = 3, Cloth = 4 };

/// Opens the collection book at a page, perhaps with one entry of it in full. A page alone will do, too.
struct BookUIOpenArgs {
    BestiaryType Type = BestiaryType::None;
    std::shared_ptr<Pet> TargetPet = nullptr;
    std::shared_ptr<Treasure> TargetTreasure = nullptr;
    bool IsFromGachaDetail = false;  ///< then a pet that he has not met shows as well, and not where to find it
    std::string TargetFashionItemId = {};
};

}  // namespace client

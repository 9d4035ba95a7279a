/*
 * Loads the pictures of generated panels by name and keeps them, with borders from a JSON file
 * beside each picture. Egg and ColoringOf choose among six colorings.
 */
#include "engine/ui/generated/panel_art.h"

#include <map>

#include "engine/asset/assets.h"
#include "engine/asset/picture_file.h"
#include "engine/asset/sprite.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"

namespace engine {
namespace {

ProcessState<std::map<std::string, PanelArt::Picture>> read;

}  // namespace

PanelArt::Picture PanelArt::Of(const std::string& name) {
    // The entry is made empty before reading, so a picture that fails stays null and is not read
    // again.
    const auto [place, isNew] = read->try_emplace(name);
    if (!isNew) return place->second;
    const std::string file = "Panel/" + name + ".png";
    auto bytes = Assets::ReadNow(file);
    const auto notes = Assets::ReadNow(file + ".json");
    const auto texture = bytes ? ReadPicture(file, std::move(*bytes)) : nullptr;
    if (!texture) return nullptr;
    // A copy, so that the border does not change the sprite that Sprite::Of returned.
    auto sprite = std::make_shared<Sprite>(*Sprite::Of(texture));
    const auto json = notes ? ParseJson(*notes) : std::nullopt;
    glm::vec4 border{0, 0, 0, 0};  // left, bottom, right, top
    if (const auto* given = json && json->is_object() ? json->get_object().if_contains("border") : nullptr)
        ReadValue(*given, border);
    sprite->border = {border.x, border.y, border.z, border.w};
    return place->second = sprite;
}

PanelArt::Picture PanelArt::Egg(int coloring) {
    // The second step brings negatives into 0 to 5: -1 % 6 is -1, and (-1 + 6) % 6 is 5.
    return Of("egg_" + std::to_string(((coloring % 6) + 6) % 6));
}

int PanelArt::ColoringOf(std::string_view name) {
    int sum = 0;
    // As unsigned, bytes above 127 cannot make the sum negative, and a name gets the same coloring
    // wherever char is signed or not. "ab" gives (97 + 98) % 6 = 3.
    for (const char letter : name) sum += static_cast<unsigned char>(letter);
    return sum % 6;
}

}  // namespace engine

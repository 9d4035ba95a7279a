/*
 * Works out where a sprite lies in its texture, as fractions for its corners and in whole pixels
 * for Pixel. These methods need the texture to be set.
 */
#include "engine/asset/sprite.h"

namespace engine {

std::shared_ptr<const Sprite> Sprite::Of(std::shared_ptr<const Texture> texture) {
    auto sprite = std::make_shared<Sprite>();
    sprite->name = texture->Name();
    sprite->rectangle = {0, 0, float(texture->Width()), float(texture->Height())};
    // Moved last, because the lines above still read it.
    sprite->texture = std::move(texture);
    return sprite;
}

glm::vec2 Sprite::LowerLeft() const {
    // A rectangle that begins at x = 32 in a texture 128 wide gives 0.25.
    return {rectangle.x / texture->Width(), rectangle.y / texture->Height()};
}

glm::vec2 Sprite::UpperRight() const {
    return {rectangle.Right() / texture->Width(), rectangle.Top() / texture->Height()};
}

Color32 Sprite::Pixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= int(rectangle.width) || y >= int(rectangle.height)) return {};
    return texture->Pixel(int(rectangle.x) + x, int(rectangle.y) + y);
}

}  // namespace engine

#include "engine/asset/texture.h"

#include <stdexcept>

#include "engine/render/texture_pages.h"

namespace engine {

Texture::Texture(std::string name, int width, int height, std::vector<Color32> pixels)
    : name(std::move(name)), width(width), height(height), pixels(std::move(pixels)) {
    if (width < 1 || height < 1 || this->pixels.size() != size_t(width) * size_t(height))
        throw std::invalid_argument("texture " + this->name + " has other pixels than its size says");
}

Texture::Texture(std::string name, int width, int height, TargetLook look)
    : name(std::move(name)), width(std::max(width, 1)), height(std::max(height, 1)), look(look) {}

Texture::~Texture() = default;

Color32 Texture::Pixel(int x, int y) const {
    if (IsTarget() || x < 0 || y < 0 || x >= width || y >= height) return {};
    return pixels[size_t(y) * size_t(width) + size_t(x)];
}

void Texture::SetPixels(std::vector<Color32> newPixels) {
    if (newPixels.size() != pixels.size())
        throw std::invalid_argument("new pixels of texture " + name + " have another size");
    pixels = std::move(newPixels);
    TexturePages::Changed(*this);
}

}  // namespace engine

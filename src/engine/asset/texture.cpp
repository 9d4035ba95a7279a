/*
 * Holds a picture's pixels, given outright or decoded on first need. Prepare() may start decoding
 * on another thread; Pixels() takes that result or decodes on the spot. ForgetPixels() drops
 * pixels that can be decoded again, and SetPixels() replaces them for good.
 */
#include "engine/asset/texture.h"

#include <stdexcept>

#include "engine/render/texture_pages.h"

namespace engine {
namespace {

std::chrono::seconds patience{0};

}  // namespace

Texture::Texture(std::string name, int width, int height, std::vector<Color32> pixels)
    : name(std::move(name)), width(width), height(height), pixels(std::move(pixels)) {
    // The field has to be checked through this->, since the parameter of the same name hides it
    // and has already been moved from.
    if (width < 1 || height < 1 || this->pixels.size() != size_t(width) * size_t(height))
        throw std::invalid_argument("texture " + this->name + " has other pixels than its size says");
}

Texture::Texture(std::string name, int width, int height, Decode decode)
    : name(std::move(name)), width(width), height(height), decode(std::move(decode)) {}

Texture::Texture(std::string name, int width, int height, TargetLook look)
    : name(std::move(name)), width(std::max(width, 1)), height(std::max(height, 1)), isTarget(true), look(look) {}

Texture::~Texture() = default;

Color32 Texture::Pixel(int x, int y) const {
    if (IsTarget() || x < 0 || y < 0 || x >= width || y >= height) return {};
    return Pixels()[size_t(y) * size_t(width) + size_t(x)];
}

std::span<const Color32> Texture::Pixels() const {
    if (pixels.empty() && decode) pixels = decoding.valid() ? decoding.get() : decode();
    return pixels;
}

bool Texture::Prepare() const {
    constexpr int worthAThread = 200 * 200;
    // Small pictures are left to Pixels(): 199 x 200 makes 39800, below the limit of 40000, so no
    // thread is started.
    if (!pixels.empty() || !decode || width * height < worthAThread) return true;
    if (!decoding.valid()) decoding = std::async(std::launch::async, decode);
    return decoding.wait_for(patience) == std::future_status::ready;
}

void Texture::PrepareWithoutHaste() {
    patience = std::chrono::minutes(1);
}

void Texture::ForgetPixels() const {
    if (decode) pixels = {};
}

void Texture::SetPixels(std::vector<Color32> newPixels) {
    if (newPixels.size() != Pixels().size())
        throw std::invalid_argument("new pixels of texture " + name + " have another size");
    pixels = std::move(newPixels);
    // Without this, ForgetPixels() would drop the new pixels and the next read would bring back
    // the old picture.
    decode = nullptr;
    TexturePages::Changed(*this);
}

}  // namespace engine

/*
 * Copies the texture parts that a skin's attachments use onto one new texture, and returns a copy
 * of the skin that points there. PackSkin gathers the distinct pieces, Arrange lays them out, Copy
 * transfers the pixels, and the texture coordinates are rewritten last. PieceOf is called again in
 * that last step and must give the same result as before, because that is how an attachment finds
 * its piece.
 */
#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/anim/skeleton_rig.h"
#include "engine/asset/texture.h"

namespace engine {
namespace {

/// What attachments show of a texture, and where it comes to lie.
struct Piece {
    const Texture* from;
    glm::ivec2 corner, size;  // there, in pixels
    glm::ivec2 place{0, 0}, newSize{0, 0};

    // The new place and size are left out, since a piece made afresh for the comparison does not
    // have them.
    bool IsSame(const Piece& other) const { return from == other.from && corner == other.corner && size == other.size; }
};

bool HasPixels(const SkeletonAttachment* attachment) {
    // What fails this test keeps its attachment unchanged in the packed skin.
    return attachment && attachment->texture && !attachment->texture->IsTarget();
}

Piece PieceOf(const SkeletonAttachment& attachment) {
    const glm::ivec2 all(attachment.texture->Width(), attachment.texture->Height());
    const glm::vec2 whole(all);
    glm::vec2 lowest(1), highest(0);
    for (const auto uv : attachment.uvs) {
        lowest = glm::min(lowest, uv);
        highest = glm::max(highest, uv);
    }
    // Rounded outwards to whole pixels, with a little tolerance for float errors: 31.999 still
    // begins at 32, and 64.001 still ends at 64. The end lies at least one pixel past the corner,
    // so a size can be divided by.
    const auto corner = glm::clamp(glm::ivec2(glm::floor(lowest * whole + 0.01f)), glm::ivec2(0), all - 1);
    const auto end = glm::clamp(glm::ivec2(glm::ceil(highest * whole - 0.01f)), corner + 1, all);
    return {attachment.texture.get(), corner, end - corner};
}

/// The mean of the pixels that one of the smaller copy stands for, clear ones not counting for the colour.
Color32 MeanOf(const Color32* corner, glm::ivec2 block, int width) {
    uint32_t red = 0, green = 0, blue = 0, alpha = 0;
    for (int y = 0; y < block.y; ++y)
        for (const Color32 *pixel = corner + y * width, *end = pixel + block.x; pixel != end; ++pixel) {
            // Weighted by alpha, so an opaque red pixel beside a clear one gives full red at alpha
            // 128, not a darker red.
            red += pixel->r * pixel->a;
            green += pixel->g * pixel->a;
            blue += pixel->b * pixel->a;
            alpha += pixel->a;
        }
    if (alpha == 0) return {};
    // Adding half the divisor rounds to the nearest number instead of down.
    const auto part = [&](uint32_t sum) { return uint8_t((sum + alpha / 2) / alpha); };
    const auto count = uint32_t(block.x * block.y);
    return {part(red), part(green), part(blue), uint8_t((alpha + count / 2) / count)};
}

/// Draws it at its new place, smaller if need be.
void Copy(const Piece& piece, std::vector<Color32>& to, int width) {
    const auto pixels = piece.from->Pixels();
    const int fromWidth = piece.from->Width();
    std::vector<int> columns;
    // The edges of the source blocks, one more than there are new pixels: 8 pixels made into 3
    // give 0, 2, 5, 8. Pieces are not enlarged, so no block is empty.
    for (int x = 0; x <= piece.newSize.x; ++x) columns.push_back(x * piece.size.x / piece.newSize.x);
    for (int y = 0; y < piece.newSize.y; ++y) {
        const int row = y * piece.size.y / piece.newSize.y, next = (y + 1) * piece.size.y / piece.newSize.y;
        const auto* from = &pixels[size_t((piece.corner.y + row) * fromWidth + piece.corner.x)];
        auto* pixel = &to[size_t((piece.place.y + y) * width + piece.place.x)];
        if (piece.newSize == piece.size)
            std::copy_n(from, piece.size.x, pixel);
        else
            for (size_t x = 0; x + 1 < columns.size(); ++x)
                *pixel++ = MeanOf(from + columns[x], {columns[x + 1] - columns[x], next - row}, fromWidth);
    }
}

/// In rows, the highest ones first. Returns the size of the whole; its height may be more than is allowed.
glm::ivec2 Arrange(std::vector<Piece*>& pieces, float scale, int mostWidth, int gap) {
    // Starts at one pixel, so a skin without any pieces still gets a valid texture size.
    glm::ivec2 next(0, 0), whole(1, 1);
    int rowHeight = 0;
    for (auto* piece : pieces) {
        piece->newSize = glm::max(glm::ivec2(glm::floor(glm::vec2(piece->size) * scale)), glm::ivec2(1));
        // A piece wider than the limit gets a row of its own, and the returned width then tells
        // the caller that it does not fit.
        if (next.x > 0 && next.x + piece->newSize.x > mostWidth) {
            next = {0, next.y + rowHeight + gap};
            rowHeight = 0;
        }
        piece->place = next;
        whole = glm::max(whole, next + piece->newSize);
        next.x += piece->newSize.x + gap;
        rowHeight = std::max(rowHeight, piece->newSize.y);
    }
    return whole;
}

}  // namespace

PackedSkin PackSkin(const SkeletonSkin& skin, std::string name, int mostPixels, int gap) {
    std::vector<Piece> pieces;
    for (const auto& [place, attachment] : skin.attachments) {
        if (!HasPixels(attachment.get())) continue;
        const Piece piece = PieceOf(*attachment);
        if (std::ranges::none_of(pieces, [&](const Piece& known) { return known.IsSame(piece); }))
            pieces.push_back(piece);
    }
    std::vector<Piece*> byHeight;
    for (auto& piece : pieces) byHeight.push_back(&piece);
    // Similar heights share a row, which wastes less space. Pointers are sorted, so `pieces` must
    // not grow from here on.
    std::ranges::stable_sort(byHeight, std::greater(), [](const Piece* piece) { return piece->size.y; });
    float scale = 1;
    glm::ivec2 size = Arrange(byHeight, scale, mostPixels, gap);
    // Tries scales of 1, 0.9, 0.81 and so on. It gives up near a hundredth, even if the result is
    // still larger than allowed.
    while (std::max(size.x, size.y) > mostPixels && scale > 0.01f)
        size = Arrange(byHeight, scale *= 0.9f, mostPixels, gap);

    std::vector<Color32> pixels(size_t(size.x) * size_t(size.y));
    for (const auto& piece : pieces) Copy(piece, pixels, size.x);
    const auto texture = std::make_shared<const Texture>(name, size.x, size.y, std::move(pixels));

    auto packed = std::make_shared<SkeletonSkin>(skin);
    packed->name = std::move(name);
    for (auto& [place, attachment] : packed->attachments) {
        if (!HasPixels(attachment.get())) continue;
        const Piece own = PieceOf(*attachment);
        // Found without a check, because the first loop stored a piece for each attachment that
        // passes the same test.
        const Piece& piece = *std::ranges::find_if(pieces, [&](const Piece& known) { return known.IsSame(own); });
        auto moved = std::make_shared<SkeletonAttachment>(*attachment);
        const glm::vec2 whole(attachment->texture->Width(), attachment->texture->Height());
        for (auto& uv : moved->uvs) {
            // From the old texture to a share of the piece, then to the new texture: pixel 48 of a
            // piece at 32 with size 64 is 0.25, which lands on pixel 18 if the piece now lies at
            // 10 with size 32.
            const glm::vec2 part = (uv * whole - glm::vec2(piece.corner)) / glm::vec2(piece.size);
            uv = (glm::vec2(piece.place) + part * glm::vec2(piece.newSize)) / glm::vec2(size);
        }
        moved->texture = texture;
        attachment = moved;
    }
    return {packed, texture};
}

}  // namespace engine

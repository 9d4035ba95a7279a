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

    bool IsSame(const Piece& other) const { return from == other.from && corner == other.corner && size == other.size; }
};

bool HasPixels(const SkeletonAttachment* attachment) {
    return attachment && attachment->texture && !attachment->texture->IsTarget();
}

Piece PieceOf(const SkeletonAttachment& attachment) {
    const glm::vec2 whole(attachment.texture->Width(), attachment.texture->Height());
    glm::vec2 lowest(1), highest(0);
    for (const auto uv : attachment.uvs) {
        lowest = glm::min(lowest, uv);
        highest = glm::max(highest, uv);
    }
    const glm::ivec2 corner = glm::floor(lowest * whole + 0.01f), end = glm::ceil(highest * whole - 0.01f);
    return {attachment.texture.get(), corner, glm::max(end - corner, glm::ivec2(1))};
}

/// What a pixel of the smaller copy shows: the mean of those that it stands for.
Color32 PixelOf(const Piece& piece, int x, int y) {
    if (piece.newSize == piece.size) return piece.from->Pixel(piece.corner.x + x, piece.corner.y + y);
    const glm::ivec2 from = glm::ivec2(x, y) * piece.size / piece.newSize;
    const glm::ivec2 to = glm::ivec2(x + 1, y + 1) * piece.size / piece.newSize;
    Color sum;
    for (int row = from.y; row < to.y; ++row)
        for (int column = from.x; column < to.x; ++column) {
            const Color pixel = piece.from->Pixel(piece.corner.x + column, piece.corner.y + row);
            sum = sum + (pixel * pixel.a).WithAlpha(pixel.a);
        }
    const auto count = static_cast<float>((to.x - from.x) * (to.y - from.y));
    return sum.a > 0 ? (sum * (1 / sum.a)).WithAlpha(sum.a / count) : Color();
}

/// In rows, the highest ones first. Returns the size of the whole; its height may be more than is allowed.
glm::ivec2 Arrange(std::vector<Piece*>& pieces, float scale, int mostWidth, int gap) {
    glm::ivec2 next(0, 0), whole(1, 1);
    int rowHeight = 0;
    for (auto* piece : pieces) {
        piece->newSize = glm::max(glm::ivec2(glm::floor(glm::vec2(piece->size) * scale)), glm::ivec2(1));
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
    std::ranges::stable_sort(byHeight, std::greater(), [](const Piece* piece) { return piece->size.y; });
    float scale = 1;
    glm::ivec2 size = Arrange(byHeight, scale, mostPixels, gap);
    while (std::max(size.x, size.y) > mostPixels && scale > 0.01f)
        size = Arrange(byHeight, scale *= 0.9f, mostPixels, gap);

    std::vector<Color32> pixels(size_t(size.x) * size_t(size.y));
    for (const auto& piece : pieces)
        for (int y = 0; y < piece.newSize.y; ++y)
            for (int x = 0; x < piece.newSize.x; ++x)
                pixels[size_t(piece.place.y + y) * size_t(size.x) + size_t(piece.place.x + x)] = PixelOf(piece, x, y);
    const auto texture = std::make_shared<const Texture>(name, size.x, size.y, std::move(pixels));

    auto packed = std::make_shared<SkeletonSkin>(skin);
    packed->name = std::move(name);
    for (auto& [place, attachment] : packed->attachments) {
        if (!HasPixels(attachment.get())) continue;
        const Piece own = PieceOf(*attachment);
        const Piece& piece = *std::ranges::find_if(pieces, [&](const Piece& known) { return known.IsSame(own); });
        auto moved = std::make_shared<SkeletonAttachment>(*attachment);
        const glm::vec2 whole(attachment->texture->Width(), attachment->texture->Height());
        for (auto& uv : moved->uvs) {
            const glm::vec2 part = (uv * whole - glm::vec2(piece.corner)) / glm::vec2(piece.size);
            uv = (glm::vec2(piece.place) + part * glm::vec2(piece.newSize)) / glm::vec2(size);
        }
        moved->texture = texture;
        attachment = moved;
    }
    return {packed, texture};
}

}  // namespace engine

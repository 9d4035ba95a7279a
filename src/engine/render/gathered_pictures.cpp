#include "engine/render/gathered_pictures.h"

#include <algorithm>

#include "engine/render/gl_program.h"
#include "engine/render/texture_pages.h"

namespace engine {
namespace {

bool IsClipped(const DrawVertex& corner) {
    const auto& [left, bottom, right, top] = corner.clip;
    return left != INT16_MIN || bottom != INT16_MIN || right != INT16_MAX || top != INT16_MAX;
}

}  // namespace

bool GatheredPictures::IsFor(const DrawList& list) {
    constexpr size_t mostCorners = 4000;  // what is larger stays on the card
    const auto hasMaterial = [](const DrawBatch& batch) { return batch.material != nullptr; };
    return list.Vertices().size() <= mostCorners && std::ranges::none_of(list.Batches(), hasMaterial) &&
           std::ranges::none_of(list.Vertices(), IsClipped);
}

bool GatheredPictures::HasRoomFor(const DrawList& list) const {
    const auto isNew = [&](const DrawBatch& batch) {
        return batch.page && std::ranges::find(pages, batch.page) == pages.end();
    };
    return int(pages.size()) + std::ranges::count_if(list.Batches(), isNew) <= pageUnits;
}

int GatheredPictures::PlaceOf(const std::shared_ptr<const TexturePage>& page) {
    const auto known = std::ranges::find(pages, page);
    const auto place = int(known - pages.begin());
    if (known == pages.end()) pages.push_back(page);
    return place;
}

void GatheredPictures::Add(const DrawList& list, const glm::mat4& toClip) {
    const auto first = uint32_t(corners.size());
    for (const DrawVertex& corner : list.Vertices())
        corners.push_back({toClip * glm::vec4(corner.position, 0, 1),
                           corner.uv,
                           corner.color,
                           {INT16_MIN, INT16_MIN, INT16_MAX, INT16_MAX},
                           corner.source});
    for (const DrawBatch& batch : list.Batches()) {
        const int32_t source = batch.page ? firstPageSource + PlaceOf(batch.page) : DrawVertex::Picture;
        for (const uint32_t index : list.Indices().subspan(batch.firstIndex, batch.indexCount)) {
            auto& corner = corners[first + index];
            if (corner.source == DrawVertex::Picture) corner.source = source;
            indices.push_back(first + index);
        }
    }
}

size_t GatheredPictures::PutOnCard() {
    card.Fill(std::as_bytes(std::span(corners)), indices);
    VertexLayout layout(sizeof(Corner));
    layout.Add(4, GL_FLOAT, offsetof(Corner, position));
    layout.Add(2, GL_FLOAT, offsetof(Corner, uv));
    layout.Add(4, GL_UNSIGNED_BYTE, offsetof(Corner, color), true);
    layout.Add(4, GL_SHORT, offsetof(Corner, clip));
    layout.AddWhole(offsetof(Corner, source));
    for (size_t i = 0; i < pages.size(); ++i) {
        glActiveTexture(GLenum(GL_TEXTURE0 + firstPageUnit + int(i)));
        glBindTexture(GL_TEXTURE_2D, OnCard(const_cast<TexturePage&>(*pages[i])).texture);
    }
    const size_t count = indices.size();
    corners.clear();
    indices.clear();
    pages.clear();
    return count;
}

}  // namespace engine

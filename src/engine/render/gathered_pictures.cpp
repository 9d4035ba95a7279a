/*
 * Merges small draw lists into one mesh: Add moves their corners straight into the card's space,
 * so that lists with different matrices can share a draw call, and PutOnCard uploads them and
 * starts over. IsFor has to be asked first, since Add carries over neither clips nor materials.
 */
#include "engine/render/gathered_pictures.h"

#include <algorithm>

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

void GatheredPictures::Add(const DrawList& list, const glm::mat4& toClip) {
    // A list's indices count from its own first corner, so they are shifted by the corners
    // gathered before.
    const auto first = uint32_t(corners.size());
    for (const DrawVertex& corner : list.Vertices())
        corners.push_back({toClip * glm::vec4(corner.position, 0, 1),
                           corner.uv,
                           corner.color,
                           {INT16_MIN, INT16_MIN, INT16_MAX, INT16_MAX},
                           corner.source});
    for (const DrawBatch& batch : list.Batches()) {
        if (batch.indexCount == 0) continue;
        // A run without a page takes the first that comes; only two different pages part.
        if (runs.empty() || (batch.page && runs.back().page && batch.page != runs.back().page))
            runs.push_back({.firstIndex = indices.size()});
        if (batch.page) runs.back().page = batch.page;
        runs.back().indexCount += batch.indexCount;
        for (const uint32_t index : list.Indices().subspan(batch.firstIndex, batch.indexCount))
            indices.push_back(first + index);
    }
}

std::vector<GatheredPictures::Run> GatheredPictures::PutOnCard() {
    if (runs.empty()) return {};
    card.Fill(std::as_bytes(std::span(corners)), indices);
    // Has to follow Fill, which binds the array and the buffer that the layout is written for.
    VertexLayout::AddPicture<Corner>();
    corners.clear();
    indices.clear();
    return std::exchange(runs, {});
}

}  // namespace engine

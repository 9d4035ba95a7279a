/*
 * Gives each texture a place when it is first asked for: small ones go onto the first shared page
 * with room, large ones and targets onto a page of their own. The texture holds its place and the
 * place its page, while shared pages refer to their places only weakly, so a place that is gone
 * simply stops counting as area in use. Tidy works from that count.
 */
#include "engine/render/texture_pages.h"

#include "engine/asset/texture.h"
#include "engine/base/process_state.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace engine {
namespace {

int64_t Area(const TexturePlace& place) {
    return int64_t{place.width} * place.height;
}

struct SharedPage {
    std::shared_ptr<TexturePage> page = std::make_shared<TexturePage>();
    std::vector<std::weak_ptr<TexturePlace>> places;
    // One node for each pixel of the page's width: with fewer, stb_rect_pack may run out of them
    // or has to round widths up.
    std::vector<stbrp_node> nodes = std::vector<stbrp_node>(TexturePages::pageSize);
    stbrp_context packer{};
    int64_t packedArea = 0;

    SharedPage() {
        page->width = page->height = TexturePages::pageSize;
        page->isShared = true;
        stbrp_init_target(&packer, page->width, page->height, nodes.data(), int(nodes.size()));
    }

    // On failure the place stays as it was, so the next page can be tried. A texture of 100 by 50
    // asks for 102 by 52; if that room begins at (0, 0), the place begins at (1, 1).
    bool Pack(const std::shared_ptr<TexturePlace>& place) {
        constexpr int edge = TexturePages::edge;
        stbrp_rect room{};
        room.w = place->width + 2 * edge;
        room.h = place->height + 2 * edge;
        if (!stbrp_pack_rects(&packer, &room, 1)) return false;
        place->page = page;
        place->x = room.x + edge;
        place->y = room.y + edge;
        places.push_back(place);
        // Never shrinks, as the packer takes no room back; what exceeds AreaInUse is lost until
        // the page goes.
        packedArea += Area(*place);
        return true;
    }

    int64_t AreaInUse() const {
        int64_t area = 0;
        for (const auto& held : places)
            if (const auto place = held.lock()) area += Area(*place);
        return area;
    }
};

struct State {
    std::vector<std::unique_ptr<SharedPage>> pages;  // the packer points into its page, which must not move
    int revision = 0, changes = 0;

    void NoteChange(const std::shared_ptr<TexturePlace>& place) {
        place->page->changes.push_back(place);
        ++changes;
    }
};
ProcessState<State> state;

void PackShared(const std::shared_ptr<TexturePlace>& place) {
    for (auto& page : state->pages)
        if (page->Pack(place)) return;
    state->pages.push_back(std::make_unique<SharedPage>());
    // This fits: the largest shared texture needs 1022 + 2 = 1024 pixels each way, half the side
    // of the empty page.
    state->pages.back()->Pack(place);
}

}  // namespace

const TexturePlace& TexturePages::PlaceOf(const Texture& texture) {
    if (!texture.place) {
        texture.place = std::make_shared<TexturePlace>();
        TexturePlace& place = *texture.place;
        place.texture = &texture;
        place.width = texture.Width();
        place.height = texture.Height();
        texture.Prepare();
        if (!texture.IsTarget() && std::max(place.width, place.height) <= largestShared) {
            PackShared(texture.place);
        } else {
            place.page = std::make_shared<TexturePage>();
            place.page->width = place.width;
            place.page->height = place.height;
        }
        state->NoteChange(texture.place);
    }
    return *texture.place;
}

void TexturePages::Changed(const Texture& texture) {
    if (texture.place) state->NoteChange(texture.place);
}

bool TexturePages::IsReady(const Texture& texture) {
    return texture.place || texture.Prepare();
}

void TexturePages::Tidy() {
    constexpr size_t many = 3;
    auto& pages = state->pages;
    if (pages.size() < 2) return;
    std::erase_if(pages, [](const auto& page) { return page->AreaInUse() == 0; });
    if (pages.size() <= many) return;
    const auto wasted = [](const auto& page) { return page->packedArea - page->AreaInUse(); };
    const auto worst = std::ranges::max_element(pages, {}, wasted);
    // Of 1000 packed pixels with 600 in use, 400 are wasted, and 800 < 1000 keeps the page; with
    // 500 in use it is emptied.
    if (wasted(*worst) * 2 < (*worst)->packedArea) return;
    // A texture without a place gets a new one at its next PlaceOf. The locked pointer keeps the
    // old place alive while its texture lets go of it.
    for (const auto& held : (*worst)->places)
        if (const auto place = held.lock()) place->texture->place.reset();
    pages.erase(worst);
    ++state->revision;
}

int TexturePages::Revision() {
    return state->revision;
}

int TexturePages::Changes() {
    return state->changes;
}

int TexturePages::SharedPages() {
    return int(state->pages.size());
}

}  // namespace engine

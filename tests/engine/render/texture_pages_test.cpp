/*
 * Fills shared texture pages with large textures, then drops some and checks that pages are given
 * up without moving the rest more than needed. A list is filled before each tidying, since its
 * drawing shows which textures are in use, and is asked afterwards whether it went stale.
 */
#include "engine/render/texture_pages.h"

#include "engine/asset/sprite.h"
#include "engine/render/draw_list.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

struct TexturePagesTest : EngineTest {};

TEST_F(TexturePagesTest, FullPagesOverflowAndUnusedOnesAreGivenUp) {
    constexpr int perPage = 4;
    std::vector<std::shared_ptr<Texture>> textures;
    DrawList list;
    const auto draw = [&] {
        list.Begin();
        for (const auto& texture : textures) list.Picture(*Sprite::Of(texture), {0, 0, 9, 9}, Color::white);
    };
    // Four textures of 1000 by 1000 fill a page, so 24 of them need six.
    for (int i = 0; i < 6 * perPage; ++i)
        textures.push_back(std::make_shared<Texture>("plain", 1000, 1000, std::vector<Color32>(1000 * 1000)));
    draw();
    EXPECT_EQ(TexturePages::SharedPages(), 6);
    TexturePages::Tidy();
    EXPECT_FALSE(list.IsStale());

    textures.resize(5 * perPage);
    draw();
    TexturePages::Tidy();
    EXPECT_EQ(TexturePages::SharedPages(), 5);
    EXPECT_FALSE(list.IsStale()) << "the others stay where they are";

    // Brings textures 0, 4, 8, 12 and 16 to the front, the first of each page.
    for (size_t page = 0; page < 5; ++page) std::swap(textures[page], textures[page * perPage]);
    textures.resize(5);  // one on each page
    int moves = 0;
    for (int frame = 0; frame < 10; ++frame) {
        draw();
        TexturePages::Tidy();
        // Adds at most one a frame, so three moves in ten frames mean that the pages come to rest.
        moves += list.IsStale();
    }
    EXPECT_EQ(TexturePages::SharedPages(), 3);
    EXPECT_EQ(moves, 3);
}

}  // namespace
}  // namespace engine

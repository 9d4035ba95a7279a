#include "engine/render/texture_pages.h"

#include "engine/asset/sprite.h"
#include "engine/render/draw_list.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

struct TexturePagesTest : EngineTest {};

TEST_F(TexturePagesTest, FullPagesOverflowAndUnusedOnesAreGivenUp) {
    std::vector<std::shared_ptr<Texture>> textures;
    DrawList list;
    list.Begin();
    for (int i = 0; i < 9; ++i) {
        textures.push_back(std::make_shared<Texture>("plain", 1000, 1000, std::vector<Color32>(1000 * 1000)));
        list.Picture(*Sprite::Of(textures.back()), {0, 0, 9, 9}, Color::white);
    }
    EXPECT_EQ(TexturePages::SharedPages(), 3);
    TexturePages::Tidy();
    EXPECT_FALSE(list.IsStale());

    textures.resize(1);
    list.Begin();
    TexturePages::Tidy();
    EXPECT_TRUE(list.IsStale());
    list.Begin();
    list.Picture(*Sprite::Of(textures.back()), {0, 0, 9, 9}, Color::white);
    EXPECT_EQ(TexturePages::SharedPages(), 1);
    TexturePages::Tidy();
    EXPECT_FALSE(list.IsStale());
}

}  // namespace
}  // namespace engine

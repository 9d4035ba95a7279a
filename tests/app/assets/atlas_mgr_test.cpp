#include "app/assets/atlas_mgr.h"

#include "app/assets/ui_extensions.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

using testing::IsEmpty;

TEST(AtlasMgr, EachKindHasItsFolder) {
    const std::pair<eAtlasType, std::string> paths[] = {
        {eAtlasType::SkillIcon, "SkillIcon/a.png"},
        {eAtlasType::SkillFrame, "a.png"},
        {eAtlasType::Item, "ItemIcon/a.png"},
        {eAtlasType::Mob, "BeastIcon/a.png"},
        {eAtlasType::Medal, "MedalIcon/a.png"},
        {eAtlasType::GuildFrame, "GuildIconFrame/a.png"},
        {eAtlasType::FightIslandBuff, "FightIsland/Icon_Buff/a.png"},
        {eAtlasType::Emoji, "Assets/ArtSources/Common/Emoji/EMOJI.png[emoji_a]"},
    };
    for (const auto& [type, path] : paths) EXPECT_EQ(AtlasMgr::GetSpritePath(type, "a"), path);
    EXPECT_EQ(AtlasMgr::GetSpritePath(eAtlasType::Emoji, "emoji_a"), paths[7].second);
}

class AtlasPicturesTest : public EngineTest {
 protected:
    AtlasPicturesTest() {
        for (const char* name : {"a", "b"}) catalog.files["ItemIcon/" + std::string(name) + ".png"] = onePixel;
    }
    TestCatalog& catalog = TestCatalog::Install();
    Image& icon = SceneObject::Make("icon", &TestCanvas()).Add<Image>();
    AtlasMgr& manager = SceneObject::Make("manager").Add<AtlasMgr>();
};

TEST_F(AtlasPicturesTest, TheNewestPictureShowsOnceItIsThere) {
    catalog.Hold("ItemIcon/a.png");
    AtlasMgr::GetSprite(eAtlasType::Item, "a", &icon);
    AtlasMgr::GetSprite(eAtlasType::Item, "b", &icon);
    EXPECT_FALSE(icon.Object().IsActive());
    EXPECT_TRUE(StepUntil([&] { return icon.Object().IsActive(); }));
    catalog.Finish("ItemIcon/a.png");
    EXPECT_TRUE(StepUntil([] {
        return Assets::Held() == std::vector<std::string>{"Sprite ItemIcon/b.png x1", "Texture ItemIcon/b.png x1"};
    }));
    EXPECT_EQ(icon.SpriteName(), "b");
    AtlasMgr::GetSprite(eAtlasType::Item, "b", &icon);
    EXPECT_TRUE(icon.Object().IsActive());  // it shows already
    manager.ClearData();
    EXPECT_FALSE(icon.GetSprite());
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(AtlasPicturesTest, APictureMayFadeIn) {
    AtlasMgr::GetSpritePro(eAtlasType::Item, "a", &icon, 1);
    Step();
    EXPECT_EQ(icon.Alpha(), 0);
    for (int i = 0; i < 10; ++i) Step(0.05);
    EXPECT_GT(icon.Alpha(), 0.1f);
    EXPECT_LT(icon.Alpha(), 0.9f);
    for (int i = 0; i < 12; ++i) Step(0.05);
    EXPECT_EQ(icon.Alpha(), 1);
}

TEST_F(AtlasPicturesTest, ImagesOwnWhatIsLoadedIntoThemByAddress) {
    UIExtensions::LoadSpriteAsync(&icon, "ItemIcon/a").Forget();
    Step();
    EXPECT_TRUE(icon.IsSwitchedOn());
    UIExtensions::ReplaceSpriteAsync(&icon, "0").Forget();
    EXPECT_FALSE(icon.IsSwitchedOn());
    EXPECT_THAT(Assets::Held(), IsEmpty());
    UIExtensions::LoadSpriteAsync(&icon, "ItemIcon/b").Forget();
    Step();
    icon.Object().Destroy();
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

}  // namespace
}  // namespace client

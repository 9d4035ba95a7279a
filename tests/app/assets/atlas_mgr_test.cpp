/*
 * Checks the path AtlasMgr builds for each kind of picture, and which picture an Image ends up
 * with when several loads overlap. The test catalog can hold a file back, which lets a test choose
 * the order in which loads finish.
 */
#include "app/assets/atlas_mgr.h"

#include "app/assets/ui_extensions.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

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
    // A name that already has the emoji_ prefix gives the same path as the bare one.
    EXPECT_EQ(AtlasMgr::GetSpritePath(eAtlasType::Emoji, "emoji_a"), paths[7].second);
}

TEST_F(EngineTest, WhoeverAsksLastForAPictureGetsIt) {
    auto& catalog = TestCatalog::Install();
    for (const char* name : {"a", "b"}) catalog.files["ItemIcon/" + std::string(name) + ".png"] = onePixel;
    auto& icon = SceneObject::Make("icon", &TestCanvas()).Add<Image>();
    const auto loaded = [&] { return StepUntil([&] { return icon.GetSprite() != nullptr; }); };
    // Keeps a unfinished while b is asked for after it, so the older requests are the ones that
    // come in late.
    catalog.Hold("ItemIcon/a.png");
    icon.Show("ItemIcon/a.png");
    AtlasMgr::GetSprite(eAtlasType::Item, "a", &icon);
    UIExtensions::LoadSpriteAsync(&icon, "ItemIcon/b.png").Forget();
    EXPECT_TRUE(loaded());
    catalog.Finish("ItemIcon/a.png");
    // One sprite and one texture of b remain, so both late loads of a have given back what they
    // held.
    EXPECT_TRUE(StepUntil([] {
        return Assets::Held() == std::vector<std::string>{"Sprite ItemIcon/b.png x1", "Texture ItemIcon/b.png x1"};
    }));
    EXPECT_EQ(icon.SpriteName(), "b");

    icon.Object().SetActive(false);
    // Asking for a picture also switches a hidden icon back on.
    AtlasMgr::GetSprite(eAtlasType::Item, "a", &icon);
    EXPECT_TRUE(loaded());
    EXPECT_TRUE(icon.Object().IsActive());
    SceneObject::Make("manager").Add<AtlasMgr>().ClearData();
    EXPECT_EQ(icon.SpriteName(), "a") << "the manager holds sheets only";
    // The name "0" stands for no picture: the sprite is gone at once, without a step.
    UIExtensions::LoadSpriteAsync(&icon, "0").Forget();
    EXPECT_FALSE(icon.GetSprite());
    EXPECT_TRUE(StepUntil([] { return Assets::Held().empty(); }));
}

}  // namespace
}  // namespace client

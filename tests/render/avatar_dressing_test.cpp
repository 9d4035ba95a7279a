/*
 * Dresses a small skeleton with a hair part and tells from the widths of the drawn pictures what
 * shows. The body's own hair and fringe are 1 wide; the long hair is 9 wide and has no fringe. An
 * AvatarBase finds its table row in ParsingAvatarData, then loads its skeleton in
 * UpdateSpineAvatar and changes the shared look, which the pose takes over with SetSkin and
 * ResetSlots. Clearing works on the look or directly on the pose.
 */
#include "data/tables/game_data_manager.h"
#include "data/tables/rows/avatar_data.h"
#include "data/tables/rows/avatar_define_data.h"
#include "data/tables/rows/avatar_hair_data.h"
#include "data/tables/rows/avatar_hat_data.h"
#include "engine/anim/skeleton.h"
#include "render/character.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

/// A body with short hair and a fringe, and long hair without one.
struct AvatarDressingTest : EngineTest {
    AvatarDressingTest() {
        Tables().Initialize();
        // Names the places that a hair part fills. The fringe is among them, so hair that brings
        // none must take away the body's.
        Table<avatar_define_data>().Alter({2, {"hair", "fringe"}});
        Table<avatar_hair_data>().Alter({.hair_id = "long", .spine_nid = "LongHair", .skins = "default"});
        catalog.files["Art.png"] = onePixel;
        catalog.files["Art.png.json"] = R"({"sprites": {"dot": {}}})";
        // Ends inside the open default skin; each of the two files adds its own attachments and
        // the closing braces.
        const std::string both = R"({"pictures": "Art.png", "bones": [{"name": "head"}], "slots": [
            {"name": "fringe", "bone": "head", "attachment": "fringe"},
            {"name": "hair", "bone": "head", "attachment": "hair"}], "skins": {"default": {)";
        catalog.files["Body.json"] =
            both + R"("hair": {"hair": {"picture": "dot"}}, "fringe": {"fringe": {"picture": "dot"}}}}})";
        catalog.files["SkeletonData/LongHair.json"] =
            both + R"("hair": {"hair": {"picture": "dot", "scale": [9, 9]}}}}})";
        const auto loading = Assets::Load<SkeletonData>("Body");
        StepUntil([&] { return loading.IsDone(); });
        body = loading.Result();
        pose.emplace(body);
        // The look starts out with the body's own drawings, so what no part replaces goes on
        // showing.
        look->Add(*body->Skin("default"));
        EXPECT_TRUE(hair->ParsingAvatarData("long"));
    }

    void Dress() {
        const auto dressing = hair->UpdateSpineAvatar(body, look);
        // A failed ASSERT leaves Dress but not the test that called it.
        ASSERT_TRUE(StepUntil([&] { return dressing.IsDone(); }));
        pose->SetSkin(look);
        pose->ResetSlots();
    }

    /// The widths of what shows, from back to front.
    std::vector<float> Shown() const {
        std::vector<float> widths;
        for (const auto& part : pose->Picture()) widths.push_back(part.corners[1].x - part.corners[0].x);
        return widths;
    }

    TestCatalog& catalog = TestCatalog::Install();
    std::shared_ptr<const SkeletonData> body;
    std::optional<SkeletonPose> pose;
    std::shared_ptr<SkeletonSkin> look = std::make_shared<SkeletonSkin>();
    std::shared_ptr<AvatarBase> hair = std::make_shared<AvatarBase>(AvatarType::Hair);
};

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(AvatarDressingTest, APartFillsAllItsPlacesOrLeavesThemBare) {
    EXPECT_THAT(Shown(), ElementsAre(1, 1));
    const auto held = Assets::Held();
    Dress();
    EXPECT_THAT(Shown(), ElementsAre(9));
    EXPECT_EQ(Assets::Held(), held) << "the drawings are given back";
}

TEST_F(AvatarDressingTest, HairUnderAHatStaysHiddenUntilItIsFoundAnew) {
    // The hiding is kept in the part itself, so dressing anew does not undo it; parsing the row
    // again does.
    hair->ClearHairPart(*body, *look, {"hair"});
    Dress();
    EXPECT_THAT(Shown(), IsEmpty());
    hair->ParsingAvatarData("long");
    Dress();
    EXPECT_THAT(Shown(), ElementsAre(9));
    hair->ClearSpineAvatar(*body, *look);
    pose->SetSkin(look);
    EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(AvatarDressingTest, AHoodHidesTheHairThatBelongsToTheBody) {
    Table<avatar_define_data>().Alter({1, {"hat"}});
    Table<avatar_hat_data>().Alter({.hat_id = "hood", .hide_hair = 1, .hide_hair_slot = "hair,fringe"});
    Table<avatar_data>().Alter({.id = "hood0", .aid = "hood", .skel_aid = "hood"});
    const auto character = std::make_shared<Character>();
    character->parts[0]->gid = "hood";
    // Qualified because the fixture's own Dress hides the free function.
    const auto dressing = client::Dress(character, body, 64);
    ASSERT_TRUE(StepUntil([&] { return dressing.IsDone(); }));
    pose->SetSkin(dressing.Result().skin);
    pose->ResetSlots();
    EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(AvatarDressingTest, WhatWasLoadedGoesOnAndOffTheSkeleton) {
    Dress();
    hair->ClearSpineAvatar(*pose);
    EXPECT_THAT(Shown(), IsEmpty());
    // Puts back what Dress loaded earlier, without waiting for a new load. A part that has loaded
    // nothing logs a line instead, as the hat below does.
    hair->SetAttachment(*pose);
    EXPECT_THAT(Shown(), ElementsAre(9));
    const LogRecorder log;
    AvatarBase(AvatarType::Hat).SetAttachment(*pose);
    EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr("SetAttachment")));
}

TEST_F(AvatarDressingTest, MissingDrawingsChangeNothing) {
    // Erased before the first load. The dressing must still finish, or the wait in Dress would
    // fail, and the look keeps the body's drawings.
    catalog.files.erase("SkeletonData/LongHair.json");
    const LogRecorder log;
    Dress();
    EXPECT_THAT(Shown(), ElementsAre(1, 1));
    EXPECT_THAT(log.lines.back(), testing::HasSubstr(" SkeletonData/LongHair UpdateSpineAvatar Failed !!!"));
}

}  // namespace
}  // namespace client

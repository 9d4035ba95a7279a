/*
 * Loads a real fight scene with one fighter and checks that the camera moves in on a member of the
 * field and returns when it is reset.
 */
#include "game/fight/fight_area.h"

#include "engine/asset/scene_loader.h"
#include "game/fight/fighter.h"
#include "render/spine_md.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

TEST_F(PlayerStateTest, ClosesInOnWhoActsAndDrawsBack) {
    Assets::GetCatalog().RewritePaths([](const std::string& address) { return "catalog/" + address; });
    const auto load = LoadScene("Fight001", SceneLoad::InPlace);
    ASSERT_TRUE(StepUntil([&] { return load.IsDone(); }));
    auto& field = *IFightField::Current();
    const auto fighter = std::make_shared<Fighter>(std::make_shared<FighterData>("MO00001", 6, 1), 1);
    const auto model = fighter->LoadModel(&field.Fighters(), {});
    ASSERT_TRUE(StepUntil([&] { return model.IsDone() && fighter->model; }));
    fighter->model->GetTransform().SetPosition(field.GetPosition(6));
    const auto& camera = *Camera::Main();

    Pass(6);
    // The size at rest is the measure for what follows: smaller means closer, and the reset has to
    // bring back this size as well as x = 0.
    const float whole = camera.size;
    EXPECT_NEAR(camera.GetTransform().Position().x, 0, 0.01);

    field.ClearMembers();
    field.AddMember(*fighter);
    Pass(6);
    EXPECT_LT(camera.size, whole);
    EXPECT_GT(camera.GetTransform().Position().x, 1);

    field.ResetCameraPosition();
    Pass(6);
    EXPECT_NEAR(camera.size, whole, 0.01);
    EXPECT_NEAR(camera.GetTransform().Position().x, 0, 0.01);

    // Places count from 1, so place 0 becomes index -1; it is logged as an error and answered with
    // the origin instead of reading outside the list.
    EXPECT_EQ(field.GetPosition(0), glm::vec3(0));
    EXPECT_THAT(log.errors, testing::Contains("Invalid index: -1"));
}

}  // namespace
}  // namespace client

/*
 * Checks that a building fades while it is in the camera's way and becomes solid again afterwards.
 * Build puts a red house 10 units before the camera, which stands at the origin, and returns the
 * very material that the house wears, so the tests see the fading on it. One test sets it off with
 * a finger, the other with the player's position in Const.
 */
#include "world/camera/camera_ray_cast_transparent.h"

#include "app/const.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

struct SeeThroughTest : EngineTest {
    static std::shared_ptr<Material> Build(SceneObject& house) {
        house.SetLayer("building");
        house.GetTransform().SetPosition({0, 0, 10});
        house.Add<BoxCollider>();
        auto material = Material::Make("World/Lit");
        material->SetColor("_Color", Color{1, 0, 0, 1});
        house.Add<MeshRenderer>().materials = {material};
        return material;
    }
};

TEST_F(SeeThroughTest, AHouseBeforeTheCameraFadesWhileThePlayerWalksAndGetsItsColorBack) {
    auto& camera = SceneObject::Make("Main Camera").Add<Camera>().GetTransform();
    SceneObject::Make("see").Add<CameraRayCastTransparent>();
    // A copy, because the fading works on the shared material itself and the first color would
    // otherwise be lost for the comparison.
    const auto paint = Build(SceneObject::Make("house")), before = std::make_shared<Material>(*paint);
    Step();
    EXPECT_FALSE(paint->IsSeeThrough()) << "nobody walks";
    Finger finger;
    finger.Down({100, 100});
    EXPECT_TRUE(paint->IsSeeThrough());
    finger.Up({100, 100});
    Step();
    EXPECT_TRUE(paint->IsSeeThrough()) << "it is still in the way";
    // Five units aside, the house no longer stands before the camera.
    camera.SetPosition({5, 0, 0});
    Step();
    EXPECT_FALSE(paint->IsSeeThrough());
    EXPECT_EQ(paint->GetColor("_Color"), before->GetColor("_Color"));
}

TEST_F(SeeThroughTest, AHouseThatHidesThePlayerFadesAlsoWhileHeStands) {
    SceneObject::Make("Main Camera").Add<Camera>();
    SceneObject::Make("see").Add<CameraRayCastTransparent>();
    const auto paint = Build(SceneObject::Make("house"));
    Const::Get().playerPos = {0, 0, 5};
    Step();
    EXPECT_FALSE(paint->IsSeeThrough()) << "he stands before it";
    // From z 5 to z 20 the player changes from the near side of the house at z 10 to the far side,
    // so it now covers him.
    Const::Get().playerPos = {0, 0, 20};
    Step();
    EXPECT_TRUE(paint->IsSeeThrough());
    // The line to the player now starts within the house's collider, and that still has to count
    // as hidden.
    Camera::Main()->GetTransform().SetPosition({0, 0, 10});
    Step();
    EXPECT_TRUE(paint->IsSeeThrough()) << "the camera is in it";
}

}  // namespace
}  // namespace client

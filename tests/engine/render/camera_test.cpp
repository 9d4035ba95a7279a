/*
 * Checks what cameras hand over for drawing, without drawing it. Camera::AddViews fills a
 * ScreenPicture with views, and the tests compare the canvases, solids and light in them. It is
 * called right after a change, with no step between, so the views must reflect the scene as it is
 * at that moment. Notices about coming into view and leaving it are checked after a step instead.
 */
#include "engine/render/camera.h"

#include "engine/asset/texture.h"
#include "engine/render/draw_list.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/sorting_group.h"
#include "engine/render/subject.h"
#include "engine/render/surroundings.h"
#include "engine/render/view.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

// A unit square that takes part in views while it is enabled. Its list is filled once and keeps
// its address, so comparing addresses tells which board stands where in a view.
class Board : public Component, public Subject {
    DESCRIBE(Board, Component)

 public:
    Board() {
        list.Begin(100);
        list.Fill({-0.5f, -0.5f, 1, 1}, Color::white);
    }
    const DrawList* PictureFrom(const Viewpoint&) override { return &list; }
    glm::mat4 PictureToWorld() const override { return GetTransform().ToWorld(); }
    DrawList list;
    bool isSeen = false;

 private:
    void Enabled() override { EnterView(*this); }
    void Disabled() override { LeaveView(*this); }
    void BecameVisible() override { isSeen = true; }
    void BecameInvisible() override { isSeen = false; }
};
REGISTER(Board)

struct CameraTest : EngineTest {
    Camera& camera = SceneObject::Make("Main Camera").Add<Camera>();

    static Board& MakeBoard(glm::vec3 place) {
        auto& board = SceneObject::Make("Board").Add<Board>();
        board.GetTransform().SetPosition(place);
        return board;
    }
    // Keeps the order of the canvases, which is the order that the tests compare.
    static std::vector<const DrawList*> Lists(const View& view) {
        std::vector<const DrawList*> lists;
        for (const auto& canvas : view.canvases) lists.push_back(canvas.list);
        return lists;
    }
};

TEST_F(CameraTest, ProjectionsAreRightAtOnceAfterAMoveOfItsParent) {
    EXPECT_EQ(Camera::Main(), &camera);
    auto& rig = SceneObject::Make("Rig");
    camera.Object().SetParent(&rig);
    rig.GetTransform().SetPosition({100, 0, 0});
    // The camera has moved along with its parent, so a point straight ahead lands in the middle of
    // the screen, and z carries its distance of 7. No step comes before this.
    EXPECT_LT(glm::distance(camera.ToScreen({100, 0, 7}), {640, 360, 7}), 1e-3f);
    camera.Object().DestroyNow();
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(CameraTest, ShowsItsLayersInOrderAndItsOverlaysAfterwards) {
    auto& far = MakeBoard({0, 0, 20});
    auto& near = MakeBoard({0, 0, 10});
    auto& front = MakeBoard({0, 0, 30});
    // The order outranks distance: this board is the farthest and would otherwise come first.
    front.sortingOrder = 1;
    auto& badge = MakeBoard({0, 0, 10});
    badge.Object().SetLayer("UI");
    // Stands behind the camera and must not appear in any list.
    MakeBoard({0, 0, -10});
    auto& overlay = SceneObject::Make("UI Camera").Add<Camera>();
    overlay.isOverlay = true;
    overlay.layers = MaskOf({"UI"});
    // Without this the badge would show up in the camera's own view as well.
    camera.layers = LayerMask{~overlay.layers.bits};

    ScreenPicture alone;
    Camera::AddViews(alone);
    EXPECT_EQ(alone.views.size(), 1u) << "an overlay shows only on top of its camera";
    camera.overlays = {&overlay};
    ScreenPicture picture;
    Camera::AddViews(picture);
    ASSERT_EQ(picture.views.size(), 2u);
    EXPECT_THAT(Lists(picture.views[0]), testing::ElementsAre(&far.list, &near.list, &front.list));
    EXPECT_THAT(Lists(picture.views[1]), testing::ElementsAre(&badge.list));
    // A background here would cover the view beneath the overlay.
    EXPECT_FALSE(picture.views[1].background);
}

TEST_F(CameraTest, NothingComesBetweenWhatStandsInOneSortingGroup) {
    struct Rider {
        SortingGroup& group = SceneObject::Make("Rider").Add<SortingGroup>();
        Board *mount, *person, *aura;
        explicit Rider(float distance) {
            // Loops over the addresses of the three pointers, because they are filled in here.
            for (auto* board : {&mount, &person, &aura}) {
                *board = &MakeBoard({0, 0, distance});
                (*board)->Object().SetParent(&group.Object());
            }
            // On its own this order would put the mount last. The group added to the same object
            // has -1, and that must win, so the mount comes before the person at 0 and the aura at
            // 1.
            mount->sortingOrder = 2;
            mount->Object().Add<SortingGroup>().sortingOrder = -1;
            aura->sortingOrder = 1;
        }
        std::vector<const DrawList*> Lists() const { return {&mount->list, &person->list, &aura->list}; }
    };
    const Rider near(10), far(20);
    // The boards were placed before their group moved, so they end up at twice the distance, 20
    // and 40. The order of the two riders stays the same.
    near.group.GetTransform().SetPosition({0, 0, 10});
    far.group.GetTransform().SetPosition({0, 0, 20});
    const auto shown = [] {
        ScreenPicture picture;
        Camera::AddViews(picture);
        return Lists(picture.views.at(0));
    };
    // The farther rider comes first as a whole, then the nearer one, with no mixing of their
    // boards.
    auto expected = far.Lists();
    std::ranges::copy(near.Lists(), std::back_inserter(expected));
    EXPECT_EQ(shown(), expected);
    near.group.sortingOrder = -1;
    // The list holds three boards of each rider, so rotating by three swaps the riders and keeps
    // the order within them.
    std::ranges::rotate(expected, expected.begin() + 3);
    EXPECT_EQ(shown(), expected);
}

TEST_F(CameraTest, ShowsMeshesThatAreInViewInTheLightOfTheWorld) {
    const auto mesh = std::make_shared<Mesh>();
    // The corners give the mesh an extent to be tested against the view. The parts have no
    // indices, as nothing is drawn.
    mesh->corners = {{{-1, -1, 0}}, {{1, 1, 0}}};
    mesh->parts.resize(2);
    const auto glass = Material::Make("World/Lit");
    // This queue has to put the first part after the second, which has no material of its own.
    glass->renderQueue = 3000;
    std::vector<MeshRenderer*> renderers;
    // The house at -20 is behind the camera, so two solids are expected for the two parts of the
    // other house, not four.
    for (const float z : {-20.0f, 10.0f}) {
        renderers.push_back(&SceneObject::Make("House").Add<MeshRenderer>());
        renderers.back()->mesh = mesh;
        renderers.back()->materials = {glass};
        renderers.back()->GetTransform().SetPosition({0, 0, z});
    }
    Surroundings::Now().ambientLight = Color(0.25f, 0, 0);
    SceneObject::Make("Sun").Add<SunLight>().intensity = 2;

    ScreenPicture picture;
    Camera::AddViews(picture);
    const View& view = picture.views.at(0);
    ASSERT_EQ(view.solids.size(), 2u);
    EXPECT_EQ(view.solids[0].part, 1u) << "the part without a material, which nothing is seen through";
    EXPECT_EQ(view.solids[1].material, glass);
    EXPECT_EQ(view.solids[1].toWorld[3].z, 10);
    EXPECT_EQ(view.light.ambient, glm::vec3(0.25f, 0, 0));
    EXPECT_EQ(view.light.sun, glm::vec3(2));
    // The sun has not been turned and shines along +z, so the direction towards it is the
    // opposite.
    EXPECT_EQ(view.light.toSun, glm::vec3(0, 0, -1));

    auto& painted = SceneObject::MakeAsleep("Painted", nullptr, false).Add<MeshRenderer>();
    // The textures are set while the object is asleep, since by the time it is active a material
    // must have been made from them.
    painted.textures = {std::make_shared<Texture>("grass", 1, 1, std::vector{Color32(0, 255, 0)})};
    painted.Object().SetActive(true);
    EXPECT_EQ(painted.materials.at(0)->GetTexture("_BaseMap"), painted.textures[0]);

    renderers[1]->Object().DestroyNow();
    ScreenPicture empty;
    Camera::AddViews(empty);
    EXPECT_TRUE(empty.views.at(0).solids.empty());
}

TEST_F(CameraTest, TellsWhatComesIntoView) {
    auto& board = MakeBoard({0, 0, -5});
    Step();
    EXPECT_FALSE(board.isSeen);
    board.GetTransform().SetPosition({0, 0, 5});
    Step();
    EXPECT_TRUE(board.isSeen);
    // At a depth of 5, a board 50 to the side is far outside the picture although it is in front
    // of the camera.
    board.GetTransform().SetPosition({50, 0, 5});
    Step();
    EXPECT_FALSE(board.isSeen);
}

}  // namespace
}  // namespace engine

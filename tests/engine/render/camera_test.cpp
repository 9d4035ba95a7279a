#include "engine/render/camera.h"

#include "engine/asset/texture.h"
#include "engine/render/draw_list.h"
#include "engine/render/subject.h"
#include "engine/render/view.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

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
    EXPECT_LT(glm::distance(camera.ToScreen({100, 0, 7}), {640, 360, 7}), 1e-3f);
    camera.Object().DestroyNow();
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(CameraTest, ShowsItsLayersInOrderAndItsOverlaysAfterwards) {
    auto& far = MakeBoard({0, 0, 20});
    auto& near = MakeBoard({0, 0, 10});
    auto& front = MakeBoard({0, 0, 30});
    front.sortingOrder = 1;
    auto& badge = MakeBoard({0, 0, 10});
    badge.Object().SetLayer("UI");
    MakeBoard({0, 0, -10});
    auto& overlay = SceneObject::Make("UI Camera").Add<Camera>();
    overlay.isOverlay = true;
    overlay.layers = MaskOf({"UI"});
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
    EXPECT_FALSE(picture.views[1].background);
}

TEST_F(CameraTest, TellsWhatComesIntoView) {
    auto& board = MakeBoard({0, 0, -5});
    Step();
    EXPECT_FALSE(board.isSeen);
    board.GetTransform().SetPosition({0, 0, 5});
    Step();
    EXPECT_TRUE(board.isSeen);
    board.GetTransform().SetPosition({50, 0, 5});
    Step();
    EXPECT_FALSE(board.isSeen);
}

}  // namespace
}  // namespace engine

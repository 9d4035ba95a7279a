/*
 * Runs the farm scenes with the catalog's own content: pets on duty walking in the yard, the
 * camera pulled by a finger, a house that opens once it is unlocked, and the rooms that lie one
 * above the other. The fixture gives the player three pets; each test loads its scene, waits until
 * the expected objects are there, and then drives them with server packets or a finger. Places are
 * turned into screen points at the moment of the touch, since the camera moves in between.
 */
#include "core/common_services.h"
#include "data/state/unlock_data.h"
#include "engine/asset/scene_loader.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/transform.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "world/farm/farm_ctrl.h"
#include "world/farm/farm_rooms.h"

namespace client {
namespace {

using boost::json::array;

/// With the places and creatures of the game.
class FarmSceneTest : public PlayerStateTest {
 protected:
    FarmSceneTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {
        // The three are the player's own. A guid that is not among them has no pet to show.
        for (const auto* guid : {"otter", "fox", "sparrow"}) AddPet(guid, "PT00001", 100);
    }
    void Load(const char* scene) {
        const auto loading = LoadScene(scene);
        ASSERT_TRUE(StepUntil([&] { return loading.IsDone(); }));
    }
    static glm::vec3 Eye() { return Camera::Main()->GetTransform().Position(); }
    static glm::vec2 OnScreen(glm::vec3 place) { return glm::vec2(Camera::Main()->ToScreen(place)); }
    /// Who walks in the yard, in the order of their coming.
    static std::vector<std::string> Walkers() {
        std::vector<std::string> guids;
        for (const auto* pet : Scenes::FindAll<FarmPet>()) guids.push_back(pet->guid);
        return guids;
    }
};

TEST_F(FarmSceneTest, WhoIsOnDutyWalksToAndFroInTheYard) {
    // Four entries but two walkers: "0" is a place with nobody in it, and the last guid is not one
    // of the player's pets.
    Receive<DataPacket::CGarden>(2, {"otter", "0", "fox", "somebody else's"});
    Load("FarmYard");
    ASSERT_TRUE(StepUntil([] { return Walkers() == std::vector<std::string>{"otter", "fox"}; }));
    const auto& otter = Scenes::FindAll<FarmPet>().front()->GetTransform();
    // Both start beyond the opposite end, so the first position read replaces them.
    float left = 100, right = -100;
    // 3000 steps of 0.05 are 150 seconds, time enough to reach both ends of the yard.
    for (int i = 0; i < 3000; ++i) {
        Step(0.05);
        left = std::min(left, otter.Position().x);
        right = std::max(right, otter.Position().x);
    }
    EXPECT_LT(left, -7.9f);
    EXPECT_GT(right, 7.9f);

    const auto before = otter.Position();
    // The fox gives way to the sparrow while the otter stays on duty. He must keep his place
    // within 2 units and not begin his walk anew.
    Receive<DataPacket::CGarden>(2, {"otter", "sparrow"});
    ASSERT_TRUE(StepUntil([] { return Walkers() == std::vector<std::string>{"otter", "sparrow"}; }));
    EXPECT_LT(glm::distance(otter.Position(), before), 2) << "he goes on where he was";
}

TEST_F(FarmSceneTest, TheCameraFollowsAPullAndATouchOpensAHouse) {
    Load("FarmYard");
    Pass(1);
    const auto before = Eye();
    const glm::vec3 meadow(before.x, -2, 0);
    const auto start = OnScreen(meadow);
    Finger().Drag(start, start - glm::vec2(float(Screen::Width()) / 4, 0));
    Pass(2);
    // The ground has to follow the finger: a pull of a quarter of the screen moves the same point
    // by a quarter, give or take a twentieth.
    EXPECT_NEAR(OnScreen(meadow).x, start.x - float(Screen::Width()) / 4, float(Screen::Width()) / 20);

    const auto tapHouse = [] { Finger().Tap(OnScreen({-7.4f, 1, 0})); };
    tapHouse();
    Pass(1);
    EXPECT_FALSE(UI().IsSceneTransitionRunning()) << "the story has not led him there yet";
    Player().unlockData->SetUnlockIconAniList("NC00005");
    tapHouse();
    EXPECT_TRUE(Shows(UIType::FarmGeneUI));
}

TEST_F(FarmSceneTest, TheStickLeadsFromRoomToRoom) {
    Load("FarmScene_Mode5");
    UI().Show(UIType::FarmDecUI).Forget();
    ASSERT_TRUE(Shows(UIType::FarmDecUI));
    ASSERT_TRUE(StepUntil([] { return Scenes::FindAll<FarmRoomV5>().size() == 21; }));
    const auto rooms = Scenes::FindAll<FarmRoomV5>();
    // Ten rooms up is 219.5, so the rooms are 21.95 apart and the eleventh, at index 10, lies at
    // 0.
    EXPECT_NEAR(rooms.front()->GetTransform().Position().y, 219.5, 0.01);
    EXPECT_NEAR(rooms[10]->GetTransform().Position().y, 0, 0.01);

    // Reads the sprite anew at each call, because the tap is expected to exchange it.
    const auto ball = [&] { return rooms[10]->Object().Find("Thing_1")->Get<SpriteRenderer>()->GetSprite(); };
    const auto before = ball();
    Finger().Tap(OnScreen(rooms[10]->Object().Find("Thing_1")->GetTransform().Position()));
    Pass(0.1);
    EXPECT_NE(ball(), before) << "a tap on it renews the room's things";

    const glm::vec2 middle(Screen::Width() / 2, Screen::Height() / 2);
    Finger finger;
    finger.Down(middle);
    Pass(0.5);
    finger.Move(middle + glm::vec2(0, 100));
    Pass(1);
    const float pulled = Eye().y;
    // Half of the 21.95 between two rooms is 10.975, so below -11 the camera is nearer to the next
    // room.
    EXPECT_LT(pulled, -11);
    finger.Up(middle + glm::vec2(0, 100));
    Pass(5);
    // Once let go, it settles on that next room, exactly one distance below 0.
    EXPECT_NEAR(Eye().y, -21.95, 0.1);
}

}  // namespace
}  // namespace client

/*
 * Puts simple objects into a scene, lets physics run for a moment and checks what the trigger
 * components made of the contacts. Ball supplies the bodies, Pattern the templates that the
 * components copy, and Count tells by name how many copies are there. The room test works without
 * contacts and calls the room directly.
 */
#include "core/common_services.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "world/triggers/contact_triggers.h"
#include "world/triggers/landing.h"
#include "world/triggers/merging_game.h"
#include "world/triggers/player_room.h"
#include "world/triggers/scene_hit_event.h"

namespace client {
namespace {

struct TriggersTest : EngineTest {
    /// Something round that lies there.
    static SceneObject& Ball(const std::string& name, glm::vec3 place, bool isTrigger = false) {
        auto& ball = SceneObject::Make(name);
        ball.GetTransform().SetPosition(place);
        ball.Add<SphereCollider>().SetTrigger(isTrigger);
        return ball;
    }
    static Ref<SceneObject> Pattern(const std::string& name) {
        auto& pattern = SceneObject::Make(name);
        // A pattern stays switched off, so that Count, which takes active objects alone, finds the
        // copies and not the pattern itself.
        pattern.SetActive(false);
        return &pattern;
    }
    static int Count(const std::string& name) {
        return int(std::ranges::count_if(Scenes::FindAll<Transform>(), [&](const auto* place) {
            // Objects already marked for destruction are left out, since they can still be found
            // in the scene.
            return place->Object().Name() == name && place->Object().IsActive() && !place->Object().IsDoomed();
        }));
    }
};

TEST_F(TriggersTest, OnlyWhoIsMeantSetsSomethingOff) {
    auto& door = SceneObject::Make("door");
    auto& place = Ball("place", {0, 0, 0}, true);
    auto& shows = place.Add<EventColliderOn>();
    SetField(shows, "hitLayer", MaskOf({"player"}));
    SetField(shows, "eventObj", Ref<SceneObject>(&door));
    // The test never switches the door off itself; the trigger has to do so while nobody stands in
    // it.
    Pass(0.25);
    EXPECT_FALSE(door.IsActive());

    // The pet touches the trigger just as the player will, but its layer is not in the mask.
    auto& pet = Ball("pet", {0, 0, 0});
    pet.SetLayer("pet");
    Pass(0.25);
    EXPECT_FALSE(door.IsActive());
    auto& player = Ball("player", {0, 0, 0});
    player.SetLayer("player");
    Pass(0.25);
    EXPECT_TRUE(door.IsActive());
    player.GetTransform().SetPosition({9, 0, 0});
    Pass(0.25);
    EXPECT_FALSE(door.IsActive());
}

TEST_F(TriggersTest, AWeaponShakesFruitFromATreeOnce) {
    auto& tree = Ball("tree", {0, 0, 0});
    auto& hit = tree.Add<SceneHitEvent>();
    SetField(hit, "hitType", SceneHitEvent::HitType::tree);
    SetField(hit, "dropPrefabs", Pattern("apple"));
    SetField(hit, "dropPos", Ref<Transform>(&tree.GetTransform()));
    // With this set, the component switches itself off after the hit, so that the same tree cannot
    // drop fruit again.
    SetField(hit, "isRemove", true);
    Ball("sword", {0, 0, 0}, true).Add<WeaponEvent>();
    Pass(0.25);
    EXPECT_EQ(Count("apple"), 1);
    EXPECT_FALSE(hit.IsSwitchedOn());
}

TEST_F(TriggersTest, TwoBallsOfAKindBecomeOneOfTheNext) {
    auto& game = SceneObject::Make("game").Add<MiniGame01Ctrl>();
    // Both ends are the game's own place, far from the balls, which lie at 50 and beyond.
    const auto ends = Ref<Transform>(&game.GetTransform());
    SetField(game, "leftPos", ends);
    SetField(game, "rightPos", ends);
    SetField(game, "_time", 1000.0f);
    // The order matters: a merged pair takes the pattern of the next kind, so two balls of type2
    // become "three".
    SetField(game, "dropObjPrefabs",
             std::vector<Ref<SceneObject>>{Pattern("one"), Pattern("two"), Pattern("three"), Pattern("four")});
    const auto drop = [](ColliderSphdereEvent::SphereType type) {
        for (int i = 0; i < 2; ++i) {
            // Balls of one kind share a place and touch at once, while 9 between neighbouring
            // kinds keeps the pairs apart.
            auto& ball = Ball("ball", {50 + 9 * int(type), 0, 0});
            ball.SetTag("MiniGameSphere");
            SetField(ball.Add<ColliderSphdereEvent>(), "sphereType", type);
        }
    };
    drop(ColliderSphdereEvent::SphereType::type2);
    drop(ColliderSphdereEvent::SphereType::type4);
    Pass(0.25);
    EXPECT_EQ(Count("three"), 1);
    // These two are the pair of type4. The pair of type2 is gone, replaced by the one new ball.
    EXPECT_EQ(Count("ball"), 2) << "there is nothing above the last kind";
}

TEST_F(TriggersTest, WhatFallsRestsOnTheGroundExceptInAFight) {
    auto& ground = SceneObject::Make("ground");
    ground.SetLayer("terrain");
    // The ground is 1 high around height 0, so its top lies at 0.5, the height at which the stone
    // is later expected.
    ground.Add<BoxCollider>().size = {20, 1, 20};
    const auto drop = [](float x) -> Rigidbody& {
        auto& stone = Ball("stone", {x, 1.1f, 0});
        auto& body = stone.Add<Rigidbody>();
        auto& landing = stone.Add<ColliderRigibody>();
        SetField(landing, "hitLayer", MaskOf({"terrain"}));
        SetField(landing, "terrainLayer", MaskOf({"terrain"}));
        return body;
    };
    // The scene name is shared state and has to be set before the stone drops. This stone must
    // stay loose even after the name changes below.
    CommonServices::curSceneName() = "Fight001";
    const auto& restless = drop(5);
    Pass(0.25);
    CommonServices::curSceneName() = "Scene001";
    // It falls 5 away from the first stone, so the two cannot disturb each other.
    const auto& resting = drop(0);
    Pass(0.25);
    Pass(0.25);
    EXPECT_TRUE(resting.isKinematic);
    EXPECT_NEAR(resting.GetTransform().Position().y, 0.5, 0.01);
    EXPECT_FALSE(restless.isKinematic);
}

TEST_F(TriggersTest, BuildingsTakeEachOthersPlaceInARoom) {
    auto& object = SceneObject::Make("room");
    // The room gets its building patterns before it is switched on.
    object.SetActive(false);
    auto& room = object.Add<PlayerRoom>();
    SetField(room, "buildingPrefabs", std::vector<Ref<SceneObject>>{Pattern("bed"), Pattern("desk")});
    object.SetActive(true);
    constexpr int last = 99;
    room.AddAreaBuf(0, last);
    // The second building goes to the same field, so the desk has to push out the bed.
    room.AddAreaBuf(1, last);
    EXPECT_EQ(Count("bed"), 0);
    EXPECT_EQ(Count("desk"), 1);
    room.RotAreaBuf(last);
    // The newest building is the last child, and one call turns it by a quarter.
    EXPECT_NEAR(object.Children().back()->GetTransform().LocalAngles().y, 90, 0.01);

    // Field 99 is the last one, so 100 lies just outside. Building 7 is not among the two
    // patterns, and field -1 does not exist. All three calls must leave the desk as it is.
    room.AddAreaBuf(0, last + 1);
    room.AddAreaBuf(7, 0);
    room.RemoveAreaBuf(-1);
    EXPECT_EQ(Count("bed") + Count("desk"), 1) << "neither such a field nor such a building exists";
    room.ClearAreaBuf();
    EXPECT_EQ(Count("desk"), 0);
}

}  // namespace
}  // namespace client

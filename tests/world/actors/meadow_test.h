/*
 * Gives tests a walkable field and short calls to fill it through server packets. The constructor
 * lays the ground first and then adds the people and their name plates. Show and Move only send a
 * packet, while Comes also waits until the character is ready. Find, PlaceOf and Names read the
 * result back from the scene.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "app/config.h"
#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "engine/nav/nav_mesh.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/character_info.h"

namespace client {

/// A meadow of 40 by 40 units, with people whom the server shows.
struct MeadowTest : PlayerStateTest {
    MeadowTest() {
        CommonServices::curSceneName() = Config::SceneName::Plaza;
        PlayerSetting::Login::guid = Player().character->guid = "me";
        // Two triangles that share the diagonal from one corner to the other. The same corners
        // serve as the collider of the terrain and as the ground to walk on.
        const std::vector<glm::vec3> meadow{{0, 0, 0}, {0, 0, 40}, {40, 0, 40}, {0, 0, 0}, {40, 0, 40}, {40, 0, 0}};
        auto& ground = SceneObject::Make("ground");
        ground.SetLayer("terrain");
        ground.Add<MeshCollider>().SetCorners(meadow);
        AddWalkable(meadow);
        for (const char* part : {"World/People", "World/NamePlates"}) AddPart(part);
        Step();
    }
    /// Ground to walk on, or what stands in the way.
    static void AddWalkable(std::vector<glm::vec3> corners) {
        // It is made asleep so that the corners are in place before it becomes active.
        auto& walkable = SceneObject::MakeAsleep("walkable", nullptr, false);
        walkable.Add<WalkableGround>().corners = std::move(corners);
        walkable.SetActive(true);
    }
    static void AddPart(const char* address) {
        const auto loading = Borrow<Template>(address);
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        loading.Result()->Make(nullptr);
    }

    void Show(const std::string& guid, int x, int z) {
        DataPacket::CCharShow packet;
        packet.oid = "oid-" + guid;
        packet.guid = packet.gid = guid;
        packet.race = packet.gender = 1;
        ReceiveAt(packet, x, z);
    }
    template <class Packet>
    void Move(const std::string& guid, int x, int z) {
        Packet packet;
        packet.guid = guid;
        ReceiveAt(packet, x, z);
    }
    template <class Packet>
    void ReceiveAt(Packet& packet, int x, int z) {
        // The packets carry whole units in 16 bits, so fractions cannot be sent.
        packet.x = int16_t(x);
        packet.z = int16_t(z);
        Receive(packet);
    }

    static CharacterBase* Find(const std::string& guid) { return CharacterCtrl::Instance()->GetPlayerBase(guid); }
    // Somebody can be known before he is ready: Find then already returns him, while this is still
    // false.
    static bool IsThere(const std::string& guid) { return Find(guid) && Find(guid)->IsReady(); }
    bool Comes(const std::string& guid, int x = 5, int z = 5) {
        Show(guid, x, z);
        return StepUntil([&] { return IsThere(guid); });
    }
    // He must be there, as the result of Find is used unchecked.
    static glm::vec3 PlaceOf(const std::string& guid) { return Find(guid)->GetTransform().Position(); }
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto* plate : Scenes::FindAll<CharacterInfo>())
            names.push_back(plate->Object().GetBelow<Label>(Among::All)->Text());
        // Sorted, so that comparisons do not depend on the order in which the plates are found.
        std::ranges::sort(names);
        return names;
    }
};

}  // namespace client

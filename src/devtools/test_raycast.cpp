#include <map>

#include "app/move_hold.h"
#include "core/colorize.h"
#include "core/notify_key.h"
#include "data/state/data_center.h"
#include "devtools/gizmo_mesh.h"
#include "devtools/over_scenes.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/egg_transform_mob_ui.h"
#include "net/mud_server_mgr.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"
#include "world/control/walk_goal.h"

/// What a tap into the world hits: the log names it, and a red line leads there. Things of some names lead on, as
/// people in the plaza do. `./play --screen TestRaycast` has some, `open TestRaycast` on a road asks the game's own
/// world.
namespace client {
namespace {

class TestRaycast : public Component {
    DESCRIBE(TestRaycast, Component)

 private:
    void Created() override {
        if (Camera::Main()) return;
        auto& camera = SceneObject::Make("Main Camera").Add<Camera>();
        camera.GetTransform().SetPosition({0, 0, -10});
        camera.backdrop = Backdrop::Color;
        camera.background = Color::Hex(0x374151);
        float place = -6;
        for (const char* name : {"Npc_002", "Npc_006", "Npc_007", "Hint", "Ball"}) {
            GizmoMesh ball;
            ball.Sphere({0, 0, 0}, 1);
            auto& view = GizmoMesh::MakeView(name);
            view.mesh = ball.Finish(nullptr);
            view.GetTransform().SetPosition({place, 0, 0});
            view.Object().Add<SphereCollider>().radius = 1;
            place += 3;
        }
    }

    void Started() override { StayOverScenes(Object()); }

    void Update() override {
        if (!Input::WasReleased(leftMouse) || !CanMove()) return;
        constexpr float sight = 1000;
        const auto hit = WalkGoal::HitAt(Input::PointerPosition(), sight, AllLayers);
        if (!hit) return;
        const auto& object = hit->collider->Object();
        GizmoMesh way;
        way.color = Color::Hex(0xFF0000);
        way.Line(Camera::Main()->GetTransform().Position(), object.GetTransform().Position());
        way.ShowFor(0.1).Forget();
        Log::Info("<color=Red>hit name : <color=yellow>{}</color></color>", object.Name());
        LeadOn(object.Name());
    }

    static void LeadOn(const std::string& name) {
        static const std::map<std::string, MapType> maps{{"Npc_002", MapType::Explore},
                                                         {"Npc_006", MapType::Adventure}};
        if (name == "Npc_007") CommonServices::ServerManager().SClick.SendData("egg_hatch_main", "0");
        if (name == "Hint") ShowHatched();
        const auto map = maps.find(name);
        if (map == maps.end()) return;
        UI().Close(UIType::MainUI3D);
        Notify(NotifyKey::ShowNextUI, UIType::BigMapUI, Arg(MapArgs{map->second}));
    }

    /// The next creature that has come out of its egg and waits for its training.
    static void ShowHatched() {
        const auto& hatchery = *Player().mobEggFactoryData;
        for (int i = 1; i <= int(hatchery.GetUnLockData().size()); ++i) {
            const auto box = hatchery.GetHatchData(i);
            if (!box || !box->pet) continue;
            Notify(NotifyKey::ShowBornMob);
            return Notify(NotifyKey::ShowNextUI, UIType::EggTransformMobUI, Arg(HatchResult{box->pet, i}));
        }
    }
};
REGISTER(TestRaycast)

}  // namespace
}  // namespace client

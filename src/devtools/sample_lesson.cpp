/*
 * Sets up a scene for the first tutorial flow. Begin runs as a coroutine: it makes sure there is a
 * camera, loads a picture for a creature and places it, waits for the mask UI to be shown, and
 * only then tells the tutorial to start flow 1.
 */
#include "core/service.h"
#include "data/state/neighbours.h"
#include "engine/asset/assets.h"
#include "engine/asset/sprite.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "story/guide/screens/tutorial_manager.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// What the first lesson points at: `./play --screen SampleLesson`.
class SampleLesson : public Component {
    DESCRIBE(SampleLesson, Component)

 private:
    void Created() override { Begin().Forget(); }
    Task<> Begin() {
        // An existing main camera is kept; one is made only when there is none, since the position
        // below is taken from it.
        if (!Camera::Main()) SceneObject::Make("Main Camera").Add<Camera>().isOrthographic = true;
        auto& creature = SceneObject::Make("CH_m01101").Add<SpriteRenderer>();
        creature.SetSprite(co_await Assets::Load<Sprite>("BeastIcon/beast_001.png"));
        // Ten units along the camera's view, so the creature stands in front of it wherever it is.
        creature.GetTransform().SetPosition(Camera::Main()->GetTransform().Position() +
                                            Camera::Main()->GetTransform().Forward() * 10.0f);
        ServiceInstance::Default().GetService<TutorialManager>();
        co_await UI().ShowUI({UIType::TutorialMaskUI}, false, false);
        Tell(&ITutorial::DoTutorialFlow, 1);
    }
};
REGISTER(SampleLesson)

}  // namespace
}  // namespace client

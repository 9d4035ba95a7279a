/*
 * Loads a skeleton, puts a figure with it on the screen and lets operations switch its animation.
 * Show does the loading as a task, so creature stays empty until that is done, or for good if it
 * fails; for that reason the operations that touch it check it first. Events raised while an
 * animation plays are written to a label with their time.
 */
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

/// The creature that stands in for those nobody has drawn yet: `./play --screen SampleCreatureUI`.
namespace client {
namespace {

using namespace engine;

class SampleCreatureUI : public Component {
    DESCRIBE(SampleCreatureUI, Component, FIELDS(lastEvent), OPERATIONS(Hit, Walk, Rest, Jump, Mirror, OnBack))

 private:
    void Started() override { Show().Forget(); }
    Task<> Show() {
        const auto data = co_await Assets::Load<SkeletonData>("SkeletonData/StandIn");
        if (!data) co_return;
        // Registered only once there is something to release, so the data stays loaded for as long
        // as the screen.
        WhenDestroyed([data] { Assets::Release(data); });
        auto& figure = SceneObject::Make("Creature", &Object());
        figure.Rect().SetAnchoredPosition({-160, -220});
        creature = &figure.Add<SkeletonGraphic>();
        creature->SetData(data);
        creature->Pose()->scale = {2, 2};
        creature->Tracks()->raised.Add([this](const SkeletonPlay& play, const SkeletonEvent& event) {
            lastEvent->SetText(fmt::format("{} {:.2f}", event.name, play.time));
        });
        Rest();
    }

    void Rest() { Play("MM_idle_001", true); }
    void Walk() { Play("MM_walk_001", true); }
    void Hit() { PlayOnce("MM_ft_hit_001"); }
    void Jump() { PlayOnce("MM_i_happy_001"); }
    void Mirror() {
        if (creature) creature->Pose()->scale.x *= -1;
    }
    void OnBack() { Object().Destroy(); }

    void Play(const char* animation, bool loops) {
        if (creature) creature->Tracks()->Set(0, animation, loops)->mixSeconds = 0.15f;
    }
    void PlayOnce(const char* animation) {
        Play(animation, false);
        // Queued behind the single run, so the creature goes back to idling by itself.
        if (creature) creature->Tracks()->Add(0, "MM_idle_001", true)->mixSeconds = 0.15f;
    }

    Ref<Label> lastEvent;
    Ref<SkeletonGraphic> creature;
};
REGISTER(SampleCreatureUI)

}  // namespace
}  // namespace client

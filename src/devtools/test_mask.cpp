/*
 * Tries out tutorial masks on one target in two ways. OnTest drives the shared TutorialMaskUI,
 * which Started opens, while OnOwnTest places the two masks that belong to this page. Both take a
 * number that picks a Kind, and both hand over a callback that hides the mask and then logs a
 * message. The page's own masks exclude each other: showing one switches the other off.
 */
#include "core/colorize.h"
#include "core/control_bindings.h"
#include "core/service.h"
#include "engine/anim/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "story/guide/screens/tutorial_manager.h"
#include "story/guide/screens/tutorial_mask_ui.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// The dark with a hole by which lessons lead the player's finger, in each of its kinds: `./play --screen TestMask`.
class TestMask : public Component {
    DESCRIBE(TestMask, Component, FIELDS(goTarget, targetMask, cloneMask),
             OPERATIONS(OnTest, OnOwnTest, OnTestMsg, OnTestMgr))

 private:
    enum Kind { CustomMask, MaskTarget, CloneTarget };

    void Started() override { UI().ShowUI({UIType::TutorialMaskUI}, false, false).Forget(); }

    void OnTest(int kind) {
        auto* mask = UI().GetComponent<TutorialMaskUI>(UIType::TutorialMaskUI);
        if (!mask) return;
        // Holds the screen as a Ref and tests it again, because it may be gone by the time the
        // step goes on.
        const MaskStep step{.next = [this, kind, mask = Ref<TutorialMaskUI>(mask)] {
            if (mask) mask->Object().SetActive(false);
            kind == CustomMask ? Log::Info("test123") : OnTestMsg();
        }};
        mask->Object().SetActive(true);
        switch (kind) {
            case CustomMask:
                // This overload takes the target as a task, so a coroutine that finishes at once
                // wraps it. The target is passed as a parameter because parameters are copied into
                // the coroutine's frame, whereas captures would end with the temporary lambda.
                mask->SetMaskTarget(
                        [](Ref<SceneObject> target) -> Task<Ref<SceneObject>> { co_return target; }(goTarget),
                        &Camera::Main, step)
                    .Forget();
                break;
            case MaskTarget:
                mask->SetMaskTarget(goTarget->Rect(), step);
                break;
            case CloneTarget:
                mask->SetCloneTarget(*goTarget, step);
                break;
            default:
                return;
        }
        // In the order of Kind, which is the index here; the switch has already returned for other
        // numbers.
        constexpr const char* words[] = {"isCustomMask] - test123", "isMaskTarget] - OnTestMsg",
                                         "isCloneTarget] - OnTestMsg"};
        mask->SetSpeakerContent(std::string("點擊顯示測試訊息[") + words[kind]);
    }
    /// The same with the masks of this page, which a press takes away.
    void OnOwnTest(int kind) {
        const auto next = [this] {
            targetMask->Object().SetActive(false);
            cloneMask->SetActive(false);
            OnTestMsg();
        };
        if (kind == CloneTarget) return SetCloneTarget(*goTarget, next);
        // Measured in the space of the mask's parent, because the mask gets a local position from
        // it. A target 100 wide gets a custom mask 124 wide, and a plain one of 100.
        const auto& parent = targetMask->Object().Parent()->GetTransform();
        SetCustomMask(goTarget->Rect().BoundsIn(parent), {0, 0}, kind == CustomMask ? glm::vec2(24) : glm::vec2(0),
                      next);
    }
    void SetCustomMask(const Rectangle& area, glm::vec2 posOffset, glm::vec2 sizeOffset, std::function<void()> next) {
        cloneMask->SetActive(false);
        targetMask->Object().SetActive(true);
        auto& mask = targetMask->Rect();
        mask.SetSize(area.Size() + sizeOffset);
        mask.SetLocalPosition({area.Center() + posOffset, 0});
        Extensions::On(*targetMask, std::move(next));
    }
    void SetCloneTarget(const SceneObject& target, std::function<void()> next) {
        // Removes the copy of an earlier call, which would otherwise stay beside the new one.
        cloneMask->ClearChildren();
        targetMask->Object().SetActive(false);
        cloneMask->SetActive(true);
        auto& copy = target.Copy(cloneMask.Get());
        // The copy hangs under another parent than the target, so it is put back over the original
        // explicitly.
        copy.GetTransform().SetPosition(target.GetTransform().Position());
        if (auto* animator = copy.Get<Animator>()) animator->SwitchOn(false);
        auto& group = copy.GetOrAdd<CanvasGroup>();
        group.SetIgnoresGroupsAbove(true);
        group.SetBlocksPointers(true);
        // A target without a button is still shown, but then nothing calls `next`.
        if (auto* button = copy.GetBelow<Button>()) Extensions::On(*button, std::move(next));
    }
    void OnTestMsg() { LogIn(Colorize::Green, "[OnTestMsg]"); }
    void OnTestMgr() { ServiceInstance::Default().GetService<TutorialManager>().DoTutorialFlow(1); }

    Ref<SceneObject> goTarget;
    Ref<Button> targetMask;      // a frame around it
    Ref<SceneObject> cloneMask;  // holds a copy of it
};
REGISTER(TestMask)

}  // namespace
}  // namespace client

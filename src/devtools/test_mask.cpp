#include "core/colorize.h"
#include "core/service.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "story/guide/screens/tutorial_manager.h"
#include "story/guide/screens/tutorial_mask_ui.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// The dark with a hole by which lessons lead the player's finger, in each of its kinds: `./play --screen TestMask`.
class TestMask : public Component {
    DESCRIBE(TestMask, Component, FIELDS(goTarget), OPERATIONS(OnTest, OnTestMsg, OnTestMgr))

 private:
    enum Kind { CustomMask, MaskTarget, CloneTarget };

    void Started() override { UI().ShowUI({UIType::TutorialMaskUI}, false, false).Forget(); }

    void OnTest(int kind) {
        auto* mask = UI().GetComponent<TutorialMaskUI>(UIType::TutorialMaskUI);
        if (!mask) return;
        const MaskStep step{.next = [this, kind, mask = Ref<TutorialMaskUI>(mask)] {
            if (mask) mask->Object().SetActive(false);
            kind == CustomMask ? Log::Info("test123") : OnTestMsg();
        }};
        mask->Object().SetActive(true);
        switch (kind) {
            case CustomMask:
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
        constexpr const char* words[] = {"isCustomMask] - test123", "isMaskTarget] - OnTestMsg",
                                         "isCloneTarget] - OnTestMsg"};
        mask->SetSpeakerContent(std::string("點擊顯示測試訊息[") + words[kind]);
    }
    void OnTestMsg() { LogIn(Colorize::Green, "[OnTestMsg]"); }
    void OnTestMgr() { ServiceInstance::Default().GetService<TutorialManager>().DoTutorialFlow(1); }

    Ref<SceneObject> goTarget;
};
REGISTER(TestMask)

}  // namespace
}  // namespace client

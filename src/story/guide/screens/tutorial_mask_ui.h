#pragma once

#include "engine/anim/animator.h"
#include "engine/render/camera.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/effects/mask_image.h"

namespace client {

/// On which side of its target a text stands.
enum class NoSpeakerContentPosTag { Top, Bottom, Left, Right };

/// What a lesson wants of the player, and how it shows that.
struct MaskStep {
    std::function<void()> next = {};                       ///< runs when he has done it
    bool isLongPress = false, isOnLongPressCombo = false;  ///< goes on when he holds it, or with each repeat
    bool isShowTip = false;                                ///< goes on with a tap anywhere
    std::string content = {};                              ///< a text beside the target
    NoSpeakerContentPosTag contentPlace = NoSpeakerContentPosTag::Top;
    glm::vec2 posOffset{0, 0}, sizeOffset{0, 0};  ///< of the hole
    bool isPlayLight = false;
    bool isQuestion = false;  ///< the player has to read what stands around it
};

/// Leads the player's finger. It darkens the game but for a hole around one thing, where a press still reaches that
/// thing, or only lights up its edges. It lies over everything, and is hidden when nothing is to be shown.
class TutorialMaskUI : public UIBase {
    DESCRIBE(TutorialMaskUI, UIBase,
             FIELDS(baseMaskBtn, holeMask, targetMask, animatorLight, cloneMask, maskBtn, speakerTarget, speakerContent,
                    speakerTipImage, noSpeakerTarget, noSpeakerContent, guideLight))

 public:
    /// A hole around something on the screen.
    void SetMaskTarget(RectTransform& target, const MaskStep& step);
    /// A hole around something that may still have to appear, on the screen or in the world that the camera sees; no
    /// press is passed on. False when it cannot be shown.
    Task<bool> SetMaskTarget(Task<Ref<SceneObject>> awaited, std::function<Camera*()> targetRenderCamera,
                             MaskStep step);
    /// A copy of it over the dark.
    void SetCloneTarget(SceneObject& target, const MaskStep& step);
    /// Someone speaks, and a tap anywhere goes on. Without a text the dark cannot be seen.
    void SetSpeakerContentTarget(const std::string& content, std::function<void()> next, bool isShowTip = false);
    void SetSpeakerContent(const std::string& content, bool isShowTip = false);
    /// Unseen, until something else is to be shown. Not for long: nobody may be locked in.
    void KeepTouchesAway();
    /// Back to the plain dark, with nothing bound.
    void ResetContent();

    /// Only lights up the edges of something; presses reach the game. A thing in the world has the camera that shows
    /// it.
    void PlayGuideLight(const RectTransform& target, const Camera* worldCamera = nullptr);
    /// The same over what the mask shows now.
    void PlayGuideLightWithMask(const RectTransform& target);
    /// False when something else took the light away before it had pulsed that often.
    Task<bool> PlayGuideLightTimes(Ref<RectTransform> target, int times, CancelToken token,
                                   Ref<Camera> worldCamera = {});
    void HideGuideLight();

 private:
    enum class Shade { None, Dark, Hole, Clone };

    void OnHide() override;

    void SetShade(Shade shade);
    void SetCustomMask(const Rectangle& area, const MaskStep& step);
    /// The one press that goes on, whatever else was bound.
    void GoOnWith(ButtonPlus& button, std::function<void()> next);
    void PassOn(ButtonPlus& pressed, Button& real, const MaskStep& step);
    void SetContent(const std::string& content, const Rectangle& beside, NoSpeakerContentPosTag place);
    void PlaceGuideLight(const RectTransform& target, const Camera* worldCamera);

    Ref<Button> baseMaskBtn;  // the dark without a hole
    Ref<RoundedHoleMaskController> holeMask;
    Ref<ButtonPlus> targetMask;  // in the hole
    Ref<Animator> animatorLight;
    Ref<SceneObject> cloneMask;
    Ref<ButtonPlus> maskBtn;  // everywhere
    Ref<RectTransform> speakerTarget, noSpeakerTarget;
    Ref<Label> speakerContent, noSpeakerContent;
    Ref<SceneObject> speakerTipImage;
    Ref<Animator> guideLight;
};

}  // namespace client

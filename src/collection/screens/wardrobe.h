#pragma once

#include "core/subscriptions.h"
#include "engine/ui/pointer.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/tweens/fade_effects.h"

namespace engine {
class Toggle;
}

namespace client {

class ButtonPlus;
class FashionGrid;
class FashionInfoPage;
class NoticeItem;
class ScreenPerson;
class ScrollFocusController;

/// The player tries clothes on before a mirror, also those that he doesn't own, and puts on what suits him. Only the
/// server dresses him: what he has merely tried on leaves no trace.
class Wardrobe : public Component, public ClickHandler {
    DESCRIBE(Wardrobe, Component,
             FIELDS(mirror, COUNT(kindTabs, 10), COUNT(noticeItems, 10), scroll, scrollFocus, EmptyPage,
                    fashionInfoPage, BtnUse, RemoveBtn),
             OPERATIONS(RestNowServerAvatar, GoToFashiondex, CameraZoomInOut, ResetCameraZoom))

 public:
    /// With nothing tried on; over when his clothes hang there.
    Task<> Open();

    /// Beside all that can be used: he takes off what he has tried on.
    void OnPointerClick(PointerEvent& event) override;

 private:
    void Created() override;
    void SwitchKind(int newPart);
    Task<> ShowPieces();
    void Refresh();

    /// What he wears in the open part; empty for nothing, and for what everyone begins with.
    std::string Worn() const;
    void TryOn(const std::string& itemId);
    void Choose(const std::string& itemId);
    void ShowChosen();
    void ShowButtons();
    void LookInMirror();
    /// How near he stands; a second tap on the same button takes him back to his place.
    void CameraZoomInOut(float zoom);
    void ResetCameraZoom() { CameraZoomInOut(1); }
    void RestNowServerAvatar() { Choose(Worn()); }
    void GoToFashiondex();

    /// Something on a place of his; no item to take off what he wears there.
    struct Change {
        int part = 0;
        std::string itemId;
        friend bool operator==(const Change&, const Change&) = default;
    };
    void Ask(Change wanted);

    Ref<ScreenPerson> mirror;
    std::vector<Ref<Toggle>> kindTabs;  ///< hats, hair and so on
    std::vector<Ref<NoticeItem>> noticeItems;
    Ref<FashionGrid> scroll;
    Ref<ScrollFocusController> scrollFocus;
    Ref<SceneObject> EmptyPage;
    Ref<FashionInfoPage> fashionInfoPage;
    Ref<ButtonPlus> BtnUse, RemoveBtn;

    ItemAnimationMgr entrance;  // of the pieces
    float cameraZoom = 1;
    int part = 1;        // the open one, as AvatarType has it
    std::string chosen;  // what he looks at there; empty for nothing
    Change asked;
    CoveredRequest changing{this};
    Subscriptions subscriptions{this};
};

/// The wardrobe as a screen of its own.
class AvatarUI : public UIBase {
    DESCRIBE(AvatarUI, UIBase, FIELDS(wardrobe))

 private:
    void OnShow(const Arg&) override { loading.Track(wardrobe->Open(), "clothes"); }

    Ref<Wardrobe> wardrobe;
};

}  // namespace client

#pragma once

#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// Pictures that explain something, one after the other.
struct TutorialCourseDescArgs {
    struct Page {
        std::string title;
        std::string courseImgId;  ///< the picture in "GuideImages/", without the language at its end
    };
    std::string title;
    std::vector<Page> chaterContentInfo;
    std::function<void()> action;  ///< when the player has closed them
};

/// Shows a TutorialCourseDescArgs. The player turns the pages by arrows, by their marks or with a swipe, and leaves on
/// the last one.
class TutorialPictureUI : public UIBase {
    DESCRIBE(TutorialPictureUI, UIBase,
             FIELDS(uiButton, arrowLeft, arrowRight, green, red, contentTarget, imageObject, scrollRect, title,
                    closeUIBtn),
             OPERATIONS(OnClik, OnClikBtn))

 public:
    int NowPage() const { return nowPage; }
    int TotalPage() const { return int(images.Size()); }
    /// Turns to that page, or to the nearest that there is.
    void OnClik(int page);
    /// 0 for the page before, 1 for the next one.
    void OnClikBtn(int way) { OnClik(nowPage + (way == 1) - (way == 0)); }

 private:
    void OnShow(const Arg& args) override;
    void OnClose() override;
    void ShowMarks();

    std::vector<Ref<ButtonPlus>> uiButton;  // a mark for each page
    Ref<SceneObject> arrowLeft, arrowRight;
    std::shared_ptr<const Sprite> green, red;  // the mark of the open page, and those of the others
    Ref<RectTransform> contentTarget;          // the row of all pages
    Ref<Image> imageObject;
    Ref<ScrollArea> scrollRect;
    Ref<Label> title;
    Ref<ButtonPlus> closeUIBtn;

    int nowPage = 0;
    TemplateRows<Image> images{imageObject};
    std::function<void()> callback;
    Tween turning;
};

/// Lets the page follow the finger a little, and turns it after a swipe.
class TutorialPictureUISwipePager : public Component, public DragHandler {
    DESCRIBE(TutorialPictureUISwipePager, Component,
             FIELDS(tutorialPictureUI, contentTarget, swipeThresholdScreenWidthRatio, maxFollowPageWidthRatio,
                    resistanceFactor))

 public:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

 private:
    Ref<TutorialPictureUI> tutorialPictureUI;
    Ref<RectTransform> contentTarget;
    float swipeThresholdScreenWidthRatio = 0.05f;  ///< how much of the screen's width turns the page
    float maxFollowPageWidthRatio = 0.2f;          ///< how far the page follows at most
    float resistanceFactor = 20;

    std::optional<float> contentThen;  // where the pages were when the drag began
};

}  // namespace client

#include "world/hub/second_group_fold.h"

#include <algorithm>

#include "core/control_bindings.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(MainUI2DSecondGroupFoldController)

namespace {

constexpr int mostWithoutScrolling = 6;
constexpr glm::vec2 foldedSize{164, 100}, foldedArrow{82, -50}, openArrow{-36, -50};

glm::vec2 SizeFor(int visible) {
    if (visible <= 1) return foldedSize;
    const float height = visible <= 2 ? 100 : visible <= 4 ? 210 : visible <= mostWithoutScrolling ? 320 : 375;
    return {263, height};
}

}  // namespace

void MainUI2DSecondGroupFoldController::Created() {
    Extensions::On(*arrowRect, [this] { ToggleFold(); });
}

void MainUI2DSecondGroupFoldController::Enabled() {
    Settle();
}

void MainUI2DSecondGroupFoldController::Disabled() {
    transition.Kill();
}

int MainUI2DSecondGroupFoldController::CountVisible() const {
    return int(std::ranges::count_if(contentRect->Object().Children(), &SceneObject::IsSwitchedOn));
}

void MainUI2DSecondGroupFoldController::LateUpdate() {
    if (!isFolded && !transition.IsRunning() && CountVisible() != shownCount) Settle();
}

void MainUI2DSecondGroupFoldController::LayOut(int visible) {
    shownCount = visible;
    contentRect->Get<GridLayout>()->SetFixedCount(visible == 1 || isFolded ? 1 : 2);
    LayoutNow(contentRect->Object());
    const bool scrolls = !isFolded && visible > mostWithoutScrolling;
    scrollRect->SwitchOn(scrolls);
    scrollRect->StopMovement();
    contentRect->SetAnchoredPosition({contentRect->AnchoredPosition().x, 0});
}

void MainUI2DSecondGroupFoldController::Settle() {
    const int visible = CountVisible();
    Rect().SetSizeDelta(isFolded ? foldedSize : SizeFor(visible));
    LayOut(visible);
    arrowRect->Object().SetActive(visible > 0);
    arrowRect->Rect().SetAnchoredPosition(isFolded ? foldedArrow : openArrow);
    arrowSign->SetLocalScale({isFolded ? 1 : -1, 1, 1});
    contentCanvasGroup->SetAlpha(isFolded ? 0 : 1);
    contentCanvasGroup->SetInteractable(!isFolded);
    contentCanvasGroup->SetBlocksPointers(!isFolded);
    arrowRect->SetInteractable(true);
}

void MainUI2DSecondGroupFoldController::ToggleFold() {
    constexpr float seconds = 0.32f;
    if (transition.IsRunning()) return;
    isFolded = !isFolded;
    arrowRect->SetInteractable(false);
    contentCanvasGroup->SetInteractable(false);
    if (!isFolded) LayOut(CountVisible());
    transition =
        Tween::Sequence(this)
            .Append(
                TweenSizeDelta(Rect(), isFolded ? foldedSize : SizeFor(shownCount), seconds).SetEase(Ease::InOutCubic))
            .Join(TweenAnchoredPosition(arrowRect->Rect(), isFolded ? foldedArrow : openArrow, seconds)
                      .SetEase(Ease::InOutCubic))
            .Join(TweenAlpha(*contentCanvasGroup, isFolded ? 0 : 1, seconds)
                      .SetEase(isFolded ? Ease::OutQuad : Ease::InQuad))
            .SetUnscaled()
            .OnComplete([this] { Settle(); });
}

}  // namespace client

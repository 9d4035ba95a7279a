/*
 * Folds a group of buttons away behind an arrow and opens it again. ToggleFold flips isFolded and
 * animates size, arrow and transparency towards a Shape; Settle then sets the same end state
 * outright. The derived controllers supply the layout and the shapes, one as a grid for the
 * village, one as a row for the plaza. While open, LateUpdate compares the number of visible
 * children with shownCount and settles again when it differs.
 */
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

REGISTER(SecondGroupFold)
REGISTER(MainUI2DSecondGroupFoldController)
REGISTER(MainUISecondGroupFoldController)

void SecondGroupFold::Created() {
    Extensions::On(*arrowRect, [this] { ToggleFold(); });
}

void SecondGroupFold::Enabled() {
    Settle();
}

void SecondGroupFold::Disabled() {
    // A transition cut short leaves sizes halfway. Enabled puts that right through Settle, since
    // isFolded already names the goal.
    transition.Kill();
}

int SecondGroupFold::CountVisible() const {
    return int(std::ranges::count_if(contentRect->Object().Children(), &SceneObject::IsSwitchedOn));
}

void SecondGroupFold::LateUpdate() {
    // Not during a transition, which Settle would disturb; its end counts the children anyway.
    if (!isFolded && !transition.IsRunning() && CountVisible() != shownCount) Settle();
}

SecondGroupFold::Shape SecondGroupFold::Prepare() {
    shownCount = CountVisible();
    // Layout comes before the shape, because the plaza's open shape reads the width that the
    // layout has just produced.
    LayOut(shownCount);
    return isFolded ? FoldedShape() : OpenShape(shownCount);
}

void SecondGroupFold::Settle() {
    const Shape shape = Prepare();
    Rect().SetSizeDelta(shape.size);
    arrowRect->Object().SetActive(shownCount > 0);
    arrowRect->Rect().SetAnchoredPosition(shape.arrow);
    arrowSign->SetLocalScale({isFolded ? 1 : -1, 1, 1});
    contentCanvasGroup->SetAlpha(isFolded ? 0 : 1);
    contentCanvasGroup->SetInteractable(!isFolded);
    contentCanvasGroup->SetBlocksPointers(!isFolded);
    arrowRect->SetInteractable(true);
}

void SecondGroupFold::ToggleFold() {
    constexpr float seconds = 0.32f;
    if (transition.IsRunning()) return;
    // Flipped before the shape is asked for, as the village's layout depends on it.
    isFolded = !isFolded;
    arrowRect->SetInteractable(false);
    contentCanvasGroup->SetInteractable(false);
    // Folding skips the layout, which in the village would squeeze the grid into one column while
    // it is still fading. Settle does it at the end.
    const Shape to = isFolded ? FoldedShape() : Prepare();
    transition = Tween::Sequence(this)
                     .Append(TweenSizeDelta(Rect(), to.size, seconds).SetEase(Movement()))
                     .Join(TweenAnchoredPosition(arrowRect->Rect(), to.arrow, seconds).SetEase(Movement()))
                     .Join(TweenAlpha(*contentCanvasGroup, isFolded ? 0 : 1, seconds)
                               .SetEase(isFolded ? Ease::OutQuad : Ease::InQuad))
                     .SetUnscaled()
                     .OnComplete([this] { Settle(); });
}

// ---- in the village

namespace {
constexpr int mostWithoutScrolling = 6;
constexpr glm::vec2 foldedInVillage{164, 100};
}  // namespace

void MainUI2DSecondGroupFoldController::LayOut(int visible) {
    contentRect->Get<GridLayout>()->SetFixedCount(visible == 1 || isFolded ? 1 : 2);
    LayoutNow(contentRect->Object());
    scrollRect->SwitchOn(!isFolded && visible > mostWithoutScrolling);
    scrollRect->StopMovement();
    contentRect->SetAnchoredPosition({contentRect->AnchoredPosition().x, 0});
}

SecondGroupFold::Shape MainUI2DSecondGroupFoldController::FoldedShape() const {
    return {foldedInVillage, {82, -50}};
}

SecondGroupFold::Shape MainUI2DSecondGroupFoldController::OpenShape(int visible) const {
    constexpr glm::vec2 arrow{-36, -50};
    if (visible <= 1) return {foldedInVillage, arrow};
    // Two columns, so each further row adds 110: five visible make three rows and 320. From seven
    // on the height stays at 375 and the rest is scrolled to.
    const float height = visible <= 2 ? 100 : visible <= 4 ? 210 : visible <= mostWithoutScrolling ? 320 : 375;
    return {{263, height}, arrow};
}

// ---- in the plaza

namespace {
constexpr float foldedWidth = 134;  // the arrow, and the rims around the row
}

void MainUISecondGroupFoldController::LayOut(int) {
    LayoutNow(contentRect->Object());
}

SecondGroupFold::Shape MainUISecondGroupFoldController::FoldedShape() const {
    return {{foldedWidth, Rect().SizeDelta().y}, {67, 0}};
}

SecondGroupFold::Shape MainUISecondGroupFoldController::OpenShape(int) const {
    // A row 300 wide gives 434 in all. The height is kept as it is, so just the width moves.
    return {{foldedWidth + contentRect->Size().x, Rect().SizeDelta().y}, {54, 0}};
}

}  // namespace client

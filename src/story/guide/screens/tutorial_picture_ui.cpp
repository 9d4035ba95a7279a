/*
 * Shows a row of pictures side by side and slides the row so that one page is in view. OnShow
 * fills the row and starts at page 0; arrows, marks and swipes all end in OnClik, which limits the
 * page, updates the marks and starts the slide. The pager moves the same row while a finger drags
 * it, so a running slide is stopped before either of them takes over.
 */
#include "story/guide/screens/tutorial_picture_ui.h"

#include <cmath>

#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(TutorialPictureUI)
REGISTER(TutorialPictureUISwipePager)

void TutorialPictureUI::OnShow(const Arg& args) {
    const auto* course = args.As<TutorialCourseDescArgs>();
    if (!course) return;
    title->SetText(course->title);
    callback = course->action;
    images.Fill(course->chaterContentInfo, [](Image& image, const TutorialCourseDescArgs::Page& page) {
        image.Show("GuideImages/" + page.courseImgId + InLanguage("_cht", "_en") + ".png");
    });
    // A slide left over from the last time would otherwise pull the row away from page 0.
    turning.Kill();
    nowPage = 0;
    contentTarget->SetAnchoredPosition({0, contentTarget->AnchoredPosition().y});
    ShowMarks();
}

void TutorialPictureUI::OnClose() {
    turning.Kill();
    // The callback is taken out before it runs, so it runs once, and a new one that it may cause
    // to be set is not lost.
    if (const auto closed = std::exchange(callback, nullptr)) closed();
}

void TutorialPictureUI::OnClik(int page) {
    constexpr float seconds = 0.3f;
    // std::clamp needs an upper limit that is not below the lower one.
    if (TotalPage() < 1) return Log::Error("TutorialPictureUI - totalPage <= 0，無法翻頁");
    nowPage = std::clamp(page, 0, TotalPage() - 1);
    ShowMarks();
    const float width = scrollRect->Viewport().Width();
    turning.Kill();
    // Page 2 at a width of 800 lies at x = -1600.
    turning =
        TweenAnchoredPosition(*contentTarget, {-width * float(nowPage), contentTarget->AnchoredPosition().y}, seconds);
}

void TutorialPictureUI::ShowMarks() {
    for (size_t i = 0; i < uiButton.size(); ++i) {
        // Marks beyond the number of pages are switched off.
        uiButton[i]->Object().SetActive(i < images.Size());
        uiButton[i]->Get<Image>()->SetSprite(int(i) == nowPage ? green : red);
    }
    // Also true for one page or none, so the close button is there in those cases, too.
    const bool isLast = nowPage >= TotalPage() - 1;
    arrowLeft->SetActive(nowPage > 0);
    arrowRight->SetActive(!isLast);
    closeUIBtn->Object().SetActive(isLast);
}

// ---- swipes

void TutorialPictureUISwipePager::OnBeginDrag(PointerEvent& event) {
    // contentThen stays empty, which makes OnDrag and OnEndDrag do nothing.
    if (tutorialPictureUI->TotalPage() < 2) return;
    Tween::KillTarget(*contentTarget);
    contentThen = contentTarget->AnchoredPosition().x;
    OnDrag(event);
}

/// The farther the finger, the less the page follows.
void TutorialPictureUISwipePager::OnDrag(PointerEvent& event) {
    if (!contentThen) return;
    const float way = event.position.x - event.pressedAt.x;
    const float part = std::min(std::abs(way) / float(std::max(Screen::Width(), 1)), 1.0f);
    // Grows quickly, then ever more slowly. With a width of 1000 and the default values, a tenth
    // of the screen moves the page by about 72, half by about 158 and all of it by 200.
    // resistanceFactor must not be 0, as its logarithm divides.
    const float follow =
        Rect().Width() * maxFollowPageWidthRatio * std::log1p(resistanceFactor * part) / std::log1p(resistanceFactor);
    contentTarget->SetAnchoredPosition(
        {*contentThen + std::copysign(follow, way), contentTarget->AnchoredPosition().y});
}

void TutorialPictureUISwipePager::OnEndDrag(PointerEvent& event) {
    if (!std::exchange(contentThen, std::nullopt)) return;
    const float way = event.position.x - event.pressedAt.x;
    const bool turns = std::abs(way) >= swipeThresholdScreenWidthRatio * float(Screen::Width());
    // Swiping left goes to the next page. A swipe that is too short calls OnClik with the current
    // page, which slides the row back; so does one past either end, because OnClik limits the
    // page.
    tutorialPictureUI->OnClik(tutorialPictureUI->NowPage() + (turns ? (way < 0 ? 1 : -1) : 0));
}

}  // namespace client

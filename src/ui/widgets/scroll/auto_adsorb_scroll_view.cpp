/*
 * Turns a scroll area into pages that snap into place. Refresh counts the pages, sizes the content
 * and starts the timer; drags and SetPage then merely choose curPage through GlideTo. Update moves
 * the scroll position towards that page each frame, and in a circle it reorders the children after
 * arrival. JumpTo sets page and position together, so that such a reordering does not show.
 */
#include "ui/widgets/scroll/auto_adsorb_scroll_view.h"

#include "core/subscriptions.h"
#include "engine/base/clock.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER(AutoAdsorbScrollView)
REGISTER(AutoAdsorbScrollViewV2)

namespace {

constexpr const char* turning = "SetPage";
constexpr float secondsPerPage = 4, close = 0.01f;

}  // namespace

void AutoAdsorbScrollView::Created() {
    scrollRect = Get<ScrollArea>();
}

GridLayout& AutoAdsorbScrollView::Layout() const {
    return *scrollRect->Content()->Get<GridLayout>();
}

void AutoAdsorbScrollView::DestoryContent() {
    scrollRect->Content()->Object().ClearChildren();
}

void AutoAdsorbScrollView::SetAuto(int cellCount) {
    // This can switch both off but does not switch them on again when pages are added.
    if (cellCount <= 2) isCycle = isAuto = false;
}

void AutoAdsorbScrollView::Refresh() {
    // A timer from an earlier Refresh would otherwise run beside the new one.
    CancelCalls(turning);
    totalPage = scrollRect->Content()->Object().ChildCount();
    // With 3 pages left, page 4 becomes 2; with none it becomes 0.
    curPage = std::clamp(curPage, 0, std::max(totalPage - 1, 0));
    SetAuto(totalPage);
    SetUpContent();
    if (isCycle) {
        // The first page gets a neighbour on both sides.
        scrollRect->Content()->Object().Child(totalPage - 1).SetIndex(0);
        JumpTo(1);
    }
    if (isAuto)
        CallLater(
            turning, secondsPerPage, [this] { SetPage(); }, secondsPerPage);
}

void AutoAdsorbScrollView::SetUpContent() {
    auto& layout = Layout();
    auto padding = layout.Padding();
    padding.y = padding.x;  // right as left
    layout.SetPadding(padding);
    layout.SetAlign(LayoutAlign::MiddleCenter);
    layout.SetFixedCount(1);
    scrollRect->isHorizontal = axis == 0;
    scrollRect->isVertical = axis == 1;

    // From the start of one page to the start of the next, gap included.
    const float pitch = layout.CellSize()[axis] + layout.Spacing()[axis];
    const float others = pitch * float(std::max(totalPage - 1, 0));
    auto& content = *scrollRect->Content();
    if (axis == 0)
        content.SetSizeDelta({others + padding.x + padding.y - layout.Spacing().x, content.SizeDelta().y});
    else
        content.SetSizeDelta({0, scrollRect->Viewport().Height() + others});
    if (axis == 1) JumpTo(0);
}

// ---- pages

/// As a fraction of the way that the content can be scrolled.
float AutoAdsorbScrollView::PositionOf(int page) const {
    // Of 5 pages, page 1 lies at 0.25 sideways but at 0.75 upright, where 1 is the top. A single
    // page would divide by zero.
    const float part = totalPage > 1 ? float(page) / float(totalPage - 1) : 0;
    return axis == 0 ? part : 1 - part;
}

void AutoAdsorbScrollView::JumpTo(int page) {
    curPage = page;
    auto position = scrollRect->Position();
    position[axis] = PositionOf(page);
    scrollRect->SetPosition(position);
}

void AutoAdsorbScrollView::GlideTo(int page) {
    coe = 0;
    isMove = true;
    curPage = page;
}

void AutoAdsorbScrollView::SetPage() {
    // In a circle, Update moves the current page inwards from the end, so there is a next one;
    // otherwise turning stops at the last page.
    if (curPage < totalPage - 1) SetPage(curPage + 1);
}

void AutoAdsorbScrollView::SetPage(int page) {
    if (!isDrag && !IsPress && page >= 0 && page < totalPage) GlideTo(page);
}

int AutoAdsorbScrollView::FindNearlyPage() const {
    const float now = scrollRect->Position()[axis];
    int nearest = curPage;
    // Of two pages equally near, the later one wins.
    for (int page = 0; page < totalPage; ++page)
        if (std::abs(PositionOf(page) - now) <= std::abs(PositionOf(nearest) - now)) nearest = page;
    return nearest;
}

void AutoAdsorbScrollView::Update() {
    if (isDrag || totalPage == 0) return;
    auto position = scrollRect->Position();
    const float target = PositionOf(curPage), away = target - position[axis];
    // The share grows with time and applies to what is left of the way, so the glide ends exactly
    // on the page. Without a duration it arrives in one step.
    coe += duration > 0 ? Clock::Delta() / duration : 1;
    if (away != 0) {
        position[axis] += away * std::clamp(coe, 0.0f, 1.0f);
        scrollRect->SetPosition(position);
    }
    if (!isMove || std::abs(away) > close) return;
    isMove = false;
    if (!isCycle) return;
    // At an end of the strip, the page from the other end comes next to it.
    auto& pages = scrollRect->Content()->Object();
    // Pages D A B C with D in view become C D A B, and the jump to 1 keeps D in view. The other
    // end mirrors this: with C in view they become A B C D, and the jump goes to 2.
    if (curPage == 0) {
        pages.Child(totalPage - 1).SetIndex(0);
        JumpTo(1);
    } else if (curPage == totalPage - 1) {
        pages.Child(0).SetIndex(totalPage - 1);
        JumpTo(totalPage - 2);
    }
}

// ---- drags

void AutoAdsorbScrollView::OnBeginDrag(PointerEvent& event) {
    isDrag = true;
    beginMousePos = event.position;
}

void AutoAdsorbScrollView::OnEndDrag(PointerEvent& event) {
    isDrag = false;
    const float way = event.position[axis] - beginMousePos[axis], length = std::abs(way);
    int page = curPage;
    // The test for a length above 0 matters when the threshold is 0: a drag without movement must
    // not lead to the last page.
    if (sliderMultPage && length >= sliderMultPageDis && length > 0)
        page = way > 0 ? 0 : totalPage - 1;
    else if (length >= sliderOnePageDis)
        page = FindNearlyPage();
    // A drag below the thresholds glides back to the page it came from. GlideTo is called directly
    // because SetPage would refuse while IsPress is set.
    GlideTo(page);
    DragEnded();
}

void AutoAdsorbScrollViewV2::DragEnded() {
    // GlideTo has already set the page, so this tells the target while the glide is still to come.
    Notify(NotifyKey::OnShopSpecialLight, CurPage());
}

void AutoAdsorbScrollViewV2::Disabled() {
    AutoAdsorbScrollView::Disabled();
    // The next Refresh starts the timer again if isAuto still holds.
    CancelCalls(turning);
}

}  // namespace client

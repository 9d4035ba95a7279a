/*
 * Shows a training slot either empty, with a plus, or holding a book. Init and SetData both begin
 * by restoring the resting state, so a slot can be changed in the middle of its animation. The
 * animation waits for the book's pictures before anything moves.
 */
#include "game/training/books/screens/book_up_item.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BookUpItem)

void BookUpItem::Init() {
    RestoreEquipVisualState();
    book->Object().SetActive(false);
    recommendation->SetActive(false);
    select->SetActive(false);
    plus->SetActive(true);
    button->SwitchOn(false);
}

void BookUpItem::SetData(const user_fable_info& shown, bool isRecommended, bool playEquipAnimation) {
    RestoreEquipVisualState();
    plus->SetActive(false);
    button->SwitchOn(true);
    recommendation->SetActive(isRecommended);
    book->Object().SetActive(true);
    const auto pictures = book->ShowAsync(shown);
    if (playEquipAnimation) PlayEquipAnimation(pictures).Forget();
}

Task<> BookUpItem::PlayEquipAnimation(Task<> pictures) {
    constexpr float startsBelow = 150, coverSeconds = 0.3f, detailSeconds = 0.1f;
    const auto run = entries.Begin();
    cover->SetAlpha(0);
    details->SetAlpha(0);
    co_await pictures;
    // The slot may have been emptied or given another book while the pictures loaded; then this
    // entry must not move the new content.
    if (!run) co_return;
    cover->Rect().SetAnchoredPosition({0, -startsBelow});
    entry = Tween::Sequence(this);
    entry.Append(TweenAnchoredPosition(cover->Rect(), {0, 0}, coverSeconds).SetEase(Ease::OutBack));
    entry.Join(TweenAlpha(*cover, 1, coverSeconds).SetEase(Ease::OutCubic));
    // The cover moves and fades in together for 0.3 seconds, and the details follow for 0.1.
    entry.Append(TweenAlpha(*details, 1, detailSeconds).SetEase(Ease::OutCubic));
}

/// Ends what moves. The cover rests in the middle of what holds it.
void BookUpItem::RestoreEquipVisualState() {
    entries.End();
    entry.Kill();
    cover->Rect().SetAnchoredPosition({0, 0});
    cover->SetAlpha(1);
    details->SetAlpha(1);
}

}  // namespace client

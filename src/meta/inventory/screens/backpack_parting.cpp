/*
 * Runs the mode in which the player marks things on a shelf and parts with them. Open has to come
 * first, since it sets the shelf that supplies marks, words and rewards. Refresh derives the
 * preview, caption and button from the current marks, and AskAndPart asks for consent before it
 * hands the marks to the shelf.
 */
#include "meta/inventory/screens/backpack_parting.h"

#include <algorithm>

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/backpack_shelf.h"
#include "story/events/remove_activity_reward_preview.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/icons/reward_icons.h"

namespace client {

REGISTER(BackpackParting)

void BackpackParting::Open(BackpackShelf& of) {
    shelf = &of;
    const auto& words = shelf->GetWords();
    tipText->SetText(Text(words.tip));
    Object().SetActive(true);
    shelf->LetMark(true);
}

void BackpackParting::Close() {
    // Ends the current run first, so that a question still open when the mode closes leads to
    // nothing, even if it is answered with yes.
    openings.End();
    Object().SetActive(false);
    shelf->LetMark(false);
    closed();
}

void BackpackParting::SelectAll(bool isOn) {
    shelf->MarkAll(isOn);
}

void BackpackParting::Refresh() {
    if (!IsOpen()) return;
    const auto marked = shelf->Marked();
    const auto reward = shelf->RewardFor(marked);
    ShowRewards(rewards, reward.Items, reward.BonusItemIds);
    // Set silently, so that showing the state does not act like a press and mark everything
    // through SelectAll.
    allToggle->SetOnSilently(shelf->AreAllMarked());
    confirmText->SetText(Caption(marked.size()));
    confirmButton->SetInteractable(!marked.empty() && !parting.IsPending());
}

/// Says how many will go: more may be marked than are in sight.
std::string BackpackParting::Caption(size_t count) const {
    const auto part = Text(shelf->GetWords().part);
    return count == 0 ? part : Format("{0} ({1})", part, count);
}

/// Those go that he saw when he was asked, as far as they still may.
Task<> BackpackParting::AskAndPart() {
    const auto run = openings.Begin();
    auto marked = shelf->Marked();
    const auto& words = shelf->GetWords();
    const auto reward = shelf->RewardFor(marked);
    // One precious thing among the marked is enough for the alert and its sterner question.
    const bool isPrecious = std::ranges::any_of(marked, [this](const auto& guid) { return shelf->IsPrecious(guid); });
    const bool isSure = co_await AskConfirm({.title = Text(words.dialogTitle),
                                             .isAlert = isPrecious,
                                             .content = Text(isPrecious ? words.alertQuestion : words.question),
                                             .items = reward.Items,
                                             .activityBonusItemIds = reward.BonusItemIds,
                                             .confirmText = Caption(marked.size())});
    if (!isSure || !run) co_return;
    // Marks may change during the question. If A, B and C were asked about and B, C and D are
    // marked now, B and C go: A is no longer marked, and D was never agreed to.
    std::erase_if(marked, [now = shelf->Marked()](const auto& guid) { return std::ranges::count(now, guid) == 0; });
    if (marked.empty()) co_return;
    // Set before the parting starts, so that Refresh can lock the button while it is pending and
    // free it afterwards.
    parting.changed = [this] { Refresh(); };
    co_await shelf->PartWith(marked, parting);
}

ButtonPlus* BackpackParting::ConfirmButton() const {
    return IsOpen() && confirmButton->IsInteractable() ? confirmButton.Get() : nullptr;
}

}  // namespace client

/*
 * Keeps what the two storage lists have in common: one chosen guid, shown in full on the page, and
 * while marking a set of marked guids. A tap ends in Choose or toggles a mark; both redraw the
 * list and then tell the owner through marked. Refresh refills the list through the subclass and
 * lets go of a choice that is no longer owned. An empty string means that nothing is chosen.
 */
#include "meta/inventory/screens/backpack_shelf.h"

#include <algorithm>

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/widgets/pet_order_bar.h"
#include "ui/framework/content_fade.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(BackpackShelf)

void BackpackShelf::Open(bool isOpen) {
    Object().SetActive(isOpen);
    filterButton->Object().SetActive(isOpen);
    room->SetActive(isOpen);
}

Task<> BackpackShelf::Refresh() {
    countText->SetText(ToText(Owned()));
    capacityText->SetText(ToText(Capacity()));
    if (!chosen.empty() && !IsOwned(chosen)) Choose("");
    listFocus->Cancel();
    // FillList puts the entries in before it returns and leaves just the pictures to wait for, so
    // IsEmpty, which InviteToChoose asks, already sees the new list.
    auto pictures = FillList();
    InviteToChoose();
    return pictures;
}

// ---- one of them

/// Whoever has just gone may still be in sight.
void BackpackShelf::Tap(const std::string& guid) {
    if (!IsOwned(guid)) return;
    if (!isMarking) return Choose(guid);
    if (marks.erase(guid) == 0) marks.insert(guid);
    List().Refresh();
    if (marked) marked();
}

void BackpackShelf::Choose(std::string guid) {
    chosen = std::move(guid);
    List().Refresh();
    InviteToChoose();
    if (chosen.empty()) {
        pages.End();
        page->SetActive(false);
    } else {
        const auto guids = Guids();
        // A chosen guid that the filter hides is not among the guids; place is then their number,
        // one past the last index, so the cell is tested before the focus moves.
        const auto place = std::ranges::find(guids, chosen) - guids.begin();
        if (const auto* cell = List().CellOf(int(place))) listFocus->Focus(&cell->Rect(), false);
        ShowInFull(chosen).Forget();
    }
    if (marked) marked();
}

void BackpackShelf::InviteToChoose() {
    invitation->SetActive(chosen.empty() && !IsEmpty());
}

/// What showed before fades out while this one loads.
Task<> BackpackShelf::ShowInFull(std::string guid) {
    constexpr float fadeSeconds = 0.1f;
    // Choose calls End on the same Generation when nothing is chosen, and the transition asks this
    // run through isActive whether it still counts.
    const auto run = pages.Begin();
    const CanvasGroupFadeTransition::Groups groups{CanvasGroupFadeTransition::GetOrAddCanvasGroup(page)};
    co_await PreparedContentFadeTransition<std::function<void()>>::Run(
        {.current = page->IsActive() ? groups : CanvasGroupFadeTransition::Groups(),
         .target = groups,
         .prepare = [this, guid] { return Prepare(guid); },
         .apply = [this](std::function<void()> show) { return Apply(std::move(show)); },
         .isActive = [run] { return bool(run); },
         .fadeOutSeconds = fadeSeconds,
         .fadeInSeconds = fadeSeconds});
}

Task<bool> BackpackShelf::Apply(std::function<void()> show) {
    page->SetActive(true);
    show();
    co_return true;
}

// ---- several of them

void BackpackShelf::LetMark(bool isMarkingNow) {
    isMarking = isMarkingNow;
    marks.clear();
    filterButton->SetInteractable(!isMarking);
    Choose("");
}

void BackpackShelf::MarkAll(bool isMarked) {
    marks.clear();
    if (isMarked) std::ranges::copy(Guids(), std::inserter(marks, marks.end()));
    List().Refresh();
    if (marked) marked();
}

std::vector<std::string> BackpackShelf::Marked() const {
    auto guids = Guids();
    // Marks outlive a refresh, even for things gone or filtered out, so they are checked here:
    // with marks a, b, c, a list of b, c, d and c no longer owned, the result is b.
    std::erase_if(guids, [this](const std::string& guid) { return !marks.contains(guid) || !IsOwned(guid); });
    return guids;
}

// ---- for the guide

ButtonPlus* BackpackShelf::ButtonAt(int index) const {
    const auto* cell = List().CellOf(index);
    return cell ? ButtonOf(*cell) : nullptr;
}

ButtonPlus* BackpackShelf::FirstButton() const {
    return ButtonAt(0);
}

ButtonPlus* BackpackShelf::LastButton() const {
    const int last = List().Count() - 1;
    List().ScrollTo(last);
    return ButtonAt(last);
}

}  // namespace client

/*
 * Shows books as covers in a virtual list, with one chosen and open in the detail panel. Choosing
 * sets chosenUid, refreshes the covers so that the frame moves, fills the panel and then calls
 * whenChosen. The covers hold only uids and look the books up when filled, so Refresh shows the
 * player's present levels.
 */
#include "game/training/books/widgets/fairytal_content_list.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/virtual_list.h"
#include "game/training/beast_master_data.h"
#include "game/training/books/widgets/fable_detail_panel.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(FairytalContentList)

Task<> FairytalContentList::ShowBooks(const std::vector<user_fable_info>& books) {
    std::vector<std::string> uids;
    for (const auto& book : books) uids.push_back(book.uid);
    emptyPage->SetActive(uids.empty());
    // Must be set before the list is shown, because Fill compares each uid with it to place the
    // frame.
    if (!uids.empty()) chosenUid = uids.front();
    covers.Reset("FairytalContentList");
    list->Show<BookItem>(uids, [this](BookItem& item, const std::string& uid) { Fill(item, uid); });
    list->Get<ScrollArea>()->SetPosition({0, 1});
    if (!uids.empty()) ShowChosen();
    covers.CompleteWhenIdle();
    return covers.WaitAsync(Token());
}

void FairytalContentList::Fill(BookItem& item, const std::string& uid) {
    const auto& master = *Player().beastMasterData;
    const auto& book = master.GetServerToUserFableInfo(uid);
    covers.Track(item.book->ShowAsync(book), "Prophecy:" + uid);
    item.select->SetActive(uid == chosenUid);
    item.recommendation->SetActive(recommended.contains(uid));
    // The lock marks a book at level 0 that the player can't learn yet. One that is ready to be
    // learned shows without it.
    item.lock->SetActive(book.fb_lv == 0 && !master.IsOwnUnlockProphecy(uid));
    Extensions::On(*item.button, [this, uid] {
        if (uid != chosenUid) Choose(uid);
    });
}

void FairytalContentList::Refresh() {
    list->Refresh();
    if (list->Count() > 0) ShowChosen();
}

void FairytalContentList::Choose(const std::string& uid) {
    chosenUid = uid;
    list->Refresh();
    ShowChosen();
}

void FairytalContentList::Choose(const user_fable_info& book) {
    chosenUid = book.uid;
    list->Refresh();
    // Shows the row as given, and not the player's own, so a book from an old record keeps its
    // level of then. A later Refresh goes back to the player's row.
    ShowInFull(book);
}

void FairytalContentList::ShowChosen() {
    ShowInFull(Player().beastMasterData->GetServerToUserFableInfo(chosenUid));
}

void FairytalContentList::ShowInFull(const user_fable_info& book) {
    fableDetailPanel->OnShow(book);
    if (whenChosen) whenChosen();
}

}  // namespace client

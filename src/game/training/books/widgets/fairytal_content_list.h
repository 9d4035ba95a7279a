#pragma once

#include <functional>
#include <set>

#include "game/training/books/widgets/fairytale_book.h"
#include "ui/framework/load_ready_gate.h"

namespace engine {
class VirtualList;
}

namespace client {

class FableDetailPanel;

/// A list of the player's fable books. The chosen one shows in full beside it.
class FairytalContentList : public Component {
    DESCRIBE(FairytalContentList, Component, FIELDS(list, fableDetailPanel, emptyPage))

 public:
    /// From the top, with the first one chosen. Over when the covers in sight are there, or known to be missing.
    Task<> ShowBooks(const std::vector<user_fable_info>& books);
    /// As the player's record has them now.
    void Refresh();
    void Choose(const std::string& uid);
    /// One that need not be in the list, at a level of its own.
    void Choose(const user_fable_info& book);
    /// The last one that was chosen, also when the list is empty by now; empty before the first one.
    const std::string& Chosen() const { return chosenUid; }

    std::function<void()> whenChosen;   ///< also when the chosen book has changed
    std::set<std::string> recommended;  ///< uids of those that bear the mark

    Ref<FableDetailPanel> fableDetailPanel;

 private:
    void Fill(BookItem& item, const std::string& uid);
    void ShowChosen();
    void ShowInFull(const user_fable_info& book);

    Ref<VirtualList> list;
    Ref<SceneObject> emptyPage;
    std::string chosenUid;
    UITransitionLoadReadyGate covers{"FairytalContentList"};
};

}  // namespace client

#pragma once

#include <set>

#include "meta/inventory/item.h"

namespace client {

/// Which new items of the bag the player has not looked at yet; only some categories are worth a red dot. An item that
/// was seen is new again when more of it arrives.
class BagNoticeReadState {
 public:
    /// An item as a full list of the bag has it.
    void SyncItem(const ItemBase& item);
    void TrackItemAmountChanged(const ItemBase& item, int oldAmount);
    void ForgetItem(const std::string& guid);
    /// The player has seen it.
    void ConfirmItem(const ItemBase& item);
    /// After a login everything is new.
    void ResetForLogin();

    bool IsUnreadNoticeItem(const ItemBase& item) const;
    bool HasUnreadPropNotice() const { return !props.pending.empty(); }
    bool HasUnreadMatNotice() const { return !materials.pending.empty(); }
    bool HasAnyUnreadNotice() const { return HasUnreadPropNotice() || HasUnreadMatNotice(); }

    static void NotifyBagNoticeChanged();
    static bool HasNoticeCategory(int category);

 private:
    struct Marks {
        std::set<std::string> pending, confirmed;
    };
    /// Null for an item of another kind.
    Marks* MarksOf(const ItemBase& item);
    /// An item that has changed its list.
    void TakeAlong(const std::string& guid, Marks& to);

    Marks props, materials;
};

}  // namespace client

#pragma once

#include <cstdint>

#include "meta/inventory/item_list.h"

namespace client {

/// Items and fashion that are kept apart from the bag for a while.
class StorageData {
 public:
    static constexpr int limitReqNum = 30;

    /// Takes over how many there are now; from 0 down it is gone. Other things than items and fashion are refused.
    void AddItem(const std::string& id, int amount);
    void DelItem(const std::string& id, int amount);
    void Clear() { storage.Clear(); }
    bool HasAnyItem() const { return !storage.IsEmpty(); }

    const ItemList& Items() const { return storage; }
    int64_t secondsRemaining = 0;

 private:
    ItemList storage;
};

}  // namespace client

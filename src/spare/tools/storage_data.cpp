/*
 * Keeps amounts for ids that begin with "IT" or "AT" and ignores others.
 */
#include "spare/tools/storage_data.h"

namespace client {

namespace {

bool CanBeStored(const std::string& id) {
    return id.starts_with("IT") || id.starts_with("AT");
}

}  // namespace

void StorageData::AddItem(const std::string& id, int amount) {
    if (!CanBeStored(id)) return;
    storage.CInvAdd(id, id, 0, 0, {}, amount);
    // The amount is set, not summed: 5 and then 3 leaves 3.
    if (const auto item = storage.GetAllItemByGid(id)) item->amount = amount;
}

void StorageData::DelItem(const std::string& id, int amount) {
    if (!CanBeStored(id)) return;
    // Here too the amount is what remains.
    if (amount < 1)
        storage.CInvDel(id);
    else if (const auto item = storage.GetAllItemByGid(id))
        item->amount = amount;
}

}  // namespace client

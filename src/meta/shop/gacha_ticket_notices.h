#pragma once

#include <string>

#include "data/tables/rows/wishing_pool_data.h"

namespace client {

/// Marks the gacha pools for which the player got tickets and has not looked since. Kept on the device for each
/// account.
class GachaTicketNotices {
 public:
    /// Something is drawn with that material.
    static bool IsToken(const std::string& materialId);
    /// It is always open, or its activity runs.
    static bool IsPoolAvailable(const wishing_pool_data& pool);

    /// After tickets came or went.
    void Refresh() const;
    bool HasUnread(const std::string& eventId) const;
    bool HasAnyUnread() const;

    /// The player looks at that pool now, until ClearViewed.
    void MarkViewed(const std::string& eventId);
    void ClearViewed() { viewedPool.clear(); }

 private:
    std::string viewedPool, viewedBy;
};

}  // namespace client

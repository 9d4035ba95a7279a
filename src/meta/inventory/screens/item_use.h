#pragma once

#include <boost/json/array.hpp>

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"

namespace client {

/// Uses something of the bag, and uses it once: until the server has answered, or will not answer any more, another tap
/// does nothing.
///
///     ItemUse use{this};                                // a member of the screen
///
///     use.used = [this](const std::string&) { Close(); };
///     use.pendingChanged = [this] { RefreshButton(); };  // grey while IsPending()
///     use.Use(itemId, count);                            // at the tap
///
/// A server that refuses says why by itself.
class ItemUse {
 public:
    /// The server reads the number as 16 bits.
    static constexpr int mostAtOnce = 32767;

    explicit ItemUse(Component* of) : owner(of), request(of), subscriptions(of) {}

    /// The choice is what the item's kind asks for.
    void Use(const std::string& itemId, int count, boost::json::array choice = {});
    bool IsPending() const { return request.IsPending(); }

    std::function<void(const std::string& itemId)> used;  ///< also when the server says so after the time is up
    std::function<void()> pendingChanged;

 private:
    void OnAmount(const std::string& id, int amount);

    Component* owner;  // this is a member of it
    CoveredRequest request;
    Subscriptions subscriptions;
    std::string usedId;
    int owned = 0;  // as the server has said last
};

}  // namespace client

#pragma once

#include "net/packet_fields.h"
#include "ui/framework/covered_request.h"

namespace client {

/// Uses something of the bag, once however often the player taps.
///
///     ItemUse use{this};                          // a member of the screen
///
///     use.answered = [this] { Close(); };
///     use.changed = [this] { RefreshButton(); };  // grey while IsPending()
///     use.Use(itemId, count);                     // at the tap
///
/// A server that refuses says why by itself.
class ItemUse : public CoveredRequest {
 public:
    /// The server reads the number as 16 bits.
    static constexpr int mostAtOnce = 32767;

    using CoveredRequest::CoveredRequest;

    /// The choice is what the item's kind asks for.
    void Use(const std::string& itemId, int count, const Values& choice = {});
};

}  // namespace client

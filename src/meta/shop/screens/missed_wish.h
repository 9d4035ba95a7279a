#pragma once

#include <string>

#include "core/subscriptions.h"

namespace DataPacket {
struct CGacha;
struct CSignal;
}  // namespace DataPacket

namespace client {

struct wishing_pool_data;

/// Shows what a wish has brought to a player who left the springs before, or whose connection broke.
class MissedWish : public engine::ProcessWide {
 public:
    /// The server is asked to draw from that pool.
    static void Expect(const std::string& eventId);

 private:
    void OnSignal(const DataPacket::CSignal& packet);
    void OnGacha(const DataPacket::CGacha& packet);
    void ShowLatest(const wishing_pool_data& from) const;

    std::string pool;               ///< its event
    int since = 0, latestSeen = 0;  ///< this wish and the last answer, on the server's clock
    bool isBack = false;
    Subscriptions subscriptions{this};  ///< until what was drawn is known
};

}  // namespace client

#pragma once

#include <string>

#include "core/subscriptions.h"

namespace DataPacket {
struct CGacha;
struct CSignal;
}  // namespace DataPacket

namespace client {

/// When the connection breaks in the middle of a wish, shows what it has brought once the player is back.
class MissedWish : public engine::ProcessWide {
 public:
    /// The server is asked to draw from that pool.
    static void Expect(const std::string& eventId);

 private:
    void OnSignal(const DataPacket::CSignal& packet);
    void OnGacha(const DataPacket::CGacha& packet);
    void Show() const;

    std::string pool;  ///< its event
    int since = 0;     ///< on the server's clock
    bool isBack = false;
    Subscriptions subscriptions{this};  ///< until what was drawn is known
};

}  // namespace client

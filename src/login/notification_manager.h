#pragma once

#include "core/singleton_base.h"

namespace client {

/// While the game is out of sight, the system reminds the player of the farm: of each egg that becomes ready, and of
/// the income that grows no more.
class NotificationManager : public SingletonBase<NotificationManager> {
    DESCRIBE(NotificationManager, SingletonBase<NotificationManager>)

 public:
    /// Asks for the publisher's messages and for the player's permission. Made at the first call.
    static void Init();

 private:
    void FocusChanged(bool hasFocus) override;
    static void GeneNotification();
    static void FarmNotification();
    static void SendNotification(const std::string& text, int64_t seconds);
};

}  // namespace client

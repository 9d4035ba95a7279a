#pragma once

#include "core/subscriptions.h"
#include "engine/device/services.h"

namespace client {

/// Tells Firebase of starts, logins and new characters. What happens before the service is ready is lost.
class FirebaseManager final : public ProcessWide {
 public:
    static constexpr const char* service = "Firebase";

    FirebaseManager();

 private:
    void UploadLogin(const std::string& nid);
    void UploadCreateCharacter(const std::string& nid);
    /// Every value goes as text.
    void UploadEvent(std::string name, const std::string& nid, boost::json::object values = {});

    const std::shared_ptr<std::atomic<bool>> isReady = std::make_shared<std::atomic<bool>>(false);
    Subscriptions subscriptions{this};
};

}  // namespace client

/*
 * Sends a few events straight to Firebase, without a queue. The constructor subscribes, starts the
 * service and reports the start of the game; UploadEvent is the common way out and sends nothing
 * until the service has reported success. That readiness is one atomic flag, shared with the
 * callback.
 */
#include "login/analytics/firebase_manager.h"

#include "app/analytics_events.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/device/device.h"

namespace client {

FirebaseManager::FirebaseManager() {
    subscriptions.Listen<&FirebaseManager::UploadLogin>(AnalyticsEvents::reconnected);
    subscriptions.Listen<&FirebaseManager::UploadCreateCharacter>(AnalyticsEvents::characterRequested);

    // The callback holds its own copy of the shared pointer, so the flag stays valid even if the
    // answer comes after the manager is destroyed.
    Platform<Analytics>::Get().Start(service, [ready = isReady](const std::string& error) {
        *ready = error.empty();  // perhaps on another thread
        if (error.empty())
            Log::Info("[FireBase] Create and hold a reference to your FirebaseApp");
        else
            Log::Warning("[FireBase] Could not resolve all Firebase dependencies: {}", error);
    });
    const std::string& nid = PlayerSetting::Login::nid;
    UploadEvent("app_open", nid);
    UploadEvent("spend_virtual_currency", nid,
                {{"virtual_currency_name", "AppPlatform"}, {"value", Device::OperatingSystem()}});
}

void FirebaseManager::UploadLogin(const std::string& nid) {
    UploadEvent("login", nid);
}

void FirebaseManager::UploadCreateCharacter(const std::string& nid) {
    // The count is the text "1" and not a number, in keeping with the rule that values go as text.
    UploadEvent("spend_virtual_currency", nid, {{"virtual_currency_name", "CreateCharacter"}, {"value", "1"}});
}

void FirebaseManager::UploadEvent(std::string name, const std::string& nid, boost::json::object values) {
    // Atomic, because the callback may set the flag on another thread while this one reads it.
    if (!*isReady) return;
    // Adds the character id to every event here, so callers pass just their own values; a
    // "character" among those would be overwritten.
    values["character"] = nid;
    const auto error = Platform<Analytics>::Get().Send(service, {.name = std::move(name), .values = std::move(values)});
    Log::Info("[FireBase] Upload Event {}", error.empty() ? "Success" : "Failure");
}

}  // namespace client

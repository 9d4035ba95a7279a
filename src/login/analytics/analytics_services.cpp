/*
 * Creates one manager for each analytics service that the platform has and keeps it for the whole
 * run.
 */
#include "login/analytics/analytics_services.h"

#include "engine/base/process_state.h"
#include "login/analytics/facebook_manager.h"
#include "login/analytics/firebase_manager.h"
#include "login/analytics/tiktok_manager.h"

namespace client {

namespace {

struct Services {
    std::unique_ptr<FacebookManager> facebook;
    std::unique_ptr<TikTokManager> tikTok;
    std::unique_ptr<FirebaseManager> firebase;
};
ProcessState<Services> running;

template <class Manager>
void Start(std::unique_ptr<Manager>& manager) {
    // The null check makes a repeated StartAnalytics harmless: a second manager would subscribe
    // again and report its events twice.
    if (!manager && Platform<Analytics>::Get().Has(Manager::service)) manager = std::make_unique<Manager>();
}

}  // namespace

void StartAnalytics() {
    Start(running->firebase);
    Start(running->facebook);
    Start(running->tikTok);
}

}  // namespace client

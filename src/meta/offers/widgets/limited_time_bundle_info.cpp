/*
 * Shows a countdown to the nearest end of a bundle and hides itself when there is none; CheckShow
 * decides this on enabling, on a bundle message and when the countdown ends.
 */
#include "meta/offers/widgets/limited_time_bundle_info.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/offers/bundle.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(LimitedTimeBundleInfo)

void LimitedTimeBundleInfo::Created() {
    subscriptions.Listen<&LimitedTimeBundleInfo::CheckShow>(CommonServices::ClientManager().CTimeBundle);
}

void LimitedTimeBundleInfo::CheckShow() {
    const int left = Player().bundles->BundlesMinCountdown();
    Object().SetActive(left > 0);
    const auto wording = [](int64_t seconds) { return Text("event_gift", Bundle::TimeLeftText(seconds)); };
    // Asking again at the end either starts the countdown of the next bundle or hides the button.
    if (left > 0) Countdown::On(*countdownText, wording).ShowFor(left, [this] { CheckShow(); });
}

void LimitedTimeBundleInfo::ShowList() {
    UI().ShowNext(UIType::LimitedTimeBundleUI).Forget();
}

}  // namespace client

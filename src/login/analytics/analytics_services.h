#pragma once

namespace client {

/// Starts the analytics services that this platform has, once in a run. They hear of the player by AnalyticsEvents.
void StartAnalytics();

}  // namespace client

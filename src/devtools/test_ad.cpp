/*
 * Starts an advertisement with the reward kind NONE and hands it three handlers, which log the
 * reward, the closing or the failure.
 */
#include "devtools/test_ad.h"

#include "engine/base/log.h"
#include "ui/system/advertisement_ui.h"

namespace client {

using namespace engine;

Task<> TestAd::PlayAdReward() {
    return WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = [] { Log::Info("給獎勵"); },
                                                              .onClosed = [] { Log::Info("關閉廣告"); },
                                                              .onFailed = [] { Log::Error("廣告開啟失敗 : "); }});
}

}  // namespace client

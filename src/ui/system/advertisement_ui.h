#pragma once

#include "app/advertisement_data.h"
#include "ui/framework/ui_base.h"

namespace client {

/// Lies over the game until a film is there.
class AdvertisementUI : public UIBase {
    DESCRIBE(AdvertisementUI, UIBase)
};

/// What a film leads to. A film that is left early is closed without a reward.
struct AdvertisementEvents {
    std::function<void()> onRewarded, onClosed = {};
    std::function<void()> onFailed = {};  ///< no film came; the player has been told
};

/// Shows the player a film and tells of his reward, or rewards him at once where the server wants no films. A second
/// film that is asked for takes the place of one that still loads.
Task<> WatchAdvertisement(AdvertisementRewardEnum reward, AdvertisementEvents events);

}  // namespace client

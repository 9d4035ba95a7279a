#pragma once

#include "engine/scene/second_ticker.h"
#include "world/maps/map_base.h"

namespace client {

/// The map of the towers, which begin anew each week.
class TowerMap : public MapBase {
    DESCRIBE(TowerMap, MapBase)

 public:
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

    /// Until the towers begin anew, at the end of Saturday: on that day by the second, before in days.
    static std::string TimeUntilReset(int64_t serverTime);

 private:
    void Enabled() override;
    void Disabled() override { clock.Stop(); }

    std::vector<std::string> EpisodeIds() const override { return EpisodeIdsOf(EpisodeType::Tower); }
    void FillPlace(PlaceIcon& icon, const Episode& episode) override;
    void OnPlace(const Episode& episode) override;

    Task<> Climb(std::string episodeId);

    bool hasEnteredTower = false;  ///< then the guide need not point at one any more
    SecondTicker clock{this};
};

}  // namespace client

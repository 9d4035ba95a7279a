#pragma once

#include "core/subscriptions.h"
#include "world/maps/map_base.h"

namespace client {

/// The map of the places that yield materials. The player fights there for tickets or free tries, or sweeps a place: he
/// clears its latest stage again without a fight. When nothing is left, a film brings one more sweep.
class ResourceMap : public MapBase {
    DESCRIBE(ResourceMap, MapBase)

 public:
    Control* PlotGuideControl(PlotGuideTargetId) const override { return nullptr; }

 private:
    void InitOnceEvents() override;

    std::vector<std::string> EpisodeIds() const override { return EpisodeIdsOf(EpisodeType::Resource); }
    void FillPlace(PlaceIcon& icon, const Episode& episode) override;
    void OnPlace(const Episode& episode) override;

    void Sweep(const std::string& episodeId);
    static void OfferFilm(const std::string& episodeId);
    void OnTriesChanged();

    Subscriptions subscriptions{this};
};

}  // namespace client

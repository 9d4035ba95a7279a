#pragma once

#include "core/subscriptions.h"
#include "world/maps/map_base.h"

namespace DataPacket {
struct CEpisodeUnlock;
}

namespace client {

/// The map of the story's stages, easy or hard: both stand on the same places, under the same clouds.
class AdventureMap : public MapBase {
    DESCRIBE(AdventureMap, MapBase, FIELDS(clouds))

 public:
    void OnOption(int index) override;
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void Open() override;

    std::vector<std::string> EpisodeIds() const override;
    bool HasIcon(const Episode& episode) const override { return episode.Type() == difficulty; }
    std::string PlaceNameOf(const std::string& episodeId) const override;
    void FillPlace(PlaceIcon& icon, const Episode& episode) override;
    void OnPlace(const Episode& episode) override;

    void SetDifficulty(int type);
    void RefreshClouds();
    void OnUnlock(const DataPacket::CEpisodeUnlock& packet);

    std::vector<Ref<SceneObject>> clouds;  ///< each is called as the easy episode that it hides
    int difficulty = EpisodeType::Adventure;
    Subscriptions subscriptions{this};
};

}  // namespace client

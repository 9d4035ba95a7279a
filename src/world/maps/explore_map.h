#pragma once

#include "core/subscriptions.h"
#include "world/maps/explore_guest.h"
#include "world/maps/map_base.h"

namespace DataPacket {
struct CDayTime;
struct CEggHunt;
}  // namespace DataPacket

namespace client {

/// The areas where eggs are looked for. Each has a zone for the day and one for the night; what is not open yet lies
/// under a cloud.
class ExploreMap : public MapBase, public IExploreMap {
    DESCRIBE(ExploreMap, MapBase,
             FIELDS(dayBg, nightBg, clouds, dayClearSprite, nightClearSprite, allDayClearSprite, guest))

 public:
    Task<bool> ZoomOutFrom(UIType panel) override;
    void NotifyReturnedFromEggZone() override { guideHasReturnedFromEggZone = true; }

    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void Open() override;
    std::vector<std::string> EpisodeIds() const override;
    void FillPlace(PlaceIcon& icon, const Episode& episode) override;
    void OnPlace(const Episode& episode) override;

    void OnEggHunt(const DataPacket::CEggHunt& packet);
    void OnDayTime(const DataPacket::CDayTime& packet);
    void SetHuntCount(const std::string& zoneId, int count);

    void RefreshSky();
    void RefreshAreas();
    void RefreshCloud(SceneObject& cloud) const;
    void RefreshBadge(PlaceIcon& icon, const episode_data& area) const;
    void RefreshGuest();
    bool ShouldGlowExploreMapBack() const;

    Ref<SceneObject> dayBg, nightBg;
    std::vector<Ref<SceneObject>> clouds;  // in the order of the areas, called "Cloud_" and how their zones' ids begin
    std::shared_ptr<const Sprite> dayClearSprite, nightClearSprite, allDayClearSprite;
    Ref<ExploreGuest> guest;

    std::map<std::string, int> huntCounts;  // by area: the last that came, of its day or of its night
    bool guideHasReturnedFromEggZone = false;
    Subscriptions subscriptions{this};
};

}  // namespace client

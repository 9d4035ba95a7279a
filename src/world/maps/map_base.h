#pragma once

#include <map>

#include "game/fight/neighbours.h"
#include "game/stages/episode.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"
#include "world/maps/map_control.h"
#include "world/maps/map_side_panel.h"
#include "world/maps/place_icon.h"

namespace client {

class BigMapUI;

/// A map with an icon for each episode. It stands in the world, before a camera of its own, and BigMapUI has one at a
/// time. A map derives from it and says which episodes it has, what their icons show, and what a tap opens:
///
///     void FillPlace(PlaceIcon& icon, const Episode& episode) override { icon.clear->SetActive(episode.clear); }
///     void OnPlace(const Episode& episode) override { Visit(episode.Id(), UIType::StageUI, episode.latestUnlock); }
///
/// Whoever visits a place goes near it: the camera glides there while the panel of the place's screen slides in, and
/// back to the old view when it leaves.
class MapBase : public UIBase, public IStageMap, public IPlotGuideHub, public virtual IZoomingMap {
    DESCRIBE(MapBase, UIBase, FIELDS(mapControl, balloon, placeIconPrefab, places))

 public:
    Task<bool> ZoomOutFrom(UIType panel) override;
    void PrepareStageUiCloseForBattleReturn() override;

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    /// The way back lies on the screen, all else on the map.
    Camera* PlotGuideCamera(PlotGuideTargetId target) const override {
        return target == PlotGuideTargetId::ExploreMapBack ? nullptr : &mapControl->GetCamera();
    }

    /// The first or the second of the options that BigMapUI offers for this map.
    virtual void OnOption(int) {}

 protected:
    /// All that the map has, in the order of their table.
    virtual std::vector<std::string> EpisodeIds() const = 0;
    /// Those that have an icon now.
    virtual bool HasIcon(const Episode&) const { return true; }
    /// The name of the place where it stands; several may share one.
    virtual std::string PlaceNameOf(const std::string& episodeId) const { return episodeId; }
    /// All but picture and name.
    virtual void FillPlace(PlaceIcon& icon, const Episode& episode) = 0;
    virtual void OnPlace(const Episode& episode) = 0;

    /// As it is shown: the balloon where it was last, and all icons.
    virtual void Open();
    void OnShow(const Arg&) override;
    void OnDisplay() override;

    /// Builds the icons anew.
    void CreatePlaces();
    /// Fills those that are there.
    void RefreshPlaces();
    /// Null for an episode without one.
    PlaceIcon* IconOf(const std::string& episodeId) const;
    /// As the server told; locked and without stages where it did not.
    static std::shared_ptr<const Episode> EpisodeOf(const std::string& episodeId);
    static std::vector<std::string> EpisodeIdsOf(int type);

    /// Balloon and camera go there; at once without a time.
    void MoveToPlace(const std::string& episodeId, float seconds = 0);
    /// Opens the screen of a place beside it.
    void Visit(const std::string& episodeId, UIType screen, Arg arg) {
        GoNear(episodeId, screen, std::move(arg)).Forget();
    }

    /// For screens that cover the map: as near as Visit comes, at once.
    void JumpNear(const std::string& episodeId, UIBase& screen);
    /// Null while the map is open alone.
    static BigMapUI* Shell();

    static constexpr float balloonMoveDuration = 0.7f, zoomDuration = 0.3f;

    Ref<MapControl> mapControl;
    std::string nowEpisodeId;  ///< where the balloon is

 private:
    RectTransform* FindPlace(const std::string& episodeId) const;
    void MoveBalloon(const RectTransform& place, float seconds);
    Task<> GoNear(std::string episodeId, UIType screen, Arg arg);
    void BeginVisit(const std::string& episodeId, UIBase& screen);
    Task<> GoBack(float seconds);

    Ref<RectTransform> balloon;
    Ref<PlaceIcon> placeIconPrefab;
    std::vector<Ref<RectTransform>> places;  // each is called as the episode that stands there

    std::map<std::string, Ref<PlaceIcon>> placeIcons;

    /// The screen that the player has gone near a place for, and what he saw before.
    struct VisitedPlace {
        UIType screen;
        MapView before;
    };
    std::optional<VisitedPlace> visited;
};

}  // namespace client

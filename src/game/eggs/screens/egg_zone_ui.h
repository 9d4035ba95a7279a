#pragma once

#include "core/subscriptions.h"
#include "game/eggs/screens/egg_bait_popup.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"
#include "world/maps/map_side_panel.h"

namespace DataPacket {
struct CEggHunt;
}

namespace client {

class EggZoneBeasts;
class TokenInfo;

/// Here the player looks for eggs: who lives in the zone, how likely each element is, and what bait changes about it.
/// The panel lies over the map of all zones. Its argument is the id of the zone.
class EggZoneUI : public UIBase, public IMapTransitionBoundaryPanel, public IPlotGuideHub {
    DESCRIBE(EggZoneUI, UIBase,
             FIELDS(TITLE(LocationName), HuntCountTxt, baitInfo, beasts, COUNT(genusProbabilityTexts, 3), eggMendal,
                    COUNT(mendalSprites, 4), popup, baitBack, searchBtn, returnBtn, SearchingArea, backdrop),
             OPERATIONS(Search, OpenPopup, ResetAppliedSetting, ExitToBigMap))

 public:
    Task<> PlayMapEnterTransitionAsync(float seconds) override { return panel.SlideIn(seconds); }
    Task<> PlayMapExitTransitionAsync(float seconds) override { return panel.SlideOut(seconds); }
    float MapTransitionPanelRightFixedRatioX() const override { return panel.RightEdge(); }

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& zone) override;
    void OnClose() override;
    bool TryConsumeUIManagerBack() override;

    void RefreshZone();
    void SetBait(EggBait newBait);

    void Search();
    void Hunt();
    void OpenPopup();
    void ResetAppliedSetting() { SetBait({}); }
    void OnHunt(const DataPacket::CEggHunt& packet);
    void ShowFind(const boost::json::array& data);

    void ExitToBigMap();
    /// The guide has nothing more to show here.
    bool ShouldGlowEggZoneBack() const;

    Ref<Label> LocationName, HuntCountTxt;
    Ref<TokenInfo> baitInfo;
    Ref<EggZoneBeasts> beasts;
    std::vector<Ref<Label>> genusProbabilityTexts;  ///< water, fire, wind
    Ref<Image> eggMendal;
    std::vector<std::string> mendalSprites;  ///< by ExploreMendalStateType
    Ref<EggBaitPopup> popup;
    Ref<SceneObject> baitBack;  ///< takes back what he has settled on
    Ref<ButtonPlus> searchBtn, returnBtn;
    Ref<RectTransform> SearchingArea;
    Ref<SceneObject> backdrop;  ///< where no map lies behind

    std::string zoneId;
    EggChances chances;
    EggBait bait;
    bool guideHuntCompleted = false;
    MapSidePanel panel{this, SearchingArea};
    CoveredRequest hunting{this};
    Subscriptions subscriptions{this};
};

}  // namespace client

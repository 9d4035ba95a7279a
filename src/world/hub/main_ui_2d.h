#pragma once

#include "router/neighbours.h"
#include "ui/framework/plot_guide.h"
#include "world/hub/hub_landscape.h"
#include "world/hub/main_ui.h"

namespace client {

class HubPage;
class MainGameUICenterPage;
class MainGameUIEntryMenu;
class MainGameUILeftPage;
class MainGameUIRightPage;
class QuestFollowingGroup;

/// The village, on three pages side by side. Arrows lead from one to the next, and so does a swipe.
class MainUI2D : public MainUI, public IHubEntries, public IPlotGuideHub {
    DESCRIBE(MainUI2D, MainUI,
             FIELDS(hubPageRoot, villagePage, squarePage, gatesPage, entryMenu, guideGlow, questFollowing))

 public:
    /// Behind the curtain; dropped while another page is on its way.
    Task<> ShowHubPage(HubPlace place);

    // What a house offers floats beside it, and all but the village is hidden meanwhile.
    void ShowFloatMenu(const std::vector<std::string>& lines, const std::string& npcId) override;
    void CloseFloatMenu();
    void ShowResourceMap() override;

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;
    RectTransform* PlotGuideRect(PlotGuideTargetId target) const override;
    bool LightUpPlotGuideTarget(PlotGuideTargetId target) override;

    Task<> WaitUITransitionReady(CancelToken token) override;
    std::string GetUITransitionReadyDebugText() const override;

 private:
    /// A finger on its way, perhaps to another page.
    struct Press {
        glm::vec2 at{0, 0};
        double time = 0;
        Ref<ButtonPlus> house;  ///< that it began on, if any
    };

    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg& arg) override;
    void OnDisplay() override;
    void Update() override;
    bool TryHandleActionEscape() override;

    HubPage& PageAt(HubPlace place) const;
    void TurnTo(HubPlace newPlace);
    void BeginPress(glm::vec2 at);
    void EndPress(glm::vec2 at);
    void OnFloatOptionPicked(const std::string& command);

    Ref<RectTransform> hubPageRoot;
    Ref<MainGameUILeftPage> villagePage;
    Ref<MainGameUICenterPage> squarePage;
    Ref<MainGameUIRightPage> gatesPage;
    Ref<MainGameUIEntryMenu> entryMenu;
    Ref<RectTransform> guideGlow;
    Ref<QuestFollowingGroup> questFollowing;

    HubPlace place = HubPlace::Square;
    bool isPageSwitching = false;
    std::optional<Press> press;
    std::vector<Ref<SceneObject>> hiddenMainUiChrome;
};

}  // namespace client

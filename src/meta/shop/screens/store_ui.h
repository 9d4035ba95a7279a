#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/screens/store_item.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/load_ready_gate.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
}

namespace client {

class TokenInfo;
struct store_data;

/// Sells things for the currencies of the game: a tab for each store, whose goods the player can have renewed. Its
/// argument is a list of stores.
class StoreUI : public UIBase, public IUITransitionLoadReady, public IPlotGuideHub {
    DESCRIBE(StoreUI, UIBase,
             FIELDS(tokenInfo, ROW(tab), storeItemViewport, ROW(storeItem), refreshTimeGroup, refreshTimeTxt, timeGroup,
                    timeTxt, refreshGroup, refreshBtn, refreshCostTxt, freeRefreshBtn))

 public:
    Task<> WaitUITransitionReady(CancelToken token) override { return loading.WaitAsync(std::move(token)); }
    std::string GetUITransitionReadyDebugText() const override { return loading.GetDebugText(); }

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    int PlotGuidePageVersion() const override { return hubPageVersion; }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& stores) override;
    void OnHide() override { loading.CompleteNow(); }
    void OnClose() override { loading.CompleteNow(); }
    bool UseDefaultBackTransition() const override { return true; }

    void OpenStore();
    void ShowTabs();
    void Turn(int store);
    Task<> FadeTo(int store);

    void OnGoodsArrived();
    void OnGoodsChanged(int store);
    /// Shows what the open store sells; over when all pictures are there.
    Task<> RefreshStoreItems();
    void RefreshRules(const store_data& store);
    Task<> CountDown();

    void UpdateRefreshBtn();
    Task<> PayForNewGoods();
    void WatchFilmForNewGoods();
    Task<> RenewGoods(StoreData::Refresh how);

    Ref<TokenInfo> tokenInfo;
    Ref<Toggle> tab;
    TemplateRows<Toggle> tabs{tab};
    Ref<CanvasGroup> storeItemViewport;
    Ref<StoreItem> storeItem;
    TemplateRows<StoreItem> storeItems{storeItem};
    Ref<Label> refreshTimeTxt, timeTxt, refreshCostTxt;
    Ref<SceneObject> refreshTimeGroup, timeGroup, refreshGroup;
    Ref<ButtonPlus> refreshBtn, freeRefreshBtn;

    std::vector<int> openedStoreTypes;
    int curStoreType = 0;
    int turnsTo = 0;  ///< the store that a fade leads to, else the open one
    bool hasShownGoods = false;
    int hubPageVersion = 0;
    UITransitionLoadReadyGate loading;
    Generation fades{this}, countdowns{this};
    CoveredRequest renewal{this};
    Subscriptions subscriptions{this};
};

}  // namespace client

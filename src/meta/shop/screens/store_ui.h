#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/screens/store_item.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/turning_content.h"

namespace client {

class TokenInfo;
struct store_data;

/// Sells things for the currencies of the game: a tab for each store, whose goods the player can have renewed. Its
/// argument is a list of stores.
class StoreUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(StoreUI, UIBase,
             FIELDS(tokenInfo, ROW(tab), goods, ROW(storeItem), refreshTimeGroup, refreshTimeTxt, timeGroup, timeTxt,
                    refreshGroup, refreshBtn, refreshCostTxt, freeRefreshBtn))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& stores) override;
    bool UseDefaultBackTransition() const override { return true; }

    void OpenStore();
    void ShowTabs();
    void OnGoodsArrived();
    void OnGoodsChanged(int store);
    /// What nobody needs twice, such as clothes and books, is gone once the player has it.
    void OnOwnedChanged() { OnGoodsChanged(goods->Shown()); }
    /// Shows what a store sells; over when all pictures are there.
    Task<> RefreshStoreItems(int store);
    void RefreshRules(const store_data& store);

    void UpdateRefreshBtn();
    Task<> PayForNewGoods();
    void WatchFilmForNewGoods();

    Ref<TokenInfo> tokenInfo;
    Ref<Toggle> tab;
    TemplateRows<Toggle> tabs{tab};
    Ref<TurningContent> goods;  ///< of the open store
    Ref<StoreItem> storeItem;
    TemplateRows<StoreItem> storeItems{storeItem};
    Ref<Label> refreshTimeTxt, timeTxt, refreshCostTxt;
    Ref<SceneObject> refreshTimeGroup, timeGroup, refreshGroup;
    Ref<ButtonPlus> refreshBtn, freeRefreshBtn;

    std::vector<int> openedStoreTypes;
    CoveredRequest renewal{this};
    Subscriptions subscriptions{this};
};

}  // namespace client

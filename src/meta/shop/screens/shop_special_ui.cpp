/*
 * Shows offers in a paged scroll view with a row of marks. A tap on a mark sets the page and
 * recolors the marks through Light, which also runs on OnShopSpecialLight. A tap on an offer
 * compares the player's balance with a fixed price and opens MoneyNotEnoughUI when it is too low.
 */
#include "meta/shop/screens/shop_special_ui.h"

#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/token_info.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/scroll/auto_adsorb_scroll_view.h"

namespace client {

REGISTER(ShopSpecialUI)

void ShopSpecialUI::InitOnceEvents() {
    subscriptions.Listen<&ShopSpecialUI::Light>(NotifyKey::OnShopSpecialLight);
    for (size_t i = 0; i < _offers.size(); ++i) Extensions::On(*_offers[i], [i] { Buy(i); });
    for (size_t i = 0; i < _buttonTagList.size(); ++i)
        Extensions::On(*_buttonTagList[i], [this, page = int(i)] {
            _autoAdsorbScrollViewV2->SetPage(page);
            Light(page);
        });
}

void ShopSpecialUI::OnShow(const Arg& title) {
    // As gives null when the argument is no string, and the default title is used.
    const auto* text = title.As<std::string>();
    _title->SetText(text ? *text : Text("ui_mall_special"));
    mobiInfo->SetData(PlayerData::mobiId, true);
    _autoAdsorbScrollViewV2->Refresh();
    // Asked of the view after its Refresh, as the current page need not be the first.
    Light(_autoAdsorbScrollViewV2->CurPage());
}

void ShopSpecialUI::Light(int page) {
    constexpr Color lit(0.5f, 0.5f, 0.5f);
    // The mark of the current page is grey, the others white; a page outside the list leaves them
    // all white.
    for (size_t i = 0; i < _buttonTagList.size(); ++i)
        _buttonTagList[i]->Object().Get<Image>()->SetColor(int(i) == page ? lit : Color::white);
}

void ShopSpecialUI::Buy(size_t offer) {
    constexpr int price = 150;
    if (Player().mobi >= price) return Log::Info("點擊購買 >>>>>> com.t{}", offer + 1);
    Log::Info("購買商品, 魔幣不足");
    UI().Show(UIType::MoneyNotEnoughUI, false).Forget();
}

}  // namespace client

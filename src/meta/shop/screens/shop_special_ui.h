#pragma once

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace client {

class AutoAdsorbScrollViewV2;
class ButtonPlus;
class TokenInfo;

/// Featured offers, one large picture after the other, with a mark for each. Nothing can be bought here yet. Its
/// argument may be a title.
class ShopSpecialUI : public UIBase {
    DESCRIBE(ShopSpecialUI, UIBase,
             FIELDS(TITLE(_title), mobiInfo, _autoAdsorbScrollViewV2, COUNT(_offers, 3), COUNT(_buttonTagList, 3)))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& title) override;
    bool UseDefaultBackTransition() const override { return true; }

    void Light(int page);
    static void Buy(size_t offer);

    Ref<Label> _title;
    Ref<TokenInfo> mobiInfo;
    Ref<AutoAdsorbScrollViewV2> _autoAdsorbScrollViewV2;
    std::vector<Ref<ButtonPlus>> _offers, _buttonTagList;
    Subscriptions subscriptions{this};
};

}  // namespace client

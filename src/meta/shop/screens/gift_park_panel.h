#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/screens/gift_park_item.h"
#include "meta/shop/screens/mall_panel.h"
#include "ui/widgets/turning_content.h"

namespace engine {
class Toggle;
}

namespace client {

class GiftParkBanner;

/// Packages in tabs, each for a group of them, and above them pictures of the newest.
class GiftParkPanel : public MallPanel {
    DESCRIBE(GiftParkPanel, MallPanel,
             FIELDS(banner, COUNT(toggles, 5), COUNT(noticeItems, 5), cards, ROW(giftParkItem)))

 public:
    Task<> Refresh() override;
    /// A tab that does not exist is the first one.
    void OpenTab(int newTab);

 private:
    void Created() override;
    bool HasTab(int number) const { return number >= 0 && number < int(toggles.size()); }
    void FollowBanner(int toTab);
    Task<> ShowGroup(int ofTab);
    void ShowNews();

    Ref<GiftParkBanner> banner;
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<SceneObject>> noticeItems;
    Ref<TurningContent> cards;
    Ref<GiftParkItem> giftParkItem;
    TemplateRows<GiftParkItem> items{giftParkItem};

    int tab = 0;
    Subscriptions subscriptions{this};
};

/// The special packages of the day: a large one and some small ones.
class SpecialGiftPanel : public MallPanel {
    DESCRIBE(SpecialGiftPanel, MallPanel, FIELDS(TimeText, bigItem, smallItems))

 public:
    Task<> Refresh() override;

 private:
    void Created() override;
    void ShowNews() { Refresh().Forget(); }

    Ref<Label> TimeText;
    Ref<GiftParkItem> bigItem;
    std::vector<Ref<GiftParkItem>> smallItems;
    Subscriptions subscriptions{this};
};

}  // namespace client

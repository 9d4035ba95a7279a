#pragma once

#include "core/subscriptions.h"
#include "router/neighbours.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/turning_content.h"

namespace engine {
class Toggle;
}

namespace client {

class GiftParkPanel;
class MallPanel;
class NoticeItem;
class TokenInfo;

/// The mall: a panel for each MallType. Its argument may be MallArgs.
class MallUI : public UIBase, public IMallPanels {
    DESCRIBE(MallUI, UIBase,
             FIELDS(mobiInfo, COUNT(tabToggles, 4), panels, COUNT(pages, 4), giftPark, giftParkNotice, moonCardNotice))

 public:
    void SwitchPanel(MallType type, int giftParkTab) override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnDisplay() override;
    void OnHide() override { Leave(); }
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }

    Task<> ShowPanel(size_t type);
    void Leave();

    Ref<TokenInfo> mobiInfo;
    std::vector<Ref<Toggle>> tabToggles;  ///< by MallType, as the pages
    Ref<TurningContent> panels;
    std::vector<Ref<MallPanel>> pages;
    Ref<GiftParkPanel> giftPark;
    Ref<NoticeItem> giftParkNotice, moonCardNotice;

    bool hasSeenOffers = false;  ///< those of the gift park, since it was shown
};

}  // namespace client

#pragma once

#include <vector>

#include "core/subscriptions.h"

namespace client {

class NoticeItem;
enum class NoticeId;
enum class UIType;

/// The gifts for first payments and for signing in, and those that lead to each other: each has a button while it runs.
class HubOffers : public Component {
    DESCRIBE(HubOffers, Component,
             FIELDS(firstRechargeBtn, RechargeBtn690, RechargeBtn1690, SevenDaySignin, chainGiftBtn,
                    firstRechargeNotice, RechargeNotice690, RechargeNotice1690, SevenDaySigninNotice),
             OPERATIONS(ShowFirstRechargeUI, ShowRecharge690UI, ShowRecharge1690UI, ShowDragonBoatRecharge))

 public:
    void ShowFirstRechargeUI();
    void ShowRecharge690UI();
    void ShowRecharge1690UI();
    void ShowDragonBoatRecharge();

 private:
    struct Offer {
        const char* eventId;
        UIType screen;
        const Ref<SceneObject>& button;
        const Ref<NoticeItem>& dot;
        NoticeId tellsOf;
    };

    void Created() override;
    void Enabled() override;
    std::vector<Offer> Offers() const;
    void Refresh();
    void Show(size_t offer);

    Ref<SceneObject> firstRechargeBtn, RechargeBtn690, RechargeBtn1690, SevenDaySignin, chainGiftBtn;
    Ref<NoticeItem> firstRechargeNotice, RechargeNotice690, RechargeNotice1690, SevenDaySigninNotice;
    Subscriptions subscriptions{this};
};

}  // namespace client

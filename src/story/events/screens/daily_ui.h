#pragma once

#include "core/subscriptions.h"
#include "engine/base/date_time.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class ScrollBar;
}

namespace client {

class ButtonPlus;
class ItemIcon;
class ScrollFocusController;
class TokenInfo;
struct daily_punch;

/// A day of the month, and what signing in brings on it.
class DailyItem : public Component {
    DESCRIBE(DailyItem, Component, FIELDS(dayText, itemIcon, sign, signBtn, reSignBtn, todayFrame))

 public:
    /// One before today that he has missed can be made up for.
    void SetData(const daily_punch& row, bool isSigned, int today);

    Ref<ButtonPlus> signBtn, reSignBtn;

 private:
    Ref<Label> dayText;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> sign, todayFrame;  // the stamp, and what marks today
};

/// A reward for so many signed days.
class AccItem : public Component {
    DESCRIBE(AccItem, Component, FIELDS(dayText, itemIcon, signObj, signBtn, highLightFrame))

 public:
    void SetData(const daily_punch& row, bool isCollected, bool canCollect);

    Ref<ButtonPlus> signBtn;

 private:
    Ref<Label> dayText;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> signObj, highLightFrame;
};

/// The calendar in which the player signs in, once a day. Opened with `true`, it signs today by itself.
class DailyUI : public UIBase {
    DESCRIBE(DailyUI, UIBase, FIELDS(mobiInfo, leftTimeText, scrollFocus, ROW(dailyItem), progressBar, ROW(accItem)))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& signsIn) override;
    void OnClose() override { Notify(NotifyKey::CheckUiQueueFlag); }
    void Update() override;

    void Refresh();
    void ShowDays();
    void ShowRewards();

    Task<> AutoSign();
    /// False when there is nothing to sign.
    bool Sign(int day);
    /// After a second he can ask again, should there be no answer.
    Task<> Rest(Ref<ButtonPlus> pressed);
    void ReSign(int day);
    void PayForDay(int day);
    void OnNews();

    Ref<TokenInfo> mobiInfo;
    Ref<Label> leftTimeText;  // until the month ends
    Ref<ScrollFocusController> scrollFocus;
    Ref<DailyItem> dailyItem;
    Ref<ScrollBar> progressBar;  // towards the rewards for many days
    Ref<AccItem> accItem;

    TemplateRows<DailyItem> dailyItems{dailyItem};
    TemplateRows<AccItem> accItems{accItem};
    DateTime::Parts today{};  // when the calendar was filled: its days belong to that month
    CoveredRequest reSigning{this};
    Subscriptions subscriptions{this};
};

}  // namespace client

#pragma once

#include "core/deadline.h"
#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class ItemIcon;

/// A way to spare the player a wait: an item, the premium currency, or an advertisement.
struct EggCd02UIType {
    static constexpr const char* advertisement = "adIcon";

    std::string itemGuid;
    std::string needCountId;  ///< names the row of `args` that says how many of the item it takes
    std::function<void()> Action = {};
};

struct EggCd02UIArgs {
    std::vector<EggCd02UIType> ways;
    int seconds = 0;  ///< that are left
};

class EggCd02UIItem : public Component {
    DESCRIBE(EggCd02UIItem, Component, FIELDS(itemIcon, titleSource, comnBtnCost, comnBtnText, comnBtnCostText))

 public:
    void Show(const EggCd02UIType& way, int secondsLeft);
    /// There is nothing left to shorten.
    void ResetItemBtn();

 private:
    void Offer(const std::string& label, const std::string& cost, bool canBeUsed);

    Ref<ItemIcon> itemIcon;
    Ref<Label> titleSource, comnBtnText, comnBtnCostText;
    Ref<ButtonPlus> comnBtnCost;
};

/// Counts down a wait in hours and minutes, and offers ways to shorten it. Its argument is an EggCd02UIArgs.
class EggCd02UI : public UIBase {
    DESCRIBE(EggCd02UI, UIBase, FIELDS(TITLE(cdTime), ROW(itemTemplate)))

 public:
    static std::string GetParsedTimeTextFromSeconds(int64_t seconds);

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void Refresh();

    Ref<Label> cdTime;
    Ref<EggCd02UIItem> itemTemplate;
    TemplateRows<EggCd02UIItem> items{itemTemplate};
    EggCd02UIArgs args;
    Deadline end;
    Subscriptions subscriptions{this};
};

}  // namespace client

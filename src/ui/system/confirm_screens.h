#pragma once

#include "core/subscriptions.h"
#include "engine/ui/image.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// Says something, with things to look at if there are any; the player agrees, or not.
class ConfirmMessageUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(ConfirmMessageUI, UIBase,
             FIELDS(TITLE(titleText), alert, contentText, ROW(itemIcon), confirmButton, cancelButton, confirmText,
                    cancelText))

 public:
    bool IsPlotGuideActive() const override { return false; }  // only others lead here
    Control* PlotGuideControl(PlotGuideTargetId target) const override;
    bool TryConsumeUIManagerBack() override;

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> titleText, contentText, confirmText, cancelText;
    Ref<SceneObject> alert;
    Ref<ItemIcon> itemIcon;
    Ref<ButtonPlus> confirmButton;
    Ref<Button> cancelButton;
    TemplateRows<ItemIcon> items{itemIcon};
};

/// Lets the player choose one of several answers.
class ConfirmOptionsUI : public UIBase {
    DESCRIBE(ConfirmOptionsUI, UIBase, FIELDS(TITLE(titleText), alert, contentText, ROW(itemIcon), ROW(optionButton)))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> titleText, contentText;
    Ref<SceneObject> alert;
    Ref<ItemIcon> itemIcon;
    Ref<ButtonPlus> optionButton;
    TemplateRows<ItemIcon> items{itemIcon};
    TemplateRows<ButtonPlus> options{optionButton};
};

/// Asks before something is spent. Who owns too little is told so, and may be offered a way to get more; else the
/// dialog notices when it comes.
class ConfirmSpendUI : public UIBase {
    DESCRIBE(ConfirmSpendUI, UIBase,
             FIELDS(TITLE(titleText), contentText, contentDisableText, cost, iconImage, amountText, amountSpentText,
                    confirmButton, cancelButton, confirmText))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnClose() override;
    void OnAmounts();
    void Refresh();

    Ref<Label> titleText, contentText, contentDisableText, amountText, amountSpentText, confirmText;
    Ref<SceneObject> cost;
    Ref<Image> iconImage;
    Ref<ButtonPlus> confirmButton;
    Ref<Button> cancelButton;
    ConfirmSpendArgs args;
    std::function<void()> cancel;  // runs at the close unless the player has confirmed
    Subscriptions subscriptions{this};
};

}  // namespace client

/*
 * Fills the three confirm dialogs from their arguments and binds their buttons. In each of them a
 * press closes the dialog before the chosen callback runs. The message and options dialogs are set
 * up once per showing, while the spend dialog keeps its arguments and redraws when owned amounts
 * change. Its cancel callback hangs on the close itself, not on a button.
 */
#include "ui/system/confirm_screens.h"

#include <numeric>

#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "ui/widgets/icons/reward_icons.h"

namespace client {

REGISTER(ConfirmMessageUI)
REGISTER(ConfirmOptionsUI)
REGISTER(ConfirmSpendUI)

namespace {

/// A press closes the dialog first; what it leads to may open the next one.
template <class AnyButton>
void CloseThen(UIBase& dialog, AnyButton& button, std::function<void()> then) {
    Extensions::On(button, [&dialog, then = std::move(then)] {
        // Binding anew may destroy this very lambda with its captures, so the callback is copied
        // to the stack before Close.
        const auto next = then;  // the press may bind the button anew
        dialog.Close();
        if (next) next();
    });
}

/// Without a text there is no room for one either.
void Write(Label& label, const std::string& text) {
    // Hides the parent, so the frame around the label goes too.
    label.Object().Parent()->SetActive(IsValid(text));
    label.SetText(text);
}

const std::string& Either(const std::string& text, const std::string& otherwise) {
    return IsValid(text) ? text : otherwise;
}

}  // namespace

// ---- a message

void ConfirmMessageUI::OnShow(const Arg& obj) {
    const auto args = obj.To<ConfirmMessageArgs>();
    titleText->SetText(args.title);
    alert->SetActive(args.isAlert);
    Write(*contentText, args.content);
    itemIcon->Object().Parent()->SetActive(!args.items.empty());
    ShowRewards(items, args.items, args.activityBonusItemIds, args.showItemInfo);
    // Without a confirm callback the message is mere news, and the cancel button alone remains.
    confirmButton->Object().SetActive(args.confirm != nullptr);
    confirmText->SetText(Either(args.confirmText, Text("SYSTEM_410002")));
    const char* const no = args.confirm ? "410004" : "SYSTEM_410002";  // mere news is not cancelled
    cancelText->SetText(Either(args.cancelText, Text(no)));
    CloseThen(*this, *confirmButton, args.confirm);
    CloseThen(*this, *cancelButton, args.cancel);
}

Control* ConfirmMessageUI::PlotGuideControl(PlotGuideTargetId target) const {
    const bool isShown = target == PlotGuideTargetId::ConfirmMessageConfirm && confirmButton->Object().IsActive();
    return isShown ? confirmButton.Get() : nullptr;
}

/// Mere news is read, however it closes; whoever sent it may wait for that.
bool ConfirmMessageUI::TryConsumeUIManagerBack() {
    const bool isNews = !confirmButton->Object().IsSwitchedOn();
    // Going through the button closes the dialog and runs the cancel callback, just as a press
    // would. A real question returns false and leaves the back action to the caller.
    if (isNews) cancelButton->clicked();
    return isNews;
}

// ---- a choice

void ConfirmOptionsUI::OnShow(const Arg& obj) {
    const auto args = obj.To<ConfirmOptionsArgs>();
    titleText->SetText(args.title);
    alert->SetActive(args.isAlert);
    Write(*contentText, args.content);
    itemIcon->Object().Parent()->SetActive(!args.items.empty());
    ShowRewards(items, args.items, {});

    // The shorter list decides, so each row has both a text and a callback: three texts with two
    // callbacks give two rows.
    std::vector<size_t> shown(std::min(args.options.size(), args.optionTexts.size()));
    std::iota(shown.begin(), shown.end(), size_t(0));
    options.Fill(shown, [&](ButtonPlus& button, size_t i) {
        button.Object().GetBelow<Label>(Among::All)->SetText(args.optionTexts[i]);
        CloseThen(*this, button, args.options[i]);
    });
}

// ---- a price

void ConfirmSpendUI::InitOnceEvents() {
    subscriptions.Listen<&ConfirmSpendUI::OnAmounts>(amountsChanged);
}

void ConfirmSpendUI::OnShow(const Arg& obj) {
    args = obj.To<ConfirmSpendArgs>();
    cancel = args.cancel;
    // No callback here: closing runs OnClose, which calls cancel. Passing it here as well would
    // run it twice.
    CloseThen(*this, *cancelButton, nullptr);
    Refresh();
}

/// Where the button may lead to more, it stays as it was: it must not begin to pay under the player's finger.
void ConfirmSpendUI::OnAmounts() {
    // Also skipped while hidden, or when no item is named whose amount could be looked up.
    if (!IsDisplayed() || !IsValid(args.itemId) || args.confirmDisable) return;
    args.amountOwned = StoreTool::GetCurrencyCount(args.itemId);
    Refresh();
}

void ConfirmSpendUI::Refresh() {
    // Owning exactly the price is enough: 100 of 100 passes, 99 does not.
    const bool isEnough = args.amountOwned >= args.amountSpent;
    titleText->SetText(args.title);
    Write(*contentText, args.content);
    contentDisableText->Object().SetActive(!isEnough);
    contentDisableText->SetText(args.contentDisable);

    const bool hasItem = IsValid(args.itemId);
    cost->SetActive(hasItem);
    if (hasItem) {
        const ItemData data(args.itemId);
        iconImage->Show(IsValid(args.iconKey)               ? args.iconKey
                        : data && IsValid(data.SmallIcon()) ? data.SmallIconKey()
                                                            : std::string());
        amountText->SetText(std::to_string(args.amountOwned));
        amountText->SetColor(isEnough ? Color::white : Color(1, 0, 0));
        amountSpentText->SetText(std::to_string(args.amountSpent));
    }

    // With 99 of 100 the button leads to confirmDisable if there is one; otherwise it is switched
    // off. With enough it always pays.
    const bool offersMore = !isEnough && args.confirmDisable;
    confirmText->SetText(Either(offersMore ? args.confirmDisableText : args.confirmText, Text("410002")));
    confirmButton->SetInteractable(isEnough || offersMore);
    // The choice is fixed at binding, so Refresh must bind again whenever the amount changes.
    Extensions::On(*confirmButton, [this, confirm = offersMore ? args.confirmDisable : args.confirm] {
        const auto next = confirm;
        // Cleared before Close, or OnClose would report a cancel for a confirmed purchase.
        cancel = nullptr;
        Close();
        if (next) next();
    });
}

void ConfirmSpendUI::OnClose() {
    // The member is emptied before the call, so a further close cannot run the callback a second
    // time.
    if (const auto unconfirmed = std::exchange(cancel, nullptr)) unconfirmed();
}

}  // namespace client

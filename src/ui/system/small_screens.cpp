/*
 * Fills small screens from what they are opened with: a message with two buttons and optional
 * items, a screen that takes touches, and hints. A button of the message runs its own action and
 * then closes, while OnClose() runs a separate close action. FreezeUI::Show() reuses a screen that
 * is already up, and a hint is filled before it is handed back.
 */
#include "ui/system/small_screens.h"

#include "app/assets/entity_path.h"
#include "core/control_bindings.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(ComnUITextMessage)
REGISTER(FreezeUI)
REGISTER(HintPref)
REGISTER(LinkTextHint)
REGISTER(MoneyNotEnoughUI)

// ---- ComnUITextMessage

namespace {

/// Tables write blanks of many kinds, at which lines would not break.
std::string WithPlainBlanks(std::string text) {
    // Each of these blanks takes several bytes in UTF-8 and is replaced whole by one plain blank.
    // The search resumes at that plain blank, which doesn't match, so two in a row are both
    // replaced.
    for (const std::string_view blank : {"\u00A0", "\u3000"})
        for (size_t at = 0; (at = text.find(blank, at)) != std::string::npos;) text.replace(at, blank.size(), " ");
    return text;
}

}  // namespace

void ComnUITextMessage::OnShow(const Arg& obj) {
    const auto args = obj.To<ComnUITextMessageArgs>();
    if (args.PopUpPos) rectPopUp->SetAnchoredPosition(popUpPos);
    _title->SetText(args.title);
    _desc->Object().Parent()->SetActive(IsValid(args.content));
    _desc->SetText(WithPlainBlanks(args.content));
    _warningIcon->SetActive(args.isAlert);

    auto things = args.itemBases;
    // Nulls must go first: the row is hidden when nothing is left, and the filling below
    // dereferences each item. A null and one item give one icon, a null alone gives none.
    std::erase(things, nullptr);
    itemIcon->Object().Parent()->SetActive(!things.empty());
    items.Fill(things, [](ItemIcon& icon, const std::shared_ptr<ItemBase>& item) {
        icon.SetItem(item->gid, item->amount);
        icon.SetRarity(item->rank);
    });

    closeAction = args.closeAction;
    const auto bind = [this](ButtonPlus& button, std::function<void()> action, ButtonClickSoundType sound) {
        Extensions::On(
            button,
            [this, action = std::move(action)] {
                // An empty action is allowed; the button then only closes.
                if (const auto first = action) first();
                Close();
            },
            sound);
    };
    bind(*_btnConfirm, args.confirmAction, ButtonClickSoundType::Confirm);
    bind(*_btnCancel, args.cancelAction, ButtonClickSoundType::Common);
}

void ComnUITextMessage::OnClose() {
    Object().SetActive(false);  // whoever put it up destroys it
    // Emptied before it is called, so a second close, even one from within the action, doesn't run
    // it again.
    if (const auto action = std::exchange(closeAction, nullptr)) action();
}

// ---- FreezeUI

Task<> FreezeUI::Show(std::string text) {
    // With the screen up only its text changes and nothing is awaited. Otherwise the text travels
    // as the argument that OnShow() reads.
    auto* shown = UI().CheckIsShowing(UIType::FreezeUI) ? UI().GetComponent<FreezeUI>(UIType::FreezeUI) : nullptr;
    if (shown)
        shown->SetText(text);
    else
        co_await UI().Show(UIType::FreezeUI, text);
}

void FreezeUI::Close() {
    UI().Hide(UIType::FreezeUI);
}

void FreezeUI::OnShow(const Arg& obj) {
    if (const auto* text = obj.As<std::string>()) SetText(*text);
}

/// Without a text it takes touches unseen.
void FreezeUI::SetText(const std::string& text) {
    Object().FindDeep("_Node@Bg")->SetActive(!text.empty());
    Object().FindDeep("_Node@Text")->Get<Label>()->SetText(text);
}

// ---- HintPref

Task<Ref<HintPref>> HintPref::GetParsedHintPref(HintPrefType hintPrefType, std::string text, Ref<SceneObject> parent) {
    const auto hint = co_await UI().LoadWithClone<HintPref>(EPPath::BundlePath("HintPref"), parent, {});
    // The load may give null, which is then returned as it is, so callers must check the result.
    if (hint) hint->ParsingEquipHintPref(hintPrefType, text);
    co_return hint;
}

void HintPref::ParsingEquipHintPref(HintPrefType type, const std::string& text) {
    // Both nodes are dereferenced whatever the type, so the prefab must have the two of them.
    auto& normal = *Object().Find("~Node@NormalType");
    auto& bubble = *Object().Find("~Node@BubbleType");
    normal.SetActive(type == HintPrefType::NORMAL);
    bubble.SetActive(type == HintPrefType::BUBBLE);
    (type == HintPrefType::BUBBLE ? bubble : normal).FindDeep<Label>("Text")->SetText(text);
}

// ---- LinkTextHint

void LinkTextHint::OnShow(const Arg& obj) {
    // The argument is the id of a text, not the text itself. One of another type leaves the label
    // unchanged.
    if (const auto* id = obj.As<std::string>()) detailText->SetText(Text(*id));
}

// ---- MoneyNotEnoughUI

void MoneyNotEnoughUI::OnGoToShop() {
    Close();
    UI().ShowNext(UIType::MallUI).Forget();
}

}  // namespace client

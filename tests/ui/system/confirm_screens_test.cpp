/*
 * Confirmation dialogs are opened from the real catalog with callbacks that append words to one
 * string, then pressed by simulated fingers or closed by the back key. The string shows which
 * callback ran, how often and in what order. Opening steps the engine until the show is done, plus
 * one frame, before a test touches the dialog's parts.
 */
#include "ui/system/confirm_screens.h"

#include "data/state/data_center.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// The dialogs as they stand in the catalog.
class ConfirmScreensTest : public EngineTest {
 protected:
    ConfirmScreensTest() { Assets::Install(std::make_unique<DiskCatalog>("catalog")); }

    template <class T>
    T& Open(UIType type, const Arg& args) {
        const auto shown = UI().Show(type, args);
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }) && shown.Result());
        Step();
        // The reference stays the manager's; the caller only borrows it.
        return *UI().GetComponent<T>(type);
    }
    static SceneObject& Part(const Component& dialog, std::string_view name) { return *dialog.Object().FindDeep(name); }
    std::function<void()> Note(const char* what) {
        return [this, what] { heard += what; };
    }
    std::string heard;
};

TEST_F(ConfirmScreensTest, ButtonClosesTheDialogAndThenRunsItsAction) {
    auto& dialog = Open<ConfirmMessageUI>(
        UIType::ConfirmMessage,
        ConfirmMessageArgs{.title = "A", .confirm = [this] {
                               // The action looks at the screen while it runs, so "closed" proves
                               // that closing comes first.
                               heard = UI().CheckIsShowing(UIType::ConfirmMessage) ? "still open" : "closed";
                           }});
    EXPECT_FALSE(Part(dialog, "Items").IsActive());
    EXPECT_FALSE(Part(dialog, "Content").IsActive());
    Finger().Tap(Part(dialog, "Confirm"));
    EXPECT_EQ(heard, "closed");
}

TEST_F(ConfirmScreensTest, TwoFingersConfirmOnce) {
    // The player owns 9 and spends 5, so the confirm button is open to both fingers.
    const auto args = [this] { return ConfirmSpendArgs{.amountOwned = 9, .amountSpent = 5, .confirm = Note("spent")}; };
    const Component* dialogs[] = {
        &Open<ConfirmMessageUI>(UIType::ConfirmMessage, ConfirmMessageArgs{.title = "A", .confirm = Note("said")}),
        &Open<ConfirmSpendUI>(UIType::ConfirmSpend, args())};
    // The dialog opened last is pressed first, then the one opened before it.
    for (const auto* dialog : {dialogs[1], dialogs[0]}) {
        const auto place = Finger::PlaceOf(Part(*dialog, "Confirm"));
        // The events go out as down 0, down 1, up 0, up 1, so both fingers are on the button
        // before either lets go.
        for (const auto kind : {InputEvent::PointerDown, InputEvent::PointerUp})
            for (const int finger : {0, 1}) Input::Post({.kind = kind, .pointer = finger, .position = place});
        Step();
        Step();
    }
    // A second confirmation would show as "spentspent" or "saidsaid".
    EXPECT_EQ(heard, "spentsaid");
}

TEST_F(ConfirmScreensTest, TheBackKeyReadsMereNews) {
    // Without a confirm action the message is mere news, and closing it with the back key runs the
    // cancel action.
    const auto& dialog = Open<ConfirmMessageUI>(UIType::ConfirmMessage, ConfirmMessageArgs{.cancel = Note("read")});
    EXPECT_EQ(dialog.PlotGuideControl(PlotGuideTargetId::ConfirmMessageConfirm), nullptr);
    UI().CloseTopPopup();
    EXPECT_EQ(heard, "read");
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
}

TEST_F(ConfirmScreensTest, OnlyTheCancelButtonCancelsAQuestion) {
    // A confirm action, even an empty one, makes the message a question.
    const ConfirmMessageArgs args{.title = "A", .confirm = [] {}, .cancel = Note("cancelled")};
    auto* dialog = &Open<ConfirmMessageUI>(UIType::ConfirmMessage, args);
    UI().CloseTopPopup();
    // The back key must not pass for an answer, so nothing may be noted; the dialog is then opened
    // anew for the real button.
    EXPECT_EQ(heard, "");
    Step();
    dialog = &Open<ConfirmMessageUI>(UIType::ConfirmMessage, args);
    Finger().Tap(Part(*dialog, "Cancel"));
    EXPECT_EQ(heard, "cancelled");
}

TEST_F(ConfirmScreensTest, EachOptionWithATextHasAButton) {
    // Three actions meet two texts, so the third action gets no button.
    ConfirmOptionsArgs args{.title = "A", .options = {Note("1"), Note("2"), Note("3")}, .optionTexts = {"one", "two"}};
    auto& dialog = Open<ConfirmOptionsUI>(UIType::ConfirmOptions, args);
    std::vector<SceneObject*> buttons;
    // Inactive children are skipped, because only active ones count as buttons the player can see.
    for (auto* child : Part(dialog, "Options").Children())
        if (child->IsActive()) buttons.push_back(child);
    ASSERT_EQ(buttons.size(), 2u);
    Finger().Tap(*buttons[1]);
    EXPECT_EQ(heard, "2");
}

TEST_F(ConfirmScreensTest, SpendingNeedsEnoughOrOffersAWayToGetMore) {
    // Owning exactly the price of 50 is enough, even when a way to get more is offered. With 30
    // the same button runs that offer, or does nothing if there is none.
    const struct {
        int owned;
        bool offersMore;
        const char* pressed;
    } cases[] = {{50, true, "confirm"}, {50, false, "confirm"}, {30, true, "more"}, {30, false, ""}};
    for (const auto& [owned, offersMore, pressed] : cases) {
        heard.clear();
        ConfirmSpendArgs args{.itemId = "IT1",
                              .amountOwned = owned,
                              .amountSpent = 50,
                              .confirm = Note("confirm"),
                              .cancel = Note("cancel")};
        if (offersMore) args.confirmDisable = Note("more");
        auto& dialog = Open<ConfirmSpendUI>(UIType::ConfirmSpend, args);
        EXPECT_EQ(Part(dialog, "Shortage").IsActive(), owned < 50);
        Finger().Tap(Part(dialog, "Confirm"));
        EXPECT_EQ(heard, pressed) << owned << offersMore;
        // A tap that ran an action ends the case. Only the case of 30 without an offer goes on,
        // where the back key must still cancel.
        if (!heard.empty()) continue;
        UI().CloseTopPopup();
        EXPECT_EQ(heard, "cancel");
        Step();
    }
}

TEST_F(ConfirmScreensTest, WhatWasMissingMayComeWhileTheDialogIsOpen) {
    Player().coin = 30;
    auto& dialog = Open<ConfirmSpendUI>(
        UIType::ConfirmSpend,
        ConfirmSpendArgs{.itemId = "IT00002", .amountOwned = 30, .amountSpent = 50, .confirm = Note("paid")});
    // The arguments still say 30, so the dialog has to count again when told of the change: 60
    // covers the price of 50, and the tap pays.
    Player().coin = 60;
    amountsChanged();
    Finger().Tap(Part(dialog, "Confirm"));
    EXPECT_EQ(heard, "paid");
}

}  // namespace
}  // namespace client

/*
 * Opens the confirm dialogs, either without waiting or as a task that yields the player's answer.
 * The Ask functions wrap the button callbacks so that they write into a shared answer, which Ask
 * reads once the dialog is gone.
 */
#include "ui/system/confirm_dialogs.h"

#include "engine/device/window.h"
#include "engine/task/waits.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

/// Shows a dialog whose buttons set the answer, and goes on when it is closed.
template <class Answer, class Args>
Task<Answer> Ask(UIType type, Args args, std::shared_ptr<Answer> answer) {
    // A dialog that could not be shown yields the preset answer: false, or -1 for options.
    if (!co_await UI().Show(type, args)) co_return *answer;
    const Ref<UIBase> dialog = UI().GetUI(type);
    co_await Until([dialog] { return !dialog || !dialog->IsDisplayed(); });
    co_return *answer;
}

}  // namespace

void ShowConfirm(ConfirmMessageArgs args) {
    UI().Show(UIType::ConfirmMessage, std::move(args)).Forget();
}

void ShowConfirm(ConfirmSpendArgs args) {
    UI().Show(UIType::ConfirmSpend, std::move(args)).Forget();
}

Task<bool> AskConfirm(ConfirmMessageArgs args) {
    const auto answer = std::make_shared<bool>(false);
    // The caller's own callback still runs, after the answer is set.
    args.confirm = [answer, also = args.confirm] {
        *answer = true;
        if (also) also();
    };
    return Ask<bool>(UIType::ConfirmMessage, std::move(args), answer);
}

Task<int> AskOptions(ConfirmOptionsArgs args) {
    const auto answer = std::make_shared<int>(-1);
    // Gives every text a callback: with three texts and one callback, two empty ones are added.
    // Without this the screen would leave out the texts that lack one.
    args.options.resize(args.optionTexts.size());
    for (size_t i = 0; i < args.options.size(); ++i)
        args.options[i] = [answer, i, also = args.options[i]] {
            *answer = int(i);
            if (also) also();
        };
    return Ask<int>(UIType::ConfirmOptions, std::move(args), answer);
}

// Both may come before the game's texts are there; these are built in.

Task<> AskToTryAgain() {
    co_await AskConfirm({.title = Text("SYSTEM_410012"), .content = Text("400000")});
}

void AskToLeaveGame() {
    ShowConfirm(ConfirmMessageArgs{
        .title = Text("SYSTEM_410012"), .content = Text("login00026"), .confirm = [] { Window::AskToClose(); }});
}

}  // namespace client

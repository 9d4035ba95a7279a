#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "core/string_tool.h"
#include "engine/task/task.h"
#include "meta/inventory/item.h"

namespace client {

// What the confirm dialogs show. Texts are shown as they stand.

/// "Notice"
inline std::string UsualTitle() {
    return Text("410012");
}

struct ConfirmMessageArgs {
    std::string title = UsualTitle();
    bool isAlert = false;
    std::string content;
    std::vector<Item> items = {};
    std::set<std::string> activityBonusItemIds = {};  ///< of these the icons are marked
    bool showItemInfo = false;                        ///< a tap on an icon tells more
    std::function<void()> confirm = {};               ///< without it there is only the cancel button
    std::function<void()> cancel = {};
    std::string confirmText = {}, cancelText = {};
};

struct ConfirmOptionsArgs {
    std::string title = UsualTitle();
    bool isAlert = false;
    std::string content;
    std::vector<Item> items = {};
    std::vector<std::function<void()>> options = {};
    std::vector<std::string> optionTexts = {};
};

struct ConfirmSpendArgs {
    std::string title;
    std::string itemId;        ///< what is spent
    std::string iconKey = {};  ///< the item's own when empty
    int amountOwned = 0, amountSpent = 0;
    std::string content;
    std::string contentDisable = {};  ///< when too little is owned
    std::function<void()> confirm = {};
    std::function<void()> confirmDisable = {};  ///< when too little is owned: a way to get more
    std::function<void()> cancel = {};          ///< when the dialog closes without either
    std::string confirmText = {}, confirmDisableText = {};
};

void ShowConfirm(ConfirmMessageArgs args);
void ShowConfirm(ConfirmSpendArgs args);

/// Asks before premium currency is spent, or shows the way to more of it.
void SpendMobi(int amountSpent, const std::string& content, std::function<void()> confirm,
               std::function<void()> cancel = {});

/// True when the player confirms, false when the dialog closes in another way.
engine::Task<bool> AskConfirm(ConfirmMessageArgs args);
/// The place of the option chosen, or -1.
engine::Task<int> AskOptions(ConfirmOptionsArgs args);

/// Tells that there is no connection, and goes on once the player has read it.
engine::Task<> AskToTryAgain();
/// Ends the program if the player agrees.
void AskToLeaveGame();

}  // namespace client

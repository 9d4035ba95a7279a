/*
 * Keeps the set of emotes still to be tried in step with the server's flags and stores it in the
 * local record as text such as "3,7". Load has to come first, since it sets the key under which
 * Register and MarkPlayed save.
 */
#include "data/state/unplayed_actions.h"

#include "core/int_tool.h"
#include "core/settings/local_record.h"
#include "core/string_tool.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

bool IsUnlocked(const std::string& flags, int number) {
    return number >= 1 && number <= int(flags.size()) && flags[size_t(number - 1)] == '1';
}

}  // namespace

void UnplayedActions::Load(const std::string& playerGuid, const std::string& currentList) {
    numbers.clear();
    key = IsValid(playerGuid) ? "UNPLAYED_ACTION_INTERACT_NUMS_" + playerGuid : "";
    // With no key, later changes live in memory only, as Save returns at once.
    if (key.empty()) return Log::Error("[ActionUI] 玩家 guid 為空，無法讀寫未做過動作紅點紀錄");

    const auto flags = IntTool::ParsingStringFlag(currentList);
    const SplitReader stored(LocalRecord::Load<std::string>(key), ',');
    for (size_t i = 0; i < stored.Size(); ++i)
        if (IsUnlocked(flags, stored.Number(i))) numbers.insert(stored.Number(i));
    Save();
}

void UnplayedActions::Register(const std::string& previousList, const std::string& currentList) {
    const auto flags = IntTool::ParsingStringFlag(currentList);
    std::erase_if(numbers, [&](int number) { return !IsUnlocked(flags, number); });
    // Without a valid earlier list nothing counts as new, or else a first list would mark every
    // unlocked emote. Parsed flags "100" before and "110" now add 2.
    if (IsValid(previousList)) {
        const auto before = IntTool::ParsingStringFlag(previousList);
        for (int number = 1; number <= int(flags.size()); ++number)
            if (IsUnlocked(flags, number) && !IsUnlocked(before, number)) numbers.insert(number);
    }
    Save();
}

bool UnplayedActions::MarkPlayed(int interactNum) {
    if (!numbers.erase(interactNum)) return false;
    Save();
    return true;
}

void UnplayedActions::Save() const {
    if (key.empty()) return;
    std::string text;
    for (const int number : numbers) text += (text.empty() ? "" : ",") + ToText(number);
    LocalRecord::Save(key, text);
}

}  // namespace client

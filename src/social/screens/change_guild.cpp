/*
 * Runs the given change directly for a player without a guild, and otherwise hands it to a dialog
 * as its confirm action.
 */
#include "social/screens/change_guild.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "social/guild_data.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

void ChangeGuild(std::function<void()> change) {
    if (!Player().guildData->HasGuild()) return change();
    ShowConfirm(ConfirmMessageArgs{.content = Text("framechat00010"), .confirm = std::move(change)});
}

}  // namespace client

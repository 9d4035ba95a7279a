/*
 * Lists the guilds a player can look at or join, and leads to founding one. OnShow, the search and
 * the refresh use the same server command; when the list arrives, UpdateChatList fills the rows
 * from the shared guild data. The texts and the state of the join button come from two free
 * functions, which the card of another guild uses as well, so both places agree.
 */
#include "social/screens/guild_list_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "social/screens/guild_editor_ui.h"
#include "social/widgets/guild_emblem.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(GuildListItem)
REGISTER(GuildListUI)

std::string GuildJoinTypeText(const GuildListItemData& guild) {
    return Text(guild.joinType == int(GuildJoinType::Free) ? "fm_00006" : "guild_limit");
}

void ShowGuildJoinButton(const GuildListItemData& guild, ButtonPlus& button, Label& text) {
    // Full comes before the way to join: 30 of 30 reads as full even in a free guild. With 12 of
    // 30, a free guild can be joined, while any other type shows that an invitation is needed and
    // keeps the button off.
    const bool isFull = guild.memberCount >= guild.memberCountMax;
    const bool isFree = guild.joinType == int(GuildJoinType::Free);
    button.SetInteractable(isFree && !isFull);
    text.SetText(Text(isFull ? "guild_full" : isFree ? "410037" : "guild_need_invite"));
}

void GuildListItem::SetData(const GuildListItemData& guild) {
    // The object in the scene bears the guild's id as its name.
    Object().SetName(guild.guildGuid);
    emblem->Show(guild.picture, guild.frame);
    ShowAsWritten(*nameText, guild.guildName);
    countText->SetText(ToText(guild.memberCount));
    maxCountText->SetText(ToText(guild.memberCountMax));
    rankText->SetText(Text("guild_rank") + ": " + PlaceText(guild.rank));
    syncConditionText->SetText(Text("userdata10021") + ToText(guild.joinLevel));
    JoinTypeText->SetText(GuildJoinTypeText(guild));
    ShowGuildJoinButton(guild, *JoinBtn, *JoinBtnText);
    // Both handlers copy the id instead of holding the guild, whose reference belongs to the
    // list's data.
    Extensions::On(
        *JoinBtn, [id = guild.guildGuid] { Tell(&IGuildViews::JoinGuildWithTransition, GuildCommand::ApplyJoin, id); });
    Extensions::On(*checkBtn, [id = guild.guildGuid] { Tell(&IGuildViews::ShowGuildCardWithTransition, id); });
}

void GuildListUI::InitOnceEvents() {
    subscriptions.Listen<&GuildListUI::UpdateChatList>(GuildData::listArrived);
}

/// The curtain lifts when the list is there.
void GuildListUI::OnShow(const Arg&) {
    // Started before the request, so that the arrival of the list finds it waiting to be
    // completed.
    loading.Reset("GuildListUI");
    // The form may still be open from an earlier visit.
    guildEditorUI->Close();
    RefreshGuildList();
}

void GuildListUI::UpdateChatList() {
    // Replaces the rows for a search and for a full refresh alike, as both arrive by the same
    // event.
    scroll->Show<GuildListItem>(Player().guildData->guildList,
                                [](GuildListItem& row, const GuildListItemData& guild) { row.SetData(guild); });
    loading.CompleteWhenIdle();
}

void GuildListUI::SearchGuild() {
    // The text is sent as typed; an empty one makes the same request as RefreshGuildList.
    CommonServices::ServerManager().SClick.SendData("ui_guild_list", searchInputField->Text());
}

void GuildListUI::RefreshGuildList() {
    CommonServices::ServerManager().SClick.SendData("ui_guild_list", "");
}

void GuildListUI::QuickJoinGuild() {
    // The id is empty because the player has picked no guild.
    Tell(&IGuildViews::JoinGuildWithTransition, GuildCommand::QuickJoin, std::string());
}

void GuildListUI::ShowGuildCreateUI() {
    guildEditorUI->ShowCreateMode();
}

}  // namespace client

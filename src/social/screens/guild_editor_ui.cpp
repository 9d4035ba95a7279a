/*
 * Runs one form for two tasks: founding a guild and changing an existing one. ShowCreateMode and
 * ShowEditMode set editingGuildGuid first and then call Open, which reads it to choose what the
 * form shows. The pop-ups and toggles alter just the local wish; nothing goes to the server until
 * ClickCreateBtn, which checks the name and then either pays for a new guild or sends the fields
 * that differ.
 */
#include "social/screens/guild_editor_ui.h"

#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/base/log.h"
#include "engine/base/utf16.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_server_mgr.h"
#include "social/screens/guild_editor_popups.h"
#include "social/widgets/guild_emblem.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/buttons/count_adjust.h"

namespace client {

REGISTER(GuildEditorUI)

namespace {

// The range of the level adjuster, with both ends included.
constexpr int JoinLevelMin = 0, JoinLevelMax = 100;

int FirstOf(GuildIconEntryType type) {
    const auto rows = Table<guild_icon_dataMgr>().GetListByType(type);
    // 0 when the table has no row of this type, so that the form can open all the same.
    return rows.empty() ? 0 : rows.front()->guild_id;
}

/// Says what is wrong with the name; true for a good one.
bool CheckName(const std::string& name) {
    if (IsInvalid(name)) {
        ShowPopupText(InLanguage("請輸入公會名稱", "Give the guild a name"));
        return false;
    }
    // Length is counted in UTF-16 units, not in bytes: a Chinese character of the basic plane
    // counts as 1 though it takes 3 bytes in UTF-8, and most emoji count as 2.
    if (Utf16Length(name) <= GuildLimit::MaxNameLength) return true;
    ShowPopupText(InLanguage(fmt::format("公會名稱不能超過 {} 個字", GuildLimit::MaxNameLength),
                             fmt::format("A name has {} letters at most", GuildLimit::MaxNameLength)));
    return false;
}

}  // namespace

void GuildEditorUI::Created() {
    const auto bind = [this](const Ref<Toggle>& toggle, GuildJoinType type) {
        Extensions::On(*toggle, [this, type](bool isOn) {
            // Only the toggle that goes on writes the type; the one that goes off at the same time
            // must not overwrite it.
            if (isOn) current.joinType = type;
        });
    };
    bind(freeJoinToggle, GuildJoinType::Free);
    bind(inviteJoinToggle, GuildJoinType::Apply);
    joinLevelAdjust->updateHandler = [this] { current.joinLevel = joinLevelAdjust->Count(); };
    // Keeps the price and its colour right when the player's amounts change while the form is
    // open.
    subscriptions.Listen<&GuildEditorUI::ShowCost>(amountsChanged);
    // The button is off while a founding is pending, so that a second tap does not pay again.
    founding.changed = [this] { createBtn->SetInteractable(!founding.IsPending()); };
}

void GuildEditorUI::ShowCreateMode() {
    // The empty id marks a new guild for Open and ClickCreateBtn, so it has to be cleared before
    // Open.
    editingGuildGuid.clear();
    titleText->SetText(Text("guild_create"));
    confirmBtnText->SetText(Text("guild_create"));
    ShowCost();
    // Name and news start empty, the level at 0 and the way to join at Free, by the defaults of
    // Wish.
    Open({.icon = FirstOf(GuildIconEntryType::Icon), .frame = FirstOf(GuildIconEntryType::Frame)});
}

void GuildEditorUI::ShowCost() {
    const int cost = Table<ArgsManager>().GuildCost(), owned = Player().coin;
    guildCoinCost->SetText(ToText(cost));
    currentCoin->SetText(ToText(owned));
    // Red only when the coins fall short: with a cost of 500, 499 is red and 500 is white.
    currentCoin->SetColor(owned < cost ? Color::Hex(0xFF0000) : Color::white);
}

void GuildEditorUI::ShowEditMode(const GuildInfoData& guild) {
    editingGuildGuid = guild.guildGuid;
    titleText->SetText(Text("410022"));
    confirmBtnText->SetText(Text("410002"));
    // News that is not valid becomes an empty string here, in the original too, so that saving an
    // untouched form does not send it as a change.
    Open({guild.guildName, IsValid(guild.news) ? guild.news : "", guild.picture, guild.frame, guild.joinLevel,
          GuildJoinType(guild.joinType)});
}

void GuildEditorUI::Open(Wish shown) {
    // Both copies start alike; SaveChanges later compares them field by field.
    current = original = std::move(shown);
    const bool isNew = editingGuildGuid.empty();
    costGroup->SetActive(isNew);
    announcementGroup->SetActive(!isNew);
    joinLevelAdjust->SetCount(current.joinLevel, JoinLevelMax, JoinLevelMin);
    // Set silently, since the toggles here follow the wish and need not write it back through
    // their handlers.
    freeJoinToggle->SetOnSilently(current.joinType == GuildJoinType::Free);
    inviteJoinToggle->SetOnSilently(current.joinType == GuildJoinType::Apply);
    Refresh();
    Object().SetActive(true);
}

void GuildEditorUI::Refresh() {
    emblem->Show(current.icon, current.frame);
    // The hint stands in for an empty name on the label only; current.name stays empty, so
    // CheckName still refuses it.
    ShowAsWritten(*guildNameText, current.name.empty() ? Text("enter_guild_name") : current.name);
    ShowAsWritten(*guildAnnouncementText, current.news.empty() ? Text("fm_00005") : current.news);
}

void GuildEditorUI::OpenGuildIconChoicePopup() {
    guildIconChoicePopup->Show(current.icon, current.frame, [this](int icon, int frame) {
        // Changes the wish alone; closing the form without saving leaves the guild as it was.
        current.icon = icon;
        current.frame = frame;
        Refresh();
    });
}

void GuildEditorUI::OpenGuildNamePopup() {
    // The false forbids an empty name, while the notice below may be emptied.
    guildNamePopUI->Show({current.name, GuildLimit::MaxNameLength, false, [this](const std::string& name) {
                              current.name = name;
                              Refresh();
                          }});
}

void GuildEditorUI::OpenGuildAnnouncementPopup() {
    guildAnnPopupUI->Show({current.news, GuildLimit::MaxNewsLength, true, [this](const std::string& news) {
                               current.news = news;
                               Refresh();
                           }});
}

void GuildEditorUI::ClickCreateBtn() {
    if (CheckName(current.name)) editingGuildGuid.empty() ? Create() : SaveChanges();
}

/// What follows opens the hall of the new guild.
void GuildEditorUI::Create() {
    // Checked again at the tap, because the red price is just a sign and does not switch the
    // button off.
    if (Player().coin < Table<ArgsManager>().GuildCost()) return ShowPopupText(Text("Guild_coin_lacking"));
    // The order and the widths of these values are what the command carries. Icon and frame travel
    // as one byte each, so their ids have to lie within 0 to 255; the level takes two bytes.
    const Values guild{current.name, uint8_t(current.icon), uint8_t(current.frame), int16_t(current.joinLevel),
                       int(current.joinType)};
    Log::Info("[GuildEditorUI] 發送建立公會指令: {}", current.name);
    founding
        .Pay("a new guild", {CommonServices::ServerManager().SGuild, int(GuildCommand::Create), guild},
             {GuildData::guildChanged, [] { return Player().guildData->HasGuild(); }})
        .Forget();
}

void GuildEditorUI::SaveChanges() {
    int changes = 0;
    const auto send = [&changes](GuildField field, const char* what, const auto& now, const auto& then) {
        // An untouched field costs no message. If the name is new and the level goes from 0 to 10,
        // two updates are sent and changes ends at 2.
        if (now == then) return;
        CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::UpdateProperty), {int(field), now});
        Log::Info("[GuildEditorUI] 更新{}: {} → {}", what, then, now);
        ++changes;
    };
    send(GuildField::Name, "公會名稱", current.name, original.name);
    send(GuildField::Picture, "公會圖示", current.icon, original.icon);
    send(GuildField::Frame, "公會邊框", current.frame, original.frame);
    send(GuildField::JoinLevel, "加入等級", current.joinLevel, original.joinLevel);
    // The enum is turned into a number for both the message and the log.
    send(GuildField::JoinType, "加入方式", int(current.joinType), int(original.joinType));
    send(GuildField::News, "公會公告", current.news, original.news);
    Log::Info("[GuildEditorUI] 共發送 {} 個欄位更新", changes);
    // Asked for after the updates, and only if there were some, so that the card shown can catch
    // up with them.
    if (changes > 0) GuildData::RequestGuildCard(editingGuildGuid);
    Close();
}

}  // namespace client

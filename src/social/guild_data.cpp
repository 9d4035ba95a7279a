/*
 * Turns the server's guild rows into data and tells listeners about it. The card on show may
 * belong to a guild other than the player's, and ShowsOwnGuild tells the two apart. Leader and
 * deputy come from the member list but are stored in the card, so MarkLeaders runs after either
 * has arrived. The rank helpers at the end decide names and permissions.
 */
#include "social/guild_data.h"

#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "net/mud_server_mgr.h"
#include "social/chat_text.h"

namespace client {

namespace {

// Rows that cannot be read are left out.
template <class Row>
std::vector<Row> ReadRows(std::string_view list, const boost::json::array& data) {
    std::vector<Row> rows;
    // The try stands inside the loop, so one bad row costs only itself. as_array throws for a row
    // that is no array.
    for (size_t i = 0; i < data.size(); ++i) try {
            rows.emplace_back(data[i].as_array());
        } catch (const std::exception& error) {
            Log::Error("{} 資料格式錯誤，索引 {}: {} ({})", list, i, boost::json::serialize(data[i]), error.what());
        }
    return rows;
}

// Empty when nobody has the rank.
std::string FirstOf(const std::vector<GuildMemberItemData>& members, GuildRank rank) {
    const auto found = std::ranges::find(members, int(rank), &GuildMemberItemData::rank);
    return found == members.end() ? std::string() : found->memberGuid;
}

}  // namespace

GuildListItemData::GuildListItemData(const boost::json::array& row) {
    // Columns are read by position, so this order must match the row.
    ArrayReader(row).ReadInto(guildGuid, guildName, picture, frame, joinLevel, joinType, guildLevel, memberCount,
                              memberCountMax, rank, activityTotalScore);
}

// The first eleven columns, 0 to 10, are those of a list row; news follows at index 11.
GuildInfoData::GuildInfoData(const boost::json::array& row)
    : GuildListItemData(row), news(ArrayReader(row).Get<std::string>(11)) {}

GuildMemberItemData::GuildMemberItemData(const boost::json::array& row) {
    ArrayReader(row).ReadInto(guildGuid, memberGuid, memberName, avatar, avatarFrame, rank, lastLoginTime,
                              lastOfflineTime, activityScore);
}

GuildLogItemData::GuildLogItemData(const boost::json::array& row) {
    ArrayReader(row).ReadInto(guildGuid, recordTime, messageKey, messageParams);
}

GuildBoardItemData::GuildBoardItemData(const boost::json::array& row) {
    ArrayReader(row).ReadInto(rank, guildGuid, guildName, picture, frame, guildLevel, activityTotalScore);
}

std::string GuildLogItemData::GetDisplayMessage() const {
    if (IsInvalid(messageParams)) return Text(messageKey);
    auto plain = messageParams;
    std::erase_if(plain, [](char letter) { return letter == '<' || letter == '>'; });
    auto parts = Split(plain, ',');
    // FromParts wants the text id first. With the key K and the parameters "<Lin,*X*>" it gets K,
    // Lin and *X*.
    parts.insert(parts.begin(), messageKey);
    return ChatText::FromParts(parts);
}

void GuildData::SetGuild(const std::string& guildId) {
    curGuildId = guildId;
    // Without a guild, the card and members of the former one must not stay on show.
    if (!HasGuild()) {
        currentGuildInfo.reset();
        memberList.clear();
        Notify(NotifyKey::RefreshGuildMember);
    }
    // Sent on each call, even if the id is the same as before.
    guildChanged();
}

bool GuildData::ShowsOwnGuild() const {
    return HasGuild() && currentGuildInfo && currentGuildInfo->guildGuid == curGuildId;
}

void GuildData::MarkLeaders() {
    // The card of another guild is left unmarked.
    if (!ShowsOwnGuild()) return;
    currentGuildInfo->leaderGuid = FirstOf(memberList, GuildRank::Leader);
    currentGuildInfo->deputyGuid = FirstOf(memberList, GuildRank::Deputy);
}

void GuildData::SetGuildCard(const boost::json::array& data) {
    // The card comes either as the row itself or as that row inside one more array.
    const bool isWrapped = data.size() == 1 && data[0].is_array();
    // Built before anything is changed, so a row that throws leaves the old card and members in
    // place.
    GuildInfoData card(isWrapped ? data[0].get_array() : data);
    // A fresh card of the same guild keeps its members; those of another guild would be wrong
    // beside it.
    if (!currentGuildInfo || currentGuildInfo->guildGuid != card.guildGuid) memberList.clear();
    currentGuildInfo = std::move(card);
    // The new card has replaced the marked one, so the leaders are set again before listeners hear
    // of it.
    MarkLeaders();
    cardArrived(ShowsOwnGuild());
}

void GuildData::SetMemberList(const boost::json::array& data) {
    memberList = ReadRows<GuildMemberItemData>("GuildMember", data);
    MarkLeaders();
    // The list may have changed the leaders stored in the card, so the card's view is refreshed as
    // well.
    if (ShowsOwnGuild()) Notify(NotifyKey::RefreshGuildInfo);
    Notify(NotifyKey::RefreshGuildMember);
}

void GuildData::SetGuildList(const boost::json::array& data) {
    guildList = ReadRows<GuildListItemData>("GuildList", data);
    listArrived();
}

void GuildData::SetGuildBoard(const boost::json::array& data, bool isLastWeek) {
    (isLastWeek ? guildBoardLastWeek : guildBoardNow) = ReadRows<GuildBoardItemData>("GuildBoard", data);
}

void GuildData::SetGuildLog(const boost::json::array& data) {
    guildLogList = ReadRows<GuildLogItemData>("GuildLog", data);
    Notify(NotifyKey::RefreshGuildLog);
}

void GuildData::RequestGuildCard(const std::string& guildGuid) {
    CommonServices::ServerManager().SClick.SendData("ui_guild", guildGuid);
}

void GuildData::RequestMyGuildCard() const {
    // Without a guild there is no id to ask for, and nothing is sent.
    if (HasGuild()) RequestGuildCard(curGuildId);
}

void GuildData::RequestGuildLog() {
    CommonServices::ServerManager().SClick.SendData("ui_guild_log", "");
}

std::string GuildData::GetGuildSpriteName(int id, GuildIconEntryType type) {
    if (id <= 0) return {};  // no emblem
    const guild_icon_data* row = nullptr;
    if (!Table<guild_icon_dataMgr>().TryGetData(id, type, row))
        Log::Error("[GuildData] 找不到公會 {} 資料 id:{}", type == GuildIconEntryType::Icon ? "圖示" : "邊框", id);
    // A missing row ends in an empty name, the same result as for no emblem.
    return row ? row->guild_file : std::string();
}

namespace GuildRankUi {

const char* GetRankDisplayKey(GuildRank rank) {
    switch (rank) {
        case GuildRank::Leader:
            return "Guild_no1";
        case GuildRank::Deputy:
            return "Guild_no2";
        case GuildRank::Cadre:
            return "Guild_no3";
        // Ordinary members, and any value without a case of its own.
        default:
            return "Guild_no4";
    }
}

bool CanOpenPositionChange(GuildRank own, GuildRank other) {
    // Compares the enum's numbers, so it relies on the order of GuildRank. Equal ranks pass, and a
    // rank below Cadre never does.
    return own >= GuildRank::Cadre && own >= other;
}

bool CanAssignRank(GuildRank own, GuildRank rank) {
    switch (own) {
        case GuildRank::Leader:
            return true;
        case GuildRank::Deputy:
            // A deputy may also give his own rank, and so may a cadre below.
            return rank != GuildRank::Leader;
        case GuildRank::Cadre:
            return rank == GuildRank::Member || rank == GuildRank::Cadre;
        default:
            // Ordinary members assign nothing.
            return false;
    }
}

}  // namespace GuildRankUi

}  // namespace client

#pragma once

#include <boost/json/array.hpp>
#include <optional>
#include <string>
#include <vector>

#include "core/neighbour.h"
#include "data/tables/look_tables.h"
#include "engine/base/event.h"

namespace client {

using namespace engine;

enum class GuildCommand {
    Create = 1,
    UpdateProperty = 2,
    InviteMember = 3,
    KickMember = 4,
    ChangeRank = 5,
    QuickJoin = 6,
    ApplyJoin = 7,
};
enum class GuildField { Name = 1, Picture = 2, Frame = 3, JoinLevel = 4, JoinType = 5, News = 6 };
enum class GuildRank { Member = 1, Cadre = 2, Deputy = 3, Leader = 4 };
enum class GuildJoinType { Close = 0, Free = 1, Apply = 2 };

namespace GuildLimit {
constexpr int MaxNameLength = 7, MaxNewsLength = 100, HandoverExpiredSeconds = 604800;
}

/// A guild as the search lists it.
struct GuildListItemData {
    GuildListItemData() = default;
    explicit GuildListItemData(const boost::json::array& row);

    std::string guildGuid, guildName;
    int picture = 0, frame = 0;  ///< of its emblem
    int joinLevel = 0, joinType = 0, guildLevel = 0, memberCount = 0, memberCountMax = 0;
    int rank = 0;  ///< 0 for none
    int activityTotalScore = 0;
};

/// A guild's card.
struct GuildInfoData : GuildListItemData {
    explicit GuildInfoData(const boost::json::array& row);

    std::string news;
    std::string leaderGuid, deputyGuid;  ///< known of the player's own guild only
};

struct GuildMemberItemData {
    explicit GuildMemberItemData(const boost::json::array& row);

    std::string guildGuid, memberGuid, memberName;
    int avatar = 0, avatarFrame = 0, rank = 0, lastLoginTime = 0, lastOfflineTime = 0, activityScore = 0;
    bool IsOnline() const { return lastOfflineTime == 0; }
};

struct GuildLogItemData {
    explicit GuildLogItemData(const boost::json::array& row);

    std::string guildGuid;
    int recordTime = 0;
    std::string messageKey, messageParams;
    std::string GetDisplayMessage() const;
};

struct GuildBoardItemData {
    GuildBoardItemData() = default;
    explicit GuildBoardItemData(const boost::json::array& row);

    int rank = 0;
    std::string guildGuid, guildName;
    int picture = 0, frame = 0, guildLevel = 0, activityTotalScore = 0;
};

/// The screens of guilds.
struct IGuildViews : Neighbour<IGuildViews> {
    /// Behind the curtain; it lifts when the server has sent what they show.
    virtual void ShowGuildListWithTransition() = 0;
    virtual void ShowGuildCardWithTransition(const std::string& guildId) = 0;
    /// Joins that guild, or any with QuickJoin, and shows it.
    virtual void JoinGuildWithTransition(GuildCommand command, const std::string& guildId) = 0;
    /// Leaves his own, and closes what shows guilds.
    virtual void LeaveGuildWithTransition() = 0;

    virtual bool IsGuildListShowing() const = 0;
    /// The player is in another guild now, or in none. True when the screens waited for it.
    virtual bool NotifyGuildChanged(const std::string& guildId) = 0;
};

/// The player's guild, and the guild that is looked at.
class GuildData {
 public:
    static inline Event<> guildChanged;  ///< the player is in another guild now, or in none
    static inline Event<> listArrived;
    static inline Event<bool> cardArrived;  ///< whether it is that of the player's own guild

    static constexpr int RewardEventDailyGuild = 6;  ///< by which the daily reward is claimed

    std::string curGuildId;  ///< empty without a guild
    std::optional<GuildInfoData> currentGuildInfo;
    std::vector<GuildMemberItemData> memberList;  ///< of the guild that is looked at
    std::vector<GuildListItemData> guildList;     ///< what was searched for
    std::vector<GuildLogItemData> guildLogList;
    std::vector<GuildBoardItemData> guildBoardNow, guildBoardLastWeek;

    bool HasGuild() const { return !curGuildId.empty(); }

    /// Empty for none.
    void SetGuild(const std::string& guildId);
    void SetGuildCard(const boost::json::array& data);
    void SetMemberList(const boost::json::array& data);
    void SetGuildList(const boost::json::array& data);
    void SetGuildBoard(const boost::json::array& data, bool isLastWeek);
    void SetGuildLog(const boost::json::array& data);

    static void RequestGuildCard(const std::string& guildGuid);
    void RequestMyGuildCard() const;
    static void RequestGuildLog();

    /// The sprite of an emblem's icon or frame; empty when it has none.
    static std::string GetGuildSpriteName(int id, GuildIconEntryType type);

 private:
    bool ShowsOwnGuild() const;
    void MarkLeaders();
};

/// What members of a rank may do.
namespace GuildRankUi {
/// A text id.
const char* GetRankDisplayKey(GuildRank rank);
/// Its place among the choices of the page that changes ranks.
constexpr int GetPositionChangeToggleIndex(GuildRank rank) {
    return int(rank) - 1;
}
/// Nobody changes the rank of somebody above him: a guild would be left without a leader.
bool CanOpenPositionChange(GuildRank own, GuildRank other);
bool CanAssignRank(GuildRank own, GuildRank rank);
}  // namespace GuildRankUi

}  // namespace client

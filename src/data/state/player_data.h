#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>

#include "data/state/unplayed_actions.h"
#include "render/character.h"

namespace client {

enum class PaidCardType { MonthlyCard = 0, WeeklyCard = 1 };

/// A card that gives premium currency every day while it lasts.
class PaidCardData {
 public:
    explicit PaidCardData(PaidCardType of) : type(of) {}

    void HandlePacket(uint8_t cmd, const boost::json::array& data);
    bool IsTodayClaimed() const { return isTodayClaimed; }
    bool HasActive() const { return remainingDays > 0; }

    PaidCardType type;
    int remainingDays = 0;

 private:
    void ShowReward(int mobiAmount) const;

    bool isTodayClaimed = false;
};

/// What the player signed in for this month.
struct DailyClickData {
    int dailyClickTime = 0;                                ///< when, in Unix seconds
    std::vector<int> dailyClickInfo, dailyClickAccReward;  ///< 1 for each day signed in, and each extra reward taken
};

/// The player's own record on the server: who it is, what it owns in currencies, how often it may still do things.
struct PlayerData {
    static constexpr const char* mobiId = "IT00001";  ///< the premium currency

    PlayerData();
    /// From the record that comes at the login. Raises BadElement.
    explicit PlayerData(const boost::json::array& data);

    /// The look, which models show as it is; guid, name, race and gender are its own.
    std::shared_ptr<Character> character = std::make_shared<Character>();
    const std::string& Guid() const { return character->guid; }
    const std::string& Name() const { return character->name; }

    int picture = 0, frame = 0, title = 0;
    std::string pictureList, frameList, titleList;     ///< owned ones, as texts of flags
    std::string animationList, originalAnimationList;  ///< emotes, now and when the panel was last seen
    UnplayedActions unplayedActions;

    // Currencies.
    int mobi = 0, coin = 0, hatchCoin = 0, challCoin = 0, resonanceKey = 0, meleeCoin = 0, guildCoin = 0,
        seasonCoin = 0, punchTicket = 0, chargeRebateCash = 0;
    int exp = 0, worldBossScore = 0, chainPack = 0;

    // How far rewards are taken.
    int event015RewardState = 0, event016RewardState = 0, event090RewardState = 0, guildRewardState = 0;

    // How often today.
    int arenaTimes = 0, arenaRefreshTimes = 0, shurabaTimes = 0, adSyncCount = 0, adIdleIncomeCount = 0;
    std::map<std::string, int> explorationTimes;  ///< by zone

    int idleTime = -1;             ///< seconds of income on the farm; -1 before the server told
    int idleClientUpdateTime = 0;  ///< when it did, by the device's clock

    int language = 0, option = 0, birthday = 0;
    bool isGm = false, isPlazaOpen = true;
    bool isRename = false;  ///< the free change of name is used up
    std::string area;       ///< where in the world, as the server says

    // What screens and fights tell each other.
    std::string lessons;  ///< of the tutorial: which are done, as a text of flags
    int fightTeamNumber = 0;
    bool isAutoEnterBattle = false, isActiveTeleport = false, canClickAction = true;
    std::string curClickRaid, curClickRaidReward;
    int FireWorkCount = 0;
    std::map<int, std::string> mapEpisodeIds;  ///< where the marker of each map stands

    DailyClickData dailyClickData;
    std::array<PaidCardData, 2> paidCardDatas;

    /// How much of a currency; -1 for any other item.
    int GetValue(const std::string& id) const;
    int GetExplorationTimes(const std::string& zoneKey) const;

    // As the world shows the player; before it does, as the record says.
    AvatarData GetOwnedAvatarData() const;
    std::string GetOwnedDefaultHair() const;
    /// At that place, from 1: anything, or that item.
    bool IsWearingAvatarPart(int idx) const;
    bool IsWearingAvatarPart(int idx, const std::string& itemId) const;

    /// A name that the player asked for. It counts once the server answers with the same one, perhaps when the player
    /// has asked for another already.
    void SetPendingRenameName(const std::string& value) { pendingRenameNames.push_back(value); }
    bool TryApplyPendingRenameName(const std::string& serverName);

    // Addresses of pictures; empty for an id without one.
    static std::string PictureAddress(int id);
    static std::string FrameAddress(int id);
    static std::string TitleAddress(int id);
    static std::string TitleItemAddress(int id);

 private:
    std::vector<std::string> pendingRenameNames;
};

}  // namespace client

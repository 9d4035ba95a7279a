#pragma once

#include "render/character.h"

namespace client {

/// What a player shows to others. Stages and towers are told by the id of the last stage; ranks and scores below 1 are
/// none.
struct PlayerCardData {
    PlayerCardData() = default;
    /// Raises BadElement for one without an owner.
    explicit PlayerCardData(const boost::json::array& data);

    std::string name;
    int picture = 0, frame = 0, title = 0;
    int beastBookNumber = 0, treasureBookNumber = 0, beastMedalNumber = 0, FashionNumber = 0;
    std::string mainLevel, WaterBattleLevel, FireBattleLevel, WindBattleLevel, InfinityBattleLevel;
    int SynchronizerLevel = 0;
    int loginTime = 0, logoutTime = 0;
    AvatarData look;  ///< with the player's guid
    int arenaRank = 0, pvpRank = 0, sleepySheepBossScore = 0, blackWitchBossScore = 0;
    std::string guildGuid, guildName;  ///< "0" or empty without a guild
    int guildPicture = 0, guildFrame = 0;

    const std::string& Guid() const { return look.guid; }
    bool IsOnline() const { return logoutTime == 0; }

    /// Asks for a player's card; the screen opens when it comes, if the player still waits for it where he asked.
    static void Request(const std::string& playerGuid);
    /// The same for somebody who stands there, by the name that the server gave to what is seen of him.
    static void RequestInWorld(const std::string& playerGuid, const std::string& oid);
    /// Once for each card that comes: whether it is to open. The latest that was asked for is, and one that the server
    /// sends by itself.
    bool TakeWish() const;
};

}  // namespace client

#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"

namespace client {

using namespace engine;

class Pet;

/// The fight on the island, in which many players meet: the room that fills, the battlefield, the result.
class MeleeData {
 public:
    static constexpr size_t teamSize = 6, gainCount = 22;

    struct PlayerRanking {
        std::string characterGUID, characterID, icon, frame;
        int rank = 0, score = 0, hp = 0;
    };
    struct Settlement {
        int rank = 0, rankScore = 0, bonus = 0, penalty = 0, total = 0;
    };

    void CMelee(int cmd, const boost::json::array& data);
    /// Also comes as the reward of a fight. What is missing is 0.
    void SetSettlement(const boost::json::array& data);

    int roomMatchmakingCountDown = 0, currentRoomPlayer = 0, maxRoomPlayer = 0;
    int battlePreference = 0;
    int64_t battlefieldEnd = 0;               ///< by the server's clock
    std::vector<int> fantasyBeastTeamHealth;  ///< for each of the team: current, highest
    std::vector<int> fantasyBeastLevel = std::vector<int>(teamSize),
                     fantasyBeastAbilityLevel = std::vector<int>(teamSize);
    std::vector<int> battlefieldGainList = std::vector<int>(gainCount);  ///< 0 for what is not active
    std::array<std::shared_ptr<Pet>, teamSize> petInfo;  ///< the team with its levels on the battlefield
    OrderedMap<std::string, PlayerRanking> battlefieldRankingPoints;
    Settlement battlefieldSettlement;

 private:
    void CalPetInfo();
};

/// What the island's battlefield shows of the player.
struct FightIslandData {
    int countdownTime = 600;
    std::string playerName, playerScore;
    int playerRank = 0, playerLifeCount = 0;
    std::array<int, MeleeData::teamSize> petHP{};
};

/// The season's cup: five bosses, each pet used once.
class SeasonData {
 public:
    enum Mode { Easy = 1, Hard = 2 };

    void SetRainbowMode(int mode);
    void SetRainbowPets(const boost::json::array& data);
    void SetRainbowRecord(const boost::json::array& data);

    bool IsRainbowHardMode() const { return rainbowMode == Hard; }
    static bool IsRainbowBossNpc(const std::string& npcId);
    bool IsRainbowBossNpcCleared(const std::string& npcId) const;
    static void RequestRainbowBoard();

    int rainbowMode = 0;
    std::vector<std::string> rainbowPets;  ///< used already
    std::vector<int> rainbowRecord;        ///< 1 for each boss that was beaten
};

}  // namespace client

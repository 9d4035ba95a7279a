#pragma once

#include <array>
#include <memory>

#include "game/pets/beast_data.h"
#include "game/pets/fight_quality.h"
#include "game/pets/skill.h"
#include "net/packets/pet_messages.h"

namespace client {

class PetCardData;

enum class PetOrder {
    Power = 0,
    GetTime = 1,
    Rarity = 2,
    Hp = 3,
    PhysicalAttack = 4,
    PhysicalDefense = 5,
    MagicAttack = 6,
    MagicDefense = 7,
    Speed = 8,
};
enum class Order { Ascending = 0, Descending = 1 };

/// One pet: the player's own, another player's, one that fights, or the preview of a kind.
class Pet {
 public:
    /// The bits of the status that servers send.
    enum Status { Mating = 1, Sync = 2, Formation = 4, Follow = 8, Explore = 16, Support = 32, Farm = 64 };
    static constexpr int maxSkill = 2, teamCount = 12;

    Pet() = default;
    /// Previews of a kind.
    explicit Pet(const PetData& data);
    Pet(const std::string& id, int abilityLevel);
    /// A fighter, without attributes.
    Pet(const std::string& id, int level, int abilityLevel, const std::vector<std::string>& skillIds);
    /// One of the player's own. Raises BadElement for data that is not as it should be.
    explicit Pet(const DataPacket::CPetAdd& packet);
    explicit Pet(const PetCardData& card);

    PetData data;
    std::string guid;  ///< none for previews
    int level = 0;
    bool isMating = false, isSync = false, isFormation = false, isFollow = false, isExplore = false, isSupport = false,
         isFarm = false;
    uint8_t medal = 0, tag = 0;
    int abilityLevel = 0;
    int birthday = 0;  ///< when the player got it
    FightQuality fightQuality;
    SkillSlots skills;
    std::string nickname;
    int intimacyLv = 0, intimacyExp = 0, generation = 0;
    bool isSelected = false;                  ///< on a screen
    int field = 0;                            ///< its place in the team that is being changed, from 1; 0 for none
    std::array<uint8_t, teamCount> fields{};  ///< the same for each team
    SkillPoolData::List skillPool;            ///< after SetSkillPoolData

    int Power() const;
    /// The star level that follows from the level.
    int Awakening() const { return level == 0 ? 1 : (level - 1) / 3 + 2; }
    /// What the player calls it, or what its kind is called.
    std::string Nickname() const;
    std::string ColoredNickname() const;
    /// Null when it has no skill.
    const Skill* BestSkill() const;

    void SetStatus(int status);
    void SetAbilityLevel(int newLevel);
    /// Fills skillPool: its own skills first, then what it may learn with the chances.
    void SetSkillPoolData(SkillPoolData& pools);
    /// A copy for a team on a screen: it has the primary attributes and skills, and no nickname.
    Pet CopyForTeam() const;

    /// Sorts by that value and then by others, all in one direction; equal ones keep their order.
    static void OrderPets(std::vector<std::shared_ptr<Pet>>& pets, PetOrder by, Order direction);

 private:
    void SetSkills(const std::vector<std::string>& ids);
};

}  // namespace client

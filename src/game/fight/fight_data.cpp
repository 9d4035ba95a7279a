/*
 * Builds a fighter from a party row of the server, from an enemy's id with place and level, or
 * from a creature's id and level. The id leads to PetData, MobData or BossData, whose beast id
 * goes to Init. Reset drops the state of a fight but carries over the values that outlive it.
 */
#include "game/fight/fight_data.h"

#include "engine/base/array_reader.h"

namespace client {

FighterData::FighterData(const boost::json::array& partyRow) : type(FighterType::Pet) {
    const ArrayReader row(partyRow);
    row.ReadInto(guid, id, location, level, abilityId, abilityLevel, skillIds[0], skillIds[1], skillIds[2],
                 skillIds[3]);
    // The first treasure ability ends at entry 12 and the second at 14, so rows have 10, 13 or 15
    // entries.
    if (row.Size() > 10) {
        treasureId = row.Get<std::string>(10);
        treasureAbilities[0] = {row.Get<std::string>(11), row.Get<int>(12)};
    }
    if (row.Size() > 13) treasureAbilities[1] = {row.Get<std::string>(13), row.Get<int>(14)};

    const PetData pet(id, 1);
    petType = pet.GetTypeText();
    petSubType = Text(pet.SubType());
    Init(pet.BeastId());
}

FighterData::FighterData(const std::string& enemyId, int at, int enemyLevel)
    : type(enemyId.starts_with("MO") ? FighterType::Mob : FighterType::Boss),
      guid(enemyId),
      id(enemyId),
      location(at),
      level(enemyLevel) {
    if (type == FighterType::Mob) {
        const MobData mob(id);
        hasAbility = mob.HasAbility();
        Init(mob.BeastId());
    } else {
        const BossData boss(id);
        ultSkillId = boss.UltSkillId();
        Init(boss.BeastId());
    }
}

FighterData::FighterData(const std::string& creatureId, int creatureLevel)
    : type(FighterType::None), guid(creatureId), id(creatureId), level(creatureLevel) {
    // Another prefix leaves the type None and Init uncalled.
    if (id.starts_with("PT")) {
        type = FighterType::Pet;
        Init(PetData(id).BeastId());
    } else if (id.starts_with("MO") || id.starts_with("BO")) {
        *this = FighterData(id, 0, level);
    }
}

// A field that isn't carried over here falls back to its default.
void FightData::Reset() {
    FightData next;
    next.bossNextSkill = std::move(bossNextSkill);
    next.nextAttackLoc = nextAttackLoc;
    next.Score = Score;
    next.Episode = std::move(Episode);
    next.uiType = uiType;
    next.stageRewards = std::move(stageRewards);
    *this = std::move(next);
}

}  // namespace client

/*
 * Builds pets from a kind, a packet or a card, and derives from them what screens show and sort
 * by. The constructors look up the kind first, then fill attributes, status and skills from it or
 * from what was sent. Power, BestSkill and Nickname are worked out from these fields at each call,
 * while the skill pool stays empty until SetSkillPoolData.
 */
#include "game/pets/pet.h"

#include <algorithm>
#include <tuple>

#include "engine/base/array_reader.h"
#include "game/pets/pet_card_data.h"

namespace client {

Pet::Pet(const PetData& of) : data(of), abilityLevel(PetData::maxAbilityLevel), fightQuality(of) {
    SetSkills(data.DefaultSkills());
}

// The attributes are read from the member data, which is declared before fightQuality and so is
// ready by then.
Pet::Pet(const std::string& id, int abilityLevel)
    : data(id, abilityLevel), abilityLevel(abilityLevel), fightQuality(data) {
    SetSkills(data.DefaultSkills());
}

Pet::Pet(const std::string& id, int level, int abilityLevel, const std::vector<std::string>& skillIds)
    : data(id, abilityLevel), level(level), abilityLevel(abilityLevel) {
    SetSkills(skillIds);
}

Pet::Pet(const DataPacket::CPetAdd& packet)
    : data(packet.gid, packet.abilityLv),
      guid(packet.guid),
      medal(packet.medal),
      tag(packet.tag),
      abilityLevel(packet.abilityLv),
      birthday(packet.birthday) {
    SetStatus(packet.status);
    // The places in the array are fixed: 0 attributes, 1 skills, 2 level, 3 nickname, 4 and 5
    // intimacy, 6 generation.
    const ArrayReader values(packet.data);
    fightQuality.SetValues(values.Get<std::vector<int>>(0));
    // The attributes that were sent begin with MaxHp and hold no current HP, so the pet starts
    // with full HP.
    fightQuality.Hp = fightQuality.MaxHp;
    SetSkills(values.Get<std::vector<std::string>>(1));
    level = values.Get<int>(2);
    nickname = values.Get<std::string>(3);
    intimacyLv = values.Get<int>(4);
    intimacyExp = values.Get<int>(5);
    generation = values.Get<int>(6);
}

Pet::Pet(const PetCardData& card)
    : data(card.id, card.abilityLv),
      guid(card.guid),
      level(card.lv),
      medal(uint8_t(card.reward)),
      tag(uint8_t(card.tag)),
      abilityLevel(card.abilityLv) {
    SetStatus(card.state);
    std::vector<int> values;
    for (const auto& value : card.ValueList()) values.push_back(ToNumber<int>(value).value_or(0));
    // Exactly 7 values: the current HP and the 6 that SetValues accepts. A short list is filled up
    // with 0, a long one is cut; without this, values[0] might not exist and SetValues might
    // ignore the rest.
    values.resize(7);
    fightQuality.Hp = values[0];
    fightQuality.SetValues(std::span(values).subspan(1));
    SetSkills(card.SkillList());
}

void Pet::SetSkills(const std::vector<std::string>& ids) {
    // Slots count from 1 and follow the place in the list: with an invalid first id and a valid
    // second one, only slot 2 is filled. Ids beyond maxSkill are left out.
    for (int i = 0; i < std::min(int(ids.size()), maxSkill); ++i)
        if (IsValid(ids[size_t(i)])) skills[i + 1] = Skill(ids[size_t(i)]);
}

int Pet::Power() const {
    std::vector<int> rarities;
    for (const auto& [slot, skill] : skills) rarities.push_back(skill.data.Rarity());
    return FightPower(fightQuality, rarities);
}

std::string Pet::Nickname() const {
    return IsValid(nickname) ? nickname : StringTool::Text(data.Name());
}

std::string Pet::ColoredNickname() const {
    return StringTool::Color(Nickname(), IsValid(nickname) ? Color(0, 1, 1) : Color::white);
}

const Skill* Pet::BestSkill() const {
    const Skill* best = nullptr;
    // Only a higher rarity replaces the best so far, so among equals the first one met stays.
    for (const auto& [slot, skill] : skills)
        if (!best || skill.data.Rarity() > best->data.Rarity()) best = &skill;
    return best;
}

// Sets all seven flags anew, so a bit that is missing clears its flag. A status of 5 is 4 + 1: in
// a formation and mating.
void Pet::SetStatus(int status) {
    isMating = status & Mating;
    isSync = status & Sync;
    isFormation = status & Formation;
    isFollow = status & Follow;
    isExplore = status & Explore;
    isSupport = status & Support;
    isFarm = status & Farm;
}

// The kind's data depends on the ability level as well, so both have to change together.
void Pet::SetAbilityLevel(int newLevel) {
    abilityLevel = newLevel;
    data.SetAbilityData(newLevel);
}

void Pet::SetSkillPoolData(SkillPoolData& pools) {
    const auto own = data.DefaultSkills();
    skillPool = pools.GetSkillPoolItemDataList(data.SkillPoolId());
    // The chances are for the slots that the kind's own skills leave: with one of its own, 2 - 1 =
    // 1. Those skills join the list only afterwards, so they take no part in the calculation.
    SkillPoolData::CalculateSkillPoolChance(skillPool, maxSkill - int(own.size()));
    for (const auto& id : own)
        if (!id.empty()) skillPool.push_back({id});
    std::ranges::stable_sort(skillPool, {}, &SkillPoolItemData::weight);
}

Pet Pet::CopyForTeam() const {
    Pet copy = *this;
    // Starts from empty attributes, so that the rates don't come along: six values set only MaxHp
    // to Speed.
    copy.fightQuality = FightQuality();
    const auto values = fightQuality.ToAttr21();
    copy.fightQuality.SetValues(std::span<const int>(values).first(6));
    copy.fightQuality.Hp = copy.fightQuality.MaxHp;
    copy.isSupport = copy.isFarm = false;
    copy.nickname.clear();
    copy.intimacyLv = copy.intimacyExp = copy.generation = copy.field = 0;
    copy.skillPool.clear();
    return copy;
}

void Pet::OrderPets(std::vector<std::shared_ptr<Pet>>& pets, PetOrder by, Order direction) {
    struct Entry {
        std::tuple<int, int, std::string_view, int> key;
        std::shared_ptr<Pet> pet;
    };
    // Needs a pet whose petBase is there, as it is read without a check. The id in the key is only
    // a view of the kind's id, not a copy.
    const auto keyOf = [by](const Pet& pet) -> decltype(Entry::key) {
        const int rarity = pet.data.Rarity();
        const std::string_view id = pet.data.petBase->pt_ID;
        const auto& quality = pet.fightQuality;
        switch (by) {
            case PetOrder::Power:
                return {pet.Power(), rarity, id, 0};
            case PetOrder::GetTime:
                return {pet.birthday, 0, "", 0};
            case PetOrder::Rarity:
                return {rarity, 0, id, pet.Power()};
            case PetOrder::Hp:
                return {quality.MaxHp, rarity, id, 0};
            case PetOrder::PhysicalAttack:
                return {quality.PhysicalAttack, rarity, id, 0};
            case PetOrder::PhysicalDefense:
                return {quality.PhysicalDefense, rarity, id, 0};
            case PetOrder::MagicAttack:
                return {quality.MagicAttack, rarity, id, 0};
            case PetOrder::MagicDefense:
                return {quality.MagicDefense, rarity, id, 0};
            case PetOrder::Speed:
                return {quality.Speed, rarity, id, 0};
        }
        return {pet.birthday, rarity, id, 0};
    };
    std::vector<Entry> entries;
    entries.reserve(pets.size());
    // Works out each key once, as Power goes through the skills each time and sorting would ask
    // for it again and again.
    for (auto& pet : pets) entries.push_back({keyOf(*pet), pet});
    if (direction == Order::Ascending)
        std::ranges::stable_sort(entries, std::less(), &Entry::key);
    else
        std::ranges::stable_sort(entries, std::greater(), &Entry::key);
    for (size_t i = 0; i < pets.size(); ++i) pets[i] = std::move(entries[i].pet);
}

}  // namespace client

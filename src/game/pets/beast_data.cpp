/*
 * Turns the rows of the creature tables into looks, keys, skill lists and items for the rest of
 * the game. A pet or enemy finds its own row first, and that row's bt_ID leads to the shared
 * creature row through Init. Most of the getters read these rows directly, so Check has to hold
 * before they are used.
 */
#include "game/pets/beast_data.h"

#include <algorithm>

#include "data/tables/numbered_fields.h"
#include "data/tables/rows/pet_skill_pool.h"

namespace client {

namespace {

struct ElementLook {
    const char* icon;
    Color color;
};
// In the order of ElementType from Water on; LookOf subtracts 1 from the element to find its
// entry.
constexpr ElementLook elementLooks[] = {
    {"icon_genus_water", Color32(39, 96, 128)},
    {"icon_genus_fire", Color32(137, 53, 30)},
    {"icon_genus_wind", Color32(79, 121, 58)},
};
const ElementLook* LookOf(ElementType element) {
    const bool hasLook = element >= ElementType::Water && element <= ElementType::Wind;
    return hasLook ? &elementLooks[int(element) - 1] : nullptr;
}

/// "RC00001" or "pz000001"; nothing for a creature without a strategy.
std::string NumberedKey(std::string_view before, StrategyType strategy) {
    // The prefix already carries the leading zeros, so only a single digit may follow. None gives
    // an empty string, which StrategyIconKey passes on instead of a path.
    const bool hasKey = strategy >= StrategyType::Scissors && strategy <= StrategyType::Paper;
    return hasKey ? std::string(before) + std::to_string(int(strategy)) : "";
}

/// Each element and strategy is ahead of the next one.
int Next(int kind) {
    // Goes round in a ring over the values 1 to 3: 1 gives 2, 2 gives 3, and 3 gives 1 again.
    return kind % 3 + 1;
}

}  // namespace

void BeastData::Init(const std::string& id) {
    beastBase = {id, "BeastData"};
}

Color BeastData::ElementColor() const {
    const auto* look = LookOf(Element());
    return look ? look->color : Color::white;
}

std::string BeastData::ElementIconKey() const {
    const auto* look = LookOf(Element());
    return look ? Format("Image/{0}.png", look->icon) : "";
}

std::string BeastData::StrategyKey() const {
    return NumberedKey("RC0000", Strategy());
}

std::string BeastData::StrategyIconKey() const {
    const std::string icon = NumberedKey("pz00000", Strategy());
    return icon.empty() ? icon : "StrategyIcon/" + icon + ".png";
}

int BeastData::GetDamageBonus(ElementType attack, StrategyType attacker) const {
    // Elements and strategies run in opposite directions. Water on a fire creature adds 1, as
    // Next(1) is 2; scissors against stone take 1 away, although Next(1) is 2 there too. Equal
    // kinds add nothing, nor does a physical attack. Water with scissors on a fire creature of
    // paper therefore gives 2.
    int bonus = 0;
    if (attack != ElementType::Physics && attack != Element()) bonus = int(Element()) == Next(int(attack)) ? 1 : -1;
    if (attacker != Strategy()) bonus += int(Strategy()) == Next(int(attacker)) ? -1 : 1;
    return bonus;
}

AbilityData::AbilityData(const std::string& key) : row(key, "AbilityData") {}

PetData::PetData(const std::string& id, int abilityLevel) : petBase(id, "PetData") {
    // Without a pet row the creature row and the ability stay empty, and Check returns false.
    if (!petBase) return;
    Init(petBase->bt_ID);
    SetAbilityData(abilityLevel);
}

void PetData::SetAbilityData(int level) {
    ability = AbilityData(petBase->abilityname_id + std::to_string(level));
}

std::vector<std::string> PetData::DefaultSkills() const {
    auto skills = Split(petBase->default_skill, ',');
    // Sorted as text, not by number: "10" comes before "9".
    std::ranges::sort(skills);
    return skills;
}

std::vector<std::string> PetData::GetOptionalSkills() const {
    const TableRow<pet_skill_pool> pool(SkillPoolId(), "PetData");
    return pool ? NumberedFields<std::string>(*pool, "skill_") : std::vector<std::string>();
}

int PetData::GetMatingTimeSeconds(int generation) const {
    const SplitReader times(petBase->mating_time, ',');
    // Generations beyond the list take its last time: with "60,120", generation 5 gives 120, and a
    // negative one gives 60.
    return times.Number(size_t(std::clamp(generation, 0, int(times.Size()) - 1)));
}

std::string PetData::GetTypeText(int type) const {
    constexpr const char* keys[] = {"pet_tag_ATK", "pet_tag_DEF", "pet_tag_HEAL", "pet_tag_HELP"};
    if (type == 0) type = Type();
    return type >= 1 && type <= 4 ? StringTool::Text(keys[type - 1]) : "";
}

std::vector<Item> PetData::GetReleaseItems() const {
    const SplitReader parts(petBase->resolve, ',');
    std::vector<Item> items;
    // The list alternates between item id and amount. Asking for i + 1 leaves out a last id that
    // has no amount.
    for (size_t i = 0; i + 1 < parts.Size(); i += 2) items.emplace_back(parts.Text(i), parts.Number(i + 1));
    return items;
}

MobData::MobData(const std::string& id) {
    // Set in the body because enemyBase belongs to the base class; InitEnemy reads it, so it has
    // to come first.
    enemyBase = {id, "MobData"};
    InitEnemy();
}

BossData::BossData(const std::string& id) {
    enemyBase = {id, "BossData"};
    InitEnemy();
}

}  // namespace client

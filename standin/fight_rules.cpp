/*
 * Plays out the rounds of a fight on the units map and writes down each step as an event for the
 * client. Commands and targets are set on the units beforehand, by ChooseFor or from outside;
 * Round then makes the swaps, lets the others act by speed, works the states and fills the gaps.
 * Act picks the skill, UseSkill works out its effect on those whom TargetsOf finds, and LeaveState
 * adds what stays on them. The key of a unit in the map and its place must agree, for sides,
 * targets and swaps all go by places.
 */
#include "standin/fight_rules.h"

#include <algorithm>

#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/boss_base.h"
#include "data/tables/rows/command_skill.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/random.h"
#include "engine/base/split_reader.h"
#include "standin/tables.h"

namespace standin {

using boost::json::array;
using client::skill_base_active;
using engine::Random;

namespace {

/// What the client calls an event; these are followed by the number of a skill or state.
enum Event {
    Blood = 4,
    Shield = 5,
    UseCommanderSkill = 16,
    SwapPlaces = 100,
    ActivateSkill = 1000000,
    AddState = 20000000,
    RemoveState = 30000000,
    WorkState = 50000000,
};
enum State { Regrowth = 6, Burning = 7, Shielded = 8, Poisoned = 10, AttackUp = 14 };
enum Kind { Strike = 1, Magic = 2, Aid = 3 };
enum Target { One = 1, Some = 2, Friend = 22, Self = 23, OurRow = 32, Us = 33 };
enum Mark { None = 0, Missed = 11 };
enum Style { Damage = 0, Critical = 1, Healing = 2 };

// Drops a prefix of two letters, so "EF07" gives 7. An id without digits after it makes stoi
// throw.
int NumberOf(const std::string& id) {
    return std::stoi(id.substr(2));
}

// The roll is from 0 to 999, so 0 never happens, 1000 always does, and 250 does one time in four.
bool Happens(int perMille) {
    return Random::Range(0, 1000) < perMille;
}

template <class T>
T& AnyOf(std::vector<T>& list) {
    return list[size_t(Random::Range(0, int(list.size())))];
}

void Learn(Unit& unit, const std::vector<std::string>& skills) {
    for (const auto& id : skills)
        if (const auto* skill = Find(&skill_base_active::skill_id, id))
            unit.skills.push_back({skill, skill->usage_counts});
}

/// Above states that work by themselves they come in pairs, one for each value: what raises it, what lowers it.
bool IsBad(int state) {
    // Of the lower numbers only 6, 8 and 9 are good. From 14 on the even ones raise and the odd
    // ones lower, so 14 is good and 15 bad.
    return state < AttackUp ? state != Regrowth && state != Shielded && state != 9 : state % 2 == 1;
}

}  // namespace

Unit Unit::Of(const Pet& pet, int place) {
    Unit unit{.id = pet.kind, .place = place, .level = pet.level};
    std::copy_n(pet.values.begin(), valueCount, unit.values.begin());
    unit.health = unit.values[Health];
    const auto* born = Find(&client::pet_base::pt_ID, pet.kind);
    // If either row is missing, the element stays 0 and the pet can fight all the same.
    if (const auto* beast = born ? Find(&client::beast_base::bt_ID, born->bt_ID) : nullptr)
        unit.element = beast->pet_tag;
    Learn(unit, pet.skills);
    return unit;
}

Unit Unit::Enemy(const std::string& id, int place, int level) {
    Unit unit{.id = id, .place = place, .level = level};
    // Takes rows of mobs and bosses alike, which are of different types but share the names of
    // these fields. Attacks and speed grow by a quarter of the figure: a base of 40 with growth 6
    // at level 10 gives 40 + 60 / 4 = 55.
    const auto grow = [&](const auto* row) {
        const auto* beast = row ? Find(&client::beast_base::bt_ID, row->bt_ID) : nullptr;
        if (!beast) throw std::invalid_argument("there is no enemy " + id);
        unit.values = {beast->base_hp + level * row->grow_hp,     beast->base_patk + level * row->grow_patk / 4,
                       beast->base_pdef + level * row->grow_pdef, beast->base_matk + level * row->grow_matk / 4,
                       beast->base_mdef + level * row->grow_mdef, beast->base_spd + level * row->grow_spd / 4};
        unit.element = beast->pet_tag;
        Learn(unit, engine::Split(row->default_skill, ','));
    };
    if (id.starts_with("BO")) {
        const auto* boss = Find(&client::boss_base::bo_ID, id);
        // Must come before the lines that use boss, because it throws when the row was not found.
        grow(boss);
        // Replaces the health just worked out from the level, and has to be set before the current
        // health is copied from it below.
        unit.values[Health] = boss->total_hp;
        unit.ultimate = Find(&skill_base_active::skill_id, boss->final_skill);
    } else {
        grow(Find(&client::mob_base::mo_ID, id));
    }
    unit.health = unit.values[Health];
    return unit;
}

// Meant for Attack and what follows it, not for Health. Attack looks at states 14 and 15, Defence
// at 16 and 17, and so on up to Speed at 22 and 23. A value of 200 becomes 250 when raised and 150
// when lowered; both together leave it at 200.
int Unit::Now(Value value) const {
    const int raised = AttackUp + 2 * (value - Attack);
    const int quarters = 4 + int(states.contains(raised)) - int(states.contains(raised + 1));
    return values[value] * quarters / 4;
}

void FightRules::Round() {
    std::vector<int> swaps;
    std::vector<std::pair<int, int>> order;  // by speed and some luck
    for (auto& [place, unit] : units) {
        if (!unit.CanFight()) continue;
        if (unit.command == swapCommand) {
            // Whoever swaps is left out of the order, so neither he nor the one who comes in acts
            // in this round.
            swaps.push_back(place);
            continue;
        }
        // Command 0 wraps round to a huge slot, which the check of the size turns away.
        const auto slot = size_t(unit.command - 1);
        const int quick = slot < unit.skills.size() ? unit.skills[slot].skill->skill_speed / 4 : 0;
        // Negative, so that the ordinary sort puts the fastest first. A speed of 100 with a roll
        // of 110 and a skill_speed of 40 gives -110 - 10 = -120. Equal speeds go by the lower
        // place.
        order.emplace_back(-unit.Now(Unit::Speed) * Random::Range(85, 116) / 100 - quick, place);
    }
    for (const int place : swaps) Swap(place);
    std::ranges::sort(order);
    for (const auto& [speed, place] : order)
        if (auto& unit = units.at(place); unit.CanFight()) Act(unit);
    for (auto& [place, unit] : units)
        if (unit.CanFight()) EndRound(unit);
    // Comes last, so those who step in now are spared the end of this round, and their states are
    // not counted down.
    for (int place = 1; place <= Unit::frontCount; ++place)
        if (units.contains(place) && !units.at(place).CanFight()) Swap(place);  // whoever waits behind steps in
}

// The pointers lead into the map and belong to places: after a Swap the same pointer shows the
// other unit.
std::vector<Unit*> FightRules::Fighting(bool right) {
    std::vector<Unit*> found;
    for (auto& [place, unit] : units)
        if (unit.CanFight() && unit.IsRight() == right) found.push_back(&unit);
    return found;
}

int FightRules::HealthOf(bool right) {
    int sum = 0;
    for (const auto* unit : Fighting(right)) sum += unit->health;
    return sum;
}

void FightRules::ChooseFor(Unit& unit) const {
    std::vector<int> usable;
    for (size_t i = 0; i < unit.skills.size(); ++i)
        if (unit.skills[i].left > 0) usable.push_back(int(i) + 1);
    // Commands count from 1. With no uses left it is 0, and Act then does nothing.
    unit.command = usable.empty() ? 0 : AnyOf(usable);
    unit.target = 0;  // whoever is there
}

std::vector<Unit*> FightRules::TargetsOf(const Unit& by, const skill_base_active& skill) {
    const bool isAid = skill.skill_type == Aid || skill.atk_target >= Friend;
    // Compares the two flags: for an aid of the right or an attack of the left this asks for the
    // right side, otherwise for the left.
    auto meant = Fighting(by.IsRight() == isAid);
    // Needed before the switch, where the weakest and the random pick both take for granted that
    // somebody is there.
    if (meant.empty()) return {};
    switch (skill.atk_target) {
        case One:
        case Friend: {
            // A target who has fallen, stands on the wrong side or was given as 0 is not found. An
            // aid then goes to the one with the least health, an attack to anyone.
            const auto chosen = std::ranges::find(meant, by.target, &Unit::place);
            const auto weakest = std::ranges::min_element(meant, {}, &Unit::health);
            return {chosen != meant.end() ? *chosen : isAid ? *weakest : AnyOf(meant)};
        }
        case Some: {
            std::vector<Unit*> struck;
            // Drawn anew each time, so the same unit can be struck more than once.
            for (int i = 0; i < skill.atk_num; ++i) struck.push_back(AnyOf(meant));
            return struck;
        }
        case Self:
            return {&units.at(by.place)};
        default:
            return meant;
    }
}

void FightRules::Act(Unit& by) {
    const auto slot = size_t(by.command - 1);
    // The ultimate has no uses to count. Without one, the command is treated like an ordinary
    // slot.
    if (by.command == Unit::ultimateCommand && by.ultimate) return UseSkill(by, *by.ultimate);
    if (slot >= by.skills.size() || by.skills[slot].left <= 0) return;
    // Spent before the effect is known, even if nobody is left to aim at.
    --by.skills[slot].left;
    UseSkill(by, *by.skills[slot].skill);
}

void FightRules::UseSkill(const Unit& by, const skill_base_active& skill) {
    array targets, values, marks;
    std::vector<Unit*> reached;
    // For Some the number has already gone into the list of targets, so one pass is enough;
    // otherwise the whole list is gone through atk_num times, and at least once.
    const int strikes = skill.atk_target == Some ? 1 : std::max(1, skill.atk_num);
    const bool isMagic = skill.skill_type != Strike;
    // Aid counts as magic here. A magic attack of 200 with a ratio of 1500 gives a power of 300.
    const int power = by.Now(isMagic ? Unit::MagicAttack : Unit::Attack) * skill.dmg_ratio_1 / 1000;
    const auto all = TargetsOf(by, skill);
    for (int strike = 0; strike < strikes; ++strike) {
        for (Unit* target : all) {
            targets.push_back(target->place);
            if (std::ranges::find(reached, target) == reached.end()) reached.push_back(target);
            if (power == 0) continue;  // it only leaves a state
            int value = 0, style = Healing, advantage = 0, mark = None;
            if (skill.skill_type == Aid) {
                // Heals twice the power but not above full health: with a power of 300 and 450
                // missing it is 450, not 600.
                value = std::min(2 * power, target->values[Unit::Health] - target->health);
                target->health += value;
            } else if (!Happens(skill.hit_ratio)) {
                mark = Missed;
            } else {
                // Water beats fire, fire beats wind, wind beats water.
                constexpr int elements = 3;
                // Gives 1 when the skill beats the target, 2 when it is beaten and 0 for equals: 3
                // against 1 is (1 - 3 + 3) % 3 = 1. Elements above three take no part.
                if (skill.skill_property <= elements && target->element <= elements)
                    advantage = (target->element - skill.skill_property + elements) % elements;
                style = Happens(skill.critical_ratio + 50) ? Critical : Damage;
                const int defence = target->Now(isMagic ? Unit::MagicDefence : Unit::Defence);
                // A power of 200 against a defence of 300 gives 500 - 150 = 350. With a roll of
                // 100, an advantage of 1 makes it 437 and a critical hit 655. The floor of 10
                // comes before the roll, so less can remain.
                int damage = std::max(10, 5 * power / 2 - defence / 2) * Random::Range(90, 111) / 100;
                damage = damage * (advantage == 1 ? 5 : advantage == 2 ? 3 : 4) / 4;
                if (style == Critical) damage = damage * 3 / 2;
                // The shield takes what it can and health the rest: of 655 a shield of 155 leaves
                // 500. The client is still told the whole damage.
                const int held = std::min(target->shield, damage);
                target->shield -= held;
                target->health = std::max(0, target->health - damage + held);
                value = -damage;
            }
            // Four numbers for one strike, the second holding two things: 11 is an advantage of 1
            // and a critical hit.
            for (const int number : {value, 10 * advantage + style, target->health, target->shield})
                values.push_back(number);
            marks.push_back(mark);
        }
    }
    if (targets.empty()) return;
    events.push_back({ActivateSkill + NumberOf(skill.skill_id), by.place, targets, values, marks});

    // Rolled once for each unit however often it was struck, and after the event of the skill, so
    // the client sees the blow before the state. The fallen get none.
    if (skill.trigger01.starts_with("EF"))
        for (Unit* target : reached)
            if (target->health > 0 && Happens(skill.probability1)) LeaveState(NumberOf(skill.trigger01), *target);
}

void FightRules::UseCommander(const std::string& skillId, bool right) {
    const auto* skill = Find(&client::command_skill::skill_id, skillId);
    if (!skill) return;
    events.push_back({UseCommanderSkill, 0, array{}, array{skillId}});
    for (Unit* unit : Fighting(right)) LeaveState(NumberOf(skill->trigger), *unit);
}

void FightRules::LeaveState(int state, Unit& on) {
    constexpr int rounds = 3, buff = 1, debuff = 2;
    // Sets the rounds anew and does not add to them. The end of the current round already counts
    // as one, so three cover this round and the two after it.
    on.states[state] = rounds;
    events.push_back({AddState + state, on.place, array{}, array{1, rounds, 0, IsBad(state) ? debuff : buff}});
    if (state != Shielded) return;
    on.shield = on.values[Unit::Health] / 5;
    events.push_back({Shield, on.place, array{}, array{on.shield}});
}

void FightRules::EndRound(Unit& unit) {
    for (const int state : {Regrowth, Burning, Poisoned}) {
        if (!unit.states.contains(state) || unit.health <= 0) continue;
        // A sixteenth of full health but at most 50: 480 gives 30, while 1600 gives 50 and not
        // 100.
        const int part = std::min(unit.values[Unit::Health] / 16, 50);  // which a giant hardly feels
        const int change = state == Regrowth ? std::min(part, unit.values[Unit::Health] - unit.health) : -part;
        unit.health = std::max(0, unit.health + change);
        events.push_back({WorkState + state, unit.place, array{}, array{}});
        events.push_back({Blood, unit.place, array{}, array{change, 0, unit.health, unit.shield}});
    }
    for (auto state = unit.states.begin(); state != unit.states.end();) {
        if (--state->second > 0) {
            ++state;
            continue;
        }
        events.push_back({RemoveState + state->first, unit.place, array{}, array{}});
        // The event above needs the entry before it is erased; erase gives back the next one, so
        // the loop itself does not step on.
        state = unit.states.erase(state);
    }
}

// Takes a place in front and exchanges it with the one six further on, 2 with 8, which is on the
// same side. Only the one behind has to be alive, so this also brings somebody in for the fallen.
void FightRules::Swap(int place) {
    const int behind = place + Unit::frontCount;
    if (!units.contains(behind) || units.at(behind).health <= 0) return;
    events.push_back({SwapPlaces, place, array{}, array{}});
    std::swap(units.at(place), units.at(behind));
    // The whole units were exchanged, their places with them, so these have to be set back to
    // match the keys.
    units.at(place).place = place;
    units.at(behind).place = behind;
}

}  // namespace standin

/*
 * Works out a team's name and power, compares teams, and keeps the place marks on members. Pets
 * and treasures are shared pointers, so a mark written here shows wherever the same member is
 * held. Select writes the single mark for the editor, MarkMembers the one kept per team number; 0
 * means not in it.
 */
#include "game/stages/team.h"

#include <algorithm>

#include "core/string_tool.h"

namespace client {

std::string Team::Name() const {
    return name.empty() ? Text("PU000081", type) : name;
}

int Team::Power() const {
    int power = 0;
    for (const auto& pet : pets)
        if (pet) power += pet->Power();
    return power;
}

bool Team::CheckIdenticalPets(const std::string& petId) const {
    return std::ranges::any_of(pets, [&](const auto& pet) { return pet && pet->data.Id() == petId; });
}

void Team::Select(bool isEdited) {
    for (int i = 0; i < maxField; ++i) {
        const int place = isEdited ? i + 1 : 0;
        if (pets[size_t(i)]) pets[size_t(i)]->field = place;
        if (treasures[size_t(i)]) treasures[size_t(i)]->field = place;
    }
    if (commanderSkill) commanderSkill->isSelected = isEdited;
}

// Shared pointers compare by identity, so a clone equals its source until a slot, the skill or the
// name changes. The same pets in other slots count as different.
bool Team::Compare(const Team& other) const {
    return pets == other.pets && treasures == other.treasures && name == other.name &&
           commanderSkill == other.commanderSkill;
}

void Team::MarkMembers(bool areIn) {
    const auto mark = [&](const auto& members) {
        // Team 3 writes to fields[2], and its member in slot 0 gets 1. The type must be at least
        // 1: for 0 the index wraps around and at() throws.
        for (size_t i = 0; i < members.size(); ++i)
            if (members[i]) members[i]->fields.at(size_t(type - 1)) = areIn ? int(i) + 1 : 0;
    };
    mark(pets);
    mark(treasures);
}

std::vector<int> TeamPreference::GetTeamTypes() const {
    enum { Attacker = 1, Tank, Healer, Support };
    switch (teamType) {
        case 0:
            return {Attacker, Tank, Healer, Attacker, Tank, Support};
        case 1:
            return {Attacker, Attacker, Support, Attacker, Attacker, Attacker};
        case 2:
            return {Tank, Tank, Healer, Attacker, Tank, Support};
        default:
            return {};
    }
}

std::string TeamPreference::GetDamageTypeText() const {
    constexpr const char* names[] = {"tag_sub_02", "tag_sub_01", "tag_sub_03"};
    // 1 gives "tag_sub_02", 2 gives "tag_sub_01"; 0 and anything out of range give an empty text.
    return damageType >= 1 && damageType <= 3 ? names[damageType - 1] : "";
}

}  // namespace client

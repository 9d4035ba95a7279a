/*
 * Looks up how a buff appears, and derives its text id and, for treasures, its value from the
 * level.
 */
#include "game/fight/fight_buffer.h"

#include "engine/base/format.h"
#include "engine/base/split_reader.h"
#include "game/pets/treasure.h"

namespace client {

FightBufferData::FightBufferData(const std::string& id, int level) : row(id, "FightBufferData") {
    if (!row) return;
    const bool isOfTreasure = Source() == treasureSource;
    // At level 3 an ordinary id gets a 3 appended, while a treasure's buff keeps the bare id.
    name = !isOfTreasure && level >= 1 ? id + ToText(level) : id;
    if (isOfTreasure) value = AbilityEffect(id).GetValue(level);
}

std::vector<std::string> FightBufferData::Icons() const {
    return Split(row->effect_icon, ',');
}
std::vector<std::string> FightBufferData::TextKeys() const {
    return Split(row->effect__desc, ',');
}

}  // namespace client

/*
 * Turns a hatch box and the server's attribute and medal numbers into the names, values, icon keys
 * and colours for display. Names come from whatever CreatureOf picks, and medal names from a
 * lookup through two tables. The attribute functions take the server's ids and let IsRate choose
 * between a plain number and a percentage.
 */
#include "game/training/training_texts.h"

#include "app/config.h"
#include "data/tables/rows/book_pet.h"
#include "data/tables/rows/book_pet_medal.h"
#include "data/tables/table.h"
#include "game/pets/pet.h"

namespace client {

PetData CreatureOf(const HatchData& box) {
    return box.pet && box.pet->data.Check() ? box.pet->data : PetData(box.PetId);
}

std::string CreatureName(const HatchData& box) {
    return Text(CreatureOf(box).Name());
}

const book_pet_medal* FindMedal(const std::string& petId, int medal) {
    const auto entries = Rows<book_pet>([&](const book_pet& row) { return row.pt_ID == petId; });
    if (entries.empty() || medal < 1) return nullptr;
    // The key joins both numbers without a separator: sn 12 and medal 3 look for "123".
    return Find<book_pet_medal>(Format("{0}{1}", entries.front()->sn, medal));
}

std::string MedalName(const std::string& petId, int medal) {
    const auto* row = FindMedal(petId, medal);
    return row ? Text(row->qq_id) : "";
}

std::string MedalIconKey(int medal) {
    return Format("MedalIcon/PetMedal_{0:00}_01.png", medal);
}

std::string AttributeName(int attribute) {
    if (attribute < firstAttribute || attribute > lastAttribute) return {};
    return Text(Config::AttributeName::AttributeNameDic_21[attribute - firstAttribute]);
}

std::string AttributeValue(int attribute, int value) {
    // Rates are per mille: 15 reads "1.5%", and 20 reads "2%".
    return IsRate(attribute) ? Format("{0:0.#}%", value / 10.0) : std::to_string(value);
}

std::string AttributeChange(int attribute, int change) {
    // A negative number brings its own minus.
    const std::string sign = change >= 0 ? "+" : "";
    return sign + (IsRate(attribute) ? Format("{0:0.0}%", change / 10.0) : std::to_string(change));
}

Color ColorOfChange(int change) {
    return change > 0 ? Color::Hex(0x5DFF59) : change < 0 ? Color::Hex(0xFF1212) : Color::white;
}

}  // namespace client

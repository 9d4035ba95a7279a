/*
 * Turns one JSON array of the server into a FightEvent. The code in entry 0 settles the kind
 * before the constructor's body runs, and the kind decides how the later entries are read. Single
 * changes of blood or shield land under hit 0 of bloodRecords, while ReadSkill sorts a skill's
 * hits into rounds from 1.
 */
#include "game/fight/fight_event.h"

#include <algorithm>

#include "data/tables/table.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"

namespace client {

using namespace engine;

namespace {

// The large kinds own a range of codes: 1000123 is ActivateSkill, 30000045 is RemoveBuffer. The
// small ones must match exactly, and a code outside both throws.
FightEventType TypeOf(int code) {
    using enum FightEventType;
    const auto isIn = [code](FightEventType first, int count) {
        return code >= int(first) && code < int(first) + count;
    };
    constexpr int buffers = 10000000;
    if (isIn(ActivateSkill, 1000000)) return ActivateSkill;
    for (const auto type : {AddBuffer, RemoveBuffer, OverlayBuffer, TriggerBuffer})
        if (isIn(type, buffers)) return type;
    if ((code >= int(Blood) && code <= int(HitShield)) || code == int(Swap)) return FightEventType(code);
    throw std::out_of_range("no fight event " + ToText(code));
}

// A row that ends early gives an empty list, so a skill may come without marks.
std::vector<int> Numbers(const ArrayReader& row, size_t index) {
    return index < row.Size() ? row.Array(index).All<int>() : std::vector<int>();
}

}  // namespace

FightEvent::FightEvent(const boost::json::array& data) : type(TypeOf(ArrayReader(data).Get<int>(0))) {
    const ArrayReader row(data);
    source = row.Get<int>(1);
    // The kind is the first digit, the number of a skill or buffer the rest.
    const auto number = row.Get<std::string>(0).substr(1);
    const auto value = [&](size_t index) { return row.Array(3).Get<int>(index); };
    const bool hasValues = row.Size() > 3 && row.Array(3).Size() > 0;

    switch (type) {
        using enum FightEventType;
        case Blood:
            // The sign picks the style: 50 heals, while 0 and -50 count as damage. Without values
            // there is no record.
            if (hasValues)
                bloodRecords[0] = {{.value = value(0),
                                    .style = value(0) >= 1 ? BloodRecord::Healing : BloodRecord::Damage,
                                    .advantage = value(1),
                                    .hp = value(2),
                                    .shield = value(3)}};
            break;
        case Shield:
        case HitShield:
            if (hasValues) bloodRecords[0] = {{.value = value(0), .style = BloodRecord::ShieldGain}};
            break;
        case Immobile:
            isImmobile = hasValues && value(0) != 0;
            break;
        case Weather:
        case Disperse:
        case UseCommanderSkill:
            id = row.Array(3).Get<std::string>(0);
            break;
        case ActivateSkill:
            // The digits are cut from text, so leading zeros stay: 1000123 becomes SK000123.
            id = "SK" + number;
            ReadSkill(Numbers(row, 2), Numbers(row, 3), Numbers(row, 4));
            break;
        // The cases fall through from the most values to none: values 3, 2, 1, 4 give count 3,
        // round 2, level 1 and bufferType 4. OverlayBuffer reads only the first two, the last two
        // kinds just the id.
        case AddBuffer:
            level = value(2);
            bufferType = value(3);
            [[fallthrough]];
        case OverlayBuffer:
            count = value(0);
            round = value(1);
            [[fallthrough]];
        case RemoveBuffer:
        case TriggerBuffer:
            id = "CN" + number;
            break;
        default:
            break;  // says all by its kind
    }
}

void FightEvent::ReadSkill(const std::vector<int>& all, const std::vector<int>& values, const std::vector<int>& marks) {
    enum { Invalid = 10, Miss, Dodge, Flinch };
    for (const int target : all)
        if (std::ranges::find(targets, target) == targets.end()) targets.push_back(target);
    // Each target needs four values, and one mark if there are marks. Otherwise the targets stay,
    // but without records; the indexing below relies on this check.
    if (values.size() != 4 * all.size() || (!marks.empty() && marks.size() != all.size())) return;

    // A target that comes again is hit again.
    std::map<int, int> hits;
    for (size_t i = 0; i < all.size(); ++i) {
        const int mark = marks.empty() ? 0 : marks[i];
        // Targets 7, 8, 7 put 7 and 8 into round 1 and the second 7 into round 2. The second value
        // packs two digits: 21 means style 1, a critical hit, and advantage 2.
        bloodRecords[++hits[all[i]]].push_back({.target = all[i],
                                                .value = values[4 * i],
                                                .style = values[4 * i + 1] % 10,
                                                .advantage = values[4 * i + 1] / 10,
                                                .hp = values[4 * i + 2],
                                                .shield = values[4 * i + 3],
                                                .isInvalid = mark == Invalid,
                                                .isMiss = mark == Miss,
                                                .isDodge = mark == Dodge,
                                                .isFlinch = mark == Flinch});
    }
}

}  // namespace client

/*
 * Adds up and compares the attribute blocks of a box (base, training and food), either as the six
 * primary values or as all 21. The totals pass through ApplyPrimaryAttributeDelta, which works on
 * a copy, adds the deltas and fills Hp up to MaxHp. The functions for results choose between the
 * client's own sums and the end values in the training summary, and ResultOf decides whether that
 * summary can be used. Nothing is kept between calls.
 */
#include "game/eggs/attribute_value_provider.h"

#include <algorithm>
#include <stdexcept>

#include "data/tables/rows/pet_intimacy.h"
#include "game/pets/pet.h"

namespace client::AttributeValueProvider {

namespace {

/// Null when the server has not told what the training led to.
const All* ResultOf(const HatchData& box) {
    // A summary whose values are all 0 counts as none, because Attr21 starts that way and stays so
    // when the message has no list for it. The pointer leads into the box, so it must not outlive
    // the summary there.
    return box.trainingSummary && box.trainingSummary->Attr21 != All{} ? &box.trainingSummary->Attr21 : nullptr;
}

}  // namespace

Six ExtractDisplayAttributes(const FightQuality& quality) {
    // The order must match what SetValues takes for six values: ApplyDisplayAttributeDeltas reads
    // with this and writes back with that.
    return {quality.MaxHp,       quality.PhysicalAttack, quality.PhysicalDefense,
            quality.MagicAttack, quality.MagicDefense,   quality.Speed};
}

void ApplyDisplayAttributeDeltas(FightQuality& quality, std::span<const int> deltas) {
    auto values = ExtractDisplayAttributes(quality);
    // The shorter side sets the limit, so an empty span adds nothing and deltas past the sixth are
    // left out.
    for (size_t i = 0; i < std::min(values.size(), deltas.size()); ++i) values[i] += deltas[i];
    quality.SetValues(values);
    quality.Hp = quality.MaxHp;
}

FightQuality ApplyPrimaryAttributeDelta(FightQuality quality, std::span<const int> deltas) {
    ApplyDisplayAttributeDeltas(quality, deltas);
    return quality;
}

bool HasAnyFightQualityValue(const FightQuality& quality) {
    // Hp is asked for separately, so a block with nothing but Hp also counts as filled.
    return quality.Hp || quality.ToAttr21() != All{};
}

All SubtractAttributeValues(std::span<const int> from, std::span<const int> values) {
    All result{};
    // {5} minus {2, 3} gives 3, then -3, then zeros: results may go below 0.
    std::copy_n(from.begin(), std::min(from.size(), result.size()), result.begin());
    for (size_t i = 0; i < std::min(values.size(), result.size()); ++i) result[i] -= values[i];
    return result;
}

Six ReadSingleAttributeGains(std::span<const int> values) {
    Six gains;
    // Has to come before the copy, which would write past the array for more than six and leave
    // unset values for fewer.
    if (values.size() != gains.size()) throw std::invalid_argument("本次屬性增加量必須為六項。");
    std::ranges::copy(values, gains.begin());
    return gains;
}

Six GetIntimacyBonuses(const pet_intimacy& intimacy) {
    return {intimacy.add_hp,   intimacy.add_atk,  intimacy.add_def,
            intimacy.add_matk, intimacy.add_mdef, intimacy.add_spd};
}

Six GetResonanceAttributes(const Pet& pet, const pet_intimacy* intimacy) {
    auto values = ExtractDisplayAttributes(pet.fightQuality);
    const auto bonuses = intimacy ? GetIntimacyBonuses(*intimacy) : Six{};
    // A value of 30 with a bonus of 50 gives 0, not -20. Without a row the bonuses are all 0.
    for (size_t i = 0; i < values.size(); ++i) values[i] = std::max(0, values[i] - bonuses[i]);
    return values;
}

FightQuality BuildTotalQuality(const HatchData& box, std::span<const int> deltas) {
    return ApplyPrimaryAttributeDelta(box.BaseAttributes + box.TrainingAttributes + box.FeedAttributes, deltas);
}

FightQuality BuildFeedPacketTotalQuality(const HatchData& box, std::span<const int> deltas) {
    return ApplyPrimaryAttributeDelta(box.BaseAttributes + box.TrainingAttributes + box.PacketFeedAttributes, deltas);
}

FightQuality BuildFeedPreviewBaseQuality(const HatchData& box) {
    return ApplyPrimaryAttributeDelta(box.BaseAttributes + box.TrainingAttributes, {});
}

int GetFeedPreviewBaseValue(const HatchData& box, int attribute) {
    const auto values = BuildFeedPreviewBaseAttributes(box);
    // The cast makes a negative number huge, so this one comparison turns away both -1 and 6.
    return size_t(attribute) < values.size() ? values[size_t(attribute)] : 0;
}

int CalculateFeedDisplayDelta(const HatchData& box, int attribute, int rawGain) {
    return CalculateFeedDisplayDeltaFromBaseValue(GetFeedPreviewBaseValue(box, attribute), rawGain);
}

int CalculateFeedDisplayDeltaFromBaseValue(int baseValue, int rawGain) {
    // The cast cuts towards 0: a gain of 55 on a base of 250 is 13.75 and shows as 13.
    return int(float(rawGain) * 0.001f * float(baseValue));
}

bool HasMissedGains(const HatchData& box) {
    const auto told = BuildFeedPacketAttributes(box);
    // Either the client has no gains at all, or the server's sum of the food differs from what was
    // shown. A server's sum of all 0 says nothing, since it is also the state before one arrives.
    return BuildTrainingAndFeedAttributeTotals21(box) == All{} ||
           (told != Six{} && told != ExtractDisplayAttributes(box.FeedAttributes));
}

All ReadTrainingResultGains21(const HatchData& box) {
    const auto* result = HasMissedGains(box) ? ResultOf(box) : nullptr;
    // The summary holds end values, so the base comes off: 120 at the end with a base of 100 is a
    // gain of 20.
    return result ? SubtractAttributeValues(*result, box.BaseAttributes.ToAttr21())
                  : BuildTrainingAndFeedAttributeTotals21(box);
}

FightQuality BuildTrainingResultDisplayQuality(const HatchData& box) {
    FightQuality gains;
    gains.SetValues(ReadTrainingResultGains21(box));
    return ApplyPrimaryAttributeDelta(box.BaseAttributes + gains, {});
}

All ResolveResultComparisonAttributes21(const HatchData& box) {
    const auto* result = ResultOf(box);
    // Takes a usable summary whether or not gains were missed, unlike ReadTrainingResultGains21.
    return result ? *result : BuildTotalAttributeTotals21(box);
}

}  // namespace client::AttributeValueProvider

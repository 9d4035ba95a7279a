#pragma once

#include "game/eggs/hatch_data.h"

namespace client {

struct pet_intimacy;

/// Values that screens of eggs, training and pets show, out of a creature's attributes: the six primary ones, or
/// all 21.
namespace AttributeValueProvider {

using Six = std::array<int, 6>;
using All = std::array<int, 21>;

Six ExtractDisplayAttributes(const FightQuality& quality);
/// Adds to the primary attributes. A creature that changes is healthy.
void ApplyDisplayAttributeDeltas(FightQuality& quality, std::span<const int> deltas);
/// The same on a copy.
FightQuality ApplyPrimaryAttributeDelta(FightQuality quality, std::span<const int> deltas);
bool HasAnyFightQualityValue(const FightQuality& quality);
/// What is missing counts as 0.
All SubtractAttributeValues(std::span<const int> from, std::span<const int> values);
/// Raises for more or fewer than six.
Six ReadSingleAttributeGains(std::span<const int> values);

/// What the trust of its master gives a pet.
Six GetIntimacyBonuses(const pet_intimacy& intimacy);
/// What a pet would have without it.
Six GetResonanceAttributes(const Pet& pet, const pet_intimacy* intimacy);

// Of a creature in a box: what it was born with, gained in training and by food. "Packet" stands for the server's own
// sum of what food gave.
FightQuality BuildTotalQuality(const HatchData& box, std::span<const int> deltas = {});
FightQuality BuildFeedPacketTotalQuality(const HatchData& box, std::span<const int> deltas = {});
FightQuality BuildFeedPreviewBaseQuality(const HatchData& box);

inline Six BuildPrimaryAttributeTotals(const HatchData& box) {
    return ExtractDisplayAttributes(BuildTotalQuality(box));
}
inline All BuildTotalAttributeTotals21(const HatchData& box) {
    return BuildTotalQuality(box).ToAttr21();
}
inline Six BuildBasePrimaryAttributes(const HatchData& box) {
    return ExtractDisplayAttributes(box.BaseAttributes);
}
inline All BuildBaseAttributeTotals21(const HatchData& box) {
    return box.BaseAttributes.ToAttr21();
}
inline All BuildTrainingAttributeTotals21(const HatchData& box) {
    return box.TrainingAttributes.ToAttr21();
}
inline All BuildTrainingAndFeedAttributeTotals21(const HatchData& box) {
    return (box.TrainingAttributes + box.FeedAttributes).ToAttr21();
}
inline Six BuildFeedPacketPrimaryAttributes(const HatchData& box) {
    return ExtractDisplayAttributes(BuildFeedPacketTotalQuality(box));
}
inline Six BuildFeedPacketAttributes(const HatchData& box) {
    return ExtractDisplayAttributes(box.PacketFeedAttributes);
}

// Food adds a share, in per mille, of what the creature has before it is fed. An attribute goes from 0 to 5; others
// count as 0.
inline Six BuildFeedPreviewBaseAttributes(const HatchData& box) {
    return ExtractDisplayAttributes(BuildFeedPreviewBaseQuality(box));
}
int GetFeedPreviewBaseValue(const HatchData& box, int attribute);
int CalculateFeedDisplayDelta(const HatchData& box, int attribute, int rawGain);
int CalculateFeedDisplayDeltaFromBaseValue(int baseValue, int rawGain);

// After the training.
/// Whether the client has not seen all that led to the result: of some food the server only tells the sums.
bool HasMissedGains(const HatchData& box);
All ReadTrainingResultGains21(const HatchData& box);
FightQuality BuildTrainingResultDisplayQuality(const HatchData& box);
/// As the server has them, or else the sums.
All ResolveResultComparisonAttributes21(const HatchData& box);

}  // namespace AttributeValueProvider
}  // namespace client

/*
 * Works out what one piece of food would change in a creature, as numbers and as coloured text.
 * Every forecast is a pair, taken from the low and the high end of the food's range, and both ends
 * go through the same AttributeValueProvider call, so the text, the power forecast and the
 * expected totals rest on the same gains. Nothing is kept between calls, and the box is only read.
 */
#include "game/feeding/feed_preview.h"

#include "core/string_tool.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/training/widgets/training_power.h"

namespace client::FeedPreview {

namespace {

std::string InItsColour(int change, const std::string& text) {
    return change == 0 ? text : StringTool::Color(text, change > 0 ? "#5DFF59" : "#FF1212");
}

/// The least and the most of each.
std::pair<AttributeValueProvider::Six, AttributeValueProvider::Six> GainsOf(const HatchData& box,
                                                                            const TraningItemData& food) {
    // Both start at zero, so an attribute for which the food has no range adds nothing to the sums
    // made from them.
    AttributeValueProvider::Six least{}, most{};
    for (size_t i = 0; i < food.Attributes.size(); ++i)
        if (const auto& range = food.Attributes[i]) std::tie(least[i], most[i]) = GainOf(box, int(i), *range);
    return {least, most};
}

std::string ChangeText(int change) {
    return InItsColour(change, (change > 0 ? "+" : "") + std::to_string(change));
}

}  // namespace

std::pair<int, int> GainOf(const HatchData& box, int attribute, GainRange range) {
    using AttributeValueProvider::CalculateFeedDisplayDelta;
    return {CalculateFeedDisplayDelta(box, attribute, range.first),
            CalculateFeedDisplayDelta(box, attribute, range.second)};
}

std::string GainText(const HatchData& box, int attribute, const std::optional<GainRange>& range) {
    const int now = AttributeValueProvider::BuildFeedPacketAttributes(box)[size_t(attribute)];
    // Without a range the total itself takes the colour; with one it stays plain, and only the
    // gains are coloured.
    if (!range) return InItsColour(now, std::to_string(now));
    const auto [least, most] = GainOf(box, attribute, *range);
    // A range whose ends come to the same gain is written once: 12 with 4 and 4 gives "12(+4)".
    return Format("{0}({1}{2})", now, ChangeText(least), least == most ? "" : "~" + ChangeText(most));
}

std::pair<int, int> TrainingPower(const HatchData& box, const TraningItemData& food) {
    const auto [least, most] = GainsOf(box, food);
    const auto powerWith = [&box](const AttributeValueProvider::Six& gains) {
        // The gains are laid on top of what the box already has, so the result is the power of the
        // whole training and not what this meal adds.
        const auto total = AttributeValueProvider::BuildFeedPacketTotalQuality(box, gains);
        return TrainingPowerDisplayHelper::BuildRankDisplayData(box, total).TrainingPower;
    };
    return {powerWith(least), powerWith(most)};
}

FeedPendingDebugContext Expect(const HatchData& box, const TraningItemData& food) {
    FeedPendingDebugContext expected{
        .BoxIndex = box.BoxIndex, .Generation = box.Generation, .PetId = box.PetId, .ItemId = food.Id()};
    const auto now = AttributeValueProvider::BuildPrimaryAttributeTotals(box);
    const auto [least, most] = GainsOf(box, food);
    std::ranges::transform(now, least, expected.ExpectedMinDisplayTotals.begin(), std::plus());
    std::ranges::transform(now, most, expected.ExpectedMaxDisplayTotals.begin(), std::plus());
    return expected;
}

}  // namespace client::FeedPreview

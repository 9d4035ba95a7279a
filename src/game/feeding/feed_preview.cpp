#include "game/feeding/feed_preview.h"

#include "core/string_tool.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/training/widgets/training_power.h"

namespace client::FeedPreview {

namespace {

std::string InItsColour(int change, const std::string& text) {
    return change == 0 ? text : StringTool::Color(text, change > 0 ? "#5DFF59" : "#FF1212");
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
    if (!range) return InItsColour(now, std::to_string(now));
    const auto [least, most] = GainOf(box, attribute, *range);
    return Format("{0}({1}{2})", now, ChangeText(least), least == most ? "" : "~" + ChangeText(most));
}

std::pair<int, int> TrainingPower(const HatchData& box, const TraningItemData& food) {
    AttributeValueProvider::Six least{}, most{};
    for (size_t i = 0; i < food.Attributes.size(); ++i)
        if (const auto& range = food.Attributes[i]) std::tie(least[i], most[i]) = GainOf(box, int(i), *range);
    const auto powerWith = [&box](const AttributeValueProvider::Six& gains) {
        const auto total = AttributeValueProvider::BuildFeedPacketTotalQuality(box, gains);
        return TrainingPowerDisplayHelper::BuildRankDisplayData(box, total).TrainingPower;
    };
    return {powerWith(least), powerWith(most)};
}

}  // namespace client::FeedPreview

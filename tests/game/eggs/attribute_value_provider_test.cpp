/*
 * Checks how a creature's attributes add up from base, training and food, and how gains are worked
 * out when none were recorded.
 */
#include "game/eggs/attribute_value_provider.h"

#include <gmock/gmock.h>

namespace client::AttributeValueProvider {
namespace {

using testing::ElementsAre;

HatchData Box() {
    HatchData box;
    box.BaseAttributes.SetValues(Six{1000, 10, 20, 30, 40, 50});
    return box;
}

TEST(AttributeValueProviderTest, FoodAddsAShareOfWhatTheCreatureHas) {
    HatchData box = Box();
    box.TrainingAttributes.MaxHp = 234;
    box.FeedAttributes.MaxHp = 500;
    // Base 1000 and training 234 count, the 500 from food do not: 1234 * 15 / 1000 = 18.51, cut to
    // 18. Index 5 has 50, which gives 0.75 and so 0. Indices outside the six give 0.
    const std::pair<int, int> gains[] = {{0, 18}, {5, 0}, {6, 0}, {-1, 0}};
    for (const auto& [attribute, gain] : gains) EXPECT_EQ(CalculateFeedDisplayDelta(box, attribute, 15), gain);
    EXPECT_THAT(BuildPrimaryAttributeTotals(box), ElementsAre(1734, 10, 20, 30, 40, 50));
}

TEST(AttributeValueProviderTest, GainsThatNobodySawFollowFromTheResult) {
    HatchData box = Box();
    EXPECT_EQ(ReadTrainingResultGains21(box), All{});
    EXPECT_EQ(ResolveResultComparisonAttributes21(box)[0], 1000);
    box.trainingSummary.emplace();
    box.trainingSummary->Attr21 = {1100, 5};
    // With no gain recorded, the result minus the base is taken: 1100 - 1000 = 100, 5 - 10 = -5, 0
    // - 20 = -20.
    EXPECT_EQ(ReadTrainingResultGains21(box), (All{100, -5, -20, -30, -40, -50}));
    EXPECT_EQ(ResolveResultComparisonAttributes21(box)[0], 1100);
    EXPECT_EQ(BuildTrainingResultDisplayQuality(box).Hp, 1100);
    box.FeedAttributes.Speed = 7;
    // One recorded gain is enough for the records to replace the difference.
    EXPECT_EQ(ReadTrainingResultGains21(box), (All{0, 0, 0, 0, 0, 7}));
}

TEST(AttributeValueProviderTest, SingleGainsAreSix) {
    EXPECT_EQ(ReadSingleAttributeGains(Six{1, 2, 3, 4, 5, 6})[5], 6);
    EXPECT_THROW(ReadSingleAttributeGains(All{}), std::invalid_argument);
}

}  // namespace
}  // namespace client::AttributeValueProvider

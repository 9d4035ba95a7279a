/*
 * Checks how a rebate grows piecewise with the sum topped up: the coefficient string alternates
 * rates in tenths with the sums where the next rate begins, and a malformed string leaves no
 * tiers.
 */
#include "story/events/screens/biweekly_activity_ui.h"

#include <gtest/gtest.h>

namespace client {
namespace {

TEST(ChargeRebate, GrowsFromTierToTier) {
    const auto of = [](const char* coefficient, int topUp) { return ChargeRebate::Parse(coefficient).Of(topUp); };
    EXPECT_EQ(of("5,100,8,500,10", 0), 0);
    EXPECT_EQ(of("5,100,8,500,10", 100), 50);
    // The first 100 give 50 at 5 tenths, the next 400 give 320 at 8 tenths, the last 100 give 100
    // at 10 tenths: 470.
    EXPECT_EQ(of("5,100,8,500,10", 600), 470);
    EXPECT_EQ(of("5,100,8", 50), 25);
    EXPECT_EQ(of("5,100,8", 105), 54) << "each part is rounded by itself";
    // Multiplying by 10 before dividing needs more than 32 bits here, as 20,000,000,000 does not
    // fit.
    EXPECT_EQ(of("10,1,10", 2'000'000'000), 2'000'000'000);
    for (const char* broken : {"5,100", "5,100,8,90,10", "", "x,100,8", "5,x,8", "-1,100,8"})
        EXPECT_TRUE(ChargeRebate::Parse(broken).tiers.empty()) << broken;
}

}  // namespace
}  // namespace client

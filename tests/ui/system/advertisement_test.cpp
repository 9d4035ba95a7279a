/*
 * The tests ask for an advertisement and play the film provider themselves by calling the
 * callbacks that the fake has stored. While a film loads, the advertisement screen is up; it must
 * be gone when the film can reward or has failed. Counters show which outcome reached the caller.
 */
#include "tests/support/engine_test.h"
#include "tests/support/films.h"
#include "tests/support/small_world.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/advertisement_ui.h"

namespace client {
namespace {

class AdvertisementTest : public EngineTest {
 protected:
    AdvertisementTest() { SmallWorld::Install(); }
    void Watch() {
        WatchAdvertisement(AdvertisementRewardEnum::NONE,
                           {.onRewarded = [this] { ++rewards; }, .onFailed = [this] { ++failures; }})
            .Forget();
    }
    static bool Waits() { return UI().CheckIsShowing(UIType::AdvertisementUI); }

    const FilmsInstalled films;
    int rewards = 0, failures = 0;
};

TEST_F(AdvertisementTest, AFilmRewardsThePlayerAndAMissingOneGivesTheGameBack) {
    Watch();
    ASSERT_TRUE(StepUntil([this] { return films->asked.size() == 1 && Waits(); }));
    films->loaded("");
    // The reward handler appears only some steps after loading, so it is awaited before it is
    // called.
    ASSERT_TRUE(StepUntil([this] { return bool(films->events.onRewarded); }));
    EXPECT_FALSE(Waits());
    films->events.onRewarded();
    Step();
    EXPECT_EQ(rewards, 1);

    Watch();
    ASSERT_TRUE(StepUntil([this] { return films->asked.size() == 2 && Waits(); }));
    films->loaded("no fill");
    EXPECT_TRUE(StepUntil([this] { return failures == 1; }));
    EXPECT_FALSE(Waits());
    EXPECT_EQ(rewards, 1);
}

TEST_F(AdvertisementTest, WhereTheServerWantsNoFilmsTheRewardComesAtOnce) {
    Player().advertisementData->isAdMobOn = false;
    Watch();
    // No step lies between, so the reward must come within the call itself.
    EXPECT_EQ(rewards, 1);
    EXPECT_TRUE(films->asked.empty());
}

}  // namespace
}  // namespace client

#include "app/settings/config_setting.h"
#include "data/state/data_center.h"
#include "engine/device/services.h"
#include "tests/support/engine_test.h"
#include "tests/support/small_world.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/advertisement_ui.h"

namespace client {
namespace {

struct Films : Ads {
    void Load(const std::string& unit, std::function<void(std::string)> onLoaded) override {
        asked.push_back(unit);
        loaded = onLoaded;
    }
    void Show(Events of) override { events = std::move(of); }
    std::vector<std::string> asked;
    std::function<void(std::string)> loaded;
    Events events;
};

class AdvertisementTest : public EngineTest {
 protected:
    AdvertisementTest() {
        SmallWorld::Install();
        Platform<Ads>::Lend(films);
        auto config = ConfigSetting::Get();
        config.adUnits = {{AdvertisementRewardEnum::NONE, "unit"}};
        ConfigSetting::Set(config);
        Player().advertisementData->isAdMobOn = true;
    }
    ~AdvertisementTest() override { Platform<Ads>::Lend(nullptr); }
    void Watch() {
        WatchAdvertisement(AdvertisementRewardEnum::NONE,
                           {.onRewarded = [this] { ++rewards; }, .onFailed = [this] { ++failures; }})
            .Forget();
    }
    static bool Waits() { return UI().CheckIsShowing(UIType::AdvertisementUI); }

    const std::shared_ptr<Films> films = std::make_shared<Films>();
    int rewards = 0, failures = 0;
};

TEST_F(AdvertisementTest, AFilmRewardsThePlayerAndAMissingOneGivesTheGameBack) {
    Watch();
    ASSERT_TRUE(StepUntil([this] { return films->asked.size() == 1 && Waits(); }));
    films->loaded("");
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
    EXPECT_EQ(rewards, 1);
    EXPECT_TRUE(films->asked.empty());
}

}  // namespace
}  // namespace client

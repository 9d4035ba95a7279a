/*
 * Checks that reminders of the farm are scheduled when the game loses focus and withdrawn when it
 * gets it back. A recorder takes the place of the platform's notifications and must be lent before
 * Init(), which registers with it.
 */
#include "login/notification_manager.h"

#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/device/services.h"
#include "engine/scene/component_life.h"
#include "game/farm/pet_gene.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/small_world.h"

namespace client {
namespace {

TEST_F(EngineTest, TheSystemRemindsOfTheFarmWhileTheGameIsOutOfSight) {
    struct Reminders : Notifications {
        bool Schedule(const Notice& notice) override {
            seconds.push_back(int(notice.seconds));
            return true;
        }
        void CancelAll() override { seconds.clear(); }
        void Register(std::function<void(const Message&)> onMessage, std::function<void(std::string)>) override {
            // Delivers a message at once, during the registration itself, so the log can be
            // checked right after Init().
            onMessage({{"event", "EVENT017"}});
        }
        std::vector<int> seconds;
    };
    const auto reminders = std::make_shared<Reminders>();
    Platform<Notifications>::Lend(reminders);
    SmallWorld::Install();
    LogRecorder log;
    NotificationManager::Init();
    EXPECT_THAT(log.lines, testing::Contains("通知資料 keys:event"));
    ComponentLife::TellFocus(false);
    EXPECT_TRUE(reminders->seconds.empty()) << "before the login";

    auto& genes = *Player().petGene;
    const int now = TimeHelper::GetUnixTimestamp();
    // Of these waits, counted from now, 300 and 900 still lie ahead and get a reminder each. The
    // one of -5 is over, so two are expected.
    for (const int rest : {300, 900, -5})
        genes.fullMateingInfo[int(genes.fullMateingInfo.size())] = {.matingWaitTime = rest, .clientTime = now};
    ComponentLife::TellFocus(false);
    EXPECT_EQ(reminders->seconds.size(), 2u);
    ComponentLife::TellFocus(true);
    EXPECT_TRUE(reminders->seconds.empty());
    Platform<Notifications>::Lend(nullptr);
}

}  // namespace
}  // namespace client

/*
 * Checks what the analytics managers pass on to the platform when the game's events fire. A test
 * creates one manager, fires events and reads the lines that a recording platform has noted. That
 * platform starts only when the test calls its stored callback, so events can be fired before the
 * service is ready. Take() empties the record, so an expectation covers just what came since the
 * last one.
 */
#include "app/analytics_events.h"
#include "engine/base/posted_jobs.h"
#include "login/analytics/facebook_manager.h"
#include "login/analytics/firebase_manager.h"
#include "login/analytics/tiktok_manager.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "tests/support/engine_test.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Takes whatever it is told, unless a test makes it refuse.
struct RecordedAnalytics : Analytics {
    bool Has(const std::string&) const override { return true; }
    // Only keeps the callback; the service counts as started once a test calls it.
    void Start(const std::string&, std::function<void(std::string)> onStarted) override { started = onStarted; }
    std::string Identify(const std::string&, const std::string& player) override { return Note("identify " + player); }
    std::string Logout(const std::string&) override { return Note("logout"); }
    std::string Send(const std::string&, const Event& event) override {
        // The line is the name, then the level and the sum where the event has them, as in
        // "fb_mobile_spent_credits 40".
        std::string line = event.name;
        if (const auto* level = event.values.if_contains("fb_level")) line += " " + serialize(*level);
        if (event.sum) line += fmt::format(" {}", *event.sum);
        return Note(line);
    }
    std::string Note(const std::string& line) {
        // A refusal gives back an error text and notes nothing, while success gives back an empty
        // one.
        if (refuses) return "no";
        told.push_back(line);
        return {};
    }
    std::vector<std::string> Take() { return std::exchange(told, {}); }

    std::function<void(std::string)> started;
    std::vector<std::string> told;
    bool refuses = false;
};

class AnalyticsTest : public EngineTest {
 protected:
    AnalyticsTest() {
        time.Install();
        Platform<Analytics>::Lend(platform);
    }
    // The platform is lent globally, so it must be taken back before the next test. The manager, a
    // local of the test body, is already gone by then.
    ~AnalyticsTest() override { Platform<Analytics>::Lend(nullptr); }
    void Answer(const std::string& error) const {
        platform->started(error);
        // The managers may handle the answer in a posted job, which has to run before the test
        // looks at the record.
        RunPosted();
    }
    static void AskForGuild(int command) { Network::ServerManager().SGuild.groupActionRequested(command); }

    SteppedTime time;
    const std::shared_ptr<RecordedAnalytics> platform = std::make_shared<RecordedAnalytics>();
};

TEST_F(AnalyticsTest, EachRealChangeIsToldOnceAndInOrder) {
    FacebookManager facebook;
    // The first 5 is only the starting point and the second is no change. 5 to 7 is told, the fall
    // to 6 is not, and the rise back to 7 is told again, which makes two lines once the service is
    // ready.
    for (const int level : {5, 5, 7, 6, 7}) AnalyticsEvents::levelArrived(level);
    EXPECT_THAT(platform->Take(), IsEmpty()) << "the service is not ready";
    Answer("");
    EXPECT_THAT(platform->Take(), ElementsAre("StartGame", "DownloadsPlatform", "fb_mobile_level_achieved 7",
                                              "fb_mobile_level_achieved 7"));
    // Only spending is told: 100 to 60 gives 40 and 80 to 50 gives 30. The repeated 60 and the
    // rise to 80 give nothing.
    for (const int mobi : {100, 60, 60, 80, 50}) AnalyticsEvents::mobiArrived(mobi);
    EXPECT_THAT(platform->Take(), ElementsAre("fb_mobile_spent_credits 40", "fb_mobile_spent_credits 30"));
    for (const bool isDone : {false, false, true, true}) AnalyticsEvents::tutorialArrived(isDone);
    EXPECT_THAT(platform->Take(), ElementsAre("fb_mobile_tutorial_completion"));

    platform->refuses = true;
    // The refused event is kept and goes out ahead of the next one, so the order survives. The
    // second characterCreated() adds nothing.
    AnalyticsEvents::achievementUnlocked("A1");
    platform->refuses = false;
    AnalyticsEvents::characterCreated();
    AnalyticsEvents::characterCreated();
    EXPECT_THAT(platform->Take(), ElementsAre("fb_mobile_achievement_unlocked", "fb_mobile_complete_registration"));
}

TEST_F(AnalyticsTest, AGuildCountsOnlyWhenThePlayerHasJustAskedForIt) {
    FacebookManager facebook;
    Answer("");
    platform->Take();
    // An empty guild first, so that "g1" is a change and not merely the state found at login.
    AnalyticsEvents::guildArrived("");
    AskForGuild(1);
    time.Pass(3);
    AnalyticsEvents::guildArrived("g1");
    EXPECT_THAT(platform->Take(), ElementsAre("CreateGroup"));
    AnalyticsEvents::guildArrived("");
    AskForGuild(7);
    time.Pass(11);
    AnalyticsEvents::guildArrived("g2");
    EXPECT_THAT(platform->Take(), IsEmpty());
}

TEST_F(AnalyticsTest, EventsWaitForTheirPlayerAndAreNeverGivenToAnother) {
    TikTokManager tikTok;
    AnalyticsEvents::characterCreated();
    AnalyticsEvents::identified("one");
    // Level 1 is the starting point, so only the step to 2 is told, and only after the player has
    // been identified.
    for (const int level : {1, 2}) AnalyticsEvents::levelArrived(level);
    Answer("");
    EXPECT_THAT(platform->Take(), ElementsAre("identify one", "CreateRole", "AchieveLevel"));
    platform->refuses = true;
    // This level belongs to "one". When "two" comes it is dropped, not sent under the new name.
    AnalyticsEvents::levelArrived(3);
    platform->refuses = false;
    AnalyticsEvents::identified("two");
    EXPECT_THAT(platform->Take(), ElementsAre("logout", "identify two"));
    AnalyticsEvents::loggedOut();
    AnalyticsEvents::achievementUnlocked("A1");
    EXPECT_THAT(platform->Take(), ElementsAre("logout"));
}

TEST_F(AnalyticsTest, WhatCannotBeToldAtOnceIsLostWhereNobodyKeepsIt) {
    FirebaseManager firebase;
    AnalyticsEvents::reconnected("Lin");
    // Called without RunPosted(), as this manager must be ready at once. The single "login" is the
    // second call; the first came too early.
    platform->started("");
    AnalyticsEvents::reconnected("Lin");
    EXPECT_THAT(platform->Take(), ElementsAre("login"));
}

}  // namespace
}  // namespace client

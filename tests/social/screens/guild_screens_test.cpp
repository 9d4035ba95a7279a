/*
 * Leads a player without a guild through the guild list, the card of a guild, founding, joining,
 * the hall and leaving. Most steps are sent with Tell() as calls of IGuildViews, for which the
 * fixture sets up a GuildViews object; others are taps or requests straight to the server. Each
 * test then waits with PlayUntil() and Shown() until the expected screen is in front and the
 * transition is over. Delays and mishaps of the server are set just before the step they are meant
 * for.
 */
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "game/stages/rankings/screens/ranking_rewards.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "social/screens/guild_views.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

/// Somebody without a guild looks for one.
class GuildScreensTest : public StandinTest {
 protected:
    GuildScreensTest() : StandinTest(UIType::GuildListUI) {
        // The object has to outlive scene loads, or nobody would be left to answer Tell() once a
        // screen has brought a new scene.
        Scenes::KeepOverLoads(SceneObject::Make("views").Add<GuildViews>().Object());
        game.Welcome(account);
        // The account starts in a guild, so it is removed by its own guid first. This request
        // counts in requests too.
        CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::KickMember), {account.guid});
        EXPECT_TRUE(PlayUntil([] { return !Player().guildData->HasGuild(); }));
        // Enough for two guilds at 20000 each, so paying twice would show in the balance and not
        // fail for want of money.
        account.Add("IT00002", 50000);
    }
    void SetUp() override {
        ASSERT_TRUE(PlayUntil([] { return Shown(UIType::MainUI2D); })) << "the welcome leads there";
        Tell(&IGuildViews::ShowGuildListWithTransition);
        ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildListUI); }));
    }
    /// Time passes faster than where only one screen loads.
    template <class Condition>
    bool PlayUntil(Condition condition) {
        for (int i = 0; i < 5000 && !condition(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Play(0.02);
        }
        return condition();
    }
    /// In front, with no curtain before it.
    static bool Shown(UIType type) { return UI().CheckIsShowing(type) && !UI().IsSceneTransitionRunning(); }
    static SceneObject& Find(UIType screen, const char* name) { return *UI().GetUI(screen)->Object().FindDeep(name); }
    void Join(const std::string& guild) { Tell(&IGuildViews::JoinGuildWithTransition, GuildCommand::ApplyJoin, guild); }
    void LookAt(const std::string& guild) { Tell(&IGuildViews::ShowGuildCardWithTransition, guild); }
    /// In the hall of the guild that he has joined.
    void EnterHall() {
        Join("guild-1");
        ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildInfoUI); }));
    }
    void Found() {
        Press("Found");
        Press("Edit");
        Finger().Tap("Input");
        Finger::Type("Lantern");
        Finger().Tap(*Scenes::Find("NamePopup")->FindDeep("Confirm"));
        Play(0.1);
        // Three taps with no Play() between them stand for an impatient player. With a late
        // answer, all but the first meet a request that is still open.
        for (int i = 0; i < 3; ++i) Finger().Tap(*Scenes::Find("Editor")->FindDeep("Confirm"));
    }
    using Mishap = standin::Player::Mishap;
};

TEST_F(GuildScreensTest, AGuildIsPaidOnceHoweverOftenHePresses) {
    const int coins = account.Has("IT00002");
    lateness = 3;
    Found();
    ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildInfoUI); }));
    EXPECT_EQ(account.Has("IT00002"), coins - 20000);
    EXPECT_EQ(UI().GetUI(UIType::GuildListUI), nullptr);
    EXPECT_EQ(requests[DataPacket::SGuild().Id()], 2) << "the first one left the old guild";
}

TEST_F(GuildScreensTest, ARefusedGuildCanBeFoundedAgain) {
    // The mishap is spent on a single answer: the second attempt below succeeds without anyone
    // clearing it.
    account.mishaps["SGuild"] = Mishap::Refused;
    Found();
    Play(2);
    EXPECT_FALSE(Player().guildData->HasGuild());
    auto& confirm = *Scenes::Find("Editor")->FindDeep("Confirm");
    // The editor stays open after the refusal, and its button has to become usable again before
    // the next tap can count.
    ASSERT_TRUE(PlayUntil([&] { return confirm.Get<Control>()->IsInteractable(); }));
    Finger().Tap(confirm);
    EXPECT_TRUE(PlayUntil([] { return Shown(UIType::GuildInfoUI); }));
}

TEST_F(GuildScreensTest, ATappedRowOfPrizesComesToTheMiddle) {
    UI().Show(UIType::GuildRankingUI).Forget();
    ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildRankingUI); }));
    Finger().Tap(Find(UIType::GuildRankingUI, "Rewards"));
    Play(0.1);
    const auto& prizes = Find(UIType::GuildRankingUI, "Prizes");
    const auto rows = prizes.GetAllBelow<RankingRewardEntry>();
    // The fourth row is tapped below, so there must be at least four.
    ASSERT_GT(rows.size(), 3);
    Finger().Tap(*rows[3]->Object().FindDeep("Rank"));
    // Position 1 is the top of the list. Any value below it shows that the list has scrolled
    // towards the tapped row.
    EXPECT_TRUE(PlayUntil([&] { return prizes.Get<ScrollArea>()->Position().y < 1; }));
}

TEST_F(GuildScreensTest, WhoIsNotLetInStaysWhereHeIs) {
    Join("guild-3");
    // This second wish has to be dropped, although guild-1 would take him, as EnterHall() shows
    // further down. That later call also proves that the failed attempt no longer blocks a new
    // one.
    Join("guild-1");  // while he still waits for the first one
    EXPECT_TRUE(PlayUntil([] { return !UI().IsSceneTransitionRunning(); }));
    Play(1);
    EXPECT_TRUE(Shown(UIType::GuildListUI));
    EXPECT_FALSE(Player().guildData->HasGuild());
    EnterHall();
    EXPECT_EQ(UI().GetUI(UIType::GuildListUI), nullptr);
}

TEST_F(GuildScreensTest, AJoinThatIsAnsweredLateStillLeadsToTheHall) {
    // Long for a player, but well within the 100 seconds that PlayUntil() plays.
    lateness = 12;
    EnterHall();
}

TEST_F(GuildScreensTest, TheHallStaysThatOfHisOwnGuild) {
    EnterHall();
    LookAt("guild-2");
    ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildListInfoUI); }));
    EXPECT_FALSE(Find(UIType::GuildListInfoUI, "Join").IsActive()) << "he has a guild";
    UI().Back();
    ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildInfoUI); }));
    // Gives a late answer about guild-2 time to arrive. It must overwrite neither the data of his
    // own guild nor the label in the hall.
    Play(1);
    EXPECT_EQ(Player().guildData->currentGuildInfo->guildGuid, "guild-1");
    EXPECT_EQ(Find(UIType::GuildInfoUI, "Id").Get<Label>()->Text(), "guild-1");
}

TEST_F(GuildScreensTest, WhoIsTakenInWhileHeLooksElsewhereDoesNotComeBackToTheList) {
    LookAt("guild-2");
    ASSERT_TRUE(PlayUntil([] { return Shown(UIType::GuildListInfoUI); }));
    // Sent straight to the server, without the transition that would lead to the hall. He becomes
    // a member while the list still lies below the card, and going back must not bring up that
    // list.
    CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::ApplyJoin), {"guild-1"});
    ASSERT_TRUE(PlayUntil([] { return Player().guildData->HasGuild(); }));
    UI().Back();
    ASSERT_TRUE(PlayUntil([] { return !UI().IsSceneTransitionRunning(); }));
    Play(0.1);
    EXPECT_EQ(UI().GetUI(UIType::GuildListUI), nullptr);
}

TEST_F(GuildScreensTest, ACardWithoutAGuildDoesNotOpen) {
    // No guild was chosen beforehand, so the screen declines to open: the task ends with false and
    // the list is in front again.
    const auto shown = UI().ShowNext(UIType::GuildListInfoUI);
    ASSERT_TRUE(PlayUntil([&] { return shown.IsDone(); }));
    EXPECT_FALSE(shown.Result());
    EXPECT_TRUE(PlayUntil([] { return Shown(UIType::GuildListUI); }));
}

TEST_F(GuildScreensTest, TheDailyGiftIsTakenOnceAndThenRests) {
    EnterHall();
    Press("Gift");
    Wait(2);
    EXPECT_FALSE(CanPress("Gift"));
}

TEST_F(GuildScreensTest, WhatLayBelowShowsAgainWhenHeLeaves) {
    // The list makes way for the chat, so that the chat is what the hall covers and what has to
    // return when he leaves.
    UI().Close(UIType::GuildListUI);
    UI().ShowNext(UIType::ChatUI).Forget();
    ASSERT_TRUE(PlayUntil([] { return Shown(UIType::ChatUI); }));
    EnterHall();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ChatUI));
    Tell(&IGuildViews::LeaveGuildWithTransition);
    EXPECT_TRUE(PlayUntil([] { return Shown(UIType::ChatUI); }));
    EXPECT_EQ(UI().GetUI(UIType::GuildInfoUI), nullptr);
}

TEST_F(GuildScreensTest, AnAnswerThatComesTooLateOpensNothingElsewhere) {
    // The request for the card gets no answer, so the transition has to end by itself without
    // opening the card.
    account.mishaps["SClick"] = Mishap::Silent;
    LookAt("guild-2");
    ASSERT_TRUE(PlayUntil([] { return !UI().IsSceneTransitionRunning(); }));
    UI().CloseNormalAll();
    // Asked outside of any transition and after the normal screens were closed. An answer may fill
    // the data but must not bring up the card.
    GuildData::RequestGuildCard("guild-2");
    Play(2);
    EXPECT_EQ(UI().GetUI(UIType::GuildListInfoUI), nullptr);
}

}  // namespace
}  // namespace client

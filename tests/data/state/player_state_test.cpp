/*
 * Feeds packets to the player's state through Receive and checks what comes of them: the state
 * itself, the red dots asked for, the requests sent to the server and the lines in the log. Small
 * helpers build the packets, and the lists in them hold broken, unknown or doubled entries next to
 * good ones. Release followed by Initialize stands for a change of player, while a second
 * loginStream.Begin or CCharScore stands for a lost connection of the same one. Where a screen or
 * window has to react, a test puts a local object in its place and records what reaches it.
 */
#include "tests/support/player_state.h"

#include "collection/player_card_data.h"
#include "core/time_tools.h"
#include "data/state/neighbours.h"
#include "data/state/unlock_data.h"
#include "engine/task/waits.h"
#include "game/pets/pet.h"
#include "game/pets/treasure.h"
#include "game/stages/contests.h"
#include "game/stages/episode.h"
#include "game/stages/team.h"
#include "game/training/beast_master_data.h"
#include "meta/inventory/packet_data.h"
#include "meta/offers/bundle.h"
#include "meta/shop/gacha_ticket_notices.h"
#include "social/guild_data.h"
#include "story/events/activity_data.h"
#include "story/events/daily_base.h"
#include "story/quests/quest_data.h"
#include "story/quests/storyline_group.h"
#include "tests/support/stepped_time.h"
#include "world/maps/neighbours.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::HasSubstr;

/// Remembers which red dots were refreshed.
struct Notices : INotices {
    // Ids gather in a set, so a test can tell that a dot was refreshed, but not how often or in
    // which order.
    void Notify(const std::vector<NoticeId>& ids) override { seen.insert(ids.begin(), ids.end()); }
    std::set<NoticeId> seen;
};

class StateTest : public PlayerStateTest {
 protected:
    // Packets differ in the member that carries the value. One with `value` gets a cast to that
    // member's own type; one without it takes the argument in `data` as it is.
    template <class Packet>
    void SetProperty(int id, auto value) {
        Packet packet;
        // The id is narrowed to 16 bits, so ids passed here have to stay within 32767.
        packet.propId = int16_t(id);
        // Decided at compile time for each packet type, and the other branch is dropped, so a
        // packet without `value` still compiles.
        if constexpr (requires { packet.value; })
            packet.value = decltype(packet.value)(value);
        else
            packet.data = value;
        Receive(packet);
    }
    // Keys come in the map's own order, so a comparison with ElementsAre checks the order as well
    // as the content.
    static std::vector<std::string> Keys(const auto& map) {
        std::vector<std::string> keys;
        for (const auto& [key, value] : map) keys.push_back(key);
        return keys;
    }

    // googletest makes a new fixture for each test, so the set starts out empty every time.
    Notices notices;
};

// A guid that comes a second time moves to the end: a, b, a leaves b, a. A pet of an unknown kind
// is not entered.
TEST_F(StateTest, APetThatComesAgainIsTheLatest) {
    AddPet("a", "PT00001", 100);
    AddPet("b", "PT00002", 100);
    AddPet("a", "PT00001", 200);
    AddPet("c", "PT99999", 100);  // no such kind
    EXPECT_THAT(Keys(Player().pets), ElementsAre("b", "a"));
    DataPacket::CPetDel gone;
    // The guids to delete come as one text, separated by commas. The unknown x must not keep b
    // from going.
    gone.guid = "b,x";
    Receive(gone);
    EXPECT_THAT(Keys(Player().pets), ElementsAre("a"));
}

// A pet notes its place in a team in `fields`, at the team's number less one, counted from 1. Team
// 3 therefore writes to fields[2], while the team's own `pets` list counts from 0.
TEST_F(StateTest, TeamsMarkTheirMembersAndRefuseOtherNumbers) {
    AddPet("a", "PT00001", 100);
    AddPet("b", "PT00002", 100);
    // Number first, then thirteen places, then the name. "0" stands for an empty place.
    const auto team = [](int number, const char* second, const char* fourth) {
        return array{number, "a", second, "0", fourth, "0", "0", "0", "0", "0", "0", "0", "0", "0", ""};
    };
    Receive<DataPacket::CPetParty>(2, team(3, "b", "0"));
    EXPECT_EQ((*Player().pets.Find("b"))->fields[2], 2);
    // The same team again, with b moved from the second place to the fourth. The note on the pet
    // has to follow from 2 to 4.
    Receive<DataPacket::CPetParty>(2, team(3, "0", "b"));
    EXPECT_EQ((*Player().pets.Find("b"))->fields[2], 4);
    EXPECT_EQ((*Player().pets.Find("b"))->field, 0) << "nobody edits a team";
    AddPet("b", "PT00002", 900);  // comes again, stronger
    // A reference, so the check after the deletion below sees the same list without looking the
    // team up again.
    const auto& members = (*Player().teams.Find(3))->pets;
    // The pet that came again replaces the earlier one in the team too, and it takes over the
    // noted place. Otherwise the team would go on showing the old strength.
    EXPECT_EQ(members[3], *Player().pets.Find("b"));
    EXPECT_EQ(members[3]->fields[2], 4);
    auto named = team(4, "0", "0");
    // In a place "0" means nobody, but as a name it is ordinary text and has to be kept.
    named.back() = "0";
    Receive<DataPacket::CPetParty>(2, named);
    EXPECT_EQ((*Player().teams.Find(4))->Name(), "0");
    // Without its last entry the list carries no name. That gives an empty one and does not leave
    // the earlier "0" standing.
    named.pop_back();
    Receive<DataPacket::CPetParty>(2, named);
    EXPECT_EQ((*Player().teams.Find(4))->name, "");
    DataPacket::CPetDel gone;
    gone.guid = "b";
    Receive(gone);
    // Deleting a pet empties its place and leaves the team in being.
    EXPECT_FALSE(members[3]);
    Receive<DataPacket::CPetParty>(2, team(13, "b", "0"));
    EXPECT_FALSE(Player().teams.Contains(13));
    EXPECT_THAT(log.errors, testing::Contains(HasSubstr("no team 13")));
}

// A kind may be in a team once, so of the two PT00001 the one with 900 is taken and the one with
// 100 stays out.
TEST_F(StateTest, ProposesTheStrongestOfEachKindForARole) {
    // Roles: 1, 2, 3, 1, …; elements: water, fire, wind, water, …
    AddPet("weak", "PT00001", 100);
    AddPet("strong", "PT00001", 900);
    AddPet("fire", "PT00002", 500);
    AddPet("other", "PT00004", 300);
    // One role is wanted for each place, and the answer is as long as that list, with null where
    // nobody fits. The 2 asks for fire; where nobody of the role has that element, the strongest
    // of another one is taken, here 900 before 300.
    const auto team = Player().GetBestPets({1, 1, 2, 3, 1, 1}, 2, 0, "");
    ASSERT_EQ(team.size(), 6);
    EXPECT_EQ(team[0]->guid, "strong");  // nobody of fire has that role
    EXPECT_EQ(team[1]->guid, "other");
    EXPECT_EQ(team[2]->guid, "fire");
    EXPECT_FALSE(team[3]);  // the weak one is of a kind that is in already
}

TEST_F(StateTest, AMaterialIsInOnePlaceOnly) {
    // An empty list is a valid packet and must not hinder the full one that follows.
    Receive<DataPacket::CMaterial>({});
    DataPacket::CMaterial materials;
    // Two good kinds of entry are mixed with a count that is text and an id without a table row.
    // Each bad one is passed over, and those after it are still read.
    materials.data = {array{"IT00700", 5}, array{"IT00910", 1}, array{"IT00015", "x"}, array{"IT00500", 2},
                      array{"IT99999", 2}};
    Receive(materials);
    EXPECT_FALSE(Player().packetData->matItemList.Contains("IT99999")) << "no table knows it";
    EXPECT_EQ(Player().petPotions.Find("IT00700")->amount, 5);
    EXPECT_EQ(Player().GetMaterialAmount("IT00500"), 2);  // the broken entry costs only itself
    // The same id now comes in the item list. It leaves the materials, and its count is replaced,
    // not added: 3, not 1 + 3.
    DataPacket::CItem items;
    items.data = Rows({{"IT00910", 3}});
    Receive(items);
    EXPECT_EQ(Player().GetMaterialAmount("IT00910"), 0);
    EXPECT_EQ(Player().packetData->propItemList.Find("IT00910")->get()->amount, 3);

    // The amount is left at its default, which takes the entry away. It has to go from the potions
    // and from the bag alike, since both are asked for it.
    DataPacket::CMaterialUpdate update;
    update.guid = "IT00700";
    Receive(update);
    EXPECT_TRUE(Player().petPotions.IsEmpty());
    EXPECT_EQ(Player().packetData->AmountOf("IT00700"), 0);
}

// Only a rise in the count marks an item: 3 marks it, confirming clears the mark, 2 leaves it
// clear and 5 marks it again.
TEST_F(StateTest, NewItemsAreMarkedUntilSeenAndWhenMoreCome) {
    auto& bag = *Player().packetData;
    // Sends a new count and tells whether the item list has a mark after it.
    const auto amount = [&](int count) {
        DataPacket::CItemUpdate update;
        update.guid = "IT00910";
        update.amount = count;
        Receive(update);
        return bag.noticeReadState.HasUnreadPropNotice();
    };
    EXPECT_TRUE(amount(3));
    bag.ConfirmAllCurrentItems();
    EXPECT_FALSE(bag.noticeReadState.HasAnyUnreadNotice());
    EXPECT_FALSE(amount(2));
    EXPECT_TRUE(amount(5));
    // The id changes from the items to the materials with the same count of 5. The mark has to go
    // along, or a dot would stay on a list that no longer holds the item.
    DataPacket::CMaterialUpdate moved;
    moved.guid = "IT00910";
    moved.amount = 5;
    Receive(moved);
    EXPECT_TRUE(bag.noticeReadState.HasUnreadMatNotice());
    EXPECT_FALSE(bag.noticeReadState.HasUnreadPropNotice()) << "it has left that list";
    EXPECT_FALSE(amount(0));
}

// Tickets are compared with the count last known, and a pool that is being looked at takes no
// mark.
TEST_F(StateTest, TicketsMarkTheirPoolUntilThePlayerLooks) {
    const auto tickets = [&](int count) {
        DataPacket::CMaterialUpdate update;
        update.guid = "IT00015";
        update.amount = count;
        Receive(update);
        return Player().gachaTicketNotices->HasAnyUnread();
    };
    auto& pools = *Player().gachaTicketNotices;
    EXPECT_TRUE(tickets(2));
    pools.MarkViewed("POOL01");
    EXPECT_FALSE(pools.HasUnread("POOL01"));
    EXPECT_FALSE(tickets(3));  // while he looks
    // The 3 that came during the look counts as known. So 1 is a drop and marks nothing, and the
    // later rise from 1 to 4 does.
    pools.ClearViewed();
    EXPECT_FALSE(tickets(1));
    EXPECT_TRUE(tickets(4));
    EXPECT_TRUE(notices.seen.contains(NoticeId::NoticeGachaToken));
}

// Counts of one id are added up within a packet, but packets are not merged: each one that holds
// something gets a window of its own. While a hold lasts, the windows wait for its Release.
TEST_F(StateTest, RewardsAreAddedUpAndHeldBack) {
    struct Window : IAnnouncements, ProcessWide {
        Task<> ShowInTurn(UIType, Arg argument, CancelToken token) override {
            // Only the first reward of a window is noted. The first packet thus gives 100 + 50 =
            // 150, and its IT00003 does not appear in the list.
            shown.push_back(argument.To<ComnUIRewardArgs>().rewardData.front()->amount);
            // Takes a frame, so that a window is still open while the next one waits its turn.
            co_await NextFrame(token);
        }
        std::vector<int> shown;
    } window;
    const auto reward = [&](array data) {
        DataPacket::CReward packet;
        packet.data = std::move(data);
        Receive(packet);
    };
    auto hold = Player().packetData->BeginRewardDisplayHold();
    // There can be one hold at a time. A second one is refused until the first is released or
    // dropped.
    EXPECT_ANY_THROW(Player().packetData->BeginRewardDisplayHold());
    reward({"IT00002", 100, "IT00002", 50, "IT00003", 1, "IT00001"});  // the last one lacks its count
    reward({"IT00003", 7});
    // An empty packet opens no window; the two amounts expected below leave no room for a third.
    reward({});
    const auto showing = hold->Release();
    EXPECT_TRUE(StepUntil([&] { return showing.IsDone(); }));
    EXPECT_THAT(window.shown, ElementsAre(150, 7));

    hold = Player().packetData->BeginRewardDisplayHold();
    reward({"IT00003", 8});
    // Dropping the hold without Release throws away what it kept, so the 8 is never shown.
    hold = nullptr;
    Step();
    EXPECT_EQ(window.shown.size(), 2);

    hold = Player().packetData->BeginRewardDisplayHold();
    reward({"IT00003", 9});
    reward({"IT00003", 10});
    const auto rest = hold->Release();
    // The window with the 9 is up and the 10 still waits when the player changes. The rest has to
    // be cancelled and its task has to end, so that nobody waits for it forever.
    Player().Release();
    Player().Initialize();
    Pass(0.05);
    EXPECT_TRUE(rest.IsDone());
    EXPECT_EQ(window.shown.back(), 9) << "the next player gets nothing of it";
}

// A new login does not empty the state at once. Old entries stay until the server has finished its
// listing, and then those it did not name since Begin are dropped.
TEST_F(StateTest, AfterALostConnectionOnlyWhatTheServerNamesAnewIsLeft) {
    // Plays one whole listing: pets, materials, a step of the story and at last the signal.
    const auto tellOf = [this](const std::string& step, std::vector<std::string> pets, array things) {
        for (const auto& pet : pets) AddPet(pet, "PT00001", 100);
        DataPacket::CMaterial materials;
        materials.data = std::move(things);
        Receive(materials);
        DataPacket::CStoryline story;
        story.plotId = step;
        story.type = 1;
        story.neededQty = 1;
        Receive(story);
        // The signal closes the listing and has to come last, for what has not been named by then
        // is taken to be gone.
        DataPacket::CSignal complete;
        complete.signalId = 1;
        Receive(complete);
    };
    auto& player = Player();
    player.loginStream.Begin();
    Receive<DataPacket::CQuest>(1, {1, Rows({{"QD001", 0, 0}, {"QD002", 0, 0}})});
    Receive<DataPacket::CQuest>(1, {12, Rows({{"QC001", 0, 0}})});
    tellOf("PL10002", {"a", "b"}, Rows({{"IT00700", 5}, {"IT00500", 2}}));
    Receive<DataPacket::CPetParty>(2, {3, "a", "b", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", ""});
    EXPECT_EQ(player.pets.Size(), 2);

    player.loginStream.Begin();
    EXPECT_EQ(player.pets.Size(), 2) << "a screen may still show them";
    Receive<DataPacket::CQuest>(1, {1, Rows({{"QD001", 0, 0}})});
    Receive<DataPacket::CQuest>(2, {12, "QC001", 1, 1});  // a change alone names it, too
    tellOf("PL10003", {"a"}, Rows({{"IT00500", 1}}));
    EXPECT_THAT(Keys(player.pets), ElementsAre("a"));
    // The team was not sent again and is still there, but the place of the pet that was dropped is
    // empty.
    EXPECT_FALSE((*player.teams.Find(3))->pets[1]);
    EXPECT_TRUE(player.petPotions.IsEmpty());
    EXPECT_EQ(player.packetData->AmountOf("IT00700"), 0);
    EXPECT_EQ(player.GetMaterialAmount("IT00500"), 1);
    // The old step was not named anew, so the new one takes its place without waiting for an
    // update that ends it.
    EXPECT_EQ(player.storylineGroup->GetStoryLineData(1)->GuestId, "PL10003");
    EXPECT_EQ(player.questData->GetQuestItems(QuestType::U_DAILY).size(), 1);
    EXPECT_FALSE(player.questData->GetQuestData("QD002"));
    EXPECT_TRUE(player.questData->IsQuestComplete("QC001"));
}

TEST_F(StateTest, BuffsBelongToThePlayer) {
    DataPacket::CBuff buff;
    buff.buffId = "BF001";
    buff.secondsLeft = 60;
    Receive(buff);
    EXPECT_EQ(Player().buffs.Find("BF001")->end.SecondsLeft(), 60);
    Player().Release();
    // Release and Initialize keep the same Player object, so whatever Release does not clear would
    // pass to the next player.
    Player().Initialize();
    EXPECT_TRUE(Player().buffs.IsEmpty()) << "the next one has his own";
}

// One packet names a single stage of a hard chapter. The chapters before it, hard and easy, are
// filled in from the tables as cleared, while the named chapter itself stays open, with only its
// stage cleared.
TEST_F(StateTest, AHardChapterHasAllEasyOnesBehindIt) {
    DataPacket::CEpisodeClear clear;
    clear.epType = 2;
    clear.epId = "EP00202";
    clear.stageId = "SG202002";
    Receive(clear);
    EXPECT_EQ(Player().episodes.Size(), 5) << "the tables have no more";
    EXPECT_FALSE((*Player().episodes.Find("EP00202"))->clear);
    EXPECT_TRUE(Player().GetStage("SG202002")->clear);
    EXPECT_TRUE((*Player().episodes.Find("EP00201"))->clear);
    EXPECT_TRUE((*Player().episodes.Find("EP00103"))->clear);

    // Held beyond Release, as a screen would hold it. Type still answers 2, so the episode must
    // live as long as the stage that asks it.
    const auto kept = Player().GetStage("SG202002");
    Player().Release();
    Player().Initialize();
    EXPECT_EQ(kept->Type(), 2) << "a stage that is still shown keeps its episode";
}

// The guild property drives the rest: a new id makes the client ask for the guild, and "0" clears
// the card and the members, tells the listeners and sends nothing.
TEST_F(StateTest, LeavingTheGuildForgetsIt) {
    SetProperty<DataPacket::CPropStr>(int(CPropStrType::Guild), "g1");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(ui_club_channel, 0)"));
    Receive<DataPacket::CQueryResult>(5, {"g1", "Tides", 1, 1, 1, 1, 3, 2, 30, 4, 500, "Hi"});
    EXPECT_EQ(Player().guildData->currentGuildInfo->news, "Hi");
    // A card with too few values is passed over, and the one already there is kept whole.
    Receive<DataPacket::CQueryResult>(5, {"g1", "Tides", 1});
    EXPECT_EQ(Player().guildData->currentGuildInfo->news, "Hi");
    // The leader's guid comes with the member rows, not with the card. A newer card must therefore
    // not wipe it.
    Receive<DataPacket::CQueryResult>(6, Rows({{"g1", "wu", "Wu", 1, 1, 4, 1, 0, 9}}));
    Receive<DataPacket::CQueryResult>(5, {"g1", "Tides", 1, 1, 1, 1, 3, 2, 30, 4, 500, "Ho"});
    EXPECT_EQ(Player().guildData->currentGuildInfo->leaderGuid, "wu") << "also on a newer card";

    // Both values start as the opposite of what is expected, so they can only be right at the end
    // if the listeners were really called.
    struct Page : ProcessWide {
        void Refresh() { members = Player().guildData->memberList.size(); }
        void OnGuild() { hasGuild = Player().guildData->HasGuild(); }
        size_t members = 1;
        bool hasGuild = true;
        Subscriptions subscriptions{this};
    } page;
    page.subscriptions.Listen<&Page::Refresh>(NotifyKey::RefreshGuildMember);
    page.subscriptions.Listen<&Page::OnGuild>(GuildData::guildChanged);
    SetProperty<DataPacket::CPropStr>(int(CPropStrType::Guild), "0");
    EXPECT_FALSE(Player().guildData->HasGuild());
    EXPECT_FALSE(Player().guildData->currentGuildInfo);
    EXPECT_EQ(page.members, 0) << "an open page hears that its rows are gone";
    EXPECT_FALSE(page.hasGuild);
    EXPECT_THAT(server.TakeRequests(), testing::IsEmpty());
}

TEST_F(StateTest, OfCardsOnlyTheOneOpensThatThePlayerStillWaitsFor) {
    struct Screens : IWantedScreens {
        void ShowScreen(UIType, const Arg& card) override { shown.push_back(card.As<PlayerCardData>()->Guid()); }
        void ShowScreenWhenFree(UIType, const Arg&, std::function<bool()>) override {}
        // Remembers the place at the time of the call. The function it returns is true for as long
        // as the player has not moved on.
        std::function<bool()> StaysHere() const override {
            return [this, then = place] { return place == then; };
        }
        // Asks at once, so that a request is under way when the test sends its answer.
        void Await(const std::string&, std::function<void()> ask) override { ask(); }
        bool IsAwaiting() const override { return false; }
        int place = 0;
        std::vector<std::string> shown;
    } screens;
    const auto answer = [this](const char* guid) { Receive<DataPacket::CQueryResult>(1, {guid, "Wu"}); };
    // The tap on b overtakes the one on a, so the answer for a opens nothing. The second answer
    // for b opens nothing either, as that card has been shown.
    for (const char* tapped : {"a", "b", "b"}) PlayerCardData::Request(tapped);
    for (const char* guid : {"a", "b", "b", "c"}) answer(guid);
    EXPECT_THAT(screens.shown, ElementsAre("b", "c")) << "nobody asked for the last one: the server wants it seen";
    PlayerCardData::Request("a");
    // The player has moved on between the request and its answer, so the card stays shut although
    // it was asked for.
    ++screens.place;
    answer("a");
    EXPECT_EQ(screens.shown.size(), 2);
}

// Pets and items go through the same list of pairs. PT00002 comes twice and becomes one reward of
// 2, at the place where it was first named.
TEST_F(StateTest, CreaturesAreRewardsToo) {
    const auto rewards = MakeRewardItems({"PT00002", 1, "IT00002", 5, "PT00002", 1, "PT99999", 1});
    ASSERT_EQ(rewards.size(), 2u) << "nobody knows the last one";
    EXPECT_EQ(rewards[0]->gid, "PT00002");
    EXPECT_EQ(rewards[0]->amount, 2);
}

TEST_F(StateTest, AbsurdNumbersAreBounded) {
    constexpr int most = std::numeric_limits<int>::max(), least = std::numeric_limits<int>::min();
    // The sum stops at the largest int; plain addition would overflow, which is undefined for
    // signed numbers.
    EXPECT_EQ(MakeRewardItems({"IT00002", most, "IT00002", most}).at(0)->amount, most);
    Receive<DataPacket::CMonthlyCard>(2, {most, most});
    Receive<DataPacket::CPunchIn>(2, {most, most, 1});
    EXPECT_EQ(Player().dailyData->SignedDays(), 1);
    // For these packets nothing is compared. They pass if the extreme values are taken in without
    // a throw or a crash.
    Receive<DataPacket::CQuest>(1, {1, Rows({{"QD001", least, 0}, {"QD002", most, 0}})});
    DataPacket::CFightMob mobs;
    mobs.mobData = {Rows({{"MO00001", least, 1}})};
    Receive(mobs);
    Receive<DataPacket::CBeastMaster>(7, {most});
    EXPECT_LT(Player().beastMasterData->BeastMasterBookConst, 1000);
}

// Four packets of different types, each with an id that has no handler. Exactly four lines are
// expected, and the line names the packet, the id and the value.
TEST_F(StateTest, UnknownPropertiesAreLoggedAndChangeNothing) {
    SetProperty<DataPacket::CPropByte>(4, 1);
    SetProperty<DataPacket::CPropShort>(8, 1);
    SetProperty<DataPacket::CPropLong>(27, 1);
    SetProperty<DataPacket::CPropMix>(9, array{});
    EXPECT_EQ(std::ranges::count_if(log.errors, [](const auto& line) { return line.find("Unhandled") != line.npos; }),
              4);
    EXPECT_THAT(log.errors, testing::Contains(HasSubstr("Unhandled CPropByte propId:4, value:1")));
}

// Property 1 can bring a name. A text equal to one that was asked for becomes the name and leaves
// the lessons alone; a text that nobody asked for leaves the name alone.
TEST_F(StateTest, ANameThatWasAskedForIsNoLesson) {
    SetProperty<DataPacket::CPropStr>(1, "7");
    const std::string lessons = Player().lessons;
    // Both names are pending before the first answer comes, so the second request must not push
    // out the first.
    for (const char* name : {"Mei", "Mai"}) Player().SetPendingRenameName(name);
    for (const char* name : {"Mei", "Mai"}) {
        SetProperty<DataPacket::CPropStr>(1, name);
        EXPECT_EQ(Player().Name(), name);
    }
    EXPECT_EQ(Player().lessons, lessons);
    // Differs from the last name in its first letter's case only, and that is enough not to be
    // taken for a name.
    SetProperty<DataPacket::CPropStr>(1, "mai");
    EXPECT_EQ(Player().Name(), "Mai");
}

TEST_F(StateTest, EmotesThatAreNewStayMarkedOverRuns) {
    // Has to be the guid that the later CCharScore carries, so that it is the same character who
    // returns.
    Player().character->guid = "me";
    // The list that comes during login is what the player already has, and it marks nothing. Only
    // in the hub does an addition count as new.
    CommonServices::curSceneName() = "LoginPage";
    SetProperty<DataPacket::CPropStr>(int(CPropStrType::AnimationList), "4");
    CommonServices::curSceneName() = "MainScene";
    // Read as a hexadecimal mask, 68 has the bits 3, 5 and 6 set, which agrees with the two emotes
    // checked below.
    SetProperty<DataPacket::CPropStr>(int(CPropStrType::AnimationList), "68");
    auto& unplayed = Player().unplayedActions;
    EXPECT_TRUE(unplayed.Contains(3) && unplayed.Contains(5) && !unplayed.Contains(2));
    EXPECT_TRUE(unplayed.MarkPlayed(3));
    EXPECT_FALSE(unplayed.MarkPlayed(3));

    DataPacket::CCharScore again;  // the connection was lost in the hub
    again.data = {"me", "Mei", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0};
    Receive(again);
    // The same list after the reconnection. The mark on 5 outlives it, and 3, which has been
    // played, is not marked anew.
    SetProperty<DataPacket::CPropStr>(int(CPropStrType::AnimationList), "68");
    EXPECT_TRUE(unplayed.Contains(5) && !unplayed.Contains(3));
}

TEST_F(StateTest, TheStoryOpensPartsOfTheGame) {
    auto& unlocks = *Player().unlockData;
    DataPacket::CStoryline story;
    story.plotId = "PL10002";
    story.type = 1;
    story.neededQty = 1;
    Receive(story);
    EXPECT_TRUE(unlocks.IsUnlockNpc("bag_main"));
    EXPECT_FALSE(unlocks.IsUnlockNpc("NC00002"));
    // A name that has no lock counts as open, so callers need not know which names can be locked.
    EXPECT_TRUE(unlocks.IsUnlockNpc("never locked"));

    // A step that ends leaves its place to the next one.
    DataPacket::CStorylineUpdate over;
    over.guestId = "PL10002";
    // A quantity of -1 ends the step. Until then a second step of the same type waits behind the
    // first.
    over.ownedQty = -1;
    story.plotId = "PL10003";
    Receive(story);
    EXPECT_EQ(Player().storylineGroup->GetStoryLineData(1)->GuestId, "PL10002");
    Receive(over);
    EXPECT_EQ(Player().storylineGroup->GetStoryLineData(1)->GuestId, "PL10003");

    unlocks.EnqueueUnlockAni("PL10003", "PL10003");
    // Reads the flag and clears it in one go, as if the animation had finished, so that the next
    // call of PlayUnlockAni is not held up.
    EXPECT_TRUE(std::exchange(unlocks.isShowUnlockAni, false));
    unlocks.PlayUnlockAni();  // its icon
    // With the icon done, this call reaches the end of the queue, and the story step is reported
    // to the server.
    unlocks.PlayUnlockAni();
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SStoryline(2, ["PL10003"]))"));

    unlocks.EnqueueUnlockAni("PL10003", "PL10003");
    // Stores each part as already shown. PlayUnlockAni then has no icon left to play and must
    // still set the flag for the story.
    for (const auto& info : unlocks.GetUnlockInfo("PL10003")) unlocks.SavePlayerPrefsUnlockData(info->systemId);
    unlocks.isShowUnlockAni = false;
    unlocks.PlayUnlockAni();
    EXPECT_TRUE(unlocks.isShowUnlockAni) << "the story goes on, though the icon has shown itself already";
}

// An activity needs both: the playable flag and a time between start and end. The start itself
// counts, as the first call with `now` shows.
TEST_F(StateTest, ActivitiesRunBetweenTheirTimes) {
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    const auto announce = [&](int playable, int64_t start, int64_t end) {
        Receive<DataPacket::CActivityCtl>(1, {"EVENT008", playable, start, end, end, array{}});
        return Player().activityData->IsActive("EVENT008");
    };
    EXPECT_TRUE(announce(1, now, now + 5));
    EXPECT_FALSE(announce(1, now - 9, now - 5));
    EXPECT_FALSE(announce(0, now, now + 5));
    // An activity that is not running stays listed. Only the packet of kind 2 takes it off.
    EXPECT_TRUE(Player().activityData->GetActivityCtlBase("EVENT008"));
    Receive<DataPacket::CActivityCtl>(2, {"EVENT008"});
    EXPECT_FALSE(Player().activityData->GetActivityCtlBase("EVENT008"));
    EXPECT_TRUE(notices.seen.contains(NoticeId::NoticeMoonFes));
}

TEST_F(StateTest, AMilestoneOfAPassMarksItByItself) {
    // A single change with no quest list before it, and it is enough to refresh the dot.
    Receive<DataPacket::CQuest>(2, {51, "QP11001", 1, 3});
    EXPECT_TRUE(notices.seen.contains(NoticeId::NoticeBattlePassQuest));
}

TEST_F(StateTest, AnOfferEndsAlsoWhileTheDeviceSleeps) {
    SteppedTime time;
    // The clock has to be in place before the offer arrives, because the end of the offer is
    // measured by it.
    time.Install();
    Receive<DataPacket::CTimeBundle>(
        1, Rows({{1, "com.game.2_10_1", 1, "com.game.2_10_1", 1, "com.game.2_10_1", 1, 900}}));
    // All 600 seconds fall into one frame, and 900 - 600 = 300 must be left. A countdown that
    // added up limited frame times would lag behind.
    time.Pass(600);  // in one frame
    EXPECT_EQ(Player().bundles->BundlesMinCountdown(), 300);
}

TEST_F(StateTest, TheIslandKeepsTheTeamsLevels) {
    AddPet("a", "PT00001", 100);
    Receive<DataPacket::CPetParty>(2, {4, "0", "a", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", "0", ""});
    // Names the team that the levels below belong to. It is set before the reconnection and has to
    // outlast it.
    Player().fightTeamNumber = 4;
    DataPacket::CCharScore again;  // the connection was lost on the island
    again.data = {"me", "Mei", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0};
    Receive(again);
    Receive<DataPacket::CMelee>(6, {1, 3, 1, 1, 1, 1});
    // Comes after the levels and is full of ones. The 3 of the second place must survive it.
    Receive<DataPacket::CMelee>(5, {1, 1, 1, 1, 1, 1});
    const auto& team = Player().meleeData->petInfo;
    EXPECT_FALSE(team[0]);
    EXPECT_EQ(team[1]->abilityLevel, 3);
    // The null is skipped. The player x is listed twice, and the later line counts, so the score
    // is 40 and not 50.
    Receive<DataPacket::CMelee>(9, {array{"x", "X", "1", "1", 1, 50, 3}, nullptr, array{"x", "X", "1", "1", 2, 40, 2}});
    EXPECT_EQ(Player().meleeData->battlefieldRankingPoints.Find("x")->score, 40);

    Receive<DataPacket::CMelee>(9,
                                {array{"x", "X", "1", "1", 1, 50, 3}, array{"y"}, array{"z", "Z", "1", "1", 2, 9, 1}});
    EXPECT_EQ(Player().meleeData->battlefieldRankingPoints.Size(), 2) << "a short line costs only itself";
    UI().ActiveLoading(false);
    // Once the loading cover is off and a frame has passed, a packet may open a screen, which the
    // check on the result screen needs.
    Step();  // from now on the screens hear of it
    Receive<DataPacket::CMelee>(7, {4, 20});
    EXPECT_EQ(Player().meleeData->battlefieldSettlement.rankScore, 20);
    EXPECT_TRUE(Shows(UIType::FightIslandUIResult)) << "also for a fight that was cut short";
}

}  // namespace
}  // namespace client

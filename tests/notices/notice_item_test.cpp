/*
 * Checks when a notice dot shows. A dot registers a list of conditions and is active while at
 * least one of them holds; registering already judges them once. Later changes arrive as server
 * packets through Receive or as direct calls on the player's data, and the dot has to follow them.
 * A condition that cannot answer logs an error and counts as not met.
 */
#include "notices/notice_item.h"

#include "core/time_tools.h"
#include "data/state/unlock_data.h"
#include "login/login_manager.h"
#include "meta/inventory/packet_data.h"
#include "social/mail_box_data.h"
#include "story/events/activity_data.h"
#include "tests/support/fields.h"
#include "tests/support/player_state.h"
#include "world/maps/world_state.h"

namespace client {
namespace {

class NoticeItemTest : public PlayerStateTest {
 protected:
    static NoticeItem& MakeDot() { return SceneObject::Make("Dot").Add<NoticeItem>(); }
    static SceneObject& DotFor(NoticeId id, NoticeData data = {}) {
        auto& dot = MakeDot();
        dot.RegisterNotice({{id, std::move(data)}});
        return dot.Object();
    }
};

TEST_F(NoticeItemTest, FollowsTheMailsThatTheServerAnnounces) {
    auto& dot = MakeDot();
    dot.RegisterNotice({{NoticeId::NoticeQuestUi}, {NoticeId::NoticeNewMail}});
    EXPECT_FALSE(dot.Object().IsActive());
    Receive<DataPacket::CMail>(6, {1});
    EXPECT_TRUE(dot.Object().IsActive());
    Receive<DataPacket::CMail>(6, {0});
    EXPECT_FALSE(dot.Object().IsActive());
}

TEST_F(NoticeItemTest, FollowsQuestsAndTheNumbersOfActivities) {
    auto &quests = DotFor(NoticeId::NoticeQuestUi), &bonus = DotFor(NoticeId::NoticeEightDaysBonus);
    // The first packet brings a list of rows, the second changes a single quest: QD001 goes from 1
    // to 2, and the dot goes out.
    Receive<DataPacket::CQuest>(1, {1, Rows({{"QD001", 1, 3}})});
    EXPECT_TRUE(quests.IsActive());
    Receive<DataPacket::CQuest>(2, {1, "QD001", 2, 3});
    EXPECT_FALSE(quests.IsActive());

    Receive<DataPacket::CActivityCtl>(1, {"EVENT015", 1, 0, 0, 0, boost::json::array{}});
    Player().activityData->COperationEvent("EVENT015", {0, 1});
    EXPECT_TRUE(bonus.IsActive());
}

TEST_F(NoticeItemTest, FailingConditionHidesNoOther) {
    auto& dot = MakeDot();
    Player().mailBoxData->UnreadMailCount = 1;
    dot.RegisterNotice({{NoticeId::NoticePetMedicine}, {NoticeId::NoticePartyChange}, {NoticeId::NoticeNewMail}});
    EXPECT_TRUE(dot.Object().IsActive());
    // One error for each of the two conditions that cannot answer; the mail is still asked after
    // them.
    EXPECT_EQ(log.errors.size(), 2);
}

TEST_F(NoticeItemTest, StaysHiddenWhileItsPartOfTheGameIsUnknown) {
    auto& dot = MakeDot();
    // Set before RegisterNotice, which already judges the dot: an unlockID that is not known
    // outweighs the unread mail.
    SetField(dot, "unlockID", std::string("nowhere"));
    Player().mailBoxData->UnreadMailCount = 1;
    dot.RegisterNotice({{NoticeId::NoticeNewMail}});
    EXPECT_FALSE(dot.Object().IsActive());
}

TEST_F(NoticeItemTest, DestroyedAndDeregisteredDotsAreLeftAlone) {
    auto &gone = MakeDot(), &free = MakeDot();
    for (auto* dot : {&gone, &free}) dot->RegisterNotice({{NoticeId::NoticeNewMail}});
    gone.Object().Destroy();
    free.DeregisterNotice();
    // Gives the destruction a frame to finish, so the packet comes when gone is no longer there,
    // although it never deregistered.
    Step();
    Receive<DataPacket::CMail>(6, {1});
    EXPECT_FALSE(free.Object().IsActive());
}

TEST_F(NoticeItemTest, QuestsOfAnActivityCountWhileItRuns) {
    const auto& dot = DotFor(NoticeId::NoticeTopupTotal);
    Receive<DataPacket::CQuest>(1, {74, Rows({{"QD001", 1, 3}})});
    EXPECT_FALSE(dot.IsActive());
    // The window is laid around the server's present time, from 9 before to 99 after, so that the
    // activity counts as running. Until it is announced, the quest at 1 is not enough.
    const auto now = TimeHelper::GetCurrentServerTimestamp();
    Receive<DataPacket::CActivityCtl>(1, {"EVENT003", 1, now - 9, now + 99, now + 99, boost::json::array{}});
    EXPECT_TRUE(dot.IsActive());
    Receive<DataPacket::CQuest>(1, {74, Rows({{"QD001", 2, 3}})});
    EXPECT_FALSE(dot.IsActive());
}

TEST_F(NoticeItemTest, EntryOfTheHubWaitsUntilThePartBehindItIsOpen) {
    const auto &farm = DotFor(NoticeId::NoticeMiniMapFarm), &entry = DotFor(NoticeId::NoticeMainGameUILeftPageEntry);
    Player().miniMap->CMiniMap(MiniMap::Farm, 1);
    // The map data was changed by a direct call, so the dots are told here. SetUnlockIconAniList
    // below reaches the entry without such a call.
    NoticeManager::GetInstance().NotifyAll();
    EXPECT_TRUE(farm.IsActive());
    EXPECT_FALSE(entry.IsActive());
    Player().unlockData->SetUnlockIconAniList("NC00007");
    EXPECT_TRUE(entry.IsActive());
}

TEST_F(NoticeItemTest, NewThingsInTheBagAreMarkedOneByOne) {
    DataPacket::CItemUpdate update;
    update.guid = "IT00910";
    update.amount = 3;
    Receive(update);
    const auto& bag = *Player().packetData;
    // This dot is for one item, which it gets as its data, so the item must be in the bag before
    // the result of Find is dereferenced.
    const auto& cell = DotFor(NoticeId::NoticePropItemBagCell, *bag.propItemList.Find("IT00910"));
    const auto &tab = DotFor(NoticeId::NoticePropItemBagTab), &other = DotFor(NoticeId::NoticeMatItemBagTab);
    EXPECT_TRUE(cell.IsActive() && tab.IsActive());
    EXPECT_FALSE(other.IsActive());
    Player().packetData->ConfirmAllCurrentItems();
    BagNoticeReadState::NotifyBagNoticeChanged();
    EXPECT_FALSE(cell.IsActive() || tab.IsActive());
}

TEST_F(NoticeItemTest, SettingsAskForAnAccountUntilOneIsBound) {
    const auto& dot = DotFor(NoticeId::NoticeGameSettingUI);
    EXPECT_TRUE(dot.IsActive());
    CommonServices::LoginManager().CBind(ILoginUser::GOOGLE, "someone");
    EXPECT_FALSE(dot.IsActive());
}

TEST_F(NoticeItemTest, EveryConditionAnswersForANewPlayer) {
    for (int id = 1; id <= int(NoticeId::NoticeEggSearchQuest); ++id) {
        using enum NoticeId;
        // NoticePetMedicine, and NoticePartyChange in the next set, are left out because they log
        // an error when asked this way, as FailingConditionHidesNoOther expects.
        const std::set<NoticeId> needData{NoticeAdPackage, NoticePetMedicine};
        const std::set<NoticeId> without{NoticePartyChange,        NoticeHasMailReward,    NoticePetExplore,
                                         NoticeFirstRechargeBonus, NoticeLevelBibleReward, NoticeCourseBibleReward};
        const auto notice = NoticeId(id);
        // Numbers without a notice are skipped: 10 to 12, 16, 19, 28 to 124 and 145. The answers
        // are ignored; what counts is that no condition logs an error.
        const bool isDeclared = id <= 9 || (id >= 13 && id <= 27 && id != 16 && id != 19) || (id >= 125 && id != 145);
        if (isDeclared && !needData.contains(notice) && !without.contains(notice))
            NoticeManager::GetInstance().CheckCondition(notice);
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace client

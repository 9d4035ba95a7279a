/*
 * Dots are registered with lists of notice conditions, and the tests check whether their objects
 * are active after server packets or changes to the player's state. One satisfied condition is
 * enough to show a dot. The last test asks the notice manager directly and judges by the error
 * log.
 */
#include "ui/notices/notice_item.h"

#include "social/mail_box_data.h"
#include "tests/support/fields.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

class NoticeItemTest : public PlayerStateTest {
 protected:
    static NoticeItem& MakeDot() { return SceneObject::Make("Dot").Add<NoticeItem>(); }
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

TEST_F(NoticeItemTest, FailingConditionHidesNoOther) {
    auto& dot = MakeDot();
    State().mailBoxData->UnreadMailCount = 1;
    // The first two conditions log an error each, yet the third is still asked and shows the dot.
    dot.RegisterNotice({{NoticeId::NoticePetMedicine}, {NoticeId::NoticePartyChange}, {NoticeId::NoticeNewMail}});
    EXPECT_TRUE(dot.Object().IsActive());
    EXPECT_EQ(log.errors.size(), 2);
}

TEST_F(NoticeItemTest, StaysHiddenWhileItsPartOfTheGameIsUnknown) {
    auto& dot = MakeDot();
    // The unread mail alone would show the dot, so only the unlock id can be what keeps it hidden.
    SetField(dot, "unlockID", std::string("nowhere"));
    State().mailBoxData->UnreadMailCount = 1;
    dot.RegisterNotice({{NoticeId::NoticeNewMail}});
    EXPECT_FALSE(dot.Object().IsActive());
}

TEST_F(NoticeItemTest, DestroyedAndDeregisteredDotsAreLeftAlone) {
    auto &gone = MakeDot(), &free = MakeDot();
    for (auto* dot : {&gone, &free}) dot->RegisterNotice({{NoticeId::NoticeNewMail}});
    gone.Object().Destroy();
    free.DeregisterNotice();
    // A frame passes between the removal and the packet. The destroyed dot is not touched again;
    // for it the test only needs the packet to be handled.
    Step();
    Receive<DataPacket::CMail>(6, {1});
    EXPECT_FALSE(free.Object().IsActive());
}

TEST_F(NoticeItemTest, EveryConditionAnswersForANewPlayer) {
    NoticeManager::GetInstance().NotifyAll();
    for (int id = 1; id <= int(NoticeId::NoticeEggSearchQuest); ++id) {
        using enum NoticeId;
        const std::set<NoticeId> needData{NoticeAdPackage, NoticePetMedicine, NoticeMoonCardClaimable};
        const std::set<NoticeId> without{NoticePartyChange,        NoticeHasMailReward,    NoticePetExplore,
                                         NoticeFirstRechargeBonus, NoticeLevelBibleReward, NoticeCourseBibleReward};
        const auto notice = NoticeId(id);
        // Ids 10 to 12, 16, 19, 28 to 124 and 145 are left out here.
        const bool isDeclared = id <= 9 || (id >= 13 && id <= 27 && id != 16 && id != 19) || (id >= 125 && id != 145);
        // The answer is ignored, since only the error log counts.
        if (isDeclared && !needData.contains(notice) && !without.contains(notice))
            NoticeManager::GetInstance().CheckCondition(notice);
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace client

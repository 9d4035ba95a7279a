/*
 * Numbers the kinds of red dots and gives the rest of the program one call to have some of them
 * looked at again. RefreshNotices passes a list of ids through Tell to INotices::Notify. The ids
 * say which dots are concerned, not whether they are lit, so a caller has to store its new state
 * first.
 */
#pragma once

#include <vector>

#include "core/neighbour.h"

namespace client {

/// What a red dot can tell of. Servers and stored settings know the numbers.
enum class NoticeId {
    // Each entry spells out its number, so adding or moving a line can't shift the others. A
    // number that is in use has to stay with its meaning. The gaps, 10 to 12, 16, 19, 28 to 124
    // and 145, have no entry here.
    NoticeHasNewFrame = 1,
    NoticeHasNewPicture = 2,
    NoticeHasNewChatFrame = 3,
    NoticeHasNewTitle = 4,
    NoticeHasCompleteQuest = 5,
    NoticePartyChange = 6,
    NoticeFriendApply = 7,
    NoticeNewMail = 8,
    NoticeHasMailReward = 9,
    NoticePetExplore = 13,
    NoticeDailyClick = 14,
    NoticeFirstRechargeBonus = 15,
    NoticeLevelBibleReward = 17,
    NoticeCourseBibleReward = 18,
    NoticeBattlePassReward = 20,
    NoticeBattlePassQuest = 21,
    NoticeAdPackage = 22,
    NoticeEightDayClick = 23,
    NoticeEightDaysBonus = 24,
    NoticeOnlineBonus = 25,
    NoticeNewYearQuest = 26,
    NoticeMiniMap = 27,
    NoticeGameSettingUI = 125,
    NoticeBook = 126,
    NoticeDaily = 127,
    NoticeFashion = 128,
    NoticeQuestDaily = 129,
    NoticeQuestWeekly = 130,
    NoticeQuestAchievement = 131,
    NoticeQuestUi = 132,
    NoticeMall = 133,
    NoticeResourceMap = 134,
    NoticeChargeTotal = 135,
    NoticeTopupTotal = 136,
    NoticePetMedicine = 137,
    NoticeNewAction = 138,
    NoticeFirstRecharge = 139,
    NoticeGachaBonus = 140,
    NoticeBeastMaster = 141,
    NoticeRecharge690 = 142,
    NoticeRecharge1690 = 143,
    NoticeMoonCardClaimable = 144,
    NoticeBiweeklyActivityReward = 146,
    NoticeGachaToken = 147,
    NoticeSevenDaySignin = 148,
    NoticeZongziCoalition = 149,
    NoticeActivityTopupTotal = 150,
    NoticeGuildDailyReward = 151,
    NoticePropItemBag = 152,
    NoticeMatItemBag = 153,
    NoticePropItemBagCell = 154,
    NoticePropItemBagTab = 155,
    NoticeMatItemBagTab = 156,
    NoticeMiniMapShuraba = 157,
    NoticeMiniMapArena = 158,
    NoticeMiniMapWorldBoss1 = 159,
    NoticeMiniMapWorldBoss2 = 160,
    NoticeNightmareStageActivity = 161,
    NoticePetNotes = 162,
    NoticeQixiFestival = 163,
    NoticeMiniMapIncubator = 164,
    NoticeMiniMapResonance = 165,
    NoticeMiniMapFarm = 166,
    NoticeMainGameUILeftPageEntry = 167,
    NoticeMainGameUIRightPageEntry = 168,
    NoticeMeetingMagpieBridge = 169,
    NoticeRemoveActivity = 170,
    NoticeMoonFes = 171,
    NoticeEggSearchQuest = 172,
};

/// Shows the red dots. Whoever changes what one depends on tells it.
struct INotices : Neighbour<INotices> {
    virtual void Notify(const std::vector<NoticeId>& ids) = 0;
};

// One call can carry several ids, so a change that touches two dots needs a single message.
inline void RefreshNotices(const std::vector<NoticeId>& ids) {
    Tell(&INotices::Notify, ids);
}

}  // namespace client

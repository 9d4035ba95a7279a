#include "world/hub/hub_notices.h"

#include "engine/scene/register.h"
#include "notices/notice_item.h"

namespace client {

REGISTER(HubNotices)

void HubNotices::Enabled() {
    using enum NoticeId;
    const std::vector<std::string> levelEvents{"Level_Title", "Level_Rush"};
    const struct {
        const Ref<NoticeItem>& dot;
        std::vector<NoticeInfo> tellsOf;
    } dots[] = {
        {mailNotice, {{NoticeNewMail}}},
        {gameSettingNotice, {{NoticeGameSettingUI}}},
        {bookNotice, {{NoticeBook}}},
        {dailyNotice, {{NoticeDaily}}},
        {fashionNotice, {{NoticeFashion}}},
        {playerInfoNotice, {{NoticeFashion}}},
        {questNotice, {{NoticeQuestUi}}},
        {gachaNotice, {{NoticeGachaToken}, {NoticeGachaBonus}}},
        {menuNotice,
         {{NoticeNewMail},
          {NoticeGameSettingUI},
          {NoticeFashion},
          {NoticeBook},
          {NoticeDaily},
          {NoticeQuestUi},
          {NoticePropItemBag}}},
        {shopNotice, {{NoticeMall}, {NoticeMoonCardClaimable}}},
        {activityNotice,
         {{NoticeEightDayClick},
          {NoticeChargeTotal},
          {NoticeTopupTotal},
          {NoticeBattlePassReward},
          {NoticeBattlePassQuest},
          {NoticeBiweeklyActivityReward, levelEvents},
          {NoticeZongziCoalition},
          {NoticeActivityTopupTotal},
          {NoticeNightmareStageActivity},
          {NoticeQixiFestival},
          {NoticeMeetingMagpieBridge},
          {NoticeRemoveActivity},
          {NoticeMoonFes}}},
        {guildNotice, {{NoticeGuildDailyReward}}},
        {itemBagNotice, {{NoticePropItemBag}}},
    };
    for (const auto& [dot, tellsOf] : dots)
        if (dot) dot->RegisterNotice(tellsOf);
}

}  // namespace client

/*
 * Decides which notices light which red dot on the hub. Refresh builds a table of dots and notice
 * groups and registers each group with its dot. It runs whenever the component is enabled and
 * again when storyline data comes in.
 */
#include "world/hub/hub_notices.h"

#include "core/common_services.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "notices/notice_item.h"

namespace client {

REGISTER(HubNotices)

namespace {

using enum NoticeId;

/// What a part of the game tells of, once it is open.
std::vector<NoticeInfo> In(const char* systemId, std::vector<NoticeInfo> infos) {
    // The list is taken by value, so stamping it with the system's id leaves the caller's
    // untouched.
    for (auto& info : infos) info.systemId = systemId;
    return infos;
}

}  // namespace

void HubNotices::Created() {
    subscriptions.Listen<&HubNotices::Refresh>(CommonServices::ClientManager().CStoryline);
}

void HubNotices::Refresh() {
    const std::vector<std::string> levelEvents{"Level_Title", "Level_Rush"};
    // These groups are named because more than one dot uses them: the menu's dot repeats what the
    // buttons for mail, book, clothes and others tell.
    const auto mail = In("mail_list", {{NoticeNewMail}}), book = In("handbook_main", {{NoticeBook}}),
               daily = In("edailyclickui", {{NoticeDaily}}), quests = In("quest_day", {{NoticeQuestUi}}),
               clothes = In("NC00017", {{NoticeFashion}}), bag = In("bag_item", {{NoticePropItemBag}});
    // Settings carry no system id, unlike the other groups, so they aren't tied to a part of the
    // game.
    const std::vector<NoticeInfo> settings{{NoticeGameSettingUI}};
    // The dots are held by reference to the members, which is enough for a table that lives no
    // longer than this call.
    const struct {
        const Ref<NoticeItem>& dot;
        std::vector<std::vector<NoticeInfo>> tellsOf;
    } dots[] = {
        {mailNotice, {mail}},
        {gameSettingNotice, {settings}},
        {bookNotice, {book}},
        {dailyNotice, {daily}},
        {fashionNotice, {clothes}},
        {playerInfoNotice, {clothes}},
        {questNotice, {quests}},
        {gachaNotice, {In("gacha", {{NoticeGachaToken}, {NoticeGachaBonus}})}},
        {menuNotice, {mail, settings, clothes, book, daily, quests, bag}},
        {shopNotice, {In("product_iap_shop", {{NoticeMall}, {NoticeMoonCardClaimable}})}},
        {activityNotice,
         {In("activity_main", {{NoticeEightDayClick},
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
                               {NoticeMoonFes}})}},
        {guildNotice, {In("guild", {{NoticeGuildDailyReward}})}},
        {itemBagNotice, {bag}},
    };
    // Groups are registered one by one, as each keeps its own system id. A dot that isn't assigned
    // is skipped.
    for (const auto& [dot, groups] : dots)
        if (dot)
            for (const auto& infos : groups) dot->RegisterNotice(infos);
}

}  // namespace client

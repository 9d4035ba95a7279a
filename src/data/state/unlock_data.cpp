/*
 * Keeps track of which parts of the game are unlocked and plays their unlock presentations one
 * after another. InitUnlockData builds two indexes from the unlock table, by quest group and by
 * system. EnqueueUnlockAni turns a quest's unlocks into queue items, and PlayUnlockAni takes one
 * item per call and presents it. Whether an icon's animation was played is stored in the player
 * settings as one character per icon, while the list of unlocked systems is held in
 * unlockIconAniList.
 */
#include "data/state/unlock_data.h"

#include "core/common_services.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "core/ui_type.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/quest_data.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "story/quests/storyline_group.h"

namespace client {

namespace {

/// Whose icons show that they are open. The place is that of the flag in the stored text.
constexpr std::array<std::string_view, 36> systemsWithIcon = {
    "product_iap_shop", "activity_main", "NC00002",     "bag_main",   "handbook_main", "NC00004",
    "NC00001",          "NC00009",       "bag_pet_equ", "NC00003",    "NC00007",       "NC00015",
    "mail_list",        "edailyclickui", "quest_day",   "NC00021",    "NC00022",       "NC00013",
    "NC00014",          "chat",          "NC00016",     "NC00005",    "lobby_map",     "leader_skill",
    "bag_item",         "gacha",         "NC00017",     "NC00012",    "notice",        "storyline_mian",
    "sub_plot",         "guild",         "PetUpgrade",  "PlayerCard", "Menu",          "team_edit"};

// What waits to be presented besides parts of the game.
constexpr std::string_view screenMark = "@,", storyMark = "PL";

// Gives the index of a system's flag, such as 1 for "activity_main", or nothing for a system that
// has no icon.
std::optional<size_t> PlaceOf(std::string_view systemId) {
    const auto found = std::ranges::find(systemsWithIcon, systemId);
    return found == systemsWithIcon.end() ? std::nullopt : std::optional(size_t(found - systemsWithIcon.begin()));
}

// Calling the setting reads the text and Set writes it. Callers change a copy, so a change is lost
// without Set.
auto& Played() {
    return PlayerSetting::UnlockInfoData::iconUnlockAnimation;
}

std::string UnlockTitle(const unlock& row) {
    enum { NamedByQuest = 1, NamedByItself = 2 };
    switch (Extensions::ToInt(row.unlock_type)) {
        case NamedByQuest: {
            const auto* quest = Find<quest_data>(row.unlock_function_01);
            // The exception leaves the UnlockInfo constructor and is caught in InitUnlockData,
            // which skips this row alone.
            if (!quest) throw std::invalid_argument("no quest " + row.unlock_function_01);
            return Text(quest->quest_name);
        }
        case NamedByItself:
            return Text(row.unlock_title);
        default:
            return {};
    }
}

}  // namespace

// Drops the two leading characters, so "PL012" leaves "012" to be read as a number. An id of two
// characters or fewer has no number.
std::optional<int> PlotNumber(const std::string& questId) {
    return questId.size() > 2 ? ToNumber<int>(std::string_view(questId).substr(2)) : std::nullopt;
}

UnlockInfo::UnlockInfo(const unlock& row)
    : systemId(row.unlock_sys_id),
      questGroupId(row.unlock_function_01),
      unlockIcon(row.unlock_icon),
      unlockTitle(UnlockTitle(row)),
      unlockSystemName(Text(row.unlock_title)),
      unlockDes(Text(row.unlock_des)),
      courseTip(Text(row.course_tip)),
      sysSRC(row.sys_SRC),
      uiEntrance(row.UI_Entrance),
      uiOpen(row.UI_Open) {}

UnlockData::UnlockData() {
    // Older versions knew fewer icons.
    auto played = Played()();
    // Pads at the end, so flags already stored keep their places: "11" becomes "11" and 34 zeros.
    // SetPlayed and IsPlayIconUnlockAnimation use at(), which throws if the text is too short.
    if (played.size() >= systemsWithIcon.size()) return;
    played.resize(systemsWithIcon.size(), '0');
    Played().Set(played);
}

void UnlockData::InitUnlockData() {
    dictUnlockInfo.Clear();
    dictUnlockInfoDB.Clear();
    for (const auto* row : Rows<unlock>()) try {
            // Built before either index is touched, so a row that fails here is in neither of
            // them.
            const auto info = std::make_shared<const UnlockInfo>(*row);
            dictUnlockInfo[info->questGroupId].push_back(info);
            dictUnlockInfoDB.Set(info->systemId, info);
        } catch (const std::exception& error) {
            Log::Error("任務解鎖資料讀取錯誤 : {} ({})", row->unlock_sys_id, error.what());
        }
}

const UnlockData::Infos& UnlockData::GetUnlockInfo(const std::string& questGroupId) const {
    // Static, because the method returns a reference that must stay valid after the call.
    static const Infos none;
    const auto* found = dictUnlockInfo.Find(questGroupId);
    return found ? *found : none;
}

std::shared_ptr<const UnlockInfo> UnlockData::GetSystemUnlockInfo(const std::string& systemId) const {
    const auto* found = dictUnlockInfoDB.Find(systemId);
    return found ? *found : nullptr;
}

UnlockData::Infos UnlockData::HasUnlockInfoByQuestGroup(const std::string& questId) const {
    Infos before;
    const auto reached = PlotNumber(questId);
    for (const auto& [group, infos] : dictUnlockInfo) {
        const auto number = PlotNumber(group);
        // The walk stops at the first group that has no number or is not below questId's, so the
        // result depends on the order of dictUnlockInfo.
        if (!reached || !number || *number >= *reached) break;
        before.insert(before.end(), infos.begin(), infos.end());
    }
    return before;
}

void UnlockData::SetUnlockIconAniList(const std::string& systemId) {
    // Keeps the list free of duplicates and spares the notices a needless refresh.
    if (IsUnlockSystem(systemId)) return;
    Log::Info(" >>>>>>>>>>>>> 紀錄解鎖系統 , icon解鎖動畫演出 systemId : {}", systemId);
    unlockIconAniList.push_back(systemId);
    RefreshNotices({NoticeId::NoticeMainGameUILeftPageEntry, NoticeId::NoticeMainGameUIRightPageEntry});
}

bool UnlockData::IsUnlockSystem(const std::string& systemId) const {
    return std::ranges::find(unlockIconAniList, systemId) != unlockIconAniList.end();
}

bool UnlockData::IsOpen(const std::string& systemId) const {
    // A system without a row in the unlock table has nothing to wait for and counts as open.
    return !GetSystemUnlockInfo(systemId) || IsUnlockSystem(systemId);
}

bool UnlockData::IsUnlockNpc(const std::string& systemId) const {
    const bool isOpen = IsOpen(systemId);
    // The pointer cannot be null here: IsOpen is false only for a system that has a row.
    if (!isOpen) ShowPopupText(GetSystemUnlockInfo(systemId)->courseTip);
    return isOpen;
}

void UnlockData::EnqueueUnlockAni(const std::string& questId, const std::string& questFollowingQuestId) {
    const auto isQueued = [this](const std::string& item) {
        return std::ranges::find(unlockAnimationList, item) != unlockAnimationList.end();
    };
    if (isQueued(questFollowingQuestId)) return;  // the first part of it may be in sight already
    std::vector<std::string> screens;
    for (const auto& info : GetUnlockInfo(questId)) {
        if (isQueued(info->systemId)) return;
        // Set before the flag is tested, so it becomes true even if the icon's animation was
        // played already.
        isShowUnlockAni = true;
        // Also skips systems without an icon, since these count as played; their uiOpen is then
        // not collected either.
        if (IsPlayIconUnlockAnimation(info->systemId)) continue;
        unlockAnimationList.push_back(info->systemId);
        if (IsValid(info->uiOpen) && std::ranges::find(screens, info->uiOpen) == screens.end())
            screens.push_back(info->uiOpen);
    }
    if (!screens.empty()) {
        auto& item = unlockAnimationList.emplace_back();
        // Packs all screens into one item, each behind its mark: "A" and "B" give "@,A@,B".
        for (const auto& screen : screens) item.append(screenMark).append(screen);
    }
    if (!questFollowingQuestId.empty()) unlockAnimationList.push_back(questFollowingQuestId);
}

void UnlockData::PlayUnlockAni() {
    constexpr double mostSecondsToLoad = 10;
    if (unlockAnimationList.empty()) return;
    // Gives the item ten seconds; until then ResumeUnlockAni does nothing.
    latest = Clock::UnscaledTime() + mostSecondsToLoad;
    // Moved out first, because pop_front destroys the element.
    const auto item = std::move(unlockAnimationList.front());
    unlockAnimationList.pop_front();
    if (item.starts_with(screenMark)) {
        std::vector<std::string> names;
        // Undoes the packing. With "@,A@,B", start is 2 and the next mark is at 3, giving "A";
        // then start is 5 and no mark follows, so min takes the size, 6, giving "B". Start becomes
        // 8 and the loop ends.
        for (size_t start = screenMark.size(); start <= item.size();) {
            const auto end = std::min(item.find(screenMark, start), item.size());
            names.push_back(item.substr(start, end - start));
            start = end + screenMark.size();
        }
        // The callback carries the queue on. Without a current IUiEvents the item is already gone,
        // and ResumeUnlockAni can go on after the time limit.
        if (auto* events = IUiEvents::Current())
            events->OpenInQueue(names, [] { Player().unlockData->CheckUnlockAni(); });
    } else if (item.starts_with(storyMark)) {
        // The item is the id of the following quest, queued last by EnqueueUnlockAni. The mark is
        // case-sensitive, so "PlayerCard" is not taken for a quest.
        Player().storylineGroup->HandIn(item);
        CheckUnlockAni();
    } else if (const auto info = GetSystemUnlockInfo(item); info && !IsPlayIconUnlockAnimation(item)) {
        Notify(NotifyKey::ShowUI, UIType::UnlockSystemUI, info);
    } else {
        CheckUnlockAni();  // its icon was faster
    }
}

void UnlockData::ResumeUnlockAni() {
    if (Clock::UnscaledTime() >= latest) CheckUnlockAni();
}

bool UnlockData::IsPlayIconUnlockAnimation(const std::string& systemId) const {
    const auto place = PlaceOf(systemId);
    // No icon means nothing to play, so the answer is true.
    return !place || Played()().at(*place) == '1';
}

void UnlockData::SetPlayed(const std::string& systemId, bool played) {
    const auto place = PlaceOf(systemId);
    if (!place) return;
    auto flags = Played()();
    flags.at(*place) = played ? '1' : '0';
    Played().Set(flags);
}

void UnlockData::ResetAllKey() {
    Log::Info(" GM指令 : 清除所有歷程紀錄 !!!");
    Played().Set(std::string(systemsWithIcon.size(), '0'));
    // Clears the unlocked systems too, so those with a row in the table are closed again.
    unlockIconAniList.clear();
}

// The value of the argument is ignored; it only selects this overload, which marks all icons as
// played and leaves unlockIconAniList alone.
void UnlockData::ResetAllKey(bool) {
    Log::Info(" GM指令 : 解鎖所有歷程紀錄 !!!");
    Played().Set(std::string(systemsWithIcon.size(), '1'));
}

void UnlockData::ResetKey(const std::string& systemId) {
    Log::Info(" GM指令 : {} > {} ", PlaceOf(systemId) ? "已清除此歷程" : "找不到此歷程", systemId);
    // Does nothing for an unknown system, which the log line has reported by then.
    SetPlayed(systemId, false);
}

}  // namespace client

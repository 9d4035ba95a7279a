/*
 * Builds the player's record from the array sent at the login and answers questions about it:
 * amounts of currencies, the look, names asked for and the addresses of pictures. Questions about
 * the look prefer the character that the world shows and fall back on the record. The paid cards
 * take their own packets, store what these say and then tell screens and red dots.
 */
#include "data/state/player_data.h"

#include "core/int_tool.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "data/state/notice_id.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/picture_data.h"
#include "data/tables/rows/title_data.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "meta/inventory/packet_data.h"
#include "world/maps/neighbours.h"

namespace client {

namespace {

// An id of 0 or less means no title and gives an empty text without a log line. A missing row and
// an empty icon give the same empty text, but are logged as errors in the tables.
std::string TitleKey(int id) {
    if (id <= 0) return {};
    const auto* row = Find<title_data>(id);
    if (!row)
        Log::Error("[PlayerData] 找不到頭銜資料，id:{}", id);
    else if (row->title_icon.empty())
        Log::Error("[PlayerData] 頭銜資料的 title_icon 為空，id:{}", id);
    return row ? row->title_icon : std::string();
}

// An empty key stays empty instead of turning into a folder with a bare ".png". "CharIcon" and
// "a01" give "CharIcon/a01.png".
std::string Address(std::string_view folder, const std::string& key) {
    return key.empty() ? key : Format("{0}/{1}.png", folder, key);
}

}  // namespace

void PaidCardData::HandlePacket(uint8_t cmd, const boost::json::array& data) {
    enum { CardInfo = 1, Reward = 2, DailyReward = 3 };
    Log::Info("[月卡/週卡資訊] type: {}, cmd: {}, data: {}", int(type), cmd, boost::json::serialize(data));
    if (cmd < CardInfo || cmd > DailyReward)
        return Log::Warning("未知的月卡/週卡 PTC cmd: {}, type: {}", cmd, int(type));
    // The daily reward comes as one number, the other two commands need two. The size is tested
    // before an element is touched.
    const size_t needed = cmd == DailyReward ? 1 : 2;
    constexpr const char* names[] = {"月卡/週卡資訊", "月卡/週卡獎勵資訊", "月卡/週卡日獎勵資訊"};
    // The range test above keeps this index inside the three names: command 1 gives 0, command 3
    // gives 2.
    if (data.size() < needed) return Log::Error("{}資料格式錯誤 type: {}", names[cmd - CardInfo], int(type));

    // A reward of [100, 50] reaches ShowReward as AddUp(100, 50), a daily one of [100] as
    // AddUp(100, 0).
    const int first = Extensions::ToInt(data[0]), second = needed > 1 ? Extensions::ToInt(data[1]) : 0;
    if (cmd != CardInfo) return ShowReward(AddUp(first, second));
    remainingDays = first;
    isTodayClaimed = second == 1;
    Notify(NotifyKey::PaidCardInfoUpdated, type);
    RefreshNotices({NoticeId::NoticeMoonCardClaimable});
}

// Shows the reward without adding it to `mobi`; the new balance comes as a property of its own.
// With no items to show, nothing opens.
void PaidCardData::ShowReward(int mobiAmount) const {
    auto items = MakeRewardItems({PlayerData::mobiId, mobiAmount});
    if (!items.empty())
        ShowRewards({std::move(items), type == PaidCardType::MonthlyCard ? "Monthy_card00" : "Monthy_card02"});
}

// The order must follow PaidCardType, because the packet handlers use its values as indexes.
PlayerData::PlayerData()
    : paidCardDatas{PaidCardData(PaidCardType::MonthlyCard), PaidCardData(PaidCardType::WeeklyCard)} {}

// Reads by position: guid at 0, name at 1, ten numbers from 2 to 11, then the avatar parts from
// 12. The order of the pointers below is the order in the array.
PlayerData::PlayerData(const boost::json::array& data) : PlayerData() {
    const ArrayReader row(data);
    character->guid = row.Get<std::string>(0);
    character->name = row.Get<std::string>(1);
    size_t next = 2;
    for (int* value :
         {&character->race, &character->gender, &picture, &frame, &title, &coin, &mobi, &language, &option, &birthday})
        *value = Extensions::ToInt(row.At(next++));
    character->UpdateModelInfo();
    // A record too short to hold the full set of parts leaves the avatar as UpdateModelInfo made
    // it.
    if (data.size() < next + std::tuple_size_v<AvatarIds>) return;

    AvatarIds parts;
    for (auto& part : parts) {
        const auto& element = row.At(next++);
        // `next` has moved on already, hence the step back: the first part is looked at in 12 and
        // read from 12, while `next` is 13. Null counts as "0".
        part = element.is_null() ? "0" : row.Get<std::string>(next - 1);
    }
    character->UpdateModeAvatar(character->race, character->gender, parts);
}

// Four ids are known here. Currencies such as guildCoin have a field but no id, so they can't be
// asked for this way.
int PlayerData::GetValue(const std::string& id) const {
    if (id == mobiId) return mobi;
    if (id == "IT00002") return coin;
    if (id == "IT00003") return hatchCoin;
    return id == "IT00018" ? resonanceKey : -1;
}

int PlayerData::GetExplorationTimes(const std::string& zoneKey) const {
    return Extensions::GetValue(explorationTimes, zoneKey);
}

AvatarData PlayerData::GetOwnedAvatarData() const {
    const auto* characters = ICharacterCtrl::Current();
    const auto* shown = characters ? characters->FindLook(Guid()) : nullptr;
    auto look = (shown ? *shown : *character).ToAvatarData();
    // Parts are numbered from 1, the array from 0. This refers to the copy in `look`, so filling
    // in the default hair changes neither the record nor the world.
    auto& hair = look.parts[size_t(AvatarType::Hair) - 1];
    if (const auto below = GetOwnedDefaultHair(); IsInvalid(hair) && IsValid(below)) hair = below;
    return look;
}

std::string PlayerData::GetOwnedDefaultHair() const {
    const auto* characters = ICharacterCtrl::Current();
    const auto* shown = characters ? characters->FindLook(Guid()) : nullptr;
    return shown && IsValid(shown->defaultHair) ? shown->defaultHair : character->defaultHair;
}

bool PlayerData::IsWearingAvatarPart(int idx) const {
    const auto parts = GetOwnedAvatarData().parts;
    return idx >= 1 && idx <= int(parts.size()) && IsValid(parts[size_t(idx - 1)]);
}

// The call to the other overload comes first because it checks the range; without it the index
// could leave the array.
bool PlayerData::IsWearingAvatarPart(int idx, const std::string& itemId) const {
    return IsWearingAvatarPart(idx) && GetOwnedAvatarData().parts[size_t(idx - 1)] == itemId;
}

// With A, B and C asked for, the answer B sets the name, drops A and B and leaves C waiting. False
// tells the caller that the text is no awaited name and has to be read as something else.
bool PlayerData::TryApplyPendingRenameName(const std::string& serverName) {
    const auto asked = std::ranges::find(pendingRenameNames, serverName);
    if (IsInvalid(serverName) || asked == pendingRenameNames.end()) return false;
    character->name = serverName;
    pendingRenameNames.erase(pendingRenameNames.begin(), asked + 1);  // answers come in order: the others were refused
    Notify(NotifyKey::RefreshPlayerNameInfo);
    Log::Info("[PlayerData] 玩家名稱已由 Server 回包更新：{}", serverName);
    return true;
}

std::string PlayerData::PictureAddress(int id) {
    const auto* row = Find<picture_data>(id);
    return Address("CharIcon", row ? row->picture_icon : "");
}

std::string PlayerData::FrameAddress(int id) {
    const auto* row = Find<frame_data>(id);
    return Address("CharIconFrame", row ? row->frame_icon : "");
}

std::string PlayerData::TitleAddress(int id) {
    return Address("CharTitle", TitleKey(id));
}

// Uses the same icon key as TitleAddress, in another folder.
std::string PlayerData::TitleItemAddress(int id) {
    return Address("ItemIcon", TitleKey(id));
}

}  // namespace client

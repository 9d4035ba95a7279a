/*
 * Keeps the points, purchases and taken rewards of two battle passes and answers what can still be
 * claimed. The setters store what the server sends and then tell the rest of the client.
 * SetActivity binds an activity to one kind and makes that kind current; the requests to the
 * server go out for the current kind. ConfigurationOf reads the rules of a pass from one
 * comma-separated table text and remembers them until the activity or the player's gender changes,
 * so Player().character must exist before it is called.
 */
#include "meta/offers/battle_pass_data.h"

#include "app/config.h"
#include "core/int_tool.h"
#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "net/mud_server_mgr.h"
#include "story/events/activity_data.h"
#include "story/quests/quest_data.h"

namespace client {

namespace {

/// Of two items, the one for the player's gender.
std::string ForGender(const std::string& ids, char separator) {
    const auto parts = Split(ids, separator);
    if (parts.size() != 2) return ids;
    const int gender = Player().character->gender;
    // An item whose table row names the gender decides. If neither does, the order decides: the
    // first id for the female gender, the second otherwise.
    for (const auto& id : parts)
        if (const auto* item = Find<item_data>(id); item && ToNumber<int>(item->IT_ATTR05) == gender) return id;
    return parts[gender == int(GenderType::Female) ? 0 : 1];
}

/// One item, or one for each gender.
std::string GiftItem(const std::string& token) {
    const auto ids = Split(token, '_');
    return ids.size() == 2 ? ForGender(token, '_') : ids[0];
}

/// Never empty: now the server has told, even if nothing was taken yet.
std::string RecordOf(const std::string& data) {
    return data.empty() ? "0" : IntTool::ParsingStringFlag(data);
}

/// What follows the products: perhaps the gift for buying, the points of a phase, and its gift.
void ReadGifts(const std::vector<std::string>& values, size_t start, BattlePassData::Configuration& pass) {
    std::vector<std::string> gifts;
    for (size_t i = start; i < values.size(); ++i)
        if (!values[i].empty()) gifts.push_back(values[i]);
    // The first value that reads as a number anchors the rest. A,500,B gives A for buying and B
    // for 500 points; 500,A,B gives the same; 500,B gives B for the points and nothing for buying.
    const auto points = std::ranges::find_if(gifts, [](const auto& gift) { return ToNumber<int>(gift).has_value(); });
    if (points == gifts.end()) return;
    pass.phaseGiftBpPoint = *ToNumber<int>(*points);
    if (points != gifts.begin()) pass.purchaseGiftItemId = GiftItem(*(points - 1));
    const auto after = gifts.end() - points - 1;
    if (after >= 2 && pass.purchaseGiftItemId.empty()) pass.purchaseGiftItemId = GiftItem(*(points + 1));
    if (after >= 1) pass.phaseGiftItemId = GiftItem(*(points + std::min<ptrdiff_t>(after, 2)));
}

BattlePassData::Configuration ReadCoefficient(const std::string& activityId, const std::string& coefficient) {
    BattlePassData::Configuration pass;
    // For 7,1_2,30,com.x,A,500,B the group is 7, the quest types are 1 and 2, the price is 30, the
    // product is skipped and the gifts start at A.
    const auto values = Split(coefficient, ',');
    const auto group = ToNumber<int>(values[0]);
    const auto price = values.size() > 2 ? ToNumber<int>(values[2]) : std::nullopt;
    // Without a group or a price the defaults are returned, with group 0. A price also proves that
    // there are at least three values, so values[1] can be read below.
    if (!group || !price) {
        Log::Error("BattlePassData: activityCoefficient format is incorrect. activityId:{}, activityCoefficient:{}",
                   activityId, coefficient);
        return pass;
    }
    pass.battlePassGroupId = *group;
    pass.bpCoinPrice = *price;
    for (const auto& type : Split(values[1], '_'))
        if (const auto number = ToNumber<int>(type)) pass.questTypes.push_back(*number);
    size_t next = 3;
    while (next < values.size() && values[next].starts_with("com.")) ++next;
    ReadGifts(values, next, pass);
    if (pass.phaseGiftBpPoint < 1)
        Log::Error("BattlePassData: activityCoefficient missing phaseGiftBpPoint. activityId:{}", activityId);

    for (const auto* level : Rows<battle_pass>())
        if (level->bp_group == pass.battlePassGroupId) pass.maxBpPoint = std::max(pass.maxBpPoint, level->bp_point);
    return pass;
}

}  // namespace

void BattlePassData::TellChange() {
    // Comes after the state is stored, since whoever is told may read it at once.
    Notify(NotifyKey::RefreshBattlePass);
    RefreshNotices({NoticeId::NoticeBattlePassReward, NoticeId::NoticeBattlePassQuest});
}

void BattlePassData::SetIsBuyBattlePass(PassKind kind, int value) {
    Changed(kind).isBuyBattlePass = value != 0;
    TellChange();
}

void BattlePassData::SetEXP(PassKind kind, int value) {
    Changed(kind).exp = value;
    TellChange();
}

void BattlePassData::SetGeneralBattlePassRecord(PassKind kind, const std::string& data) {
    Changed(kind).generalRecord = RecordOf(data);
    TellChange();
}

void BattlePassData::SetSpecialBattlePassRecord(PassKind kind, const std::string& data) {
    Changed(kind).specialRecord = RecordOf(data);
    TellChange();
}

PassKind BattlePassData::ResolveKind(const std::string& activityId) {
    // Whatever is not the season's activity counts as a festival, unknown ids too.
    return activityId == Config::GameValues::SeasonBattlePassEventName ? PassKind::Season : PassKind::Festival;
}

void BattlePassData::SetActivity(const std::shared_ptr<ActivityBase>& activity) {
    if (!activity) return;
    const auto* row = Find<activity_group>(activity->activityId);
    if (!row || row->activity_coefficient.empty())
        Log::Error("BattlePassData: activity/activityCoefficient is missing.");
    currentKind = ResolveKind(activity->activityId);
    activityIds[size_t(currentKind)] = activity->activityId;
}

const BattlePassData::Configuration& BattlePassData::ConfigurationOf(PassKind kind) const {
    const auto& id = activityIds[size_t(kind)];
    const int gender = Player().character->gender;
    auto& known = configurations[size_t(kind)];
    const auto* row = Find<activity_group>(id);
    // The gender is part of the key because the gifts are chosen by it. The result of a text in
    // the wrong format is remembered too, so its error is logged once and not on each call. The
    // returned reference points into this memory, so a later call after a change of activity or
    // gender alters what it shows.
    const bool isNew = known.activityId != id || known.gender != gender;
    if (isNew && row && !row->activity_coefficient.empty())
        known = {id, gender, ReadCoefficient(id, row->activity_coefficient)};
    return known.pass;
}

std::vector<battle_pass> BattlePassData::GetBattlePassList(int groupId) {
    std::vector<battle_pass> levels;
    for (const auto* row : Rows<battle_pass>()) {
        if (row->bp_group != groupId) continue;
        // Copied, since the items for the gender are written over those of the row.
        levels.push_back(*row);
        levels.back().bp_item = ForGender(row->bp_item, ',');
        levels.back().sbp_item = ForGender(row->sbp_item, ',');
    }
    return levels;
}

std::vector<BattlePassData::Reward> BattlePassData::RewardsOf(const std::vector<battle_pass>& levels, bool withGeneral,
                                                              bool withSpecial) {
    std::vector<Reward> rewards;
    const auto add = [&rewards](const std::string& id, int amount) {
        auto known = std::ranges::find(rewards, id, &Reward::id);
        // Things keep the order in which they first come up: A 10, B 1 and A 5 become A 15 and B
        // 1.
        if (known == rewards.end()) known = rewards.insert(known, {id});
        known->amount += amount;
    };
    for (const auto& level : levels) {
        if (withSpecial) add(level.sbp_item, level.sbp_item_amount);
        if (withGeneral) add(level.bp_item, level.bp_item_amount);
    }
    return rewards;
}

bool BattlePassData::PassState::IsClaimed(bool special, int level) const {
    const auto& record = special ? specialRecord : generalRecord;
    // Levels count from 1, flags from 0: in 1100 level 2 is taken and level 3 is not. A level
    // beyond the end of the record counts as not taken.
    return level >= 1 && size_t(level) <= record.size() && record[size_t(level) - 1] == '1';
}

bool BattlePassData::IsActive(PassKind kind) const {
    return Player().activityData->IsActive(activityIds[size_t(kind)]);
}

bool BattlePassData::HasBattlePassReward(PassKind kind) const {
    if (!IsActive(kind)) return false;
    const auto& state = StateOf(kind);
    // An empty record would make each reached level look unclaimed, so it is left out until the
    // server has told.
    const bool general = !state.generalRecord.empty(), special = state.isBuyBattlePass && !state.specialRecord.empty();
    const int group = ConfigurationOf(kind).battlePassGroupId;
    return std::ranges::any_of(Rows<battle_pass>(), [&](const auto* level) {
        return level->bp_group == group && state.exp >= level->bp_point &&
               ((general && !state.IsClaimed(false, level->num)) || (special && !state.IsClaimed(true, level->num)));
    });
}

bool BattlePassData::HasQuestComplete(PassKind kind, int groupIndex) const {
    const auto& pass = ConfigurationOf(kind);
    // Once the points of the last level are reached, finished quests are no longer reported.
    if (!IsActive(kind) || StateOf(kind).exp >= pass.maxBpPoint) return false;
    const auto& quests = *Player().questData;
    if (groupIndex < 0) return quests.IsQuestCompleteList(pass.questTypes);
    return size_t(groupIndex) < pass.questTypes.size() &&
           quests.IsQuestCompleteList({pass.questTypes[size_t(groupIndex)]});
}

void BattlePassData::SendReward() const {
    ActivityData::SActivityReward(activityIds[size_t(currentKind)], 0);
}

void BattlePassData::BuyBpExp(int amount) const {
    // A larger wish is cut, not split: 40000 is sent as 32767.
    CommonServices::ServerManager().SBuyBpExp.SendData(activityIds[size_t(currentKind)],
                                                       std::min(amount, mostPointsAtOnce));
}

}  // namespace client

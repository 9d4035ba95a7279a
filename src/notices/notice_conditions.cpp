/*
 * Builds the conditions that decide whether each red dot shows and hands them to a NoticeManager.
 * RegisterNoticeConditions is the way in; the helpers before it are plain tests, conditions that
 * take NoticeData, or factories that return a condition with its ids bound in. Where data is
 * accepted, it usually narrows the answer to one tab, event, pool or item, and its absence often
 * widens the question or gives false. Two conditions throw on data they cannot use and rely on the
 * manager to catch that. Sums are registered with their parts, so that they are asked again when a
 * part changes.
 */
#include "notices/notice_conditions.h"

#include <algorithm>
#include <boost/algorithm/string/predicate.hpp>
#include <optional>
#include <stdexcept>

#include "app/advertisement_data.h"
#include "app/config.h"
#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "collection/identity_catalogue.h"
#include "core/common_services.h"
#include "core/notice_tool.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/world_tables.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "game/stages/episode.h"
#include "game/training/beast_master_data.h"
#include "login/login_manager.h"
#include "meta/inventory/packet_data.h"
#include "meta/offers/battle_pass_data.h"
#include "meta/offers/first_recharge_data.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/gacha_ticket_notices.h"
#include "meta/shop/mall_data.h"
#include "notices/notice_manager.h"
#include "social/mail_box_data.h"
#include "story/events/activity_data.h"
#include "story/events/daily_base.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/quests/quest_data.h"
#include "story/quests/story_gate.h"
#include "world/maps/world_state.h"

namespace client {

namespace {

using enum NoticeId;
using enum QuestType;
namespace GameValues = Config::GameValues;

/// Null for data of another kind.
const std::string* TextOf(const NoticeData& data) {
    return std::get_if<std::string>(&data);
}

// Data of another kind, or none, yields the fallback. An empty string is still text and comes back
// as it is.
std::string TextOr(const NoticeData& data, const char* otherwise) {
    const auto* text = TextOf(data);
    return text ? *text : otherwise;
}

// ---- quests and activities

bool IsActive(const std::string& activityId) {
    return Player().activityData->IsActive(activityId);
}

bool HasClaimable(std::initializer_list<int> groups) {
    return Player().questData->IsQuestCompleteList(groups);
}

// A quest type's number serves as its group number, so a single type is asked for as a list of
// one.
bool HasClaimable(QuestType type) {
    return HasClaimable({int(type)});
}

// Group ids of zero or less give false without a look at the quest list. Otherwise one quest in
// the Complete state is enough.
bool HasClaimableInUiGroup(int group) {
    return group > 0 && std::ranges::any_of(Player().questData->GetUiGroupList(group),
                                            [](const auto& quest) { return quest->state == QuestItem::Complete; });
}

bool HasDailyQuest() {
    return HasClaimable(U_DAILY) || HasClaimable(U_DAILY_OK);
}

bool HasWeeklyQuest() {
    return HasClaimable(U_WEEKLY) || HasClaimable(U_WEEKLY_OK);
}

constexpr int achievements = 12, eggSearch = 6;  // groups of the quest screens

// The lambda keeps activityId as a bare pointer, not a copy of the text, so callers must pass a
// literal or a constant that lives as long as the condition. An inactive activity keeps the dot
// off even if its quests are claimable.
NoticeCondition QuestOfActivity(QuestType type, const char* activityId) {
    return [=](const NoticeData&) { return IsActive(activityId) && HasClaimable(type); };
}

// The groups are written out, so a quest group numbered outside 40 to 48 has no effect on this dot
// until it is added here.
bool HasNewbieQuest(const NoticeData&) {
    return IsActive(GameValues::Eight_Day_Challenge) && HasClaimable({40, 41, 42, 43, 44, 45, 46, 47, 48});
}

// True when the player holds at least one of each of the first three materials in the row's
// coefficient. For "a,b,c,d" the amounts of a, b and c count and d is ignored; for "a,b" the
// answer is false and an error is logged.
bool HasZongziMaterials() {
    const auto* row = Find<activity_group>("EVENT018");
    if (!row) {
        Log::Error("[NoticeZongziCoalition] activity_group 缺少 EVENT018，無法判斷合粽連橫紅點。");
        return false;
    }
    const auto items = Split(row->activity_coefficient, ',');
    // The range below ends at begin() + 3, which would lie past the end of a shorter list.
    if (items.size() < 3) {
        Log::Error("[NoticeZongziCoalition] EVENT018 activity_coefficient 缺少三個活動道具：{}",
                   row->activity_coefficient);
        return false;
    }
    return std::all_of(items.begin(), items.begin() + 3,
                       [](const auto& id) { return IsValid(id) && Player().GetMaterialAmount(id) > 0; });
}

// An unknown or absent tab name falls through to the widest answer: U_DUANWU quests, materials or
// daily quests. ActivityTab uses the same last line but leaves out the daily quests, which have
// QuestTab to show them.
bool HasZongziNotice(const NoticeData& data) {
    if (!IsActive("EVENT018")) return false;
    const auto tab = TextOr(data, "");
    if (tab == "QuestTab") return HasClaimable(U_DUANWU_DAILY);
    if (tab == "PersonalContribution") return HasClaimable(U_DUANWU);
    if (tab == "CookButton") return HasZongziMaterials();
    return HasClaimable(U_DUANWU) || HasZongziMaterials() || (tab != "ActivityTab" && HasClaimable(U_DUANWU_DAILY));
}

// Splits the event over two tabs. ActivityTab looks at the bridge's state and U_EVENT024_2,
// QuestTab at U_EVENT024_1 alone, and other or missing data at both. If only a U_EVENT024_2 quest
// is claimable, ActivityTab and the dot without a tab show, while QuestTab stays dark.
bool HasMagpieNotice(const NoticeData& data) {
    using Bridge = MeetingMagpieBridgeData;
    if (!IsActive(Bridge::EventId)) return false;
    const auto tab = TextOr(data, "");
    const bool inActivity =
        Player().meetingMagpieBridgeData->State != Bridge::ActivityState::Idle || HasClaimable(U_EVENT024_2);
    if (tab == "ActivityTab") return inActivity;
    return HasClaimable(U_EVENT024_1) || (tab != "QuestTab" && inActivity);
}

// Given an event id, the answer covers that event alone, which must be active and have a
// definition. Without text, all active definitions are tried and one claimable group is enough.
bool HasNightmareNotice(const NoticeData& data) {
    using Definition = NightmareStageActivityDefinition;
    if (const auto* eventId = TextOf(data)) {
        const auto definition = IsActive(*eventId) ? Definition::TryGet(*eventId) : std::nullopt;
        return definition && HasClaimableInUiGroup(definition->QuestGroupId);
    }
    return std::ranges::any_of(Definition::GetActiveDefinitions(),
                               [](const auto& definition) { return HasClaimableInUiGroup(definition.QuestGroupId); });
}

// The id defaults to the event's own, but a caller may name another. IsActive has to be asked
// before GetActivityById is dereferenced, since that lookup can come back empty, as RewardInInfoOf
// allows for.
bool HasQixiNotice(const NoticeData& data) {
    const auto id = TextOr(data, EventMatingActivityHelper::EventId);
    if (!IsActive(id)) return false;
    const auto& coefficient = Player().activityData->GetActivityById(id)->Row().activity_coefficient;
    return HasClaimableInUiGroup(EventMatingActivityHelper::ParseActivityCoefficient(id, coefficient).QuestGroupId);
}

// Either quest group of the definition lights the dot. An active activity that yields no
// definition leaves it off.
bool HasRemoveNotice(const NoticeData& data) {
    const auto id = TextOr(data, RemoveActivityDefinition::EventId);
    if (!IsActive(id)) return false;
    const auto definition = RemoveActivityDefinition::Of(*Player().activityData->GetActivityById(id));
    return definition && (HasClaimableInUiGroup(definition->PetTransferQuestGroupId) ||
                          HasClaimableInUiGroup(definition->TreasureResolveQuestGroupId));
}

// These ids go to HasClaimable, the lookup that also takes quest types, and not to the UI group
// lookup that HasRemoveNotice uses. Keep the two apart when changing a definition.
bool HasMoonFesNotice(const NoticeData& data) {
    const auto id = TextOr(data, MoonFesData::EventId);
    if (!IsActive(id)) return false;
    const auto definition = MoonFesActivityDefinition::Of(*Player().activityData->GetActivityById(id));
    return definition && HasClaimable({definition->ParticipationQuestGroupId, definition->CorrectAnswerQuestGroupId});
}

/// Also before the activity begins and after its end.
NoticeCondition RewardInInfoOf(const char* activityId, const char* name) {
    return [=](const NoticeData&) {
        const auto activity = Player().activityData->GetActivityById(activityId);
        if (!activity) return false;
        // A missing activity is an ordinary case and stays silent; an activity without its list is
        // logged under the given name.
        if (!activity->activityInfoData) {
            Log::Info("{} activityBase.activityInfoData is null", name);
            return false;
        }
        // A single 1 anywhere is enough: {2, 1, 0} lights the dot, while {2, 0} and an empty list
        // do not.
        return std::ranges::find(*activity->activityInfoData, 1) != activity->activityInfoData->end();
    };
}

// Each known key has a reward state of its own, and only the value 1 lights the dot. An unknown
// key gives false.
bool HasLevelReward(const std::string& actionKey) {
    return (actionKey == "Level_Title" && Player().event015RewardState == 1) ||
           (actionKey == "Level_Rush" && Player().event016RewardState == 1);
}

// A context brings its own activity id, which must be active. A key or a list of keys has no id,
// so isOpen looks for an active banner activity with that key instead. In a list one open key is
// enough; any other data, or none, gives false.
bool HasBiweeklyReward(const NoticeData& data) {
    if (const auto* context = std::get_if<ActivityNoticeContext>(&data))
        return IsActive(context->ActivityId) && HasLevelReward(context->ActionKey);
    const auto isOpen = [](const std::string& actionKey) {
        return HasLevelReward(actionKey) && Player().activityData->FindActiveBannerActivity(actionKey);
    };
    if (const auto* keys = std::get_if<std::vector<std::string>>(&data)) return std::ranges::any_of(*keys, isOpen);
    const auto* key = TextOf(data);
    return key && isOpen(*key);
}

// ---- offers

NoticeCondition FirstPaymentReward(const char* activityId) {
    return [=](const NoticeData&) {
        return FirstRechargeData::HasClaimed(FirstRechargeData::TypeOf(activityId), activityId);
    };
}

// Text names the pass to look at; without text the current one is meant.
bool HasPassReward(const NoticeData& data) {
    const auto& pass = *Player().battlePassData;
    if (const auto* id = TextOf(data)) return pass.HasBattlePassReward(BattlePassData::ResolveKind(*id));
    return pass.HasBattlePassReward(pass.CurrentKind());
}

// Text has the form pass_group: "X_3" asks for group 3 of the pass that X resolves to. With "X"
// alone, or a second part that is no number, -1 is passed in place of a group. A plain int is a
// group of the current pass, and no data means -1 there too.
bool HasPassQuest(const NoticeData& data) {
    const auto& pass = *Player().battlePassData;
    if (const auto* text = TextOf(data)) {
        const auto parts = Split(*text, '_');
        const auto group = parts.size() > 1 ? ToNumber<int>(parts[1]) : std::nullopt;
        return pass.HasQuestComplete(BattlePassData::ResolveKind(parts.empty() ? "" : parts[0]), group.value_or(-1));
    }
    const auto* group = std::get_if<int>(&data);
    return pass.HasQuestComplete(pass.CurrentKind(), group ? *group : -1);
}

// Takes 0, 1 or 2 for the daily, weekly or monthly package and -1 for any of the three. The number
// may also come as text: "1" asks for the weekly one, and text that is no number counts as 0. For
// other data, none included, std::get throws, and NoticeManager::CheckCondition turns that into a
// logged false.
bool HasAdPackage(const NoticeData& data) {
    const auto* number = std::get_if<int>(&data);
    const int which = number ? *number : ToNumber<int>(std::get<std::string>(data)).value_or(0);
    const auto& films = *Player().advertisementData;
    const bool isThere[] = {films.dailyAdPackageCount > 0, films.weeklyAdPackageReceivedFlag == 1,
                            films.monthlyAdPackageReceivedFlag == 1};
    if (which == -1) return std::ranges::find(isThere, true) != std::end(isThere);
    // The bounds are tested before the array is indexed, so 3 or -2 give false.
    return which >= 0 && which < 3 && isThere[which];
}

/// Of that card, or of any.
bool HasPaidCardReward(const NoticeData& data) {
    // A card counts only while it is active and not yet claimed today, so claiming every matching
    // card puts the dot out.
    const auto* type = std::get_if<int>(&data);
    return std::ranges::any_of(Player().paidCardDatas, [type](const PaidCardData& card) {
        return (!type || int(card.type) == *type) && card.HasActive() && !card.IsTodayClaimed();
    });
}

bool HasGachaBonus(const NoticeData& data) {
    // Asking is more than a read here: the ticket notices are refreshed on each check, before
    // either path below. HasGachaToken makes no such call itself.
    Player().gachaTicketNotices->Refresh();
    const auto& gacha = *Player().gachaServerData;
    const auto* ids = std::get_if<std::vector<std::string>>(&data);
    // The first two texts are an event id and a bonus quest, the same pair that the search below
    // takes from a pool's row. A shorter list, other data or none leads to the search through the
    // available pools.
    if (ids && ids->size() >= 2)
        return IsValid((*ids)[0]) && IsValid((*ids)[1]) && gacha.CheckBonusHaveGet((*ids)[0], (*ids)[1]);
    return std::ranges::any_of(Rows<wishing_pool_data>(), [&](const auto* pool) {
        return GachaTicketNotices::IsPoolAvailable(*pool) && IsValid(pool->pool_bonus_quest) &&
               gacha.CheckBonusHaveGet(pool->EVENT_id, pool->pool_bonus_quest);
    });
}

// Text narrows the question to one pool; anything else asks about all of them.
bool HasGachaToken(const NoticeData& data) {
    const auto* pool = TextOf(data);
    return pool ? Player().gachaTicketNotices->HasUnread(*pool) : Player().gachaTicketNotices->HasAnyUnread();
}

// ---- the player and what it owns

/// Marks that are stored for each player.
NoticeCondition StoredMark(const char* key) {
    // The mark is text and compared without regard to case, so "True" lights the dot as well as
    // "true". Other text, "1" for instance, does not.
    return [=](const NoticeData&) {
        return boost::iequals(PlayerSetting::GetData(Player().Guid(), key, "false"), "true");
    };
}

bool IsDailyClickOpen(const NoticeData&) {
    const auto& [time, days, rewards] = Player().dailyClickData;
    // The day comes from the stored time, not from the device's clock, and is taken in Taipei's
    // time zone. Days of the month start at 1 and the list at 0, so on the 5th days[4] is read.
    // Any entry but 1 lights the dot; a day past the end of the list does not.
    const auto day = size_t(DateTool::TimeStampToTaipeiDateTime(time).Split().day - 1);
    return day < days.size() && days[day] != 1;
}

/// Any new title, {"1"}, or one of a kind, {"2", kind}.
bool HasNewTitle(const NoticeData& data) {
    // With {"2", "3"} a title counts if its kind, written as text, is "3". A lone {"2"}, another
    // first entry, an empty list or other data gives false.
    const auto* wanted = std::get_if<std::vector<std::string>>(&data);
    if (!wanted || wanted->empty()) return false;
    const auto titles = NoticeTool::GetNoticeData("4", std::vector<int>());
    if ((*wanted)[0] == "1") return !titles.empty();
    return (*wanted)[0] == "2" && wanted->size() > 1 && std::ranges::any_of(titles, [&](int title) {
               return ToText(CharacterTitleSystem::GetTitleKind(title)) == (*wanted)[1];
           });
}

bool HasNewFashion(const NoticeData& data) {
    const auto& fashion = *Player().fashionBase;
    if (std::holds_alternative<std::monostate>(data)) return fashion.CheckNotice();
    if (const auto* part = std::get_if<int>(&data)) return fashion.CheckNotice(*part);
    if (const auto* item = TextOf(data)) return fashion.CheckNotice(*item);
    // The index is the position in the NoticeData variant, so a list of strings is reported as 3.
    Log::Error("[NoticeFashion] 不支援的紅點資料：{}", data.index());
    return false;
}

// A number and a text go to separate lookups. No data gives false here; the question about any pet
// is part of HasBookNotice.
bool HasPetNotes(const NoticeData& data) {
    if (const auto* number = std::get_if<int>(&data)) return Player().BookListData->HasPetNotesNotice(*number);
    const auto* pet = TextOf(data);
    return pet && Player().BookListData->HasPetNotesNotice(*pet);
}

bool HasBookNotice(const NoticeData&) {
    const auto& book = *Player().BookListData;
    return book.BeastdexNotice() || book.TreasuredexNotice() || book.MedeldexNotice() || book.HasAnyPetNotesNotice();
}

// Throws for data that is not a pet and for a null pet; the manager's CheckCondition catches both,
// logs them and answers false. A pet at abilityLevel 4 can still qualify, one at 5 cannot. A
// medicine that is not found counts as 0, so a need of 10 gives 0 >= 10 and no dot.
bool CanRaiseAbility(const NoticeData& data) {
    const auto& pet = std::get<std::shared_ptr<const Pet>>(data);
    if (!pet) throw std::invalid_argument("no pet");
    const auto* medicine = Player().petMedicines.Find(pet->data.AbilityItemId());
    return pet->abilityLevel <= 4 && (medicine ? medicine->amount : 0) >= pet->data.AbilityItemAmount();
}

const BagNoticeReadState& Bag() {
    return Player().packetData->noticeReadState;
}

// Unlike CanRaiseAbility, this takes a null item or other data as a plain false, so a cell without
// an item has no dot and logs nothing.
bool IsNewItem(const NoticeData& data) {
    const auto* item = std::get_if<std::shared_ptr<const ItemBase>>(&data);
    return item && *item && Bag().IsUnreadNoticeItem(**item);
}

// ---- the map and the hub

bool IsUnlocked(const char* systemId) {
    // A system without an unlock row counts as locked. This looks at story progress alone, whereas
    // the hub entries ask unlockData.
    const auto* row = Find<unlock>(systemId);
    return row && IsStoryBeyond(row->unlock_function_01);
}

NoticeCondition WorldBoss(const char* systemId, const char* episodeId) {
    return [=](const NoticeData&) {
        // Find gives null for an episode that the player has no entry for, so that test must stay
        // ahead of the access to timesLeft.
        const auto* episode = Player().episodes.Find(episodeId);
        return IsUnlocked(systemId) && Player().activityData->HasActivity(episodeId) && episode &&
               (*episode)->timesLeft > 0;
    };
}

NoticeCondition Facility(MiniMap::MiniMapType type) {
    return [=](const NoticeData&) { return Player().miniMap->HasRedDot(type); };
}

// One stage is enough, and stages without an entry in the player's episodes are skipped. Held
// entry items and remaining tries are added up: 0 items and 2 tries give 2 and light the dot. With
// 0 and 0 it takes an adCount of at least 1 or a latestClear of SG000000.
bool HasResourceStage(const NoticeData&) {
    if (!Player().unlockData->IsPlayIconUnlockAnimation("NC00015")) return false;
    return std::ranges::any_of(Table<EpisodeDataManager>().GetIds(int(EpisodeType::Resource)), [](const auto& id) {
        const auto* known = Player().episodes.Find(id);
        if (!known) return false;
        const auto& episode = **known;
        return episode.latestClear == "SG000000" ||
               Player().GetMaterialAmount(episode.ExpendItemId()) + episode.timesLeft > 0 || episode.adCount >= 1;
    });
}

/// An entry of the hub sums up what lies behind it, as far as that is open.
void AddHubEntry(NoticeManager& manager, NoticeId id, const std::map<NoticeId, const char*>& parts) {
    std::vector<NoticeId> notices;
    for (const auto& [notice, systemId] : parts) notices.push_back(notice);
    // The parts are copied into the lambda because the caller's map is a temporary that ends with
    // the call. The manager is held by reference, as it is the one that stores this lambda.
    manager.RegisterSum(id, notices, [&manager, parts](const NoticeData&) {
        // Parts are asked without data, so only conditions that can answer without it belong in a
        // hub entry. CanRaiseAbility, for one, would throw and count as false.
        return std::ranges::any_of(parts, [&](const auto& part) {
            return manager.CheckCondition(part.first) && Player().unlockData->IsUnlockSystem(part.second);
        });
    });
}

/// Nothing tells the client of completed kinds of quests, of friends or of the new year's quests.
bool NothingNew(const NoticeData&) {
    return false;
}

/// A condition that needs no data.
template <class Test>
NoticeCondition When(Test test) {
    // The test is copied into the condition, and the cast accepts any result that converts to
    // bool.
    return [test](const NoticeData&) { return bool(test()); };
}

}  // namespace

// Runs within the NoticeManager constructor, so it must work on the manager passed in and not
// fetch one through GetInstance. Conditions are only stored here; none is evaluated yet.
void RegisterNoticeConditions(NoticeManager& manager) {
    const auto add = [&](NoticeId id, NoticeCondition condition) {
        manager.RegisterCondition(id, std::move(condition));
    };
    // Keys "1" to "3" hold simple marks. Titles, under "4", are a list of ids and so need a
    // condition that reads the list.
    add(NoticeHasNewFrame, StoredMark("1"));
    add(NoticeHasNewPicture, StoredMark("2"));
    add(NoticeHasNewChatFrame, StoredMark("3"));
    add(NoticeHasNewTitle, HasNewTitle);
    // Registered although it is always false: for an id without a condition, Notify and
    // CheckCondition would log an error.
    add(NoticeHasCompleteQuest, NothingNew);
    add(NoticeFriendApply, NothingNew);
    add(NoticeNewMail, When([] { return Player().mailBoxData->UnreadMailCount > 0; }));
    add(NoticeDailyClick, IsDailyClickOpen);
    add(NoticeBattlePassReward, HasPassReward);
    add(NoticeBattlePassQuest, HasPassQuest);
    add(NoticeAdPackage, HasAdPackage);
    add(NoticeEightDayClick, HasNewbieQuest);
    add(NoticeEightDaysBonus, RewardInInfoOf(GameValues::eightDaysBonus, "eightDaysBonus"));
    add(NoticeOnlineBonus, RewardInInfoOf(GameValues::onlineBonus, "onlineBonus"));
    add(NoticeNewYearQuest, NothingNew);
    add(NoticeMiniMap, When([] { return Player().miniMap->ShowRedDot(); }));
    // Shows while none of the four account kinds is bound; binding any one of them clears it.
    add(NoticeGameSettingUI, When([] {
            const auto& login = CommonServices::LoginManager().loginData;
            return !login.isbindAmbrelle && !login.isbindGoogle && !login.isbindApple && !login.isbindSteam;
        }));
    add(NoticeBook, HasBookNotice);
    // Two reasons light this dot, so it can stay on after today's check-in if an accumulated item
    // is there.
    add(NoticeDaily,
        When([] { return Player().dailyData->CheckHasAccumulateItem() || !Player().dailyData->IsTodayDailyCheck(); }));
    add(NoticeFashion, HasNewFashion);
    add(NoticeQuestDaily, When(HasDailyQuest));
    add(NoticeQuestWeekly, When(HasWeeklyQuest));
    add(NoticeQuestAchievement, When([] { return HasClaimableInUiGroup(achievements); }));
    // The list and the lambda must name the same parts. The list makes this entry check again when
    // a part is notified, and the lambda gives the answer. A part missing from the list would
    // leave the entry's dot at its old state.
    manager.RegisterSum(NoticeQuestUi, {NoticeQuestDaily, NoticeQuestWeekly, NoticeQuestAchievement}, When([] {
                            return HasDailyQuest() || HasWeeklyQuest() || HasClaimableInUiGroup(achievements);
                        }));
    add(NoticeMall, When([] {
            return Player().unlockData->IsPlayIconUnlockAnimation("product_iap_shop") && Player().MallData->HasNotice();
        }));
    add(NoticeResourceMap, HasResourceStage);
    add(NoticeChargeTotal, QuestOfActivity(U_ACC_CONSUME, GameValues::totalChargeEventName));
    add(NoticeTopupTotal, QuestOfActivity(U_ACC_TOPUP, GameValues::totalTopupEventName));
    add(NoticePetMedicine, CanRaiseAbility);
    add(NoticeNewAction, When([] { return !Player().unplayedActions.IsEmpty(); }));
    add(NoticeFirstRecharge, FirstPaymentReward(GameValues::firstRechargeEventName));
    add(NoticeGachaBonus, HasGachaBonus);
    // The prophecy check is made for both values of its flag, and either one is enough.
    add(NoticeBeastMaster, When([] {
            const auto& master = *Player().beastMasterData;
            return master.CheckProphecyNotice(false) || master.CheckProphecyNotice(true) || master.CheckBlessNotice();
        }));
    add(NoticeRecharge690, FirstPaymentReward(GameValues::RechargeEvent690Name));
    add(NoticeRecharge1690, FirstPaymentReward(GameValues::RechargeEvent1690Name));
    add(NoticeMoonCardClaimable, HasPaidCardReward);
    add(NoticeBiweeklyActivityReward, HasBiweeklyReward);
    add(NoticeGachaToken, HasGachaToken);
    add(NoticeSevenDaySignin, FirstPaymentReward(GameValues::SevenDaySignin));
    add(NoticeZongziCoalition, HasZongziNotice);
    add(NoticeActivityTopupTotal, QuestOfActivity(U_ACC_RECHARGE, GameValues::activityTopupEventName));
    add(NoticeGuildDailyReward, When([] { return Player().guildRewardState == 1; }));
    // The bag's dot asks HasAnyUnreadNotice and its tab below asks HasUnreadPropNotice, so the two
    // can differ.
    add(NoticePropItemBag, When([] { return Bag().HasAnyUnreadNotice(); }));
    add(NoticeMatItemBag, When([] { return Bag().HasUnreadMatNotice(); }));
    add(NoticePropItemBagCell, IsNewItem);
    add(NoticePropItemBagTab, When([] { return Bag().HasUnreadPropNotice(); }));
    add(NoticeMatItemBagTab, When([] { return Bag().HasUnreadMatNotice(); }));
    // The story gate is tested here as well as in the hub entry below, because this notice can
    // also be asked for on its own.
    add(NoticeMiniMapShuraba, When([] {
            return IsUnlocked("NC00013") && Player().activityData->HasActivity(GameValues::ShurabaEventName) &&
                   Player().shurabaTimes > 0;
        }));
    add(NoticeMiniMapArena, When([] { return IsUnlocked("NC00014") && Player().arenaTimes > 0; }));
    add(NoticeMiniMapWorldBoss1, WorldBoss("NC00021", "EP02001"));
    add(NoticeMiniMapWorldBoss2, WorldBoss("NC00022", "EP02002"));
    add(NoticeNightmareStageActivity, HasNightmareNotice);
    add(NoticePetNotes, HasPetNotes);
    add(NoticeQixiFestival, HasQixiNotice);
    add(NoticeMeetingMagpieBridge, HasMagpieNotice);
    add(NoticeRemoveActivity, HasRemoveNotice);
    add(NoticeMoonFes, HasMoonFesNotice);
    add(NoticeEggSearchQuest, When([] { return HasClaimableInUiGroup(eggSearch); }));
    add(NoticeMiniMapIncubator, Facility(MiniMap::Incubator));
    add(NoticeMiniMapResonance, Facility(MiniMap::ResonanceInstitute));
    add(NoticeMiniMapFarm, Facility(MiniMap::Farm));
    // Each part is paired with the system that must be unlocked for it to count. No part stands in
    // both hub entries, and none should, since the manager follows one sum per part.
    AddHubEntry(manager, NoticeMainGameUILeftPageEntry,
                {{NoticeBeastMaster, "NC00001"},
                 {NoticeMiniMapIncubator, "NC00002"},
                 {NoticeMiniMapResonance, "NC00005"},
                 {NoticeMiniMapFarm, "NC00007"},
                 {NoticeEggSearchQuest, "NC00009"}});
    AddHubEntry(manager, NoticeMainGameUIRightPageEntry,
                {{NoticeResourceMap, "NC00015"}, {NoticeMiniMapArena, "NC00014"}, {NoticeMiniMapShuraba, "NC00013"}});
}

}  // namespace client

/*
 * Takes the server's messages about the hatchery, keeps the boxes up to date and raises the events
 * that screens listen to. SetServerData deals with whole boxes and unlocks first; the other
 * commands need a filled box and go through Change. A handler stores what a message says before it
 * raises events, so listeners find the new state. Training gains and the food gains that were
 * shown also go to TrainingStateStore, because a new record replaces the box without them.
 */
#include "game/eggs/mob_egg_factory_data.h"

#include <fmt/ranges.h>

#include "collection/book_list_data.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/eggs/training_state_store.h"
#include "game/pets/pet.h"

namespace client {

namespace {

// The values are the server's command numbers, counted up from 1, so the order must stay.
// RecvCmdName lists its names in the same order, and SetServerData uses the first and last entries
// as limits.
enum Command {
    AllBoxes = 1,
    OneBox,
    Unlocks,
    FeedResult,
    AllRounds,
    OneRound,
    FeedEvent,
    FeedEventReward,
    EventOption,
    TrainingAttributes,
    FeedAttributes,
    Summary,
    EnterFeedStage,
    FableBoost,
};

std::string_view RecvCmdName(int cmd) {
    static constexpr std::string_view names[] = {"未知",
                                                 "完整孵育資料",
                                                 "更新孵育資料",
                                                 "解鎖與否",
                                                 "餵食通知",
                                                 "完整培訓回合結果",
                                                 "更新培訓回合結果",
                                                 "餵食事件通知",
                                                 "餵食事件獎勵",
                                                 "通知大事件或驗證選項",
                                                 "更新培訓屬性數值",
                                                 "更新餵食屬性數值",
                                                 "通知培訓總結報告",
                                                 "通知進入餵食階段",
                                                 "通知寓言增益效果"};
    // Entry 0 is the name for unknown commands, so -1 and 15 both end there.
    return names[cmd >= AllBoxes && cmd <= FableBoost ? cmd : 0];
}

/// The server's number of an attribute as one from 1 to 6; 0 for none.
int FeedAttribute(int packetId) {
    // The server counts these six from 2 to 7, so 2 becomes 1 and 7 becomes 6. A 0 is a regular
    // way to say none and isn't logged.
    if (packetId >= 2 && packetId <= 7) return packetId - 1;
    if (packetId != 0) Log::Error("[MobEggFactoryData] 餵食屬性封包收到未知屬性編號 packetAttrId:{}", packetId);
    return 0;
}

/// An attribute and its change, or twice 0.
std::pair<int, int> FeedChange(const ArrayReader& row, size_t index) {
    // Both halves have to be filled. An attribute with a change of 0 gives twice 0, so the effect
    // doesn't name an attribute that stays as it is.
    const int attribute = FeedAttribute(row.Get<int>(index)), change = row.Get<int>(index + 1);
    return attribute && change ? std::pair(attribute, change) : std::pair(0, 0);
}

void AddTo(FightQuality& quality, int attribute, int value) {
    // Must leave before the index below, where 0 - 1 would fall outside the array.
    if (attribute == 0) return;
    std::array<int, 6> deltas{};
    // Attribute 3 with a value of 5 makes the deltas 0, 0, 5, 0, 0, 0.
    deltas[size_t(attribute - 1)] = value;
    AttributeValueProvider::ApplyDisplayAttributeDeltas(quality, deltas);
    quality.Hp = 0;  // this is no creature but what one gained
}

template <size_t size>
std::array<int, size> Numbers(const ArrayReader& row, size_t start) {
    std::array<int, size> numbers{};
    // Fields past the end of the row read as 0, so a short list fills just the front.
    for (size_t i = 0; i < size; ++i) numbers[i] = row.Get<int>(start + i, 0);
    return numbers;
}

// Only writes to the log; the callers raise the event afterwards in either case.
template <class... Arguments>
void TellIfNobodyWaits(int cmd, int boxIndex, const AwaitedAnswer<Arguments...>& answer) {
    if (!answer.IsAwaited())
        Log::Error("[MobEggFactoryData] cmd={}({}) for box {}, but no screen waits for it", cmd, RecvCmdName(cmd),
                   boxIndex);
}

/// For the log: what a box holds after a command has changed it.
void TellState(const HatchData& box) {
    // index() picks from these lists, so their order must follow the alternatives of Event and
    // Option.
    static constexpr std::string_view events[] = {"small event", "duel", "skill", "value", "medal"};
    static constexpr std::string_view options[] = {"duel", "skill", "value or medal"};
    const auto* last = box.RoundResults.empty() ? nullptr : &box.RoundResults.back();
    Log::Info(
        "[MobEggFactoryData] box {}: {}, event {}, rounds {}/{}, meals {}/{}, {} results, last {} {}, to decide: {}",
        box.BoxIndex, box.PetId, box.EventId, box.TrainingRound, box.MaxTrainingRound, box.FeedCount, box.MaxFeedCount,
        box.RoundResults.size(), last ? last->RoundIndex : 0, last ? events[last->Event.index()] : "none",
        box.trainingEventOption ? options[box.trainingEventOption->Option.index()] : "nothing");
}

}  // namespace

void MobEggFactoryData::SetServerData(int cmd, const boost::json::array& data) {
    Log::Info("<color=#FFB454>[幻獸培訓封包][接收] cmd={}({}) count={} data={}</color>", cmd, RecvCmdName(cmd),
              data.size(), boost::json::serialize(data));
    // Comes after the log line, so an unknown command still leaves a trace there.
    if (cmd < AllBoxes || cmd > FableBoost) return;
    const ArrayReader row(data);
    if (cmd == AllBoxes) return SetAll(data);
    if (cmd == OneBox) return SetOne(data);
    if (cmd == Unlocks) {
        // Filled aside and moved in at the end, so a field that can't be read leaves the old list
        // whole.
        std::vector<bool> open;
        for (size_t i = 0; i < row.Size(); ++i) open.push_back(row.Get<int>(i) != 0);
        unlocked = std::move(open);
        return unlocksChanged();
    }

    const int boxIndex = row.Get<int>(0);
    // This copy of the pointer keeps the box alive up to TellState, even if a listener causes the
    // entry in the map to be replaced.
    const auto box = GetHatchData(boxIndex);
    if (!box) return Log::Error("[MobEggFactoryData] cmd={} 找不到 HatchData, boxIndex:{}", cmd, boxIndex);
    Change(*box, cmd, row);
    TellState(*box);
}

// A case that returns has raised its own events; one that breaks goes on to boxChanged at the end.
void MobEggFactoryData::Change(HatchData& box, int cmd, const ArrayReader& row) {
    switch (cmd) {
        case FeedResult:
            return SetFeedResult(box, row);
        case AllRounds:
            return SetRounds(box, row);
        case OneRound:
            return AddRound(box, row);
        case FeedEvent:
            // The same event told twice is announced once.
            if (box.EventId == row.Get<int>(1)) return;
            box.EventId = row.Get<int>(1);
            return feedEventArrived(box.BoxIndex);
        case FeedEventReward:
            return SetFeedEventReward(box, row);
        case EventOption:
            box.trainingEventOption.emplace(row.Array(1).Json());
            return trainingOptionArrived(box.BoxIndex);
        case TrainingAttributes:
            // Asks for the first value just so that a row without any fails here. Numbers would
            // read it as 21 zeros and wipe out the gains.
            row.At(1);
            box.TrainingAttributes.SetValues(Numbers<21>(row, 1));
            TrainingStateStore::Persist(box);
            trainingAttributesChanged(box.BoxIndex);
            break;
        case FeedAttributes:
            row.At(1);
            box.PacketFeedAttributes.SetValues(Numbers<6>(row, 1));
            // Only the server's sum has changed, so the totals are built with it and
            // FeedAttributes stays as it was. HasMissedGains later looks for a difference between
            // the two.
            CompareWithExpected(cmd, box, AttributeValueProvider::BuildFeedPacketPrimaryAttributes(box));
            return feedAttributesChanged(box.BoxIndex);
        case Summary:
            return SetSummary(box, row);
        case EnterFeedStage:
            return feedStageEntered(box.BoxIndex);
        case FableBoost: {
            // Both are read before either is stored, so a bad second field leaves the box
            // unchanged. They replace the limits, whereas the extra meals of an event are added.
            const int rounds = row.Get<int>(1), feeds = row.Get<int>(2);
            box.MaxTrainingRound = rounds;
            box.MaxFeedCount = feeds;
            break;
        }
    }
    boxChanged(box.BoxIndex);
}

// A new record lacks the gains, so the box it replaces, if there is one, goes along to
// RestoreMissing. When the box is empty, its stored state is removed.
std::shared_ptr<HatchData> MobEggFactoryData::ReadBox(const boost::json::array& record, const HatchData* previous) {
    auto box = HatchData::Parse(record);
    if (box)
        TrainingStateStore::RestoreMissing(*box, previous);
    else
        TrainingStateStore::Remove(ArrayReader(record).Get<int>(0));
    return box;
}

void MobEggFactoryData::SetAll(const boost::json::array& data) {
    // Filled aside because GetHatchData must still find the previous boxes during the loop. Boxes
    // that the message doesn't name are gone after the move.
    std::map<int, std::shared_ptr<HatchData>> boxes;
    ForEachRow("[MobEggFactoryData]", data, [&](const ArrayReader& row) {
        const int boxIndex = row.Get<int>(0);
        if (auto box = ReadBox(row.Json(), GetHatchData(boxIndex).get())) boxes[boxIndex] = std::move(box);
    });
    HatchDataDic = std::move(boxes);
    boxesArrived();
}

void MobEggFactoryData::SetOne(const boost::json::array& record) {
    const int boxIndex = ArrayReader(record).Get<int>(0);
    // Held here because its entry in the map is replaced below, while its type is still needed
    // after that.
    const auto previous = GetHatchData(boxIndex);
    const auto box = ReadBox(record, previous.get());
    // Only an egg in a box that was empty counts as newest; another record of the same egg changes
    // nothing.
    if (box && !previous && box->Type == HatchData::Egg) newestEgg = boxIndex;
    if (box)
        HatchDataDic[boxIndex] = box;
    else
        HatchDataDic.erase(boxIndex);
    boxChanged(boxIndex);
    if (!box || box->Type != HatchData::Creature) return;
    // The event is raised for each record of a creature that comes this way, but a screen is
    // expected to wait only when the box held an egg before. So only then is a missing listener
    // logged.
    if (previous && previous->Type == HatchData::Egg) TellIfNobodyWaits(OneBox, boxIndex, hatched);
    hatched(*box, IsNewToBook(*box));
}

void MobEggFactoryData::SetFeedResult(HatchData& box, const ArrayReader& row) {
    constexpr size_t sumsSize = 10;
    FeedEffect effect;
    // A long row holds sums: the count at 1, six attributes at 2 to 7, then the success at 8 and
    // the value at 9. A short one holds two changes, as pairs at 2 and 4.
    if (row.Size() >= sumsSize) {
        effect.isSuperSuccess = row.Get<bool>(8);
        effect.trainingValue = row.Get<int>(9);
        box.FeedCount = row.Get<int>(1);
        box.PacketFeedAttributes.SetValues(Numbers<6>(row, 2));
        // These are sums over the meals so far, so they replace the old values instead of being
        // added. With both blocks equal, HasMissedGains sees no difference.
        box.FeedAttributes = box.PacketFeedAttributes;
        TrainingStateStore::Persist(box);
    } else {
        // Everything is read before the box changes, so a bad row leaves it untouched. A pair of 3
        // and 5 means attribute 2 and a change of 5.
        std::tie(effect.increased, effect.increase) = FeedChange(row, 2);
        std::tie(effect.decreased, effect.decrease) = FeedChange(row, 4);
        box.FeedCount = row.Get<int>(1);
        AddTo(box.FeedAttributes, effect.increased, effect.increase);
        AddTo(box.FeedAttributes, effect.decreased, effect.decrease);
        TrainingStateStore::Persist(box);
    }
    CompareWithExpected(FeedResult, box, AttributeValueProvider::BuildPrimaryAttributeTotals(box));
    // Must go before the events: a listener that feeds again at once registers a new expectation,
    // which would otherwise be erased here.
    pendingFeedDebugContexts.erase(box.BoxIndex);
    boxChanged(box.BoxIndex);
    fed(box.BoxIndex, effect);
}

void MobEggFactoryData::RegisterPendingFeedDebugContext(FeedPendingDebugContext context) {
    // Boxes count from 1, so anything lower names no box and isn't kept.
    if (context.BoxIndex < 1) return;
    Log::Info("[MobEggFactoryData] feeding box {} with {}, which should lead to {}~{}", context.BoxIndex,
              context.ItemId, context.ExpectedMinDisplayTotals, context.ExpectedMaxDisplayTotals);
    // One expectation is kept per box; a later meal replaces that of an earlier one.
    pendingFeedDebugContexts[context.BoxIndex] = std::move(context);
}

void MobEggFactoryData::CompareWithExpected(int cmd, const HatchData& box, const std::array<int, 6>& totals) {
    const auto found = pendingFeedDebugContexts.find(box.BoxIndex);
    if (found == pendingFeedDebugContexts.end()) return;
    const auto& expected = found->second;
    // The number of a box is used again for the next creature, so kind and generation have to
    // agree as well.
    if (expected.PetId != box.PetId || expected.Generation != box.Generation) {
        Log::Warning("[MobEggFactoryData] box {} holds another creature than the one that was fed", box.BoxIndex);
        pendingFeedDebugContexts.erase(found);
        return;
    }
    // The entry stays after this, so that FeedAttributes and FeedResult can both be compared with
    // it; SetFeedResult then removes it.
    Log::Info("[MobEggFactoryData] cmd={} box {} has {} after {}, expected {}~{}", cmd, box.BoxIndex, totals,
              expected.ItemId, expected.ExpectedMinDisplayTotals, expected.ExpectedMaxDisplayTotals);
}

void MobEggFactoryData::SetRounds(HatchData& box, const ArrayReader& row) {
    // A field that is no list leaves the fables of the box as they were.
    if (row.At(1).is_array()) box.Fables = row.Array(1).All<std::string>();
    std::vector<TrainingRoundResult> rounds;
    for (size_t i = 2; i < row.Size(); ++i) {
        // Field 2 is round 1. An empty field is passed over but still counts: if field 3 is empty,
        // field 4 is still round 3.
        const auto* record = row.At(i).if_array();
        if (!record || record->empty()) continue;
        // A round that can't be read is logged and left out, so it doesn't cost the others.
        try {
            rounds.emplace_back(int(i) - 1, *record);
        } catch (const std::exception& error) {
            Log::Error("[MobEggFactoryData] {}", error.what());
        }
    }
    box.RoundResults = std::move(rounds);
    TellIfNobodyWaits(AllRounds, box.BoxIndex, trainingStarted);
    trainingStarted(box.BoxIndex);
}

void MobEggFactoryData::AddRound(HatchData& box, const ArrayReader& row) {
    // Built before the box is touched, so a record that can't be read changes nothing.
    const TrainingRoundResult round(row.Get<int>(1), row.Array(2).Json());
    // The new skill takes over the slot of the one it replaces, and only the first match is
    // exchanged. If the pet doesn't have the replaced skill, its slots stay as they are.
    if (const auto* learned = round.As<SkillEventResult>(); learned && box.pet)
        for (auto& [slot, skill] : box.pet->skills)
            if (skill.data.Id() == learned->ReplacedSkillId) {
                skill = Skill(learned->SelectedSkillId);
                break;
            }
    box.TrainingRound = round.RoundIndex;
    box.RoundResults.push_back(round);
    Notify(NotifyKey::TrainingRoundResultUpdated);  // whoever hears it may still want to know what was offered
    // A battle result clears only an option that was itself about a battle; other results leave
    // the open option alone here.
    if (round.As<BattleCheckResult>() && box.trainingEventOption && box.trainingEventOption->As<BattleCheckOption>())
        box.trainingEventOption.reset();
    boxChanged(box.BoxIndex);
}

void MobEggFactoryData::SetFeedEventReward(HatchData& box, const ArrayReader& row) {
    // A row with nothing but the number of the box brings no reward and raises no event.
    if (row.Size() == 1) return;
    FeedEffect effect{.isEvent = true};
    // Two fields mean extra meals, more of them mean pairs of attribute and value.
    if (row.Size() == 2) {
        effect.extraFeeds = row.Get<int>(1);
        box.MaxFeedCount += effect.extraFeeds;
        boxChanged(box.BoxIndex);
        return fed(box.BoxIndex, effect);
    }
    // The number of the box and whole pairs make an odd size. Of 6 fields, the pairs at 1 and 3
    // are used and field 5 is left out.
    if (row.Size() % 2 == 0)
        Log::Error("[MobEggFactoryData] cmd=8 餵食事件屬性獎勵欄位需成對，raw:{}", boost::json::serialize(row.Json()));
    for (size_t i = 1; i + 1 < row.Size(); i += 2)
        if (const int attribute = FeedAttribute(row.Get<int>(i)))
            effect.rewards.push_back({attribute, row.Get<int>(i + 1)});
    for (const auto& reward : effect.rewards) AddTo(box.FeedAttributes, reward.AttrId, reward.AttrValue);
    if (!effect.rewards.empty()) TrainingStateStore::Persist(box);
    fed(box.BoxIndex, effect);
}

void MobEggFactoryData::SetSummary(HatchData& box, const ArrayReader& row) {
    // Filled aside, so a field that can't be read leaves the box with the summary it had.
    TrainingSummary summary;
    summary.PetGuid = row.Get<std::string>(1);
    summary.Power = row.Get<int>(2);
    summary.MedalId = row.Get<int>(3);
    summary.Exp = row.Get<int>(4);
    // The fields from 5 on may be missing or hold no list, and then the default stays. For Attr21
    // that is all 0, which ResultOf takes as no result.
    const auto listAt = [&](size_t index) { return index < row.Size() ? row.At(index).if_array() : nullptr; };
    if (const auto* fables = listAt(5)) summary.FableIds = ArrayReader(*fables).All<std::string>();
    if (const auto* skills = listAt(6)) summary.SkillIds = ArrayReader(*skills).All<std::string>();
    if (const auto* attributes = listAt(7)) summary.Attr21 = Numbers<21>(ArrayReader(*attributes), 0);
    // Only a list of exactly six is taken. Otherwise the gains stay unset, but the rest of the
    // summary still counts.
    if (const auto* gains = listAt(8); gains && gains->size() == 6)
        summary.SpiritBeastAttributeGains = Numbers<6>(ArrayReader(*gains), 0);
    else
        Log::Error("[MobEggFactoryData] cmd=12 靈獸六圍格式錯誤，預期6筆。boxIndex:{}", box.BoxIndex);
    box.trainingSummary = std::move(summary);
    TellIfNobodyWaits(Summary, box.BoxIndex, trainingFinished);
    // Listeners get a temporary copy made for display, so one that needs it after the call has to
    // copy it. The stored box keeps its own pet and gains.
    trainingFinished(BuildTrainingResultDisplayHatchData(box));
}

std::shared_ptr<HatchData> MobEggFactoryData::GetHatchData(int boxIndex) const {
    const auto box = HatchDataDic.find(boxIndex);
    return box == HatchDataDic.end() ? nullptr : box->second;
}

bool MobEggFactoryData::HasOpenBox(bool filled) const {
    // The list counts from 0 and boxes from 1, so unlocked[2] belongs to box 3. While the list is
    // empty, the answer is false for filled and empty boxes alike.
    for (size_t i = 0; i < unlocked.size(); ++i)
        if (unlocked[i] && HatchDataDic.contains(int(i) + 1) == filled) return true;
    return false;
}

bool MobEggFactoryData::IsNewToBook(const HatchData& box) {
    // A BookId of 0 means that no row was found, and such a creature is not announced as new.
    return box.BookId > 0 && Player().BookListData->IsNewBeast(box.BookId);
}

HatchData MobEggFactoryData::BuildTrainingResultDisplayHatchData(const HatchData& box) {
    // The copy still shares its pet with the box, so the pet has to be replaced below before
    // anything is set on it.
    HatchData shown = box;
    // Needs a summary in the box, which is why SetSummary stores it before calling this.
    const auto& summary = *box.trainingSummary;
    // A pet that the player already owns is shown as it is, and shared, so nothing below may
    // change it. Otherwise one is put together from the summary and the box.
    if (const auto* owned = Player().pets.Find(summary.PetGuid)) {
        shown.pet = *owned;
    } else {
        shown.pet = std::make_shared<Pet>(box.PetId, PetData::maxAbilityLevel);
        shown.pet->guid = summary.PetGuid;
        // The medal is held in one byte, where 256 would turn into 0 without the limit.
        shown.pet->medal = uint8_t(std::clamp(summary.MedalId, 0, 255));
        shown.pet->generation = box.Generation;
        shown.pet->fightQuality = AttributeValueProvider::BuildTrainingResultDisplayQuality(box);
        SkillSlots skills;
        // The place in the list decides the slot, so an invalid id leaves a gap. If no id is
        // valid, the skills of the box's pet are used, and if it has none, the new pet keeps those
        // it was made with.
        for (size_t i = 0; i < summary.SkillIds.size(); ++i)
            if (IsValid(summary.SkillIds[i])) skills.insert_or_assign(int(i) + 1, Skill(summary.SkillIds[i]));
        if (skills.empty() && box.pet) skills = box.pet->skills;
        if (!skills.empty()) shown.pet->skills = std::move(skills);
    }
    if (shown.pet->data.Check()) shown.PetId = shown.pet->data.Id();
    // The summary doesn't tell training from food, so the whole gain goes into TrainingAttributes.
    // FeedAttributes must then be emptied, or food would count twice: a gain of 20 is shown as 20
    // and 0.
    if (AttributeValueProvider::HasMissedGains(box)) {
        shown.TrainingAttributes.SetValues(AttributeValueProvider::ReadTrainingResultGains21(box));
        shown.FeedAttributes = {};
    }
    // Emptied in both cases, so that HasMissedGains finds no differing sum of the server when
    // asked about the copy.
    shown.PacketFeedAttributes = {};
    return shown;
}

}  // namespace client

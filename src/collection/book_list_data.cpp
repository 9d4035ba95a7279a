/*
 * Keeps what the server tells of the player's book: pets and treasures collected, medals, the
 * rewards taken for them and the notes on pets. CBookList takes the messages, replaces or merges
 * the sets, and then has the notices refreshed and the listeners told. The notice queries compare
 * these sets with each other and with the tables to find rewards that wait, and the two pet lists
 * use the same data to put such pets first. Collected pets are known by the sn of their row,
 * medals by their number within a pet.
 */
#include "collection/book_list_data.h"

#include <boost/json/parse.hpp>

#include "collection/fashion_base.h"
#include "core/int_tool.h"
#include "core/subscriptions.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/world_tables.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "game/pets/value_data_define.h"
#include "story/quests/quest_data.h"

namespace client {

namespace {

/// The numbers, from 1, whose flags are set.
std::set<int> FlagPositions(const std::string& text) {
    const auto flags = IntTool::ParsingStringFlag(text);
    std::set<int> positions;
    // Places in the text count from 0 but numbers from 1, so the flags "0101" give 2 and 4.
    for (size_t i = 0; i < flags.size(); ++i)
        if (flags[i] == '1') positions.insert(int(i) + 1);
    return positions;
}

/// An object of flags by pet; some servers send it as a text.
std::map<std::string, std::set<int>> MedalsByPet(const boost::json::value& json) {
    // Text that is no JSON, or JSON that is no object, throws here or below. The callers assign
    // only after this returns, so their old lists stay whole.
    const auto parsed = json.is_string() ? boost::json::parse(json.get_string()) : json;
    std::map<std::string, std::set<int>> medals;
    for (const auto& [petId, flags] : parsed.as_object()) {
        std::string text;  // flags like "800" may come as a number
        // Null passes as an empty text; another value that cannot be read as text ends the whole
        // message.
        if (!ReadValue(flags, text) && !flags.is_null()) throw BadElement("the medals of " + std::string(petId));
        medals[petId] = FlagPositions(text);
    }
    return medals;
}

bool IsQuestClaimable(QuestType type) {
    return Player().questData->IsQuestCompleteList({int(type)});
}

}  // namespace

// Each attribute text holds a code and a value with a comma between. One code may stand for
// several single ones, and each of these gets the same value: if 7 stood for 1 and 2, "7,30" would
// give (1, "30") and (2, "30"). A malformed text is logged and passed over, the others still
// count.
std::vector<std::pair<int, std::string>> BookAvatarData::Bonuses() const {
    std::vector<std::pair<int, std::string>> bonuses;
    for (const auto& text : {Effect->attr_1, Effect->attr_2, Effect->attr_3}) {
        if (!IsValid(text)) continue;
        const SplitReader parts(text, ',');
        const auto codes = ValueDataDefine::SingleCodes(parts.Number(0));
        if (parts.Size() < 2 || codes.empty()) {
            Log::Warning("attr 格式錯誤：{}", text);
            continue;
        }
        for (const int code : codes) bonuses.emplace_back(code, parts.Text(1));
    }
    return bonuses;
}

// The numbers of the commands start at 1 and follow the order of the enum. The list is stored
// before notices and listeners hear of it, since they may read it at once.
void BookListData::CBookList(int cmd, const boost::json::array& data) {
    enum { Beasts = 1, Treasures, AllMedals, OneMedals, AllRewards, OneRewards, NotesNotices, Notes };
    Log::Info("[圖鑑] cmd: {}, data: {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    // For messages about single pets. The set of a pet that is named is replaced as a whole, the
    // others stay: with A {1} and B {2}, a message of A {1, 3} leaves A {1, 3} and B {2}.
    const auto merge = [&](auto& medals) {
        const auto changed = MedalsByPet(row.At(0));
        if (changed.empty()) Log::Error("[BookListData] cmd={} JSON 格式錯誤，無法取得任何屬性", cmd);
        for (const auto& [petId, numbers] : changed) medals[petId] = numbers;
    };
    switch (cmd) {
        case Beasts:
            BeastdexList = FlagPositions(row.Get<std::string>(0, ""));
            // Set even when the list holds no pet.
            isBeastdexKnown = true;
            break;
        case Treasures:
            TreasuredexList = FlagPositions(row.Get<std::string>(0, ""));
            break;
        case AllMedals:
            MedeldexList = MedalsByPet(row.At(0));
            break;
        case OneMedals:
            merge(MedeldexList);
            break;
        case AllRewards:
            MedeldexRewardList = MedalsByPet(row.At(0));
            break;
        case OneRewards:
            merge(MedeldexRewardList);
            break;
        case NotesNotices:
            petNotesNoticeSnSet = FlagPositions(row.Get<std::string>(0, ""));
            RefreshNotices({NoticeId::NoticePetNotes});
            notesChanged();
            break;
        case Notes:
            // Takes the whole row, as its values lie side by side rather than in the first place.
            UpdatePetNotesData(data);
            break;
        default:
            // Leaves before the refresh below, so an unknown command tells nobody of a change.
            throw std::out_of_range(Format("CBookList has no command {0}", cmd));
    }
    RefreshNotices({NoticeId::NoticeBook});
    changed();
}

// The row holds the pet, three counts and then, from place 4, one flag for each reward. A flag
// that is absent counts as 0, a reward not yet claimed.
void BookListData::UpdatePetNotesData(const boost::json::array& data) {
    const ArrayReader row(data);
    std::string petId;
    PetNotesData notes;
    row.ReadInto(petId, notes.TrainCount, notes.MedalCount, notes.SkillCount);
    for (size_t i = 0; i < PetNotesData::RewardCount; ++i) notes.RewardClaimed[i] = row.Get<int>(4 + i, 0) == 1;
    // Only logged: the notes are kept under that id all the same.
    if (!GetBookPetByPetId(petId)) Log::Error("[BookListData] no pet {} in the book", petId);
    // Must come before the notifications, whose listeners would otherwise find the old notes.
    petNotesDataMap[petId] = notes;
    Notify(NotifyKey::RefreshPetNotesData, petId);
    RefreshNotices({NoticeId::NoticePetNotes});
    notesChanged();
}

// Adds to the ids already known and takes none away; the set swallows duplicates.
void BookListData::MergeFullMedalPetIds(const boost::json::array& data) {
    const ArrayReader row(data);
    for (size_t i = 0; i < row.Size(); ++i)
        if (const auto id = row.Get<std::string>(i); IsValid(id)) FullMedalPetIds.insert(id);
}

bool BookListData::HasMedal(const std::string& petId, int medal) const {
    return Extensions::GetValue(MedeldexList, petId).contains(medal);
}

int BookListData::GetMedalCount(const std::string& petId) const {
    return int(Extensions::GetValue(MedeldexList, petId).size());
}

int BookListData::GetMedalCount() const {
    int count = 0;
    for (const auto& [petId, medals] : MedeldexList) count += int(medals.size());
    return count;
}

// Depends on the quests for the pet book, not on BeastdexList.
bool BookListData::BeastdexNotice() const {
    return IsQuestClaimable(QuestType::U_PET_BOOK);
}

bool BookListData::TreasuredexNotice() const {
    return IsQuestClaimable(QuestType::U_GEM_BOOK);
}

bool BookListData::MedeldexNotice() const {
    return std::ranges::any_of(MedeldexList, [this](const auto& pet) { return HasUnclaimedMedalNotice(pet.first); });
}

bool BookListData::HasUnclaimedMedalNotice(const std::string& petId) const {
    return std::ranges::any_of(Extensions::GetValue(MedeldexList, petId),
                               [&](int medal) { return HasUnclaimedMedalNotice(petId, medal); });
}

// A medal waits when it is earned but not among the rewards taken: with medals {1, 2} and rewards
// {1}, only 2 gives a notice.
bool BookListData::HasUnclaimedMedalNotice(const std::string& petId, int medal) const {
    return HasMedal(petId, medal) && !Extensions::GetValue(MedeldexRewardList, petId).contains(medal);
}

// Goes through the rows one by one, comparing pt_ID; for a known sn, Find is the direct way. Null
// when the book has no such pet.
const book_pet* BookListData::GetBookPetByPetId(const std::string& petId) {
    const auto& rows = Rows<book_pet>();
    const auto row = std::ranges::find(rows, petId, &book_pet::pt_ID);
    return row == rows.end() ? nullptr : *row;
}

// Null while no details of the pet are stored, which HasPetNotesNotice takes as the sign to use
// the server's list of numbers instead.
const PetNotesData* BookListData::GetPetNotesData(const std::string& petId) const {
    const auto notes = petNotesDataMap.find(petId);
    return notes == petNotesDataMap.end() ? nullptr : &notes->second;
}

const std::vector<const book_pet_quest*>& BookListData::GetPetQuestList(const book_pet& row) {
    static const std::vector<const book_pet_quest*> none;
    const auto& groups = Table<book_pet_quest_dataMgr>().PetQuestGroup;
    const auto group = groups.find(row.sn);
    return group == groups.end() ? none : group->second;
}

// The first quest of that type counts, should a group hold several.
const book_pet_quest* BookListData::NotesQuestOf(const std::vector<const book_pet_quest*>& quests, NotesQuest type) {
    const auto found = std::ranges::find(quests, int(type), &book_pet_quest::type);
    return found == quests.end() ? nullptr : *found;
}

std::vector<int> BookListData::ParsePetNotesIntList(const std::string& text) {
    return text.empty() ? std::vector<int>() : IntTool::ParsingToIntArr(text);
}

// Counts each threshold reached, over training, medals and skills together. With training
// thresholds 10, 20 and 30 and a count of 20, two are done; a medal threshold of 1 with one medal
// makes it three. A type without a quest adds nothing.
int BookListData::CalculateCompletedPetNotesCount(const std::vector<const book_pet_quest*>& quests,
                                                  const PetNotesData& notes) {
    int count = 0;
    for (const auto& [type, reached] :
         {std::pair(Training, notes.TrainCount), {Medals, notes.MedalCount}, {Skills, notes.SkillCount}})
        if (const auto* quest = NotesQuestOf(quests, type))
            count += int(std::ranges::count_if(ParsePetNotesIntList(quest->type_detail),
                                               [reached = reached](int threshold) { return threshold <= reached; }));
    return count;
}

// The thresholds of the Rewards quest are numbers of completed steps, not of training or medals.
// With thresholds 3 and 6 and four steps done, the first reward can be claimed; once it is,
// nothing waits until the sixth step.
bool BookListData::HasClaimablePetNotesReward(const book_pet& row) const {
    const auto& quests = GetPetQuestList(row);
    const auto* rewards = NotesQuestOf(quests, Rewards);
    const auto* notes = GetPetNotesData(row.pt_ID);
    if (!rewards || !notes) return false;
    const int done = CalculateCompletedPetNotesCount(quests, *notes);
    const auto thresholds = ParsePetNotesIntList(rewards->type_detail);
    // The table may name more or fewer thresholds than there are flags, so the shorter of the two
    // sets the end.
    for (size_t i = 0; i < std::min(thresholds.size(), PetNotesData::RewardCount); ++i)
        if (!notes->RewardClaimed[i] && done >= thresholds[i]) return true;
    return false;
}

// Stored details outweigh the server's list, so the notice goes out when the last reachable reward
// is claimed, even if the number is still in the set.
bool BookListData::HasPetNotesNotice(int sn) const {
    const auto* row = Find<book_pet>(sn);
    return row && GetPetNotesData(row->pt_ID) ? HasClaimablePetNotesReward(*row) : petNotesNoticeSnSet.contains(sn);
}

bool BookListData::HasPetNotesNotice(const std::string& petId) const {
    const auto* row = GetBookPetByPetId(petId);
    return row && HasPetNotesNotice(row->sn);
}

bool BookListData::HasAnyPetNotesNotice() const {
    return std::ranges::any_of(
        Rows<book_pet>(), [this](int sn) { return HasPetNotesNotice(sn); }, &book_pet::sn);
}

// Without a filter all pets of the book are listed, collected or not. With one, a pet must be
// collected, or be the one in preview, and also fit.
std::vector<const book_pet*> BookListData::GetBookPetSortList(const PetFilter& filter, const std::string& preview) {
    auto rows = Rows<book_pet>();
    if (!filter.IsAll())
        std::erase_if(rows, [&](const book_pet* row) {
            return (!BeastdexList.contains(row->sn) && row->pt_ID != preview) || !filter.Fits(GetPet(row->pt_ID)->data);
        });
    // False sorts before true, so pets with a notice lead and sn decides within each group: of 1,
    // 2 and 3 with a notice on 3, the order is 3, 1, 2.
    std::ranges::stable_sort(rows, {},
                             [this](const book_pet* row) { return std::pair(!HasPetNotesNotice(row->sn), row->sn); });
    return rows;
}

// Unlike with pets, a filter here does not ask whether the treasure is collected.
std::vector<const book_treasure*> BookListData::GetBookTreasureSortList(const TreasureFilter& filter) {
    auto rows = Rows<book_treasure>();
    if (!filter.IsAll())
        std::erase_if(rows, [&](const book_treasure* row) { return !filter.Fits(*GetTreasureData(row->pt_ID)); });
    std::ranges::stable_sort(rows, {}, &book_treasure::sn);
    return rows;
}

// Lists only collected pets, even without a filter.
std::vector<const book_pet*> BookListData::GetBookPetMedalSortList(bool sortDescending, const PetFilter& filter) {
    auto rows = Rows<book_pet>([&](const book_pet& row) {
        return BeastdexList.contains(row.sn) && (filter.IsAll() || filter.Fits(GetPet(row.pt_ID)->data));
    });
    // Rewards that wait come first, either way.
    std::ranges::stable_sort(rows, {}, [&](const book_pet* row) {
        // The counts decide: 3 medals with 2 rewards taken gives false and comes before 5 with 5.
        // Negating the number of medals turns that order round while sn still rises. A pet without
        // medals has 0 and 0 and stands among those with nothing to claim.
        const int earned = int(Extensions::GetValue(MedeldexList, row->pt_ID).size());
        const int claimed = int(Extensions::GetValue(MedeldexRewardList, row->pt_ID).size());
        return std::tuple(claimed >= earned, sortDescending ? -earned : earned, row->sn);
    });
    return rows;
}

// Takes the pieces for the character's gender and notes which of them the player owns.
std::vector<BookAvatarData> BookListData::GetBookFashionSortList(bool sortDescending) {
    const auto& state = Player();
    const bool isMale = state.character->gender == int(GenderType::Male);
    std::vector<BookAvatarData> sets;
    for (const auto* row : Rows<avatar_effect>()) {
        BookAvatarData set;
        set.Effect = row;
        for (const auto& id : Split(isMale ? row->avatar_id_male : row->avatar_id_female, ',')) {
            if (id.empty()) continue;
            set.AllGuids.push_back(id);
            if (state.fashionBase->IsOwned(id)) set.AcquiredGuids.push_back(id);
        }
        sets.push_back(std::move(set));
    }
    // Sorts by the number of pieces owned, not by the share: descending, 3 of 5 comes before 2 of
    // 2. Equal numbers follow the id of the effect.
    std::ranges::stable_sort(sets, {}, [&](const BookAvatarData& set) {
        const int acquired = int(set.AcquiredGuids.size());
        return std::pair(sortDescending ? -acquired : acquired, set.Effect->id);
    });
    return sets;
}

// Makes each pet once, at the highest ability level, and hands the same object to whoever asks
// again, so a change to it would show everywhere.
std::shared_ptr<Pet> BookListData::GetPet(const std::string& petId) {
    auto& pet = petCache[petId];
    if (!pet) pet = std::make_shared<Pet>(petId, PetData::maxAbilityLevel);
    return pet;
}

std::shared_ptr<const TreasureData> BookListData::GetTreasureData(const std::string& treasureId) {
    // A reference to the slot in the cache, so that the assignment below fills it for later calls.
    auto& treasure = treasureCache[treasureId];
    if (!treasure) treasure = std::make_shared<const TreasureData>(treasureId);
    return treasure;
}

}  // namespace client

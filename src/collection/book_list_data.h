#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "data/tables/rows/avatar_effect.h"
#include "data/tables/rows/book_pet.h"
#include "data/tables/rows/book_pet_quest.h"
#include "data/tables/rows/book_treasure.h"
#include "engine/base/event.h"
#include "game/pets/list_filters.h"

namespace client {

using namespace engine;

/// How far the research on a kind of pet is.
struct PetNotesData {
    static constexpr size_t RewardCount = 5;

    int TrainCount = 0, MedalCount = 0, SkillCount = 0;
    std::array<bool, RewardCount> RewardClaimed{};
};

/// A set of fashion, and what the player has of it.
struct BookAvatarData {
    const avatar_effect* Effect = nullptr;
    std::vector<std::string> AllGuids, AcquiredGuids;

    bool IsComplete() const { return !AllGuids.empty() && AcquiredGuids.size() == AllGuids.size(); }
    /// What the whole set gives, as the table writes it, for each attribute by its code.
    std::vector<std::pair<int, std::string>> Bonuses() const;
};

/// The player's collection book. Pets and treasures are registered by their numbers in it, medals by the pet's kind.
class BookListData {
 public:
    static inline Event<> changed;
    static inline Event<> notesChanged;  ///< the research on pets, by which their list is sorted

    void CBookList(int cmd, const boost::json::array& data);
    /// Kinds of pets whose medals are complete.
    void MergeFullMedalPetIds(const boost::json::array& data);

    std::set<int> BeastdexList, TreasuredexList;
    std::map<std::string, std::set<int>> MedeldexList, MedeldexRewardList;  ///< earned medals, and rewards taken
    std::set<std::string> FullMedalPetIds;

    bool IsNewBeast(int sn) const { return isBeastdexKnown && !BeastdexList.contains(sn); }
    bool HasMedal(const std::string& petId, int medal) const;
    int GetMedalCount() const;
    int GetMedalCount(const std::string& petId) const;

    // What waits to be taken.
    bool BeastdexNotice() const;
    bool TreasuredexNotice() const;
    bool MedeldexNotice() const;
    bool HasUnclaimedMedalNotice(const std::string& petId) const;
    bool HasUnclaimedMedalNotice(const std::string& petId, int medal) const;
    bool HasPetNotesNotice(int sn) const;
    bool HasPetNotesNotice(const std::string& petId) const;
    bool HasAnyPetNotesNotice() const;

    /// Its page in the book; null for a kind that has none.
    static const book_pet* GetBookPetByPetId(const std::string& petId);
    /// Null before the server told.
    const PetNotesData* GetPetNotesData(const std::string& petId) const;
    static const std::vector<const book_pet_quest*>& GetPetQuestList(const book_pet& row);
    /// Three count what was done, the fourth has the rewards for all of it.
    enum NotesQuest { Training = 1, Medals = 2, Skills = 3, Rewards = 99 };
    /// Null when there is none of that kind.
    static const book_pet_quest* NotesQuestOf(const std::vector<const book_pet_quest*>& quests, NotesQuest type);
    static std::vector<int> ParsePetNotesIntList(const std::string& text);
    static int CalculateCompletedPetNotesCount(const std::vector<const book_pet_quest*>& quests,
                                               const PetNotesData& notes);

    // The pages' lists.
    /// `preview` stays in although it is not registered.
    std::vector<const book_pet*> GetBookPetSortList(const PetFilter& filter, const std::string& preview = {});
    std::vector<const book_treasure*> GetBookTreasureSortList(const TreasureFilter& filter);
    std::vector<const book_pet*> GetBookPetMedalSortList(bool sortDescending, const PetFilter& filter);
    static std::vector<BookAvatarData> GetBookFashionSortList(bool sortDescending);

    // For display, made once.
    std::shared_ptr<Pet> GetPet(const std::string& petId);
    std::shared_ptr<const TreasureData> GetTreasureData(const std::string& treasureId);

 private:
    bool HasClaimablePetNotesReward(const book_pet& row) const;
    void UpdatePetNotesData(const boost::json::array& data);

    bool isBeastdexKnown = false;
    std::set<int> petNotesNoticeSnSet;  // for kinds whose notes have not come yet
    std::map<std::string, PetNotesData> petNotesDataMap;
    std::map<std::string, std::shared_ptr<Pet>> petCache;
    std::map<std::string, std::shared_ptr<const TreasureData>> treasureCache;
};

}  // namespace client

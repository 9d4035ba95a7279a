/*
 * Builds the content of a box from one record of the server and answers questions about it. The
 * length of the record decides the kind: with fewer than 34 fields it is an egg, otherwise a
 * creature with pet, skills, base attributes and book number. Gains from training and food are not
 * read here; MobEggFactoryData passes the box on to TrainingStateStore for them.
 */
#include "game/eggs/hatch_data.h"

#include "data/state/data_center.h"
#include "data/tables/rows/book_pet.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/pets/pet.h"

namespace client {

namespace {

int BookIdOf(const std::string& petId) {
    for (const auto* row : Rows<book_pet>())
        if (row->pt_ID == petId) return row->sn;
    // The creature is still usable without a row: IsNewToBook takes 0 as not new.
    Log::Warning("[HatchData] 找不到對應 book_pet，petId={}", petId);
    return 0;
}

}  // namespace

std::shared_ptr<HatchData> HatchData::Parse(const boost::json::array& record) {
    constexpr size_t creatureSize = 34, firstSkill = 9, skillCount = 4, firstAttribute = 13;
    const ArrayReader row(record);
    if (row.Size() < 2 || IsInvalid(row.Get<std::string>(1))) return nullptr;

    auto box = std::make_shared<HatchData>();
    row.ReadInto(box->BoxIndex, box->PetId);
    if (row.Size() < creatureSize) {
        box->Source = row.Get<int>(2, 0);
        box->Generation = row.Get<int>(3, 0);
        return box;
    }

    size_t next = 2;
    // Fields 2 to 8 are read in the order of this list, so an entry added or moved shifts those
    // after it.
    for (int* value : {&box->TrainingRound, &box->MaxTrainingRound, &box->FeedCount, &box->MaxFeedCount, &box->EventId,
                       &box->Generation, &box->InitialPower})
        *value = row.Get<int>(next++);
    box->Type = Creature;
    box->pet = std::make_shared<Pet>(box->PetId, 1);
    // The record alone decides the skills, so any that the new pet starts with must go first.
    box->pet->skills.clear();
    // Slots count from 1 and an invalid id leaves a gap: ids in fields 9 and 11 alone fill slots 1
    // and 3.
    for (size_t i = 0; i < skillCount; ++i)
        if (const auto id = row.Get<std::string>(firstSkill + i); IsValid(id))
            box->pet->skills.insert_or_assign(int(i) + 1, Skill(id));
    std::array<int, 21> attributes;
    // Takes fields 13 to 33, which is why a creature's record needs 34.
    for (size_t i = 0; i < attributes.size(); ++i) attributes[i] = row.Get<int>(firstAttribute + i);
    box->BaseAttributes.SetValues(attributes);
    box->BookId = BookIdOf(box->PetId);
    return box;
}

bool HatchData::ShouldSkipFeedUi() const {
    return GetRemainingFeedCount() == 0 ||
           std::ranges::none_of(Player().petPotions, [](const auto& potion) { return potion.second.amount > 0; });
}

bool HatchData::IsSameTrainingEgg(const HatchData& other) const {
    return BoxIndex == other.BoxIndex && Generation == other.Generation && PetId == other.PetId;
}

}  // namespace client

#include "game/eggs/hatch_data.h"

#include "data/state/data_center.h"
#include "data/tables/game_data_manager.h"
#include "data/tables/rows/pet_intimacy.h"
#include "data/tables/world_tables.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "game/pets/pet.h"

namespace client {

namespace {

int BookIdOf(const std::string& petId) {
    for (const auto& [sn, row] : Tables().Book_Pet_DataMgr->DataSet())
        if (row.pt_ID == petId) return sn;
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
    for (int* value : {&box->TrainingRound, &box->MaxTrainingRound, &box->FeedCount, &box->MaxFeedCount, &box->EventId,
                       &box->Generation, &box->InitialPower})
        *value = row.Get<int>(next++);
    box->Type = Creature;
    box->pet = std::make_shared<Pet>(box->PetId, 1);
    box->pet->skills.clear();
    for (size_t i = 0; i < skillCount; ++i)
        if (const auto id = row.Get<std::string>(firstSkill + i); IsValid(id))
            box->pet->skills.insert_or_assign(int(i) + 1, Skill(id));
    std::array<int, 21> attributes;
    for (size_t i = 0; i < attributes.size(); ++i) attributes[i] = row.Get<int>(firstAttribute + i);
    box->BaseAttributes.SetValues(attributes);
    box->BookId = BookIdOf(box->PetId);
    return box;
}

bool HatchData::ShouldSkipFeedUi() const {
    return GetRemainingFeedCount() == 0 || CommonServices::DataCenter().petPotions.IsEmpty();
}

bool HatchData::IsSameTrainingEgg(const HatchData& other) const {
    return BoxIndex == other.BoxIndex && Generation == other.Generation && PetId == other.PetId;
}

namespace AttributeValueProvider {

namespace {

FightQuality Healthy(FightQuality quality, std::span<const int> deltas = {}) {
    ApplyDisplayAttributeDeltas(quality, deltas);
    return quality;
}

}  // namespace

Six ExtractDisplayAttributes(const FightQuality& quality) {
    return {quality.MaxHp,       quality.PhysicalAttack, quality.PhysicalDefense,
            quality.MagicAttack, quality.MagicDefense,   quality.Speed};
}

void ApplyDisplayAttributeDeltas(FightQuality& quality, std::span<const int> deltas) {
    auto values = ExtractDisplayAttributes(quality);
    for (size_t i = 0; i < std::min(values.size(), deltas.size()); ++i) values[i] += deltas[i];
    quality.SetValues(values);
    quality.Hp = quality.MaxHp;
}

bool HasAnyFightQualityValue(const FightQuality& quality) {
    return quality.Hp || std::ranges::any_of(quality.ToAttr21(), [](int value) { return value != 0; });
}

Six GetResonanceAttributes(const Pet& pet, const pet_intimacy* intimacy) {
    auto values = ExtractDisplayAttributes(pet.fightQuality);
    if (!intimacy) return values;
    const Six bonuses = {intimacy->add_hp,   intimacy->add_atk,  intimacy->add_def,
                         intimacy->add_matk, intimacy->add_mdef, intimacy->add_spd};
    for (size_t i = 0; i < values.size(); ++i) values[i] = std::max(0, values[i] - bonuses[i]);
    return values;
}

FightQuality BuildTotalQuality(const HatchData& box, std::span<const int> deltas) {
    return Healthy(box.BaseAttributes + box.TrainingAttributes + box.FeedAttributes, deltas);
}

FightQuality BuildFeedPacketTotalQuality(const HatchData& box, std::span<const int> deltas) {
    return Healthy(box.BaseAttributes + box.TrainingAttributes + box.PacketFeedAttributes, deltas);
}

FightQuality BuildFeedPreviewBaseQuality(const HatchData& box) {
    return Healthy(box.BaseAttributes + box.TrainingAttributes);
}

int CalculateFeedDisplayDelta(const HatchData& box, size_t attribute, int rawGain) {
    const auto base = ExtractDisplayAttributes(BuildFeedPreviewBaseQuality(box));
    return attribute < base.size() ? CalculateFeedDisplayDeltaFromBaseValue(base[attribute], rawGain) : 0;
}

int CalculateFeedDisplayDeltaFromBaseValue(int baseValue, int rawGain) {
    return int(float(rawGain) * 0.001f * float(baseValue));
}

std::array<int, 21> ReadTrainingResultGains21(const HatchData& box) {
    const auto added = box.TrainingAttributes + box.FeedAttributes;
    // What the client has not seen happen follows from the result, if that tells the attributes.
    auto gains = box.trainingSummary ? box.trainingSummary->Attr21 : std::array<int, 21>{};
    if (HasAnyFightQualityValue(added) || gains == std::array<int, 21>{}) return added.ToAttr21();
    const auto base = box.BaseAttributes.ToAttr21();
    for (size_t i = 0; i < gains.size(); ++i) gains[i] -= base[i];
    return gains;
}

FightQuality BuildTrainingResultDisplayQuality(const HatchData& box) {
    FightQuality gains;
    gains.SetValues(ReadTrainingResultGains21(box));
    return Healthy(box.BaseAttributes + gains);
}

}  // namespace AttributeValueProvider

}  // namespace client

/*
 * Writes a creature's food and training values to the device's local records as JSON, and puts
 * them back when a new record of its box comes without them. RestoreMissing is the main path: it
 * tries the previous record in memory first, then the stored state through Load, and writes the
 * merged result back with Persist. Remove is the common way out for boxes without a creature, for
 * values that are all zero and for stored states that cannot be used.
 */
#include "game/eggs/training_state_store.h"

#include <span>

#include "core/settings/local_record.h"
#include "data/state/data_center.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "game/eggs/attribute_value_provider.h"

namespace client::TrainingStateStore {

namespace {

struct PersistedRuntimeTrainingState {
    int BoxIndex = 0, Generation = 0;
    std::string PetId;
    std::vector<int> FeedAttributes, TrainingAttributes;
    RECORD(PersistedRuntimeTrainingState, BoxIndex, Generation, PetId, FeedAttributes, TrainingAttributes)
};

// The first is the present one; what older versions stored is only cleared away.
constexpr const char* prefixes[] = {"MobEggFactoryData.RuntimeTrainingState.v3",
                                    "MobEggFactoryData.RuntimeTrainingState.v2",
                                    "MobEggFactoryData.RuntimeTrainingState"};

/// Empty without a player or a box.
std::string KeyOf(int boxIndex, const char* prefix = prefixes[0]) {
    const auto& guid = Player().Guid();
    // For box 2 of a player whose guid is g the key ends in ".v3.g.2" with the present prefix.
    // Callers take an empty key to mean that there is nowhere to store.
    return boxIndex > 0 && !guid.empty() ? Format("{0}.{1}.{2}", prefix, guid, boxIndex) : std::string();
}

void Clear(int boxIndex, const char* prefix) {
    const auto key = KeyOf(boxIndex, prefix);
    if (key.empty() || !LocalRecord::Contains(key)) return;
    LocalRecord::Remove(key);
    Log::Info("[MobEggFactoryData][恢復追蹤] box {}: what was stored is cleared", boxIndex);
}

void Tell(const HatchData& box, std::string_view what) {
    Log::Info("[MobEggFactoryData][恢復追蹤] box {}, {} of generation {}: {}", box.BoxIndex, box.PetId, box.Generation,
              what);
}

std::optional<PersistedRuntimeTrainingState> Load(const HatchData& box) {
    const auto key = KeyOf(box.BoxIndex);
    // Even without a present entry Remove is called, because the box may still have entries under
    // the older prefixes.
    if (key.empty() || !LocalRecord::Contains(key))
        return Tell(box, "nothing stored"), Remove(box.BoxIndex), std::nullopt;
    PersistedRuntimeTrainingState state;
    boost::json::error_code broken;
    const auto json = boost::json::parse(LocalRecord::Load<std::string>(key), broken);
    const bool isRead = !broken && ReadValue(json, state);
    // All three must agree, or the values of an earlier occupant of the box would be given to the
    // present one.
    if (isRead && state.BoxIndex == box.BoxIndex && state.Generation == box.Generation && state.PetId == box.PetId)
        return state;
    Tell(box, isRead ? "what is stored belongs to another creature" : "what is stored cannot be read");
    Remove(box.BoxIndex);
    return std::nullopt;
}

bool Restore(FightQuality& current, const FightQuality& from) {
    using AttributeValueProvider::HasAnyFightQualityValue;
    // Only fills a gap: values that are already there win, and a source without values counts as
    // nothing restored.
    if (HasAnyFightQualityValue(current) || !HasAnyFightQualityValue(from)) return false;
    current = from;
    return true;
}

FightQuality QualityOf(const std::vector<int>& values) {
    FightQuality quality;
    quality.SetValues(values);
    return quality;
}

}  // namespace

void Persist(const HatchData& box) {
    const auto key = KeyOf(box.BoxIndex);
    if (box.Type != HatchData::Creature || key.empty()) return;
    const auto feed = AttributeValueProvider::ExtractDisplayAttributes(box.FeedAttributes);
    const auto training = box.TrainingAttributes.ToAttr21();
    const auto isZero = [](int value) { return value == 0; };
    // With nothing but zeros there is nothing to keep, and an entry left from before must not come
    // back at the next RestoreMissing.
    if (std::ranges::all_of(feed, isZero) && std::ranges::all_of(training, isZero)) return Remove(box.BoxIndex);
    for (const auto* older : std::span(prefixes).subspan(1)) Clear(box.BoxIndex, older);
    const PersistedRuntimeTrainingState state{
        box.BoxIndex, box.Generation, box.PetId, {feed.begin(), feed.end()}, {training.begin(), training.end()}};
    LocalRecord::Save(key, boost::json::serialize(ToJson(state)));
    Tell(box, "stored");
}

void Remove(int boxIndex) {
    for (const auto* prefix : prefixes) Clear(boxIndex, prefix);
}

void RestoreMissing(HatchData& current, const HatchData* previous) {
    if (current.Type != HatchData::Creature) return Remove(current.BoxIndex);
    const bool isSame = previous && current.IsSameTrainingEgg(*previous);
    bool feed = isSame && Restore(current.FeedAttributes, previous->FeedAttributes);
    bool training = isSame && Restore(current.TrainingAttributes, previous->TrainingAttributes);
    // The device is asked as soon as one of the two was not restored from memory, also when it had
    // values all along; Restore then leaves those alone.
    if (!feed || !training)
        if (const auto stored = Load(current)) {
            feed |= Restore(current.FeedAttributes, QualityOf(stored->FeedAttributes));
            training |= Restore(current.TrainingAttributes, QualityOf(stored->TrainingAttributes));
        }
    if (!feed && !training) return;
    Tell(current, feed && training ? "all restored" : feed ? "food restored" : "training restored");
    // Stored again so that the device also gets what came from the previous record.
    Persist(current);
}

}  // namespace client::TrainingStateStore

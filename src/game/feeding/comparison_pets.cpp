/*
 * Finds the pet that a trained one is compared with, and keeps the player's pick in a local record
 * for each account and kind. Resolving filters his pets by the candidate test, looks for the
 * recorded guid among what is left, and falls back to a ranking when it isn't there.
 */
#include "game/feeding/comparison_pets.h"

#include <algorithm>
#include <tuple>

#include "core/settings/local_record.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "game/pets/pet.h"

namespace client {

namespace {

/// Empty without an account.
std::string BuildComparisonPetRecordKey(const Pet& pet) {
    const auto& account = PlayerSetting::Login::account;
    return account.empty() ? "" : Format("EggTrainingResult.ComparisonPet.v1.{0}.{1}", account, pet.data.Id());
}

}  // namespace

bool IsComparisonCandidate(const Pet& candidate, const Pet& result) {
    return candidate.data.Check() && candidate.data.Id() == result.data.Id() && candidate.guid != result.guid;
}

std::shared_ptr<Pet> ResolveDefaultComparisonPet(const Pet& result) {
    auto candidates = Player().pets.Values();
    std::erase_if(candidates, [&](const auto& pet) { return !IsComparisonCandidate(*pet, result); });
    if (candidates.empty()) return nullptr;

    const auto key = BuildComparisonPetRecordKey(result);
    const auto recorded = key.empty() ? "" : LocalRecord::Load<std::string>(key);
    const auto known = std::ranges::find(candidates, recorded, &Pet::guid);
    if (known != candidates.end()) return *known;

    // The smallest tuple wins. False sorts before true and power is negated, so a marked pet of
    // power 10 beats an unmarked one of 900; equal ones are settled by guid.
    return *std::ranges::min_element(
        candidates, {}, [](const auto& pet) { return std::tuple(pet->tag == 0, -int64_t(pet->Power()), pet->guid); });
}

void SaveRecordedComparisonPet(const Pet& chosen) {
    const auto key = BuildComparisonPetRecordKey(chosen);
    if (!key.empty()) LocalRecord::Save(key, chosen.guid);
}

}  // namespace client

/*
 * Computes a creature's combat power from its qualities and skill rarities, and ranks what
 * training has added to it. The overloads differ in where the total quality comes from; all of
 * them end in the same FightPower call. The rank is judged by the power minus the box's
 * InitialPower, while the whole power travels along for display.
 */
#include "game/training/widgets/training_power.h"

#include <algorithm>

#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"

namespace client::TrainingPowerDisplayHelper {

namespace {

// Without a pet the list is empty, and the power rests on the qualities alone.
std::vector<int> GetSkillRarities(const HatchData& box) {
    std::vector<int> rarities;
    if (box.pet)
        for (const auto& [slot, skill] : box.pet->skills) rarities.push_back(skill.data.Rarity());
    return rarities;
}

}  // namespace

int BuildFightPower(const HatchData& box, const FightQuality& total) {
    return FightPower(total, GetSkillRarities(box));
}

int BuildFightPower(const HatchData& box, std::span<const int> additionalDisplayValues) {
    return BuildFightPower(box, AttributeValueProvider::BuildTotalQuality(box, additionalDisplayValues));
}

int CalculateTrainingPowerDelta(const HatchData& box, std::span<const int> additionalDisplayValues) {
    return BuildFightPower(box, additionalDisplayValues) - box.InitialPower;
}

TrainingPowerRankState GetRankState(int trainingPower) {
    const auto* s = Find<args>("RankS_value");
    const auto* a = Find<args>("RankA_value");
    const auto* b = Find<args>("RankB_value");
    // All three thresholds are needed. If one is missing, the result keeps the defaults: rank 1
    // and no progress.
    if (s && a && b) return GetRankState(trainingPower, s->args_value, a->args_value, b->args_value);
    Log::Error("[TrainingPowerDisplayHelper] args lacks the ranks of trainings");
    return {.TrainingPower = trainingPower};
}

// Checks from the highest rank down. With thresholds 300, 200 and 100, a training power of 250
// gives rank 3 between 200 and 300, with a progress of 0.5.
TrainingPowerRankState GetRankState(int trainingPower, int rankSValue, int rankAValue, int rankBValue) {
    if (trainingPower >= rankSValue) return {trainingPower, 4, rankSValue, rankSValue, 1, true};
    const auto between = [&](int rank, int previous, int next) {
        // Thresholds that are equal or out of order count as full progress, which also avoids a
        // division by zero.
        const float progress =
            next - previous < 1
                ? 1
                : std::clamp((float(trainingPower) - float(previous)) / float(next - previous), 0.0f, 1.0f);
        return TrainingPowerRankState{trainingPower, rank, previous, next, progress, false};
    };
    if (trainingPower >= rankAValue) return between(3, rankAValue, rankSValue);
    if (trainingPower >= rankBValue) return between(2, rankBValue, rankAValue);
    // A creature that has become weaker lands here too, when B's threshold is above 0: -20 is
    // clamped to a progress of 0.
    return between(1, 0, rankBValue);
}

TrainingRankDisplayData BuildRankDisplayData(const HatchData& box, const FightQuality& total) {
    const int power = BuildFightPower(box, total);
    return {GetRankState(power - box.InitialPower), power};
}

TrainingRankDisplayData BuildRankDisplayData(const HatchData& box) {
    return BuildRankDisplayData(box, AttributeValueProvider::BuildTotalQuality(box));
}

TrainingRankDisplayData BuildFeedPacketRankDisplayData(const HatchData& box) {
    return BuildRankDisplayData(box, AttributeValueProvider::BuildFeedPacketTotalQuality(box));
}

std::string FormatPowerDisplayText(int power, int initialPower) {
    const int gained = power - initialPower;
    // The minus comes with the number: 1480 from 1500 gives "1480(-20)", and no change gives
    // "(+0)".
    return Format("{0}({1}{2})", power, gained >= 0 ? "+" : "", gained);
}

}  // namespace client::TrainingPowerDisplayHelper

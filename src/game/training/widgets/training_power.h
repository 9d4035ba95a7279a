#pragma once

#include <span>

#include "game/eggs/hatch_data.h"

namespace client {

/// How far the combat power that a training has added reaches.
struct TrainingPowerRankState {
    int TrainingPower = 0;
    int Rank = 1;                                  ///< 1 is below B, 2 is B, 3 is A, 4 is S
    int PreviousThreshold = 0, NextThreshold = 0;  ///< equal at the highest rank
    float Progress = 0;                            ///< from one to the other
    bool IsMaxRank = false;
};

/// That of a creature, with its whole combat power.
struct TrainingRankDisplayData : TrainingPowerRankState {
    int FightPowerValue = 0;
};

namespace TrainingPowerDisplayHelper {

int BuildFightPower(const HatchData& box, const FightQuality& total);
/// With up to six more points for its primary attributes.
int BuildFightPower(const HatchData& box, std::span<const int> additionalDisplayValues = {});
/// What of that the training has added; below 0 when the creature has become weaker.
int CalculateTrainingPowerDelta(const HatchData& box, std::span<const int> additionalDisplayValues = {});

/// By the thresholds of the game's tables.
TrainingPowerRankState GetRankState(int trainingPower);
TrainingPowerRankState GetRankState(int trainingPower, int rankSValue, int rankAValue, int rankBValue);

TrainingRankDisplayData BuildRankDisplayData(const HatchData& box, const FightQuality& total);
TrainingRankDisplayData BuildRankDisplayData(const HatchData& box);
/// By the server's own sum of what food gave.
TrainingRankDisplayData BuildFeedPacketRankDisplayData(const HatchData& box);

/// "1520(+20)".
std::string FormatPowerDisplayText(int power, int initialPower);

}  // namespace TrainingPowerDisplayHelper
}  // namespace client

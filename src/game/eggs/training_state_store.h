#pragma once

#include "game/eggs/hatch_data.h"

namespace client {

/// The server's record of a box lacks what a creature gained by training and food. The client keeps that itself: from
/// one record to the next, and on the device for the next run, for each player and box.
namespace TrainingStateStore {

void Persist(const HatchData& box);
void Remove(int boxIndex);
/// Fills a new record from the one before it, or from the device.
void RestoreMissing(HatchData& current, const HatchData* previous);

}  // namespace TrainingStateStore

}  // namespace client

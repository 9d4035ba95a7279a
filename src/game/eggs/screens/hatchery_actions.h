#pragma once

#include <string>

#include "engine/task/task.h"

/// What the player can do with a box of the hatchery, wherever it shows.
namespace client::HatcheryActions {

/// Whether he owns the hatch coins that the box costs.
bool HasCoinsFor(int box);
/// What the box costs, in words; empty for one that the tables don't know.
std::string PriceOf(int box);
/// Offers the box for hatch coins or, with too few of them, for the premium currency.
void AskToUnlock(int box);

/// Lets its egg hatch without any care.
void Hatch(int box);
/// Whether he wants to let go of a creature, or of an egg. Says so when the story is not that far.
engine::Task<bool> AskToRelease(bool isEgg);
/// Empties the box for good.
void Release(int box);

/// Begins the training of its creature without any book.
void TrainWithoutBooks(int box);
/// Whether there are books to choose from before a training.
bool CanChooseBooks();

/// Whether there is an open box for another egg. If not, the player is told so and shown the way to the hatchery.
bool CheckEmptyBox();

/// The guide leads the player from his first find to the hatchery: then nothing else does.
bool IsGuidedToHatchery();

// Whether the story has opened where eggs come from. Who goes to a closed place is told what it takes.
bool IsExplorationOpen();
bool IsPairingHouseOpen();
// To where eggs come from, and with a new one to its box in the hatchery; all screens close on the way.
void GoToExploration();
void GoToPairingHouse();
void GoToHatchery();

}  // namespace client::HatcheryActions

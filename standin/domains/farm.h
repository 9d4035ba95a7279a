#pragma once

#include "standin/player.h"

namespace standin {

/// From now on creatures can earn something for the player, in two places.
void OpenGarden(Player& player);
/// What one creature's work brings there in that many minutes: coins and experience.
struct Income {
    int coins = 0, experience = 0;
};
Income IncomeOf(Player& player, int minutes);
/// These live with him no longer.
void LeaveFarm(Player& player, const std::vector<std::string>& pets);

/// The creature has something to do, as client::Pet::Status has it, or no longer.
void SetStatus(Player& player, Pet& pet, int status, bool isOn);

}  // namespace standin

#pragma once

#include <string>

namespace client {

/// Takes the player to what a "go to" of the tables names: someone in the plaza, his facility, or a screen. The screens
/// that are open close on the way. Tells him what is missing when it is not open yet.
void GoTo(const std::string& actionKey);
/// Asks first. `source` is what the tables say of a place, as in "adventure_SRC00004_NC00004".
void AskToGo(const std::string& source);
/// What the player leaves behind for that: the screens, and the hub's menu.
void CloseBeforeTrip();

}  // namespace client

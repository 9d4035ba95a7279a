#pragma once

#include <string>
#include <string_view>

namespace client {

class SpineMD;

/// The animation of a player's skeleton for a movement: "wave" is "G/G_wave_001" for her, "B/B_wave_001" for him.
std::string PlayerClip(int gender, std::string_view movement);

/// Plays an animation of a model that stands on a screen, and returns its length; 0 for one that it lacks. It crosses
/// over from the one before for so many seconds.
float PlayScreenClip(const SpineMD& model, const std::string& animation, bool loops, float mixSeconds = 0);

}  // namespace client

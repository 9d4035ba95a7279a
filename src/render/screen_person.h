#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "render/character.h"

namespace client {

class SpineMD;

/// A player's character as it stands on a screen: how it is dressed, and what it does there.
///
///     co_await person->Dress(Player().GetOwnedAvatarData());
///     person->Act("wave", true);
class ScreenPerson : public Component {
    DESCRIBE(ScreenPerson, Component, FIELDS(spine, OPTIONAL(signSpine), OPTIONAL(placardSpine), mixSeconds))

 public:
    /// Over when he wears that, puts on something newer, or can't be shown, which the log then tells.
    Task<> Dress(AvatarData look);

    /// "idle", "walk", "wave": begins a movement, and returns its length; 0 before he is there, who then comes with it.
    float Act(std::string_view movement, bool loops = false);
    /// …, then he stands at ease.
    void ActOnce(std::string_view movement);
    /// The animation of a movement.
    std::string ClipOf(std::string_view movement) const;

    // ---- what takes a while, and stops on the way when its run does

    using Run = Generation::Run;

    /// He sits down, and stays so for a while.
    Task<> SitDown(Run run);
    /// A sign appears over his head and he wonders at it, or he holds up his placard.
    Task<> React(Run run);

    /// Returns how long that takes.
    float HoldPlacard(const std::string& skin = "placard_001", const std::string& clip = "placard_animation");
    void HideProps();

 private:
    float LookUp();
    float ShowProp(SpineMD& prop, const std::string& skin, const std::string& clip);

    Ref<SpineMD> spine;
    Ref<SpineMD> signSpine, placardSpine;  // beside him, while he reacts
    float mixSeconds = 0;                  // in which one movement crosses over into the next
    int gender = 0;
    std::string lastMovement;
    bool lastLoops = false;
};

}  // namespace client

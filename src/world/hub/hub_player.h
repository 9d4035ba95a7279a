#pragma once

#include <memory>

#include "core/subscriptions.h"
#include "world/hub/hub_figure.h"

namespace client {

class Character;
class CharacterInfo;

/// The player himself on the hub's square, as he looks now: he rests, sits down, looks up at a sign, holds up a placard
/// or walks on.
class HubPlayer : public HubFigure {
    DESCRIBE(HubPlayer, HubFigure, FIELDS(lookupSpine, signSpine, namePlate))

 private:
    enum Action { Rest, Sit, React, Walk };

    void Enabled() override;
    void Disabled() override;

    Task<> Dress();
    void OnAvatarChange();
    void ShowName();

    Task<> Live(Run run) override;
    static Action Roll(int last);
    Task<> SitDown(Run run);
    Task<> LookUp(Run run);
    Task<> HoldPlacard(Run run);

    void MoveTo(glm::vec2 place) override;
    std::string ClipOf(std::string_view action) const;
    float Act(std::string_view action, bool loops = false);
    float ShowProp(SpineMD& prop, const std::string& skin, const std::string& clip);
    void HideProps();

    Ref<SpineMD> lookupSpine, signSpine;
    Ref<CharacterInfo> namePlate;

    std::shared_ptr<Character> look;
    Generation looks{this};
    Subscriptions subscriptions{this};
};

}  // namespace client

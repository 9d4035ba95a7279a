#pragma once

#include "core/subscriptions.h"
#include "world/hub/hub_figure.h"

namespace client {

class CharacterInfo;
class ScreenPerson;

/// The player himself on the hub's square, as he looks now: he rests, sits down, looks up at a sign, holds up a placard
/// or walks on.
class HubPlayer : public HubFigure {
    DESCRIBE(HubPlayer, HubFigure, FIELDS(person, namePlate))

 private:
    enum Action { Rest, Sit, React, Walk };

    void Enabled() override;
    void Disabled() override;

    Task<> Dress();
    void OnAvatarChange();
    void ShowName();

    Task<> Live(Run run) override;
    static Action Roll(int last);

    void MoveTo(glm::vec2 place) override;

    Ref<ScreenPerson> person;
    Ref<CharacterInfo> namePlate;

    Generation looks{this};
    Subscriptions subscriptions{this};
};

}  // namespace client

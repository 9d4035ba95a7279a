#pragma once

#include "core/subscriptions.h"

namespace client {

/// The hands that point at the button which a task needs. The server, or whoever opened it, tells.
class HubHints : public Component {
    DESCRIBE(HubHints, Component,
             FIELDS(playerInfoHint, mobBagHint, menuHint, itemBagHint, shopHint, gachaHint, teamEditHint, questHint,
                    handbookHint))

 private:
    void Created() override;
    void Refresh(const std::string& key, bool isShown);
    void CloseAll();

    Ref<SceneObject> playerInfoHint, mobBagHint, menuHint, itemBagHint, shopHint, gachaHint, teamEditHint, questHint,
        handbookHint;
    Subscriptions subscriptions{this};
};

}  // namespace client

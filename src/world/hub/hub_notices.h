#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class NoticeItem;

/// The red dots on the hub's buttons.
class HubNotices : public Component {
    DESCRIBE(HubNotices, Component,
             FIELDS(mailNotice, gameSettingNotice, bookNotice, dailyNotice, fashionNotice, playerInfoNotice,
                    questNotice, gachaNotice, menuNotice, shopNotice, activityNotice, guildNotice, itemBagNotice))

 private:
    void Enabled() override;

    Ref<NoticeItem> mailNotice, gameSettingNotice, bookNotice, dailyNotice, fashionNotice, playerInfoNotice,
        questNotice, gachaNotice, menuNotice, shopNotice, activityNotice, guildNotice, itemBagNotice;
};

}  // namespace client

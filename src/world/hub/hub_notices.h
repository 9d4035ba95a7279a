/*
 * Declares the component that ties the hub's red dots to their notices, refreshing them when it is
 * enabled and when its subscription reports.
 */
#pragma once

#include "core/subscriptions.h"

namespace client {

using namespace engine;

class NoticeItem;

/// The red dots on the hub's buttons. What is still locked has none.
class HubNotices : public Component {
    DESCRIBE(HubNotices, Component,
             FIELDS(mailNotice, gameSettingNotice, bookNotice, dailyNotice, fashionNotice, playerInfoNotice,
                    questNotice, gachaNotice, menuNotice, shopNotice, activityNotice, guildNotice, itemBagNotice))

 private:
    void Created() override;
    void Enabled() override { Refresh(); }
    void Refresh();

    // Any of these may be left unassigned in a scene; Refresh checks each before use.
    Ref<NoticeItem> mailNotice, gameSettingNotice, bookNotice, dailyNotice, fashionNotice, playerInfoNotice,
        questNotice, gachaNotice, menuNotice, shopNotice, activityNotice, guildNotice, itemBagNotice;
    Subscriptions subscriptions{this};
};

}  // namespace client

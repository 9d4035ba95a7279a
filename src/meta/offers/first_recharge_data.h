#pragma once

#include <memory>
#include <string>
#include <vector>

#include "story/quests/quest_data.h"

namespace client {

class ActivityBase;

/// The offers for a first payment. Each is an activity whose coefficient lists the quests of its stages.
struct FirstRechargeData {
    /// A stage that the server has not sent yet.
    static constexpr int Placeholder = -1;

    bool isTodayDailyCheck = false;  ///< for the screens that pop up at the login

    /// The offer runs, and not all of it is taken.
    static bool IsActive(const std::string& eventId);
    /// A reward waits.
    static bool HasClaimed(QuestType type, const std::string& eventId);
    /// The player has paid for it.
    static bool checkIsBuy(QuestType type);

    /// Its stages in their order.
    static QuestData::QuestList GetQuestItemList(QuestType type, const ActivityBase& activity);
    /// Which quests belong to which of the three first offers.
    static QuestType TypeOf(const std::string& eventId);
};

}  // namespace client

#pragma once

#include <boost/json/array.hpp>
#include <vector>

#include "engine/base/event.h"

namespace client {

using namespace engine;

/// For which days of this month the player has signed in. Days are those of the device's calendar.
class DailyBase {
 public:
    static inline Event<int> changed;  ///< the command that told

    void CDaily(int cmd, const boost::json::array& data);
    static void SignIn(int type, int year, int month, int day);

    bool IsTodayDailyCheck() const;
    /// A reward for many days waits.
    bool CheckHasAccumulateItem() const;
    int SignedDays() const;

    int TimeSpan = 0, LeftTime = 0;      ///< the month ends at their sum, in Unix seconds
    std::vector<int> DailyCheck;         ///< 1 for each day signed in
    std::vector<int> AccumulationCheck;  ///< 1 for each extra reward taken
};

}  // namespace client

#pragma once

#include <boost/json/array.hpp>
#include <vector>

#include "core/neighbour.h"

namespace client {

/// The calendar of the daily sign-in.
struct IDailyView : Neighbour<IDailyView> {
    virtual void RefreshUI(int cmd) = 0;
};

/// For which days of this month the player has signed in. Days are those of the device's calendar.
class DailyBase {
 public:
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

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

    /// That day of this month.
    bool IsSigned(int day) const { return IsSet(DailyCheck, day - 1); }
    bool IsTodayDailyCheck() const;
    /// A reward for many days waits.
    bool CheckHasAccumulateItem() const;
    int SignedDays() const;
    /// Whether he has had the first, second … reward for many days.
    bool IsCollected(int place) const { return IsSet(AccumulationCheck, place); }
    /// Claims the reward for so many signed days.
    void Collect(int days) const;

    int TimeSpan = 0, LeftTime = 0;      ///< the month ends at their sum, in Unix seconds
    std::vector<int> DailyCheck;         ///< 1 for each day signed in
    std::vector<int> AccumulationCheck;  ///< 1 for each extra reward taken

 private:
    static bool IsSet(const std::vector<int>& flags, int place) {
        return place >= 0 && size_t(place) < flags.size() && flags[size_t(place)] == 1;
    }
};

}  // namespace client

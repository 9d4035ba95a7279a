#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <string>

#include "core/deadline.h"

namespace client {

/// What characters of the game order from the player, by group.
class OrderData {
 public:
    struct OrderResult {
        std::string groupid;
        int uid = 0;
        Deadline end;
    };

    void COrder(int cmd, const boost::json::array& data);
    /// An empty one when there is none.
    OrderResult GetOrder(const std::string& groupId) const;

    const std::map<std::string, OrderResult>& OrderResults() const { return orders; }
    int finishedToday = 0, maxToday = 0;

 private:
    void Set(const boost::json::array& data);

    std::map<std::string, OrderResult> orders;
};

}  // namespace client

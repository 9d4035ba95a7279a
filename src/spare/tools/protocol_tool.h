#pragma once

#include <string>
#include <vector>

namespace client::ProtocolTool {

/// The first ones of the list, at most so many.
inline std::vector<std::string> LimitSendCount(std::vector<std::string> list, size_t limit) {
    if (list.size() > limit) list.resize(limit);
    return list;
}

}  // namespace client::ProtocolTool

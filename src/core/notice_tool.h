#pragma once

#include <string_view>

namespace client::NoticeTool {

/// What red dots remember under a key. Nothing is kept for them, so it is the default.
template <class T>
T GetNoticeData([[maybe_unused]] std::string_view key, T defaultValue) {
    return defaultValue;
}

}  // namespace client::NoticeTool

#pragma once

#include "core/string_tool.h"
#include "core/subscriptions.h"

namespace client {

/// A short text that floats over the screen for a moment.
inline void ShowPopupText(const std::string& text) {
    Notify(NotifyKey::AppendTextBuffer, StringTool::ReplaceSystemTag(text));
}

}  // namespace client

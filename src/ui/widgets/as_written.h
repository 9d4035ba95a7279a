#pragma once

#include "engine/ui/label.h"

namespace client {

/// Shows what another player wrote, such as his name, as it stands: tags in it do nothing.
inline void ShowAsWritten(engine::Label& label, const std::string& text) {
    label.SetTags(false);
    label.SetText(text);
}

}  // namespace client

#pragma once

#include "core/popup_text.h"

namespace client {

/// Says to a player who has waited for the server that nothing comes any more.
inline void TellOfSilence() {
    ShowPopupText(InLanguage("伺服器沒有回應，請再試一次", "The server does not answer. Please try again."));
}

}  // namespace client

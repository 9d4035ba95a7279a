#pragma once

#include "router/system_ui_manager.h"

namespace client {

/// The server was asked to move the player to someone, and is to say what opens there.
struct PendingSgoto {
    SystemUiManager::SgotoTransitionTarget target;
    std::string npcId;
    AsyncAction afterLoading = {};  ///< once it has lifted
};

/// Until the screen is there with its content. Raises after ten seconds.
Task<> WaitUntilUiShowing(UIType type);

}  // namespace client

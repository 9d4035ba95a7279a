#pragma once

#include "core/neighbour.h"

namespace client {

/// The chat, as the hub holds it.
struct IChatPanel : Neighbour<IChatPanel> {
    virtual bool IsChatOpen() const = 0;
    virtual void HideChat() = 0;
};

}  // namespace client

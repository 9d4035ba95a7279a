#pragma once

#include "core/neighbour.h"

namespace client {

/// Tells outside services how the game is played.
struct IAnalytics : Neighbour<IAnalytics> {
    virtual void Start() = 0;
};

}  // namespace client

#pragma once

#include "engine/task/task.h"

namespace client {

/// Plays a film that rewards whoever watches it with a line in the log.
struct TestAd {
    static engine::Task<> PlayAdReward();
};

}  // namespace client

#pragma once

#include "engine/task/task.h"

namespace client {

using namespace engine;

/// How large the window is and how fast its pictures follow each other, as the player has chosen it.
struct DisplayChoice {
    int size, fps;  ///< the size is a place among ConfigSetting's resolutions
    bool isFullscreen;

    static DisplayChoice Stored();
    /// Gives the window that size. A phone's display stays as it is.
    void ShowSize() const;
    static Task<> Save(DisplayChoice chosen);

    bool operator==(const DisplayChoice&) const = default;

 private:
    bool IsOffered() const;
};

}  // namespace client

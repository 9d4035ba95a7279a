#pragma once

#include <glm/vec2.hpp>

#include "engine/task/task.h"

namespace client {

using namespace engine;

/// How large the window is and how fast its pictures follow each other, as the player has chosen it.
struct DisplayChoice {
    static constexpr glm::ivec2 sizes[] = {{1280, 720}, {1920, 1080}, {2560, 1440}};

    int size, fps;  ///< the size is a place in the list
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

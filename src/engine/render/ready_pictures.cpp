/*
 * Lets a task wait until the given pictures are ready to be drawn.
 */
#include "engine/render/ready_pictures.h"

#include <algorithm>

#include "engine/device/window.h"
#include "engine/render/renderer.h"
#include "engine/render/texture_pages.h"
#include "engine/task/waits.h"

namespace engine {

Task<> UntilReadyToDraw(std::vector<std::shared_ptr<const Texture>> pictures) {
    // The list is taken by value and so lives in the task, which keeps this reference good while
    // it waits. Its entries must not be null.
    const auto areReady = [&pictures] {
        const auto isReady = [](const auto& picture) { return TexturePages::IsReady(*picture); };
        return std::ranges::count_if(pictures, isReady) == std::ssize(pictures);  // asks all of them, which begins it
    };
    if (Window::IsOpen() && !Renderer::IsResting() && !areReady()) co_await Until(areReady);
}

}  // namespace engine

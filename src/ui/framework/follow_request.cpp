/*
 * Wraps a request between two calls of changed; the second is skipped once the owner's token is
 * cancelled.
 */
#include "ui/framework/follow_request.h"

namespace client {

engine::Task<> Follow(engine::Task<bool> request, engine::CancelToken owner, std::function<void()> changed) {
    if (changed) changed();
    co_await std::move(request);
    if (changed && !owner.IsCancelled()) changed();
}

}  // namespace client

#pragma once

#include "engine/asset/assets.h"

namespace engine {

/// Loads an asset that gives itself back when its last holder drops it. Null when it is missing or broken.
template <class T>
Task<std::shared_ptr<const T>> Borrow(std::string address) {
    const auto loaded = co_await Assets::Load<T>(std::move(address));
    if (!loaded) co_return nullptr;
    co_return std::shared_ptr<const T>(loaded.get(), [loaded](const T*) { Assets::Release(loaded); });
}

}  // namespace engine

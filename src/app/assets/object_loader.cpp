/*
 * Loads assets and scene objects for callers that may stop waiting, and turns failures and
 * cancellations into null and a log entry. LoadObject serves the typed ObjectLoader, and
 * GameObjectLoader::Load is what ComponentLoader builds on.
 */
#include "app/assets/object_loader.h"

#include "engine/base/log.h"
#include "engine/task/combine.h"

namespace client {

Task<AnyAsset> LoadObject(std::string kind, std::string key, CancelToken token) {
    if (key.empty()) co_return nullptr;
    // Kept in a variable because a cancellation ends only the waiting; the load itself is needed
    // again below.
    const auto load = Assets::LoadAny(std::move(kind), key);
    try {
        const auto asset = co_await StopWaiting(load, token);
        if (!asset) Log::Error("[ObjectLoader] Load {} failed.", key);
        co_return asset;
    } catch (const OperationCancelled&) {
        Log::Info("[ObjectLoader] Load {} canceled by external token.", key);
    } catch (const std::exception& error) {
        Log::Error("[ObjectLoader] Load {} exception: {}", key, error.what());
        co_return nullptr;
    }
    // Reached only after a cancellation. The asset may still arrive, so a detached task waits for
    // it and gives it back. The load is passed as a parameter because a capture would die with the
    // lambda at the end of this statement.
    [](Task<AnyAsset> late) -> Task<> { Assets::Release(co_await late); }(load).Forget();
    co_return nullptr;
}

Task<Ref<SceneObject>> GameObjectLoader::Load(std::string key, Ref<SceneObject> parent, CancelToken token) {
    try {
        const auto instance = co_await StopWaiting(Assets::Instantiate(key, parent, token), token);
        // Getting nothing is no error when the parent was destroyed meanwhile.
        if (!instance && !parent.WasDestroyed()) Log::Error("[GameObjectLoader] Instantiate {} failed.", key);
        co_return instance;
    } catch (const OperationCancelled&) {
        Log::Warning("[GameObjectLoader] Instantiate {} canceled by external token.", key);
    } catch (const std::exception& error) {
        Log::Error("[GameObjectLoader] Instantiate {} exception: {}", key, error.what());
    }
    co_return nullptr;
}

}  // namespace client

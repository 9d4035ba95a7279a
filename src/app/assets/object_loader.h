#pragma once

#include "engine/asset/assets.h"

namespace client {

using namespace engine;

/// Loads assets for their owners. What arrives is one reference, which its owner gives back once; who gets null owns
/// nothing. No load raises: what went wrong, or was cancelled, is in the log.
///
///     sprite = co_await ObjectLoader<Sprite>::Load("ItemIcon/egg.png", this);
///     ObjectLoader<Sprite>::Clear(sprite);
template <class T>
struct ObjectLoader {
    using Asset = std::shared_ptr<const T>;

    static Task<Asset> Load(std::string key, CancelToken token = {});
    static void Unload(const Asset& asset) { Assets::Release(asset); }
    static void Clear(Asset& asset) { Assets::Release(std::exchange(asset, nullptr)); }
    /// Gives the old one back, whatever becomes of the new one.
    static Task<Asset> Replace(Asset asset, std::string key, CancelToken token = {}) {
        Unload(asset);
        return Load(std::move(key), token);
    }
};

/// Puts copies of templates into the scene. A copy holds what it was made from until it is destroyed, in whatever way.
struct GameObjectLoader {
    static Task<Ref<SceneObject>> Load(std::string key, Ref<SceneObject> parent, CancelToken token = {});
    /// False for an object that is none of these.
    static bool Unload(const Ref<SceneObject>& instance) { return Assets::ReleaseInstance(instance); }
    static bool Clear(Ref<SceneObject>& instance) { return Unload(std::exchange(instance, nullptr)); }
};

/// The same for a component that is wanted on the copy. Without it there is no copy either.
template <class T>
struct ComponentLoader {
    /// Null when the asset is missing; a cancellation reaches the caller.
    static Task<Ref<T>> LoadComponent(std::string key, Ref<SceneObject> parent, CancelToken token = {}) {
        const auto copy = co_await GameObjectLoader::Load(std::move(key), parent, token);
        token.ThrowIfCancelled();
        auto* component = copy ? copy->template Get<T>() : nullptr;
        if (copy && !component) copy->Destroy();
        co_return component;
    }
};

/// What the loaders do for every kind of asset.
Task<AnyAsset> LoadObject(std::string kind, std::string key, CancelToken token);

template <class T>
Task<std::shared_ptr<const T>> ObjectLoader<T>::Load(std::string key, CancelToken token) {
    co_return std::static_pointer_cast<const T>(co_await LoadObject(std::string(assetKind<T>), std::move(key), token));
}

}  // namespace client

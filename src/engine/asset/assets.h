#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/asset/asset_kind.h"
#include "engine/asset/catalog.h"
#include "engine/scene/scene_object.h"

namespace engine {

using AnyAsset = std::shared_ptr<const void>;

/// Loads assets by address and counts who holds them: every load that succeeded is one reference, which its owner gives
/// back once with Release. A picture that is still shown stays in memory whatever the count says.
///
/// No load ends inside the call that begins it: finished loads are handed over at one place of the frame, in order, and
/// what they begin there may end there too.
class Assets {
 public:
    /// The catalog in use. An empty one until the program or a test installs its own.
    static Catalog& GetCatalog();
    static void Install(std::unique_ptr<Catalog> catalog);
    /// From now on every load reads the catalog, whoever holds an older version of the same asset.
    static void ReadAnew();
    /// How often that was called; for whoever remembers what he has read.
    static int Edition();
    /// From now on each frame hands over all that can finish in it, however long that takes. So the tests' loads take
    /// as many frames on a busy machine as on any other.
    static void HandOverWithoutHaste();

    /// Null, with one line in the log, when the asset is missing or broken.
    template <class T>
    static Task<std::shared_ptr<const T>> Load(std::string address) {
        co_return std::static_pointer_cast<const T>(co_await LoadAny(std::string(assetKind<T>), std::move(address)));
    }
    static Task<AnyAsset> LoadAny(std::string kind, std::string address);
    /// One more load, at once, of what somebody holds already; else null.
    template <class T>
    static std::shared_ptr<const T> LoadHeld(const std::string& address) {
        return std::static_pointer_cast<const T>(LoadAnyHeld(std::string(assetKind<T>), address));
    }
    static AnyAsset LoadAnyHeld(const std::string& kind, const std::string& address);
    /// Holds up the program; for what has to be there before the first frame.
    static std::optional<std::string> ReadNow(const std::string& address) { return GetCatalog().ReadNow(address); }

    /// Gives back one load. False, and nothing happens, for what the catalog never handed out.
    static bool Release(const AnyAsset& asset);

    /// A copy of the template at that address, awake if the template is; null when there is none, or when the token was
    /// cancelled meanwhile. It holds the template until it is destroyed.
    static Task<Ref<SceneObject>> Instantiate(std::string address, Ref<SceneObject> parent, CancelToken token = {});
    /// Destroys such a copy. False for any other object, which stays.
    static bool ReleaseInstance(const Ref<SceneObject>& object);

    /// What is held, "Sprite Icon/egg x2"; for finding leaks.
    static std::vector<std::string> Held();
};

/// Makes a kind of asset loadable; declared at namespace scope beside it:
///
///     const AssetLoader sprites{assetKind<Sprite>, &LoadSprite};
struct AssetLoader {
    using Load = Task<AnyAsset> (*)(std::string address);
    AssetLoader(std::string_view kind, Load load);
};

/// A text as it is in the catalog.
struct TextAsset {
    std::string name, text;
};
template <>
inline constexpr std::string_view assetKind<TextAsset> = "TextAsset";

}  // namespace engine

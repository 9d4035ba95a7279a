/*
 * Loads the shared pictures that depend on the language and finds them by name. OnLoadAssets
 * clears what was there, puts a new copy below its own object and then reports that it is done.
 */
#include "app/assets/res_manager.h"

#include <algorithm>

#include "app/assets/object_loader.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(LocalizationRS)
REGISTER(ResManager)

std::shared_ptr<const Sprite> LocalizationRS::GetSprite(std::string_view name) const {
    // Empty entries are skipped, and the first of several equal names wins.
    const auto found =
        std::ranges::find_if(sprites, [name](const auto& sprite) { return sprite && sprite->name == name; });
    return found == sprites.end() ? nullptr : *found;
}

Task<> ResManager::OnLoadAssets() {
    ClearData();
    localAtlas = co_await ComponentLoader<LocalizationRS>::LoadComponent("TWUI", &Object());
    // Set even when the copy is null, so waiting code goes on.
    doneInitialize = true;
}

void ResManager::ClearData() {
    doneInitialize = false;  // whoever needs it waits for the next load
    if (localAtlas) localAtlas->Object().Destroy();
    localAtlas = nullptr;
}

}  // namespace client

/*
 * Passes an image the address of its picture, or an empty one for an invalid key.
 */
#include "app/assets/ui_extensions.h"

#include "core/string_tool.h"

namespace client {

Task<bool> UIExtensions::LoadSpriteAsync(const Ref<Image>& image, const std::string& key) {
    return image->ShowAsync(IsValid(key) ? key : std::string());
}

}  // namespace client

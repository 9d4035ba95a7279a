#pragma once

#include <string>
#include <vector>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// Pictures by address for images that no other helper looks after. The image itself owns what it shows.
namespace UIExtensions {

/// The image is hidden until the picture is there. An address that is empty, blank or "0" leaves it hidden.
Task<> LoadSpriteAsync(Ref<Image> image, std::string key, CancelToken token = {});
inline Task<> ReplaceSpriteAsync(Ref<Image> image, std::string key, CancelToken token = {}) {
    return LoadSpriteAsync(image, std::move(key), token);
}
/// Hides the image and gives its picture back.
void UnloadSprite(const Ref<Image>& image);
inline void ClearSprite(const Ref<Image>& image) {
    UnloadSprite(image);
}
void UnloadAllSprites(const std::vector<Ref<Image>>& images);

}  // namespace UIExtensions

namespace LoadPicTool {

/// Fades the picture in over so many seconds.
void LoadPicUseAddressable(const std::string& file_path, const Ref<Image>& image, float fade);

}  // namespace LoadPicTool

}  // namespace client

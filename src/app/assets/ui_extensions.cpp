#include "app/assets/ui_extensions.h"

#include "core/string_tool.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "ui/widgets/icons/atlas_image_owner.h"

namespace client {

namespace UIExtensions {

Task<> LoadSpriteAsync(Ref<Image> image, std::string key, CancelToken token) {
    if (!image) co_return;
    co_await AtlasImageOwner::Of(*image).images.LoadAsync(image, IsValid(key) ? key : "", token);
}

void UnloadSprite(const Ref<Image>& image) {
    if (!image) return;
    if (auto* owner = image->Get<AtlasImageOwner>()) owner->Release();
    image->SwitchOn(false);
}

void UnloadAllSprites(const std::vector<Ref<Image>>& images) {
    for (const auto& image : images) UnloadSprite(image);
}

}  // namespace UIExtensions

void LoadPicTool::LoadPicUseAddressable(const std::string& file_path, const Ref<Image>& image, float fade) {
    if (image) AtlasImageOwner::Of(*image).LoadAsync(image, file_path, {}, false, fade).Forget();
}

}  // namespace client

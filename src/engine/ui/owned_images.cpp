#include "engine/ui/owned_images.h"

#include "engine/asset/assets.h"
#include "engine/ui/image.h"

namespace engine {

OwnedImages::OwnedImages(Component* owner) {
    owner->WhenDestroyed([this] {
        state->isOver = true;
        ReleaseAll();
    });
}

void OwnedImages::GiveBack(const Ref<Image>& image, Request& request) {
    const auto sprite = std::exchange(request.sprite, nullptr);
    if (!sprite) return;
    if (image && image->GetSprite() == sprite) image->SetSprite(nullptr);
    Assets::Release(sprite);
}

void OwnedImages::Adopt(const Ref<Image>& image, std::string address, std::shared_ptr<const Sprite> sprite) {
    if (!image || state->isOver) {
        Assets::Release(sprite);
        return;
    }
    auto& request = state->requests[image];
    const auto before = std::exchange(request.sprite, sprite);
    request.address = std::move(address);
    request.number = ++state->lastNumber;
    image->SetSprite(std::move(sprite));
    if (before) Assets::Release(before);
}

void OwnedImages::ReleaseAll() {
    for (auto& [image, request] : std::exchange(state->requests, {})) GiveBack(image, request);
}

Task<bool> OwnedImages::Load(std::shared_ptr<State> state, Ref<Image> image, std::string address) {
    if (!image || state->isOver) co_return false;
    auto& request = state->requests[image];
    if (request.address == address && request.sprite && image->GetSprite() == request.sprite) {
        image->SwitchOn(true);
        co_return true;
    }
    GiveBack(image, request);
    image->SwitchOn(false);
    request.address = address;
    const int number = request.number = ++state->lastNumber;
    if (address.empty()) co_return false;

    auto sprite = co_await Assets::Load<Sprite>(address);
    const auto now = state->requests.find(image);
    if (!image || now == state->requests.end() || now->second.number != number) {
        Assets::Release(sprite);
        co_return false;
    }
    now->second.sprite = sprite;
    image->SetSprite(std::move(sprite));
    image->SwitchOn(image->GetSprite() != nullptr);
    co_return image->GetSprite() != nullptr;
}

}  // namespace engine

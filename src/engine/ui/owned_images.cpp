/*
 * Keeps one request per image, made of an address and the sprite held for it, and measures late
 * results against it. Prepare stores the address and hides the image; Load then waits for the
 * asset and looks the request up again before it shows anything. The requests live in a State that
 * running loads share, so one that ends after the owner does still finds it, sees its request gone
 * and gives its sprite back.
 */
#include "engine/ui/owned_images.h"

#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/ui/image.h"

namespace engine {

OwnedImages::OwnedImages(Component* owner) {
    owner->WhenDestroyed([this] {
        // Set before the release, so that Prepare and Adopt take in nothing more from here on.
        state->isOver = true;
        ReleaseAll();
    });
}

// Empties the request first, so a second call does nothing. The image loses its sprite only while
// it still shows this one; another that was set meanwhile stays.
void OwnedImages::GiveBack(const Ref<Image>& image, Request& request) {
    const auto sprite = std::exchange(request.sprite, nullptr);
    if (!sprite) return;
    if (image && image->GetSprite() == sprite) image->SetSprite(nullptr);
    Assets::Release(sprite);
}

void OwnedImages::State::Release(const Ref<Image>& image) {
    const auto known = requests.find(image);
    if (known == requests.end()) return;
    GiveBack(image, known->second);
    requests.erase(known);
}

bool OwnedImages::State::Shows(const Ref<Image>& image) const {
    const auto known = requests.find(image);
    return known != requests.end() && known->second.sprite && image->GetSprite() == known->second.sprite;
}

void OwnedImages::State::Prepare(const Ref<Image>& image, const std::string& address) {
    if (!image || isOver) return;
    const auto known = requests.find(image);
    // The same address keeps its request: the image shows at once if the picture is there, and
    // stays hidden while it is still loading.
    if (known != requests.end() && known->second.address == address) return image->SwitchOn(Shows(image));
    Release(image);
    // Images of rows that are gone would hold their pictures as long as the owner lives.
    for (auto entry = requests.begin(); entry != requests.end();) {
        if (!entry->first) GiveBack(entry->first, entry->second);
        entry = entry->first ? std::next(entry) : requests.erase(entry);
    }
    image->SwitchOn(false);
    // An empty address leaves no request, so a load still under way for this image finds none and
    // drops its result.
    if (!address.empty()) requests[image].address = address;
}

void OwnedImages::Adopt(const Ref<Image>& image, std::string address, std::shared_ptr<const Sprite> sprite) {
    if (!image || state->isOver) {
        Assets::Release(sprite);
        return;
    }
    auto& request = state->requests[image];
    const auto before = std::exchange(request.sprite, sprite);
    request.address = std::move(address);
    image->SetSprite(std::move(sprite));
    Assets::Release(before);
}

// Takes the map out of the state before walking it, so the loop does not depend on what happens to
// the requests meanwhile.
void OwnedImages::ReleaseAll() {
    for (auto& [image, request] : std::exchange(state->requests, {})) GiveBack(image, request);
}

Task<bool> OwnedImages::LoadPreparedAsync(Ref<Image> image, CancelToken token) {
    const auto known = state->requests.find(image);
    // The null image makes Load end with false.
    if (!image || known == state->requests.end()) return Load(state, nullptr, {}, token);
    return Load(state, image, known->second.address, token);
}

Task<bool> OwnedImages::Load(std::shared_ptr<State> state, Ref<Image> image, std::string address, CancelToken token) {
    if (!image || state->isOver) co_return false;
    state->Prepare(image, address);
    if (address.empty()) co_return false;
    if (state->Shows(image)) co_return true;

    auto sprite = co_await Assets::Load<Sprite>(address);
    // Looked up anew, because the map may have changed during the wait. If A was asked for and
    // then B, the request says B when A arrives, and A goes back unseen.
    const auto now = state->requests.find(image);
    const bool isWanted =
        image && !token.IsCancelled() && now != state->requests.end() && now->second.address == address;
    if (!isWanted || !sprite) {
        if (isWanted) Log::Error("{} has no picture: {} is missing", image->Place(), address);
        Assets::Release(sprite);
        co_return false;
    }
    Assets::Release(std::exchange(now->second.sprite, sprite));  // another request for it may have come first
    image->SetSprite(std::move(sprite));
    image->SwitchOn(true);
    co_return true;
}

}  // namespace engine

/*
 * Shows a picture found by its address, or a sprite handed over. ShowAsync notes the address and
 * Load fetches the picture, and while it waits another request may change the address, so Load
 * compares it again before it shows anything. What Load brought is kept in loaded as well as in
 * sprite, and GiveBack releases it; a sprite set through SetSprite is not released here.
 */
#include "engine/ui/image.h"

#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/render/material.h"
#include "engine/render/ready_pictures.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(Graphic)
REGISTER(Image)

void Image::Created() {
    if (!address.empty()) Load(0).Forget();
}

void Image::GiveBack() {
    // A load still under way sees by the changed address that it is no longer wanted, and releases
    // its picture itself.
    address.clear();
    fade.Kill();
    Assets::Release(std::exchange(loaded, nullptr));
}

void Image::SetSprite(std::shared_ptr<const Sprite> newSprite) {
    GiveBack();
    Change(isBlank, false);
    Change(sprite, std::move(newSprite));
}

Task<bool> Image::ShowAsync(std::string newAddress, float secondsToFadeIn) {
    // The same address again keeps the sprite, so it stays in sight; an empty one clears it.
    if (newAddress.empty() || newAddress != address) SetSprite(nullptr);
    address = std::move(newAddress);
    Change(isBlank, !sprite);
    SwitchOn(true);
    return Load(secondsToFadeIn);
}

Task<bool> Image::Load(float secondsToFadeIn) {
    if (address.empty() || loaded) co_return loaded != nullptr;
    const auto wanted = address;
    auto picture = Assets::LoadHeld<Sprite>(wanted);
    if (!picture) {
        picture = co_await Assets::Load<Sprite>(wanted);
        if (picture && address == wanted) co_await UntilReadyToDraw({picture->texture});
    }
    const bool isWanted = address == wanted;
    if (isWanted && !picture) Log::Error("{} has no picture: {} is missing", Place(), wanted);
    // Two requests for one address may both get here; the later one finds loaded set, releases its
    // own picture and still ends with true.
    if (!isWanted || !picture || loaded) {
        Assets::Release(picture);
        co_return isWanted&& loaded;
    }
    loaded = picture;
    Change(isBlank, false);
    Change(sprite, std::move(picture));
    if (secondsToFadeIn > 0) {
        const auto show = [this](float part) { Change(presence, part); };
        // Set at once, so that the picture does not show in full before the first step of the
        // tween.
        show(0);
        fade = TweenValue<float>(this, 0, 1, secondsToFadeIn, show).OnEnded([show] { show(1); });
    }
    co_return true;
}

Task<> Image::ShowAll(std::vector<Request> requests) {
    std::vector<Task<bool>> loads;
    for (auto& [image, address] : requests)
        if (image) loads.push_back(image->ShowAsync(std::move(address)));
    for (const auto& load : loads) co_await load;
}

Task<std::shared_ptr<PreparedPictures>> PreparedPictures::Load(std::vector<std::string> addresses) {
    std::vector<Task<std::shared_ptr<const Sprite>>> loads;
    for (auto& address : addresses)
        if (!address.empty()) loads.push_back(Assets::Load<Sprite>(std::move(address)));
    const auto prepared = std::make_shared<PreparedPictures>();
    std::vector<std::shared_ptr<const Texture>> textures;
    for (const auto& load : loads) {
        prepared->pictures.push_back(co_await load);
        // A picture that failed to load stays in the list as null, but has no texture to wait for.
        if (const auto& picture = prepared->pictures.back()) textures.push_back(picture->texture);
    }
    co_await UntilReadyToDraw(std::move(textures));
    co_return prepared;
}

PreparedPictures::~PreparedPictures() {
    for (const auto& picture : pictures) Assets::Release(picture);
}

void Image::SetFillAmount(float amount) {
    Change(fillAmount, std::clamp(amount, 0.0f, 1.0f));
}

void Image::SetFill(FillMethod method, Side origin, bool clockwise) {
    Change(fillMethod, method);
    Change(fillOrigin, origin);
    Change(fillClockwise, clockwise);
}

void Image::SetNativeSize() {
    if (sprite) Rect().SetSize(sprite->rectangle.Size());
}

void Image::CopyLook(const Image& other) {
    // An addressed picture is asked for anew, so that this image has its own to release, whatever
    // becomes of the other.
    if (other.isBlank || !other.address.empty())
        Show(other.address);
    else
        SetSprite(other.sprite);
    SetColor(other.color);
    SetMaterial(other.GetMaterial());
    SetType(other.imageType);
    SetFill(other.fillMethod, other.fillOrigin, other.fillClockwise);
    SetFillAmount(other.fillAmount);
    KeepShape(other.keepsShape);
}

Rectangle Image::Area() const {
    const auto bounds = Rect().Bounds();
    const auto& shown = GetSprite();
    if (!keepsShape || !shown || shown->rectangle.height <= 0 || bounds.height <= 0) return bounds;
    const glm::vec2 own = shown->rectangle.Size();
    // The smaller factor fits both ways: a sprite 200 by 100 in bounds 100 by 100 is scaled by 0.5
    // to 100 by 50, and centred with 25 free above and below.
    const glm::vec2 size = own * std::min(bounds.width / own.x, bounds.height / own.y);
    const glm::vec2 corner = bounds.Center() - size / 2.0f;
    return {corner.x, corner.y, size.x, size.y};
}

void Image::Draw(DrawList& list) {
    if (IsBlank()) return;
    const auto& shown = GetSprite();
    const auto area = Area();
    if (!shown) return list.Fill(area, Shown());
    switch (imageType) {
        case ImageType::Simple:
            return list.Picture(*shown, area, Shown());
        case ImageType::Sliced:
            return shown->HasBorder() ? list.NineSlice(*shown, area, Shown()) : list.Picture(*shown, area, Shown());
        case ImageType::Tiled:
            return list.Tiled(*shown, area, Shown());
        case ImageType::Filled:
            return list.Filled(*shown, area, {fillMethod, fillOrigin, fillAmount, fillClockwise}, Shown());
    }
}

bool Image::IsHit(glm::vec2 point) const {
    // While a picture loads, or after it failed, the address is still set and the image goes on
    // taking pointers.
    if (isBlank && address.empty()) return false;
    const auto& shown = GetSprite();
    if (hitAlpha <= 0 || !shown) return true;
    const auto area = Area();
    if (!area.Contains(point)) return false;
    // A point 25 units into an area 100 wide lands on pixel 50 of a sprite 200 wide.
    const glm::vec2 pixel = (point - area.LowerLeft()) / area.Size() * shown->rectangle.Size();
    return Color(shown->Pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y))).a >= hitAlpha;
}

glm::vec2 Image::PreferredSize() const {
    if (!sprite) return {0, 0};
    const auto& border = sprite->border;
    // Borders of 12 on each side ask for 24 by 24, which leaves nothing for the middle.
    if (imageType == ImageType::Sliced && sprite->HasBorder())
        return {border.left + border.right, border.bottom + border.top};
    return sprite->rectangle.Size();
}

}  // namespace engine

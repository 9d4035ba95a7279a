#include "engine/ui/image.h"

#include "engine/render/material.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(Graphic)
REGISTER(Image)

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
    if (!keepsShape || !sprite || sprite->rectangle.height <= 0 || bounds.height <= 0) return bounds;
    const glm::vec2 own = sprite->rectangle.Size();
    const glm::vec2 size = own * std::min(bounds.width / own.x, bounds.height / own.y);
    const glm::vec2 corner = bounds.Center() - size / 2.0f;
    return {corner.x, corner.y, size.x, size.y};
}

void Image::Draw(DrawList& list) {
    const auto area = Area();
    if (!sprite) return list.Fill(area, Shown());
    switch (imageType) {
        case ImageType::Simple:
            return list.Picture(*sprite, area, Shown());
        case ImageType::Sliced:
            return sprite->HasBorder() ? list.NineSlice(*sprite, area, Shown()) : list.Picture(*sprite, area, Shown());
        case ImageType::Tiled:
            return list.Tiled(*sprite, area, Shown());
        case ImageType::Filled:
            return list.Filled(*sprite, area, {fillMethod, fillOrigin, fillAmount, fillClockwise}, Shown());
    }
}

bool Image::IsHit(glm::vec2 point) const {
    if (hitAlpha <= 0 || !sprite) return true;
    const auto area = Area();
    if (!area.Contains(point)) return false;
    const glm::vec2 pixel = (point - area.LowerLeft()) / area.Size() * sprite->rectangle.Size();
    return Color(sprite->Pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y))).a >= hitAlpha;
}

glm::vec2 Image::PreferredSize() const {
    if (!sprite) return {0, 0};
    const auto& border = sprite->border;
    if (imageType == ImageType::Sliced && sprite->HasBorder())
        return {border.left + border.right, border.bottom + border.top};
    return sprite->rectangle.Size();
}

}  // namespace engine

#pragma once

#include "engine/asset/sprite.h"
#include "engine/render/draw_list.h"
#include "engine/ui/graphic.h"

namespace engine {

enum class ImageType { Simple, Sliced, Tiled, Filled };
ENUM_NAMES(ImageType, Simple, Sliced, Tiled, Filled)

/// Shows a sprite, or a plain rectangle without one.
class Image : public Graphic {
    DESCRIBE(Image, Graphic,
             FIELDS(OPTIONAL(sprite), imageType, fillMethod, fillOrigin, fillAmount, fillClockwise, keepsShape, hitAlpha))

 public:
    const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<const Sprite> newSprite) { Change(sprite, std::move(newSprite)); }
    /// Empty without a sprite.
    std::string SpriteName() const { return sprite ? sprite->name : std::string(); }

    ImageType GetType() const { return imageType; }
    void SetType(ImageType newType) { Change(imageType, newType); }
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    void SetFill(FillMethod method, Side origin, bool clockwise = true);
    /// Fits the sprite into the rectangle instead of stretching it.
    void KeepShape(bool keeps) { Change(keepsShape, keeps); }
    /// Pixels fainter than this let pointers through.
    void SetHitAlpha(float least) { hitAlpha = least; }

    /// Gives its rectangle the sprite's size.
    void SetNativeSize();
    /// Takes over everything that makes another one look as it does.
    void CopyLook(const Image& other);

    void Draw(DrawList& list) override;
    bool IsHit(glm::vec2 point) const override;
    glm::vec2 PreferredSize() const override;

 protected:
    /// Where the sprite lies in its own space.
    Rectangle Area() const;

 private:
    std::shared_ptr<const Sprite> sprite;
    ImageType imageType = ImageType::Simple;
    FillMethod fillMethod = FillMethod::Horizontal;
    Side fillOrigin = Side::Left;
    float fillAmount = 1;
    bool fillClockwise = true, keepsShape = false;
    float hitAlpha = 0;
};

}  // namespace engine

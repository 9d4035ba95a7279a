#pragma once

#include <memory>

#include "engine/base/color.h"
#include "engine/render/draw_list.h"
#include "engine/render/subject.h"
#include "engine/scene/component.h"

namespace engine {

struct Sprite;

/// Shows a sprite that stands in the world, its pivot at the object's place. A hundred pixels are one unit long.
class SpriteRenderer : public Component, public Subject {
    DESCRIBE(SpriteRenderer, Component, FIELDS(OPTIONAL(sprite), color, OPTIONAL(material), sortingLayer, sortingOrder))

 public:
    const std::shared_ptr<const Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<const Sprite> newSprite) { Change(sprite, std::move(newSprite)); }
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { Change(color, newColor); }
    /// How it is painted; null for the ordinary way.
    const std::shared_ptr<const Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<const Material> newMaterial) { Change(material, std::move(newMaterial)); }

    const DrawList* PictureFrom(const Viewpoint&) override;
    glm::mat4 PictureToWorld() const override;

 private:
    void Enabled() override { EnterView(*this); }
    void Disabled() override { LeaveView(*this); }

    template <class T>
    void Change(T& field, T value) {
        isFilled &= field == value;
        field = std::move(value);
    }

    std::shared_ptr<const Sprite> sprite;
    Color color = Color::white;
    std::shared_ptr<const Material> material;
    DrawList picture;
    bool isFilled = false;
};

}  // namespace engine

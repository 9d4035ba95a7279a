#pragma once

#include <memory>

#include "engine/base/color.h"
#include "engine/base/rectangle.h"
#include "engine/scene/component.h"

namespace engine {

class DrawList;
class Material;

/// Something that shows in a rectangle on a canvas.
class Graphic : public Component {
    DESCRIBE(Graphic, Component, FIELDS(color, isTarget, OPTIONAL(material)))

 public:
    Color GetColor() const { return color; }
    void SetColor(Color newColor) { Change(color, newColor); }
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { Change(color, color.WithAlpha(alpha)); }

    /// Multiplied into the colour: controls show their state by it.
    void SetTint(Color newTint) { Change(tint, newTint); }

    /// How it is painted; null for the ordinary way.
    const std::shared_ptr<const Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<const Material> newMaterial) { Change(material, std::move(newMaterial)); }

    /// Whether pointers hit it, or what lies behind.
    bool IsTarget() const { return isTarget; }
    void SetTarget(bool canBeHit) { isTarget = canBeHit; }
    /// Asked for points inside the rectangle; in the graphic's own space.
    virtual bool IsHit(glm::vec2) const { return true; }

    /// Draws itself into its own bounds.
    virtual void Draw(DrawList& list) = 0;
    /// The size at which it looks as intended, for layouts; 0 where it does not matter.
    virtual glm::vec2 PreferredSize() const { return {0, 0}; }

 protected:
    /// Sets a field that the picture depends on.
    template <class T>
    void Change(T& field, T value) {
        if (field == value) return;
        field = std::move(value);
        NoteVisualChange();
    }

    /// The colour as it shows.
    Color Shown() const { return color * tint; }

    Color color = Color::white;
    bool isTarget = true;

 private:
    Color tint = Color::white;
    std::shared_ptr<const Material> material;
};

}  // namespace engine

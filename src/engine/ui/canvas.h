#pragma once

#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/render/draw_list.h"
#include "engine/render/subject.h"
#include "engine/scene/component.h"

namespace engine {

class Graphic;
class RectTransform;
class SceneObject;

/// Shows the graphics below it: over the whole screen, or standing in the world. It keeps its picture until something
/// on it changes. One inside another is a part of it, unless it sorts itself.
class Canvas : public Component, public Subject {
    DESCRIBE(Canvas, Component, FIELDS(isInWorld, sortsItself, order))

 public:
    /// Canvases with a higher one lie in front. One inside another counts from there.
    int Order() const;
    void SetOrder(int newOrder);
    bool SortsItself() const { return sortsItself; }
    void SetSortsItself(bool sorts);

    /// Nothing above it draws it.
    bool IsRoot() const;
    /// The canvas that draws an object, or null.
    static Canvas* Of(const SceneObject& object);
    /// All live ones that draw themselves on the screen, from back to front.
    static std::vector<Canvas*> OnScreen();
    /// All live ones that are part of no other, in the world too.
    static std::vector<Canvas*> Outermost();

    /// Whose graphic is in front at a point of the screen, and what lies behind it: only what pointers may hit.
    static std::vector<Graphic*> HitsAt(glm::vec2 screenPoint);
    /// The same of all that shows there, whether pointers hit it or not.
    static std::vector<Graphic*> ShownAt(glm::vec2 screenPoint);

    const DrawList& Picture();
    const DrawList* PictureFrom(const Viewpoint&) override { return &Picture(); }
    glm::mat4 PictureToWorld() const override;
    /// From the canvas's own units, its lower left corner being (0, 0), to the screen.
    std::optional<glm::vec2> ToScreen(glm::vec3 world) const;
    std::optional<glm::vec2> FromScreen(glm::vec2 screenPoint, const RectTransform& space) const;

 private:
    void Enabled() override;
    void Disabled() override;
    /// A canvas on the screen is as large as the screen.
    void FitScreen();
    glm::vec2 Corner() const;
    /// One that sorts itself inside another counts from the outer one's corner all the same.
    const Canvas& Base() const;
    /// From the screen into the world of canvases.
    glm::vec3 WorldAt(glm::vec2 screenPoint) const;
    template <class Finder>
    static std::vector<Graphic*> FindAt(glm::vec2 screenPoint);

    bool isInWorld = false, sortsItself = false;
    int order = 0;

    DrawList list;
    uint64_t filledAt = 0;
    float filledScale = 0;
};

/// Fades what is below it, and can make it deaf.
class CanvasGroup : public Component {
    DESCRIBE(CanvasGroup, Component, FIELDS(alpha, isInteractable, blocksPointers, ignoresGroupsAbove))

 public:
    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha);
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool canBeUsed);
    bool BlocksPointers() const { return blocksPointers; }
    void SetBlocksPointers(bool blocks) { blocksPointers = blocks; }
    bool IgnoresGroupsAbove() const { return ignoresGroupsAbove; }
    void SetIgnoresGroupsAbove(bool ignores);

    /// Whether all groups from that object up let its controls be used.
    static bool LetsUse(const SceneObject& object);

 private:
    float alpha = 1;
    bool isInteractable = true, blocksPointers = true, ignoresGroupsAbove = false;
};

/// What is below shows only inside this rectangle.
class Mask : public Component {
    DESCRIBE(Mask, Component)
};

/// A point on the screen in a rectangle's own space. Nothing when its canvas cannot be seen from there.
std::optional<glm::vec2> ScreenToLocal(const RectTransform& rect, glm::vec2 screenPoint);
/// A point in the world of canvases or cameras, on the screen.
glm::vec2 CanvasToScreen(const RectTransform& rect, glm::vec2 localPoint);

}  // namespace engine

#pragma once

#include "engine/base/color.h"
#include "engine/render/viewpoint.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace engine {

class Texture;
struct ScreenPicture;

/// What a camera puts behind everything that it shows.
enum class Backdrop { Sky, Color, Nothing };
ENUM_NAMES(Backdrop, Sky, Color, Nothing)

/// Pictures the world from the place of its object, on the screen or in a texture.
class Camera : public Component {
    DESCRIBE(Camera, Component,
             FIELDS(isOrthographic, fieldOfView, size, nearest, farthest, viewport, backdrop, background, layers, depth,
                    isOverlay, OPTIONAL(overlays)))

 public:
    /// The camera of the object "Main Camera"; null at any time when there is none.
    static Camera* Main();

    /// For the frame: what all live cameras show. Tells components when they come into view or leave it.
    static void AddViews(ScreenPicture& picture);

    /// Films into its target at once, also while it is switched off and so no part of the frame.
    void Film() const;

    /// Where it stands right now, for projections in both directions.
    Viewpoint View() const;
    glm::vec3 ToScreen(glm::vec3 world) const { return View().ToScreen(world); }
    glm::vec3 FromScreen(glm::vec3 point) const { return View().FromScreen(point); }
    Ray Through(glm::vec2 screenPoint) const { return View().Through(screenPoint); }

    bool isOrthographic = false;
    float fieldOfView = 60, size = 5, nearest = 0.3f, farthest = 1000;
    Rectangle viewport{0, 0, 1, 1};
    Backdrop backdrop = Backdrop::Sky;
    Color background = Color::black;
    LayerMask layers = AllLayers;
    int depth = 0;           ///< cameras with a higher one draw over the others
    bool isOverlay = false;  ///< shows only as one of another camera's overlays
    std::vector<Ref<Camera>> overlays;
    std::shared_ptr<const Texture> target;  ///< none: the screen

 private:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace engine

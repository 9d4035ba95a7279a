#pragma once

#include <functional>

#include "engine/render/camera.h"
#include "engine/tween/tween.h"

namespace engine {
class Shape;
}

namespace client {

using namespace engine;

/// The part of a map that shows: its middle, in the world, and half its height.
struct MapView {
    glm::vec2 middle{0, 0};
    float size = 0;
};

/// The camera of a map, over the scene and under the screens. The player drags it and zooms; code lets it glide. It
/// never shows what lies beyond the map.
class MapControl : public Component {
    DESCRIBE(MapControl, Component, FIELDS(bounds, zoomScaleMin, zoomScaleMax))

 public:
    /// What shows now, and what will when a glide is through.
    MapView View() const;
    MapView Goal() const { return glide.IsRunning() ? goal : View(); }
    void Show(MapView view) {
        glide.Kill();
        Place(view);
    }
    void GlideTo(MapView view, float seconds);
    Task<> Rest() { return glide.Ended(this); }
    /// As near as can be, with that place at a point of the frame in which screens stand, given in fractions of it.
    MapView Near(glm::vec2 place, glm::vec2 framePoint) const;

    Camera& GetCamera() const { return *Get<Camera>(); }

    /// Off while a screen lies over the map.
    bool canBeMoved = true;
    /// How much of the frame's width a panel covers from the left. What lies beyond the map may be there.
    std::function<float()> covered;

 private:
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    Task<> StandBeforeScene();

    void Drag();
    void Pinch();
    void TurnWheel();
    /// By one step a frame.
    void Zoom(bool nearer);

    void Place(MapView view);
    MapView Inside(MapView view, float coveredPart) const;
    glm::vec2 PointerPlace() const;

    Ref<Shape> bounds;
    float zoomScaleMin = 0, zoomScaleMax = 0;  ///< half the height that shows, at its nearest and farthest

    Tween glide;
    MapView goal;
    std::optional<glm::vec2> grabbed;  // the place under the finger that drags
    std::optional<float> pinch;        // how far apart two fingers were when they touched
};

}  // namespace client

#pragma once

#include <optional>
#include <vector>

#include "engine/base/color.h"
#include "engine/render/viewpoint.h"

namespace engine {

class DrawList;
class Material;
struct Mesh;
class Texture;

/// The light that falls on meshes, and the fog between them and who looks.
struct Daylight {
    glm::vec3 ambient{1}, sun{0}, toSun{0, 1, 0};
    glm::vec3 fog{0};
    float fogStart = 1e9f, fogEnd = 2e9f;
};

/// What one camera shows.
struct View {
    /// A canvas that stands in the world; the matrix leads there from the canvas's own units.
    struct Canvas {
        const DrawList* list;
        glm::mat4 toWorld{1};
    };
    /// A part of a mesh, in its material.
    struct Solid {
        const Mesh* mesh;
        size_t part = 0;
        std::shared_ptr<const Material> material;
        glm::mat4 toWorld{1};
    };

    Viewpoint from;
    std::shared_ptr<const Texture> target;  ///< none: the screen
    std::optional<Color> background;        ///< none: what was drawn before shows through, as with an overlay
    std::shared_ptr<const Material> sky;    ///< in place of a plain background
    Daylight light;
    std::vector<Solid> solids;     ///< see-through ones last; they hide each other and the canvases behind
    std::vector<Canvas> canvases;  ///< from back to front
    bool isOverlay = false;        ///< lies over the view before it
};

/// All that the player sees: views from back to front, and in front of them the canvases that lie on the screen itself.
struct ScreenPicture {
    std::vector<View> views;
    std::vector<const DrawList*> canvases;
};

/// Adds to the picture of every frame; made at namespace scope: `const PictureSource canvases{&AddCanvases};`
struct PictureSource {
    explicit PictureSource(void (*add)(ScreenPicture& picture));
};

}  // namespace engine

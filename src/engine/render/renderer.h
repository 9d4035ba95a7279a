#pragma once

#include <memory>

namespace engine {

class RenderFeature;
class Texture;
struct ScreenPicture;
struct View;

/// Draws by the context of the open window.
class Renderer {
 public:
    /// Draws and shows the picture, unless nothing in it has changed since the last one; tells whether it did.
    static bool Show(const ScreenPicture& picture);
    /// For changes that a picture does not tell, such as another setting of a feature: the next one is drawn in any
    /// case.
    static void ShowAnew();
    /// While it rests, frames are not drawn, which takes most of the time on a machine without a graphics card.
    static void SetResting(bool rests);
    static bool IsResting();

    /// Draws one view into its target at once, beside the frames' pictures.
    static void Film(const View& view);

    /// What the player sees, as it was last drawn.
    static std::shared_ptr<Texture> ReadScreen();
    /// What was drawn into a target.
    static std::shared_ptr<Texture> ReadTarget(const Texture& target);

    static void AddFeature(std::shared_ptr<RenderFeature> feature);
    static void RemoveFeature(const std::shared_ptr<RenderFeature>& feature);

    /// Draw calls of the last picture.
    static int DrawCalls();
};

}  // namespace engine

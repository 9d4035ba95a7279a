#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/rectangle.h"

namespace engine {

/// The display as the program sees it. Without a window it answers like one of 1280 × 720, never with nothing.
class Screen {
 public:
    struct Facts {
        glm::ivec2 size{1280, 720};  ///< in pixels that are drawn
        Rectangle safeArea{0, 0, 1280, 720};
        float dotsPerInch = 96;
        float refreshRate = 60;
        bool isFullScreen = false;
        bool hasWindow = false;                            ///< whose size the player can choose; a phone has none
        std::vector<glm::ivec2> resolutions{{1280, 720}};  ///< that the display offers, each once
    };

    static int Width() { return Now().size.x; }
    static int Height() { return Now().size.y; }
    /// Of a canvas over the whole screen. It is 720 units high, and higher only where 1280 would not fit in width.
    static float PixelsPerUnit();
    /// The part without notches, rounded corners and system bars, in pixels.
    static const Rectangle& SafeArea() { return Now().safeArea; }
    static const Facts& Now();

    /// Gives the window another size. A full screen keeps the display's own, whatever is asked for.
    static void SetResolution(int width, int height, bool fullScreen);
    /// Draws with no more pixels than that on the shorter side; dense displays then stretch the picture. 0: no limit.
    static void SetMostPixels(int onShorterSide);
    /// The size at which a display of that many pixels is drawn.
    static glm::ivec2 Limit(glm::ivec2 pixels);

    /// How fast frames follow each other. With `verticalSyncs` above 0 the display sets the pace; a rate below 1 means
    /// as fast as it goes. Only each `interval`-th frame is drawn.
    struct Pace {
        int verticalSyncs = 1, rate = 0, interval = 1;
    };
    static const Pace& FramePace();
    static void SetFramePace(const Pace& pace);

    /// For the window, and for tests.
    static void Set(Facts facts);
};

}  // namespace engine

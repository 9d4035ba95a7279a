#pragma once

namespace client {

/// What lies over what on the screen. Canvases inside one of these count from its order, so up to 999 of them fit
/// between it and the next.
enum CanvasOrder : int {
    ScenePictures = -100,  ///< of the login page
    Screens = 0,
    LoadingScreen = 1000,
    LoadingScene = 2000,
    Announcements = 3000,
    Dialogs = 4000,  ///< and all other popups, each in its place; the curtain falls behind what the player is asked
    Messages = 5000,
    TutorialMask = 6000,
    PleaseWait = 7000,
    Freeze = 31000,
    Curtain = 32760,
};

}  // namespace client

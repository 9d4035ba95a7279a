#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace engine {

/// The program's only window, with the OpenGL ES context that everything is drawn by. Where there is no display it is
/// unseen, and all else is the same. For the frame loop; other code asks Screen and Input.
class Window {
 public:
    struct Look {
        std::string title;
        int width = 1280, height = 720;
        bool isUnseen = false;  ///< even though there is a display
    };
    /// Raises std::runtime_error where nothing can be drawn at all.
    static void Open(const Look& look);
    static bool IsOpen();
    /// False where the player cannot see it, for want of a display.
    static bool IsSeen();

    /// Hands what the player and the system did since the last call to Input and Screen.
    static void TakeEvents();
    /// In front of all other windows.
    static bool IsFocused();
    /// The player closed it, or the system ends the program.
    static bool WantsToClose();
    /// The program wants to end, as if the player had closed it.
    static void AskToClose();
    static void SetSize(int width, int height, bool fullScreen);
    /// Tells Screen anew what the display is like.
    static void ReadScreen();

    /// In pixels of the display, of which Screen may draw fewer.
    static glm::ivec2 DisplaySize();
    /// Shows what was drawn since the last call.
    static void Present();
    /// Waits until the next frame is due by Screen::FramePace.
    static void WaitForFrame();

    /// Ends the program at once. The window and its context are left to the system, which is quicker and safer at it
    /// than the drivers' own clean-up.
    [[noreturn]] static void EndProgram(int code);
};

}  // namespace engine

#pragma once

#include <string>

#include "core/ui_type.h"

namespace client {

/// How a screen stands among the others.
struct ScreenSettings {
    enum class LayerType { Background = 0, FixedRatio = 1, Foreground = 2, Popup = 3, Exclusive = 4 };
    struct SafeAreaConfig {
        bool top = false, bottom = false, left = false, right = false;
    };

    /// A popup lies over the normal screens; a fixed screen is on no stack, so that a back press never reaches it.
    bool isPopup = false, isFixed = false;
    /// Stands in the 16 : 9 frame, and what is behind it cannot be touched.
    bool isFixedRatio = true;
    bool dontDestroy = false;  ///< a close keeps it
    LayerType layer = LayerType::Background;
    int canvasOrder = 0;           ///< of those that stand beside the layers, on a canvas of their own
    SafeAreaConfig safeArea = {};  ///< the sides on which it keeps clear of notches
};

const ScreenSettings& SettingsOf(UIType type);
/// Whether it takes the place of others: neither a popup nor fixed.
bool IsFull(UIType type);
/// For tests.
void SetSettings(UIType type, const ScreenSettings& settings);

/// The class of a screen: the one that bears its name, but for a few. `UnbuiltUI` while there is none.
std::string ScreenClassOf(UIType type);

}  // namespace client

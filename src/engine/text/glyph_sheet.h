#pragma once

#include <cstdint>

#include "engine/base/rectangle.h"

namespace engine {

struct GlyphLook {
    uint32_t glyph = 0;
    int pixelSize = 0;
    bool isBold = false, isItalic = false;
    float outline = 0;  ///< above 0: the glyph grown by a line of so many pixels, to lie under the glyph itself
};

/// A glyph's picture on the GlyphPage. It is empty for a blank.
struct GlyphPicture {
    Rectangle area;  ///< in pixels from the pen, y up
    Rectangle source;
};

/// Draws every glyph once, when it is first needed, and packs the pictures on the GlyphPage. A full page begins anew:
/// GlyphPage::Revision then tells whoever kept a picture to ask again.
class GlyphSheet {
 public:
    static GlyphPicture Picture(const GlyphLook& look);
};

}  // namespace engine

#pragma once

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// One weight of the font as the libraries know it: FreeType draws its glyphs, HarfBuzz shapes texts with it.
/// Both are null where the font is not installed. Only for Font and GlyphSheet.
struct FontFace {
    FT_FaceRec_* drawer = nullptr;
    hb_font_t* shaper = nullptr;

    static const FontFace& Of(bool isBold);
};

}  // namespace engine

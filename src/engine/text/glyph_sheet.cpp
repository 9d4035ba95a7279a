/*
 * Draws glyphs as coverage bitmaps and packs them into the shared glyph page, remembering where
 * each one went. A request becomes a Key; a known Key is answered from the map, a new one is
 * loaded, slanted, outlined, rendered and put on the current shelf. A full page is cleared and all
 * places are forgotten, so a returned picture holds only for the page revision it was made in.
 */
#include "engine/text/glyph_sheet.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H

#include <unordered_map>

#include "engine/base/process_state.h"
#include "engine/render/glyph_page.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {

/// What a picture is found by.
struct Key {
    uint32_t glyph;
    uint16_t pixelSize;
    uint8_t outline;  // in quarters of a pixel
    uint8_t style;
    // Clamped before narrowing, so big values can't wrap round to small ones. Outlines are cut to
    // quarters: 1.3 becomes 5, drawn as 1.25 pixels. Bold is bit 0 of style and italic bit 1.
    explicit Key(const GlyphLook& look)
        : glyph(look.glyph),
          pixelSize(uint16_t(std::clamp(look.pixelSize, 1, 1024))),
          outline(uint8_t(std::clamp(look.outline * 4, 0.f, 255.f))),
          style(uint8_t(look.isBold | look.isItalic << 1)) {}
    friend bool operator==(const Key&, const Key&) = default;
};
struct KeyHash {
    size_t operator()(const Key& key) const {
        // The fields fill 64 bits without overlapping: glyph 32, size 16, outline 8, style 8.
        const uint64_t look = uint64_t{key.pixelSize} << 16 | uint64_t{key.outline} << 8 | key.style;
        return std::hash<uint64_t>()(uint64_t{key.glyph} << 32 | look);
    }
};

/// Pictures stand in shelves, each as high as its highest one so far.
struct Sheet {
    std::unordered_map<Key, GlyphPicture, KeyHash> pictures;
    int revision = GlyphPage::Revision();
    int x = 0, y = 0, shelfHeight = 0;

    // A fresh Sheet also reads the page's revision anew, so this must come after Clear.
    void Forget() { *this = {}; }

    Rectangle Put(int width, int height, std::span<const uint8_t> coverage) {
        constexpr int gap = 1;  // smoothing looks that far beyond a picture
        if (x + width + gap > GlyphPage::Size()) {
            x = 0;
            y += shelfHeight;
            shelfHeight = 0;
        }
        // Tested after the change of shelf, which may have raised y. Draw lets through only
        // pictures smaller than the page, so one always fits at 0, 0 with its gap.
        if (y + height + gap > GlyphPage::Size()) {
            GlyphPage::Clear();
            Forget();
        }
        const auto place = GlyphPage::Put(x, y, width, height, coverage);
        shelfHeight = std::max(shelfHeight, height + gap);
        x += width + gap;
        return place;
    }
};
ProcessState<Sheet> sheet;

/// Makes the glyph's outline wider on the outside.
void Grow(FT_Glyph& glyph, FT_Library library, int quarterPixels) {
    static const FT_Stroker stroker = [library] {
        FT_Stroker made = nullptr;
        FT_Stroker_New(library, &made);
        return made;
    }();
    // The radius is in 64ths of a pixel, so a quarter is 16: an outline of 1.5 pixels is 6
    // quarters, or 96.
    FT_Stroker_Set(stroker, quarterPixels * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Replaces glyph with its outer border and frees the old one.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
}

GlyphPicture Draw(const Key& key, bool isBold, bool isItalic) {
    const FT_Face face = FontFace::Of(isBold).drawer;
    FT_Glyph glyph = nullptr;
    if (!face || FT_Set_Pixel_Sizes(face, 0, key.pixelSize) != 0) return {};
    if (FT_Load_Glyph(face, key.glyph, FT_LOAD_NO_HINTING) != 0 || FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (isItalic) {
        FT_Matrix slant{0x10000, 0x3400, 0, 0x10000};  // to the right by a fifth of the height
        FT_Glyph_Transform(glyph, &slant, nullptr);
    }
    // Grown after slanting, or the slant would distort the outline's even width.
    if (key.outline > 0) Grow(glyph, face->glyph->library, key.outline);

    GlyphPicture picture;
    // On success the bitmap replaces the outline glyph, on failure the outline stays; either way
    // FT_Done_Glyph below frees what is left.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const auto& bitmap = drawn->bitmap;
        const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
        if (width > 0 && height > 0 && std::max(width, height) < GlyphPage::Size()) {
            std::vector<uint8_t> coverage;
            coverage.reserve(size_t(width) * size_t(height));
            for (int row = 0; row < height; ++row) {
                // Rows are stepped by pitch, as they may be padded, but only width bytes are
                // copied.
                const auto* pixels = bitmap.buffer + row * bitmap.pitch;
                coverage.insert(coverage.end(), pixels, pixels + width);
            }
            // Measured from the baseline up: a top of 20 with a height of 26 puts the lower edge
            // at -6.
            picture.area = {float(drawn->left), float(drawn->top - height), float(width), float(height)};
            picture.source = sheet->Put(width, height, coverage);
        }
    }
    FT_Done_Glyph(glyph);
    return picture;
}

}  // namespace

GlyphPicture GlyphSheet::Picture(const GlyphLook& look) {
    // The page may have been cleared elsewhere, which makes the remembered places worthless.
    if (sheet->revision != GlyphPage::Revision()) sheet->Forget();
    const Key key(look);
    if (const auto known = sheet->pictures.find(key); known != sheet->pictures.end()) return known->second;
    const auto drawn = Draw(key, look.isBold, look.isItalic);  // may begin a new page, so only then it is kept
    // Empty pictures, such as a blank's, are kept too and not drawn again.
    return sheet->pictures[key] = drawn;
}

}  // namespace engine

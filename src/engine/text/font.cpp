#include "engine/text/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H
#include <hb-ft.h>

#include <array>
#include <map>
#include <unordered_map>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/render/glyph_page.h"

namespace engine {
namespace {

std::filesystem::path folder = "/usr/share/fonts/opentype/noto";
float fixedWidth = 0;

/// One weight of the font: FreeType draws it, HarfBuzz shapes with it.
struct Face {
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;

    Face(FT_Library library, const char* file) {
        const std::string path = folder / file;
        // The collection holds several countries' forms; ours is found by its name.
        for (FT_Long i = 0; FT_New_Face(library, path.c_str(), i, &face) == 0; ++i) {
            if (std::string_view(face->family_name) == "Noto Sans CJK TC") break;
            const bool isLast = i + 1 >= face->num_faces;
            FT_Done_Face(face);
            face = nullptr;
            if (isLast) break;
        }
        if (!face) {
            Log::Error("no font Noto Sans CJK TC in {}", path);
            return;
        }
        FT_Set_Char_Size(face, 0, 1000 * 64, 72, 72);
        shaper = hb_ft_font_create(face, nullptr);
        hb_ft_font_set_load_flags(shaper, FT_LOAD_NO_HINTING);
    }
};

struct Fonts {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::array<Face, 2> faces;

    Fonts() : library(Start()), faces{Face(library, "NotoSansCJK-Regular.ttc"), Face(library, "NotoSansCJK-Bold.ttc")} {
        FT_Stroker_New(library, &stroker);
    }
    static FT_Library Start() {
        FT_Library started = nullptr;
        FT_Init_FreeType(&started);
        return started;
    }
};

/// Never freed: fonts are needed to the last picture.
Fonts& All() {
    static auto* fonts = new Fonts;
    return *fonts;
}

struct GlyphKey {
    uint32_t glyph;
    uint16_t pixelSize;
    uint8_t isBold;
    uint8_t outline;  // in quarters of a pixel
    friend bool operator==(const GlyphKey&, const GlyphKey&) = default;
};
struct KeyHash {
    size_t operator()(const GlyphKey& key) const {
        return (size_t{key.glyph} << 32) ^ (size_t{key.pixelSize} << 16) ^ (size_t{key.isBold} << 8) ^ key.outline;
    }
};

/// Glyphs stand on the page in shelves, each as high as its first glyph. A full page begins anew.
struct Sheet {
    std::unordered_map<GlyphKey, GlyphPicture, KeyHash> pictures;
    int revision = GlyphPage::Revision();
    int x = 0, y = 0, shelfHeight = 0;

    Rectangle Put(int width, int height, std::span<const uint8_t> coverage) {
        if (x + width + 1 > GlyphPage::size) {
            x = 0;
            y += shelfHeight;
            shelfHeight = 0;
        }
        if (y + height + 1 > GlyphPage::size) {
            GlyphPage::Clear();
            Forget();
        }
        shelfHeight = std::max(shelfHeight, height + 1);
        const auto place = GlyphPage::Put(x, y, width, height, coverage);
        x += width + 1;
        return place;
    }
    void Forget() {
        pictures.clear();
        revision = GlyphPage::Revision();
        x = y = shelfHeight = 0;
    }
};
ProcessState<Sheet> sheet;

GlyphPicture Draw(const GlyphKey& key) {
    const auto face = All().faces[key.isBold].face;
    if (!face) return {};
    FT_Set_Pixel_Sizes(face, 0, key.pixelSize);
    FT_Glyph glyph = nullptr;
    if (FT_Load_Glyph(face, key.glyph, FT_LOAD_NO_HINTING) != 0 || FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (key.outline > 0) {
        FT_Stroker_Set(All().stroker, key.outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, All().stroker, false, true);
    }
    GlyphPicture picture;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const auto& bitmap = drawn->bitmap;
        const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
        if (width > 0 && height > 0 && width < GlyphPage::size && height < GlyphPage::size) {
            std::vector<uint8_t> coverage;
            for (int row = 0; row < height; ++row)
                coverage.insert(coverage.end(), bitmap.buffer + row * bitmap.pitch,
                                bitmap.buffer + row * bitmap.pitch + width);
            picture.area = {float(drawn->left), float(drawn->top - height), float(width), float(height)};
            picture.source = sheet->Put(width, height, coverage);
        }
    }
    FT_Done_Glyph(glyph);
    FT_Set_Char_Size(face, 0, 1000 * 64, 72, 72);  // as the shaper needs it
    return picture;
}

}  // namespace

void Font::SetFolder(std::filesystem::path of) {
    folder = std::move(of);
}

void Font::SetFixedWidth(float width) {
    fixedWidth = width;
}

std::vector<ShapedGlyph> Font::Shape(std::u32string_view text, bool isBold) {
    std::vector<ShapedGlyph> glyphs;
    auto* shaper = fixedWidth > 0 ? nullptr : All().faces[isBold].shaper;
    if (!shaper) {
        for (uint32_t i = 0; i < text.size(); ++i) glyphs.push_back({0, i, fixedWidth > 0 ? fixedWidth : 1, 0, 0});
        return glyphs;
    }
    auto* buffer = hb_buffer_create();
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), 0, int(text.size()));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(shaper, buffer, nullptr, 0);
    unsigned count = 0;
    const auto* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const auto* positions = hb_buffer_get_glyph_positions(buffer, &count);
    constexpr float toSize = 1 / (64 * 1000.0f);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, float(positions[i].x_advance) * toSize,
                          float(positions[i].x_offset) * toSize, float(positions[i].y_offset) * toSize});
    hb_buffer_destroy(buffer);
    return glyphs;
}

const GlyphPicture& Font::Picture(uint32_t glyph, bool isBold, int pixelSize, float outline) {
    if (sheet->revision != GlyphPage::Revision()) sheet->Forget();
    const GlyphKey key{glyph, uint16_t(std::clamp(pixelSize, 1, 512)), isBold,
                       uint8_t(std::clamp(outline * 4, 0.f, 255.f))};
    if (const auto known = sheet->pictures.find(key); known != sheet->pictures.end()) return known->second;
    const auto drawn = Draw(key);  // may begin a new page
    return sheet->pictures[key] = drawn;
}

}  // namespace engine

#include "engine/text/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>

#include "engine/base/log.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {

std::filesystem::path folder = "/usr/share/fonts/opentype/noto";
float fixedWidth = 0;

FontFace Open(FT_Library library, const char* file) {
    const std::string path = folder / file;
    // The collection holds the forms of several countries; ours is found by its name.
    FT_Face face = nullptr;
    for (FT_Long i = 0, count = 1; i < count && FT_New_Face(library, path.c_str(), i, &face) == 0; ++i) {
        if (std::string_view(face->family_name) == "Noto Sans CJK TC") {
            // HarfBuzz reads the widths by itself, so the face is free to take whatever size is drawn.
            hb_face_t* tables = hb_ft_face_create_referenced(face);
            return {face, hb_font_create(tables)};
        }
        count = face->num_faces;
        FT_Done_Face(face);
    }
    Log::Error("no font Noto Sans CJK TC in {}", path);
    return {};
}

char32_t Shown(char32_t character) {
    return character < ' ' || character == 0x7F ? U' ' : character;
}

/// Whether it has letters, but no Chinese characters or marks.
bool IsWestern(std::u32string_view text) {
    const auto isLetter = [](char32_t code) { return (code | 32) >= 'a' && (code | 32) <= 'z'; };
    const auto isWide = [](char32_t code) { return code >= 0x2E80; };
    return std::ranges::any_of(text, isLetter) && std::ranges::none_of(text, isWide);
}

}  // namespace

const FontFace& FontFace::Of(bool isBold) {
    // Never freed: texts are drawn to the very end.
    static const auto* faces = [] {
        FT_Library library = nullptr;
        FT_Init_FreeType(&library);
        return new std::array{Open(library, "NotoSansCJK-Regular.ttc"), Open(library, "NotoSansCJK-Bold.ttc")};
    }();
    return (*faces)[isBold];
}

void Font::SetFolder(std::filesystem::path of) {
    folder = std::move(of);
}

void Font::SetFixedWidth(float width) {
    fixedWidth = width;
}

std::vector<ShapedGlyph> Font::Shape(std::u32string_view text, bool isBold) {
    std::vector<ShapedGlyph> glyphs;
    if (fixedWidth > 0 || !FontFace::Of(isBold).shaper) {
        for (uint32_t i = 0; i < text.size(); ++i) glyphs.push_back({0, i, fixedWidth > 0 ? fixedWidth : 1, 0, 0});
        return glyphs;
    }
    const FontFace& face = FontFace::Of(isBold);
    auto* buffer = hb_buffer_create();
    for (uint32_t i = 0; i < text.size(); ++i) hb_buffer_add(buffer, Shown(text[i]), i);
    hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("zh-Hant", -1));  // not the device's: same look everywhere
    hb_buffer_guess_segment_properties(buffer);
    const auto feature = [](hb_tag_t tag, bool isOn) {
        return hb_feature_t{tag, isOn, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    };
    const hb_feature_t features[] = {
        feature(HB_TAG('l', 'i', 'g', 'a'), false),  // joined letters, as in "office", could not appear one by one
        feature(HB_TAG('p', 'w', 'i', 'd'), IsWestern(text)),  // else quotes take the room of a Chinese character
    };
    hb_shape(face.shaper, buffer, features, std::size(features));

    unsigned count = 0;
    const auto* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const auto* positions = hb_buffer_get_glyph_positions(buffer, &count);
    const float toSize = 1 / static_cast<float>(face.drawer->units_per_EM);
    glyphs.reserve(count);
    for (unsigned i = 0; i < count; ++i) {
        const uint32_t glyph = infos[i].codepoint ? infos[i].codepoint : FT_Get_Char_Index(face.drawer, U'□');
        glyphs.push_back({glyph, infos[i].cluster, float(positions[i].x_advance) * toSize,
                          float(positions[i].x_offset) * toSize, float(positions[i].y_offset) * toSize});
    }
    hb_buffer_destroy(buffer);
    return glyphs;
}

}  // namespace engine

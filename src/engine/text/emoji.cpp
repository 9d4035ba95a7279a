/*
 * Splits coloured pictures off a text and turns each into a square sprite. Take decides by
 * characters alone where a picture begins and ends. Picture shapes that piece into one glyph,
 * looks the glyph up in a map and draws it on the first request. Both lean on one face opened on
 * first use; while its shaper is null, Take finds nothing and Picture returns null.
 */
#include "engine/text/emoji.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>

#include <algorithm>
#include <map>

#include "engine/asset/sprite.h"
#include "engine/base/process_state.h"
#include "engine/base/utf16.h"
#include "engine/text/font_face.h"

namespace engine {
namespace {

constexpr char32_t joiner = 0x200D, asPicture = 0xFE0F, keyCap = 0x20E3;

const FontFace& Face() {
    // Never freed: texts are drawn to the very end.
    static const auto* face = [] {
        auto* made = new FontFace;
        FT_Library library = nullptr;
        FT_Init_FreeType(&library);
        constexpr const char* path = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
        // A failure leaves shaper null, and that, not drawer, is what the other functions check.
        // The size is chosen by index because the font holds its pictures as bitmaps of fixed
        // sizes.
        if (FT_New_Face(library, path, 0, &made->drawer) != 0 || FT_Select_Size(made->drawer, 0) != 0) return made;
        made->shaper = hb_ft_font_create_referenced(made->drawer);
        return made;
    }();
    return *face;
}

bool IsFlagLetter(char32_t code) {
    return code >= 0x1F1E6 && code <= 0x1F1FF;
}

bool Changes(char32_t code) {
    const bool isSkin = code >= 0x1F3FB && code <= 0x1F3FF, isTag = code >= 0xE0020 && code <= 0xE007F;
    return isSkin || isTag || code == asPicture || code == keyCap;
}

bool Begins(char32_t code, char32_t next) {
    constexpr char32_t firstOfPictures = 0x1F000, firstSign = 0xA9, firstOfChinese = 0x3000;
    // These count only with the picture mark behind them: a plain 1 stays text, while 1, U+FE0F,
    // U+20E3 is a key cap.
    const bool isLetter = code < firstSign || (code >= firstOfChinese && code < firstOfPictures);
    if (isLetter && next != asPicture) return false;
    if (code < ' ' || !Face().shaper || FT_Get_Char_Index(Face().drawer, code) == 0) return false;
    if (code >= firstOfPictures || next == asPicture) return true;
    const auto* letters = FontFace::Of(false).drawer;
    // Signs in between, such as arrows, stay text where the text font has them.
    return letters && FT_Get_Char_Index(const_cast<FT_Face>(letters), code) == 0;
}

/// The font's picture of it; 0 for none.
uint32_t GlyphOf(const std::string& emoji) {
    const FontFace& face = Face();
    if (!face.shaper) return 0;
    auto* buffer = hb_buffer_create();
    hb_buffer_add_utf8(buffer, emoji.data(), int(emoji.size()), 0, int(emoji.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(face.shaper, buffer, nullptr, 0);
    unsigned count = 0;
    const auto* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    // After shaping, codepoint is a glyph index. If the font can't join the sequence, several
    // glyphs come out and the first stands for all.
    const uint32_t glyph = count > 0 ? glyphs[0].codepoint : 0;
    hb_buffer_destroy(buffer);
    return glyph;
}

std::shared_ptr<const Sprite> Draw(uint32_t glyph) {
    const FontFace& face = Face();
    if (glyph == 0 || FT_Load_Glyph(face.drawer, glyph, FT_LOAD_COLOR | FT_LOAD_RENDER) != 0) return nullptr;

    const auto& bitmap = face.drawer->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.rows == 0) return nullptr;
    // In the middle of a square, as it stands in a line; its rows come from the top down.
    const int width = int(bitmap.width), height = int(bitmap.rows), side = std::max(width, height);
    std::vector<Color32> pixels(size_t(side) * size_t(side));
    for (int y = 0; y < height; ++y) {
        // Starts from the last row, so the sprite's row 0 is the bottom one.
        const auto* from = bitmap.buffer + (height - 1 - y) * bitmap.pitch;
        auto* to = &pixels[size_t((y + (side - height) / 2) * side + (side - width) / 2)];
        for (int x = 0; x < width; ++x, from += 4) {
            // FreeType's colours are already multiplied by alpha, so they are divided again: 64 at
            // alpha 128 becomes 127. The 1 avoids dividing by zero on clear pixels.
            const int alpha = std::max<int>(from[3], 1);
            const auto whole = [alpha](int part) { return uint8_t(std::min(part * 255 / alpha, 255)); };
            to[x] = {whole(from[2]), whole(from[1]), whole(from[0]), from[3]};
        }
    }
    return Sprite::Of(std::make_shared<Texture>(fmt::format("emoji {}", glyph), side, side, std::move(pixels)));
}

/// By glyph: one can be spelt in many ways.
ProcessState<std::map<uint32_t, std::shared_ptr<const Sprite>>> pictures;

}  // namespace

std::string Emoji::Take(std::string_view& text) {
    std::string_view rest = text;
    // Looks ahead on a copy, so rest stays where it is. The zero at the end matches no test below
    // and ends the loop.
    const auto next = [&rest] {
        std::string_view behind = rest;
        return behind.empty() ? U'\0' : TakeCharacter(behind);
    };
    const char32_t first = TakeCharacter(rest);
    if (!Begins(first, next())) return {};
    // Just two letters make a flag, so four in a row give two flags on two calls.
    if (IsFlagLetter(first) && IsFlagLetter(next())) TakeCharacter(rest);
    // A joiner also takes whatever character follows it, which Changes alone would refuse: man,
    // joiner, woman comes off as one piece.
    while (Changes(next()) || next() == joiner)
        if (TakeCharacter(rest) == joiner && !rest.empty()) TakeCharacter(rest);
    const std::string taken(text.substr(0, text.size() - rest.size()));
    text = rest;
    return taken;
}

std::shared_ptr<const Sprite> Emoji::Picture(const std::string& emoji) {
    // The font may have glyphs for plain digits too, which must not become pictures. An empty
    // string also ends here.
    if (std::ranges::all_of(emoji, [](char c) { return uint8_t(c) < 0x80; })) return nullptr;
    const uint32_t glyph = GlyphOf(emoji);
    const auto known = pictures->find(glyph);
    // Null is kept as well, so a glyph that can't be drawn is tried once.
    return known != pictures->end() ? known->second : (*pictures)[glyph] = Draw(glyph);
}

}  // namespace engine

/*
 * Lays out and draws text, with pictures and links in it. Layout, PreferredSize, LinkAt and Draw
 * all go through Arrange, which redoes the layout only when text, tags, style or box differ from
 * the last time, so setters need not touch it. TextSprites supplies the pictures from lists that
 * all labels share.
 */
#include "engine/ui/label.h"

#include "engine/asset/sprite.h"
#include "engine/base/format.h"
#include "engine/base/process_state.h"
#include "engine/render/draw_list.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/text/emoji.h"
#include "engine/text/glyph_sheet.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

ProcessState<std::vector<TextSprites::List>> spriteLists;

}  // namespace

REGISTER(Label)

void TextSprites::SetLists(std::vector<List> lists) {
    *spriteLists = std::move(lists);
    // Any text may show a picture from the lists, so every outermost canvas counts as changed.
    for (auto* canvas : Canvas::Outermost()) canvas->NoteVisualChange();
}

std::shared_ptr<const Sprite> TextSprites::Find(const std::string& nameOrIndex) {
    const auto index = ToNumber<size_t>(nameOrIndex);
    for (const auto& list : *spriteLists) {
        // Each list counts from 0 on its own: index 5 passes over a list of three and takes the
        // sixth picture of the next one that is long enough. Names are compared where the index
        // does not fit, and emoji come last.
        if (index && *index < list.size()) return list[*index];
        for (const auto& sprite : list)
            if (sprite && sprite->name == nameOrIndex) return sprite;
    }
    return Emoji::Picture(nameOrIndex);
}

void Label::SetText(std::string newText) {
    Change(text, std::move(newText));
}

void Label::SetTags(bool on) {
    Change(hasTags, on);
}

void Label::Arrange() const {
    const glm::vec2 box = Rect().Size();
    // The box starts below zero, which stands for "never arranged" and forces the first pass.
    const bool isSameText = arranged.box.x >= 0 && arranged.text == text && arranged.hasTags == hasTags;
    if (isSameText && arranged.style == style && arranged.box == box) return;
    preferred.reset();
    // A new style or size only arranges anew; the text is read again only when it or its tags
    // change.
    if (!isSameText) layout.SetText(text, hasTags);
    layout.Arrange(style, box);
    // Kept at zero or above, so that a negative size is not taken for "never arranged".
    arranged = {text, hasTags, style, glm::max(box, glm::vec2(0))};
}

const TextLayout& Label::Layout() const {
    Arrange();
    return layout;
}

glm::vec2 Label::PreferredSize() const {
    Arrange();
    if (!preferred) {
        const float width = Rect().Width();
        preferred = PreferredSize(0);
        // A wrapping text 300 wide in a label of 120 wishes for 300 in width, but for the height
        // it has at 120.
        if (style.wraps && width > 0 && width < preferred->x) preferred->y = PreferredSize(width).y;
    }
    return *preferred;
}

glm::vec2 Label::PreferredSize(float width) const {
    return glm::ceil(Layout().PreferredSize(style, width));
}

const TextLink* Label::LinkAt(glm::vec2 screenPoint) const {
    const auto local = ScreenToLocal(Rect(), screenPoint);
    if (!local) return nullptr;
    const auto bounds = Rect().Bounds();
    const int character = Layout().CharacterAt(*local - glm::vec2(bounds.x, bounds.Top()));
    // A link in characters that do not show yet cannot be hit.
    return IsHidden(character) ? nullptr : Layout().LinkAt(character);
}

void Label::Draw(DrawList& list) {
    const auto bounds = Rect().Bounds();
    const glm::vec2 corner(bounds.x, bounds.Top());
    const float scale = list.PixelsPerUnit();
    const Color shown = Shown();
    const auto& arrangement = Layout();
    const auto& marked = arrangement.Text();
    const auto draw = [&](float outlineWidth) {
        for (const auto& glyph : arrangement.Glyphs()) {
            if (IsHidden(glyph.character)) continue;
            const auto& run = marked.runs[size_t(marked.characters[size_t(glyph.character)].run)];
            const glm::vec2 pen = corner + glyph.pen;
            if (glyph.isSprite) {
                // Pictures have no outline, so they wait for the second pass; there they take only
                // the label's opacity, not its colour.
                const auto sprite = outlineWidth > 0 ? nullptr : TextSprites::Find(run.sprite);
                const float foot = pen.y - Font::descent * glyph.size;
                if (sprite)
                    list.Picture(*sprite, {pen.x, foot, glyph.size, glyph.size}, Color::white.WithAlpha(shown.a));
                continue;
            }
            // Glyphs are made in screen pixels and placed in canvas units: at scale 1.5, size 20
            // gives 30 pixels, and a picture 24 pixels wide covers 16 units.
            const int pixels = static_cast<int>(std::lround(glyph.size * scale));
            const auto picture =
                GlyphSheet::Picture({glyph.glyph, pixels, glyph.isBold, glyph.isItalic, outlineWidth * scale});
            if (picture.area.width <= 0) continue;
            // A colour from the text's own run wins over the label's, but still fades with it.
            const Color own = run.color ? run.color->WithAlpha(run.color->a * shown.a) : shown;
            list.Glyph({pen.x + picture.area.x / scale, pen.y + picture.area.y / scale, picture.area.width / scale,
                        picture.area.height / scale},
                       picture.source, outlineWidth > 0 ? outline.color.WithAlpha(outline.color.a * own.a) : own);
        }
    };
    // All outlines come first, so that none covers the face of a neighbouring glyph.
    if (outline.width > 0) draw(outline.width);
    draw(0);
}

}  // namespace engine

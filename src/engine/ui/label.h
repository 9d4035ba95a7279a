#pragma once

#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"

namespace engine {

struct Sprite;

/// A line around the glyphs, as font materials set it.
struct TextOutline {
    float width = 0;  ///< in units of the canvas
    Color color = Color::black;
    RECORD(TextOutline, width, color)
    friend bool operator==(const TextOutline&, const TextOutline&) = default;
};

/// Shows a text with tags (see MarkedText).
class Label : public Graphic {
    DESCRIBE(Label, Graphic, FIELDS(text, style, outline, hasTags, visibleCharacters))

 public:
    const std::string& Text() const { return text; }
    void SetText(std::string newText);
    /// Off for what other players wrote: their text never acts as markup.
    void SetTags(bool on);

    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& newStyle) { Change(style, newStyle); }
    void SetSize(float size) {
        TextStyle changed = style;
        changed.size = size;
        SetStyle(changed);
    }
    void SetOutline(TextOutline line) { Change(outline, line); }

    /// How many characters show, for texts that appear one by one; below 0 all of them.
    void SetVisibleCharacters(int count) { Change(visibleCharacters, count); }
    int VisibleCharacters() const { return visibleCharacters; }

    /// As it stands in its rectangle right now.
    const TextLayout& Layout() const;
    /// The text without its tags.
    std::string PlainText() const { return Layout().Text().Plain(); }
    /// The link under a point on the screen, or null.
    const TextLink* LinkAt(glm::vec2 screenPoint) const;

    void Draw(DrawList& list) override;
    /// As wide as the text is on one line, and as high as its own width makes it.
    glm::vec2 PreferredSize() const override;
    glm::vec2 PreferredSize(float width) const;

 private:
    void Arrange() const;
    bool IsHidden(int character) const { return visibleCharacters >= 0 && character >= visibleCharacters; }

    std::string text;
    TextStyle style;
    TextOutline outline;
    bool hasTags = true;
    int visibleCharacters = -1;

    // The layout is made when someone looks at it, and kept until text, style or size change.
    struct Arranged {
        std::string text;
        bool hasTags = true;
        TextStyle style;
        glm::vec2 box{-1, -1};
    };
    mutable TextLayout layout;
    mutable Arranged arranged;
    mutable std::optional<glm::vec2> preferred;  // for that arrangement
};

/// The pictures that texts show by <sprite name=…> or <sprite index=…>: one list after another is asked.
class TextSprites {
 public:
    using List = std::vector<std::shared_ptr<const Sprite>>;
    static void SetLists(std::vector<List> lists);
    static std::shared_ptr<const Sprite> Find(const std::string& nameOrIndex);
};

}  // namespace engine

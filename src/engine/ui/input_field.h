#pragma once

#include "engine/text/text_layout.h"
#include "engine/ui/control.h"

namespace engine {

class Image;
class Label;
struct Sprite;

enum class InputKind { Text, WholeNumber, Number, Password };
ENUM_NAMES(InputKind, Text, WholeNumber, Number, Password)

/// A text that the player types. What an input method has not settled yet shows, but is not part of the text. Lengths
/// and the cursor count UTF-16 units.
class InputField : public Control, public ClickHandler {
    DESCRIBE(InputField, Control,
             FIELDS(text, kind, characterLimit, isMultiline, isReadOnly, label, OPTIONAL(hint), OPTIONAL(cursorMark),
                    changed, submitted, ended, selected, deselected))

 public:
    BoundEvent<std::string> changed{this};
    BoundEvent<std::string> submitted{this};  ///< pressed Enter
    BoundEvent<std::string> ended{this};      ///< left the field, or pressed Enter
    BoundEvent<std::string> selected{this}, deselected{this};
    static inline void (*whenAnyChosen)() = nullptr;  ///< by the player, who is to hear it

    const std::string& Text() const { return text; }
    /// Raises the event if that is new.
    void SetText(std::string newText);
    void SetTextSilently(std::string newText);
    void SetCharacterLimit(int limit) { characterLimit = limit; }
    void SetKind(InputKind newKind) { kind = newKind; }
    void SetReadOnly(bool readOnly) { isReadOnly = readOnly; }

    /// What shows while there is no text; null without it.
    Graphic* Hint() const { return hint.Get(); }

    bool IsFocused() const { return isFocused; }
    /// Begins typing, as if the player had clicked it.
    void Focus();
    void LeaveField();

    /// May replace or refuse (0) each character that is typed.
    std::function<char32_t(const std::string& text, size_t place, char32_t typed)> validate;

    void OnPointerClick(PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

 protected:
    virtual void OnKey(Key key);

 private:
    void Created() override;
    void Update() override;
    void Disabled() override;
    void Type(std::string_view typed);
    void Erase(bool before);
    void EraseAll();
    /// Keys that are held together with Control.
    void OnShortcut(Key key);
    /// To the next field of the same canvas, and from the last one to the first.
    void FocusNext() const;
    void Show();
    void ShowMark(size_t place);
    bool Accepts(char32_t typed) const;
    /// Puts the cursor where the player pressed.
    void PlaceCursor(glm::vec2 screenPoint);
    /// Of a line that is longer than the field, the part around the cursor shows while the player types.
    void KeepInSight(const std::u32string& characters, size_t place);

    std::string text;
    InputKind kind = InputKind::Text;
    int characterLimit = 0;  ///< 0: none
    bool isMultiline = false, isReadOnly = false;
    Ref<Label> label;
    Ref<Graphic> hint;  ///< shows while there is no text
    Ref<RectTransform> cursorMark;

    size_t cursor = 0;      // before which character of the text
    size_t firstShown = 0;  // character
    TextStyle restStyle;    // of the label, while nobody types
    std::string composition;
    bool isFocused = false;
    bool isAllMarked = false;  // what is typed next replaces it
    int64_t cameByTab = -1;    // in which frame
    float markWidth = 0;       // of the cursor, while nothing is marked
};

/// One of several texts. The list is a copy of the template, open only until one is chosen or the player presses
/// elsewhere.
class Dropdown : public Control, public ClickHandler {
    DESCRIBE(Dropdown, Control,
             FIELDS(options, pictures, value, caption, list, OPTIONAL(captionPicture), OPTIONAL(rowPicture), changed))

 public:
    BoundEvent<int> changed{this};

    const std::vector<std::string>& Options() const { return options; }
    /// Without an event; the value stays within them.
    void SetOptions(std::vector<std::string> texts);
    /// What shows beside an option's text.
    void SetPicture(int option, std::shared_ptr<const Sprite> picture);
    int Value() const { return value; }
    void SetValue(int index);
    void SetValueSilently(int index);

    bool IsOpen() const { return static_cast<bool>(opened); }
    virtual void Open();
    virtual void CloseList();
    SceneObject* OpenedList() const { return opened.Get(); }

    void OnPointerClick(PointerEvent& event) override;

 private:
    void Enabled() override;
    void Disabled() override;
    void Show(Image& image, int option) const;
    /// Moves the open list to the dropdown's upper side where there is no room below.
    void StandAbove();

    std::vector<std::string> options;
    std::vector<std::shared_ptr<const Sprite>> pictures;  ///< one for each option, or fewer
    int value = 0;
    Ref<Label> caption;
    Ref<SceneObject> list;  ///< the template, inactive: its first toggle with a label is the row
    Ref<Image> captionPicture, rowPicture;
    Ref<SceneObject> opened;
};

}  // namespace engine

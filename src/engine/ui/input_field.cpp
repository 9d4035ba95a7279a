/*
 * Handles typing into a text field and choosing from a drop-down list. A field starts and stops
 * typing through the selection: OnSelect and OnDeselect switch the focus, and while it lasts
 * Update hands the frame's input events to Type or OnKey. Edits change the text and cursor, then
 * call Show, which rebuilds the label, and raise the event last, so listeners find the field up to
 * date. A dropdown copies its template when it opens, fills one row for each option and destroys
 * the copy when it closes.
 */
#include "engine/ui/input_field.h"

#include "engine/base/clock.h"
#include "engine/base/utf16.h"
#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"

namespace engine {
namespace {

std::string TextOf(std::u32string_view characters) {
    std::string text;
    for (const char32_t character : characters) AppendCharacter(text, character);
    return text;
}

}  // namespace

REGISTER(InputField)
REGISTER(Dropdown)

void InputField::Created() {
    if (label) {
        // Typed text must show as it was written, so the label may not read tags in it.
        label->SetTags(false);
        TextStyle style = label->Style();
        if (style.overflow == TextOverflow::Visible) style.overflow = TextOverflow::Cut;  // nothing leaves the field
        label->SetStyle(style);
    }
    Show();
}

void InputField::Disabled() {
    if (Pointers::Selected() == &Object()) Pointers::Select(nullptr);
    Control::Disabled();
}

void InputField::SetTextSilently(std::string newText) {
    text = std::move(newText);
    // The cursor counts whole characters, not bytes, and goes behind the last one.
    cursor = Characters(text).size();
    Show();
}

void InputField::SetText(std::string newText) {
    // A listener that sets the same text again ends here and raises no second event.
    if (text == newText) return;
    SetTextSilently(std::move(newText));
    changed(text);
}

void InputField::Focus() {
    if (CanBeUsed() && !isReadOnly) Pointers::Select(&Object());
}

void InputField::LeaveField() {
    if (isFocused) Pointers::Select(nullptr);
}

void InputField::OnPointerClick(PointerEvent& event) {
    Focus();
    // The focus may have been refused, as it is for a read-only field; the cursor then stays where
    // it was.
    if (isFocused) PlaceCursor(event.position);
}

void InputField::PlaceCursor(glm::vec2 screenPoint) {
    // While a composition is open, the label also holds characters that are not in the text, so
    // its places would not match the cursor's; the press then moves nothing.
    const auto local = label && composition.empty() ? ScreenToLocal(label->Rect(), screenPoint) : std::nullopt;
    if (!local) return;
    const auto bounds = label->Rect().Bounds();
    // From the middle of a line to its foot, where cursors stand.
    const float half = label->Layout().Lines().empty() ? 0 : label->Layout().Lines().front().height / 2;
    const glm::vec2 place = *local - glm::vec2(bounds.x, bounds.Top() + half);
    float nearest = INFINITY;
    // Runs one past the last character, since the cursor may also stand behind it.
    for (size_t i = 0; i <= Characters(label->Text()).size(); ++i) {
        const glm::vec2 away = glm::abs(label->Layout().CursorAt(static_cast<int>(i)) - place);
        // A place 30 units aside on the same line scores 30, one straight above by 20 units scores
        // 2000.
        const float distance = away.x + away.y * 100;  // the line counts first
        // The label begins at firstShown: with 5 characters scrolled out, place 2 in the label is
        // cursor 7.
        if (distance < nearest) cursor = firstShown + i;
        nearest = std::min(nearest, distance);
    }
    Show();
}

void InputField::OnSelect() {
    Control::OnSelect();
    // A read-only field can be selected but never becomes focused, so Update and OnDeselect pass
    // it by.
    if (isReadOnly) return;
    isFocused = true;
    cursor = Characters(text).size();
    if (label) {
        // Kept for OnDeselect to put back. While typing, the text neither shrinks nor wraps on a
        // single line, because KeepInSight scrolls it instead.
        restStyle = label->Style();
        TextStyle style = restStyle;
        style.wraps = isMultiline;
        style.leastSize = 0;
        style.overflow = TextOverflow::Cut;
        label->SetStyle(style);
    }
    const auto corners = Rect().Bounds();
    const glm::vec2 low = CanvasToScreen(Rect(), corners.LowerLeft()),
                    high = CanvasToScreen(Rect(), corners.UpperRight());
    Input::StartText(Rectangle::Between(low, high));
    Show();
    selected(text);
    if (whenAnyChosen) whenAnyChosen();
}

void InputField::OnDeselect() {
    Control::OnDeselect();
    if (!isFocused) return;
    // Cleared before Show, which then hides the cursor mark and shows the text from its beginning
    // again, and before the events, whose listeners find the field no longer focused.
    isFocused = isAllMarked = false;
    if (label) label->SetStyle(restStyle);
    // What the input method had not settled is dropped and never reaches the text.
    composition.clear();
    Input::StopText();
    Show();
    ended(text);
    deselected(text);
}

void InputField::Update() {
    if (!isFocused || cameByTab == Clock::Frame()) return;
    // Goes through a copy, so that nothing a handler sets off can change the list under the loop.
    for (const auto& event : std::vector(Input::Events())) {
        // An earlier event, such as Enter or Escape, may have ended the focus; the rest is not for
        // this field.
        if (!isFocused) break;
        if (event.kind == InputEvent::Text) {
            composition.clear();
            Type(event.text);
        } else if (event.kind == InputEvent::Composition) {
            composition = event.text;
            Show();
        } else if (event.kind == InputEvent::KeyDown && composition.empty()) {
            OnKey(event.key);
        }
    }
}

void InputField::OnKey(Key key) {
    if (Input::IsDown(Key::Control)) return OnShortcut(key);
    // The exchange drops the mark before the key is judged: Backspace or Delete then clears the
    // whole text, while Left just moves the cursor.
    if (std::exchange(isAllMarked, false) && (key == Key::Backspace || key == Key::Delete)) return EraseAll();
    const size_t length = Characters(text).size();
    switch (key) {
        case Key::Backspace:
            return Erase(true);
        case Key::Delete:
            return Erase(false);
        case Key::Left:
            // Subtracts 1 or 0, so the unsigned cursor cannot wrap below zero.
            cursor -= cursor > 0;
            break;
        case Key::Right:
            cursor += cursor < length;
            break;
        case Key::Home:
            cursor = 0;
            break;
        case Key::End:
            cursor = length;
            break;
        case Key::Tab:
            return FocusNext();
        case Key::Enter:
            if (isMultiline) return Type("\n");
            LeaveField();
            return submitted(text);
        case Key::Escape:
            return LeaveField();
        default:
            return;
    }
    Show();
}

void InputField::OnShortcut(Key key) {
    const bool isSecret = kind == InputKind::Password;
    // Pasted text takes the same way as typed text, so the filters and the limit hold for it too,
    // and it replaces marked text.
    if (key == Key::V) return Type(Device::Clipboard());
    if (key == Key::A) isAllMarked = !text.empty();
    // A password never reaches the clipboard, and cutting leaves it in place as well.
    if ((key == Key::C || key == Key::X) && isAllMarked && !isSecret) Device::SetClipboard(text);
    if (key == Key::X && isAllMarked && !isSecret) return EraseAll();
    Show();
}

void InputField::FocusNext() const {
    // Climbs to the nearest object with a canvas, or to the root if there is none.
    const auto* top = &Object();
    while (top->Parent() && !top->Get<Canvas>()) top = top->Parent();
    std::vector<InputField*> fields;
    for (auto* field : top->GetAllBelow<InputField>())
        if (field->Object().IsActive() && field->IsInteractable()) fields.push_back(field);
    const auto here = std::ranges::find(fields, this);
    // With no other field to go to, or when this one is not among them, the focus stays.
    if (fields.size() < 2 || here == fields.end()) return;
    auto& next = here + 1 == fields.end() ? *fields.front() : **(here + 1);
    next.cameByTab = Clock::Frame();  // else the same key would lead on from there
    next.Focus();
}

bool InputField::Accepts(char32_t typed) const {
    if (typed == '\n') return isMultiline;
    // Refuses the other control characters, such as a tab in pasted text.
    if (typed < ' ') return false;
    const bool isDigit = typed >= '0' && typed <= '9';
    // A minus passes only while the cursor stands at the very beginning.
    if (kind == InputKind::WholeNumber) return isDigit || (typed == '-' && cursor == 0);
    if (kind == InputKind::Number)
        return isDigit || (typed == '-' && cursor == 0) || (typed == '.' && text.find('.') == std::string::npos);
    return true;
}

void InputField::Type(std::string_view typed) {
    if (isAllMarked) EraseAll();
    auto characters = Characters(text);
    // Taken after EraseAll, which raises its own event; what follows raises one more at most,
    // however many characters come in.
    const std::string before = text;
    for (char32_t one : Characters(typed)) {
        if (!Accepts(one)) continue;
        if (validate) one = validate(text, cursor, one);
        // The limit counts UTF-16 units, where characters from 0x10000 on take two. With a limit
        // of 5 and 4 units used, an emoji of two units is skipped, but a letter after it still
        // fits.
        const size_t units = one >= 0x10000 ? 2 : 1;
        if (one == 0 || (characterLimit > 0 && Utf16Length(text) + units > size_t(characterLimit))) continue;
        characters.insert(cursor++, 1, one);
        // Rebuilt in each round, because Accepts, validate and the limit look at the text so far:
        // "1.2.3" pasted into an empty Number field becomes "1.23".
        text = TextOf(characters);
    }
    Show();
    if (text != before) changed(text);
}

void InputField::Erase(bool before) {
    auto characters = Characters(text);
    if (before ? cursor == 0 : cursor >= characters.size()) return;
    // After this step both directions erase at the cursor: in "abc" with the cursor at 2,
    // Backspace removes b and Delete removes c.
    if (before) --cursor;
    characters.erase(cursor, 1);
    text = TextOf(characters);
    Show();
    changed(text);
}

void InputField::EraseAll() {
    isAllMarked = false;
    cursor = 0;
    text.clear();
    Show();
    changed(text);
}

void InputField::Show() {
    auto characters = Characters(text);
    // The text may have become shorter since the cursor was set.
    cursor = std::min(cursor, characters.size());
    // One dot for each character keeps the length, so the cursor's place still holds.
    if (kind == InputKind::Password) characters.assign(characters.size(), U'•');
    const auto unsettled = Characters(composition);
    // With "abcd", the cursor at 2 and "xy" unsettled, the label gets "abxycd" and the mark stands
    // at 4, behind the unsettled part.
    characters.insert(cursor, unsettled);
    const size_t place = cursor + unsettled.size();
    KeepInSight(characters, place);
    if (label) label->SetText(TextOf(std::u32string_view(characters).substr(firstShown)));
    if (hint) hint->Object().SetActive(characters.empty());
    if (!cursorMark) return;
    cursorMark->Object().SetActive(isFocused);
    // Comes after the label has its new text, since the mark is measured in that layout.
    // KeepInSight never leaves firstShown beyond place, so the difference cannot wrap.
    if (isFocused && label) ShowMark(place - firstShown);
}

/// The cursor, or as wide as the text what marks all of it.
void InputField::ShowMark(size_t place) {
    const auto bounds = label->Rect().Bounds();
    const auto footOf = [&](size_t character) { return label->Layout().CursorAt(static_cast<int>(character)); };
    const size_t end = Characters(label->Text()).size();
    const glm::vec2 foot = footOf(isAllMarked ? 0 : place);
    // Taken once, before the mark is first stretched over the text; later calls restore the
    // cursor's width from it.
    if (markWidth == 0) markWidth = cursorMark->SizeDelta().x;
    cursorMark->SetSizeDelta({isAllMarked ? footOf(end).x - foot.x : markWidth, cursorMark->SizeDelta().y});
    if (auto* look = cursorMark->Get<Graphic>()) look->SetAlpha(isAllMarked ? 0.3f : 1);
    cursorMark->SetPosition(label->Rect().PointToWorld(glm::vec3(bounds.x + foot.x, bounds.Top() + foot.y, 0)));
}

void InputField::KeepInSight(const std::u32string& characters, size_t place) {
    if (!isFocused || isMultiline || !label) {
        firstShown = 0;
        return;
    }
    const auto fits = [&](size_t from, size_t to) {
        TextLayout part;
        part.SetText(TextOf(std::u32string_view(characters).substr(from, to - from)), false);
        return part.PreferredSize(label->Style(), 0).x <= label->Rect().Width();
    };
    // Goes back to the cursor if that lies further left, then further back while the whole rest
    // still fits, and at last forward until the cursor fits. With room for 5 equal characters and
    // the cursor behind the 8th, it ends at 3; after one is erased, at 2.
    firstShown = std::min(firstShown, place);
    while (firstShown > 0 && fits(firstShown - 1, characters.size())) --firstShown;
    while (firstShown < place && !fits(firstShown, place)) ++firstShown;
}

void Dropdown::Enabled() {
    Control::Enabled();
    if (list) list->SetActive(false);
    SetValueSilently(value);
}

void Dropdown::Disabled() {
    CloseList();
    Control::Disabled();
}

void Dropdown::SetOptions(std::vector<std::string> texts) {
    options = std::move(texts);
    SetValueSilently(value);
}

void Dropdown::SetValueSilently(int index) {
    // A value of 4 becomes 2 when three options are left, and 0 when there are none.
    value = std::clamp(index, 0, std::max(static_cast<int>(options.size()) - 1, 0));
    if (caption) caption->SetText(options.empty() ? "" : options[size_t(value)]);
    if (captionPicture) Show(*captionPicture, value);
}

void Dropdown::SetPicture(int option, std::shared_ptr<const Sprite> picture) {
    const auto place = static_cast<size_t>(option);
    // Options in between get no picture: setting the fourth first leaves three empty places before
    // it.
    if (place >= pictures.size()) pictures.resize(place + 1);
    pictures[place] = std::move(picture);
    if (captionPicture) Show(*captionPicture, value);
}

void Dropdown::Show(Image& image, int option) const {
    const auto place = static_cast<size_t>(option);
    image.SetSprite(place < pictures.size() ? pictures[place] : nullptr);
    image.Object().SetActive(image.GetSprite() != nullptr);
}

void Dropdown::SetValue(int index) {
    const int before = value;
    SetValueSilently(index);
    // Compares after clamping, so an index past the end raises nothing if the last option was
    // already chosen.
    if (value != before) changed(value);
}

void Dropdown::OnPointerClick(PointerEvent&) {
    if (!CanBeUsed()) return;
    if (IsOpen())
        CloseList();
    else
        Open();
}

void Dropdown::Open() {
    if (IsOpen() || !list) return;
    opened = &list->Copy(list->Parent());
    opened->SetName("Dropdown List");
    // Searches inactive objects too, since the template is switched off.
    auto* pattern = opened->GetBelow<Toggle>(Among::All);
    if (pattern) {
        auto& row = pattern->Object();
        for (int i = 0; i < static_cast<int>(options.size()); ++i) {
            auto& copy = row.Copy(row.Parent());
            if (auto* text = copy.GetBelow<Label>(Among::All)) text->SetText(options[size_t(i)]);
            auto* picture = rowPicture ? copy.FindDeep<Image>(rowPicture->Object().Name()) : nullptr;
            if (picture) Show(*picture, i);
            auto& toggle = *copy.Get<Toggle>();
            // Set before the handler is added and without an event, so filling the list chooses
            // nothing.
            toggle.SetOnSilently(i == value);
            // The new state of the toggle does not matter: pressing the row already chosen closes
            // the list too, and SetValue then raises no event.
            toggle.changed.Add([chooser = Ref<Dropdown>(this), i](bool) {
                if (!chooser) return;
                // Closed first, so that listeners of the change may open the list again.
                chooser->CloseList();
                chooser->SetValue(i);
            });
            copy.SetActive(true);
        }
        row.SetActive(false);
    }
    // Lies over everything else there, and a press beside it closes it.
    auto& canvas = opened->GetOrAdd<Canvas>();
    canvas.SetSortsItself(true);
    canvas.SetOrder(900);
    auto& beside = SceneObject::Make("Blocker", opened.Get());
    // First among the children, so the rows lie above it and get their presses; being ignored, it
    // takes no place in the list's layout.
    beside.SetIndex(0);
    beside.Rect().SetSize({100000, 100000});
    beside.Add<LayoutElement>().SetIgnored(true);
    beside.Add<Image>().SetColor(Color::clear);
    beside.Add<Button>().OnClick(&Dropdown::CloseList, this);
    opened->SetActive(true);
    // StandAbove measures the list, so its size must be settled now and not at the frame's layout
    // step.
    LayoutNow(*opened);
    StandAbove();
}

void Dropdown::StandAbove() {
    const auto on = Object().Rect().Bounds();
    const auto below = opened->Rect().BoundsIn(Rect());
    const float lowest = CanvasToScreen(Rect(), below.LowerLeft()).y;
    // For a dropdown from 0 to 30 and a list from -100 to 0 this is 130, which puts the list at 30
    // to 130.
    const glm::vec2 up(0, on.y + on.Top() - below.y - below.Top());  // mirrored at the dropdown's middle
    const float highest = CanvasToScreen(Rect(), below.UpperRight() + up).y;
    // Moves only if the list would leave the screen below and fits above; otherwise it stays
    // below.
    if (lowest < 0 && highest <= float(Screen::Height()))
        opened->Rect().SetAnchoredPosition(opened->Rect().AnchoredPosition() + up);
}

void Dropdown::CloseList() {
    if (opened) opened->Destroy();
    // Makes IsOpen false at once, whenever the object itself goes away.
    opened = nullptr;
}

}  // namespace engine

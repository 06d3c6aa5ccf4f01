/*
 * Edits a UTF-8 text and draws it, with its caret, into a label. While the field is selected,
 * OnUpdate hands finished text to Insert and keys to TakeKey, and edits from both go through
 * SetValue, which filters and cuts the text and reports a real change. Show derives the label from
 * the value, the composed text, the caret and the selection, so it has to run after a change to
 * one of them. The caret is a byte offset that must lie between characters, and SetValue moves it
 * to the end when the value changes, so callers place it again afterwards.
 */
#include "engine/ui/ui_input.h"

#include "engine/enum_names.h"
#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/input/raw_input.h"
#include "engine/text.h"
#include "engine/ui/ui_screen.h"

#include <algorithm>

namespace engine {

using Return = UIInput::Return;
using Validation = UIInput::Validation;
constexpr EnumName<Return> returnNames[] = {{Return::Submit, "Submit"}, {Return::NewLine, "NewLine"}};
bool ReadName(std::string_view name, Return& what) { return FindName(returnNames, name, what); }
constexpr EnumName<Validation> validationNames[] = {
    {Validation::None, "None"}, {Validation::Integer, "Integer"}, {Validation::Alphanumeric, "Alphanumeric"}};
bool ReadName(std::string_view name, Validation& validation) { return FindName(validationNames, name, validation); }

namespace {

// Steps back over one whole UTF-8 character, whose later bytes have the form 10xxxxxx. In "aé",
// the bytes 61 C3 A9, it goes from 3 past A9 to 1. At 0 it stays.
std::size_t Before(std::string_view text, std::size_t at)
{
    if (at > 0) --at;
    while (at > 0 && (text[at] & 0xC0) == 0x80) --at;
    return at;
}
// The counterpart of Before: in "aé" it goes from 1 past A9 to 3, and it stays at the end.
std::size_t After(std::string_view text, std::size_t at)
{
    if (at < text.size()) ++at;
    while (at < text.size() && (text[at] & 0xC0) == 0x80) ++at;
    return at;
}

void OpenKeyboard(const UILabel& label)
{
    const UIScreen& screen = ScreenOf(label);
    const auto corners = label.WorldCorners();
    const Vec2 low = screen.ToPixels(Vec2(corners[0])), high = screen.ToPixels(Vec2(corners[2]));
    label.object.GetScene().Service<Drawing>().GetDisplay().BeginText({low.x, low.y, high.x, high.y});
}

/// The byte of a label's text that the player touches.
std::size_t TouchedByte(const UILabel& label, Vec2 pixels)
{
    const Rect box = label.LocalRect();
    const TextLayout& text = label.Layout();
    // This must match the vertical placement in UILabel::Draw, or touches would find the wrong
    // line.
    const Vec2 corner{box.left, box.top - (box.Height() - text.Size().y) * (1 - ShareOf(label.Pivot()).y)};
    return text.ByteAt(Vec2(label.transform.LocalPoint(Vec3(ScreenOf(label).ToUnits(pixels), 0))) - corner);
}

} // namespace

void UIInput::OnCreate()
{
    if (label) {
        inactiveTextColor = label->Color();
        // Both the colour and the text must be read before the Show below, which overwrites them
        // in the label.
        if (defaultText.empty() && value.empty()) defaultText = label->Text();
        label->SetMarkup(false); // what a player types is no markup
    }
    caret = value.size();
    Show();
}

// Works on whole characters, and is used twice for typed text: on the new piece in Insert, and on
// the whole value in SetValue.
std::string UIInput::Allowed(std::string_view text) const
{
    std::string allowed;
    while (!text.empty()) {
        char32_t character = TakeCharacter(text);
        // Japanese and Chinese input methods write wide digits and letters.
        if (validation != Validation::None && character > 0xFF00 && character < 0xFF5F) character -= 0xFF00 - ' ';
        // Wide forms have become plain ones by now: U+FF11, a wide 1, minus 0xFEE0 is 0x31.
        const bool digit = character >= '0' && character <= '9';
        const bool letter = (character | 0x20) >= 'a' && (character | 0x20) <= 'z';
        // A newline passes only if Return makes new lines, and must still get through the
        // validation below. Other control characters are dropped.
        if (character == '\n' ? onReturn != Return::NewLine : character < 0x20 || character == 0x7F) continue;
        // A minus counts only as the first character kept, so "-1-2" becomes "-12".
        if (validation == Validation::Integer && !digit && !(character == '-' && allowed.empty())) continue;
        if (validation == Validation::Alphanumeric && !digit && !letter) continue;
        AppendCharacter(allowed, character);
    }
    return allowed;
}

void UIInput::SetValue(std::string_view text)
{
    std::string allowed = Allowed(text);
    if (characterLimit > 0) allowed = Utf16Cut(allowed, static_cast<std::size_t>(characterLimit));
    // Compared after filtering and cutting, so input that changes nothing in the end isn't
    // reported. It also ends the recursion when a handler of onChange sets the same value again.
    if (allowed == value) return;
    value = std::move(allowed);
    caret = value.size();
    Show();
    Report(*this, onChange);
}

void UIInput::SetDefaultText(std::string text)
{
    defaultText = std::move(text);
    Show();
}

// Only asks for the selection; the field's own state changes in OnSelect. Deselecting checks the
// holder first, so that it can't take the selection from another object.
void UIInput::SetSelected(bool on)
{
    TouchInput& touches = object.GetScene().Service<TouchInput>();
    if (on)
        touches.Select(&object);
    else if (touches.Selected() == &object)
        touches.Select(nullptr);
}

// Composed text is taken out of `composition` before it is inserted, otherwise the Show inside
// Insert would draw it twice. A repeated call does nothing, which OnDisable relies on.
void UIInput::OnSelect(bool on)
{
    if (on == selected || (on && !ActiveAndEnabled())) return;
    // The player has read the composed text in this field, so it is kept even if the input method has not finished it.
    if (!composition.empty() && ActiveAndEnabled()) Insert(std::exchange(composition, {}));
    selected = on;
    // OnUpdate skips this frame, so the events that came with the selection don't also edit the
    // text.
    selectedFrame = object.GetScene().time.frame;
    composition.clear();
    caret = value.size();
    Show();
    if (!on)
        object.GetScene().Service<Drawing>().GetDisplay().EndText();
    else if (label)
        OpenKeyboard(*label);
}

bool UIInput::KeyboardVisible()
{
    Scene* scene = Scene::CurrentOrNone();
    return scene && scene->Service<Drawing>().GetDisplay().KeyboardVisible();
}

void UIInput::OnDisable()
{
    SetSelected(false);
    OnSelect(false); // an inactive object isn't told that it is no longer selected
}

void UIInput::Submit()
{
    // Reported first, so handlers still find the field selected.
    Report(*this, onSubmit);
    SetSelected(false);
}

// Cuts the new piece to the room that is left: with a limit of 10 and 8 units present, 2 units of
// the piece go in. If SetValue did the cutting alone, the text behind the caret would be lost
// instead.
void UIInput::Insert(std::string_view text)
{
    std::string whole = value;
    const std::string allowed = Allowed(text);
    const std::size_t length = Utf16Length(whole);
    std::string_view fits = allowed;
    if (characterLimit > 0) {
        const auto limit = static_cast<std::size_t>(characterLimit);
        fits = Utf16Cut(allowed, limit > length ? limit - length : 0);
    }
    if (fits.empty()) return Show(); // removes from the label what was shown while it was composed
    const std::size_t at = std::min(caret, whole.size()), behind = whole.size() - at;
    whole.insert(at, fits);
    SetValue(whole);
    // counted from the end, since a handler of onChange may have removed characters, such as spaces in a name
    caret = value.size() - std::min(behind, value.size());
    // SetValue drew the caret at the end, or drew nothing if the value stayed the same.
    Show();
}

void UIInput::TakeKey(int key)
{
    if (!composition.empty()) return; // the input method uses the key
    const std::string text = value;
    // Removes the bytes from `from` up to `to`, and places the caret by the length of the text
    // behind them. Backspace at 2 in "abcd" leaves "acd" with 2 bytes behind, so the caret goes to
    // 1. `text` is a copy because SetValue replaces the value.
    const auto cut = [&](std::size_t from, std::size_t to) {
        SetValue(text.substr(0, from) + text.substr(to));
        caret = value.size() - std::min(text.size() - to, value.size());
    };
    switch (static_cast<Key>(key)) {
    case Key::Backspace:
        cut(Before(text, caret), caret);
        break;
    case Key::Delete:
        cut(caret, After(text, caret));
        break;
    case Key::Left:
        caret = Before(text, caret);
        break;
    case Key::Right:
        caret = After(text, caret);
        break;
    case Key::Home:
        caret = 0;
        break;
    case Key::End:
        caret = text.size();
        break;
    case Key::Return:
    case Key::KeypadEnter:
        if (onReturn == Return::NewLine)
            Insert("\n");
        else
            Submit();
        return;
    default:
        return;
    }
    Show();
}

void UIInput::OnUpdate()
{
    if (!selected || selectedFrame == object.GetScene().time.frame) return;
    // A copy, so the loop stays valid whatever the handlers called from it do to the list.
    const std::vector<RawEvent> events = object.GetScene().Service<RawInput>().Events();
    for (const RawEvent& event : events) {
        // An earlier event of the same frame, such as Return, may have ended the selection.
        if (!selected) return;
        if (const auto* text = std::get_if<TextEvent>(&event)) {
            // The finished text replaces the composed one, so this comes before Insert draws.
            composition.clear();
            Insert(text->text);
        } else if (const auto* composing = std::get_if<CompositionEvent>(&event)) {
            composition = composing->text;
            Show();
        } else if (const auto* key = std::get_if<KeyEvent>(&event); key && key->down) {
            TakeKey(static_cast<int>(key->key));
        } else if (const auto* touch = std::get_if<TouchEvent>(&event);
                   touch && touch->phase == TouchPhase::Began && label && composition.empty()) {
            OpenKeyboard(*label); // the player may have closed it
            // The label holds stars here, so a byte touched in it is no byte of the value.
            if (isPassword) continue;
            label->SetText(value); // without the caret
            caret = TouchedByte(*label, touch->position);
            Show();
        }
    }
}

void UIInput::Show()
{
    if (!label) return;
    std::string shown = value;
    if (isPassword) {
        std::string_view rest = shown;
        std::string stars;
        // One star for each character, not for each byte.
        while (!rest.empty()) {
            TakeCharacter(rest);
            stars += '*';
        }
        shown = stars;
    }
    if (selected) {
        // Composed text stands before the bar: "abcd" with the caret at 2 and "xy" composed shows
        // "abxy|cd".
        const std::size_t at = isPassword ? shown.size() : std::min(caret, shown.size());
        shown.insert(at, composition + "|");
    }
    // An active colour equal to the default Color counts as not set.
    Color color = selected && activeTextColor != Color() ? Color(activeTextColor) : inactiveTextColor;
    color.a = shown.empty() ? 0.6f : 1; // paler, so that the player doesn't take the default text for an entered one
    // A selected field contains at least the bar, so the default text disappears on selection.
    if (shown.empty()) shown = defaultText;
    label->SetColor(color);
    label->SetText(shown);
}

} // namespace engine

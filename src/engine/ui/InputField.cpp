/*
 * Lets the player edit text while the field has the focus. Each late update then hands what Input
 * reports to Type and PressKey, and any change they make goes through Replace, which stores it,
 * redraws the label and calls onChanged. The caret counts UTF-32 characters, while the text is
 * stored as UTF-8 and the limit counts UTF-16 units, so methods convert before they index. Focus
 * and EndEdit bracket the editing and switch the selection and the window's typing together.
 * CaretArea turns a caret into a place in the label, and CharacterAt does the reverse.
 */
#include "engine/ui/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Window.h"

DESCRIBE(InputField) {
    FIELD(label);
    OPTIONAL_FIELD(placeholder);
    FIELD(isMultiline);
    FIELD(characterLimit);
    FIELD(contentType);
    FIELD(text);
}

namespace key {  // as Input reports them
constexpr int backspace = 8, enter = 13, remove = 127, right = 0x4000004F, left = 0x40000050, home = 0x4000004A,
              end = 0x4000004D, keypadEnter = 0x40000058;
}

// The text ---------------------------------------------------------------------------------------------------

void InputField::SetText(std::string_view value) {
    // As UTF-32, so that cutting to the limit removes whole characters: with a limit of 3, "ab"
    // and an emoji of two units count 4 and become "ab".
    std::u32string characters = ToUtf32(value);
    if (!isMultiline) std::erase_if(characters, [](char32_t c) { return c == '\n' || c == '\r'; });
    while (characterLimit > 0 && LengthUtf16(characters) > characterLimit) characters.pop_back();
    // Taken now, because the characters are moved away in the call that needs it.
    const int length = static_cast<int>(characters.size());
    Replace(std::move(characters), isFocused ? std::min(caret, length) : length);
}

// The caret is set first, since ShowText inserts the composed text there, and it is set even when
// the text stays the same. An unchanged text calls no handler.
void InputField::Replace(std::u32string characters, int newCaret) {
    std::string changed = ToUtf8(characters);
    caret = newCaret;
    caretTime = Time::real;
    if (changed == text) return;
    text = std::move(changed);
    ShowText();
    const std::string reported = text;  // a handler may write another one back
    onChanged.Call(ClassName(), reported);
}

// Judges a character against the text as grown so far, so "1.2.3" typed into an empty decimal
// field becomes "1.23".
bool InputField::Accepts(char32_t c, const std::u32string& before, size_t place) const {
    // In ASCII, bit 32 separates capitals from small letters: 'A' is 65, and 65 | 32 is 97, 'a'.
    const bool isDigit = c >= '0' && c <= '9', isLetter = (c | 32) >= 'a' && (c | 32) <= 'z';
    const bool isMinus = c == '-' && place == 0 && !before.starts_with(U"-");
    switch (contentType) {
        case ContentType::IntegerNumber:
            return isDigit || isMinus;
        case ContentType::DecimalNumber:
            return isDigit || isMinus || (c == '.' && before.find('.') == std::u32string::npos);
        case ContentType::Alphanumeric:
            return isDigit || isLetter;
        case ContentType::EmailAddress:
            return isDigit || isLetter || (c == '@' && before.find('@') == std::u32string::npos) ||
                   std::u32string_view(U".!#$%&'*+-/=?^_`{|}~").find(c) != std::u32string_view::npos;
        case ContentType::Pin:
            return isDigit;
        default:
            return c >= ' ' || (c == '\n' && isMultiline);
    }
}

void InputField::Type(std::u32string_view typed) {
    std::u32string characters = ToUtf32(text);
    auto place = static_cast<size_t>(std::min(caret, static_cast<int>(characters.size())));
    for (const char32_t c : typed) {
        if (!Accepts(c, characters, place)) continue;
        // A refused character is skipped, but one that does not fit ends the typing, so that no
        // shorter one behind it slips in.
        if (characterLimit > 0 && LengthUtf16(characters) + LengthUtf16({&c, 1}) > characterLimit) break;
        characters.insert(place++, 1, c);
    }
    Replace(std::move(characters), static_cast<int>(place));
}

void InputField::PressKey(int pressed) {
    std::u32string characters = ToUtf32(text);
    const int length = static_cast<int>(characters.size());
    caret = std::min(caret, length);
    const auto move = [this, length](int to) {
        caret = std::clamp(to, 0, length);
        caretTime = Time::real;
    };
    switch (pressed) {
        case key::backspace:
            if (caret > 0) Replace(characters.erase(caret - 1, 1), caret - 1);
            break;
        case key::remove:
            if (caret < length) Replace(characters.erase(caret, 1), caret);
            break;
        case key::left:
            return move(caret - 1);
        case key::right:
            return move(caret + 1);
        case key::home:
            return move(0);
        case key::end:
            return move(length);
        case key::enter:
        case key::keypadEnter:
            // The line break passes through Accepts too, so a multiline field for numbers refuses
            // it.
            return isMultiline ? Type(U"\n") : EndEdit();
        default:
            break;
    }
}

// The focus ----------------------------------------------------------------------------------------------------

void InputField::OnEnabled() { ShowText(); }
// A field that is switched off while focused still reports onEndEdit.
void InputField::OnDisabled() { EndEdit(); }

void InputField::OnPointerClick(const PointerEvent& event) {
    if (!IsInteractable()) return;
    Focus();
    // Must follow Focus, which puts the caret at the end. CharacterAt works on the unscrolled
    // label, hence the subtraction.
    if (label) caret = CharacterAt(Vector2(label->rect().WorldToLocal(event.World())) - label->scroll);
}

// Stays set after the editing has ended, which is why EndFocused also asks for isFocused.
static Ref<InputField> focused;

bool InputField::EndFocused() {
    if (!focused || !focused->isFocused) return false;
    focused->EndEdit();
    return true;
}

void InputField::Focus() {
    if (isFocused || !IsActiveAndEnabled() || !IsInteractable()) return;
    Pointers::Select(&sceneObject());
    isFocused = true;
    focused = this;
    caret = static_cast<int>(ToUtf32(text).size());
    caretTime = Time::real;
    const Rect area = rect().WorldBounds();
    const View view = Camera::MainView();
    const Vector2 low = WorldToPixels(view, Vector2{area.x, area.y}),
                  high = WorldToPixels(view, Vector2{area.Right(), area.Top()});
    Window::StartTyping({low.x, low.y, high.x - low.x, high.y - low.y});
    ShowText();
}

void InputField::EndEdit() {
    if (!isFocused) return;
    // Cleared before anything else, so that an EndEdit called from a handler or from OnDisabled
    // returns at once and reports nothing twice.
    isFocused = false;
    composing.clear();
    // If another object was selected meanwhile, it keeps the selection.
    if (Pointers::Selected() == &sceneObject()) Pointers::Select(nullptr);
    Window::StopTyping();
    ShowText();
    ShowCaret();
    const std::string reported = text;
    onEndEdit.Call(ClassName(), reported);
}

void InputField::OnLateUpdate() {
    if (!isFocused) return;
    if (Pointers::Selected() != &sceneObject()) return EndEdit();
    // Typed text comes before the keys, so a backspace of the same frame removes the newest
    // character.
    if (!Input::typed.empty()) Type(ToUtf32(Input::typed));
    // Handlers run inside the loop, so it walks over a copy. Return may end the editing, and the
    // keys after it are then dropped.
    const auto keys = Input::keys;
    for (const int pressed : keys)
        if (isFocused) PressKey(pressed);
    if (composing != Input::composing) {
        composing = Input::composing;
        ShowText();
    }
    if (isFocused) ShowCaret();
}

// The looks ----------------------------------------------------------------------------------------------------

void InputField::ShowText() {
    if (placeholder) placeholder->SetActive(text.empty() && composing.empty());
    if (!label) return;
    std::u32string shown = ToUtf32(text);
    if (contentType == ContentType::Password || contentType == ContentType::Pin) shown.assign(shown.size(), U'•');
    // The composed text is inserted into what is shown, not into the stored text.
    if (isFocused) shown.insert(std::min<size_t>(caret, shown.size()), ToUtf32(composing));
    label->isCut = true;
    label->SetRich(false);
    label->SetWraps(isMultiline);
    label->SetText(ToUtf8(shown));
}

// An upright line between two glyphs.
Rect InputField::CaretArea() const {
    constexpr float width = 2;
    // The caret stands behind the composed text: 3 characters before it and 2 composed ones give
    // place 5.
    const int place = caret + static_cast<int>(ToUtf32(composing).size());
    const auto& lines = label->LinePlaces();
    if (lines.empty()) {
        const Rect area = label->rect().LocalRect();
        const float height = label->GetFontSize() * 1.2f;
        const Vector2 part = PartOf(label->alignment);
        const float x = area.x + area.width * part.x - 2 * width;  // beside the placeholder
        return {x, area.y + (area.height - height) * part.y, width, height};
    }
    // Searches from the last line backwards for one that begins at or before the place. With lines
    // that begin at 0 and 6, place 6 is the start of the second, not the end of the first.
    auto line = lines.end() - 1;
    while (line != lines.begin() && line->character > place) --line;
    float x = line->area.x;
    int before = -1;  // the character that it stands behind
    for (const auto& glyph : label->GlyphPlaces()) {
        if (glyph.line != line->line) continue;
        // Finds the nearest glyph before the place on this line. Its far edge is the right one, or
        // the left one where the writing runs backward.
        if (glyph.character < place && glyph.character >= before) {
            before = glyph.character;
            x = glyph.isBackward ? glyph.area.x : glyph.area.Right();
        } else if (before < 0 && glyph.character == line->character && glyph.isBackward) {
            x = glyph.area.Right();
        }
    }
    return {x - width / 2, line->area.y, width, line->area.height};
}

// Points above the first line or below the last one count as on that line. The glyphs of a line
// are expected from left to right.
int InputField::CharacterAt(Vector2 local) const {
    const auto& lines = label->LinePlaces();
    if (lines.empty()) return 0;
    auto line = lines.begin();
    while (line + 1 != lines.end() && local.y < line->area.y) ++line;
    bool beginsOnTheRight = false;
    for (const auto& glyph : label->GlyphPlaces()) {
        if (glyph.line != line->line) continue;
        // The left half of a glyph means in front of it, but behind it, so one more, when it runs
        // backward.
        if (local.x < glyph.area.Center().x) return glyph.character + glyph.isBackward;
        beginsOnTheRight = glyph.isBackward && glyph.character == line->character;
    }
    if (beginsOnTheRight) return line->character;
    const std::u32string characters = ToUtf32(label->GetText());
    if (line + 1 == lines.end()) return static_cast<int>(characters.size());
    const int next = line[1].character;  // in front of what ends the line, else it would be the next one's start
    // For "ab cd" wrapped after the space, next is 3 and the result 2; a word broken at 3 without
    // a space gives 3.
    return characters[next - 1] == '\n' || characters[next - 1] == ' ' ? next - 1 : next;
}

void InputField::ShowCaret() {
    if (!label) return;
    if (!caretLine) {
        if (!isFocused) return;
        caretLine = &SceneObject::Create("caret", &label->sceneObject()).AddComponent<Image>();
        caretLine->takesTouches = false;
    }
    // Lit for the first half of each second since caretTime, so it shows right after a change: 2.3
    // seconds is lit, 2.7 is dark.
    const bool isLit = std::fmod(Time::real - caretTime, 1.0) < 0.5;
    caretLine->color = label->color;
    caretLine->sceneObject().SetActive(isFocused && isLit);
    // Long texts move so that the caret can be seen.
    const Rect line = CaretArea(), area = label->rect().LocalRect();
    // The shift that brings a span into the area, 0 if it is inside already: a caret up to 251 in
    // an area from 0 to 200 gives -51.
    const auto into = [](float low, float high, float areaLow, float areaHigh) {
        return std::min(areaHigh - high, 0.0f) + std::max(areaLow - low, 0.0f);
    };
    // Worked out from zero each time, so the text returns to its place when the focus is gone.
    label->scroll = {};
    if (isFocused && !label->LinePlaces().empty()) {
        label->scroll.x = into(line.x, line.Right(), area.x, area.Right());
        if (isMultiline) label->scroll.y = into(line.y, line.Top(), area.y, area.Top());
    }
    caretLine->rect().SetSize(line.Size());
    caretLine->rect().SetLocalPosition(line.Center() + label->scroll);
}

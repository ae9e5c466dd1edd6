#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Button.h"

class Image;
class Text;

// What can be typed into a field. Text set by code is not checked.
ENUM(ContentType, Standard, IntegerNumber, DecimalNumber, Alphanumeric, EmailAddress, Password, Pin)

// A text that the player writes, in one line or several. It has the focus while its object is selected. All
// lengths count UTF-16 units.
class InputField : public Selectable, public PointerClickHandler {
    DESCRIBED(InputField, Selectable)

public:
    InputField() { pressDepth = 0; }

    Ref<Text> label;               // shows what was written; its rectangle is the room for it
    Ref<SceneObject> placeholder;  // shown while there is none
    bool isMultiline = false;
    int characterLimit = 0;  // 0: none
    ContentType contentType = ContentType::Standard;

    const std::string& GetText() const { return text; }
    void SetText(std::string_view value);  // cut to the limit; like typing, unless it is what stands there already
    Listeners<const std::string&> onChanged;
    Listeners<const std::string&> onEndEdit;  // return, the back key, or the focus went elsewhere

    void Focus();
    void EndEdit();
    bool IsFocused() const { return isFocused; }
    static bool EndFocused();  // ends the editing of whichever has the focus; false when none has

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;  // takes what was typed
    void ShowText();

private:
    std::string text;
    bool isFocused = false;
    int caret = 0;  // characters before it
    double caretTime = 0;
    Ref<Image> caretLine;
    std::string composing;

    void Type(std::u32string_view characters);
    void PressKey(int key);
    bool Accepts(char32_t character, const std::u32string& before, size_t place) const;
    void Replace(std::u32string characters, int newCaret);
    Rect CaretArea() const;  // in the label's space, before it is scrolled
    int CharacterAt(Vector2 local) const;
    void ShowCaret();
};

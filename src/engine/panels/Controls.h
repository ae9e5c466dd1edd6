#pragma once

#include <imgui.h>
#include <initializer_list>
#include <span>
#include <string>

#include "engine/base/Math.h"

class Sprite;

// The controls of a panel, for its OnPanel. Each stands below the last one, or beside it after ImGui::SameLine(), and
// answers at once. Everything else of Dear ImGui can be called as well; but only these are found by their label by the
// test player, and tell their meaning. Measures are canvas units from the upper left corner of the screen.
namespace panels {

// What belongs to a window, an id or a switched-off part ends with the object, also after an error.
struct Window {
    explicit Window(const char* title, bool* isOpen = nullptr);                   // floats, as large as what is in it
    Window(const char* title, const Rect& area, int flags = 0, float alpha = 1);  // stays there, without a title
    ~Window();
};
struct List {  // scrolls; height 0: all that is left
    List(const char* id, float height = 0, float width = 0);
    ~List();
};
struct Id {  // for controls that have the same label
    explicit Id(int number) { ImGui::PushID(number); }
    explicit Id(const char* name) { ImGui::PushID(name); }
    ~Id() { ImGui::PopID(); }
};
struct Disabled {
    explicit Disabled(bool isDisabled) { ImGui::BeginDisabled(isDisabled); }
    ~Disabled() { ImGui::EndDisabled(); }
};

// The meaning of labels, shown when the mouse rests on one. "盘面" also explains "盘面1" and "盘面2".
void Explain(const std::string& label, const std::string& meaning);
void Explain(std::initializer_list<std::pair<const char*, const char*>> meanings);

// They are true in the frame in which the player has done something.
bool Button(const std::string& label, float width = 0, float height = 0, bool isChosen = false);
// One of several that tells what it means, with a picture before its label.
struct Option {
    const std::string& label;
    std::string meaning;
    const Sprite* picture = nullptr;
    float Width() const;
};
bool Choice(const Option& option, bool isChosen, float width = 0);
// The next control comes beside the last one, if there is room. perRow 0: for as many as there is.
void StayInRow(int index, float width, int perRow = 0);
bool Toggle(const std::string& label, bool& isOn);
// One of several is chosen. perRow 0: as many as have room.
bool Toolbar(const char* id, std::span<const std::string> labels, int& chosen, int perRow = 0, float width = 0);
// The label stands before the field, in so much room; one that begins with "##" is not shown.
bool Field(const std::string& label, std::string& text, float width = 0, float labelWidth = 0);
bool Number(const std::string& label, int& number, float width = 0, float labelWidth = 0);  // takes nothing else
bool Number(const std::string& label, float& number, float width = 0, float labelWidth = 0);
void Label(const std::string& text, float width = 0);
void Heading(const std::string& text);
void Picture(const Sprite& picture, float size);
void Paint(ImDrawList& on, const Sprite& picture, ImVec2 low, ImVec2 high);

// For controls made of other calls: tells the test player of the last one.
void Remember(const std::string& label, const std::string& value = {}, bool isText = false,
              const std::string& meaning = {});

}  // namespace panels

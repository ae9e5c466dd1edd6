/*
 * Draws controls with Dear ImGui and notes each in panelState with its label, value and place on
 * the screen. A control makes its ImGui call first and then calls Remember, which reads ImGui's
 * last item; another item in between would be noted instead. Remember also shows the meaning given
 * by Explain or by the option itself. Pictures go to ImGui as numbers that stand for places in
 * panelState.pictures.
 */
#include "engine/panels/Controls.h"

#include <imgui_internal.h>
#include <imgui_stdlib.h>
#include <unordered_map>

#include "engine/base/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/panels/PanelState.h"
#include "engine/window/Screen.h"

namespace panels {

// What is around controls --------------------------------------------------------------------------------------------

Window::Window(const char* title, bool* isOpen) { ImGui::Begin(title, isOpen, ImGuiWindowFlags_AlwaysAutoResize); }

// The SetNextWindow calls hold for the next Begin only, so they have to stand before it.
Window::Window(const char* title, const Rect& area, int flags, float alpha) {
    ImGui::SetNextWindowPos({area.x, area.y});
    ImGui::SetNextWindowSize({area.width, area.height});
    ImGui::SetNextWindowBgAlpha(alpha);
    ImGui::Begin(title, nullptr, flags | ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
}

// EndWindow is called while this window is still ImGui's current one. End is due whatever Begin
// returned, which is why the constructors can ignore its result.
Window::~Window() {
    PanelState::EndWindow();
    ImGui::End();
}

List::List(const char* id, float height, float width) { ImGui::BeginChild(id, {width, height}); }

List::~List() {
    PanelState::EndWindow();
    ImGui::EndChild();
}

// What the test player finds, and what is explained ------------------------------------------------------------------

static auto& meanings = *new std::unordered_map<std::string, std::string>;

// A second meaning for the same label replaces the first.
void Explain(const std::string& label, const std::string& meaning) { meanings[label] = meaning; }
void Explain(std::initializer_list<std::pair<const char*, const char*>> added) {
    for (const auto& [label, meaning] : added) Explain(label, meaning);
}

// Numbers in a label change, its meaning doesn't.
static std::string MeaningOf(std::string label) {
    // The exact label goes first, so that one numbered label can have a meaning of its own.
    // Otherwise ASCII digits and dots are taken out and all else stays: "Speed 1.5" is looked up
    // as "Speed ", with the space at its end.
    if (const auto known = meanings.find(label); known != meanings.end()) return known->second;
    std::erase_if(label, [](char one) { return one == '.' || (one >= '0' && one <= '9'); });
    const auto known = meanings.find(label);
    return known == meanings.end() ? "" : known->second;
}

static void ShowMeaning(const std::string& label, const std::string& meaning = {}) {
    constexpr float patience = 0.5f;  // seconds
    if (!ImGui::IsItemHovered(ImGuiHoveredFlags_AllowWhenDisabled)) return;
    // One label and one time serve all controls, as the mouse rests on one at a time. Going to
    // another label starts the wait again; going from a field's text to the field doesn't, because
    // both pass the same label.
    static std::string rested;
    static float since = 0;
    const float now = static_cast<float>(ImGui::GetTime());
    if (rested != label) {
        rested = label;
        since = now;
    }
    if (now - since < patience) return;
    const std::string shown = meaning.empty() ? MeaningOf(label) : meaning;
    // Passed through "%s", so that a percent sign in a meaning is not read as a format.
    if (!shown.empty()) ImGui::SetTooltip("%s", shown.c_str());
}

// Has to come right after the control, before anything else becomes ImGui's last item.
void Remember(const std::string& label, const std::string& value, bool isText, const std::string& meaning) {
    const ImGuiContext& context = *ImGui::GetCurrentContext();
    const ImGuiWindow& window = *context.CurrentWindow;
    const ImRect& rect = context.LastItemData.Rect;
    // Entries are used again and the list grows only when controlCount has reached its end. An
    // entry may still hold an earlier control, which the values set below replace.
    if (panelState.controlCount == panelState.controls.size()) panelState.controls.emplace_back();
    // Compared before controlCount goes up, so it is this control's own index.
    if (panelState.scrolledTo == static_cast<int>(panelState.controlCount)) ImGui::ScrollToItem();
    Panels::Control& control = panelState.controls[panelState.controlCount++];
    const float scale = Screen::PixelsPerUnit();
    control.label = label;
    control.value = value;
    // ImGui counts units downwards from the top, the area counts pixels upwards from the bottom.
    // With a scale of 2 and a screen height of 1000, a control from 100 to 120 gets y = 1000 - 240
    // = 760 and a height of 40.
    control.area = {rect.Min.x * scale, Screen::height - rect.Max.y * scale, rect.GetWidth() * scale,
                    rect.GetHeight() * scale};
    // The centre decides: a control that is partly scrolled away still counts as visible while its
    // middle shows.
    control.isVisible = window.ClipRect.Contains(rect.GetCenter());
    control.isEnabled = !(context.LastItemData.InFlags & ImGuiItemFlags_Disabled);
    control.isText = isText;
    control.window = &window;
    panelState.Want(label);
    panelState.Want(value);
    ShowMeaning(label, meaning);
}

// Controls ----------------------------------------------------------------------------------------------------------

struct Chosen {  // wears the colour of what is chosen
    // Push and pop have to match, so both ask the same constant member. The colour lasts until the
    // object's scope ends, which must be after the button is drawn.
    explicit Chosen(bool isChosen) : isChosen(isChosen) {
        if (isChosen) ImGui::PushStyleColor(ImGuiCol_Button, {0.85f, 0.5f, 0.1f, 1});
    }
    ~Chosen() {
        if (isChosen) ImGui::PopStyleColor();
    }
    const bool isChosen;
};

bool Button(const std::string& label, float width, float height, bool isChosen) {
    const Chosen chosen(isChosen);
    const bool isPressed = ImGui::Button(label.c_str(), {width, height});
    Remember(label, isChosen ? "on" : "");
    return isPressed;
}

// The texture id is an index, not a pointer: the first picture gets 0. The order of the list must
// hold until ImGui's draw data has been drawn.
static ImTextureID Picture(const Sprite& picture) {
    panelState.pictures.push_back(picture.texture);
    return reinterpret_cast<ImTextureID>(panelState.pictures.size() - 1);
}

void Paint(ImDrawList& on, const Sprite& picture, ImVec2 low, ImVec2 high) {
    // As large as fits, in its own shape.
    const Rect pixels = picture.PixelArea({0, 0, picture.size.x, picture.size.y});
    // The smaller ratio wins: 40 by 20 pixels in a square of 20 give a scale of 0.5, so 20 by 10
    // with 5 free above and below. The lower bound of 1 keeps an empty sprite from dividing by
    // zero.
    const float scale =
        std::min((high.x - low.x) / std::max(pixels.width, 1.0f), (high.y - low.y) / std::max(pixels.height, 1.0f));
    const ImVec2 half{pixels.width * scale / 2, pixels.height * scale / 2},
        middle{(low.x + high.x) / 2, (low.y + high.y) / 2};
    // The vertical texture coordinates change places, because AddImage starts at the upper left
    // and the sprite at the lower left.
    on.AddImage(Picture(picture), {middle.x - half.x, middle.y - half.y}, {middle.x + half.x, middle.y + half.y},
                {picture.uvLowerLeft.x, picture.uvUpperRight.y}, {picture.uvUpperRight.x, picture.uvLowerLeft.y});
}

void Picture(const Sprite& picture, float size) {
    // Read before Dummy, which moves the cursor on. Dummy reserves the room, since drawing into
    // the draw list takes none.
    const ImVec2 at = ImGui::GetCursorScreenPos();
    ImGui::Dummy({size, size});
    Paint(*ImGui::GetWindowDrawList(), picture, at, {at.x + size, at.y + size});
}

constexpr float pictureSize = 20, pictureGap = 3;

// Must agree with what Choice draws. A text 30 wide with a padding of 4 needs 38, and with a
// picture 38 + 20 + 3 = 61.
float Option::Width() const {
    return ImGui::CalcTextSize(label.c_str()).x + 2 * ImGui::GetStyle().FramePadding.x +
           (picture ? pictureSize + pictureGap : 0);
}

bool Choice(const Option& option, bool isChosen, float width) {
    const Chosen chosen(isChosen);
    if (width <= 0) width = option.Width();
    const ImVec2 at = ImGui::GetCursorScreenPos(), padding = ImGui::GetStyle().FramePadding;
    const float height = ImGui::GetFrameHeight();
    if (!option.picture) {
        const bool isPressed = ImGui::Button(option.label.c_str(), {width, 0});
        Remember(option.label, isChosen ? "on" : "", false, option.meaning);
        return isPressed;
    }
    // The button shows no text of its own, for "##" leaves the label only as its id. Picture and
    // label are then drawn over it by hand, which adds no item, so Remember below still finds the
    // button.
    const bool isPressed = ImGui::Button(("##" + option.label).c_str(), {width, height});
    ImDrawList& drawn = *ImGui::GetWindowDrawList();
    const float top = at.y + (height - pictureSize) / 2;
    Paint(drawn, *option.picture, {at.x + padding.x, top}, {at.x + padding.x + pictureSize, top + pictureSize});
    drawn.AddText({at.x + padding.x + pictureSize + pictureGap, at.y + padding.y}, ImGui::GetColorU32(ImGuiCol_Text),
                  option.label.c_str());
    Remember(option.label, isChosen ? "on" : "", false, option.meaning);
    return isPressed;
}

void StayInRow(int index, float width, int perRow) {
    constexpr float gap = 2;
    // In screen coordinates, like the right edge of the last item that it is compared with.
    const float right = ImGui::GetWindowPos().x + ImGui::GetWindowContentRegionMax().x;
    // Index 0 always starts a row. With perRow 3 so do 3, 6 and 9; with 0, the last item's right
    // edge, the gap and the width must fit.
    if (index > 0 && (perRow > 0 ? index % perRow > 0 : ImGui::GetItemRectMax().x + gap + width <= right))
        ImGui::SameLine(0, gap);
}

bool Toggle(const std::string& label, bool& isOn) {
    const bool isPressed = ImGui::Checkbox(label.c_str(), &isOn);
    Remember(label, isOn ? "on" : "");
    return isPressed;
}

bool Toolbar(const char* id, std::span<const std::string> labels, int& chosen, int perRow, float width) {
    const int before = chosen;
    const Id list(id);
    for (int i = 0; i < static_cast<int>(labels.size()); ++i) {
        const Option option{labels[i], ""};
        StayInRow(i, width > 0 ? width : option.Width(), perRow);
        // The index as id keeps two equal labels apart.
        const Id number(i);
        // Buttons drawn before the pressed one have used the old choice, so the colour is right
        // from the next frame on. Pressing the chosen one again counts as no change.
        if (Choice(option, i == chosen, width)) chosen = i;
    }
    return chosen != before;
}

static void PrepareField(const std::string& label, float width, float labelWidth) {
    if (!label.starts_with("##")) {
        const float from = ImGui::GetCursorPosX();
        ImGui::AlignTextToFramePadding();
        ImGui::TextUnformatted(label.c_str());
        ShowMeaning(label);
        // With a labelWidth the fields of several rows stand in one column, measured from where
        // the label began; 0 puts the field right behind its label.
        ImGui::SameLine(labelWidth > 0 ? from + labelWidth : 0);
    }
    // -1 lets the field reach to the right edge.
    ImGui::SetNextItemWidth(width > 0 ? width : -1);
}

// PrepareField has already written the label, so ImGui gets it only as an id: "Name" becomes
// "##Name". Fields with the same label in one window need an Id around them.
static std::string Hidden(const std::string& label) { return label.starts_with("##") ? label : "##" + label; }

bool Field(const std::string& label, std::string& text, float width, float labelWidth) {
    PrepareField(label, width, labelWidth);
    const bool isChanged = ImGui::InputText(Hidden(label).c_str(), &text, ImGuiInputTextFlags_AutoSelectAll);
    Remember(label, text);
    return isChanged;
}

bool Number(const std::string& label, int& number, float width, float labelWidth) {
    PrepareField(label, width, labelWidth);
    // Steps of 0 leave out the plus and minus buttons.
    const bool isChanged = ImGui::InputInt(Hidden(label).c_str(), &number, 0, 0, ImGuiInputTextFlags_AutoSelectAll);
    Remember(label, NumberText(number));
    return isChanged;
}

bool Number(const std::string& label, float& number, float width, float labelWidth) {
    PrepareField(label, width, labelWidth);
    const bool isChanged =
        ImGui::InputFloat(Hidden(label).c_str(), &number, 0, 0, "%g", ImGuiInputTextFlags_AutoSelectAll);
    Remember(label, NumberText(number));
    return isChanged;
}

void Label(const std::string& text, float width) {
    const float from = ImGui::GetCursorPosX();
    ImGui::AlignTextToFramePadding();
    ImGui::TextUnformatted(text.c_str());
    Remember(text, {}, true);
    // The next control starts at a fixed distance from the label's beginning, however short the
    // text is.
    if (width > 0) ImGui::SameLine(from + width);
}

void Heading(const std::string& text) {
    ImGui::Spacing();
    ImGui::TextColored({1, 0.75f, 0.35f, 1}, "%s", text.c_str());
    // Before the separator, which would otherwise be the last item and give its own area.
    Remember(text, {}, true);
    ImGui::Separator();
}

}  // namespace panels

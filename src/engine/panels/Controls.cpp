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

Window::Window(const char* title, const Rect& area, int flags, float alpha) {
    ImGui::SetNextWindowPos({area.x, area.y});
    ImGui::SetNextWindowSize({area.width, area.height});
    ImGui::SetNextWindowBgAlpha(alpha);
    ImGui::Begin(title, nullptr, flags | ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
}

Window::~Window() {
    PanelState::EndWindow();
    ImGui::End();
}

List::List(const char* id, float height, float width) { ImGui::BeginChild(id, {width, height}); }

List::~List() {
    PanelState::EndWindow();
    ImGui::EndChild();
}

// What the test player finds, and what is explained
// --------------------------------------------------------------------

static auto& meanings = *new std::unordered_map<std::string, const char*>;

void Explain(std::initializer_list<std::pair<const char*, const char*>> added) {
    for (const auto& [label, meaning] : added) meanings[label] = meaning;
}

static void ShowMeaning(const std::string& label) {
    constexpr float patience = 0.5f;  // seconds
    if (!ImGui::IsItemHovered(ImGuiHoveredFlags_AllowWhenDisabled)) return;
    static std::string rested;
    static float since = 0;
    const float now = static_cast<float>(ImGui::GetTime());
    if (rested != label) {
        rested = label;
        since = now;
    }
    const auto meaning = meanings.find(label);
    if (meaning != meanings.end() && now - since >= patience) ImGui::SetTooltip("%s", meaning->second);
}

void Remember(const std::string& label, const std::string& value, bool isText) {
    const ImGuiContext& context = *ImGui::GetCurrentContext();
    const ImGuiWindow& window = *context.CurrentWindow;
    const ImRect& rect = context.LastItemData.Rect;
    if (panelState.controlCount == panelState.controls.size()) panelState.controls.emplace_back();
    if (panelState.scrolledTo == static_cast<int>(panelState.controlCount)) ImGui::ScrollToItem();
    Panels::Control& control = panelState.controls[panelState.controlCount++];
    const float scale = Screen::PixelsPerUnit();
    control.label = label;
    control.value = value;
    control.area = {rect.Min.x * scale, Screen::height - rect.Max.y * scale, rect.GetWidth() * scale,
                    rect.GetHeight() * scale};
    control.isVisible = window.ClipRect.Contains(rect.GetCenter());
    control.isEnabled = !(context.LastItemData.InFlags & ImGuiItemFlags_Disabled);
    control.isText = isText;
    control.window = &window;
    panelState.Want(label);
    panelState.Want(value);
    ShowMeaning(label);
}

// Controls ----------------------------------------------------------------------------------------------------------

struct Chosen {  // wears the colour of what is chosen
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

static ImTextureID Picture(const Sprite& picture) {
    panelState.pictures.push_back(picture.texture);
    return reinterpret_cast<ImTextureID>(panelState.pictures.size() - 1);
}

void Paint(ImDrawList& on, const Sprite& picture, ImVec2 low, ImVec2 high) {
    // As large as fits, in its own shape.
    const Rect pixels = picture.PixelArea({0, 0, picture.size.x, picture.size.y});
    const float scale =
        std::min((high.x - low.x) / std::max(pixels.width, 1.0f), (high.y - low.y) / std::max(pixels.height, 1.0f));
    const ImVec2 half{pixels.width * scale / 2, pixels.height * scale / 2},
        middle{(low.x + high.x) / 2, (low.y + high.y) / 2};
    on.AddImage(Picture(picture), {middle.x - half.x, middle.y - half.y}, {middle.x + half.x, middle.y + half.y},
                {picture.uvLowerLeft.x, picture.uvUpperRight.y}, {picture.uvUpperRight.x, picture.uvLowerLeft.y});
}

void Picture(const Sprite& picture, float size) {
    const ImVec2 at = ImGui::GetCursorScreenPos();
    ImGui::Dummy({size, size});
    Paint(*ImGui::GetWindowDrawList(), picture, at, {at.x + size, at.y + size});
}

bool PictureButton(const std::string& label, const Sprite& picture, float size, bool isChosen) {
    const Chosen chosen(isChosen);
    const ImVec2 at = ImGui::GetCursorScreenPos();
    const bool isPressed = ImGui::Button(("##" + label).c_str(), {size, size});
    constexpr float gap = 2;
    Paint(*ImGui::GetWindowDrawList(), picture, {at.x + gap, at.y + gap}, {at.x + size - gap, at.y + size - gap});
    Remember(label, isChosen ? "on" : "");
    return isPressed;
}

bool Toggle(const std::string& label, bool& isOn) {
    const bool isPressed = ImGui::Checkbox(label.c_str(), &isOn);
    Remember(label, isOn ? "on" : "");
    return isPressed;
}

bool Toolbar(const char* id, std::span<const std::string> labels, int& chosen, int perRow, float width) {
    const ImGuiStyle& style = ImGui::GetStyle();
    const float right = ImGui::GetContentRegionMaxAbs().x;
    const int before = chosen;
    ImGui::PushID(id);
    for (int i = 0; i < static_cast<int>(labels.size()); ++i) {
        const float needed = width > 0 ? width : ImGui::CalcTextSize(labels[i].c_str()).x + 2 * style.FramePadding.x;
        const bool hasRoom = perRow > 0 ? i % perRow : ImGui::GetItemRectMax().x + 2 + needed <= right;
        if (i > 0 && hasRoom) ImGui::SameLine(0, 2);
        const Id number(i);
        if (Button(labels[i], width, 0, i == chosen)) chosen = i;
    }
    ImGui::PopID();
    return chosen != before;
}

static void PrepareField(const std::string& label, float width, float labelWidth) {
    if (!label.starts_with("##")) {
        const float from = ImGui::GetCursorPosX();
        ImGui::AlignTextToFramePadding();
        ImGui::TextUnformatted(label.c_str());
        ShowMeaning(label);
        ImGui::SameLine(labelWidth > 0 ? from + labelWidth : 0);
    }
    ImGui::SetNextItemWidth(width > 0 ? width : -1);
}

static std::string Hidden(const std::string& label) { return label.starts_with("##") ? label : "##" + label; }

bool Field(const std::string& label, std::string& text, float width, float labelWidth) {
    PrepareField(label, width, labelWidth);
    const bool isChanged = ImGui::InputText(Hidden(label).c_str(), &text, ImGuiInputTextFlags_AutoSelectAll);
    Remember(label, text);
    return isChanged;
}

bool Number(const std::string& label, int& number, float width, float labelWidth) {
    PrepareField(label, width, labelWidth);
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
    if (width > 0) ImGui::SameLine(from + width);
}

void Heading(const std::string& text) {
    ImGui::Spacing();
    ImGui::TextColored({1, 0.75f, 0.35f, 1}, "%s", text.c_str());
    Remember(text, {}, true);
    ImGui::Separator();
}

}  // namespace panels

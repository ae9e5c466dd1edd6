/*
 * Draws two of the editor's controls afresh in each frame: a button that opens a column of
 * choices, and a pair of linked switches.
 */
#include "devtools/editor/EditorControls.h"

namespace NMatch3Editor {

int PickFrom(const char* meaning, const std::string& label, int count, const std::function<std::string(int)>& entry,
             float width) {
    const panels::Id picker(meaning);
    if (panels::Choice({label, meaning}, false, width)) ImGui::OpenPopup("column");
    // Must follow the button directly, as ImGui answers for the last item drawn. The column then
    // hangs from its lower left corner and takes its width.
    const ImVec2 low = ImGui::GetItemRectMin(), high = ImGui::GetItemRectMax();
    ImGui::SetNextWindowPos({low.x, high.y});
    int chosen = -1;
    if (!ImGui::BeginPopup("column")) return chosen;
    for (int i = 0; i < count; ++i) {
        const panels::Id one(i);
        if (!panels::Button(entry(i), high.x - low.x)) continue;
        chosen = i;
        ImGui::CloseCurrentPopup();
    }
    ImGui::EndPopup();
    return chosen;
}

bool ChooseBetween(const std::string& first, const std::string& second, bool& isFirst) {
    bool isSecond = !isFirst, isOn = isFirst;
    bool isPressed = panels::Toggle(first, isOn);
    ImGui::SameLine();
    // The toggle stands first because || would otherwise skip drawing it after a press on the
    // first.
    isPressed = panels::Toggle(second, isSecond) || isPressed;
    if (isPressed) isFirst = !isFirst;
    return isPressed;
}

}  // namespace NMatch3Editor

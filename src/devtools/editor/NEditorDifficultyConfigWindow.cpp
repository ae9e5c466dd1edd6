/*
 * Shows a level's difficulties as rows, where one can be chosen for the board, given a new start
 * count, added or removed. Open binds the window to a level and sees to it that there is at least
 * one row. Drawing the rows just notes a press of plus or minus; RenderWindow carries it out
 * afterwards. The window counts as open as long as it holds the map controller.
 */
#include "devtools/editor/NEditorDifficultyConfigWindow.h"

#include "core/time/BehaviourExt.h"
#include "engine/panels/Controls.h"
#include "engine/window/Screen.h"

namespace NMatch3Editor {

void NEditorDifficultyConfigWindow::Open(EditorLevel& edited) {
    level = &edited;
    _mapController = edited._mapController.get();
    isClosing = false;
    auto& difficulties = _mapController->eraseMap().difficultyCfgs();
    if (difficulties.empty()) difficulties.emplace_back();
}

void NEditorDifficultyConfigWindow::RenderWindow(Component& owner) {
    if (!_mapController) return;
    constexpr float width = 400, height = 500;
    const Vector2 screen = Screen::CanvasSize();
    const panels::Window window("difficulties", {(screen.x - width) / 2, (screen.y - height) / 2, width, height});
    ImGui::SetWindowFocus();
    {
        const panels::List rows("rows", height - 50);
        added = removed = -1;
        const int count = static_cast<int>(_mapController->eraseMap().difficultyCfgs().size());
        for (int i = 0; i < count; ++i) {
            const panels::Id row(i);
            DrawOneCfg(i);
        }
        // Rows are added and removed after the loop, since the list must not change while it is
        // drawn.
        auto& difficulties = _mapController->eraseMap().difficultyCfgs();
        if (added >= 0) level->AddDifficulty(added + 1, difficulties[static_cast<size_t>(added)].count + 1);
        // The first row is the default and cannot be removed.
        if (removed > 0) _mapController->RemoveDifficulty(removed);
    }
    // Further presses during the delay do not start a second one.
    if (!panels::Button("确定", 120) || std::exchange(isClosing, true)) return;
    BehaviourExt::Delay(owner, 0.1f, [this] { _mapController = nullptr; });
}

void NEditorDifficultyConfigWindow::DrawOneCfg(int idx) {
    auto& difficulties = _mapController->eraseMap().difficultyCfgs();
    auto& difficulty = difficulties[static_cast<size_t>(idx)];
    bool isChosen = idx == _mapController->difficultyIndex();
    // Unticking the chosen row does nothing, so one stays chosen.
    if (panels::Toggle("##chosen", isChosen) && isChosen) _mapController->ChangeDifficultyIndex(idx);
    ImGui::SameLine();
    if (idx == 0) {
        panels::Label("默认");
    } else {
        if (int count = difficulty.count; panels::Number("从", count, 50) && count > 0) difficulty.count = count;
        ImGui::SameLine();
        const bool isLast = idx + 1 == static_cast<int>(difficulties.size());
        // A row ends just before the next begins: starts of 3 and 6 make the first one 3 to 5.
        panels::Label(isLast ? "到Max" : Format("到{0}", difficulties[static_cast<size_t>(idx) + 1].count - 1));
    }
    ImGui::SameLine(180);
    {
        const panels::Disabled shown(true);
        bool hasDrops = !difficulty.creators.empty(), hasElements = !difficulty.elements.empty();
        panels::Toggle("掉落", hasDrops);
        ImGui::SameLine();
        panels::Toggle("元素", hasElements);
    }
    ImGui::SameLine(320);
    if (panels::Button("+", 26)) added = idx;
    ImGui::SameLine();
    if (panels::Button("-", 26)) removed = idx;
}

}  // namespace NMatch3Editor

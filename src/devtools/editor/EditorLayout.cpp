/*
 * Lays out the editor's window each frame: in edit mode the tools with the main menu and the side
 * panel with its tabs, in play mode a small bar of test switches. Buttons act at once or ask first
 * through a tip, whose callback gets the answer later. The bar writes straight into state that the
 * game itself uses, such as the time scale and the debug flags, so its labels are read from there
 * and not from copies.
 */
#include "devtools/editor/EditorControls.h"
#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/window/Screen.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseManager.h"
#include "match3/rules/NStableUtil.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"

namespace NMatch3Editor {

void NEditorEraseDialog::OnPanel() {
    if (!_inited) return;
    PlaceBoard();
    {
        // Ends with this block, so the difficulty window and the tip drawn after it can still be
        // used while a question is open.
        const panels::Disabled disabled(IsAsking());
        if (_mode == EditorMode::Play)
            DrawPlayBar();
        else
            DrawEdit();
    }
    _difficultyWindow.RenderWindow(*this);
    DrawTip();
}

void NEditorEraseDialog::DrawEdit() {
    ShowBackground();
    const Vector2 screen = Screen::CanvasSize();
    {
        const panels::Window tools("tools", Rect{0, 0, screen.x - sideWidth - 4, 0}, ImGuiWindowFlags_AlwaysAutoResize);
        DrawMainMenu();
        ImGui::Separator();
        palette.Draw();
    }
    const panels::Window side("side", {screen.x - sideWidth, 0, sideWidth, screen.y});
    DrawSide();
    // Still inside the side window: its cursor position is what places these buttons.
    DrawControlMenu();
    DrawPointer();
}

void NEditorEraseDialog::DrawMainMenu() {
    // While levels are being checked, the name of the checked one replaces that of the open file.
    const std::string& name = runs.checkedName().empty() ? _fileName : runs.checkedName();
    panels::Label(name.empty() ? "#新文件" : name);
    const auto isPressed = [](const char* label) {
        ImGui::SameLine();
        return panels::Button(label);
    };
    // Without a sound level there is no data, and play mode isn't entered.
    if (isPressed("试玩"))
        if (const auto data = GetSoundLevel()) PlayGame(data, settings.GetUsedItems());
    if (isPressed("新建"))
        ShowTip("确定要新建吗？", [this](bool isSure) {
            if (isSure) New();
        });
    if (isPressed("加载")) LoadFile();
    if (isPressed("保存")) SaveFile();
    if (isPressed("另存为")) SaveAs();
    ImGui::SameLine();
    DrawDifficultyButton();
    if (isPressed("检查所有关卡"))
        ShowTip("检查所有关卡会导致当前关卡未保存的数据丢失，确定要继续吗？", [this](bool isSure) {
            if (isSure) runs.StartCheck();
        });
}

void NEditorEraseDialog::DrawDifficultyButton() {
    const auto& difficulties = _mapController->eraseMap().difficultyCfgs();
    const auto index = static_cast<size_t>(_mapController->difficultyIndex());
    std::string label = "难度(默认)";
    // A difficulty reaches up to the count before the next one begins. With counts 3 and 6, the
    // first reads 3~5 and the last 6~MAX. Index 0 keeps the default label.
    if (index > 0 && index < difficulties.size())
        label = Format("难度({0}~{1})", difficulties[index].count,
                       index + 1 < difficulties.size() ? std::to_string(difficulties[index + 1].count - 1) : "MAX");
    const bool isChanged = std::ranges::any_of(difficulties, [](const auto& one) { return !one.IsInitCfg(); });
    // Push and pop hang on the same flag and enclose just the button; the press is handled after
    // them.
    if (isChanged) ImGui::PushStyleColor(ImGuiCol_Text, {1, 0.3f, 0.3f, 1});
    const bool isPressed = panels::Button(label);
    if (isChanged) ImGui::PopStyleColor();
    if (isPressed) _difficultyWindow.Open(*this);
}

void NEditorEraseDialog::DrawSide() {
    ChooseFrom("tabs", _mainMenu, 4, (sideWidth - 20) / 4);
    ImGui::Separator();
    switch (_mainMenu.GetId()) {
        case Editor::Basic:
            // Settings report a fault as text, and the window shows it as a tip.
            return settings.Draw([this](const std::string& fault) { ShowTip(fault); });
        case Editor::Drops:
            return drops.Draw();
        case Editor::Machanism:
            return runs.DrawMachanism();
        case Editor::AI:
            return runs.DrawAI();
    }
}

// Moves the board, for pages that are larger than the screen.
void NEditorEraseDialog::DrawControlMenu() {
    constexpr float width = 80;
    ImGui::SetCursorPosY(Screen::CanvasSize().y - 34);
    constexpr std::pair<const char*, NCoordinate> ways[]{
        {"上移", {0, 1}}, {"下移", {0, -1}}, {"右移", {1, 0}}, {"左移", {-1, 0}}};
    for (const auto& [label, way] : ways) {
        // Only the first way, up, has y = 1. It starts the row and the others follow beside it.
        if (way.y != 1) ImGui::SameLine();
        if (panels::Button(label, width)) settings.MoveBoard(way);
    }
}

// Below the goals, and above the plane that is charged: it covers nothing of the level.
void NEditorEraseDialog::DrawPlayBar() {
    if (Input::backPressed) NUIManager::Instance()->OnBackKey();
    const auto level = NEraseMapController::Current();
    // The bar stands on its bottom edge: on a canvas 1000 high its top is at 909, or at 781 above
    // the energy plane.
    const float width = 284, height = 87, below = level && level->extraMapData().isEnergyPlaneSupport ? 132 : 4;
    const panels::Window bar("play", Rect{4, Screen::CanvasSize().y - height - below, width, height}, 0, 0.8f);
    int count = 0;
    const auto isPressed = [&count](const std::string& label) {
        // Counts the buttons drawn so far, since their number varies with the time scale and the
        // row has to break by width.
        panels::StayInRow(count++, panels::Option{label, ""}.Width());
        return panels::Button(label);
    };
    if (isPressed("返回")) {
        SetMode(EditorMode::Edit);
        return ReturnEdit();
    }
    if (isPressed(_autoPlay ? "自动" : "手动")) {
        _autoPlay = !_autoPlay;
        // Makes the first move at once when automatic play is switched on.
        if (_autoPlay) AIMove();
    }
    // Another speed offers just the way back to 1; from 1 there are four to choose from.
    if (Time::scale != 1) {
        if (isPressed(NumberText(Time::scale) + "倍速")) Time::scale = 1;
    } else {
        for (const float scale : {0.1f, 0.2f, 0.5f, 2.0f})
            if (isPressed("1倍速->" + NumberText(scale))) Time::scale = scale;
    }
    bool& fillsEnergy = NStableUtil::debugEnergyItem;
    if (isPressed(fillsEnergy ? "能量道具测试" : "能量道具正常")) fillsEnergy = !fillsEnergy;
    int& planes = NEraseDefine::EXTRA_ROCKET;
    // Switches between 0 and the number in the game's config table.
    if (isPressed(planes > 0 ? "小飞机额外导弹" : "小飞机正常"))
        planes = planes < 1 ? NTableManager::GetGameConfigByID(1)->ExtraPlaneNum : 0;
    static constexpr std::array infos{"无小飞机", "单个小飞机", "小飞机+横消", "小飞机+竖消", "小飞机+炸弹"};
    int& info = NEraseManager::Instance().showCellInfo;
    // The value is used as an index before it is advanced, so it has to stay within 0 to 4; after
    // 4 comes 0.
    if (isPressed(Format("当前: {0}", infos[static_cast<size_t>(info)])))
        info = (info + 1) % static_cast<int>(infos.size());
}

}  // namespace NMatch3Editor

/*
 * Draws the settings panel of the level editor and turns typed booster numbers into a list for bot
 * plays. Edits go into state reached through level: its text fields, its menu of goals, or the map
 * behind its controller. A typed board size takes effect only on confirmation, while changes to
 * areas and offset are passed to the controller at once. As the sections are redrawn each frame,
 * several of them also enforce the rules between linked switches while drawing.
 */
#include "devtools/editor/EditorSettings.h"

#include "devtools/editor/EditorControls.h"
#include "devtools/editor/EditorError.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseManager.h"

namespace NMatch3Editor {

constexpr float fieldWidth = 50, labelWidth = 60, indent = 30;

void EditorSettings::Draw(const std::function<void(const std::string&)>& complain) {
    const panels::List list("settings", -36);
    DrawSize(complain);
    DrawAreas();
    DrawMode();
    DrawBackground();
    panels::Label("提示合成道具优先级");
    panels::Field("##hintSort", level._hintSort);
    DrawGameItem();
    DrawTargets();
}

// The board --------------------------------------------------------------------------------------------------------

void EditorSettings::DrawSize(const std::function<void(const std::string&)>& complain) {
    panels::Field("总宽", level._map_width, fieldWidth, labelWidth);
    ImGui::SameLine();
    panels::Field("总高", level._map_height, fieldWidth, labelWidth);
    ImGui::SameLine();
    // The click is only remembered here, because the area fields are drawn after the button; the
    // size is applied once all four have taken this frame's input.
    const bool isConfirmed = panels::Button("确认");
    panels::Field("区域宽", level._subArea_width, fieldWidth, labelWidth);
    ImGui::SameLine();
    panels::Field("区域高", level._subArea_height, fieldWidth, labelWidth);
    if (!isConfirmed) return;
    try {
        // If ApplySize throws, the offset stays as it was and the message goes to complain;
        // otherwise the board returns to offset zero.
        level.ApplySize();
        _mapOffset = {};
        level._mapController->UpdateOffset(_mapOffset);
    } catch (const EditorError& error) {
        complain(error.what());
    }
}

void EditorSettings::MoveBoard(NCoordinate way) {
    // The controller gets the summed offset, not the step: from zero, two moves by (1, 0) pass (1,
    // 0) and then (2, 0).
    _mapOffset = _mapOffset + way;
    level._mapController->UpdateOffset(_mapOffset);
}

void EditorSettings::DrawAreas() {
    auto& board = *level._mapController;
    auto& map = board.eraseMap();
    auto& areas = map.subAreaCfgs();
    panels::Heading("游戏多区域");
    // Index 0 is the base board, which is not in areas; index i stands for areas[i - 1]. Two
    // entries in areas therefore give three names.
    std::vector<std::string> names;
    for (size_t i = 0; i <= areas.size(); ++i) names.push_back(Format("盘面{0}", i + 1));
    panels::Toolbar("areas", names, _subAreaIndex);
    ImGui::SameLine(0, 20);
    if (areas.size() <= 1) {
        if (panels::Button("添加")) {
            areas.emplace_back();
            _subAreaIndex = static_cast<int>(areas.size());
            board.UpdateSubArea();
        }
        ImGui::SameLine();
    }
    if (areas.empty()) return ImGui::NewLine();
    ImGui::PushStyleColor(ImGuiCol_Text, {1, 0.4f, 0.4f, 1});
    const bool isRemoved = panels::Button("删除");
    ImGui::PopStyleColor();
    if (isRemoved) {
        // The last area goes, whichever is selected. The index must fall back to 0, since the move
        // buttons below use it in the same frame: with two areas and index 2, areas[1] would no
        // longer exist.
        areas.pop_back();
        _subAreaIndex = 0;
        board.UpdateSubArea();
    }
    constexpr std::pair<const char*, NCoordinate> ways[]{
        {"左", {-1, 0}}, {"右", {1, 0}}, {"上", {0, 1}}, {"下", {0, -1}}};
    for (const auto& [label, way] : ways) {
        if (way.x >= 0) ImGui::SameLine();
        if (!panels::Button(label, 50)) continue;
        if (_subAreaIndex == 0)
            map.SetBasePoint(map.basePoint() + way);
        else
            areas[static_cast<size_t>(_subAreaIndex) - 1].basePoint =
                areas[static_cast<size_t>(_subAreaIndex) - 1].basePoint + way;
        board.UpdateSubArea();
    }
}

void EditorSettings::DrawMode() {
    panels::Heading("游戏模式");
    ChooseBetween("步数", "时间", level._moveMode);
    ImGui::SameLine();
    panels::Field("##limit", level._map_limit, fieldWidth);
}

void EditorSettings::DrawBackground() {
    panels::Heading("游戏背景");
    ChooseBetween("随机背景", "指定背景", level._isRandom);
    // Cleared on each frame in random mode, so a former choice is not kept when switching back.
    if (level._isRandom) return level._backgroundPath.clear();
    const auto& names = NEraseManager::MatchBackgroundNames;
    for (size_t i = 0; i < names.size(); ++i) {
        if (i > 0) ImGui::SameLine();
        if (!panels::Button(Format("背景{0}", i), 0, 0, level._backgroundPath == names[i])) continue;
        level._backgroundPath = names[i];
        LogInfo("Background Selected: {0}.", names[i]);
    }
}

// Boosters of a test -------------------------------------------------------------------------------------------------

void EditorSettings::DrawGameItem() {
    for (auto& [group, items] : level.levelItemsMap) {
        const panels::Id source(group.c_str());
        panels::Heading(group);
        int i = 0;
        for (auto& [label, count] : items) {
            if (i++ % 3) ImGui::SameLine();
            panels::Field(label, count, 36, labelWidth);
        }
    }
}

// Repeats each booster as often as its field says: 3 typed for 横消 gives three entries with
// pre_horizontal_erase. Zero or negative numbers give none.
std::vector<ReplaceBooster> EditorSettings::GetUsedItems() const {
    using From = ReplaceBoosterGetType;
    static const std::map<std::string_view, const char*> ids{{"同色消", "pre_color_erase"},
                                                             {"横消", "pre_horizontal_erase"},
                                                             {"竖消", "pre_vertical_erase"},
                                                             {"炸弹", "pre_bomb"},
                                                             {"田字消", "rv_square_erase"}};
    std::vector<ReplaceBooster> boosters;
    for (const auto& [group, items] : level.levelItemsMap) {
        const From from = group == NEraseDefine::BOUGHT_BOOSTER ? From::Buy
                          : group == NEraseDefine::RV_BOOSTER   ? From::RV
                                                                : From::FESTIVAL;
        for (const auto& [label, typed] : items) {
            int count = 0;
            ParseNumber(typed, count);
            // A label missing from ids makes at throw once its count is above 0, so new labels in
            // levelItemsMap need an entry there.
            for (; count > 0; --count) boosters.emplace_back(from, ids.at(label));
        }
    }
    return boosters;
}

// Goals ------------------------------------------------------------------------------------------------------------

static bool Select(TargetList::Item& goal, const std::string& label) {
    // Works on a copy so that goal.Select is called only on a click. The state returned is the one
    // after it, which lets callers draw dependent fields in the same frame.
    bool isOn = goal.selected;
    if (panels::Toggle(label, isOn)) goal.Select(isOn);
    return goal.selected;
}
static bool Select(TargetList::Item& goal) { return Select(goal, goal.name); }

void EditorSettings::DrawTargets() {
    EditorTargetMenu& goals = level.GetCurrentTargetMenu();
    panels::Heading("游戏目标");
    const panels::Id block("goals");
    DrawNormalTargets(goals);
    if (Select(goals.breadTarget, "面包")) {
        ImGui::SameLine();
        panels::Field("##面包", goals.breadTarget.value, fieldWidth);
    }
    DrawConchTarget(goals);
    for (auto& goal : goals.specificCountTarget.items) {
        const panels::Id one(static_cast<int>(goal.id));
        if (!Select(goal)) continue;
        ImGui::SameLine(150);
        // The value text itself carries the mode: "auto" or a typed number. Leaving automatic mode
        // puts 10 in its place.
        bool isAutomatic = goal.value == "auto";
        if (panels::Toggle("自动计算", isAutomatic)) goal.value = isAutomatic ? "auto" : "10";
        if (isAutomatic) continue;
        ImGui::SameLine();
        panels::Field("##数量", goal.value, fieldWidth);
    }
    int i = 0;
    for (auto& goal : goals.specialTarget.items) {
        const panels::Id one(static_cast<int>(goal.id));
        // i is already one ahead here, so the columns are 0, 112 and 224; items 0, 3 and 6 would
        // each begin a row.
        if (i++ % 3) ImGui::SameLine(static_cast<float>((i - 1) % 3) * 112);
        Select(goal);
    }
    DrawBoosterTargets(goals);
    DrawCollectionTargets();
}

void EditorSettings::DrawNormalTargets(EditorTargetMenu& goals) {
    panels::Toggle("普通元素", goals.normalTargetGroup);
    if (!goals.normalTargetGroup) {
        for (auto& goal : goals.normalTargets.items) goal.Select(false);
        return;
    }
    ImGui::Indent(indent);
    for (auto& goal : goals.normalTargets.items) {
        const panels::Id one(static_cast<int>(goal.id));
        Select(goal);
        ImGui::SameLine(150);
        panels::Field("##" + goal.name, goal.value, fieldWidth);
    }
    ImGui::Unindent(indent);
}

void EditorSettings::DrawConchTarget(EditorTargetMenu& goals) {
    auto& goal = goals.conchTarget;
    if (!Select(goal, "椰子")) {
        // Resets the mode, so that the goal is automatic when it is next selected.
        goals.conchAuto = true;
        return;
    }
    const panels::Id conch("conch");
    ImGui::SameLine(150);
    panels::Toggle("自动计算", goals.conchAuto);
    // Automatic is settled before the manual toggle is drawn. A click on manual then wins and
    // turns automatic off, while a click on automatic clears manual, so both are never left on.
    if (goals.conchAuto) {
        goals.conchManual = false;
        goal.value = "auto";
    }
    ImGui::Indent(122);
    panels::Toggle("手动计算", goals.conchManual);
    if (goals.conchManual) {
        goals.conchAuto = false;
        // Only the marker is removed; clearing without the test would wipe the typed number on
        // each frame.
        if (goal.value == "auto") goal.value.clear();
        ImGui::SameLine();
        panels::Field("##椰子", goal.value, fieldWidth);
    }
    ImGui::Unindent(122);
}

// Specials that are set off, or one that is swapped with its like.
void EditorSettings::DrawBoosterTargets(EditorTargetMenu& goals) {
    auto& boosters = goals.boosterTarget.items;
    panels::Toggle("道具组合", goals.boosterTargetGroup);
    ImGui::SameLine();
    if (panels::Field("##道具组合", goals.boosterTargetCount, fieldWidth)) {
        int count = 0;
        ParseNumber(goals.boosterTargetCount, count);
        for (auto& booster : boosters)
            if (booster.given) booster.given = count;  // all alike
    }
    if (!goals.boosterTargetGroup) {
        for (auto& booster : boosters) {
            booster.Select(false);
            booster.value.clear();
        }
        return;
    }
    ImGui::Indent(indent);
    for (auto& booster : boosters) {
        const panels::Id one(static_cast<int>(booster.id));
        Select(booster);
        // For a selected booster this clears the value of all others; for an unselected one, just
        // its own. With two selected, each row clears the other, so 自身组合 lasts only while a single
        // booster is selected.
        for (auto& other : boosters)
            if ((&other == &booster) != booster.selected) other.value.clear();
        ImGui::SameLine(150);
        bool isWithItself = !booster.value.empty();
        panels::Toggle("自身组合", isWithItself);
        booster.value = isWithItself ? "True" : "";
    }
    ImGui::Unindent(indent);
}

void EditorSettings::DrawCollectionTargets() {
    // These goals live in the map itself rather than in the menu of goals. Switching them off here
    // only hides the fields; their numbers stay.
    auto& goal = level._mapController->eraseMap().collectionTargets();
    panels::Toggle("掉落物", goal.selected);
    if (!goal.selected) return;
    ImGui::Indent(indent);
    panels::Field("收集数量", goal.total, fieldWidth, 80);
    ImGui::SameLine();
    panels::Field("掉落阀值", goal.min, fieldWidth, 80);
    panels::Toggle("掉落物1", goal.collection1);
    ImGui::SameLine();
    panels::Toggle("掉落物2", goal.collection2);
    ImGui::SameLine();
    panels::Toggle("掉落物3", goal.collection3);
    ImGui::Unindent(indent);
}

}  // namespace NMatch3Editor

/*
 * Draws the drops tab anew each frame: the gift box weights, or a generator's weights and cycle,
 * or the limits of groups. Typed texts are edited in place in the shared EditorLevel and are not
 * parsed here. The selected generator and the cycle entry being chosen are kept there too, so an
 * open choice has to be closed when the generator or the number of entries changes. Edited weights
 * and chosen or removed entries make the palette update.
 */
#include "devtools/editor/EditorDropsPanel.h"

#include "devtools/editor/EditorControls.h"

namespace NMatch3Editor {

constexpr float labelWidth = 150, fieldWidth = 50;

void EditorDropsPanel::Draw() {
    ChooseFrom("pages", level._dropMenu);
    if (level._dropMenu.GetId() == DropMenu::GenPos) return DrawGenerators();
    const panels::List list("gifts", -36);
    for (auto& gift : level._magicBoxDropConfig) panels::Field(gift.name, gift.weight, fieldWidth, labelWidth);
}

void EditorDropsPanel::DrawGenerators() {
    ChooseFrom("kinds", level._creatorMenu);
    const CreatorType kind = level._creatorMenu.GetId();
    if (kind == CreatorType::LimitCount) return DrawLimits();
    // Generators lie in blocks of ten by kind: for a kind of value 1, number 3 is index 13.
    const int first = static_cast<int>(kind) * EditorDrops::pointsOfType;
    // After a change of kind the selection still lies in the other block, and the number in the
    // label would fall outside 0 to 9.
    if (level._dropConfigs[level._selectedDropIndex].type != kind) Select(first);
    const auto label = [&](int i) { return level._dropConfigs[first + i].name + std::to_string(i); };
    panels::Label("生成点列表", labelWidth);
    const int chosen = PickFrom("the generator that is shown, and placed with the tools",
                                label(level._selectedDropIndex - first), EditorDrops::pointsOfType, label);
    if (chosen >= 0) Select(first + chosen);

    CreatorPoint& generator = level._dropConfigs[level._selectedDropIndex];
    // An open choice hides the weights. Left open without a cycle, it would have no button to
    // close it.
    if (panels::Toggle("循环", generator.isRecycle)) CloseChoice();
    bool hasChanged = false;
    {
        const panels::List list("weights", -36);
        if (generator.isRecycle) hasChanged = DrawCycle(generator);
        if (!level.isEditingRecycleElement)
            for (auto& item : Weights(generator)) {
                const panels::Id one(static_cast<int>(item.type));
                // The field stands before `||`; the other way round, rows after a changed one
                // would be skipped for that frame.
                hasChanged = panels::Field(item.name, item.weight, fieldWidth, labelWidth) || hasChanged;
                if (!item.showDropOnly()) continue;
                ImGui::SameLine();
                hasChanged = panels::Toggle("仅掉落", item.dropOnly) || hasChanged;
            }
    }
    if (hasChanged) palette.UpdateDrop();
}

void EditorDropsPanel::Select(int generator) {
    level._selectedDropIndex = generator;
    CloseChoice();
}

void EditorDropsPanel::CloseChoice() {
    level.isEditingRecycleElement = false;
    level.editingIndex = -1;
}

// Each difficulty has default generators of its own.
std::vector<DropCfgItem>& EditorDropsPanel::Weights(CreatorPoint& generator) const {
    const auto difficulty = static_cast<size_t>(level._mapController->difficultyIndex());
    const auto index = static_cast<size_t>(level._selectedDropIndex);
    auto& difficulties = level._mapController->eraseMap().difficultyCfgs();
    // Difficulty 0, or a generator that the difficulty doesn't have, edits the level's own
    // weights. Both lists use the same index.
    if (difficulty == 0 || difficulty >= difficulties.size() || index >= difficulties[difficulty].creators.size())
        return generator.cfg;
    return difficulties[difficulty].creators[index].cfg;
}

bool EditorDropsPanel::DrawCycle(CreatorPoint& generator) {
    panels::Label("循环次数：", 90);
    ChooseBetween("无限", "有限", generator.isUnlimited);
    if (!generator.isUnlimited) {
        ImGui::SameLine();
        panels::Field("##循环次数", generator.cycleCount, fieldWidth);
    }
    auto& cycle = generator.cycleDrop;
    // An empty cycle gets a placeholder, so that there is a row with a "+" to go on from.
    if (cycle.empty()) cycle.emplace_back(CreatorPoint::unset);
    // Only noted in the loop and applied after it, so that no entry shifts while the rows are
    // drawn.
    int added = -1, removed = -1;
    for (int i = 0; i < static_cast<int>(cycle.size()); ++i) {
        const panels::Id entry(i);
        if (panels::Button(cycle[static_cast<size_t>(i)], labelWidth)) {
            level.isEditingRecycleElement = !level.isEditingRecycleElement;
            level.editingIndex = level.isEditingRecycleElement ? i : -1;
        }
        ImGui::SameLine();
        if (panels::Button("+", 30)) added = i;
        ImGui::SameLine();
        if (panels::Button("X", 30)) removed = i;
        if (i == level.editingIndex) break;  // the choice stands below it
    }
    if (added >= 0) cycle.insert(cycle.begin() + added + 1, CreatorPoint::unset);
    if (removed >= 0) cycle.erase(cycle.begin() + removed);
    // The entries behind the change have new indices, so `editingIndex` could mean another one.
    if (added >= 0 || removed >= 0) CloseChoice();
    return DrawChoice(generator) || removed >= 0;
}

bool EditorDropsPanel::DrawChoice(CreatorPoint& generator) {
    if (!level.isEditingRecycleElement) return false;
    const panels::Id choice("choice");
    // Offers the generator's own elements, whatever the difficulty, and stores the label, not the
    // type.
    for (const auto& item : generator.cfg) {
        const panels::Id one(static_cast<int>(item.type));
        if (!panels::Button(item.name, labelWidth)) continue;
        generator.cycleDrop.at(static_cast<size_t>(level.editingIndex)) = item.name;
        CloseChoice();
        return true;
    }
    return false;
}

void EditorDropsPanel::DrawLimits() {
    const panels::List list("limits", -36);
    for (auto& [group, limit] : level._dropElementCountConfig) {
        const panels::Id one(static_cast<int>(group));
        panels::Label(limit.elementGroupName, labelWidth);
        panels::Toggle("限量", limit.selected);
        if (!limit.selected) continue;
        panels::Field("总量：", limit.total, fieldWidth);
        ImGui::SameLine();
        panels::Field("最大：", limit.max, fieldWidth);
        ImGui::SameLine();
        panels::Field("最小：", limit.min, fieldWidth);
    }
}

}  // namespace NMatch3Editor

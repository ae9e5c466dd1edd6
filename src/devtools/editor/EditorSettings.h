#pragma once

#include "devtools/editor/EditorLevel.h"
#include "match3/model/ReplaceBooster.h"

namespace NMatch3Editor {

// What a level is besides its cells: its size and parts, its limit, its background and its goals.
class EditorSettings {
public:
    explicit EditorSettings(EditorLevel& level) : level(level) {}

    // Tells what is wrong with a typed size.
    void Draw(const std::function<void(const std::string&)>& complain);
    void Clear() { _subAreaIndex = 0, _mapOffset = {}; }

    NCoordinate _mapOffset;  // by which the board is moved, in cells
    void MoveBoard(NCoordinate way);

    // Boosters that a test begins with.
    void DrawGameItem();
    std::vector<ReplaceBooster> GetUsedItems() const;

private:
    void DrawSize(const std::function<void(const std::string&)>& complain);
    void DrawAreas();
    void DrawMode();
    void DrawBackground();
    void DrawTargets();
    void DrawNormalTargets(EditorTargetMenu& goals);
    void DrawConchTarget(EditorTargetMenu& goals);
    void DrawBoosterTargets(EditorTargetMenu& goals);
    void DrawCollectionTargets();

    EditorLevel& level;
    int _subAreaIndex = 0;
};

}  // namespace NMatch3Editor

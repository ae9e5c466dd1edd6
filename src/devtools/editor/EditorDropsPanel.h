#pragma once

#include "devtools/editor/EditorPalette.h"

namespace NMatch3Editor {

// What falls into the level: the weights of each generator, its cycle, the limits of whole groups, and the gift boxes.
class EditorDropsPanel {
public:
    EditorDropsPanel(EditorLevel& level, EditorPalette& palette) : level(level), palette(palette) {}
    void Draw();

private:
    void DrawGenerators();
    void Select(int generator);
    bool DrawCycle(CreatorPoint& generator);  // whether what falls has changed
    bool DrawChoice(CreatorPoint& generator);
    void CloseChoice();
    void DrawLimits();
    std::vector<DropCfgItem>& Weights(CreatorPoint& generator) const;

    EditorLevel& level;
    EditorPalette& palette;
};

}  // namespace NMatch3Editor

#pragma once

#include "devtools/editor/EditorLevel.h"

namespace NMatch3Editor {

// The list of a level's difficulties, each for players who have tried it so many times. The board edits the chosen one.
class NEditorDifficultyConfigWindow {
public:
    void Open(EditorLevel& edited);
    bool HasWindow() const { return _mapController; }
    void RenderWindow(Component& owner);

private:
    void DrawOneCfg(int idx);

    EditorLevel* level = nullptr;
    NEditorEraseMapController* _mapController = nullptr;  // while it is open
    bool isClosing = false;
    int added = -1, removed = -1;  // the row whose button was pressed
};

}  // namespace NMatch3Editor

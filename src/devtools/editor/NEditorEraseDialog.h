#pragma once

#include "devtools/editor/EditorDropsPanel.h"
#include "devtools/editor/EditorRuns.h"
#include "devtools/editor/EditorSettings.h"
#include "devtools/editor/NEditorDifficultyConfigWindow.h"
#include "engine/panels/Panel.h"
#include "match3/levels/BoardEvents.h"

namespace NMatch3Editor {

// The window of the level editor: the menu and the tools above the board, the settings beside it, and the level's test,
// which is played by hand with all that the game has. It belongs to its scene and to no stack of dialogs, which every
// play clears. It needs nothing of the game's start and keeps no player.
class NEditorEraseDialog : public Panel, public EditorLevel {
    DESCRIBED(NEditorEraseDialog, Panel)

public:
    static inline std::string firstLevel;  // opened at once: "level_12"
    static Ref<NEditorEraseDialog> Current();
    static std::string ProjectFolder();
    static constexpr const char* LEVEL_PATHS = "LEVEL_PATHS";  // the setting that remembers the next
    static std::string LevelFolder();                          // the one used last

    EditorPalette palette{*this};
    EditorSettings settings{*this};
    EditorDropsPanel drops{*this, palette};
    EditorRuns runs{*this};

    // Asks or tells. Whoever asks learns the answer.
    void ShowTip(std::string tip, std::function<void(bool)> callback = {});
    static std::string FaultOf(const NEraseMapData& data);  // "": it can be saved and played
    // What is on the screen, once nothing is wrong with it: otherwise none, and the designer is told why.
    std::shared_ptr<NEraseMapData> GetSoundLevel();
    void Clear() override;

private:
    enum class EditorMode { Edit, Play };
    static constexpr float sideWidth = 360;  // of the settings beside the board

    void OnStart() override;
    void OnDestroyed() override;
    void OnPanel() override;
    static void StartGame();
    void ExplainLabels();  // in English
    void HandleException(const LogLine& line);
    void PlaceBoard();
    void ShowBackground();  // of the level

    void DrawEdit();
    void DrawMainMenu();
    void DrawDifficultyButton();
    void DrawSide();
    void DrawControlMenu();
    void DrawPlayBar();
    void DrawTip();
    bool IsAsking() const;  // and nothing else can be done until it is answered
    void DrawPointer();     // lights what a touch would edit

    // Files.
    void Open(const std::string& path);
    void LoadFile();
    void SaveFile();
    void SaveAs();
    void Write(const std::string& path, bool isCopy);

    // The mouse on the board.
    void OnAction(const EraseAction& action);
    Vector2 PlaceUnder(Vector2 screenPoint) const;  // in cells

    // A test.
    void PlayGame(std::shared_ptr<const NEraseMapData> data, std::vector<ReplaceBooster> usedItems);
    void SetMode(EditorMode mode);
    void ReturnEdit();
    void AIMove();

    EditorMode _mode = EditorMode::Edit;
    bool _inited = false;
    bool _autoPlay = false;
    NBotAI _ai{false};
    NEditorDifficultyConfigWindow _difficultyWindow;

    bool _showTip = false;
    std::string _tipStr;
    std::function<void(bool)> _tipCallback;

    // What the stroke has edited since the button went down, and where it is.
    std::vector<NCoordinate> _strokeCells;
    std::vector<EditorPalette::Edge> _strokeEdges;
    Vector2 _strokePlace;

    Ref<RectTransform> mapArea;
    Vector2 _canvasSize;
    Ref<SceneObject> _background;
    int _logListener = 0;
    bool _isErrorShown = false;
};

}  // namespace NMatch3Editor

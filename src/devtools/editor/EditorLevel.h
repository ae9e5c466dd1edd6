#pragma once

#include "devtools/editor/EditorMenus.h"
#include "devtools/editor/LevelFile.h"
#include "devtools/editor/NEditorEraseMapController.h"
#include "devtools/editor/NEditorMouseMenu.h"

namespace NMatch3Editor {

// The level in the editor: its board, its settings as they were typed, and the file that it came from. The window adds
// what draws and plays it.
class EditorLevel : public EditorMenus, public EditorDrops {
public:
    static constexpr int Default_WormHole_COUNT = 20;

    EditorLevel() { InitWeights(); }
    virtual ~EditorLevel() = default;

    // Once the tables are loaded. `mapArea`: where its board is drawn; without one nothing is, and all else works.
    void InitMap(Ref<RectTransform> mapArea = {});
    virtual void Clear();                      // the settings
    void New();                                // and the board, and no file any more
    void ApplySize();                          // that was typed, to the board. Throws EditorError, like Save.
    void AddDifficulty(int index, int count);  // which begins with what falls in the level itself
    // What is on the screen, with all that the file says beyond that.
    NEraseMapData Save();
    void Load(const NEraseMapData& mapData);

    // --- Files ----------------------------------------------------------------------------------------------------
    std::string _fileName;  // "": a new level
    std::string _filePath;  // its folder
    // A file that can't be read changes nothing, and the answer is false.
    bool ReadFile(const std::string& path);
    // Changes in the file what was changed in the editor. From then on the level has this file, unless it is a copy.
    // Throws EditorError, also when it can't be written.
    void WriteFile(const std::string& path, bool isCopy = false);
    std::string Text() { return file.Write(SaveAll()); }  // of the file, if it were written now; throws EditorError
    bool HasChanges();                                    // since it was read, written or begun

    // --- Settings -------------------------------------------------------------------------------------------------
    std::string _map_width = "11", _map_height = "9";
    std::string _subArea_width = "11", _subArea_height = "9";
    bool _moveMode = true;  // or else time
    std::string _map_limit = "20";
    std::string _jamBagCountLimit = "-1";
    std::string _hintSort;
    std::string _backgroundPath;
    bool _isRandom = true;  // the background
    std::string _introCellKey;
    EditorItemBooster _itemBoosterMenu, _cellWeightMenu, _collectionWeightMenu, _giftBoxWeightMenu, _HatWeightMenu;
    std::array<std::array<NCoordinate, 2>, Default_WormHole_COUNT> wormHoles;  // start and end; invalid: not set
    NEditorMouseMenu _mouseMenu;

    std::unique_ptr<NEditorEraseMapController> _mapController;
    EditorTargetMenu& GetCurrentTargetMenu() { return _mapController->eraseMap().levelTargets(); }

private:
    NEraseMapData SaveAll();                                // what the editor shows
    void Keep(LevelFile current, const std::string& path);  // the level has this file from now on
    void InitWeights();
    void ShowWormHoles();

    std::vector<NEraseMapData::DecorationAreaData> _hiddenAreas;  // of the file; the editor has no tool for them
    LevelFile file;
    std::string unchanged;  // the text that it would have without changes
};

}  // namespace NMatch3Editor

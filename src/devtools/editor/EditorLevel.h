#pragma once

#include <filesystem>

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
    // Once the tables are loaded. `mapArea`: where its board is drawn; without one nothing is, and all else works.
    void InitMap(Ref<RectTransform> mapArea = {});
    void Clear();  // the settings
    void New();    // and the board, and no file any more
    // What is on the screen, with all that the editor does not show of the file. Throws EditorError with what to tell
    // the designer.
    NEraseMapData Save();
    void Load(const NEraseMapData& mapData);

    // --- Files ----------------------------------------------------------------------------------------------------
    std::string _fileName;            // none: a new level
    std::filesystem::path _filePath;  // its folder
    // The editor has a file only once all of it was read: otherwise everything stays. "", or what is wrong with it.
    std::string ReadFile(const std::filesystem::path& file);
    // Changes in the file what was changed in the editor. Throws EditorError. What it writes becomes the level's own
    // file, unless it is a copy.
    void WriteFile(const std::filesystem::path& file, bool isCopy = false);
    bool HasChanges();  // since it was read or written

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
    NEraseMapData SaveAll();  // what the editor shows
    void InitWeights();

    LevelFile file;
};

}  // namespace NMatch3Editor

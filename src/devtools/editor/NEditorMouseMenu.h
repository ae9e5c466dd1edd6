/*
 * Holds the chosen palette entry and the mouse refresh count, which Load and Save copy from and to
 * the map data.
 */
#pragma once

#include "match3/model/NEraseMapData.h"

namespace NMatch3Editor {

class NEditorEraseMapController;

// The palette of the mouse holes.
class NEditorMouseMenu {
public:
    // OnTouch goes by position: 0 and 1 place, 2 deletes, so a new order needs a change there.
    static constexpr std::array MenuTxts{"地鼠洞", "地鼠", "删除"};

    void OnTouch(NEditorEraseMapController& mapController, NCoordinate cell) const;
    void Save(NEraseMapData& mapData) const { mapData.mouseRefreshCount = _mouseRefreshCount; }
    void Load(const NEraseMapData& mapData) { _mouseRefreshCount = mapData.mouseRefreshCount; }

    int _menuIndex = 0;  // of MenuTxts
    int _mouseRefreshCount = 0;
};

}  // namespace NMatch3Editor

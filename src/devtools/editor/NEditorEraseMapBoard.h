#pragma once

#include "devtools/editor/NEditorEraseMap.h"
#include "match3/view/board/NEraseMapBoard.h"

class LineRenderer;
class Text;

namespace NMatch3Editor {

// The board of the editor: that of the game, and above it what the designer has to know of each cell. It only draws.
class NEditorEraseMapBoard : public NEraseMapBoard {
    DESCRIBED(NEditorEraseMapBoard, NEraseMapBoard)

public:
    void InitMap(NEditorEraseMap& eraseMap);
    void UpdateOffset(NCoordinate offset);  // in cells
    void UpdateMapArea();                   // the frames round the parts of a big page

    // Labels and marks. Each call replaces what the cell had.
    void SetDrop(NCoordinate cell, int index, CreatorType type, const std::vector<NElementName>& eles);
    void SetRope(NCoordinate cell, const std::vector<int>& ropeIndex, const std::vector<int>& cellIndex);
    void SetCollectionDrop(NCoordinate cell, bool value);
    void SetCollectPoint(NCoordinate cell, bool value);
    void SetDropDirection(NCoordinate cell, NDirection d);
    // Colours cells: 1 green, 2 red, 3 blue, others black; 0 none.
    void UpdateMaskDisplay(const NMapUtil<int>& maskTypes, const NMapUtil<int>* numbers = nullptr);

private:
    using Labels = NMapUtil<Ref<SceneObject>>;
    struct Mask {
        Ref<SpriteRenderer> sprite;
        Ref<Text> number;
    };

    void OnWake() override;
    bool ShowsParts() const override { return _eraseMap->HasSubArea(); }
    void CreateLabel(const std::string& text, Labels& labels, NCoordinate cell, float offset);
    void CreateSpecialGenPos(const std::vector<NElementName>& eles, NCoordinate cell);
    void SetCellView(NCoordinate cell, int value, int number);
    static void Remove(Labels& labels, NCoordinate cell);

    NEditorEraseMap* _eraseMap = nullptr;
    Ref<SceneObject> _editorRoot, _cellMaskRoot, _mapAreaRoot, _dropDirectionRoot;
    Labels _dropViews, _spcialDropViews, _ropeViews, _collectionDropViews, _collectPointViews, _dropDirectionViews;
    NMapUtil<Mask> _cellMaskViews;
    std::vector<Ref<LineRenderer>> _mapAreaView;
};

}  // namespace NMatch3Editor

#pragma once

#include "devtools/editor/NEditorEraseMapBoard.h"
#include "match3/view/elements/LinkedViews.h"

namespace NMatch3Editor {

// Every edit of the board goes through here: it changes the model and what is seen of it, and holds the marks that only
// the file knows. A cell outside the board is no error: elements there fall in first, everything else is ignored.
//
// Without a place on the screen it edits just the same, as checks and tests do.
class NEditorEraseMapController {
public:
    explicit NEditorEraseMapController(Ref<RectTransform> mapArea = {});
    ~NEditorEraseMapController();
    NEditorEraseMapController(const NEditorEraseMapController&) = delete;

    // --- The board ------------------------------------------------------------------------------------------------
    void InitMap(int width, int height, int subAreaWidth, int subAreaHeight);  // empty
    void FillDefaultMap();                                                     // random, and fed from above
    void SetMapSize(int w, int h);
    void SetSubAreaSize(int w, int h) { eraseMap().SetSubAreaSize(w, h); }
    void UpdateSubArea();                   // after any change of the parts of a big page
    void UpdateOffset(NCoordinate offset);  // moves the view by so many cells
    void Save(NEraseMapData& mapData);      // into a fresh record; throws EditorError
    void Load(const NEraseMapData& mapData);

    NEditorEraseMap& eraseMap() const { return page->map; }
    NEditorEraseMap& GetMap() const { return page->map; }
    Ref<NEditorEraseMapBoard> eraseMapBoard() const { return _eraseMapBoard; }  // none without a place for it
    int editWidth() const { return _editWidth; }
    int editHeight() const { return _editHeight; }

    // --- Elements and cells ---------------------------------------------------------------------------------------
    void SetElement(NCoordinate cell, NElementName name, std::string_view param = {},
                    NCellShape shape = NCellShape::CENTER);  // every placement, of each kind
    void RemoveElement(NElementLayer layer, NCoordinate cell, NCellShape shape = NCellShape::CENTER);
    void RemoveAllElement(NCoordinate cell);
    void RemoveCell(NCoordinate cell);
    NEraseElement* SetPrePlaceElement(NCoordinate cell, NElementName name, std::string_view param);
    void RemovePrePlaceElement(NCoordinate cell);
    void CheckCoordAffectRuler(NCoordinate cell);  // a ruler there goes
    void SetPackingBox(NCoordinate cell, NElementName name, std::string_view param);
    void SetPackingBoxColor(NCoordinate cell, std::string_view param);
    void SetBamboo(NCoordinate cell, bool horizon);
    void RemoveBamboo(NCoordinate cell, bool horizon);

    // Elements that only the chosen difficulty has. Its number 0 is the level itself.
    int difficultyIndex() const { return _difficultyIndex; }
    void ChangeDifficultyIndex(int index);
    void SetDifficultyElement(NCoordinate cell, NElementName name);
    void RemoveDifficultyElement(NCoordinate cell);
    // The list of difficulties itself. What one of them has on the board goes with it, and the choice stays with its
    // row.
    void AddDifficulty(int index, int count);
    void RemoveDifficulty(int index);

    // --- Generators and marks on the ground -----------------------------------------------------------------------
    // `eles`: what a special generator shows.
    void SetDrop(NCoordinate cell, int index, CreatorType type, const std::vector<NElementName>& eles = {});
    void RemoveDrop(NCoordinate cell) { SetDrop(cell, -1, CreatorType::Default); }
    void SetDropDirection(NCoordinate cell, NDirection d);
    void SetCollectPoint(NCoordinate cell) { SetCollectPoint(cell, true); }
    void RemoveCollectPoint(NCoordinate cell) { SetCollectPoint(cell, false); }
    void SetCollectionDrop(NCoordinate cell) { SetCollectionDrop(cell, true); }
    void RemoveCollectionDrop(NCoordinate cell) { SetCollectionDrop(cell, false); }
    void AddWormHole(NCoordinate cell, bool isHead, int index);
    void RemoveWormHole(NCoordinate cell);

    // --- Marks of cells: 0 none, 1 and 2 the special weights ------------------------------------------------------
    void SetItemBoosterType(NCoordinate cell, int type) { SetMark(_itemBoosters, cell, type); }
    void SetCellWeightType(NCoordinate cell, int type) { SetMark(_cellWeights, cell, type); }
    void SetCollectionWeightType(NCoordinate cell, int type) { SetMark(_collectionWeights, cell, type); }
    void SetGiftBoxWeightType(NCoordinate cell, int type) { SetMark(_giftBoxWeights, cell, type); }
    void SetHatWeightType(NCoordinate cell, int type) { SetMark(_hatWeights, cell, type); }
    void SetIntroCell(NCoordinate cell, bool value) { SetMark(_introCells, cell, value); }
    void SetPlaneTargetCell(NCoordinate cell, bool value);
    bool SetPresetPlaneTarget(NCoordinate cell);  // false: planes can't aim there, or do already
    void RemovePresetPlaneTarget(NCoordinate cell);
    const std::vector<NCoordinate>& presetPlaneTargets() const { return _presetPlaneTargets; }
    // Shows marks of one kind on the cells.
    void SetItemBoosterDisplay(bool value) { ShowMarks(_itemBoosters, value); }
    void SetCellWeightDisplay(bool value) { ShowMarks(_cellWeights, value); }
    void SetCollectionWeightDisplay(bool value) { ShowMarks(_collectionWeights, value); }
    void SetGiftBoxWeightDisplay(bool value) { ShowMarks(_giftBoxWeights, value); }
    void SetHatWeightDisplay(bool value) { ShowMarks(_hatWeights, value); }
    void SetIntroCellDisplay(bool value) { ShowMarks(_introCells, value); }
    void SetPlanePresetTargetDisplay(bool value);
    void HideMarks() { ShowMarks({}, true); }

    // --- What hangs together --------------------------------------------------------------------------------------
    // The piece itself is placed before, with SetElement. An index of -1 means all.
    void SetRope(NCoordinate cell, int ropeIndex, int color, bool isHead);
    void RemoveRope(NCoordinate cell, int ropeIndex);
    void UpdateRope();
    void SetButtonChain(NCoordinate cell, int idx, int level);
    void SetButtonChainConnection(NCoordinate cell, bool VorH, int idx);  // to the cell above, or else to the right
    void RemoveButtonChain(NCoordinate cell, int idx);
    void RemoveButtonChainConnection(NCoordinate cell, NDirection dir);
    void RemoveAllConnectedButton(NCoordinate cell, int idx);
    void UpdateButtonChain();
    void SetLampChain(NCoordinate cell, int idx, int level);
    void SetLampChainConnection(NCoordinate cell, bool VorH, int idx);
    void RemoveLampChain(NCoordinate cell, int idx);
    void RemoveLampChainConnection(NCoordinate cell, NDirection dir);
    void RemoveAllConnectedLampChain(NCoordinate cell, int idx);
    void UpdateLampChain();
    void SetPrePhoneLine(int currentIndex, int preIndex);
    void UpdatePhone();

    std::vector<NEraseMapData::Ruler> rulers;
    void UpdateRuler();  // after one was added

    // --- Counts ---------------------------------------------------------------------------------------------------
    int CountCellInMap() const;  // with something in them
    int CountCellWithoutJamInMap() const;
    int CountTargetInMap(NElementLayer layer, NLvTarget target) const {
        return eraseMap().CountTargetInMap(layer, target);
    }

private:
    using Marks = NMapUtil<int>;
    using ChainList = std::vector<NEraseMapData::ButtonChainListData>;
    // The elements of a board, and what they lie in. Views go first.
    struct Page {
        ErasePlay play;
        NEditorEraseMap map{play};
    };

    void CreateMapBoard();
    void CloseBoard();
    void InitMapBoard(const std::vector<NEraseMapData::CreatorData>& creators);
    void ShowCell(NCoordinate cell, const std::vector<NEraseMapData::CreatorData>& creators);
    void ShowLabels(NCoordinate cell, const std::vector<NEraseMapData::CreatorData>& creators = {});
    void Show(NEraseElement& element);
    static void ShowAgain(NEraseElement& element);  // it has changed
    void ShowDifficulty(NEraseElement& element, bool isShown);
    static void Release(NEraseElement* element, bool useCache = true);
    void SyncGround();
    void SyncBamboo();
    void SetCommonElement(NCoordinate cell, NElementName name, std::string_view param, NCellShape shape);
    void EnsureCell(NCoordinate cell);
    NEraseElement* ObjectAt(NCoordinate cell) const;
    void SetCollectPoint(NCoordinate cell, bool value);
    void SetCollectionDrop(NCoordinate cell, bool value);

    template <class Record, class Action>
    void ForEachWeight(Record& record, Action action);
    void SetMark(Marks& marks, NCoordinate cell, int type);
    void ShowMarks(const Marks& marks, bool value, const Marks* numbers = nullptr);
    bool IsPlaneTarget(NCoordinate cell) const;

    template <class Element>
    void UpdateChains(ChainList& chains);
    template <class Element>
    std::vector<NCoordinate> ConnectedCos(NCoordinate cell, int idx) const;
    void RemoveChainElement(const ChainList& chains, NCoordinate cell, int idx);

    Ref<RectTransform> _mapArea;
    std::unique_ptr<Page> page;
    Ref<NEditorEraseMapBoard> _eraseMapBoard;
    int _editWidth = 0, _editHeight = 0;
    int _difficultyIndex = 0;
    Marks _itemBoosters, _cellWeights, _collectionWeights, _giftBoxWeights, _hatWeights, _introCells;
    Marks _presetPlaneTargetCells, _PresetPlaneTargetIndex;
    std::vector<NCoordinate> _presetPlaneTargets;  // the most wanted first
};

}  // namespace NMatch3Editor

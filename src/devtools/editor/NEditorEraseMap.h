#pragma once

#include "devtools/editor/EditorDrops.h"
#include "devtools/editor/EditorTargets.h"
#include "match3/model/NEraseMapBase.h"

class NErasePhoneElement;

namespace NMatch3Editor {

// The board that is being edited, with all that its file says of cells and of what hangs together across them. Cells,
// elements and questions are those of a played board.
//
// Who changes it shows the change, too: NEditorEraseMapController does both. Like all elements, those that were removed
// last as long as the play.
class NEditorEraseMap : public NEraseMapBase {
public:
    struct NEditorCellExtraInfo {
        int dropIndex = -1;  // of the generator in this cell
        CreatorType type = CreatorType::Default;
        bool collectionDrop = false;  // collection items fall in here,
        bool collectPoint = false;    // and are collected here
        void Clean() { *this = {}; }
    };
    struct NEditorMapSubAreaCfg {
        NCoordinate basePoint;
    };
    // How the level differs for who has played it so many times. The first one is the level itself.
    struct NEditorDifficultyCfg {
        NEditorDifficultyCfg();
        int count = 0;
        std::vector<NEraseElement*> elements;
        std::vector<CreatorPoint> creators;  // ten default ones
        bool IsInitCfg() const { return !count && elements.empty(); }
    };

    explicit NEditorEraseMap(ErasePlay& play) : NEraseMapBase(play) {}
    void InitMap(int w, int h) override;
    // Keeps what lies wholly inside, from the lower left. New cells are random.
    void ResizeMap(int w, int h);

    bool Save(NEraseMapData& record);        // into a fresh record; throws EditorError
    bool Load(const NEraseMapData& record);  // after InitMap with its size

    // --- What panels change in place -----------------------------------------------------------------------------
    EditorTargetMenu& levelTargets() { return _levelTargets; }
    EditorCollectionTarget& collectionTargets() { return _collectionTargets; }
    std::vector<NEditorDifficultyCfg>& difficultyCfgs() { return _difficultyCfgs; }
    std::vector<NEraseMapData::RopeData>& ropeList() { return _ropeList; }
    std::vector<NEditorMapSubAreaCfg>& subAreaCfgs() { return _subAreaCfgs; }  // all but the first
    std::vector<NEraseMapData::ButtonChainListData>& buttonChainListDatas() { return _buttonChainListDatas; }
    std::vector<NEraseMapData::ButtonChainListData>& lampChainListDatas() { return _lampChainListDatas; }
    // The weight of a colour (from 0) for one of the limited random values (from 1).
    int& LimitedRandomWeight(int value, int colour) { return _LimitedRandomConfigArr[value - 1][colour]; }

    // --- Parts of a big page --------------------------------------------------------------------------------------
    NCoordinate basePoint() const { return _basePoint; }  // of the first
    int subAreaWidth() const { return _subAreaWidth; }
    int subAreaHeight() const { return _subAreaHeight; }
    bool HasSubArea() const { return !_subAreaCfgs.empty(); }
    void SetSubAreaSize(int w, int h);
    void SetBasePoint(NCoordinate p) { _basePoint = p; }

    // --- Cells ----------------------------------------------------------------------------------------------------
    void SetDrop(NCoordinate co, int index, CreatorType type);  // -1: none
    void SetCollectionDrop(NCoordinate co, bool value);
    void SetCollectPoint(NCoordinate co, bool value);
    std::optional<NEditorCellExtraInfo> GetExtraInfo(NCoordinate co) const;  // none without a cell
    void SetDropDirection(NCoordinate co, NDirection d);
    NDirection GetDropDirection(NCoordinate co) const { return dropDirections.Get(co); }  // as it was set
    void SetBamboo(NCoordinate co, bool horizon, bool isThere);
    // A new element at its place, but in no cell yet. Null for what is no kind of element, like NULL.
    NEraseElement* Create(NCoordinate co, NElementName name, std::string_view param = {},
                          NCellShape shape = NCellShape::CENTER);
    void Put(NEraseElement& element);                              // into every cell that it covers
    std::vector<NEraseElement*> ElementsAt(NCoordinate co) const;  // on all layers and edges

    // What falls in first stands above the board, the first one of a column in the row `height`.
    NEraseElement* SetPrePlacedElememt(NCoordinate co, NElementName name, std::string_view param);
    NEraseElement* RemovePrePlacedElement(NCoordinate co);  // which is replaced next
    std::vector<NEraseElement*> GetAllPrePlacedElements() const;

    // --- What hangs together: ropes, buttons, lamps, phones, packing boxes ----------------------------------------
    void SetRope(NCoordinate co, int ropeIndex, int color, bool isHead);
    void RemoveRope(NCoordinate co, int ropeIndex);  // below 0: from all
    void SetButtonChain(NCoordinate co, int index) { SetChain(_buttonChainListDatas, co, index); }
    void SetButtonChainConnection(const NEraseMapData::CoConnection& coConnection, int buttonChainListIndex);
    void RemoveButtonChain(NCoordinate co, int index) { RemoveFromChains(_buttonChainListDatas, co, index); }
    void SetLampChain(NCoordinate co, int index) { SetChain(_lampChainListDatas, co, index); }
    void SetLampChainConnection(const NEraseMapData::CoConnection& coConnection, int lampChainListIndex);
    void RemoveLampChain(NCoordinate co, int index) { RemoveFromChains(_lampChainListDatas, co, index); }
    void SetPrePhoneLine(int currentIndex, int index);  // that has to ring out first
    void InitPackingBox();                              // after any change of one
    // The phones of each line in the order in which they were placed.
    std::vector<std::vector<NErasePhoneElement*>> PhoneLines() const;

    // --- Difficulty and goals -------------------------------------------------------------------------------------
    NEraseElement* SetDifficultyElement(int difficultyIndex, NCoordinate co, NElementName name);
    NEraseElement* RemoveDifficultyElement(int difficultyIndex, NCoordinate co);
    int CountTargetInMap(NElementLayer layer, NLvTarget target) const;
    int CountCellWithoutJamInMap() const;

private:
    using ChainList = std::vector<NEraseMapData::ButtonChainListData>;

    void PutNew(NCoordinate co, NElementName name);
    void RemoveWhatReachesOutside(int w, int h);
    static void SetChain(ChainList& chains, NCoordinate co, int index);
    void SetConnection(ChainList& chains, NElementGroup group, const NEraseMapData::CoConnection& link, int index);
    static void RemoveFromChains(ChainList& chains, NCoordinate co, int index);

    void SaveDropDirection(NEraseMapData& record) const;
    void SaveGen(NEraseMapData& record) const;
    void SaveLayers(NEraseMapData& record) const;
    void SaveBamboo(NEraseMapData& record) const;
    void SavePrePlacedElements(NEraseMapData& record) const;
    void SaveDiffcultyCfgs(NEraseMapData& record) const;
    void SaveRope(NEraseMapData& record) const;
    template <class Element>
    void SaveChains(const ChainList& chains, ChainList& record) const;
    void SaveSubArea(NEraseMapData& record) const;
    void SavePhone(NEraseMapData& record) const;
    void SaveCommonTargets(NEraseMapData& record) const;
    void SaveBoosterTargets(NEraseMapData& record) const;
    void SaveCollectionTarget(NEraseMapData& record) const;
    void SaveLimitRandomNormalConfigArr(NEraseMapData& record);
    int CountOnBoard(const NEraseMapData& record, NLvTarget target) const;

    void LoadDropDirection(const NEraseMapData& record);
    void LoadGen(const NEraseMapData& record);
    void LoadLayers(const NEraseMapData& record);
    void LoadBamboo(const NEraseMapData& record);
    void LoadPrePlacedElements(const NEraseMapData& record);
    void LoadDifficultyCfgs(const NEraseMapData& record);
    void LoadRope(const NEraseMapData& record);
    template <class Element>
    void LoadChains(const ChainList& record, ChainList& chains, std::string_view problem);
    void LoadSubArea(const NEraseMapData& record);
    void LoadPhone(const NEraseMapData& record);
    void LoadCommonTarget(const NEraseMapData& record);
    void LoadCollectionTarget(const NEraseMapData& record);
    void LoadLimitRandomNormalConfigArr(const NEraseMapData& record);

    EditorTargetMenu _levelTargets;
    EditorCollectionTarget _collectionTargets;
    NMapUtil<NEditorCellExtraInfo> _extraInfos;
    NMapUtil<NEraseElement*> _prePlacedItems;  // (x, i): the i-th one that falls into column x
    std::vector<NEditorDifficultyCfg> _difficultyCfgs;
    std::vector<NEraseMapData::RopeData> _ropeList;
    std::vector<NEditorMapSubAreaCfg> _subAreaCfgs;
    ChainList _buttonChainListDatas, _lampChainListDatas;
    NCoordinate _basePoint;
    int _subAreaWidth = 0, _subAreaHeight = 0;
    std::array<std::array<int, 6>, 6> _LimitedRandomConfigArr{};
    std::vector<int> _LimitedRandomUsed;  // in the order in which they draw their colours
};

}  // namespace NMatch3Editor

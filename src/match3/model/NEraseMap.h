#pragma once

#include <algorithm>
#include <optional>

#include "match3/model/NEraseElementCreator.h"
#include "match3/model/NErasePattern.h"

class NEraseGoal;
class NEraseRuntimeData;

// The board of one page: built from the level's page, it falls, refills, and knows its moves.
//
// A big page is played in one sub-area after the other. Scans run column by column from the left and upwards in each,
// unless it says otherwise.
class NEraseMap : public NEraseMapBase {
public:
    NEraseMap(ErasePlay& play, const NEraseMapData& mapData, bool isMainPage);
    // Once the boards of all pages stand, and what lies on them has its views: hides the cells under decoration areas.
    void PostInit(const NEraseMapData& mapData);

    // --- What was built ---------------------------------------------------------------------------------------
    struct MapRuler : NEraseMapData::Ruler {
        std::pmr::vector<NEraseMsg> affectMsgs;  // that have hit it
    };

    NEraseElementCreator creator;
    std::vector<NCoordinate> presetPlaneTargets;  // a cell leaves once something falls there
    std::vector<MapRuler> rulers;
    int bakeCakeImgNum = 0;                   // fork pieces put on the board
    bool needCheckBakeCakeForkCount = false;  // after a change of the sub-area

    const std::vector<NMapArea>& mapSubAreas() const { return subAreas; }  // in play order, cut at the page's edges
    int subAreaIndex() const { return areaIndex; }
    int subAreaWidth() const { return areaWidth; }
    int subAreaHeight() const { return areaHeight; }
    bool isBigMap() const { return subAreas.size() > 1; }
    bool isUpDown() const { return scrollsUpDown; }           // the page scrolls vertically
    bool haveQiLang() const { return hasOwnDropDirections; }  // some cell has a drop direction of its own
    bool isMainPage() const { return isMain; }
    bool hasWormHole() const { return wormHoles.width() > 0; }
    const std::vector<NElementLayer>& mapLayers() const { return layers; }
    const std::vector<NCoordinate>& collectPoints() const { return collectPos; }
    int currentMouseRefresh() const { return mouseRefresh; }
    bool enableSmallRocketArea() const;
    bool hasFestivalActivity() const;
    int GetAutoSelectWeight(int x, int y) const { return autoSelectWeight.Get(x, y); }
    int GetCollectionGenWeight(int x, int y) const { return collectionGenWeight.Get(x, y); }
    int GetGiftBoxGenWeight(int x, int y) const { return giftBoxGenWeight.Get(x, y); }
    int GetHatGenWeight(int x, int y) const { return hatGenWeight.Get(x, y); }
    bool HasElementGroupByInit(NElementGroup group) const { return groupSample[static_cast<int>(group)]; }
    int CountElementOfGroup(NElementGroup group, NElementLayer layer) const;
    int CountElementOfName(NElementName name, NElementLayer layer) const;
    bool IsGenPosition(NCoordinate co) const { return creator.IsGenPosition(co); }
    bool GetHoleHead(NCoordinate exit, NCoordinate& entrance) const;
    NCoordinate GetTopCoordinate(NCoordinate co) const {  // the cell that refills it, or invalid
        NEraseTopType type;
        return GetTopCoordinate(co, type, true);
    }
    std::string_view GetElementParam(NElementName name) const;  // what a new piece carries
    int GetCellIndex(NCoordinate co) const;                     // along the drop paths; -1 without such numbers
    std::string Print(const NEraseGoal* goal = nullptr) const;  // the layers as text, the top row first

    // --- Falling ----------------------------------------------------------------------------------------------
    // One drop tick. The moved elements, in the order of their moves; the list is the same every time.
    const std::vector<NEraseElement*>& DropOneSeg(bool& isDropFinished, bool isInBonus);
    void DirtyMapDrop() {  // after any change of cells
        isDropStateDirty = true;
        restlessTurns = 0;
    }
    void PieceArrived() {  // what falls with it can freeze a cell, which turns paths aside
        isDropStateDirty |= hasOwnDropDirections || !seenPieces.empty();
    }
    // A tick in which no piece has arrived and nothing else has changed moves nothing, unless a cell's pause ends.
    bool IsDropDue() const {
        return isDropStateDirty || dropTurn + 1 >= nextDropTurn || restlessTurns == MaxRestlessTurns();
    }
    void PassDropTurn() {  // instead of such a tick
        ++dropTurn;
        restlessTurns += !isAtRest;
    }
    bool IsDropStable();
    bool IsCellHaveBamboo(NCoordinate co, NDirection dir) const;  // on that edge of the cell
    bool HasBambooBetween(NCoordinate a, NCoordinate b) const;
    std::optional<NCoordinate> GetCoHaveBambooBetween(NCoordinate a, NCoordinate b) const;  // the cell that holds it
    static bool ifBambooNeighborOfCoInCos(NCoordinate co, std::span<const NCoordinate> cos, NDirection dir);

    // --- Moves ------------------------------------------------------------------------------------------------
    bool CanSwap(NCoordinate from, NCoordinate to);
    bool IsMove(NCoordinate from, NCoordinate to);  // whether that swap would stand
    void SwapElement(NCoordinate from, NCoordinate to);
    bool HasPossibleMove();
    bool HasPossibleMoveForShuff();
    std::vector<HintMove> GetAllHintMoves();
    HintMove GetHintMove(const NEraseRuntimeData* runtime);
    HintMove GetQuinkHint(const NEraseRuntimeData& runtime);
    HintMove GetOneMoveInPosibleMove(std::vector<HintMove> moves, const NEraseRuntimeData* runtime) const;
    int GetHintWeightByHintSort(PatternName name) const;
    static HintMove GetOneRandomMoveUnderOrEqualCosNum(int cosNum, const std::vector<HintMove>& moves);
    // Rearranges the sub-area: when it holds no move, or by force. Every outcome has the pieces that were there.
    bool CheckAndShuffle(bool force);
    void ShuffleToMap(const NEraseMapData& layout, std::vector<NEraseElement*>& removed,
                      std::vector<NEraseElement*>& created);
    bool ObjElementsHoldenByUpperElement(NCoordinate co) const;

    // --- Sub-areas, counts, upkeep ----------------------------------------------------------------------------
    bool isLastArea() const { return areaIndex + 1 == static_cast<int>(subAreas.size()); }
    const NMapArea& currentSubArea() const { return subAreas[areaIndex]; }
    const NMapArea& nextSubArea() const { return subAreas[areaIndex + 1]; }  // unless it is the last
    const NMapArea& lastSubArea() const { return subAreas.back(); }
    int areaXBegin() const { return currentSubArea().leftBottom.x; }
    int areaYBegin() const { return currentSubArea().leftBottom.y; }
    int areaXEnd() const { return currentSubArea().rightTop.x - 1; }  // the last column inside
    int areaYEnd() const { return currentSubArea().rightTop.y - 1; }
    bool IsInArea(NCoordinate co) const { return currentSubArea().Contains(co); }
    bool IsAreaInside(NCoordinate co) const { return IsInArea(co) && IsInside(co); }
    NEraseCell* GetAreaCell(NCoordinate co) const { return IsInArea(co) ? GetCell(co) : nullptr; }
    void MoveToNextArea();

    NRectInt GetMapAreaABBox(const NMapArea& area) const;  // around the cells of an area that has some
    NRectInt GetMapABBox() const { return GetMapAreaABBox({0, 0, width(), height()}); }
    bool IsBigMapEdge(const NMapArea& area, NDirection direction) const;  // no cell beyond it on that side
    bool HaveElement(NElementName name, int areaIndex) const;
    int CountTargetInMapArea(const NMapArea& area, NLvTarget target) const;
    int CountCellWithSpreadSandInMapArea(const NMapArea& area) const;
    int CountCellWithPurpleFlowerInMapArea(const NMapArea& area) const;
    int CountCellWithLampChainInMapArea(const NMapArea& area) const;
    int CountCellWithoutJamInMap(const NMapArea& area) const;
    void CollectElementForDecorationArea(NElementName name);
    void UpdatePackingBoxHasBorder();
    void CheckBakeCakeCount(const NEraseRuntimeData& runtime);

    JsonNode SerializeBaseMap() const;  // for the record of a play: the cells, once
    JsonNode SerializeRuntime() const;  // and what lies on them, after each action

    // The whole sub-area row by row, as planes look at it.
    template <class Action>
    void ForEachCellByRow(Action action) const {
        for (int y = areaYBegin(); y <= areaYEnd(); ++y)
            for (int x = areaXBegin(); x <= areaXEnd(); ++x) action(NCoordinate{x, y});
    }

    // --- Boosters ---------------------------------------------------------------------------------------------
    // One cell for each name, as far as there are cells.
    std::vector<NCoordinate> FindItemReplace(const std::vector<NElementName>& names,
                                             const std::vector<NCoordinate>& except, bool boosterBeside);
    bool CheckBoosterReplace(int& cellCount) const;  // whether there is room for boosters
    // The cell on which one such booster would finish the level, or invalid.
    NCoordinate GetOneBoosterPassPoint(std::string_view boosterId, const NEraseGoal& goal) const;
    NCoordinate GetInGameOneErasePoint(const NEraseGoal& goal) const;
    NCoordinate GetInGameLineErasePoint(const NEraseGoal& goal) const;

private:
    struct Forced {  // what generators are pushed towards in this turn
        NElementName name = NElementName::NULL_;
        int count = 0;
    };
    class WaveNumbers;
    using PieceQuestion = bool (NEraseMap::*)(const NEraseCell&) const;
    struct SeenPiece {
        PieceQuestion question;
        const NEraseCell* cell;
        bool answer;
    };

    // Construction.
    void InitSubAreas(const NEraseMapData& data);
    void CreateLayer(const NEraseMapData::LayerData& layer);
    void CreateBamboo(const std::vector<bool>& flags, NMapUtil<NEraseElement*>& walls, NElementName name);
    void CreateObjectLayer(const NEraseMapData& data, const NEraseMapData::LayerData& layer,
                           const NEraseMapData::LayerData* butters);
    void CreateFixedElement(NCoordinate co, NElementName name, std::string_view param, NElementLayer layer);
    NEraseElement& PutNew(NCoordinate co, NElementName name, std::string_view param);
    void CreateRandomElement(NCoordinate co, std::string_view param, bool onlyNormal);
    void DrawLimitedRandomColours(const NEraseMapData& data);
    std::vector<bool> PickForkCells(const std::vector<NElementName>& objects) const;
    NMapUtil<NElementName> VariantNames() const;
    template <class IsHeld>
    void FillRandomCells(const NMapArea& area, const std::vector<NElementName>& objects,
                         const NMapUtil<NElementName>& variants, const std::vector<bool>& isFork, IsHeld isHeld);
    NElementName AnyColour() const;
    void Sample(const NEraseElement& element);
    bool hasBakeCake() const;
    static int MaxForks();

    void LoadRope(const NEraseMapData& data);
    template <class Element>
    bool LoadChains(const std::vector<NEraseMapData::ButtonChainListData>& chains);
    void LoadButtonChain(const NEraseMapData& data);
    void LoadLampChain(const NEraseMapData& data);
    void InitPackingBox();
    void InitPhone(const NEraseMapData& data);
    void InitDropDirection(const NEraseMapData& data);

    // Falling.
    void UpdateDropState();
    void DecideDropState(NEraseCell& cell);
    bool HasDropBasisChanged();
    bool SeePieces(PieceQuestion question, const NEraseCell& cell);
    bool HasFalling(const NEraseCell& cell) const;
    bool IsWalledOff(NCoordinate co, NCoordinate top) const;
    bool IsBambooFree(NCoordinate co, NDirection dropDir, NCoordinate side, NDirection sideDir) const;
    NCoordinate GetTopCoordinate(NCoordinate co, NEraseTopType& type, bool considerWorm) const;
    NCoordinate GetTopAirCoordinate(NCoordinate co) const;
    NCoordinate GetSourceCoord(const NEraseCell& cell) const;
    NCoordinate GeneratorOf(const NEraseCell& cell) const;
    int MaxRestlessTurns() const { return 20 * width() * height(); }  // no sound page falls that long by itself
    void DropOneTurn(bool isInBonus);
    Forced ForcedColour();
    NElementName GetPossibleElementName(std::span<const int> counts);
    void Generate(NEraseCell& cell, NCoordinate generator, Forced& forced, bool isInBonus);
    bool FallStraight(NEraseCell& cell);
    bool Slide(NEraseCell& cell, size_t sideIndex);
    void PauseAfterDrop(NEraseCell& emptied);
    bool SlidesFreely() const;
    bool SideCellCouldFall(const NEraseCell& cell) const;
    static bool CouldElementSlideDrop(const NEraseElement& element, const NEraseCell& cell);
    void DoOneDrop(NEraseElement& element, NCoordinate from, NCoordinate to, NEraseDropType type, bool isSpecialDrop);
    void CheckCollection();

    // Moves and boosters.
    bool FindPossibleMove(bool isForShuffle);
    int GoalWeight(const HintMove& move, const NEraseGoal& goal) const;
    bool HasFreeSpecial() const;
    const NEraseCell* PlacementCell(NCoordinate co) const;
    NCoordinate TakeByWeight(std::vector<NCoordinate>& cells) const;
    NCoordinate PickReplaceCoordinate(std::vector<NCoordinate>& cells, const std::vector<NCoordinate>& avoided) const;
    bool GetCollectionBlockCells(const NEraseGoal& goal, std::vector<NCoordinate>& blocks) const;
    bool CanCollectTargetByBooster(const NEraseCell& cell, NLvTarget target, std::string_view booster,
                                   bool hasJam) const;

    std::vector<NMapArea> subAreas;
    int areaIndex = 0, areaWidth, areaHeight;
    bool scrollsUpDown = false, hasOwnDropDirections = false, isMain;
    bool fallsStraight = false;  // every cell is refilled from the one above
    int mouseRefresh;
    std::vector<NElementLayer> layers;  // that the page uses
    std::vector<NCoordinate> collectPos, introCells;
    NMapUtil<NCoordinate> wormHoles{0, 0, NCoordinate::invalid};  // exit to entrance; empty without any
    std::array<bool, static_cast<int>(NElementGroup::COUNT)> groupSample{};
    NMapUtil<int> itemGenWeight, autoSelectWeight, collectionGenWeight, giftBoxGenWeight, hatGenWeight;
    NMapUtil<int> cellIndices;
    std::vector<int> hintSort;  // HintMergeType values, the most wanted first
    std::vector<NEraseMapData::RopeData> ropes;
    std::vector<NEraseMapData::ButtonChainListData> buttonChains, lampChains;

    bool isDropStateDirty = true;
    std::vector<uint8_t> dropBasis;        // what the drop states were decided from: the cells
    std::vector<SeenPiece> seenPieces;     // and what lay in some of them
    NMapUtil<int> emptyCells;              // that each generator has to fill
    std::vector<NEraseElement*> dropList;  // moved by the last turn
    std::vector<NEraseCell*> waiting;      // in a row, for a slide
    uint32_t dropTurn = 0;                 // odd turns try the other side first
    uint32_t nextDropTurn = 0;             // in which a pause ends
    bool hasHoles = false;                 // at the last turn, that pieces could fall into
    int restlessTurns = 0;                 // since it was last changed by anything else
    bool isAtRest = false;                 // nothing moved in the last turn, and nothing is to come
    int continueDropTimes = 0;             // ticks since the last check for collection items
};

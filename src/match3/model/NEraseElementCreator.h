#pragma once

#include <map>

#include "match3/model/NEraseMapBase.h"
#include "match3/model/NEraseMapData.h"

class NEraseMap;

// Decides which kind appears wherever the board makes an element at random: at the start, from a generator, out of
// a gift box. Every draw is taken from NEraseRandom, so a play can be repeated from its seed.
class NEraseElementCreator {
public:
    // What is drawn where a level leaves nothing to draw.
    static constexpr std::array fallBack{NElementName::NORMAL_E, NElementName::NORMAL_D, NElementName::NORMAL_A};

    struct CycleRuntime {  // where a generator stands in the cycle list of its creator
        int cycleRunCount = 0, cycleRunIndex = 0;
    };

    struct Limits {  // what a roll must respect
        NElementName exceptName = NElementName::NULL_;
        std::array<bool, static_cast<int>(NElementGroup::COUNT)> exceptGroups{};
        NElementGroup mustDrop = NElementGroup::NULL_;
    };

    // The weighted kinds of one creator of the level.
    class CreatorNormal {
    public:
        struct Chance {
            NElementName name;
            NElementGroup group;
            int weight;
        };
        CreatorNormal(const NEraseMapData::CreatorData& data, const NEraseMapExtraData* extraData);

        const CreatorType creatorType;
        std::vector<Chance> elements;  // what it drops
        bool hasJelly = false;

        NElementName RollName(const Limits& limits, bool isBonusRunOut) const;
        NElementName RollNameInit(const Limits& limits) const;
        NElementName RollJelly(bool mustDrop) const;
        NElementName DropColor(int color) const;  // a normal piece of that colour that it drops, or NULL
        void ClearElementWeight(std::initializer_list<NElementName> names);
        bool Drops(NElementName name) const;  // with a weight above 0
        std::vector<NElementName> GetElements() const;
        bool IsCycleDrop(const CycleRuntime* cycle) const;  // the next drop is the cycle's, not a random one
        NElementName NextOfCycle(CycleRuntime& cycle) const;

    private:
        std::vector<Chance> elementsInit;  // what it places at the start
        std::vector<NElementName> cycleDropCfgList;
        int cycleCfgCount;                      // passes through the list; 0: for ever
        std::array<int, 3> jellyProbability{};  // percent, by level
    };

    // Collection items. The board counts those that it places.
    struct CreatorCollection {
        int min = 0, total = 0, droped = 0;
        bool isEnable = false;
        std::vector<NElementName> elements;

        bool needDrop() const { return isEnable && droped < total; }
        void AddDrops(int count) { droped += count; }
        NElementName RollName() const;
    };

    struct ElementDropCountInfo {  // 0 or less: no limit
        NElementGroup elementGroupName = NElementGroup::NULL_;
        int cfgTotal = 0, max = 0, min = 0;
        int current = 0;  // on the board now
        int total = 0;    // dropped so far
    };

    NEraseElementCreator(const NEraseMapData& mapData, const ErasePlay& play, bool isMainPage);
    static bool CanReplaceAPiece(NElementName name);  // it takes the one cell of a piece

    std::vector<CreatorNormal> creators;  // as in the level file; at least one
    CreatorNormal magicBoxCreator;        // of what gift boxes hold
    CreatorCollection collectionCreator;
    std::vector<ElementDropCountInfo> dropCountConfigs;
    const std::vector<NEraseMapData::GenPos>& genPositions() const { return positions; }

    void SetupAreaGenPositions();  // the generators come into force
    bool IsGenPosition(NCoordinate co) const { return areaGenPositions.Get(co) >= 0; }
    bool IsCollectionGenPosition(NCoordinate co) const;
    bool IsFirstGenPosition(NCoordinate co) const;  // none higher up in its column

    NElementName InitElement(NCoordinate co, bool onlyNormal);
    struct Drop {
        NElementName name = NElementName::NULL_;
        std::string_view param;                  // of a pre-placed kind that needs a number
        const CreatorNormal* creator = nullptr;  // null for a pre-placed element
        bool isCycleDrop = false;
    };
    Drop DropElement(const NEraseMapBase& map, NCoordinate co, bool isInBonus);
    bool IsPreplacedCoord(NCoordinate co, bool isInBonus) const;  // the next drop there is already fixed
    // A kind that would top a column of four equal pieces, or NULL.
    static NElementName GetExceptElement(const NEraseMapBase& map, NCoordinate co);
    NElementName RollJelly(NCoordinate co);  // for the cell of a new normal piece; NULL: none
    NElementName SimpleRoll(NCoordinate co) const;
    NElementName GiftBoxDrop(bool isForecast = false);  // a forecast uses up no jam bag

    void CountDropElement(NElementName name, bool isCycleDrop, bool sameGroup);
    void CountEraseElement(NElementName name, bool isCycleDrop);

    bool HasJelly() const;
    std::vector<const CreatorNormal*> ActiveCreators() const;  // in the order of first use
    std::vector<NElementName> GetCreatorItemAllTypes(bool& specialDrop) const;
    bool IsDropElement(NElementName name) const;
    bool haveCreator(const CreatorNormal& creator) const;

private:
    struct Queue {  // what the first generator of a column drops before anything else
        std::vector<NElementName> elements;
        std::vector<std::string> params;
        size_t next = 0;
    };

    const CreatorNormal& CreatorOf(const NMapUtil<int>& positions, NCoordinate co, bool withoutSpecial) const;
    ElementDropCountInfo* DropCount(NElementGroup group);
    ElementDropCountInfo* DropCount(NElementName name, bool isCycleDrop);
    Limits DropLimits(bool isInit) const;
    bool HasPrePlaced(NCoordinate co) const;
    void PrepareJamBags();
    void CheckJamBag(NElementName name);

    const ErasePlay& play;
    std::vector<NEraseMapData::GenPos> positions;
    NMapUtil<int> genCreators, areaGenPositions;  // index of the creator; -1: no generator
    NMapUtil<CycleRuntime> cycleRuntimes;
    std::vector<NCoordinate> collectionGenPositions;
    std::vector<Queue> prePlaced;  // by column
    int jamBagCountLimit;          // still allowed; negative: no limit
};

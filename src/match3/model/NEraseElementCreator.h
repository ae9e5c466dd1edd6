#pragma once

#include <map>

#include "match3/model/NEraseMapBase.h"
#include "match3/model/NEraseMapData.h"

class NEraseMap;

// Decides which kind appears wherever the board makes an element at random: at the start, from a generator, out of
// a gift box. Every draw is taken from NEraseRandom, so a play can be repeated from its seed.
class NEraseElementCreator {
public:
    struct CycleRuntime {  // where a generator stands in the cycle list of its creator
        int cycleRunCount = 0, cycleRunIndex = 0;
    };

    // The weighted kinds of one creator of the level.
    class CreatorNormal {
    public:
        struct Roll {  // what a roll must respect
            std::vector<NElementName> exceptNames;
            std::vector<NElementGroup> exceptGroups;
            NElementGroup mustDrop = NElementGroup::NULL_;
        };

        CreatorNormal(const NEraseMapData::CreatorData& data, const NEraseMapExtraData* extraData);

        const CreatorType creatorType;
        std::vector<NElementName> elements;  // the drop table, with its weights
        std::vector<int> weights;
        bool hasJelly = false;

        NElementName RollName(const Roll& roll, CycleRuntime* cycle, bool& isCycleDrop, bool isBonusRunOut) const;
        NElementName RollNameInit(const Roll& roll, bool isBonusRunOut) const;
        NElementName RollJelly(bool mustDrop) const;
        NElementName DropColor(int color) const;  // a normal piece of that colour that it drops, or NULL
        void ClearElementWeight(std::initializer_list<NElementName> names);
        std::vector<NElementName> GetElements() const;  // with a weight above 0
        bool IsCycleDrop(const CycleRuntime& cycle) const;

    private:
        std::vector<NElementName> elementsInit, cycleDropCfgList;
        std::vector<int> weightsInit;
        std::array<int, 3> jellyProbability{};  // percent, by level
        int cycleCfgCount = 0;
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

    NEraseElementCreator(const NEraseMapData& mapData, const ErasePlay& play);

    std::vector<CreatorNormal> creators;  // as in the level file
    std::optional<CreatorNormal> magicBoxCreator;
    CreatorCollection collectionCreator;
    std::vector<ElementDropCountInfo> dropCountConfigs;

    void SetupAreaGenPositions(const NMapArea& area);
    bool IsGenPosition(NCoordinate co) const { return CreatorIndex(co) >= 0; }
    bool IsCollectionGenPosition(NCoordinate co) const;
    bool IsFirstGenPosition(NCoordinate co) const;  // none higher up in its column

    NElementName InitElement(NCoordinate co, bool onlyNormal);
    struct Drop {
        NElementName name = NElementName::NULL_;
        std::string_view param;                  // only for kinds that need a number
        const CreatorNormal* creator = nullptr;  // null for a pre-placed element
        bool isCycleDrop = false;
    };
    Drop DropElement(const NEraseMap& map, NCoordinate co, bool isInBonus);
    bool IsPreplacedCoord(NCoordinate co, bool isInBonus) const;  // the next drop there is already fixed
    NElementName GetExceptElement(const NEraseMap& map, NCoordinate co) const;
    NElementName RollJelly(NCoordinate co);
    NElementName SimpleRoll(NCoordinate co) const;
    NElementName GiftBoxDrop();

    void CountDropElement(NElementName name, bool isCycleDrop, bool sameGroup);
    void CountEraseElement(NElementName name, bool isCycleDrop);
    void ClearJamBagWeights();
    void CheckJamBag(NElementName name);

    bool HasJelly() const;
    std::vector<const CreatorNormal*> ActiveCreators() const;  // in the order of first use
    std::vector<NElementName> GetCreatorItemAllTypes(bool& specialDrop) const;
    bool IsDropElement(NElementName name) const;
    bool haveCreator(const CreatorNormal& creator) const;

private:
    struct Queue {
        std::vector<NElementName> elements;
        std::vector<std::string> params;
        size_t next = 0;
    };

    int CreatorIndex(NCoordinate co) const { return genCreators.Get(co); }
    const CreatorNormal& CreatorOf(NCoordinate co, bool isInBonus) const;
    ElementDropCountInfo* DropCount(NElementName name);

    const ErasePlay& play;
    std::vector<NEraseMapData::GenPos> genPositions;
    NMapUtil<int> genCreators;  // -1: no generator
    NMapUtil<int> cycleIndex;
    std::vector<CycleRuntime> cycleRuntimes;
    std::vector<NCoordinate> collectionGenPositions;
    std::vector<Queue> prePlaced;  // by column
    int jamBagCountLimit = -1;
};

#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "match3/model/DecorationArea.h"
#include "match3/model/LevelPages.h"

class JsonNode;

// One page of a level, as its file describes it: a JSON object whose keys are the names of these fields. What a file
// leaves out is at its default. Per-cell lists hold width x height entries, the lowest row first.
struct NEraseMapData {
    static constexpr int MAP_VERSION = 5;
    static constexpr int MAX_SIDE = 100;          // of a page, in cells
    static constexpr size_t MAX_AREAS = 100;      // that scroll or hide
    static constexpr int MAX_NUMBER = 1'000'000;  // larger ones are cut to it, so that no sum overflows

    struct LayerData {
        NElementLayer layer = NElementLayer::NULL_;
        std::vector<NElementName> elements;
        std::vector<std::string> eleParams;  // empty, or one for each cell
        std::string_view Param(size_t index) const;
    };
    struct DecorationAreaTargetData {
        NDecorationAreaTarget name = NDecorationAreaTarget::NULL_;
        int needCount = 0;
    };
    struct DecorationAreaData {
        int index = 0, width = 2, height = 2;
        NCoordinate leftBottom;
        std::vector<DecorationAreaTargetData> targets;  // two; more are ignored

        DecorationAreaData() : targets(2) {}
        explicit DecorationAreaData(const DecorationArea& area);
        DecorationArea ToDecorationArea() const;
        bool IsInDecorateArea(NCoordinate co) const;
    };
    struct PrePlaceList {  // what the generator of a column drops first
        std::vector<NElementName> elements;
        std::vector<std::string> elementParams;
    };
    struct ElementDropConfig {  // 0 or less: no limit
        std::string elementGroupName;
        int total = 0;  // may drop during the play
        int max = 0;    // on the board at once
        int min = 0;    // on the board once there is one
    };
    struct KeyValue {
        NElementName k = NElementName::NULL_;
        int v = 0;  // weight
    };
    struct CreatorData {
        std::vector<KeyValue> elements;
        std::vector<std::string> dropOnlyElements;  // never placed at the start
        std::vector<std::string> cycleElements;     // dropped in turn, before anything else
        int cycleCount = 0;                         // times; 0: for ever
        CreatorType creatorType = CreatorType::Default;
    };
    struct GenPos {
        int x = 0, y = 0;
        int creator = 0;  // index into creators
    };
    struct Target {
        NLvTarget name = NLvTarget::NULL_;
        int count = 0;
        bool autoCount = false;  // counted by the editor
    };
    struct SpecialSwapTarget {
        NLvTarget specialElement1 = NLvTarget::NULL_, specialElement2 = NLvTarget::NULL_;  // no goal without both
        int count = 0;
    };
    struct SubAreaConfig {
        NCoordinate basePoint;
    };
    struct CollectionTarget {
        bool isTarget = false;
        int total = 0;  // items during the play, those on the board at the start included
        int min = 0;
        std::vector<NElementName> elements;
        std::vector<NCoordinate> genPos, collectPos;
    };
    struct CoordinatePair {
        NCoordinate from, to;
    };
    struct ItemBoosterConfig {  // a weight for each cell
        int normal = 0, special1 = 0, special2 = 0;
        std::vector<NCoordinate> special1Cells, special2Cells;  // a cell in both has special2
    };
    struct MapElement {
        int x = 0, y = 0;
        NElementName name = NElementName::NULL_;
    };
    struct ExtraConfig {  // how the page differs from that play count on; the first entry is the page as written
        int playCount = 0;
        std::vector<MapElement> elements;
        std::vector<CreatorData> creators;
        bool hasCfg() const { return !elements.empty() || !creators.empty(); }
    };
    struct RopeData {
        int ropeIndex = 0;
        int color = 0;
        std::vector<NCoordinate> ropeCells;  // in rope order
    };
    struct PhoneData {
        int phoneIndex = 0;
        int preIndex = -1;  // the line that this one waits for
        std::vector<NCoordinate> phoneCells;
    };
    struct CoConnection {
        NCoordinate co1, co2;
        bool operator==(const CoConnection& o) const {  // in either order
            return (co1 == o.co1 && co2 == o.co2) || (co1 == o.co2 && co2 == o.co1);
        }
    };
    struct ButtonChainListData {
        int buttonChainListIndex = 0;
        int color = 0;
        std::vector<NCoordinate> buttonChainCells;
        std::vector<CoConnection> connections;
        void DelateConnectionsNotUsed();
    };
    NESTED_ENUM(RulerDirMenu, Left, Right, Top, Bottom)
    struct Ruler {
        NCoordinate head;
        std::vector<NCoordinate> bodies;
        RulerDirMenu dir = RulerDirMenu::Left;
        bool HasCoord(NCoordinate coord) const;
    };

    int version = MAP_VERSION;
    int width = 11, height = 9;
    int subAreaWidth = 0, subAreaHeight = 0;  // of the window in which a big page is played; 0: the page
    NMapMode mode = NMapMode::MOVE;
    int limit = 25;  // moves, or seconds of game time
    std::string backgroundPath;
    std::vector<LayerData> layers;
    std::vector<NDirection> dropDirections;
    std::vector<bool> bambooHList, bambooVList;  // walls on the lower and on the left edge
    std::vector<DecorationAreaData> decorationAreaList;
    std::vector<PrePlaceList> prePlacedElement;  // by column
    std::vector<int> LimitRandomNormalConfig;    // weight of colour c for slot s (from 1) at c * 6 + s - 1
    std::vector<int> LimitRandomNormalUsed;      // slots in drawing order
    std::vector<ElementDropConfig> dropElementCountConfig;
    std::vector<CreatorData> creators;
    std::optional<CreatorData> magicBoxCreator;  // what gift boxes hand out
    int jamBagCountLimit = -1;
    std::vector<GenPos> genPositions;
    NCoordinate basePoint;  // of one sub-area; subAreas has the others
    std::vector<Target> targets;
    SpecialSwapTarget specialSwapTarget;
    std::string hintSort;  // HintMergeType digits, the most wanted first; empty: 1236
    std::vector<SubAreaConfig> subAreas;
    CollectionTarget collectionTarget;
    std::vector<CoordinatePair> wormHole;  // `to` is refilled from `from`
    ItemBoosterConfig itemBoosterConfig;
    ItemBoosterConfig cellWeightConfig{10, 1, 0, {}, {}};
    ItemBoosterConfig collectionWeightConfig{10, 1, 0, {}, {}};
    ItemBoosterConfig giftBoxWeightConfig{10, 1, 0, {}, {}};
    ItemBoosterConfig hatWeightConfig{10, 1, 0, {}, {}};
    ItemBoosterConfig toyboxWeightConfig{1, 10, 0, {}, {}};
    std::vector<NCoordinate> introCells;
    std::string introCellKey;
    std::vector<NCoordinate> presetPlaneTargets;  // the most wanted first
    std::vector<ExtraConfig> difficultyConfig;    // by rising play count
    std::vector<RopeData> ropeList;
    std::vector<PhoneData> phoneList;
    std::vector<ButtonChainListData> buttonChainListDatas, LampChainListDatas;
    std::vector<Ruler> rulers;
    int mouseRefreshCount = 0;

    // The page in a level file's text, brought up to the current version. Level files arrive by download: when no
    // board can be built from one, this is null and one line in the log says where and why.
    static std::unique_ptr<NEraseMapData> Parse(std::string_view json, std::string_view name);
    // The built-in file "Levels/" + name; null when there is none.
    static std::unique_ptr<NEraseMapData> Load(std::string_view name);
    JsonNode ToJson() const;  // every field

    void VersionFix();
    const LayerData* GetLayerData(NElementLayer layer) const;              // null without that layer
    const std::vector<NElementName>& GetLayer(NElementLayer layer) const;  // empty without that layer
    NElementName GetElement(NCoordinate co) const;                         // of the OBJECT layer; NULL outside
    std::vector<NElementLayer> GetAllLayers() const;
    bool HasTarget(NLvTarget target) const;
    bool IsJamLevel() const { return HasTarget(NLvTarget::JAM); }
    bool IsCoinLevel() const { return HasTarget(NLvTarget::COIN); }
    bool IsGemLevel() const { return HasTarget(NLvTarget::GEM); }
    bool IsElementLevel(NElementName name, NElementLayer layer) const;
    std::vector<NElementName> SampleElements() const;  // every name used, once, in order of appearance
    void FixJamTarget();
    void FixRainbowCake();
    static std::string GetRainbowCakeParamString(int colours);
};

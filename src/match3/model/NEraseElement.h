#pragma once

#include <array>

#include "match3/model/NDropInfo.h"
#include "tables/M3Tables.h"

class NEraseCell;
class NEraseElementView;

// One thing on the board: a piece, a special, an obstacle, a layer of ground. What it can do stands in the row of
// its kind; only kinds that keep more than that are classes of their own. Made by NEraseElementFactory, in the
// memory of the play. It never draws itself.
class NEraseElement {
public:
    // Small numbers that the rules keep on an element.
    enum CommonIntKey {
        OPERATED,             // 1 on the pieces that the player has just swapped
        PARTTEN_CHECK_TURN,   // the search that took it last
        MATCHING,             // above 0 while it is being erased or swapped
        FALLING,              // above 0 while it falls
        GENERATED_THIS_TURN,  // a generator made it, and no collection check has seen it yet
        FALL_ENDED,
        LEVEL,  // starts at the level of the row
        FALLING_SPEED,
        FALLING_LEN,
        COLOR,  // colours left on a rainbow cake, one digit each
        MATCHING_STATE,
        ERASE_COOLING_DOWN,
        LOCKJEWELRY,
        ROCKET_ERASED,
        ERASE_COUNT,  // hits counted during forecasts
        IS_TRIGGERED,
        TOYBOX_ERASING,
        TOYBOX_GIVEN,  // what has already left a toy box
        COMMON_COUNT
    };
    static constexpr int MSG_BUFFER_COUNT = 20;

    NEraseElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    NEraseElement(const NEraseElement&) = delete;

    const int id;            // unique in the process
    NCoordinate coordinate;  // the lowest column and row that it covers
    const NCellShape shape;
    bool isActive = true;  // only active elements shape the state of their cell
    bool isCycleDrop = false;
    bool isMagicTurn = false;
    std::string_view param;  // from the level: a count, a colour, a mark; the kind knows
    NDropInfo dropInfo;
    NEraseCell* currentCell = nullptr;  // kept by the cell
    int RocketCount = 0;                // planes that aim at it
    NEraseElementView* view = nullptr;  // kept by the presentation

    // The row.
    NElementName name() const { return elementName; }
    NElementGroup group() const { return data->Group; }
    std::string_view GetGroupString() const;
    NElementLayer layer() const { return data->Layer; }
    int width() const { return data->Width; }
    int height() const { return data->Height; }
    int color() const { return data->EraseColor; }
    bool canDrop() const { return data->CanDrop == 1; }
    bool canMatch() const { return data->CanMatch == 1; }
    // What can be matched is matched with its like: the same for equal group and colour, 0 for what can't.
    uint32_t matchKey() const { return matched; }
    bool canErase() const { return data->CanErase == 1; }
    bool canShuffle() const { return data->CanShuffle == 1; }
    int exploreBlock() const { return data->ExploreBlock; }
    bool forzen() const { return data->Frozen == 1; }
    bool hide_object() const { return data->HideObject == 1; }
    bool pass_same_level_msg() const { return data->PassSameLevelMsg == 1; }
    bool pass_neighbor_msg() const { return data->PassNeighborMsg == 1; }
    bool SpreadBlock() const { return data->SpreadBlock == 1; }
    bool SpreadJam() const { return data->SpreadJam == 1; }
    bool SpreadFlowerGround() const { return data->SpreadGroundFlower == 1; }
    int rocketOrder() const { return data->RocketOrder; }
    int rocketWeight() const { return data->RocketWeight; }
    const NTableM3Element::Entry& cfg() const { return *data; }

    // What kinds with a state of their own answer differently.
    virtual int level() const { return data->Level; }  // hits still needed
    virtual bool canSwap() const { return data->CanSwap == 1; }
    virtual std::string runtimeParam() const { return {}; }
    virtual std::string groundLayerRuntimeName() const { return std::string(data->GroundLayer); }
    virtual bool CanHandleMsgExt(MsgName, int /*color*/) const { return true; }
    virtual int RocketLimit() const { return level(); }
    int LevelAfterRocket() const { return RocketLimit() - RocketCount; }
    bool CanBeRocketTarget() const { return RocketCount < RocketLimit(); }
    void OnRocketSelect(bool active) { RocketCount += active ? 1 : -1; }

    void SetCoordinate(NCoordinate co);
    // Every covered cell, column by column from the lower left.
    std::span<const NCoordinate> GetCoordinates() const { return coordinates; }

    int GetCommonValue(CommonIntKey key) const { return commonInValues[key]; }
    void SetCommonValue(CommonIntKey key, int value) { commonInValues[key] = value; }
    bool IsNoRocketTargetMatching() const;  // being erased or swapped, and no plane aims at its cell

    void ReplaceElement(NElementName newName);  // turns into another kind in place; the view goes

    // Whether it should answer a message of that group now: each group once, as long as the last 20 are remembered.
    bool HandleMsg(uint32_t groupId);
    void CopyMsgBuffer(NEraseElement& old);  // a successor answers nothing that the old element has answered
    void ClearMsgGropBuffer();

    // What changes in a forecast: it keeps a copy and puts it back.
    class Memory {
        friend NEraseElement;
        std::array<int, COMMON_COUNT> commonInValues;
        std::array<uint32_t, MSG_BUFFER_COUNT> groups;
        int RocketCount;
    };
    Memory CopyMemory() const;
    void PutBackMemory(const Memory& kept);

    // The cool-down, in ticks, that keeps one origin from erasing an element twice. A forecast asks IsCoolingDown,
    // which remembers nothing.
    bool HandleOriginMultiEraseCD(uint32_t originId, uint32_t tick, uint32_t coolDown);
    bool IsCoolingDown(uint32_t originId, uint32_t tick, uint32_t coolDown) const;
    void ClearOriginMsg(uint32_t tick, uint32_t coolDown);

    bool IsFestivalCurrency() const;
    bool IsBakeCakeFork() const;

protected:
    ~NEraseElement() = default;

    ErasePlay& play;

private:
    struct OriginHit {
        uint32_t originId, tick;
    };
    struct MsgMemory {
        std::array<uint32_t, MSG_BUFFER_COUNT> groups{};  // 0: free
        std::pmr::vector<OriginHit> origins;
    };

    void SetKind(NElementName name);

    NElementName elementName;
    uint32_t matched;
    const NTableM3Element::Entry* data;
    std::span<NCoordinate> coordinates;
    std::array<int, COMMON_COUNT> commonInValues{};
    MsgMemory ownMessages;
    MsgMemory* messages = &ownMessages;  // or those of the element whose place it took
};

#pragma once

#include <cstdint>
#include <vector>

class NEraseElement;
class NEraseFlow;
class NEraseMap;

// What the heartbeat of a play knows from tick to tick: the pieces that fall, and whether there is anything new to look
// at. Most ticks only wait for a piece to arrive or for a block to end, and cost next to nothing.
//
// In the logic a piece covers the height of a cell at a growing speed. Where there are views it waits for its own, too.
class FallingPieces {
public:
    explicit FallingPieces(NEraseFlow& flow) : flow(flow) {}
    void Clear();                       // another board
    void Follow(NEraseElement& piece);  // it falls, or its view does
    bool HasNews() const;               // since the last tick: something arrived, or the timeline changed
    bool Tick();                        // lets the board fall, and landed pieces match. Whether anything still moves
    bool MayMatch() const { return !lineKeys.empty(); }

    static bool Arrives(const NEraseElement& piece);  // in this tick, so that others can match with it

private:
    static bool IsDone(const NEraseElement& piece);
    bool Advance(NEraseElement& piece);
    bool Advance();
    bool MatchAndAdvance();
    void FindLines(const NEraseMap& map);

    NEraseFlow& flow;
    std::vector<NEraseElement*> pieces;
    uint64_t changes = 0;  // of the timeline, until the last tick
    bool hasArrived = false, hasMoved = false, isDropFinished = false;
    std::vector<uint32_t> lineKeys;  // what lies together
};

#pragma once

#include "match3/model/EraseElements.h"
#include "match3/model/NErasePattern.h"
#include "match3/rules/PlayList.h"

class NEraseMap;

// Makes the erase messages of matches, of the player and of the rules. The blasts of specials stand in BlastMessages.h,
// the effects of obstacles in ObstacleMessages.h.
//
// A message belongs to a group: an element answers each group once, and 0 always. Its origin is the group that started
// the chain. Groups are numbered by one counter, so the order in which messages are made is part of the rules.
namespace NPatternHelper {

inline constexpr uint32_t IdBeginNum = 10000;

// Simulations keep a copy and put it back.
struct Counters {
    uint32_t G_id = IdBeginNum;           // the last group handed out
    uint32_t G_nextRocketTargetTick = 0;  // when the next plane may land
};
extern Counters counters;

inline uint32_t GetUniqueId() { return ++counters.G_id; }
inline uint32_t GetCurrentId() { return counters.G_id; }
inline void Reset() { counters = {}; }
uint32_t GetNextRocketDelay(uint32_t tick);  // ticks until the next plane lands

// `cells` must stay as long as the play.
NEraseMsg CreateEraseMsg(MsgName msg, Cells cells, uint32_t segDelay = 0, uint32_t segCount = 0);
NEraseMsg CreateEraseMsg(ErasePlay& play, MsgName msg, NCoordinate co, uint32_t segDelay = 0, uint32_t segCount = 0);

// One for each match, followed by one that spreads its jam.
Messages PatternMsgs(const NEraseMap& map, std::span<const NErasePattern> patterns);
bool HasJamsInElements(std::initializer_list<const NEraseElement*> elements);  // in their cells

NEraseMsg SwapPattern(const NEraseMap& map, const NEraseElement& from, const NEraseElement& to);
NEraseMsg DoubleTapPattern(const NEraseMap& map, NCoordinate co);
NEraseMsg SpadeTapPattern(const NEraseMap& map, NCoordinate co, uint32_t delay);
NEraseMsg BoomSetTapPattern(const NEraseMap& map, NCoordinate co);
NEraseMsg SpadeItemNormalPattern(const NEraseMap& map, NCoordinate co, uint32_t delay);
NEraseMsg BonusTime(const NEraseMap& map, NCoordinate co);
NEraseMsg CreateJamPattern(Cells cells, NCoordinate center, uint32_t delay);
NEraseMsg CreateJamPattern(const NEraseMap& map, NCoordinate co, uint32_t delay);

NEraseMsg NeighborPattern(Cells cells, uint32_t groupId, uint32_t originId, int color);
NEraseMsg SameLevelPattern(const NEraseMap& map, NCoordinate co, uint32_t groupId, uint32_t originId);
Messages PassNeighborMsg(const NEraseMap& map, NCoordinate co, uint32_t delay, uint32_t groupId, uint32_t originId);
// The energy bomb that an erased piece charges gets this. `found`: whether there is one; it has been charged then.
NEraseMsg EnergyBomb(const NEraseMap& map, const NEraseElement& erased, bool& found);

// Further shapes of messages, for tools and trials; the rules send none of them.
Messages DelayErasePattern(const NEraseMap& map, const NErasePattern& pattern);  // a match that goes piece by piece
NEraseMsg SwapPattern(const NEraseMap& map, NCoordinate from, NCoordinate to);
NEraseMsg NotifyOtherLevel(Cells cells, NCoordinate center);
NEraseMsg GenIce(Cells cells);
NEraseMsg EraseBombColor(Cells cells, NCoordinate center);
Messages EraseLineColor(const NEraseMap& map, Cells cells, NCoordinate center);  // in threes

}  // namespace NPatternHelper

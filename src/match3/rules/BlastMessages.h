#pragma once

#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NPredefinedAnim.h"

class NEraseFlow;

// The messages of specials and their combinations: one for each cell in most cases, later the farther it lies, with
// jam messages where the blast carries jam. An `originId` of 0 makes the blast its own origin.
namespace NPatternHelper {

struct LineOptions {
    bool hasJam = false;
    uint32_t groupId = 0, originId = 0;
    bool ignoreCenter = false;
    bool isBooster = false;  // jam runs on past everything
    uint32_t delay = 0;
};
struct LineBlast {
    Messages msgs;
    NCoordinate begin, end;  // left and right, or up and down; far outside when nothing stopped the line
};
LineBlast EraseH(const NEraseMap& map, NCoordinate co, const LineOptions& options);
LineBlast EraseV(const NEraseMap& map, NCoordinate co, const LineOptions& options);

Messages EraseBomb(const NEraseMap& map, NCoordinate co, Cells cells, bool hasJam, uint32_t originId);
Messages EraseSuperBomb(const NEraseMap& map, NCoordinate co, Cells cells, bool hasJam, uint32_t originId);
Messages EraseThreeLine(const NEraseMap& map, NCoordinate co, Cells& cells, uint32_t originId);
Messages CreateJamThreeLine(const NEraseMap& map, NCoordinate co, bool hasJam);
// `delay` 0: the usual one.
Messages EraseFullScreen(const NEraseMap& map, Cells cells, NCoordinate co, uint32_t originId, uint32_t delay);
Messages CreateJamFullScreen(const NEraseMap& map, Cells cells, NCoordinate co, bool hasJam, uint32_t delay);

struct ColorBlast {
    Messages msgs;
    NPredefinedAnim::Rays rays;  // without targets when there is nothing of the colour
    uint32_t triggerFinishTime = 0;

    uint32_t rayFinishTime() const { return rays.duration; }
};
// Everything of the colour of `target`; the most frequent colour when it has none.
ColorBlast EraseColor(const NEraseMap& map, NEraseElement& e, NEraseElement& target, bool hasJam, uint32_t originId);
// Turns everything of that colour into specials with `turnMsg`, and sets them off.
ColorBlast MagicTurnSpecial(MsgName turnMsg, const NEraseFlow& flow, NEraseElement& e, NEraseElement& target,
                            bool hasJam, uint32_t originId);

Messages EraseSquare(const NEraseMap& map, NCoordinate co, Cells& area, uint32_t originId, uint32_t delay);
Messages EraseSquareSquare(const NEraseMap& map, NEraseElement& e, Cells& area, uint32_t delay, uint32_t originId);
// Jam over an area: none unless `hasJam` or the centre has some; one message, perhaps without cells, otherwise.
Messages CreateJamArea(const NEraseMap& map, NCoordinate center, uint32_t delay, Cells area, bool hasJam);
// A plane lands, alone or with a blast.
NEraseMsg EraseSquareSquare_SingleCell(const NEraseMap& map, NCoordinate co, uint32_t delay, uint32_t originId);
NEraseMsg SquareCombPattern(const NEraseMap& map, NCoordinate co, MsgName msg, uint32_t delay, uint32_t originId);

// Whether a blast that runs in a direction reaches the wall on an edge of the cell. For tools; the rules don't ask.
bool ifBambooNotBlocked(bool isBooster, const NEraseCell& cell, NDirection dir, NCellShape edge);

}  // namespace NPatternHelper

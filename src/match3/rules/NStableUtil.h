#pragma once

#include "match3/model/NEraseMap.h"
#include "match3/rules/NEraseMsgResponse.h"

class NEraseFlow;
class NEraseGoal;

// What the board does by itself between the player's moves. Each is called at one moment of the turn.
namespace NStableUtil {

inline bool debugEnergyItem = false;  // every move fills the energy bar

void StablizeInit(NEraseFlow& flow);                                            // a page or sub-area begins
bool StablizeMoveDone(ResponsePtr response, NEraseFlow& flow);                  // a move has been played
bool StablizeDropDone(NEraseMsgResponse& response, NEraseFlow& flow);           // before each tick of falling
bool StablizeChainOver(NEraseFlow& flow, bool isInitChain, bool checkShuffle);  // true: the chain goes on

// A part of a big board is done and the next one may come; what it leaves behind goes.
bool StablizeIsAreaFinish(const NEraseMap& map, const NEraseGoal& goal);
bool StablizeAreaClear(NEraseFlow& flow);

// Energy planes take off once the energy bar is full.
bool IsEnergyFull(const NEraseFlow& flow);
bool TriggerEnergyItem(NEraseFlow& flow);

// The end of a won level: what is left turns into specials, and they go off.
bool IsNeedEnterBonusMode(const NEraseFlow& flow);
bool StablizeBonus(NEraseFlow& flow);
NEraseElement* FindBonusSpecial(const NEraseMap& map);  // the next one that can go off, or null

void ShuffleAniamtion(NEraseFlow& flow, bool force);
void ShuffleAniamtion(NEraseFlow& flow, std::span<NEraseElement* const> removed,
                      std::span<NEraseElement* const> created);

// Obstacles that move by themselves: ObstacleStabilisers.cpp. True when the board has changed.
bool CheckSpreadSand(const NEraseMsgResponse& move, NEraseFlow& flow);
bool CheckIceBergs(const NEraseMsgResponse& move, NEraseFlow& flow);
bool CheckJewelryBoxs(const NEraseMsgResponse& move, NEraseFlow& flow);
bool StablizeShell(NEraseMsgResponse& response, NEraseFlow& flow);
void StablizeMouseHole(NEraseFlow& flow, bool isInitChain);
void StablizePhone(NEraseFlow& flow, bool isInitChain);

// Phones ring in lines, one phone of a line at a time. Some lines wait until another one is gone.
using PhoneLine = std::span<NErasePhoneElement* const>;
bool MayRing(std::span<const PhoneLine> lines, PhoneLine line);
NErasePhoneElement* RingNext(PhoneLine line, int round);  // the phone that rings now, or null

// Calls an action with each cell of the sub-area.
template <class Action>
void ForEachAreaCell(const NEraseMap& map, Action action) {
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        if (auto* cell = map.GetCell(co)) action(*cell);
    });
}

}  // namespace NStableUtil

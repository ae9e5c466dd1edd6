#pragma once

#include "match3/rules/NMsgUtil.h"
#include "match3/rules/NPatternHelper.h"

// What elements do when a message reaches them. A handler reads the board and fills the response; only the counters of
// its own element it changes at once, and none of them in a forecast.
namespace NMsgUtil {

using Handler = void(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response);

// By group: for the action "default".
// Pieces, specials and obstacles that only lose levels: BasicHandlers.cpp.
Handler Normal, Line_H, Line_V, Bomb, Color_Erase, Square_Erase, MatchBomb;
Handler Layered;  // every obstacle and collectable that its levels alone describe
Handler Coin, GEM, BreadMachine, Diamond, Statue, JewelryBox, Cirrus, Shell, ColorBox;
Handler Sand, Spread_Sand, FlowerGround, SpreadSandJar, PurpleFlower, Bush;
// Obstacles with a state of their own: StatefulHandlers.cpp.
Handler Dish, EnergyBomb, RainBowCake, JamBag, RopeHead, MouseHole, Paw, Button_Chain, PackingBoxBorder,
    PackingBoxCenter, Phone, StrongBox, Ruler, Cupboard, CandleBox, Lamp_Chain;
// Obstacles that put something elsewhere: GeneratingHandlers.cpp.
Handler CollectionGen, GiftBox, BubbleMachine, Hat, ToyBox;

// The named actions: NamedActions.cpp.
Handler GenBomb, GenBombWithoutScore, GenLineH, GenLineV, GenColorErase, GenSquareErase, GenJam, TurnSpecial;
Handler SquareLineH, SquareLineV, SquareBomb, MagicTurnLineErase, MagicTurnBombErase, MagicTurnSquareErase;
Handler GenSpreadSand, BushEraseGenSand, GenFlowerGround, RopeHeadWithoutColor, Button_Chain_Trigger, fishcanNeighbor;

// The square special with a number of planes.
void Square_Erase_With_Rocket_Number(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow,
                                     NEraseMsgResponse& response, int rocketBaseCount);

// --- Shared by the handlers -------------------------------------------------------------------------------------

float Seconds(uint32_t ticks);
// What a forecast notes instead of a hit. Who forecasts sets the count back to 0 afterwards.
inline void AddElement_ERASE_COUNT(NEraseElement& e) {
    e.SetCommonValue(NEraseElement::ERASE_COUNT, e.GetCommonValue(NEraseElement::ERASE_COUNT) + 1);
}
// Turns it into the next weaker kind.
void LevelDown(NEraseElement& e, NEraseMsgResponse& response, const NEraseMsgResponse::ModifyOptions& options = {});
// Marks the cells that a blast is going to reach, so that nothing falls there. Not in a forecast.
void PreErase(std::initializer_list<Messages> blast, NEraseFlow& flow, NEraseMsgResponse& response);
// The same, unless the special has been marked with the blast that sets it off.
void PreEraseOnce(NEraseElement& special, std::initializer_list<Messages> blast, NEraseFlow& flow,
                  NEraseMsgResponse& response);
// How many cells a new piece falls through to get there; 999 and more when no generator feeds the cell.
int GetDistanceToNearestGenerationPoint(const NEraseMap& map, NCoordinate co);
// Erases a paw with all around it. Answers the group of its blast.
uint32_t DoPawErase(NEraseElement& e, NEraseFlow& flow, NEraseMsgResponse& response, uint32_t originId, bool isCombine,
                    bool hasJam);

}  // namespace NMsgUtil

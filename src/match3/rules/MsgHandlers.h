#pragma once

#include "match3/rules/NMsgUtil.h"

// What elements do when a message reaches them. A handler reads the board and fills the response; only the counters of
// its own element it changes at once, and none of them in a forecast.
namespace NMsgUtil {

using Handler = void(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response);

// By group: for the action "default".
// Pieces, specials and obstacles that only lose levels: BasicHandlers.cpp.
Handler Normal, Line_H, Line_V, Bomb, Color_Erase, Square_Erase, MatchBomb;
Handler Balloon, Ball, Coin, GEM, BreadMachine, Diamond, Bubble;
Handler Sand, Spread_Sand, FlowerGround;
Handler Cirrus, Jelly, Ice, Bulb, Wood, Tire, Hanoi, Stone, Statue, JewelryBox, Shell, ColorBox, Butter, Sculpture,
    Conch, JAR, FishCan;
Handler SpreadSandJar, PurpleFlower, Bush;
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

}  // namespace NMsgUtil

#pragma once

#include "tables/NTableManager.h"

enum class NElementGroup : int;
enum class NElementLayer : int;

// The vocabulary and the rules of the board.

// The kinds of pieces on the board. Switches are on at exactly 1.
TABLE(NTableM3Element, "m3_element") {
    NElementName Id = Cell("ID");
    String Name = Cell("NAME");
    NElementGroup Group = Cell("GROUP");
    NElementLayer Layer = Cell("LAYER");
    NLvTarget Target = Cell("TARGET");
    int Width = Cell("WIDTH");
    int Height = Cell("HEIGHT");
    int Level = Cell("LEVEL");
    int EraseColor = Cell("ERASE_COLOR");
    int RocketOrder = Cell("ROCKET_ORDER");
    int RocketWeight = Cell("ROCKET_WEIGHT");
    String Template = Cell("TEMPLATE");
    String Resource = Cell("RESOURCE");
    String GroundLayer = Cell("GROUND_LAYER");
    String TapAnim = Cell("TAP_ANIM");
    String TapFx = Cell("TAP_FX");
    int TapUnderLayer = Cell("TAP_UNDER_LAYER");
    String EraseAnim = Cell("ERASE_ANIM");
    String EraseFx = Cell("ERASE_FX");
    String EraseSound = Cell("ERASE_SOUND");
    int CanSwap = Cell("CAN_SWAP");
    int CanDrop = Cell("CAN_DROP");
    int CanShuffle = Cell("CAN_SHUFFLE");
    int CanErase = Cell("CAN_ERASE");
    int Frozen = Cell("FROZEN");
    int ExploreBlock = Cell("EXPLORE_BLOCK");
    int SpreadJam = Cell("SPREAD_JAM");
    int SpreadBlock = Cell("SPREAD_BLOCK");
    int HideObject = Cell("HIDE_OBJECT");
    int HideLowerLayerAppear = Cell("HIDE_LOWER_LAYER_APPEAR");
    int PassSameLevelMsg = Cell("PASS_SAME_LEVEL_MSG");
    int PassNeighborMsg = Cell("PASS_NEIGHBOR_MSG");
    int CanMatch = Cell("CAN_MATCH");
    int SpreadGroundFlower = Cell("SPREAD_GROUND_FLOWER");
};

// What a swap does, by the group of the moved piece, in lower case, and the group it meets. Empty: Default.
TABLE(NTableM3Swap, "m3_swap") {
    String Id = Cell("ID");
    String Empty = Cell("EMPTY");
    String Normal = Cell("NORMAL");
    String LineH = Cell("LINE_H");
    String LineV = Cell("LINE_V");
    String Bomb = Cell("BOMB");
    String ColorErase = Cell("COLOR_ERASE");
    String SquareErase = Cell("SQUARE_ERASE");
    String Coin = Cell("COIN");
    String Tire = Cell("TIRE");
    String Hanoi = Cell("HANOI");
    String Collection = Cell("COLLECTION");
    String EnergyBomb = Cell("ENERGY_BOMB");
    String MatchBomb = Cell("MATCH_BOMB");
    String Ball = Cell("BALL");
    String SpreadSandJar = Cell("SPREAD_SAND_JAR");
    String Paw = Cell("PAW");
    String JamBag = Cell("JAM_BAG");
    String Jar = Cell("JAR");
    String Conch = Cell("CONCH");
    String PurpleFlower = Cell("PURPLE_FLOWER");
    String Statue = Cell("STATUE");
    String Fishcan = Cell("FISHCAN");
    String Gem = Cell("GEM");
};

// How each group of pieces, in lower case, answers each message of the rules. Empty lets it pass, "ignore" stops it.
TABLE(NTableM3Msg, "m3_msg") {
    String Id = Cell("ID");
    String Empty = Cell("EMPTY");
    String Three = Cell("THREE");
    String CrossStyle = Cell("CROSS_STYLE");
    String LStyle = Cell("L_STYLE");
    String TStyle = Cell("T_STYLE");
    String FourOneLineV = Cell("FOUR_ONE_LINE_V");
    String FourOneLineH = Cell("FOUR_ONE_LINE_H");
    String FiveOneLine = Cell("FIVE_ONE_LINE");
    String Square = Cell("SQUARE");
    String OtherLevelNotify = Cell("OTHER_LEVEL_NOTIFY");
    String ObjectLevelErase = Cell("OBJECT_LEVEL_ERASE");
    String NeighborNotify = Cell("NEIGHBOR_NOTIFY");
    String Trigger = Cell("TRIGGER");
    String LineErase = Cell("LINE_ERASE");
    String BombErase = Cell("BOMB_ERASE");
    String SameColorErase = Cell("SAME_COLOR_ERASE");
    String SquareErase = Cell("SQUARE_ERASE");
    String RocketErase = Cell("ROCKET_ERASE");
    String SpadeItemNormal = Cell("SPADE_ITEM_NORMAL");
    String DoubleTap = Cell("DOUBLE_TAP");
    String CreateJam = Cell("CREATE_JAM");
    String SpadeTap = Cell("SPADE_TAP");
    String BonusTime = Cell("BONUS_TIME");
    String BoomsetTap = Cell("BOOMSET_TAP");
    String EnergyBomb = Cell("ENERGY_BOMB");
    String SquareLineH = Cell("SQUARE_LINE_H");
    String SquareLineV = Cell("SQUARE_LINE_V");
    String SquareBomb = Cell("SQUARE_BOMB");
    String MagicTurnLine = Cell("MAGIC_TURN_LINE");
    String MagicTurnBomb = Cell("MAGIC_TURN_BOMB");
    String MagicTurnSquare = Cell("MAGIC_TURN_SQUARE");
    String CreateSpreadSand = Cell("CREATE_SPREAD_SAND");
    String PawErase = Cell("PAW_ERASE");
    String BearErase = Cell("BEAR_ERASE");
    String ButtonChainTrigger = Cell("BUTTON_CHAIN_TRIGGER");
    String PuddingErase = Cell("PUDDING_ERASE");
    String BushErase = Cell("BUSH_ERASE");
    String CreateFlowerGround = Cell("CREATE_FLOWER_GROUND");
};

// How the goals of a level look.
TABLE(NTableM3Goal, "m3_goal") {
    NLvTarget Id = Cell("ID");
    String Name = Cell("NAME");
    String Resource = Cell("RESOURCE");
    float Scale = Cell("SCALE");
    float Rotate = Cell("ROTATE");
};

// The entries of the help list in a level.
TABLE(NTableM3Help, "m3_help") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Group = Cell("GROUP");
    String Icon = Cell("ICON");
    String Picture = Cell("PICTURE");
    String Desc = Cell("DESC", "string");
};

// The points of each kind of erase.
TABLE(NTableM3Score, "m3_score") {
    String Id = Cell("ID");
    String Description = Cell("DESCRIPTION");
    int Score = Cell("SCORE");
    int LevelScore = Cell("LEVEL_SCORE");
};

// The words of praise after long cascades.
TABLE(NTableM3Praise, "m3_praise") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MatchRound = Cell("MATCH_ROUND");
    String AniRes = Cell("ANI_RES");
};

#pragma once

#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

// The kinds of pieces on the board. Switches are on at exactly 1.
TABLE(NTableM3Element, "m3_element") {
    NElementName Id = Cell("ID");
    String Name = Cell("NAME");
    NElementGroup Group = Cell("GROUP");
    NElementLayer Layer = Cell("LAYER");
    NLvTarget Target = Cell("TARGET");  // unused
    int Width = Cell("WIDTH");
    int Height = Cell("HEIGHT");
    int Level = Cell("LEVEL");               // hits it takes
    int EraseColor = Cell("ERASE_COLOR");    // 1 to 6; only pieces of one group and colour match
    int RocketOrder = Cell("ROCKET_ORDER");  // the lower the sooner rockets choose it; 0 is last
    int RocketWeight = Cell("ROCKET_WEIGHT");
    String Template = Cell("TEMPLATE", "template");  // used when the display settings name none
    String Resource = Cell("RESOURCE", "picture");
    String GroundLayer = Cell("GROUND_LAYER");    // drawn below it, once for the board; "" or "null": none
    String TapAnim = Cell("TAP_ANIM");            // unused
    String TapFx = Cell("TAP_FX");                // unused
    int TapUnderLayer = Cell("TAP_UNDER_LAYER");  // unused
    String EraseAnim = Cell("ERASE_ANIM");        // unused
    String EraseFx = Cell("ERASE_FX");            // unused
    String EraseSound = Cell("ERASE_SOUND");      // unused
    int CanSwap = Cell("CAN_SWAP");
    int CanDrop = Cell("CAN_DROP");
    int CanShuffle = Cell("CAN_SHUFFLE");
    int CanErase = Cell("CAN_ERASE");          // by boosters and other picks
    int Frozen = Cell("FROZEN");               // freezes its cell
    int ExploreBlock = Cell("EXPLORE_BLOCK");  // 2 stops what a blast carries, 0 does not, 1 asks the layer below
    int SpreadJam = Cell("SPREAD_JAM");        // jam may spread here while it is on top
    int SpreadBlock = Cell("SPREAD_BLOCK");    // nothing may spread here
    int HideObject = Cell("HIDE_OBJECT");      // hides the object of its cell
    int HideLowerLayerAppear = Cell("HIDE_LOWER_LAYER_APPEAR");  // unused
    int PassSameLevelMsg = Cell("PASS_SAME_LEVEL_MSG");          // passes hits on to the other layers of its cell
    int PassNeighborMsg = Cell("PASS_NEIGHBOR_MSG");             // passes hits on to its neighbours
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

// How groups of pieces answer the messages of the rules: "" lets one pass, "ignore" stops it. "true" switches the
// _notify rows on.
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
    String BearErase = Cell("BEAR_ERASE");  // unused
    String ButtonChainTrigger = Cell("BUTTON_CHAIN_TRIGGER");
    String PuddingErase = Cell("PUDDING_ERASE");  // unused
    String BushErase = Cell("BUSH_ERASE");
    String CreateFlowerGround = Cell("CREATE_FLOWER_GROUND");
};

// How the goals of a level look.
TABLE(NTableM3Goal, "m3_goal") {
    NLvTarget Id = Cell("ID");
    String Name = Cell("NAME");
    String Resource = Cell("RESOURCE", "picture");
    float Scale = Cell("SCALE");
    float Rotate = Cell("ROTATE");
};

// The entries of the help list in a level.
TABLE(NTableM3Help, "m3_help") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Group = Cell("GROUP");  // a goal, a group of pieces, "WORM_HOLE", "SPECIAL_DROP" or "COMBINE"
    String Icon = Cell("ICON", "picture Icon/help/");
    String Picture = Cell("PICTURE", "picture Icon/help/");
    String Desc = Cell("DESC", "string");
};

// The points of each kind of erase.
TABLE(NTableM3Score, "m3_score") {
    String Id = Cell("ID");
    String Description = Cell("DESCRIPTION");  // unused
    int Score = Cell("SCORE");
    int LevelScore = Cell("LEVEL_SCORE");
};

// The words of praise after long cascades.
TABLE(NTableM3Praise, "m3_praise") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MatchRound = Cell("MATCH_ROUND");  // cascades that a move needs
    String AniRes = Cell("ANI_RES");       // picture; its sound is called so, too, behind word_
};

#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "match3/model/NCoordinate.h"

class NEraseMap;
class NEraseMapBase;

// The constants of the match-3 engine and what can be told from a name alone.
namespace NEraseDefine {

inline constexpr int CELL_SIZE = 128;  // board units
inline constexpr int DEFAULT_MAP_W = 11, DEFAULT_MAP_H = 9;
inline constexpr int GRID_MAP_GAP = 600;  // board units between the grids of two pages
inline constexpr int mapWidthInPixel = DEFAULT_MAP_W * CELL_SIZE, mapHeightInPixel = DEFAULT_MAP_H * CELL_SIZE;
inline constexpr int SWAP_DELAY_SEG = 30;    // ticks
inline constexpr int elementLayerStep = 50;  // drawing order between two element layers
inline constexpr int Default_Drop_COUNT = 10;
inline constexpr int Spectial_DropCfg_Count = 3;
inline constexpr int UISpriteScale = 100;
inline constexpr int ROPE_COUNT = 10, PHONE_LINE_COUNT = 10;
inline constexpr int MAX_DISH_COUNT = 8, MAX_CUPBOARD_COUNT = 11;
inline constexpr int MAX_LIMITED_RANDOM_NORMAL_NUM = 6;  // slots of limited-random colours
inline constexpr float ROCKET_ANGLE_STEP = 60;
inline constexpr int HAT_GEN_ELE_COUNT = 3;
inline constexpr int PURPLE_FLOWER_TO_FLOWER = 9;  // cells of flower ground that one purple flower stands for
inline constexpr int SPREAD_SAND_JAR_CELLS = 9, BUSH_SAND_CELLS = 16;
inline int EXTRA_ROCKET = 0;
inline constexpr float NORMAL_SCALE = 1;  // of every piece that rests

inline constexpr std::string_view FX_SpritePath = "Match3/Effects/Textures/";
inline constexpr std::string_view FX_MaterialPath = "Match3/Effects/Materials/";
inline constexpr std::string_view fx_dj_daodan_boom = "fx_dj_daodan_boom";
inline constexpr std::string_view fx_dj_daodan = "fx_dj_daodan";
inline constexpr std::string_view fx_dj_daodan_b = "fx_dj_daodan_b";
inline constexpr std::string_view fx_dj_dingshi = "fx_dj_dingshi";

// Parameters that mark a normal piece which carries something.
inline constexpr std::string_view festivalCurrencyPara = "CurrencyItem";
inline constexpr std::string_view bakeCakeForkElePara = "BakeCakeForkItem";

// Sorting layers.
inline constexpr std::string_view ORDER_LAYER_GROUND = "Ground";
inline constexpr std::string_view ORDER_LAYER_ELEMENT = "Element";
inline constexpr std::string_view ORDER_LAYER_EFFECT = "Effect";
inline constexpr std::string_view ORDER_LAYER_GAME_UI = "GameUI";
inline constexpr std::string_view ORDER_LAYER_UPON_GAME_UI = "UponGameUI";
inline constexpr std::string_view ORDER_LAYER_UI = "UI";
inline constexpr std::string_view M3_Layer = "UI";

// Boosters brought into a level,
inline constexpr std::string_view BOOSTER_PRE_DOUBLE_BOMB = "pre_double_bomb";
inline constexpr std::string_view BOOSTER_PRE_LINE_ERASE = "pre_line_erase";
inline constexpr std::string_view BOOSTER_PRE_COLOR_ERASE = "pre_color_erase";
inline constexpr std::string_view BOOSTER_PRE_HORIZONTAL_ERASE = "pre_horizontal_erase";
inline constexpr std::string_view BOOSTER_PRE_VERTICAL_ERASE = "pre_vertical_erase";
inline constexpr std::string_view BOOSTER_PRE_BOMB = "pre_bomb";
inline constexpr std::string_view BOOSTER_PRE_CLEAR_ERASE = "pre_clear";
// given for a watched advert,
inline constexpr std::string_view BOOSTER_RV_BOMB = "rv_bomb";
inline constexpr std::string_view BOOSTER_RV_LINE_R = "rv_line_r";
inline constexpr std::string_view BOOSTER_RV_SQUARE_ERASE = "rv_square_erase";
// used during the level,
inline constexpr std::string_view BOOSTER_IN_ONE_ERASE = "in_one_erase";
inline constexpr std::string_view BOOSTER_IN_LINE_ERASE = "in_line_erase";
inline constexpr std::string_view BOOSTER_IN_BOMB_SET = "in_bomb_set";
inline constexpr std::string_view BOOSTER_IN_SHUFFLE = "in_shuffle";
// and specials placed on the board.
inline constexpr std::string_view BOOSTER_AFTER_LINE_R = "line_r";
inline constexpr std::string_view BOOSTER_AFTER_LINE_V = "line_v";
inline constexpr std::string_view BOOSTER_AFTER_LINE_H = "line_h";
inline constexpr std::string_view BOOSTER_AFTER_BOMB = "bomb";
inline constexpr std::string_view BOOSTER_AFTER_COLOR_ERASE = "color_erase";
inline constexpr std::string_view BOOSTER_AFTER_SQUARE_ERASE = "square_erase";
inline constexpr std::string_view BOOSTER_MORE_STEP = "more_step";
inline constexpr std::string_view FLY_ONE_COIN = "fly_one_coin";

// Labels of the level editor.
inline constexpr std::string_view BOUGHT_BOOSTER = "关前道具", FESTIVAL_BOOSTER = "活动道具", RV_BOOSTER = "广告道具";
inline constexpr std::array<std::string_view, 6> colorNameStrs{"蓝色A", "黄色B", "白色C", "绿色D", "红色E", "紫色F"};

// Analytics values: specials set off, their combinations, and specials made by a match.
inline constexpr std::string_view TRACKING_ACTIVATE_BOMB = "bomb";
inline constexpr std::string_view TRACKING_ACTIVATE_HORIZONTAL_ERASE = "horizontal_erase";
inline constexpr std::string_view TRACKING_ACTIVATE_VERTICAL_ERASE = "vertical_erase";
inline constexpr std::string_view TRACKING_ACTIVATE_MISSILE = "missile";
inline constexpr std::string_view TRACKING_ACTIVATE_COLOR_ERASE = "color_erase";
inline constexpr std::string_view TRACKING_ACTIVATE_BOMB_BOMB = "bomb_bomb";
inline constexpr std::string_view TRACKING_ACTIVATE_BOMB_LINE = "bomb_line";
inline constexpr std::string_view TRACKING_ACTIVATE_BOMB_MISSILE = "bomb_missile";
inline constexpr std::string_view TRACKING_ACTIVATE_BOMB_COLOR = "bomb_color";
inline constexpr std::string_view TRACKING_ACTIVATE_CROSS = "cross";
inline constexpr std::string_view TRACKING_ACTIVATE_HORIZONTAL_MISSILE = "horizontal_missile";
inline constexpr std::string_view TRACKING_ACTIVATE_VERTICAL_MISSILE = "vertical_missile";
inline constexpr std::string_view TRACKING_ACTIVATE_LINE_COLOR = "line_color";
inline constexpr std::string_view TRACKING_ACTIVATE_MISSILE_MISSILE = "missile_missile";
inline constexpr std::string_view TRACKING_ACTIVATE_MISSILE_COLOR = "missile_color";
inline constexpr std::string_view TRACKING_ACTIVATE_COLOR_COLOR = "color_color";
inline constexpr std::array TRACKING_ACTIVATE_MIXTYPES{
    TRACKING_ACTIVATE_BOMB_BOMB,        TRACKING_ACTIVATE_BOMB_LINE,  TRACKING_ACTIVATE_BOMB_MISSILE,
    TRACKING_ACTIVATE_BOMB_COLOR,       TRACKING_ACTIVATE_CROSS,      TRACKING_ACTIVATE_HORIZONTAL_MISSILE,
    TRACKING_ACTIVATE_VERTICAL_MISSILE, TRACKING_ACTIVATE_LINE_COLOR, TRACKING_ACTIVATE_MISSILE_MISSILE,
    TRACKING_ACTIVATE_MISSILE_COLOR,    TRACKING_ACTIVATE_COLOR_COLOR};
inline constexpr std::string_view TRACKING_COMBINE_BOMB = "bomb";
inline constexpr std::string_view TRACKING_COMBINE_HORIZONTAL_ERASE = "horizontal_erase";
inline constexpr std::string_view TRACKING_COMBINE_VERTICAL_ERASE = "vertical_erase";
inline constexpr std::string_view TRACKING_COMBINE_MISSILE = "missile";
inline constexpr std::string_view TRACKING_COMBINE_COLOR_ERASE = "color_erase";

inline constexpr std::array towelColors{3, 6, 2, 4, 5, 1};  // the colours in parameters of towels and rainbow cakes
inline constexpr std::array<std::string_view, 6> colorDesc{"blue", "yellow", "white", "green", "red", "purple"};
inline constexpr std::array normalElementNames{NElementName::NORMAL_A, NElementName::NORMAL_B, NElementName::NORMAL_C,
                                               NElementName::NORMAL_D, NElementName::NORMAL_E, NElementName::NORMAL_F};
inline constexpr std::array hintWeights{6000, 5000, 4000, 3000, 2000};  // by position in the page's order of hints
inline constexpr std::array ALL_DIRS{NDirection::LEFT, NDirection::RIGHT, NDirection::TOP, NDirection::BOTTOM};
inline constexpr std::array ALL_DIRS_BOX{// the cell itself, then its neighbours clockwise
                                         NDirection::NONE,         NDirection::LEFT,      NDirection::LEFT_TOP,
                                         NDirection::TOP,          NDirection::RIGHT_TOP, NDirection::RIGHT,
                                         NDirection::RIGHT_BOTTOM, NDirection::BOTTOM,    NDirection::LEFT_BOTTOM};

constexpr bool HasCell(NElementName e) { return e != NElementName::NULL_ && e != NElementName::AIR; }
// The others place no element by themselves.
constexpr bool IsFixedElement(NElementName e) {
    return e >= NElementName::NORMAL_A && e != NElementName::LIMIT_RANDOM_NORMAL;
}
constexpr bool IsNormalElement(NElementName e) { return e >= NElementName::NORMAL_A && e <= NElementName::NORMAL_F; }
constexpr bool IsSpecialElement(NElementName e) { return e >= NElementName::LINE_H && e <= NElementName::SQUARE_ERASE; }
constexpr bool IsSpecialElement(NElementGroup g) {
    return g >= NElementGroup::LINE_H && g <= NElementGroup::SQUARE_ERASE;
}
constexpr bool IsLineErase(NElementGroup g) { return g == NElementGroup::LINE_H || g == NElementGroup::LINE_V; }
constexpr bool IsMatchExplore(NElementGroup g) { return g == NElementGroup::MATCH_BOMB; }
bool IsObstacleElement(NElementGroup g);
bool IsAreaObstacle(NElementGroup g);
bool IsUnRemovableObjectElement(NElementGroup g);
constexpr bool IsPhone(NElementName e) { return e == NElementName::PHONE; }
constexpr bool IsSpecialBoosterTargetOfDecorationArea(NDecorationAreaTarget t) {
    return t >= NDecorationAreaTarget::LINE_H && t <= NDecorationAreaTarget::SQUARE_ERASE;
}
// Layers whose elements take no part in falling.
constexpr bool IfLayerIgnoreDrop(NElementLayer l) {
    return l == NElementLayer::BUTTER || l == NElementLayer::SPIDER_NET;
}
constexpr bool IsMatchMsg(MsgName msg) { return msg >= MsgName::THREE && msg <= MsgName::SQUARE; }

std::string_view GetGroupString(NElementGroup g);  // "line_h"
MsgName MsgFromPattern(PatternName p);
std::string_view GetColorDesc(int color);
constexpr std::string_view GetRocketFxByColor(int color) { return color < 0 ? fx_dj_daodan : fx_dj_dingshi; }
constexpr const auto& GetTowelColors() { return towelColors; }

NDirection OppDir(NDirection d);                // NONE for everything but the four straight ones
NDirection GetOppositeDirection(NDirection d);  // everything else as it is
std::array<NDirection, 2> GetCrossDirection(NDirection d);
NDirection MakeDirection(Vector2 from, Vector2 to);  // the stronger axis; vertical when equal
Vector2 DirectionToVec(NDirection d);

int ElementLayerToOrder(NElementLayer layer, bool isGround);
constexpr int GetElementTopOrder() { return 600; }

std::vector<NElementName> BoosterToElements(std::string_view boosterId);  // "line_r" draws its direction
int MagicToCoin(NElementName special);                                    // what a special pays in bonus mode
int MagicToTicket(int index);
int EnergyToCoin();
int EnergyToTicket();

inline constexpr NMapArea WHOLE_PAGE{0, 0, 1'000'000, 1'000'000};

// What is left on the board, in cells. A jar, bush or flower stands for the cells that it will cover.
int CountCellWithSandInMap(const NEraseMapBase& map, const NMapArea& area = WHOLE_PAGE);
int CountCellWithSpreadSandInMap(const NEraseMapBase& map, const NMapArea& area = WHOLE_PAGE);
int CountCellWithPurpleFlowerInMap(const NEraseMapBase& map, const NMapArea& area = WHOLE_PAGE);
int CountCellWithLampChainInMap(const NEraseMapBase& map, const NMapArea& area = WHOLE_PAGE);
int CountTargetInMap(const NEraseMapBase& map, NElementLayer layer, NLvTarget target,
                     const NMapArea& area = WHOLE_PAGE);
int CountElementNotDroped(const NEraseMap& map, NElementGroup group);  // what the generators have still to drop
std::vector<NCoordinate> GetSandFromBush(NCoordinate bush, const NEraseMapBase& map);

}  // namespace NEraseDefine

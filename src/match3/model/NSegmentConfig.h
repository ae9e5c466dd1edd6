#pragma once

#include "core/records/Serializer.h"

class NEraseElement;

// The timing of the match-3 rules and of the board's animations: assets/Match3/Prefabs/SegmentConsts.json.
// Whole numbers are ticks unless the line says otherwise; fractions are seconds of scaled game time. The values
// here are those of a field that the file leaves out.
struct NSegmentConfig {
    RECORD(NSegmentConfig)

    // Erasing: how long the cell stays blocked.
    unsigned Normal_Element_Erase_Seg = 20;  // a normal piece
    unsigned BOMB_NORMAL_ERASE_TIME = 20;    // a normal piece hit by a bomb
    unsigned Common_Element_Erase_Seg = 10;  // most obstacles and collectables
    unsigned Common_Element_Hold_Seg = 20;   // an element that loses a layer
    unsigned SHELL_ERASE_MIN_BLOCK_SEG = 12;
    unsigned DIAMOND_ERASE_MIN_BLOCK_SEG = 12;
    int Multi_Erase_CD_Seg = 5;  // an element refuses a second hit of the same origin for so long

    // Boosters and the shuffle.
    int Common_Pre_Booster_Seg = 10;  // between two boosters placed at the start
    unsigned Hammer_Animation_Seg = 70;
    unsigned Cross_Animation_Seg = 40;
    unsigned Shuff_Animation_Seg = 100;
    unsigned Shuff_Animation_Waite_Seg = 40;  // the player waits for both
    float CONSTANT_WIN_BOOSTER_FLY = 0.5f;

    // Swaps, and matches that become specials.
    unsigned SWAP_SEG = 10;
    unsigned Combie_Special_Seg = 15;            // the pieces gather
    unsigned Combie_Special_Seg_When_Drop = 11;  // ... after a fall
    unsigned Combie_Special_Block_Seg = 15;      // the cell of the new special is blocked
    unsigned Combie_Special_Block_Seg_When_Drop = 11;
    unsigned Square_Erase_Delay = 10;
    unsigned Square_Double_Erase_Delay = 10;
    unsigned Square_Plane_Seg = 100;  // a plane's flight
    float Square_Plane_Launch_Wait = 0.5f;
    unsigned Square_Plane_Min_Explore_Interval_Seg = 10;  // between two arrivals

    // Lines.
    unsigned LINE_ERASE_WAIT_SEG = 12;
    unsigned LINE_ERASE_GAP_SEG = 3;  // from cell to cell
    unsigned LINE_ERASE_MIN_BLOCK_SEG = 20;
    unsigned LINE_ERASE_MIN_BLOCK_SEG_WITH_COLOR = 10;
    float LINE_ERASE_EFFECT_REMOVE_DELAY = 0.1f;
    int LINE_ERASE_EFFECT_OUT = 30;  // cells beyond the board at which a line without an end ends
    unsigned LINE_ERASE_THREE_WAIT_SEG = 5;
    unsigned LINE_ERASE_THERR_INTERVAL = 20;  // between the lines of a blast of three
    unsigned LINE_THREE_H_WAIT_SEG = 30;
    unsigned LINE_THREE_V_WAIT_SEG = 50;

    // Bombs.
    unsigned BOMB_ERASE_DELAY = 10;
    unsigned BOMB_ERASE_GAP_SEG = 5;  // for each cell of distance
    unsigned BOMB_ERASE_MIN_BLOCK_SEG = 30;
    unsigned BOMB_ERASE_SUPER_BOMB_DELAY = 20;
    float BOMB_ERASE_EFFECT_DELAY = 0.1f;

    // Colour blasts.
    unsigned MAGIC_ERASE_RAY_DELAY = 30;
    unsigned MAGIC_ERASE_RAY_INTERVAL = 5;
    unsigned MAGIC_ERASE_RAY_SPEED = 30;  // board units in a tick
    unsigned MAGIC_ERASE_RAY_MAX_SEG = 12;
    unsigned MAGIC_ERASE_FINISH_DELAY_SEG = 20;
    unsigned MAGIC_ERASE_MIN_BLOCK_SEG = 30;

    // Blasts of the whole board.
    unsigned FULLSCREEN_DELAY = 0;
    unsigned FULLSCREEN_ERASE_INTERVAL = 2;
    unsigned FULLSCREEN_ERASE_BLOCK = 15;
    unsigned CANDLE_BOX_FULLSCREEN_DELAY = 90;

    // Obstacles, generators and collectables.
    unsigned JAM_GEN_PRE_SEG = 2;  // blasts come later by this, so that their jam is there first
    unsigned JAM_GEN_SEG = 36;
    unsigned SPREAD_GEN_SEG = 8;
    unsigned Button_Chain_Animation_Waite_Seg = 20;
    unsigned Collection_Fly_Seg = 6;  // for each cell
    unsigned Collection_Min_Block_Seg = 15;
    unsigned Collection_Replace_Block = 15;
    unsigned Bubble_Fly_Seg = 6;
    unsigned PAW_DELAY = 10;
    unsigned PAW_COMBINE_DELAY = 0;
    float BUSH_GEN_DELAY = 0.3f;
    float Rope_Delay_One_Cell = 0;

    // Bonus mode and idle hints.
    unsigned BONUS_MODE_EXPLORE_INTERVAL = 15;
    float QILANG_IME_STEP = 8;  // until an idle board shows how its pieces fall

    // A blast pushes its neighbours away: AREA in cells, FORCE in board units, the rest in seconds.
    float PUSH_ROTATE_RATIO = 0.5f, PUSH_BONUS_ATT = 0.36f;
    int PUSH_AREA_ROCKET = 2, PUSH_FORCE_ROCKET = 80;
    float PUSH_TIME_ROCKET = 1, PUSH_SPEED_ROCKET = 0.3f;
    int PUSH_AREA_BOMB = 4, PUSH_FORCE_BOMB = 100;
    float PUSH_TIME_BOMB = 1, PUSH_SPEED_BOMB = 0.3f;
    int PUSH_AREA_2ROCKET = 3, PUSH_FORCE_2ROCKET = 100;
    float PUSH_TIME_2ROCKET = 1, PUSH_SPEED_2ROCKET = 0.3f;
    int PUSH_AREA_2BOMB = 7, PUSH_FORCE_2BOMB = 100;
    float PUSH_TIME_2BOMB = 1, PUSH_SPEED_2BOMB = 0.3f, PUSH_DOUBLE_BOMB_WAIT = 0.3f;
    int PUSH_AREA_HVLINE = 2, PUSH_FORCE_HVLINE = 100;
    float PUSH_DELAY_HVLINE = 0.3f, PUSH_TIME_HVLINE = 0.15f, PUSH_SPEED_HVLINE = 0.07f;
    int PUSH_AREA_3LINE = 2, PUSH_FORCE_3LINE = 100;
    float PUSH_DELAY_3LINE = 0.1f, PUSH_TIME_3LINE = 0.15f, PUSH_SPEED_3LINE = 0.07f;

    // How high a flying element is, from 0 to 1, at that part of its flight.
    static float flyTargetHeightCurve(float part) { return 4 * part * (1 - part); }

    static float SecPerSeg();  // the length of a tick
    // A line special made by a colour blast lets go of its cells earlier. `element` may be null.
    unsigned GET_LINE_ERASE_MIN_BLOCK_SEG(const NEraseElement* element) const;
};

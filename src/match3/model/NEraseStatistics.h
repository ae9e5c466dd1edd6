#pragma once

#include "core/records/OrderedMap.h"
#include "match3/model/Vocabulary.h"

class NEraseElement;

// What was done on one page: for tasks, the battle pass, events and analytics. The level flow also makes one
// alone, to report the use of a booster.
class NEraseStatistics {
public:
    // Specials made by matches; both directions of lines together.
    int genSpecialCount = 0, makeLineErase = 0, makeBomb = 0, makeColorErase = 0, makeSquare = 0;
    int specialSwap = 0;                                                  // two specials swapped
    std::vector<std::pair<NElementGroup, NElementGroup>> boosterComList;  // and which
    OrderedMap<std::string, int> eraseNomralDic;                          // normal pieces by colour word
    OrderedMap<int, int> praiseStat;                                      // by praise id
    OrderedMap<NElementName, int> JuiceElementNum;                        // points of the juice station

    // 1 in a report of that booster.
    int useColorErase = 0, useOneErase = 0, useDoubleBomb = 0, useLineErase = 0;

    int coinCollect = 0;  // written by the level flow at the end
    int tournamentScore = 0, BrandTourScore = 0, BrandTreasureScore = 0;

    // Specials set off; the battle pass hears of every change.
    int useBombInM3() const { return used.bomb; }
    int useLineInM3() const { return used.line; }
    int useSquareInM3() const { return used.square; }
    int useColorInM3() const { return used.color; }
    void SetUseBombInM3(int count);
    void SetUseLineInM3(int count);
    void SetUseSquareInM3(int count);
    void SetUseColorInM3(int count);

    void Reset() { *this = {}; }  // the battle pass hears nothing of it

    void AddPraiseCount(int id) { ++praiseStat[id]; }
    void AddJuiceElementNum(NElementName name, int delta);
    void RecordUseBoosterInM3ForBattlepass(NElementGroup group);
    void RecordComposeBoosterForBattlepass(NElementGroup a, NElementGroup b);
    void RecordEraseEleForBattlepass(const NEraseElement& element);

private:
    struct {
        int bomb = 0, line = 0, square = 0, color = 0;
    } used;
};

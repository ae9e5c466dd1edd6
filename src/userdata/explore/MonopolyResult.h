#pragma once

#include "engine/base/Enum.h"

// What came of a roll: a move, or what the cell at its end has brought.
struct MonopolyResult {
    NESTED_ENUM(ResultType, AutoDice, AgainDice, RandomAgainDice, RandomEvent, Pool);  // the first three are moves

    ResultType resultType = ResultType::AutoDice;
    int param1 = 0;      // of a move where it begins; the row of the event; gems of the pool
    int param2 = 0;      // of a move where it ends; the cell of the event
    int currentLap = 0;  // after it
    bool isAgain = false;

    bool IsMove() const { return resultType <= ResultType::RandomAgainDice; }
};

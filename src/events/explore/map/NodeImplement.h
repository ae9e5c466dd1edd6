#pragma once

#include "engine/base/Enum.h"

// What the places of the explored map do, and how they stand.
class NodeImplement {
public:
    NESTED_ENUM(ENodeAvailable, Unknown, Passed, NextActive, Unreached);

    static ENodeAvailable StatusOf(int mapNodeId);
    static bool IsPassed(int mapNodeId);
    static bool IsNextWillActive(int mapNodeId);  // the player can go there now
};

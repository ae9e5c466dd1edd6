#pragma once

#include "match3/model/NEraseGoal.h"

// The state of one play apart from its boards.
class NEraseRuntimeData {
public:
    NEraseGoal goal;
    int bakeCakeForkCount = 0;  // collected
};

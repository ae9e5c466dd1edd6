#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"
#include "userdata/WinType.h"

// The win streak: its steps, and the one that the player has reached.
class NConstantWinHelper {
public:
    static std::string GetConstantWinTypeString(WinType type);  // TYPE in the table; "" for INVALID
    static std::vector<TableRow<NTableConstantWin>> GetConstantWinEntries();
    static int GetConstantWinCount();                          // wins in a row; 0 while it is closed
    static TableRow<NTableConstantWin> GetConstantWinEntry();  // none before the first step
};

#pragma once

#include <string>

#include "tables/NTableManager.h"

class NEraseRuntimeData;

// What a running event would lose with a play that is given up.
class NGameContinueHelper {
public:
    static TableRow<NTableGameContinueConfirm> GetPromptActivity(const NEraseRuntimeData& play);  // the first by ORDER
    static bool IsEventPromptAvailable(TableRow<NTableGameContinueConfirm> row, const NEraseRuntimeData& play);
    // What was collected in the play for events of that TYPE, or what a win would bring; 0: nothing.
    static int GetEventCollectedCount(const std::string& eventType, const NEraseRuntimeData& play);
    static bool BattlePassIsStatus1(const NEraseRuntimeData& play);  // a win would reach a level of the pass
    // Of its panel: the event's own, or the one that comes with the game.
    static std::string GetTemplatePath(TableRow<NTableGameContinueConfirm> row);
    static TableRow<NTableEvent> EventOf(TableRow<NTableGameContinueConfirm> row);  // none for festivals
};

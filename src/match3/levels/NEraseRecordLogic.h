#pragma once

#include "core/bus/NLogicBase.h"
#include "engine/base/Json.h"
#include "match3/levels/RecordEvents.h"

// Records the moves of a play, with the board after each, and sends them away when it ends: if the servers want that,
// and never for plays against the clock.
class NEraseRecordLogic : public NLogicBase {
    DESCRIBED(NEraseRecordLogic, NLogicBase)

private:
    bool recordEnable = false, isRecording = false;
    JsonNode gameRecord, steps;
    int lastActionTime = 0, lastStableTime = 0;  // stable local seconds; the latter: the board began to rest
    int boosterUsed = 0;

    void registerEvents() override;
    void OnRecordStart(const EraseRecordStart& event);
    void OnRecordAction(const EraseRecordAction& event);
    void OnRecordEnd(const EraseRecordEnd& event);
    static void Upload(const std::string& record);
};

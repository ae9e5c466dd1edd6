/*
 * Carries a play to its recorder as events: a switch, then a start, the actions and an end, the
 * last three with the controller from which play and board are read.
 */
#pragma once

#include "engine/base/Object.h"
#include "match3/levels/BoardEvents.h"
#include "match3/levels/LevelEvents.h"

class NEraseMapController;

// What the record of a play's moves is made of.

struct EraseRecordEnable : NGameEventBase<EraseRecordEnable> {
    bool enable = false;
};
struct EraseRecordStart : NGameEventBase<EraseRecordStart> {
    Ref<NEraseMapController> controller;
};
struct EraseRecordAction : NGameEventBase<EraseRecordAction> {
    NESTED_ENUM(ActionType, NONE, SWAP, USE_BOOSTER, DOUBLE_TAP);

    Ref<NEraseMapController> controller;
    ActionType type = ActionType::NONE;
    NCoordinate point;
    NDirection direction = NDirection::NONE;  // of a swap
    // The recorder reads it for USE_BOOSTER alone.
    std::string boosterId;
};
struct EraseRecordEnd : NGameEventBase<EraseRecordEnd> {
    Ref<NEraseMapController> controller;
    NEraseEndReason reason{};
};

#pragma once

#include "core/bus/NGameEvent.h"
#include "match3/model/NCoordinate.h"

class NEraseElement;

// What the player does on the board, and what the board tells the screen around it.

ENUM(NEraseActionType, NONE = 0, DRAG = 1, TAP = 2, DOUBLE_TAP = 4, SLIDE = 8, ALL = 15)
ENUM_FLAGS(NEraseActionType)

struct EraseAction : NGameEventBase<EraseAction> {
    NEraseActionType eventType = NEraseActionType::NONE;
    NCoordinate coordinate;
    NDirection direction = NDirection::NONE;  // of a drag
};
struct InvalidAction : NGameEventBase<InvalidAction> {};  // beside the board

// Goals are shown later than the rules count them: when what was collected arrives.
struct EraseIncreaseTargetDisplay : NGameEventBase<EraseIncreaseTargetDisplay> {
    NLvTarget target = NLvTarget::NULL_;
};
struct EraseSyncTargetNeedDisplay : NGameEventBase<EraseSyncTargetNeedDisplay> {  // shows what the rules say
    NLvTarget target = NLvTarget::NULL_;
};
struct EraseFestivalCurrency : NGameEventBase<EraseFestivalCurrency> {
    const NEraseElement* element = nullptr;
};
struct EraseBakeCakeFork : NGameEventBase<EraseBakeCakeFork> {
    const NEraseElement* element = nullptr;
};
struct AddTournamentScoreDisplay : NGameEventBase<AddTournamentScoreDisplay> {
    int score = 0;
};

// In bonus mode.
struct EraseCoinExplore : NGameEventBase<EraseCoinExplore> {
    const NEraseElement* element = nullptr;
};
struct EraseGemExplore : NGameEventBase<EraseGemExplore> {
    const NEraseElement* element = nullptr;
};

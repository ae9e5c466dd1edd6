#pragma once

#include "core/bus/NEventManager.h"
#include "match3/model/NCoordinate.h"

class NEraseElement;

// What the rules tell the bus while a level is played. Tutorials wait for most of it.
struct GameMatchWaitForInput : NGameEventBase<GameMatchWaitForInput> {};
struct SwapFinish : NGameEventBase<SwapFinish> {};  // also when the pieces went back
struct DoubleTapFinish : NGameEventBase<DoubleTapFinish> {};
struct GameMatchAnimDone : NGameEventBase<GameMatchAnimDone> {};    // an erase message was delivered
struct BlockOperationDone : NGameEventBase<BlockOperationDone> {};  // the player may act again
struct M3NextArea : NGameEventBase<M3NextArea> {
    int index = 0;  // of the sub-area that is played now
};

// For the counters on the screen.
struct EraseMagicExplore : NGameEventBase<EraseMagicExplore> {  // a special went off in bonus mode
    const NEraseElement* element = nullptr;
};
struct EraseAddFestivalCurrency : NGameEventBase<EraseAddFestivalCurrency> {};
struct EraseSyncFestivalCurrency : NGameEventBase<EraseSyncFestivalCurrency> {  // one came after the level was won
    const NEraseElement* element = nullptr;
};
struct EraseAddBakeCakeFork : NGameEventBase<EraseAddBakeCakeFork> {};
struct EnergyItemExplore : NGameEventBase<EnergyItemExplore> {  // an energy plane has landed
    bool isBonusMode = false;
    NCoordinate coordinate;
};

template <class Event>
void Report(const Event& event) {
    if (const auto bus = NEventManager::Instance()) bus->Send(event);
}

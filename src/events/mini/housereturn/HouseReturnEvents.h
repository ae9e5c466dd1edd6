#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "userdata/mini/NHouseReturnData.h"

namespace HouseReturnEvents {
struct UpdateState : NGameEventBase<UpdateState> {  // after each look at the event
    NHouseReturnData::EventState State = NHouseReturnData::EventState::CLOSE;
};
}  // namespace HouseReturnEvents

// The pack with furniture of the festival that came back. `furnitureId`: the piece that the player wants.
struct ShowHouseReturnFurniturePackage : NGameEventBase<ShowHouseReturnFurniturePackage> {
    std::function<void()> closeCallback;
    int furnitureId = -1;
    int roomId = -1;  // -1: the one on the screen
};

// The player has collected all the currency that the festival that came back can take.
struct UpdateHouseReturnCurrencyEnoughData : NGameEventBase<UpdateHouseReturnCurrencyEnoughData> {};
struct ShowHouseReturnCoinPackage : NGameEventBase<ShowHouseReturnCoinPackage> {};  // packs with its currency

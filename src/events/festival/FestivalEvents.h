#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"

class NFestivalGiftData;

// A festival's currency does not suffice: shows where there is more.
struct FestivalCurrency : NGameEventBase<FestivalCurrency> {};

struct FestivalTryShowNewUnlock : NGameEventBase<FestivalTryShowNewUnlock> {
};  // there may be something new in its rooms

// A pack may have kept rooms of the running festival for good.
struct CheckFestivalReserverRoom : NGameEventBase<CheckFestivalReserverRoom> {};

// Loads what the festival needs, and tells whether it is there.
struct LoadFesivalResAndDo : NGameEventBase<LoadFesivalResAndDo> {
    std::function<void(bool isLoaded)> callback;
    bool showWaiting = false;
};

// The pack with furniture of a room. `furnitureId`: the piece that the player wants.
struct ShowFestivalFurniturePackage : NGameEventBase<ShowFestivalFurniturePackage> {
    std::function<void()> closeCallback;
    int furnitureId = 0;
    int roomId = -1;  // -1: the one on the screen
};

// What the festival gives away today. A new listener gets the current value at once.
struct FestivalGiftInfo : NGameEventBase<FestivalGiftInfo> {
    Found<NFestivalGiftData> festivalGiftData;
    int roomId = 0, furnitureGroupId = 0, selectShow = 0;
};

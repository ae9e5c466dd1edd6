#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Found.h"

class NFestivalGiftData;
class NRoomData;

// A festival's currency does not suffice: shows where there is more.
struct FestivalCurrency : NGameEventBase<FestivalCurrency> {};

struct FestivalCheckStory : NGameEventBase<FestivalCheckStory> {};  // its room is complete, and was celebrated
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

// --- Where the festivals stand

// Its local forms go by the device's clock, while no server tells the time.
ENUM(NFestivalState, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Overtime)

struct FestivalStart : NGameEventBase<FestivalStart> {
    std::string festivalId;
};
struct FestivalEnd : NGameEventBase<FestivalEnd> {
    std::string festivalId;
};
struct FestivalStateUpdated : NGameEventBase<FestivalStateUpdated> {
    std::string festivalId;
    NFestivalState state{};
};
struct FestivalUpdateCurrencyEnoughData : NGameEventBase<FestivalUpdateCurrencyEnoughData> {};
struct FestivalIapPackageStateChanged : NGameEventBase<FestivalIapPackageStateChanged> {};
struct RefreshFestivalPlayMark : NGameEventBase<RefreshFestivalPlayMark> {};  // on the play button

struct FestivalInGetCurRoomData : NGameEventBase<FestivalInGetCurRoomData> {
    std::function<void(Found<NRoomData>)> callBack;  // the room of the running festival in which the player is, if any
};

// A room of the festival is complete: its story comes before the next room opens, or before all of them are kept.
struct FestivalTriggerStoryUnlockRoom : NGameEventBase<FestivalTriggerStoryUnlockRoom> {
    int roomId = 0;
};
struct FestivalTriggerStoryReserveRoom : NGameEventBase<FestivalTriggerStoryReserveRoom> {
    int roomId = 0;
};

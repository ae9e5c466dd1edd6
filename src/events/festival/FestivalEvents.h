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

// Loads what the festival needs, and tells whether it is there. Where nothing is needed it is.
struct LoadFesivalResAndDo : NGameEventBase<LoadFesivalResAndDo> {
    std::function<void(bool isLoaded)> callback;
    bool showWaiting = false;
};
struct FestivalResLoadSuccess : NGameEventBase<FestivalResLoadSuccess> {};  // its files are there, or new ones are

// The packs with its currency, and those of its shop. `lackOfCurrency`: the player wants to buy something dearer.
struct ShowFestivalCurrencyPackage : NGameEventBase<ShowFestivalCurrencyPackage> {
    bool lackOfCurrency = false;
};
struct ShowFestivalIapPackage : NGameEventBase<ShowFestivalIapPackage> {
    bool isLackOfCurrency = false;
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
    int roomId = -1, furnitureGroupId = -1, selectShow = -1;  // of the one that was just bought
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
struct ForceInitFesInfo : NGameEventBase<ForceInitFesInfo> {};  // works it out anew, at once
struct IsFestivalPrenoticing : NGameEventBase<IsFestivalPrenoticing> {
    std::function<void(bool isAnnounced)> callback;
};
struct FestivalUpdateCurrencyEnoughData : NGameEventBase<FestivalUpdateCurrencyEnoughData> {};
struct FestivalIapPackageStateChanged : NGameEventBase<FestivalIapPackageStateChanged> {};
struct RefreshFestivalPlayMark : NGameEventBase<RefreshFestivalPlayMark> {};  // on the play button

// The player has closed what told him that it is over, or that he has more days now.
struct FestivalOverDlgClosed : NGameEventBase<FestivalOverDlgClosed> {
    std::string fesId;
};
struct FestivalOTPackPurchasedDlgClosed : NGameEventBase<FestivalOTPackPurchasedDlgClosed> {};

struct FestivalRoomUnlockFx : NGameEventBase<FestivalRoomUnlockFx> {};  // he goes into a new room later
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

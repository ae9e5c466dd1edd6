#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"

class NFurnitureGroupData;
class NHouseData;
class NRoomData;

// What happens to the player's rooms, and what the room on the screen shows.

// --- The save --------------------------------------------------------------------------------------------------------

struct FurnitureGroupUnlocked : NGameEventBase<FurnitureGroupUnlocked> {  // it can be furnished from now on
    Found<NFurnitureGroupData> furnitureGroupData;
};
struct NewRoomUnlocked : NGameEventBase<NewRoomUnlocked> {
    Found<NRoomData> roomData, previousRoomData;  // none was before the first one
};
struct NewHouseUnlocked : NGameEventBase<NewHouseUnlocked> {
    Found<NHouseData> houseData, previousHouseData;
};
struct RoomFirstDecoration : NGameEventBase<RoomFirstDecoration> {  // its first place is furnished
    Found<NRoomData> data;
};
struct RoomDecoratedMark : NGameEventBase<RoomDecoratedMark> {  // all of it is, for the first time
    Found<NRoomData> data;
};

// --- Marks and icons -------------------------------------------------------------------------------------------------

struct HideAllRoomUis : NGameEventBaseNoDefaultCreate<HideAllRoomUis> {
    bool needAction = false;
};
struct UpdateAllRoomUis : NGameEventBaseNoDefaultCreate<UpdateAllRoomUis> {
    bool needAction = false;
};
struct RefreshShadow : NGameEventBase<RefreshShadow> {};

// --- A room is complete ----------------------------------------------------------------------------------------------

struct CheckPlayRoomAllFinish : NGameEventBase<CheckPlayRoomAllFinish> {  // this group was furnished
    int furGroupId = 0;
};
struct PlayRoomAllFinishAnim : NGameEventBase<PlayRoomAllFinishAnim> {
    bool animStart = false;  // else it has ended
};
struct IsPlayingAllFinishAnim : NGameEventBase<IsPlayingAllFinishAnim> {
    std::function<void(bool)> callback;
};
struct AllDecorationAnimFinished : NGameEventBase<AllDecorationAnimFinished> {
    int roomId = 0;
};
struct HomeEnterViewMode : NGameEventBase<HomeEnterViewMode> {};  // nothing but the room
struct HomeExitViewMode : NGameEventBase<HomeExitViewMode> {};
struct HomeHideMainBeauty : NGameEventBase<HomeHideMainBeauty> {};
struct DecorateRateRewardAppear : NGameEventBase<DecorateRateRewardAppear> {};
struct SupplyUnlimitedEnergyTime : NGameEventBase<SupplyUnlimitedEnergyTime> {};
struct RoomDecoratedDebug : NGameEventBase<RoomDecoratedDebug> {};      // for developers: celebrates the room
struct OperationRoomInDebug : NGameEventBase<OperationRoomInDebug> {};  // for developers: they changed the room

// --- Decoration mode: all places at a glance -------------------------------------------------------------------------

struct EnterRoomDecorationMode : NGameEventBase<EnterRoomDecorationMode> {};
struct EnterRoomDecorationModeAnimFinished : NGameEventBase<EnterRoomDecorationModeAnimFinished> {};
struct ExitRoomDecorationMode : NGameEventBase<ExitRoomDecorationMode> {};
struct ForceExitDecorationMode : NGameEventBase<ForceExitDecorationMode> {};
struct UpdateDecorationProcess : NGameEventBase<UpdateDecorationProcess> {};
struct DecorationModeButtonRefersh : NGameEventBase<DecorationModeButtonRefersh> {
    bool show = false;
    bool includeBeauty = false;
};
struct DecoratedModelGuideFinish : NGameEventBase<DecoratedModelGuideFinish> {};
struct HasDecorationUIShown : NGameEventBase<HasDecorationUIShown> {
    std::function<void(bool)> callback;
};

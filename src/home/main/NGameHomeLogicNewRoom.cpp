// Leads the player into rooms that he hasn't seen yet.
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"

void NGameHomeLogic::ListenForNewRooms() {
    _newRoomHint.load();
    Listen<NGH_UnlockANewRoom>([this](const auto& event) { _newRoomHint.unlockANewRoom(event.roomId); });
    Listen<NGH_TryClearNewRoomHintWhenEnterRoom>([this](const auto& event) { _newRoomHint.enterRoom(event.roomId); });
    Listen<NGH_CheckNewRoomHint>([this](const auto& event) {
        if (event.callback) event.callback(_newRoomHint);
    });
}

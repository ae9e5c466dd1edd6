// Moves the player between his rooms.
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NRoomView.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"

void NGameHomeLogic::ListenForRooms() {
    Listen<IsInOwnHome>([this](const auto& event) {
        if (event.callback) event.callback(_isInCasavela, GetOwnedHousesData());
    });
    Listen<CheckRoomBundleIsReadyForId>([](const auto& event) {
        const auto room = NTableManager::GetRoomByID(event.roomId);
        if (event.callBack) event.callBack(room && CheckRoomBundleIsReady(room));
    });
    Listen(&NGameHomeLogic::OnGameToHome);
    Listen(&NGameHomeLogic::OnGoToRoom);
    Listen<BackToMainRoom>([this](const auto&) { OnBackToMainRoom(); });
    Listen(&NGameHomeLogic::OnBackToCurRoom);
    Listen<ClearCurrentRoomData>([this](const auto&) {
        NUserData& user = *NGameRuntime::UserData();
        if (const auto house = user.ownedHouses().currentHouse()) house->resetCurrentRoom();
        user.NotifyDataChange();
        EnterHome();
    });
}

void NGameHomeLogic::OnGameToHome(const GameToHome& event) {
    const auto openNext = [this](const Ref<NRoomView>& view) {
        if (const auto room = _isInCasavela ? view->RoomData() : nullptr) room->tryUnlockNextRoom();
    };
    EnterHome(openNext, event.showWaiting, event.onFinished);
    if (event.onCovered) event.onCovered();
}

static void PopAfterSwitch() {
    NEventManager::Instance()->Send(PopDialogEvents::PopCondition::Create(PopCondition::switch_room));
}

void NGameHomeLogic::OnGoToRoom(const GoToRoomForId& event) {
    const auto room = NTableManager::GetRoomByID(event.roomId);
    const auto houses = GetOwnedHousesData();
    if (!room || !houses) return;
    houses->setCurrentRoom(room);
    EnterHome(event.onLoadFinished, event.showWaiting, [onFinished = event.onFinished] {
        if (onFinished) onFinished();
        PopAfterSwitch();
    });
}

void NGameHomeLogic::OnBackToMainRoom() {
    const auto newest = NGameRuntime::UserData()->ownedHouses().MainNewRoomData();
    if (!newest) return;
    const bool isReady = newest->entry() && CheckRoomBundleIsReady(newest->entry());
    Send(GoToRoomForId{.roomId = isReady ? newest->id() : 1, .showWaiting = true});
}

void NGameHomeLogic::OnBackToCurRoom(const BackToCurRoom& event) {
    const auto answer = [onFinished = event.finishCallBack](bool isBack) {
        if (onFinished) onFinished(isBack);
    };
    const auto current = GetRoomData();
    if (!current) return answer(false);
    const bool isReady = current->entry() && CheckRoomBundleIsReady(current->entry());
    const auto room = NTableManager::GetRoomByID(isReady ? current->id() : 1);
    if (!room) return answer(false);
    GetOwnedHousesData()->setCurrentRoom(room);
    EnterHome(event.onLoadFinished, event.showWaiting, [answer, popSwitchRoom = event.popSwitchRoom] {
        answer(true);
        if (popSwitchRoom) PopAfterSwitch();
    });
}

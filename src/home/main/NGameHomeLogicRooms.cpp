// Moves the player between his rooms, and to his friends.
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NRoomView.h"
#include "network/NGameNetwork.h"
#include "resources/BundleEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NGameFriendInfo.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"

// Answers requests for another room or another home, and leads them to EnterHome. A change of room
// first sets the current room in the houses data and then calls EnterHome, so the choice has to be
// stored before the loading begins. _isInCasavela tells the player's own home from a friend's, and
// ShowHomeOf changes it together with _friendsOwnedHouseData. A friend's home first needs an
// answer from the network and a room whose bundle is ready. The ways back to the player's rooms
// fall back to room 1 when a bundle is not ready.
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
    Listen<EnterFriendRoom>([this](const auto& event) {
        if (event.friendInfo) EnterFriendHome(event.friendInfo->id, event.friendInfo->ShownAs());
    });
    Listen<GoBackToOwnHome>([this](const auto&) { ShowHomeOf(nullptr); });
    Listen<ClearCurrentRoomData>([this](const auto&) {
        NUserData& user = *NGameRuntime::UserData();
        if (const auto house = user.ownedHouses().currentHouse()) house->resetCurrentRoom();
        user.NotifyDataChange();
        EnterHome();
    });
}

// The next room is tried only once the view has loaded, and in a friend's home not at all.
// onCovered is called as soon as EnterHome returns, while onFinished is handed on to it.
void NGameHomeLogic::OnGameToHome(const GameToHome& event) {
    const auto openNext = [this](const Ref<NRoomView>& view) {
        if (const auto room = _isInCasavela ? view->RoomData() : nullptr) room->tryUnlockNextRoom();
    };
    EnterHome(openNext, event.showWaiting, event.onFinished);
    if (event.onCovered) event.onCovered();
}

// Sent from the finish callbacks, so that switch_room is reported at the end of a switch and not
// at its beginning.
static void PopAfterSwitch() {
    NEventManager::Instance()->Send(PopDialogEvents::PopCondition::Create(PopCondition::switch_room));
}

// An unknown id ends here before anything is set, and the callbacks of the event are not called.
void NGameHomeLogic::OnGoToRoom(const GoToRoomForId& event) {
    const auto room = NTableManager::GetRoomByID(event.roomId);
    const auto houses = GetOwnedHousesData();
    if (!room || !houses) return;
    houses->setCurrentRoom(room);
    // onFinished is copied into the lambda, because the event is only a reference and the loading
    // may outlast it. It runs before the pop condition is sent.
    EnterHome(event.onLoadFinished, event.showWaiting, [onFinished = event.onFinished] {
        if (onFinished) onFinished();
        PopAfterSwitch();
    });
}

void NGameHomeLogic::OnBackToMainRoom() {
    const auto newest = NGameRuntime::UserData()->ownedHouses().MainNewRoomData();
    if (!newest) return;
    const bool isReady = newest->entry() && CheckRoomBundleIsReady(newest->entry());
    // With 7 as the newest room, a ready bundle leads to 7 and a missing one to 1. Sending the
    // event lets OnGoToRoom do the switch, with its pop condition at the end.
    Send(GoToRoomForId{.roomId = isReady ? newest->id() : 1, .showWaiting = true});
}

// finishCallBack hears false at once when there is no current room or no table row for the target,
// and true when EnterHome has finished. Unlike in OnGoToRoom, switch_room is sent only if the
// event asks for it.
void NGameHomeLogic::OnBackToCurRoom(const BackToCurRoom& event) {
    const auto answer = [onFinished = event.finishCallBack](bool isBack) {
        if (onFinished) onFinished(isBack);
    };
    const auto current = GetRoomData();
    if (!current) return answer(false);
    const bool isReady = current->entry() && CheckRoomBundleIsReady(current->entry());
    const auto room = NTableManager::GetRoomByID(isReady ? current->id() : 1);
    if (!room) return answer(false);
    // Set again even if he stays in the same room, since the target may have become room 1.
    GetOwnedHousesData()->setCurrentRoom(room);
    EnterHome(event.onLoadFinished, event.showWaiting, [answer, popSwitchRoom = event.popSwitchRoom] {
        answer(true);
        if (popSwitchRoom) PopAfterSwitch();
    });
}

// A friend's rooms carry ids from the same table, so without the test for the own home a friend's
// room could pass for the player's.
bool NGameHomeLogic::IsInRoom(int roomId) const {
    const auto room = _isInCasavela ? GetRoomData() : nullptr;
    return room && room->id() == roomId;
}

// --- Friends --------------------------------------------------------------------------------------------------------

void NGameHomeLogic::EnterFriendHome(const std::string& friendId, const std::string& name) {
    NMainWaitingDialog::ShowWaiting();
    NGameNetwork::Instance()->GetUserBriefs(IdType::FACEBOOKID, {friendId}, {"_ownedHouses"},
                                            Bind(this, [=, this](bool ok, const auto& briefs) {
                                                NMainWaitingDialog::HideWaiting();
                                                if (!ok) Send(PromptShowTip::Create("TID_UI_NO_NETWORK_SYSTEM_DESC"));
                                                const auto brief = briefs.Find(friendId);
                                                // A brief without houses ends here without a tip.
                                                if (brief && brief->Data.Has("_ownedHouses"))
                                                    OnFriendsHouses(brief->Data["_ownedHouses"], name);
                                            }));
}

void NGameHomeLogic::OnFriendsHouses(const JsonNode& json, const std::string& name) {
    auto houses = std::make_unique<NOwnedHousesData>();
    houses->friendsName = name;
    houses->FromJson(json);
    houses->FixFestivalHousesForOldUser();
    // Asked for only after the data has been read and its festival houses fixed, because the
    // answer is drawn from them.
    const auto newest = houses->SocialNewestRoom();
    const auto room = newest ? newest->entry() : nullptr;
    if (!room) return;
    if (CheckRoomBundleIsReady(room)) {
        houses->setCurrentRoom(room);
        return ShowHomeOf(std::move(houses));
    }
    // The player stays where he is while the bundle is moved forward. The friend's houses go with
    // the unique_ptr, so another try fetches them anew.
    Send(PromptShowTip::Create("TID_UI_RESOURCE_NOT_FINISH"));
    Send(ResourceSetRoomBundlesToTop::Create(room->Id));
}

// None: the player's own.
void NGameHomeLogic::ShowHomeOf(std::unique_ptr<NOwnedHousesData> friendsHouses) {
    // This has to be read before the move below: afterwards the pointer is empty, and a friend's
    // home would count as his own.
    _isInCasavela = !friendsHouses;
    const auto left = std::exchange(_friendsOwnedHouseData, std::move(friendsHouses));  // until its room is gone
    EnterHome({}, true, [this] { Send<::CheckShowRoomName>(); });
}

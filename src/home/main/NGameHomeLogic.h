#pragma once

#include <functional>
#include <memory>

#include "core/bus/NLogicBase.h"
#include "core/time/RoutineOperations.h"
#include "home/main/NewRoomHint.h"
#include "home/rooms/NOwnedHousesData.h"

class NMainDialog;
class NRoomView;
struct BackToCurRoom;
struct GameToHome;
struct GoToRoomForId;
struct UserDataLoaded;

// Owns the home on the screen: whose it is, which room of it is shown, the main dialog over it, and what happens there.
// Each group of methods has a source file of its own, named behind it, with the listeners that belong to it.
class NGameHomeLogic : public NLogicBase {
    DESCRIBED(NGameHomeLogic, NLogicBase)

public:
    static constexpr const char* kMainDialog = "Main_Dialog";

    // --- The home on the screen (NGameHomeLogicEnter) -----------------------------------------------------------
    Found<NOwnedHousesData> GetOwnedHousesData() const;  // of him whose home it is
    Found<NRoomData> GetRoomData() const;                // none without a current room
    Ref<NRoomView> RoomView() const { return _roomView; }
    Ref<NMainDialog> GetMainDialog() const { return _mainDialog; }
    static bool CheckRoomBundleIsReady(TableRow<NTableRoom> room);

    using OnRoom = std::function<void(Ref<NRoomView>)>;
    // Loads the current room anew, with a new main dialog: at once, unless its pictures are still to be read.
    void EnterHome(OnRoom onLoaded = {}, bool showWaiting = false, std::function<void()> onFinished = {});

private:
    Ref<NMainDialog> _mainDialog;
    Ref<NRoomView> _roomView;
    bool _isInCasavela = true;  // the player's own home
    std::unique_ptr<NOwnedHousesData> _friendsOwnedHouseData;

    void registerEvents() override;

    // --- NGameHomeLogicEnter ------------------------------------------------------------------------------------
    bool _hasHomeEverLoaded = false, _isNewInstallUser = false;
    bool _isEnteringHomeFirstTime = false, _isWaitingForEnterHome = false;
    bool m_IsGameStart = false, m_HasEnterMain = false, m_HasFistEnterMainSent = false;
    int newestEntry = 0;  // an entry that waited for pictures is over when another has begun

    void ListenForEntering();
    void OnUserDataLoaded(const UserDataLoaded&);
    void RepairOldSave();
    void FallBackToFirstRoom();  // when the current one can't be entered
    void GoToFirstRoom();
    bool IsOtherRoomTemplate() const;
    void EndLevel();
    void BeginEntry();
    void Preload(std::function<void()> callback, bool showWaiting);
    void LoadEnterRoom();
    Routine EnterHomeForFirstTimeCo();
    Routine LoadEnterRoomCo();
    void TellEntered();
    void CheckFirstEnterMain();  // which is told once, when the loading screen is gone, too

    // --- Other rooms, other homes (NGameHomeLogicRooms) ---------------------------------------------------------
    void ListenForRooms();
    void OnGameToHome(const GameToHome& event);
    void OnGoToRoom(const GoToRoomForId& event);
    void OnBackToMainRoom();
    void OnBackToCurRoom(const BackToCurRoom& event);

    // --- Rooms that the player hasn't seen (NGameHomeLogicNewRoom) ------------------------------------------------
    NewRoomHint _newRoomHint;

    void ListenForNewRooms();

    // --- What is told and paid about rooms (NGameHomeLogicNews) ---------------------------------------------------
    void ListenForNews();
    void CheckClearFestivalNewRoomHint();
    void CheckRoomCompleteReward();

    // --- Buying places (NGameHomeLogicBuy) --------------------------------------------------------------------------
    void ListenForPurchases();
};

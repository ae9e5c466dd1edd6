#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "core/bus/NLogicBase.h"
#include "home/rooms/list/NRoomBaseBundle.h"
#include "tables/NTableManager.h"

struct DownloadRoom;
struct NUpdateInfo;

// Knows which rooms can be entered, has those downloaded that the player asks for, and lets go of those that he leaves.
// Once for each room it tells him which level opens the next one.
class NRoomChapterLogic : public NLogicBase {
    DESCRIBED(NRoomChapterLogic, NLogicBase)

public:
    // A room that this version of the game has never downloaded whole needs the newest bundles there are.
    static bool CheckRoomNeedLatestResource(int roomId);
    static void SaveRoomNeedNewResource(int roomId);  // it was just downloaded

    // `descCode` is told the level and the title of the room that it opens.
    static void ShowLockLevelTip(int leveNextRoom, const std::string& title, const std::string& descCode,
                                 std::function<void()> doneAction);
    void TryToShowUnlockTip();

private:
    static constexpr const char *Key_Room_Min_Native_Ver = "Room_Min_Native_Ver_{0}",
                                *Key_Room_Unlock_Reinder = "Room_{0}_Unlock_Reinder";

    std::set<int> _clickedRooms;  // wanted by the player, and not begun yet
    int _lastRoomId = -1;         // whose bundles are open
    std::map<int, NRoomBaseBundle> m_roomBundles;
    bool m_IsRoomFinishAnimStart = false, isStoryComing = false;

    void registerEvents() override;
    void InitRoomBundleData();
    void OnResourceUpdateChange(const NUpdateInfo& task);
    void OnDownloadRoom(const DownloadRoom& event);
    NResourceStatus StatusOf(const NRoomBaseBundle& room) const;
    void ClearRoomCache(int roomId);
    TableRow<NTableRoom> RoomToPointAt() const;
};

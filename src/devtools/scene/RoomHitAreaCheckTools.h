#pragma once

#include <functional>
#include <memory>

#include "core/records/OrderedMap.h"
#include "devtools/scene/BoundDebuger.h"
#include "engine/panels/Panel.h"
#include "engine/scene/Routine.h"
#include "home/rooms/NOwnedHousesData.h"

class NMainDialog;

// Finds what can be touched in a room and lies under a button of the main screen. It borrows the home for that: all
// buttons that there are, and one room after the other with its furniture. When the panel is closed the player's own
// home comes back.
class RoomHitAreaCheckTools : public Panel {
    DESCRIBED(RoomHitAreaCheckTools, Panel)

public:
    static void Toggle();

    using Callback = std::function<void(bool hasErrors, const std::string& report)>;
    void CheckTargetRoom(Callback callback = {});
    void CheckAll(Callback callback = {});
    // The overlaps that are not in `seen` yet: the room's part, then the button.
    static BoundDebuger::Bounds CheckArea(const BoundDebuger::Bounds& rooms, const BoundDebuger::Bounds& buttons,
                                          OrderedSet<std::string>& seen);

private:
    std::string targetRoomID = "1";
    int targetGroupID = 1;
    float scale = 2;
    std::string errorRoomIDs, report;
    bool isRunningCheck = false, hasBorrowedHome = false;
    NOwnedHousesData houses;  // with the room that is looked at
    Ref<SceneObject> roomDialog;
    Ref<BoundDebuger> buttonDebuger, roomBoundDebugger;
    BoundDebuger::Bounds _errorBounds;

    void OnPanel() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

    bool CanBegin();
    Routine CheckAllRoom(std::string roomId, Callback callback);
    Routine LoadRoom(int roomId, int groupId);
    void LoadRoomFurnitures(int roomId, int groupId);
    void Measure(NMainDialog& main);
    static Ref<BoundDebuger> Measurer(SceneObject& object);
};

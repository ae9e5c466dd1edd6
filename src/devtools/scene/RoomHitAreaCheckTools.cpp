/*
 * Loads rooms into the main screen one by one and reports which of their touchable parts overlap a
 * button there. A check first makes a list of passes, each a room with a style. For each pass
 * LoadRoom furnishes the room in this tool's own house data and shows it, Measure brings up the
 * buttons and sets both measurers, and CheckArea compares their boxes. This takes several frames,
 * so isRunningCheck keeps a second check from starting, and the screen and the room are tested
 * again after waiting.
 */
#include "devtools/scene/RoomHitAreaCheckTools.h"

#include "devtools/scene/NDebugDraw.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/panels/Controls.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainDialogButtonLogic.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomView.h"
#include "resources/NResourceLogic.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(RoomHitAreaCheckTools) {}

static constexpr const char* reportFile = "./RoomAreaCheck.txt";
// Style 0 only unlocks the furniture groups, 1 to 4 also choose furniture, so a full check makes 5
// passes for each room.
static constexpr int styles = 4;
static constexpr Color yellow{1, 235 / 255.0f, 4 / 255.0f, 1}, red{1, 0.1f, 0.1f, 1};

static Ref<NMainDialog> MainScreen() {
    return NUIManager::Instance()->FindDialogByName("Main_Dialog").As<NMainDialog>();
}

void RoomHitAreaCheckTools::Toggle() {
    static constexpr const char* name = "RoomHitAreaCheckTools";
    if (const auto open = SceneObject::FindRoot(name)) return open->Destroy();
    SceneObject::Create(name).AddComponent<RoomHitAreaCheckTools>();
}

void RoomHitAreaCheckTools::OnDisabled() {
    const bool isAtHome = static_cast<bool>(MainScreen());  // else it is made anew when the level ends
    // The flag is cleared in either case, but the event goes out only when a check has borrowed
    // the home and the main screen exists.
    if (std::exchange(hasBorrowedHome, false) && isAtHome) NEventManager::Instance()->Send(GameToHome());
}

void RoomHitAreaCheckTools::OnPanel() {
    const panels::Window window("Room hit areas");
    panels::Explain({{"特定房间id", "the room to check"},
                     {"特定家具套数", "the style of its furniture, 0 to 4"},
                     {"全面检查时出错房间号", "rooms with errors in the full check"}});
    panels::Field("特定房间id", targetRoomID, 80, 150);
    panels::Number("特定家具套数", targetGroupID, 80, 150);
    panels::Number("scale", scale, 80, 150);
    {
        const panels::Disabled disabled(isRunningCheck);
        if (panels::Button("Check room")) CheckTargetRoom();
        ImGui::SameLine();
        if (panels::Button("Check all")) CheckAll();
        ImGui::SameLine();
        if (panels::Button("Open report")) Device::OpenFile(".");
    }
    panels::Label("全面检查时出错房间号: " + errorRoomIDs);
    if (report.empty()) return;
    const panels::List list("report", 300, 640);
    panels::Label(report);
}

// What lies under a button is red, with the button.
void RoomHitAreaCheckTools::OnLateUpdate() {
    for (const auto& bound : _errorBounds) NDebugDraw::DrawRectangle(bound.Area(), red);
}

// --- A check --------------------------------------------------------------------------------------------------------

// Below a dialog the buttons have slid away, and nothing would lie under them.
bool RoomHitAreaCheckTools::CanBegin() {
    if (!NUIManager::Instance()->GetTop().As<NMainDialog>()) {
        LogError("Please go to the main screen first!");
        return false;
    }
    if (isRunningCheck) LogError("Is Chcking!");
    return !isRunningCheck;
}

void RoomHitAreaCheckTools::CheckTargetRoom(Callback callback) {
    if (targetRoomID.empty()) return LogError("请指定房间！");
    if (targetGroupID < 0 || targetGroupID > styles) return LogError("请指定合法的家具套！");
    if (CanBegin()) StartRoutine(CheckAllRoom(targetRoomID, std::move(callback)));
}

void RoomHitAreaCheckTools::CheckAll(Callback callback) {
    if (CanBegin()) StartRoutine(CheckAllRoom("", std::move(callback)));
}

Routine RoomHitAreaCheckTools::CheckAllRoom(std::string roomId, Callback callback) {
    isRunningCheck = hasBorrowedHome = true;
    // Shared by all passes, so a pair of paths that shows up again with another style is logged
    // and reported once.
    OrderedSet<std::string> seen;
    _errorBounds.clear();
    report.clear();
    struct Pass {
        int room, style;
    };
    std::vector<Pass> passes;
    // A given id makes one pass with the chosen style. Text that is no number makes none, and the
    // check ends with an empty report.
    if (int id = 0; ParseNumber(roomId, id)) passes.push_back({id, targetGroupID});
    if (roomId.empty()) {
        errorRoomIDs.clear();
        for (const auto& room : NTableManager::GetRoom().entries())
            for (int style = 0; style <= styles; ++style) passes.push_back({room.Id, style});
    }
    co_await NResourceLogic::DiffCo(1, [](float) {});  // a new player's game knows of no other rooms yet
    for (const auto& [room, style] : passes) {
        co_await LoadRoom(room, style);
        const auto main = MainScreen();
        // LoadRoom leaves roomDialog empty when the room could not be shown, and Measure needs
        // both.
        if (!main || !roomDialog) continue;
        Measure(*main);
        _errorBounds = CheckArea(roomBoundDebugger->LoadAllGrphicsBounds(), buttonDebuger->LoadAllButtonBounds(), seen);
        if (roomId.empty() && !_errorBounds.empty()) errorRoomIDs += NumberText(room) + ";";
    }
    for (const std::string& line : seen) report += line + "\n";
    // Only the full check writes the file; a check of one room leaves the last full report in
    // place.
    if (roomId.empty() && !files::Write(reportFile, report)) LogError("{0} cannot be written", reportFile);
    isRunningCheck = false;
    if (callback) callback(!_errorBounds.empty(), report);
}

BoundDebuger::Bounds RoomHitAreaCheckTools::CheckArea(const BoundDebuger::Bounds& rooms,
                                                      const BoundDebuger::Bounds& buttons,
                                                      OrderedSet<std::string>& seen) {
    static constexpr float largest = 200;  // what is larger can be touched beside the button
    BoundDebuger::Bounds found;
    for (const auto& button : buttons)
        for (const auto& part : rooms) {
            // The extents already contain the scale: with scale 2 a part 100 wide counts as 200
            // and is still compared, one 101 wide counts as 202 and is skipped.
            if (2 * part.extents.x > largest || 2 * part.extents.y > largest || !part.Meets(button)) continue;
            const std::string line = part.Path + " ------- " + button.Path;
            if (!seen.Add(line)) continue;
            LogError("{0}", line);
            found.push_back(part);
            found.push_back(button);
        }
    return found;
}

// --- The home -------------------------------------------------------------------------------------------------------

// It takes the place of the room on the main screen.
Routine RoomHitAreaCheckTools::LoadRoom(int roomId, int groupId) {
    const auto main = MainScreen();
    if (!main) {
        LogError("Please Load All Buttons first!");
        co_return;
    }
    if (const auto shown = main->GetRoomView()) shown->sceneObject().DestroyNow();
    // Emptied first, so that an early return below cannot leave the last room's object to be
    // measured again.
    roomDialog = {};
    houses.forceUnlockRoom(roomId, false, false);
    const auto room = houses.getUnlockedRoom(NTableManager::GetRoomByID(roomId));
    if (!room) co_return;
    LoadRoomFurnitures(roomId, groupId);
    const auto view = std::make_shared<RoutineRetWrapper<Ref<NRoomView>>>();
    co_await NRoomView::LoadRoomViewCo(*room, view);  // its bundle may still be closed
    // The main screen may have gone while the view was loading.
    if (!view->ret || !main) co_return;
    main->SetRoom(*view->ret);
    roomDialog = &view->ret->sceneObject();
    co_await NextFrame();  // buttons without anything to offer hide themselves
}

void RoomHitAreaCheckTools::LoadRoomFurnitures(int roomId, int groupId) {
    // The room must already be unlocked in houses, which LoadRoom sees to.
    const auto room = houses.getUnlockedRoom(NTableManager::GetRoomByID(roomId));
    room->iterateFurnitureGroups([&](NFurnitureGroupData& group) {
        group.unlock(false);
        // Styles count from 1 and the choices of a group from 0, so style 1 takes the choice at
        // index 0. Style 0 ends here, with the group just unlocked.
        if (groupId < 1) return;
        group.decorate("");
        // Some can only be chosen by those who have them.
        const int furniture = group.entry()->GetSelectShowByIndex(groupId - 1);
        houses.obtainFurniture(NTableManager::GetFurnitureByID(furniture), false, "");
        group.decorateWith(groupId, false, "");
    });
}

Ref<BoundDebuger> RoomHitAreaCheckTools::Measurer(SceneObject& object) {
    // The main screen can stay from pass to pass, so its measurer is used again instead of adding
    // another each time.
    const auto there = object.GetComponent<BoundDebuger>();
    const Ref<BoundDebuger> measurer = there ? there : Ref<BoundDebuger>(&object.AddComponent<BoundDebuger>());
    measurer->root = &object;
    return measurer;
}

void RoomHitAreaCheckTools::Measure(NMainDialog& main) {
    if (const auto buttons = NGameRuntime::GetLogic<NMainDialogButtonLogic>()) buttons->ShowAllButtons();
    // The icons must be visible by the time of the load, because it counts only graphics that are
    // active.
    for (const auto& place : main.GetRoomView()->GetFurnitureList()) place->SetIconVisible(true, true, false);
    buttonDebuger = Measurer(main.sceneObject());
    // Keeps the room's own buttons from being compared with its parts. It is set anew in each
    // pass, because each brings another room object.
    buttonDebuger->excluded = {roomDialog, main.DecorationParent()};
    roomBoundDebugger = Measurer(*roomDialog);
    roomBoundDebugger->boundColor = yellow;
    buttonDebuger->scale = roomBoundDebugger->scale = scale;
}

/*
 * Opens one of two dialogs that share a class, when all rooms are finished or when there is new
 * content to go to. Each opener pushes its own template and then sets onOk, which OnClickOk runs
 * after closing. The one for new content opens only if everything it leads to has been loaded. It
 * and its button both read the same stored room id through PreLatestRoom.
 */
#include "home/rooms/finish/NMainAllCompleteDialog.h"

#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NMainAllCompleteDialog) { HANDLER(OnClickOk); }

// The newest room that there was before the last update.
static constexpr const char* KEY_PRE_LATEST_ROOM = "PRE_LATEST_ROOM";
static TableRow<NTableRoom> PreLatestRoom() {
    // Room 1 is taken as long as nothing has been stored.
    return NTableManager::GetRoomByID(Settings::GetInt(KEY_PRE_LATEST_ROOM, 1));
}

SAMPLE(Main_All_Complete_Dialog) { NMainAllCompleteDialog::ShowForRoomAllFinish(); }
SAMPLE(Main_New_Content_Dialog) {
    Settings::Set(KEY_PRE_LATEST_ROOM, 5);  // which is locked, so that its button leads nowhere
    NMainAllCompleteDialog::ShowForRoomAllFinishAndGo();
}

Ref<NMainAllCompleteDialog> NMainAllCompleteDialog::Open(const char* name, const char* caller) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainAllCompleteDialog>(name);
    // The caller's name serves only this message. The empty result is passed on, so the openers
    // check it before they set the button.
    if (!dialog) LogError("<AllComplete> NMainAllCompleteDialog.{0}: Failed to open dialog!", caller);
    return dialog;
}

Ref<NMainAllCompleteDialog> NMainAllCompleteDialog::ShowForRoomAllFinish() {
    const auto dialog = Open("Main_All_Complete_Dialog", "ShowForRoomAllFinish");
    if (dialog) dialog->InitForRoomAllFinish();
    return dialog;
}

void NMainAllCompleteDialog::InitForRoomAllFinish() {
    onOk = [] {
        NEventManager::Instance()->Send(CheckShowNotificationDialog::Create(RequestNotificationType::AllRoomComplete));
    };
}

static bool IsRoomReady(TableRow<NTableRoom> room) { return room && ShownHome::IsRoomReady(room->Id); }
static bool IsBundleReady(const std::string& name) {
    return HasArrived(NResourceManagerEx::CheckAssetLatestStatus(name));
}

bool NMainAllCompleteDialog::IsReadyAfter(TableRow<NTableRoom> before) {
    // The house is needed for the name of its bundle, so a room without one counts as not ready.
    const auto house = before ? NGameTableTools::FindHouseForRoom(before->Id) : nullptr;
    // Four things must be there: the latest room, the room to go to, the bundle of its house and
    // that of the characters. If one is still on its way, the dialog does not open.
    return house && IsRoomReady(NGameTableTools::GetLatestRoom()) && IsRoomReady(before) &&
           IsBundleReady(NResourceManager::HouseBundle(house->Id)) && IsBundleReady(NGameConfig::CHARACTER_BUNDLE_NAME);
}

Ref<NMainAllCompleteDialog> NMainAllCompleteDialog::ShowForRoomAllFinishAndGo() {
    // An empty result can mean not ready or failed to open; only the second is logged.
    if (!IsReadyAfter(PreLatestRoom())) return {};
    const auto dialog = Open("Main_New_Content_Dialog", "ShowForRoomAllFinishAndGo");
    if (dialog) dialog->InitForRoomAllFinishAndGo();
    return dialog;
}

void NMainAllCompleteDialog::InitForRoomAllFinishAndGo() {
    onOk = [] {
        // Read again at the click, so the room is the one stored then. If it is locked, the button
        // does no more than close the dialog.
        const auto room = PreLatestRoom();
        if (!room || !NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(room)) return;
        // The lambda captures nothing and uses the event manager, so it does not depend on the
        // dialog, which is closed by then.
        const auto bus = NEventManager::Instance();
        bus->Send(GoToRoomForId{.roomId = room->Id, .showFade = true});
        bus->Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(room->Id));
    };
}

void NMainAllCompleteDialog::OnClickOk() {
    // The order counts: the dialog closes first, then the button's own action runs, and the
    // callback comes last, after the move to the room has been sent. Either of the two may be
    // empty.
    OnClose();
    if (onOk) onOk();
    if (closeCallback) closeCallback();
}

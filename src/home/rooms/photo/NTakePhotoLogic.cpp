/*
 * Turns events from the bus into the photo dialog, tips and permission requests. A request leaves
 * its callback in the one shared member and then asks the platform, whose reply comes back later
 * as a separate granted or refused event. Both replies end in Answer, which empties the member and
 * passes the result on.
 */
#include "home/rooms/photo/NTakePhotoLogic.h"

#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "home/main/MainEvents.h"
#include "home/rooms/photo/NMainRoomPhotoDialog.h"
#include "sdk/GalleryEvents.h"
#include "sdk/NPlatformUtils.h"
#include "ui/PromptEvents.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NTakePhotoLogic) {}

// Leftover files are removed before the listeners exist, so this can't touch the file of a dialog
// opened through them.
void NTakePhotoLogic::registerEvents() {
    NMainRoomPhotoDialog::RemoveLeftFiles();
    Listen<NGTP_ShowFtueWhenFirstEnterPhotoMode>([](const auto&) { showFtueWhenFirstEnterPhotoMode(); });
    Listen<NGTP_ShowMainRoomPhotoDialog>(
        [this](const auto& event) { showMainRoomPhotoDialog(event.isDecorate, event.callback); });
    Listen<SaveImageToGalleryDone>([this](const auto& event) {
        Send(PromptShowTip::Create(event.successful ? "TID_CODE_SUCCESSFUL_SAVED" : "TID_CODE_FAILED_TO_SAVE"));
    });
    Listen<NGTP_CloseRoomPhotoDialog>([this](const auto&) { Send<NGTP_ExitPhotoMode>(); });
    Listen<NGTP_ClearFtueShowFlag>([](const auto&) { Settings::Delete(KEY_FTUE_SHOWN); });
    Listen<NGTP_RequestGalleryPermission>([this](const auto& event) {
        // Stored before the platform is asked, so that a reply during that call already finds it.
        m_RequestGalleryPermissionCallBack = event.callBack;
        NPlatformUtils::RequestGalleryPermission();
    });
    Listen<FailedToGrantPermissionToGallery>([this](const auto&) { OnRefused(); });
    Listen<SucceedInGrantingPermissionToGallery>([this](const auto&) {
        // A grant that nobody waits for is dropped, as calling an empty std::function throws.
        if (!m_RequestGalleryPermissionCallBack) return;
        LogInfo("TakePhoto SucceedInGrantingPermissionToGallery callBack true");
        Answer(true);
    });
}

void NTakePhotoLogic::showFtueWhenFirstEnterPhotoMode() {
    // Only the presence of the key counts, not its value; NGTP_ClearFtueShowFlag deletes it, and
    // the message shows once more.
    if (Settings::Has(KEY_FTUE_SHOWN)) return;
    Settings::Set(KEY_FTUE_SHOWN, 1);
    NCommonMessageDialog::Tell("TID_UI_TIPS", "TID_UI_PHOTO_MODE_SHOW_UI_DESC", "TID_UI_OK");
}

// Whoever waits for its end goes on without a dialog, too.
void NTakePhotoLogic::showMainRoomPhotoDialog(bool isDecorate, std::function<void()> callback) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainRoomPhotoDialog>("Main_Room_Photo_Dialog");
    if (dialog)
        dialog->init(isDecorate, std::move(callback));
    else if (callback)
        callback();
}

// He is told how to allow it once; later there is a dialog for that.
void NTakePhotoLogic::OnRefused() {
    LogInfo("TakePhoto FailedToGrantPermissionToGallery");
    if (!m_RequestGalleryPermissionCallBack) return;
    // A missing key reads as -1, which means first; after the 0 written below it no longer does.
    // The caller gets false in both cases.
    const bool isFirst = Settings::GetInt(KEY_FIRST_REQUEST_GALLERY_PERMISSION, -1) == -1;
    LogInfo("TakePhoto FailedToGrantPermissionToGallery {0}", isFirst ? "showTips" : "callBack false");
    if (isFirst) {
        Send(PromptShowTip::Create("TID_CODE_NEED_PHOTO_ALBUM_ACCESS"));
        Settings::Set(KEY_FIRST_REQUEST_GALLERY_PERMISSION, 0);
    }
    Answer(false);
}

// Needs a waiting callback. The member is emptied before the call, so a callback that asks again
// at once keeps its new request.
void NTakePhotoLogic::Answer(bool isGranted) { std::exchange(m_RequestGalleryPermissionCallBack, {})(isGranted); }

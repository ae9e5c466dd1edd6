#pragma once

#include <functional>

#include "core/bus/NLogicBase.h"

class NMainRoomPhotoDialog;

// Photos of rooms: opens the dialog that takes one, asks for the right to keep it in the device's gallery, and tells
// how that went.
class NTakePhotoLogic : public NLogicBase {
    DESCRIBED(NTakePhotoLogic, NLogicBase)

private:
    static constexpr const char *KEY_FTUE_SHOWN = "nltp.ftue.shown",
                                *KEY_FIRST_REQUEST_GALLERY_PERMISSION = "first_request_gallery_permission";

    std::function<void(bool isGranted)> m_RequestGalleryPermissionCallBack;  // the last one who asked

    void registerEvents() override;
    static void showFtueWhenFirstEnterPhotoMode();
    void showMainRoomPhotoDialog(bool isDecorate, std::function<void()> callback);
    void OnRefused();
    void Answer(bool isGranted);
};

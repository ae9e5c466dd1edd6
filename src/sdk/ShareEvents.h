#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"

class Sprite;

// Takes a picture of the room on the screen, without what lies over it, and writes it into the game's folder.
struct ShareCaptureImage : NGameEventBase<ShareCaptureImage> {
    std::string fileName;
    std::function<void(const std::string& path)> onSaveDone;  // "": there is no picture
    bool needAdjustRoomUis = false;                           // the marks of the room are still to be hidden
    int width = 0, height = 0;                                // in pixels
};
struct SharePhoto : NGameEventBase<SharePhoto> {  // offers that picture to the player's friends
    std::string id;                               // of the row in "share"
};
struct ShareAlbumPhoto : NGameEventBase<ShareAlbumPhoto> {
    std::string photoId;
    Ref<Sprite> picture;
};
struct ShareDialogClose : NGameEventBase<ShareDialogClose> {  // he has decided, or wasn't asked after all
    std::string shareId;
};

// --- How the phone's own ways to share have ended --------------------------------------------------------------------

struct MivoSDK_NativeShareDone : NGameEventBase<MivoSDK_NativeShareDone> {
    std::string cbStr;  // "0" and a message from the third letter on, or another number
};
struct SucceedInSharingFbm : NGameEventBase<SucceedInSharingFbm> {};
struct CancelShareFbm : NGameEventBase<CancelShareFbm> {};
struct FailedToShareFbm : NGameEventBase<FailedToShareFbm> {
    std::string errorMessage;
};

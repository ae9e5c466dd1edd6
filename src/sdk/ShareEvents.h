#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"

class NEraseRuntimeData;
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

// --- Showing friends what was won -----------------------------------------------------------------------------------

struct ShareTryM3Win : NGameEventBase<ShareTryM3Win> {  // after each won level; a rule may fit it
    std::shared_ptr<NEraseRuntimeData> runtimeData;
    int failedTimes = 0;
};
struct ShareM3AllClear : NGameEventBase<ShareM3AllClear> {};                            // the last level was won
struct ShareM3WinConstant : NGameEventBase<ShareM3WinConstant> {};                      // the player wants to
struct ShareShowM3WinConstantButton : NGameEventBase<ShareShowM3WinConstantButton> {};  // he may
struct ShareNormal : NGameEventBase<ShareNormal> {                                      // as the row of that id tells
    std::string id;
    std::vector<std::string> descLines;
};
struct ShareRankReward : NGameEventBase<ShareRankReward> {  // a place among the best
    std::string shareId, desc;
    std::function<void()> callback;  // the player has decided
};

// --- What has become of it -------------------------------------------------------------------------------------------

struct ClickShareDialogButton : NGameEventBase<ClickShareDialogButton> {  // the player wants to
    std::string id;                                                       // of the row in "share"
};
struct ShareDialogClose : NGameEventBase<ShareDialogClose> {  // he has decided, or wasn't asked after all
    std::string shareId;
};
struct ShareCompleted : NGameEventBase<ShareCompleted> {  // his friends have it, or the phone's own way has failed
    std::string id;
    bool success = false;
    std::string msg;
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

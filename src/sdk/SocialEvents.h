#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/bus/NGameEvent.h"

class NEraseRuntimeData;
class NSocialApple;
class NSocialFB;

namespace SocialProps {

// The profile of the player at a social network.
template <class Platform>
struct UserInfo : NGameEventBase<UserInfo<Platform>> {
    std::string _id;
    std::string _name;
    std::string _picture;  // address
};

}  // namespace SocialProps

// --- Showing friends what was won ---------------------------------------------------------------------------------------

struct ShareTryM3Win : NGameEventBase<ShareTryM3Win> {  // after each won level; a rule may fit it
    std::shared_ptr<NEraseRuntimeData> runtimeData;
    int failedTimes = 0;
};
struct ShareM3AllClear : NGameEventBase<ShareM3AllClear> {};                            // the last level was won
struct ShareM3WinConstant : NGameEventBase<ShareM3WinConstant> {};                      // the player wants to
struct ShareShowM3WinConstantButton : NGameEventBase<ShareShowM3WinConstantButton> {};  // he may
struct ClickShareDialogButton : NGameEventBase<ClickShareDialogButton> {
    std::string id;
};

// A good moment to ask what the player thinks of the game. Calls back once, `onFail` where he is not asked.
struct TryRateIt : NGameEventBase<TryRateIt> {
    std::function<void()> onSuccess, onFail;
};

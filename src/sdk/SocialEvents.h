#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "sdk/NSocialPlatformType.h"

class NGameFriendInfo;
class NSocialApple;
class NSocialFB;

// What the game asks of NSocialLogic.

// Restores what the player has logged in to before. The answer comes a little later: None when there is nothing.
struct SocialRetriveLogin : NGameEventBase<SocialRetriveLogin> {
    std::function<void(NSocialPlatformType)> callback;
};
struct SocialManualLogin : NGameEventBase<SocialManualLogin> {  // the player wants to log in
    NESTED_ENUM(FromWhere, setting, main, guide, daily_task)
    NSocialPlatformType platform{};
    FromWhere fromWhere{};
};
// He has done so, and the servers have to agree to it. What they say is told by SocialConfirmLogIn or SocialLogout.
struct SocialLoggedIn : NGameEventBase<SocialLoggedIn> {
    NSocialPlatformType platform{};
    std::string platformToken, slot, fbId;
};
struct SocialConfirmLogIn : NGameEventBase<SocialConfirmLogIn> {
    NSocialPlatformType platform{};
    bool confirmUse = false;
    std::string slot;
};
struct SocialLogout : NGameEventBase<SocialLogout> {
    NSocialPlatformType platform{};
};
struct SocialLogoutOthers : NGameEventBase<SocialLogoutOthers> {  // all but this one
    NSocialPlatformType platform{};
};

// Properties: a new listener gets the current value at once.
namespace SocialProps {

// The profile of the player at a social network.
template <class Platform>
struct UserInfo : NGameEventBase<UserInfo<Platform>> {
    std::string _id;
    std::string _name;
    std::string _picture;  // address
};
template <class Platform>
struct IsLoggedIn : NGameEventBase<IsLoggedIn<Platform>> {
    bool isLoggedIn = false;
};
struct HasSocialConnectRewarded : NGameEventBase<HasSocialConnectRewarded> {
    bool hasReward = false;  // still to be collected
};

}  // namespace SocialProps

// --- Friends, by the ids of their accounts --------------------------------------------------------------------------

struct ShowFriendsDialog : NGameEventBase<ShowFriendsDialog> {};
struct ShareToFbMessenger : NGameEventBase<ShareToFbMessenger> {};  // invites others to play
struct CanSendHeartToFriend : NGameEventBase<CanSendHeartToFriend> {
    std::string fbUserId;
    std::function<void(bool)> callback;  // during the send; each gets one a day
};
struct SendHeartToFriend : NGameEventBase<SendHeartToFriend> {
    std::vector<std::shared_ptr<NGameFriendInfo>> friends;
};
struct HeartsNotSent : NGameEventBase<HeartsNotSent> {};  // without a connection: they can be sent again

// A good moment to ask what the player thinks of the game. Calls back once, `onFail` where he is not asked.
struct TryRateIt : NGameEventBase<TryRateIt> {
    std::function<void()> onSuccess, onFail;
};
struct RateIt : NGameEventBase<RateIt> {};          // he will
struct DontRateIt : NGameEventBase<DontRateIt> {};  // he would rather not
struct PopUpRateBDialog : NGameEventBase<PopUpRateBDialog> {
    std::function<void()> onClose;
};
struct PopUpRateCDialog : NGameEventBase<PopUpRateCDialog> {
    std::function<void()> onClose;
};
struct DumpRateInfo : NGameEventBase<DumpRateInfo> {  // for developers
    std::string cmd;
};

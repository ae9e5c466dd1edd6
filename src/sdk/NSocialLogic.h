#pragma once

#include <array>

#include "core/bus/NLogicBase.h"
#include "sdk/NGameFriendInfo.h"
#include "sdk/NSocialManager.h"
#include "sdk/SocialEvents.h"
#include "userdata/rewards/NGameFriendsSendHeartData.h"

class NGameDialogBase;
struct TryPopDialog;

// The player's accounts at social networks: restores them for the log-in, and leads the player through a new one. A new
// one counts only once the game's servers have agreed to it. His friends there become neighbours here, with homes to
// visit and hearts to send.
class NSocialLogic : public NLogicBase {
    DESCRIBED(NSocialLogic, NLogicBase)

public:
    bool IsBindingSocial() const { return loginning != NSocialPlatformType::None; }
    bool IsOldUser(NSocialPlatformType platform) const { return !Info(platform).id.empty(); }

private:
    using Platform = NSocialPlatformType;
    using Done = std::function<void(bool ok)>;

    std::array<NSocial::UserInfo, 3> socialInfos;           // by platform; also kept as settings
    std::array<NSocial::UserInfo, 3> socialInfosToConfirm;  // of log-ins to which the servers have not agreed yet
    Platform loginning = Platform::None;                    // the player logs in there now
    SocialManualLogin::FromWhere fromWhere{};               // of the last time that he did

    void registerEvents() override;
    const NSocial::UserInfo& Info(Platform platform) const { return socialInfos.at(static_cast<int>(platform)); }
    void SetInfo(Platform platform, const NSocial::UserInfo& info);
    void ApplyUserInfo(Platform platform);
    void NotifyLogin(Platform platform);
    // From the player's log-in until he uses that account for this game, or is logged out; outlives the run.
    static bool IsUnsettled(Platform platform);
    static void SetUnsettled(Platform platform, bool is);

    void StartLogin(Platform platform, bool manually, Done callback);
    void FetchUserInfo(Platform platform, bool manually, Done callback);
    void TryRetriveAnySocial(std::function<void(Platform)> callback);
    void OnManualLogin(const SocialManualLogin& event);
    void OnConfirmLogIn(const SocialConfirmLogIn& event);
    void OnLogout(const SocialLogout& event);
    void OnLogoutOthers(const SocialLogoutOthers& event);
    void OnTryPopDialog(const TryPopDialog& event);
    Ref<NGameDialogBase> OfferReward(Platform platform) const;  // none: he has it, or sees it

    // --- Friends (NSocialLogicFriends) --------------------------------------------------------------------------
    static constexpr int MAX_TIMES_TO_SEND_HEART_PER_DAY = 1;
    // Their way here, each step of which analytics hear of by this name: first who they are, then how they live.
    NESTED_ENUM(SocialGameState, INIT, START, FB_FRIENDS_LOADING, FB_FRIENDS_FAILED, FB_FRIENDS_SUCCESSED,
                GAME_FREINDS_LOADING, GAME_FREINDS_FAILED, GAME_FREINDS_SUCCESSED, DONE)

    SocialGameState socialState{};
    int stepIn = -1;                       // seconds until the next one; below 0: it waits for an answer, or has ended
    int friendsAsked = 0;                  // answers to older questions come too late
    NGameFriendsList m_serializedFriends;  // as they were last known; kept on the device
    NGameFriendsList m_activeFriends;      // those whose homes are still to come
    NGameFriendsSendHeartData m_sendHeartData;
    std::vector<std::string> heartsOnTheWay;  // to these friends

    void OnStart() override;
    void ListenForFriends();
    void SetSocialState(SocialGameState state, int timeOut, const std::string& message = {});
    void TimeOutTick();
    void FetchFriendsFromFB();
    void FetchFriendsFromGame();
    void AskForHomes(size_t from);
    void TakeFriends();
    void ForgetFriends();  // those of another account
    void SendHearts(const NGameFriendsList& friends);
    void ShowFBFriendsDialog();
};

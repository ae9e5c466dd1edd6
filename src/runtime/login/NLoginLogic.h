#pragma once

#include "core/bus/NLogicBase.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "sdk/SocialEvents.h"

// Logs the player in at the game's servers, once the loading screen is over and whenever he connects again. The game
// never waits for it: without servers it goes on with the save on this device.
class NLoginLogic : public NLogicBase {
    DESCRIBED(NLoginLogic, NLogicBase)

public:
    void StartLogin(NSocialPlatformType platform);

private:
    LoginState _loginState = LoginState::NOT_LOGIN;
    NSocialPlatformType _platform{};  // with whose account he logs in
    // He has chosen to go on with the game of another account, whose save is already in his record. The answer to the
    // next log-in brings the newest copy of it.
    bool _switchAccountWhenAlreadyBind = false;
    std::vector<std::function<void()>> postponed;  // what to do with answers that came in the middle of a level

    void registerEvents() override;
    void SetState(LoginState state, const char* shown);
    bool IsInLevel();
    void TrySocialLogin();
    void LogInWithout(NSocialPlatformType platform);  // whose token the servers refuse

    void OnAnswer(const ServerUserDataGot& event);
    bool OnServerDataGot(const ServerUserDataGot& event);
    void OnServerConfigUpdated(const ServerConfigUpdated& event);
    void OnUserProfileChosen(const UserProfileChosen&);
    void TryToApplyAbTest(const std::function<void()>& callback);

    // A social account for the player's game (SocialBinding.cpp)
    void OnSocialLoggedIn(const SocialLoggedIn& event);
    void OnBound(NSocialPlatformType platform, const std::string& slot, const JsonNode& reply);
    void OfferOtherAccount(NSocialPlatformType platform, const std::string& question);
    void SwitchAccount(NSocialPlatformType platform);
};

#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "sdk/NSocialPlatformType.h"

class NUserData;

// The road from the loading screen to a logged-in player, in the order of these events. It may be taken more than once
// in a run, and an answer may come a minute late. Until it ends well, and when it fails, the game goes on offline.

// The loading screen is gone, or the player connects again after he has played on another device.
struct StartLogin : NGameEventBase<StartLogin> {
    std::string clientId, facebookId;  // for trials with other ids

    static StartLogin CreateWithCustomIds(std::string clientId, std::string facebookId) {
        return {{}, std::move(clientId), std::move(facebookId)};
    }
};

// --- What NGameNetwork reads in the answer --------------------------------------------------------------------------

// The servers refuse the token of the social account. No other answer to this log-in follows.
struct FacebookVerifiedFailed : NGameEventBase<FacebookVerifiedFailed> {};
struct AppleVerifiedFailed : NGameEventBase<AppleVerifiedFailed> {};

struct AuditInfoReceived : NGameEventBase<AuditInfoReceived> {
    bool enable = false;  // a store reviews this version
};

struct ServerConfigUpdated : NGameEventBase<ServerConfigUpdated> {
    JsonNode config;
};

// Once for each log-in, unless the social token was refused.
struct ServerUserDataGot : NGameEventBase<ServerUserDataGot> {
    NSocialPlatformType platform{};  // with whose account he logged in
    bool isSuccess = false;
    JsonNode jsonFile;  // the servers' copy of the save: "data_id", "data", "ver_map"; none: they have no copy
};

// --- With which save he goes on -------------------------------------------------------------------------------------

// Both copies have what the other lacks, and the player has to choose. The copies outlast the event.
struct UserProfilesMergeConflict : NGameEventBase<UserProfilesMergeConflict> {
    NUserData* localData = nullptr;
    NUserData* serverData = nullptr;
};

// It is settled with which save he goes on.
struct UserProfileChosen : NGameEventBase<UserProfileChosen> {};

// The player is logged in: from now on his save also goes to the server.
struct LoginFinished : NGameEventBase<LoginFinished> {};

// After LoginFinished, or when the game goes on offline.
struct UserDataStableFromServer : NGameEventBase<UserDataStableFromServer> {
    bool success = false;
};

// --- Questions ------------------------------------------------------------------------------------------------------

// How far the log-in is; NLoginLogic owns it.
ENUM(LoginState, NOT_LOGIN, CONNECTING, LOGIN_SUCCESS)

// Answered at once.
struct GetLoginStatus : NGameEventBase<GetLoginStatus> {
    std::function<void(LoginState)> callback;
};

// Answered later: whether the servers know the player, be it only by a token.
struct LoginEnsureToken : NGameEventBase<LoginEnsureToken> {
    std::function<void(bool)> callback;
};

// --- Other devices and versions -------------------------------------------------------------------------------------

// The player has gone on with his save on another device: nothing more can be saved until he connects again.
struct ShowUserConflict : NGameEventBase<ShowUserConflict> {};

// The servers tell which clients can read the saves of newer ones: "207:206;208:206".
struct ReceiveServeVersionMap : NGameEventBase<ReceiveServeVersionMap> {
    std::string versionMapString;
};

// The newest client that has used this save, before and now.
struct UserDataVersionChange : NGameEventBase<UserDataVersionChange> {
    int oldVersion = 0, newVersion = 0;
};

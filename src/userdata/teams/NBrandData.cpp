/*
 * Keeps the player's team, his role in it, and his chat and help state.
 */
#include "userdata/teams/NBrandData.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"

DESCRIBE(NBrandData) {
    SAVED(_guildId);
    SAVED(_role);
    SAVED(_isGiftTaken);
    SAVED(_enterChatSeqId);
    SAVED(_isBrandUnlockTriggered);
    SAVED(_lastRequestTime);
    SAVED(_todayAcceptHelpCount);
    SAVED(_lastRequestId);
}

void NBrandData::SaveBrandInfo(std::string_view guildId, const std::optional<std::string>& role) {
    if (!role) {
        _guildId = guildId;
        return LogError("role is null");
    }
    StoreNew(_guildId, guildId);
    StoreNew(_role, role);
}

void NBrandData::QuitBrand() {
    _guildId = "";
    _role.reset();
    // The chat position belongs to the team he leaves.
    _enterChatSeqId = 0;
    NotifyDataChange();
}

// Without a role the text is empty, so he is no owner.
bool NBrandData::IsOwner() const { return ToLower(Role()) == "leader"; }

void NBrandData::RequestForHelp(long long supportId) {
    _lastRequestId = supportId;
    // This stamp comes from the refresh clock, so compare it only with times made the same way.
    _lastRequestTime = NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetNormalRefreshTime());
    NotifyDataChange();
}

#pragma once

#include "userdata/UserRecord.h"

// The player's team.
class NBrandData : public UserRecord {
    DESCRIBED(NBrandData, UserRecord)

public:
    using UserRecord::UserRecord;

    // --- Membership ---------------------------------------------------------------------------------------------
    void SaveBrandInfo(std::string_view guildId, const std::optional<std::string>& role);
    void QuitBrand();
    bool IsInBrand() const { return !GuildId().empty(); }
    bool IsOwner() const;
    std::string GuildId() const { return _guildId.value_or(""); }  // "": no team
    std::string Role() const { return _role.value_or(""); }

    bool IsGiftTaken() const { return _isGiftTaken; }
    void TakeFirstJoinGift() { Store(_isGiftTaken, true); }
    bool IsBrandUnlockTriggered() const { return _isBrandUnlockTriggered; }
    void TriggerBrandUnlock() { Store(_isBrandUnlockTriggered, true); }

    // --- Chat and help ------------------------------------------------------------------------------------------
    long long EnterChatSeqId() const { return _enterChatSeqId; }
    void SetEnterChatSeqId(long long id) { Store(_enterChatSeqId, id); }
    void RequestForHelp(long long supportId);
    int LastRequestTime() const { return _lastRequestTime; }
    long long LastRequestSupportId() const { return _lastRequestId; }
    int TodayAcceptHelpCount() const { return _todayAcceptHelpCount; }
    void SetTodayAcceptHelpCount(int count) { StoreNew(_todayAcceptHelpCount, count); }

private:
    std::optional<std::string> _guildId;  // none or "": no team
    std::optional<std::string> _role;     // "leader" in any letter case owns the team
    bool _isGiftTaken = false;            // for joining the first one
    long long _enterChatSeqId = 0;        // from here on the player sees the chat
    bool _isBrandUnlockTriggered = false;
    int _lastRequestTime = 0;  // on the game day's clock
    int _todayAcceptHelpCount = 0;
    long long _lastRequestId = 0;
};

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "events/teams/BrandRecords.h"
#include "tables/NTableManager.h"

class NBrandData;

// What everybody may ask about teams, and what the game knows about the player's: its record, its chat and who has
// asked for help. NBrandLogic fills it from the servers' answers. It is gone when the game ends, but for the messages
// that the player has hidden.
class NBrandHelper {
public:
    static constexpr double DataRequestMinInterval = 20;  // seconds between two looks at the list of members
    static constexpr int DefaultBrandLogoFrame = 10001;
    static constexpr int TourRankBrandLogoFrame = 10002;  // of the team that has won the last tour

    // --- The team ---------------------------------------------------------------------------------------------
    static NBrandData& BrandData();
    static bool IsInBrand();
    static bool IsGiftTaken();                     // for joining the first one
    static bool IsBrandShown();                    // the player hears of teams
    static bool IsBrandUnlock();                   // he may join one
    static Found<const NBrandInfo> DetailData();   // of the player's team, as it came last; none: not yet
    static void SetDetailData(NBrandInfo detail);  // its members are known in the chat, too
    static TableRow<NTableBrandLogoAvatar> GetBrandLogo(int logoId);
    static int BrandFrameAvatarId();  // the player's
    static std::string OwnAvatar();   // as all others see the player: an id, or the address of his account's picture

    // --- What teams are drawn with ----------------------------------------------------------------------------
    static constexpr const char* BundleName = "brand";
    static bool IsResourceDownloaded();
    static bool IsResourceReady();
    static std::string GetResPath(std::string_view relativePath);

    // --- Chat -------------------------------------------------------------------------------------------------
    static const std::vector<NBrandChatInfo>& CachedChatInfos();  // to be shown, the oldest first
    // Those that are new and may be seen. `firstTime`: all of the chat was asked for.
    static void AddCachedChatInfos(const std::vector<NBrandChatInfo>& list, bool firstTime);
    static void ClearCachedChatInfos();                                          // before all of it comes
    static void RefrshCachedChatInfos();                                         // drops what may not be seen any more
    static void ResetCachedChatInfos();                                          // of another team
    static void CheckHasLeaveChatInfo(const std::vector<NBrandChatInfo>& list);  // notes who has left
    static bool IsLeaveUserMsg(std::string_view userId, long long seqId);        // he has left after writing it
    static void SetChatBattlePassMaxClaimedNum(long long seqId, std::string_view userId);
    static long long latestChatSeqID();  // of all that has come, shown or not
    static void UpdateChatMemberInfos(const std::vector<NBrandMemberInfoSimple>& list);
    static std::optional<NBrandMemberInfoSimple> GetChatMemberInfo(const std::string& userId);

    // What the chat remembers between two looks at it. Times are stable server times.
    struct ChatNotes {
        std::string lastSentMsg;    // that the servers have taken
        std::string lastUnsentMsg;  // it stands in the box when the player comes back
        long long lastSentMsgTime = 0;
        long long lastGetMsgTime = 0;          // of the last question for news
        long long lastSupportRefreshTime = 0;  // the servers' mark of the requests for help known here
        int activeMemberCount = 0;
    };
    static ChatNotes& Notes();

    static void LoadInivisibleMsgs();
    static void WriteInivisibleMsgs();
    static void AddInvisibleChatInfo(const NBrandChatInfo& message, bool write);

    static void ReadMsg(long long seqId = -1);  // the player has seen all up to it; -1: the newest
    static int unreadMsgCount();                // without those of the system
    static std::string UnreadText(int count);   // "99+"

    // --- Help -------------------------------------------------------------------------------------------------
    static void AddSupportInfos(const std::vector<NBrandCreateSupportStatus>& list);
    // What its member has asked for before, when this replaces it.
    static std::optional<NBrandCreateSupportStatus> AddSupportInfo(const NBrandCreateSupportStatus& status);
    static Found<NBrandCreateSupportStatus> GetSupportInfo(long long supportId);
    static Found<const NBrandCreateSupportStatus> GetSupportInfo(const std::string& userId);  // his newest one
    static int RequestCD();  // seconds until the player may ask again

    // --- How often the servers are asked ----------------------------------------------------------------------
    static int GetChatListCD();  // seconds
    static void AddGetChatListCD();
    static void ResetGetChatListCD();
    static bool ShouldRefreshMemberData(bool force);
    static void SaveLastRefreshMemberData();
};

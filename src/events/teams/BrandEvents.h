#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Found.h"
#include "network/ServerErrCode.h"

struct NBrandChatInfo;
struct NBrandCreatResult;
struct NBrandCreateSupportStatus;
struct NBrandInfo;
struct NBrandJoinResult;
struct NBrandQuickJoinResult;
struct NGetBrandResult;

// Teams. Dialogs and buttons ask with these events, and NBrandLogic answers with the results. A result without a record
// says that there was no network.

// --- Members ---------------------------------------------------------------------------------------------------------

struct CheckBrand : NGameEventBase<CheckBrand> {};              // in which team is the player?
struct BrandStateUpdate : NGameEventBase<BrandStateUpdate> {};  // it may be another one now

// The team's record is wanted anew: by default the player's, without a sign of waiting.
struct GetBrandInfo : NGameEventBase<GetBrandInfo> {
    bool IsSelfBrand = true;
    bool NeedShowWaiting = false;
    std::function<void(bool ok)> ResultCallback;
};
struct OnGetBrandInfoResult : NGameEventBaseNoDefaultCreate<OnGetBrandInfoResult> {
    Found<const NGetBrandResult> Result;
};

struct CreateBrand : NGameEventBase<CreateBrand> {
    std::string Name;
    std::string Desc;
    int Logo = 0;
    int CanJoin = 0;  // NBrandInfo::AllowJoin
    int RequireLevel = 0;
};
struct OnCreateBrandResult : NGameEventBase<OnCreateBrandResult> {
    Found<const NBrandCreatResult> Result;
};

struct UpdateBrand : NGameEventBase<UpdateBrand> {
    std::string guildId;
    int logoId = 0;
    std::string name;
    std::string desc;
    int canJoin = 0;
    int requestLevel = 0;
    std::function<void(bool ok)> callback;
};
struct UpdateBrandResult : NGameEventBase<UpdateBrandResult> {  // as the leader wants it, before the servers agree
    int logoId = 0;
    std::string desc;
    int canJoin = 0;
    int requestLevel = 0;
};

struct GetRecommendBrandInfo : NGameEventBase<GetRecommendBrandInfo> {};
struct OnGetRecommendBrandResult : NGameEventBase<OnGetRecommendBrandResult> {
    Found<const std::vector<NBrandInfo>> BrandList;
};
struct SearchBrandInfo : NGameEventBaseNoDefaultCreate<SearchBrandInfo> {
    std::string Keyword;
};
struct OnSearchBrandResult : NGameEventBase<OnSearchBrandResult> {
    Found<const std::vector<NBrandInfo>> BrandList;
};

struct JoinBrand : NGameEventBaseNoDefaultCreate<JoinBrand> {
    Found<const NBrandInfo> BrandInfo;
};
struct OnJoinBrandResult : NGameEventBase<OnJoinBrandResult> {
    Found<const NBrandJoinResult> Result;
};
struct QuickJoinBrand : NGameEventBase<QuickJoinBrand> {};  // the next best team
struct QuickJoinBrandResult : NGameEventBaseNoDefaultCreate<QuickJoinBrandResult> {
    Found<const NBrandQuickJoinResult> Result;
};

// A member is to leave: the player himself, or whom he, the leader, sends away.
struct OnQuitBrand : NGameEventBaseNoDefaultCreate<OnQuitBrand> {
    std::string userId;
};
struct QuitBrandResult : NGameEventBaseNoDefaultCreate<QuitBrandResult> {
    ServerErrCode res = ServerErrCode::None;
    std::string userId;
    bool forced = false;  // the player was sent away
};
struct BrandKickedOut : NGameEventBase<BrandKickedOut> {};  // the servers say that the player is in no team any more
struct BrandTakeFirstJoinGift : NGameEventBase<BrandTakeFirstJoinGift> {};

// --- Dialogs ---------------------------------------------------------------------------------------------------------

struct TryOpenBrandDialog : NGameEventBase<TryOpenBrandDialog> {
    int TabIndex = 1;  // of the dialog for those without a team
    static TryOpenBrandDialog Open(int tab) { return Create(tab); }
};
struct TryOpenBrandPreviewDialog : NGameEventBase<TryOpenBrandPreviewDialog> {};  // before teams are unlocked
struct LoadBrandResAndDo : NGameEventBase<LoadBrandResAndDo> {                    // loads what teams are drawn with
    std::function<void(bool ok)> Callback;
};

// --- Chat ------------------------------------------------------------------------------------------------------------

struct GetChatList : NGameEventBase<GetChatList> {
    long long seqId = 0;  // the messages after it; 0: all
};
struct ChatListGot : NGameEventBase<ChatListGot> {
    bool force = false;  // show it anew although nothing has come
};
struct SendChatMsg : NGameEventBaseNoDefaultCreate<SendChatMsg> {
    std::string msg;
};
struct BrandSendMsgGot : NGameEventBase<BrandSendMsgGot> {};    // the servers have answered
struct BrandSendMsgDone : NGameEventBase<BrandSendMsgDone> {};  // and taken it
struct BrandSetMsgInvisible : NGameEventBaseNoDefaultCreate<BrandSetMsgInvisible> {
    Found<const NBrandChatInfo> chatInfo;
};
struct BrandRefreshActiveUsers : NGameEventBase<BrandRefreshActiveUsers> {};
struct BrandRefreshUnreadMsg : NGameEventBase<BrandRefreshUnreadMsg> {};

// --- Help and gifts --------------------------------------------------------------------------------------------------

struct RequestHelp : NGameEventBase<RequestHelp> {};
struct GetSupportInfo : NGameEventBase<GetSupportInfo> {};
struct HelpSupport : NGameEventBaseNoDefaultCreate<HelpSupport> {
    Found<const NBrandChatInfo> chatInfo;  // the message that asks
};
struct HelpStateUpdate : NGameEventBaseNoDefaultCreate<HelpStateUpdate> {
    Found<const NBrandCreateSupportStatus> Status;
};

// Whoever buys the season pass gives his team some gems.
struct SendBattlePassGiftChatMsg : NGameEventBase<SendBattlePassGiftChatMsg> {
    int battlePassId = 0;  // the event
    int maxAwardTimes = 0;
    long long expireTime = 0;
    std::string iapTransId;
};
struct SetChatBattlePassMaxClaimedNum : NGameEventBase<SetChatBattlePassMaxClaimedNum> {  // all of a gift is taken
    long long seqId = 0;
    std::string createUserId;
};

// --- Contests --------------------------------------------------------------------------------------------------------

// Points of a won level for the contest, and for the chest, of the player's team.
struct AddBrandTourScore : NGameEventBase<AddBrandTourScore> {
    int Score = 0;
    std::string Uid;  // of the play
    bool isDebug = false;
};
struct AddBrandTreasureScore : NGameEventBase<AddBrandTreasureScore> {
    int addScore = 0;
};

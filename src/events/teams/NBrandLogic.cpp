/*
 * Turns events about teams into requests to the servers, and their answers into stored state and
 * result events. Founding, joining and checking take the new team over through EnterTeam, which
 * also drops the old team's chat when the id differs; what belongs to the new team may be stored
 * only after it. Failures pass through ProcessErrorCode, and where an answer may have been lost,
 * CheckBrand asks which team the player really has. Leaving and being expelled both end in
 * OnQuitResult, which empties the state and tells the listeners.
 */
#include "events/teams/NBrandLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/teams/ForThisTeam.h"
#include "events/teams/NBrandHelper.h"
#include "match3/model/NEraseManager.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NBrandLogic) {}

static NBrandData& Team() { return NBrandHelper::BrandData(); }
static NUserData& User() { return *NGameRuntime::UserData(); }
static NGameNetwork& Servers() { return *NGameNetwork::Instance(); }
static bool IsReachable() { return Network::Reachability() != NetworkReachability::None; }
// Both conditions guard what is sent about the player: he must be logged in, and his data must not
// be marked unstable at the moment.
static bool IsKnownToServers() {
    return NGameRuntime::Instance()->HasLoggedIn() && !NAccountManager::Instance().IsDataUnstable();
}

void NBrandLogic::registerEvents() {
    ListenForMembers();
    ListenForDialogs();
    ListenForChat();
}

void NBrandLogic::ListenForMembers() {
    // The profile may hear of its change later than this module.
    const auto sendLater = [this](const auto&) { BehaviourExt::SafeDelay(*this, 0, [this] { SendMemberData(); }); };
    Listen<UserDataProps::AvatarUrl>(sendLater);
    Listen<UserDataProps::Name>(sendLater);
    Listen<SetAvatarFrame>(sendLater);
    Listen<SetNewProfileIconId>(sendLater);
    // The level needs only a login. It is sent even if the player has no team or may not join one
    // yet, unlike the data that SendMemberData sends.
    Listen<UserDataProps::Level>([](const auto& event) {
        if (NGameRuntime::Instance()->HasLoggedIn()) Servers().UpdateMemberRecord(event.level, {});
    });
    Listen<LoginFinished>([this](const auto&) { OnLoginFinished(); });
    Listen<CheckBrand>([this](const auto&) { OnCheckBrand(); });
    Listen(&NBrandLogic::OnCreateBrand);
    Listen(&NBrandLogic::OnJoinBrand);
    Listen<QuickJoinBrand>([this](const auto&) { OnQuickJoinBrand(); });
    Listen(&NBrandLogic::OnSearchBrand);
    Listen<GetRecommendBrandInfo>([this](const auto&) { OnGetRecommendBrand(); });
    Listen(&NBrandLogic::OnGetBrandInfo);
    Listen(&NBrandLogic::OnUpdateBrand);
    Listen(&NBrandLogic::LetGo);
    Listen(&NBrandLogic::OnQuitResult);
    // Treats an expulsion as a successful departure of the player himself, marked as forced. The
    // check ends the exchange with OnQuitResult: once he is out of the team, further notices do
    // nothing.
    Listen<BrandKickedOut>([this](const auto&) {
        if (Team().IsInBrand()) Send(QuitBrandResult::Create(ServerErrCode::OK, User().GetUserId(), true));
    });
}

void NBrandLogic::ProcessErrorCode(const std::string& errorMsg, const std::string& args) {
    // An empty text stands for a request that got no answer, so the player is told about the
    // network.
    if (errorMsg.empty()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    ProcessErrorCode(ParseErrCode(errorMsg), args);
}

void NBrandLogic::ProcessErrorCode(ServerErrCode errorCode, const std::string& args) {
    using Code = ServerErrCode;
    // Chosen by code alone; a code without its own case gets the general text.
    const auto tip = [&] {
        switch (errorCode) {
            case Code::TryAgain:
                return "TID_UI_NO_NETWORK_SYSTEM_DESC";
            case Code::SensitiveWord:
                return "TID_CODE_DESC_BAD_WORD";
            case Code::SensitiveName:
                return "TID_CODE_NAME_BAD_WORD";
            case Code::CannotJoinGuild:
                return "TID_CODE_BRAND_UNLOCK";
            case Code::SupportExpired:
                return "TID_CODE_BRAND_ENERGY_REFRESH";
            case Code::NotHaveGuildYet:
                return "TID_CODE_BRAND_EXPELLED_INFO";
            case Code::HasBeenKickoutRecent:
                return "TID_CODE_BRAND_JOIN_CD";
            case Code::GuildMemberMax:
                return "TID_CODE_BRAND_MEMBER_MAX";
            case Code::GuildNameExist:
                return "TID_CODE_BRAND_NAME_TAKEN";
            case Code::GuildJoinNeedLevelNotEnough:
                return "TID_CODE_BRAND_JOIN_LEVEL_MIN";
            case Code::SupportAwardReachDailyLimit:
                return "TID_CODE_BRAND_ENERGY_LIMIT";
            default:
                return "TID_CODE_ERROR_NORMAL_DESC";
        }
    };
    if (errorCode == Code::HasJoinGuild) return;  // whoever asks looks for his team then, and shows it
    if (errorCode == Code::NotHaveGuildYet) {
        NEventManager::Instance()->Send<BrandKickedOut>();
        // OnQuitResult shows the same text when no level is being played and keeps quiet during
        // one. This check is its counterpart, so that the player does not read it twice.
        if (!NEraseManager::Instance().IsInM3()) return;  // it was said where he was told that he has left
    }
    // Only the text about a recent expulsion takes an argument, which OnJoinBrand gets from
    // KickOutCd. For all other codes `args` is ignored.
    GameUtils::Prompt(tip(), errorCode == Code::HasBeenKickoutRecent ? args : "");
}

// --- What the team knows of the player ------------------------------------------------------------------------------

static NBrandMemberInfo OwnRecord(const char* role) {
    // Sent along when a team is founded or joined. It carries role and level, which SendMemberData
    // leaves out, but not the frame, which only SendMemberData sends.
    return {.user_id = User().GetUserId(),
            .nick_name = User().GetUserName(),
            .avatar = NBrandHelper::OwnAvatar(),
            .role = role,
            .level = User().GetLevel(),
            .total_level = User().GetLevel(),
            .info = NExtraMemberInfo{User().battlePassData().isBoughtCredit()}};
}

void NBrandLogic::OnLoginFinished() {
    if (!IsKnownToServers()) return;
    if (NBrandHelper::IsBrandUnlock()) {
        Send<CheckBrand>();
        // The answer to CheckBrand comes later, so this goes by the team that was known before.
        if (Team().IsInBrand()) Send<GetSupportInfo>();
        SendMemberData();
    }
    // Outside the check above, because the level is recorded for players without access to teams,
    // too.
    Servers().UpdateMemberRecord(User().GetLevel(), {});
    Settings::Set("debug_brand_rank_member_count", 0);
}

// The conditions are tested here and not by the callers, so any change of name, picture or frame
// may simply call it. The values are read when sending, not when the change was noticed.
void NBrandLogic::SendMemberData() {
    if (!IsKnownToServers() || !NBrandHelper::IsBrandUnlock() || !Team().IsInBrand()) return;
    Servers().UpdateMemberInfo({.nick_name = User().GetUserName(),
                                .avatar = NBrandHelper::OwnAvatar(),
                                .avatar_frame = NumberText(User().profileData().FrameId()),
                                .info = NExtraMemberInfo{User().battlePassData().isBoughtCredit()}},
                               {});
}

// --- Joining --------------------------------------------------------------------------------------------------------

void NBrandLogic::EnterTeam(const std::string& id, const std::string& role) {
    // The same id only refreshes the role and leaves the chat alone. A different one, including
    // the empty id for "no team", first clears all that belonged to the old team. Going from A to
    // B thus quits A, drops its chat, saves B and loads what is hidden in B.
    const bool isAnother = id != Team().GuildId();
    if (isAnother) {
        Team().QuitBrand();
        NBrandHelper::ResetCachedChatInfos();
    }
    if (id.empty()) return;
    Team().SaveBrandInfo(id, role);
    // Has to follow SaveBrandInfo, since the name of the file contains the id of the current team,
    // and also the reset, which would empty the set again.
    if (isAnother) NBrandHelper::LoadInivisibleMsgs();
}

void NBrandLogic::OnCheckBrand() {
    if (!IsReachable() || !NGameRuntime::Instance()->HasLoggedIn()) return;
    Servers().CheckBrand(ForThisTeam<NBrandCheckResult>(this, [this](bool, const auto& result) {
        // A failed check proves nothing about membership, so the known team stays.
        if (!result.Success()) return;
        // A successful answer with an empty id means that he has no team, and EnterTeam then
        // clears the old one.
        EnterTeam(result.guild_id, result.data ? result.data->role : "");
        if (!Team().IsInBrand()) return;
        Send<GetBrandInfo>();
        Send<BrandStateUpdate>();
        Send(GetChatList::Create(0));
        // The gift is posted only when a team is confirmed, the activity is open and the message
        // is still owed.
        if (NBattlePassHelper::IsActivityOpen() && User().battlePassData().NeedSendBrandGiftMsg())
            NBattlePassLogic::PostGift();
    }));
}

void NBrandLogic::OnCreateBrand(const CreateBrand& event) {
    // The result event is sent without an answer, so that whoever waits for it is not left waiting
    // while offline.
    if (!IsReachable()) return Send<OnCreateBrandResult>();
    NMainWaitingDialog::ShowWaiting();
    const auto onReply = [this](bool, const NBrandCreatResult& result) {
        NMainWaitingDialog::HideWaiting();
        if (result.Success() && result.guild_info) {
            // Sets the id first, which the analytics event below reads back from the team's data.
            EnterTeam(result.guild_info->guild_id, "leader");
            NBrandHelper::SetDetailData(*result.guild_info);
            Send(NGB_GuildAction::Create(Team().GuildId(), "guild_build"));
            const auto onPaid = [](bool isPaid) {
                if (!isPaid) LogError("the team was founded, but not paid for");
            };
            // Gems are asked for only after the servers have founded the team, so a refused
            // request costs nothing.
            Send(UserCheckAndCostItem{
                .item = ItemType::GEM, .count = NGameRuntime::GameConfig()->BrandCreatGem, .callback = onPaid});
        } else {
            // The team may have been founded although its answer was lost; the check would then
            // find it.
            Send<CheckBrand>();
            ProcessErrorCode(result.err_code);
        }
        Send(OnCreateBrandResult::Create(&result));
        Send<BrandStateUpdate>();
    };
    Servers().CreateBrand({.badge_id = event.Logo,
                           .name = event.Name,
                           .desp = event.Desc,
                           .min_join_level = event.RequireLevel,
                           .allow_join = event.CanJoin,
                           .user_info = OwnRecord("leader")},
                          Bind(this, onReply));
}

void NBrandLogic::OnJoinBrand(const JoinBrand& event) {
    if (!IsReachable()) return Send<OnJoinBrandResult>();
    NMainWaitingDialog::ShowWaiting();
    // Copied, because the handler runs long after the event. The answer to joining is used for its
    // id only, so this copy becomes the stored record: a team listed with 29 members is stored
    // with 30.
    NBrandInfo team = *event.BrandInfo;
    ++team.current_member_count;  // with him
    const auto onReply = [this, team](bool, const NBrandJoinResult& result) {
        NMainWaitingDialog::HideWaiting();
        if (result.Success()) {
            EnterTeam(result.guild_id, "member");
            NBrandHelper::SetDetailData(team);
            Send(NGB_GuildAction::Create(Team().GuildId(), "guild_join"));
        } else {
            ProcessErrorCode(result.err_code, result.KickOutCd());
            // Also settles the case of HasJoinGuild, on which ProcessErrorCode stays silent: the
            // check finds the team that he is in already.
            Send<CheckBrand>();
        }
        Send(OnJoinBrandResult::Create(&result));
        Send<BrandStateUpdate>();
    };
    Servers().JoinBrand({event.BrandInfo->guild_id, OwnRecord("member")}, Bind(this, onReply));
}

// Differs from OnJoinBrand in what it reports: QuickJoinBrandResult is sent on success only, while
// being offline or refused leads to a prompt.
void NBrandLogic::OnQuickJoinBrand() {
    if (!IsReachable()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    NMainWaitingDialog::ShowWaiting();
    const auto onReply = [this](bool, const NBrandQuickJoinResult& result) {
        NMainWaitingDialog::HideWaiting();
        if (!result.Success()) {
            ProcessErrorCode(result.err_code);
            return Send<CheckBrand>();  // only the answer may have been lost
        }
        EnterTeam(result.guild_id, "member");
        if (result.guild_info) NBrandHelper::SetDetailData(*result.guild_info);
        Send(GetChatList::Create(0));
        Send(QuickJoinBrandResult::Create(&result));
        Send(NGB_GuildAction::Create(Team().GuildId(), "guild_join"));
    };
    Servers().QuickJoin({OwnRecord("member")}, Bind(this, onReply));
}

void NBrandLogic::OnSearchBrand(const SearchBrandInfo& event) {
    if (!IsReachable()) return Send<OnSearchBrandResult>();
    NMainWaitingDialog::ShowWaiting();
    Servers().SearBrand(event.Keyword, Bind(this, [this](bool, const NBrandSearchResult& result) {
                            NMainWaitingDialog::HideWaiting();
                            // An error is shown, but the result event follows all the same, so
                            // that the search ends for its listeners, too.
                            if (!result.Success()) ProcessErrorCode(result.err_code);
                            Send(OnSearchBrandResult::Create(&result.guild_info));
                        }));
}

// Runs without the waiting dialog. As with the search, a result event follows in each case: at
// once and without a list when offline, otherwise after the answer.
void NBrandLogic::OnGetRecommendBrand() {
    if (!IsReachable()) return Send<OnGetRecommendBrandResult>();
    Servers().GetRecommendBrandList({NGameRuntime::GameConfig()->RecommendBrandNum},
                                    Bind(this, [this](bool, const NGetRecommandBrandListResult& result) {
                                        if (!result.Success()) ProcessErrorCode(result.err_code);
                                        Send(OnGetRecommendBrandResult::Create(&result.guild_info));
                                    }));
}

// --- The team's record ----------------------------------------------------------------------------------------------

void NBrandLogic::OnGetBrandInfo(const GetBrandInfo& event) {
    if (!IsReachable()) return;
    if (event.NeedShowWaiting) NMainWaitingDialog::ShowWaiting();
    // The id is remembered because the player may change teams before the answer comes. If he went
    // from A to B meanwhile, the answer about A is not stored and shows no error; the callback
    // gets false and no result event is sent.
    const auto onReply = [this, asked = Team().GuildId(), waits = event.NeedShowWaiting,
                          callback = event.ResultCallback](bool, const NGetBrandResult& result) {
        if (waits) NMainWaitingDialog::HideWaiting();
        const bool isCurrent = asked == Team().GuildId();  // else it says nothing about the new one
        const bool ok = isCurrent && result.Success() && result.guild_info;
        if (ok) {
            // Usually the id is the same, and this only brings the role up to date, for instance
            // after he became leader.
            EnterTeam(result.guild_info->guild_id, result.guild_info->GetSelfRole());
            NBrandHelper::SetDetailData(*result.guild_info);
        } else if (isCurrent) {
            ProcessErrorCode(result.err_code);
        }
        if (callback) callback(ok);
        if (isCurrent) Send(OnGetBrandInfoResult::Create(&result));
    };
    Servers().GetBrandInfo(Team().GuildId(), event.IsSelfBrand, Bind(this, onReply));
}

void NBrandLogic::OnUpdateBrand(const UpdateBrand& event) {
    if (!IsReachable()) return;
    Servers().UpdateBrand({event.guildId, event.logoId, event.name, event.desc, event.requestLevel, event.canJoin},
                          [callback = event.callback](bool ok, const std::string& reply) {
                              // Success takes both an answer that arrived and the code "OK" in it.
                              // The reply is parsed only if it arrived.
                              if (callback) callback(ok && JsonNode::Parse(reply)["err_code"].Text() == "OK");
                          });
}

// --- Leaving --------------------------------------------------------------------------------------------------------

void NBrandLogic::LetGo(const OnQuitBrand& event) {
    // Serves both the player who leaves and the one who removes another member; the second value
    // of the request is true for a removal. The handler changes nothing itself but passes the code
    // on to OnQuitResult.
    NMainWaitingDialog::ShowWaiting();
    const auto onReply = [this, member = event.userId](bool ok, const std::string& reply) {
        NMainWaitingDialog::HideWaiting();
        if (!ok) return ProcessErrorCode("");
        Send(QuitBrandResult::Create(ParseErrCode(JsonNode::Parse(reply)["err_code"].RawText()), member, false));
    };
    Servers().LeaveBrand({Team().GuildId(), event.userId != User().GetUserId(), event.userId}, Bind(this, onReply));
}

void NBrandLogic::OnQuitResult(const QuitBrandResult& event) {
    // The servers no longer know him as a member. The event comes back here as a forced departure
    // with the code OK, and then takes the normal path below.
    if (event.res == ServerErrCode::NotHaveGuildYet) return Send<BrandKickedOut>();
    // Other errors change nothing. Without a team there is nothing left to clear, so a repeated
    // result is ignored as well.
    if (event.res != ServerErrCode::OK || !Team().IsInBrand()) return;
    // Read before EnterTeam empties it, because the analytics event at the end names the team that
    // was left.
    const std::string left = Team().GuildId();
    if (event.userId == User().GetUserId()) {
        // The empty id quits the team and clears its chat, hidden ids, help requests and read mark
        // in one step.
        EnterTeam("", "");
        // A message still on its way to the old team must not leave the flag set for the next one.
        _sendingMsg = false;
        const bool isPlaying = NEraseManager::Instance().IsInM3();
        if (event.forced && !isPlaying) GameUtils::Prompt("TID_CODE_BRAND_EXPELLED_INFO");
        // These events follow the clearing, so that listeners find the emptied state when they
        // look.
        Send(ChatListGot::Create(false));
        Send<BrandRefreshActiveUsers>();
        Send<BrandRefreshUnreadMsg>();
        constexpr float aMoment = 0.5f;
        // Waits half a second on the global timer before other teams are offered.
        BehaviourExt::Delay(*NTimerManager::Instance(), aMoment, Bind(this, [this] { OfferOtherTeams(); }));
    } else {
        // Somebody else was removed, so the player's own team stays and the chat is asked for
        // news.
        CheckNewMsg();
    }
    Send(NGB_GuildAction::Create(left, "guild_exit"));
}

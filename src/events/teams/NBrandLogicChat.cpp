// What the team writes, asks for and gives.
#include "analytics/EventRecords.h"
#include "analytics/PlayerRecords.h"
#include "core/text/FormText.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/mail/MailEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/teams/ForThisTeam.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NBrandLogic.h"
#include "match3/model/NEraseManager.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/teams/NBrandData.h"

static NBrandData& Team() { return NBrandHelper::BrandData(); }
static NGameNetwork& Servers() { return *NGameNetwork::Instance(); }

// Hooks the chat, help and gift events up to their handlers, loads the hidden messages and then
// starts the regular look for news. A BrandStateUpdate asks for news at once, without the waiting
// time that LookForNews keeps.
void NBrandLogic::ListenForChat() {
    Listen<BrandStateUpdate>([this](const auto&) { CheckNewMsg(); });
    Listen(&NBrandLogic::OnGetChatList);
    Listen<SendChatMsg>([this](const SendChatMsg& event) {
        const auto onTaken = [] {};
        // The escaped text goes to the servers, while the raw one is passed as `words`, which
        // SendMessage notes as the last sent message.
        SendMessage({.msg_type = NBrandChatInfo::Text, .content = FormEscaped(event.msg)}, event.msg, onTaken);
    });
    Listen<ChatListGot>([](const auto&) { NBrandHelper::ResetGetChatListCD(); });
    Listen<BrandSetMsgInvisible>([](const auto& event) { NBrandHelper::AddInvisibleChatInfo(*event.chatInfo, true); });
    Listen<RequestHelp>([this](const auto&) { OnRequestHelp(); });
    Listen<GetSupportInfo>([this](const auto&) { OnGetSupportInfo(); });
    Listen(&NBrandLogic::OnHelpSupport);
    Listen(&NBrandLogic::OnSendGift);
    Listen<SetChatBattlePassMaxClaimedNum>(
        [](const auto& event) { NBrandHelper::SetChatBattlePassMaxClaimedNum(event.seqId, event.createUserId); });

    NBrandHelper::LoadInivisibleMsgs();
    constexpr float interval = 2.5f;
    // The timer only gives LookForNews a chance every 2.5 seconds. Whether the servers are asked
    // is decided there, by the current waiting time.
    NTimerManager::Repeat(*this, interval, [this] { LookForNews(); });
}

// --- News -----------------------------------------------------------------------------------------------------------

void NBrandLogic::LookForNews() {
    // No polling during a level. The release of a stuck _sendingMsg below waits until the level is
    // over, too.
    if (NEraseManager::Instance().IsInM3()) return;
    const int now = NTimeUtils::StableServerTime();
    auto& lastTime = NBrandHelper::Notes().lastGetMsgTime;
    // The wait is read afresh at each tick, as CheckNewMsg calls AddGetChatListCD and a
    // ChatListGot calls ResetGetChatListCD. With a wait of 10, nothing is asked 10 after the last
    // look, but it is at 11. While something is being sent polling holds off, since a successful
    // reply to that brings the new messages or asks for them itself.
    if (now - lastTime > NBrandHelper::GetChatListCD() && !_sendingMsg) {
        CheckNewMsg();
        // lastTime is a reference, so this writes into the notes. It is set even if CheckNewMsg
        // returned early because the player has no team.
        lastTime = now;
    }
    constexpr double longestSending = 20;  // seconds
    // A reply that never comes would leave _sendingMsg true and stop the polling for good. After
    // more than 20 seconds the flag is dropped. As this stands below the check, polling resumes at
    // the next tick at the earliest.
    if ((NTimeUtils::GetLocalNow() - _lastSendingMsgTime).TotalSeconds() > longestSending) _sendingMsg = false;
}

// Asks only whether there is something new. The messages and the help requests themselves are
// fetched through GetChatList and GetSupportInfo, which are sent from the reply.
void NBrandLogic::CheckNewMsg() {
    if (!Team().IsInBrand() || !NGameRuntime::Instance()->HasLoggedIn()) return;
    const auto onReply = [this](bool ok, const NBrandChatNewMsgResult& result) {
        if (!ok) return;
        if (result.ErrorCode() == ServerErrCode::NotHaveGuildYet) return Send<BrandKickedOut>();
        if (result.ErrorCode() != ServerErrCode::OK) return;
        if (result.has_new_message) Send(GetChatList::Create(NBrandHelper::latestChatSeqID()));
        if (result.support_refresh_time == NBrandHelper::Notes().lastSupportRefreshTime) return;
        // Noted before GetSupportInfo goes out, so that the next reply with the same refresh time
        // doesn't ask again.
        NBrandHelper::Notes().lastSupportRefreshTime = result.support_refresh_time;
        Send<GetSupportInfo>();
    };
    Servers().BrandChatNewMsg({Team().GuildId(), NBrandHelper::latestChatSeqID()},
                              ForThisTeam<NBrandChatNewMsgResult>(this, onReply));
    NBrandHelper::AddGetChatListCD();
}

void NBrandLogic::OnGetChatList(const GetChatList& event) {
    if (Network::Reachability() == NetworkReachability::None) return;
    // A seqId of 0 asks for the whole list. That is settled now, because the event may be gone
    // when the reply comes, and it makes TakeMessages empty the cache before adding.
    const auto onReply = [this, isAll = event.seqId == 0](bool ok, const NBrandGetChatListResult& result) {
        if (!ok) return;
        if (result.ErrorCode() == ServerErrCode::NotHaveGuildYet) return Send<BrandKickedOut>();
        if (result.ErrorCode() == ServerErrCode::OK) TakeMessages(result, isAll);
    };
    constexpr int nativeVersion = 205;
    Servers().BrandGetChatList({Team().GuildId(), event.seqId, nativeVersion},
                               ForThisTeam<NBrandGetChatListResult>(this, onReply));
}

// Takes in the messages of either reply, to a fetch or to a sent message, as both carry the same
// fields. The cache and the notes are updated first and the events go out last, so that listeners
// find the new state in place.
template <class Result>
void NBrandLogic::TakeMessages(const Result& result, bool isAll) {
    if (isAll) NBrandHelper::ClearCachedChatInfos();
    NBrandHelper::UpdateChatMemberInfos(result.left_user_data);
    NBrandHelper::CheckHasLeaveChatInfo(result.new_chat_infos);
    NBrandHelper::AddCachedChatInfos(result.new_chat_infos, isAll);
    NBrandHelper::RefrshCachedChatInfos();
    NBrandHelper::Notes().activeMemberCount = result.active_member_count;
    // Set only while it is still 0, and after the new messages have been handed to the cache.
    if (Team().EnterChatSeqId() == 0) Team().SetEnterChatSeqId(NBrandHelper::latestChatSeqID());
    Send(ChatListGot::Create(false));
    Send<BrandRefreshActiveUsers>();
    Send<BrandRefreshUnreadMsg>();
}

// --- Sending --------------------------------------------------------------------------------------------------------

void NBrandLogic::SendMessage(NBrandChatInfo message, const std::string& words, const std::function<void()>& onTaken) {
    message.user_id = NGameRuntime::UserData()->GetUserId();
    // The flag holds off LookForNews, and the time lets it drop the flag if no reply comes.
    _sendingMsg = true;
    _lastSendingMsgTime = NTimeUtils::GetLocalNow();
    const auto onReply = [this, words, onTaken](bool ok, const NBrandSendChatMsgResult& result) {
        // Cleared before the outcome is looked at, so that polling goes on after a refusal as
        // well. BrandSendMsgGot says that an answer has come, BrandSendMsgDone that the message
        // was taken.
        _sendingMsg = false;
        Send<BrandSendMsgGot>();
        const ServerErrCode code = result.ErrorCode();
        if (code == ServerErrCode::SensitiveWord) return GameUtils::Prompt("TID_CODE_INPUT_BAD_WORD");
        if (code == ServerErrCode::NotHaveGuildYet) return Send<BrandKickedOut>();
        if (!ok || code != ServerErrCode::OK)  // a gift without words goes by itself, and is tried again
            return words.empty() ? void() : ProcessErrorCode(result.err_code);
        onTaken();
        auto& notes = NBrandHelper::Notes();
        notes.lastSentMsg = words;
        notes.lastSentMsgTime = NTimeUtils::StableServerTime();
        TakeMessages(result, false);
        Send<BrandSendMsgDone>();
        // Only an accepted message clears the unsent text. After each of the failures above it
        // stays as it was.
        notes.lastUnsentMsg = "";
    };
    // The latest known id goes along, and the reply's new messages are added to the cache, so no
    // separate fetch follows.
    Servers().BrandSendChatMsg({Team().GuildId(), {std::move(message)}, NBrandHelper::latestChatSeqID()},
                               ForThisTeam<NBrandSendChatMsgResult>(this, onReply));
}

// Until the servers have taken it, it is due again at the next log-in.
void NBrandLogic::OnSendGift(const SendBattlePassGiftChatMsg& event) {
    // Set before sending and cleared only by the callback below, so the mark stays whichever way
    // the sending fails.
    NGameRuntime::UserData()->battlePassData().SetNeedSendBrandGiftMsg(true);
    const NBrandChatBattlePassInfo gift{.battle_pass_id = event.battlePassId,
                                        .iap_trans_id = event.iapTransId,
                                        .expire_time = event.expireTime,
                                        .max_award_times = event.maxAwardTimes};
    SendMessage({.msg_type = NBrandChatInfo::Gift, .battle_pass_gift = gift}, "",
                [] { NGameRuntime::UserData()->battlePassData().SetNeedSendBrandGiftMsg(false); });
}

// --- Help -----------------------------------------------------------------------------------------------------------

static void Report(long long id, const char* action, int asked = 0, int got = 0) {
    // The id is sent as text with the quotes included, so 42 becomes "42". ReportFullRequest
    // stores it in the same form.
    NEventManager::Instance()->Send(NGB_Guild_Request_Energy{
        .flag = "\"" + NumberText(id) + "\"", .times = asked, .addNum = got, .action = action});
}

// Shares _sendingMsg with SendMessage, so polling rests until the reply or the time limit.
// HelpStateUpdate goes out on success and failure alike, with the request if the reply holds one
// and null otherwise.
void NBrandLogic::OnRequestHelp() {
    _sendingMsg = true;
    _lastSendingMsgTime = NTimeUtils::GetLocalNow();
    const auto onReply = [this](bool ok, const NBrandCreateSupportResult& result) {
        _sendingMsg = false;
        const auto& status = result.support_status;
        if (ok && result.ErrorCode() == ServerErrCode::OK && status) {
            Team().RequestForHelp(status->support_id);
            // Returns the request that the new one replaces, if there is one. When it belongs to
            // the same team it is reported as ended: one that stood at 3 of 5 goes out as "end"
            // with 5 and 3.
            const auto replaced = NBrandHelper::AddSupportInfo(*status);
            CheckNewMsg();
            Report(status->support_id, "start", status->max_progress, status->cur_progress);
            if (replaced && replaced->guild_id == status->guild_id)
                Report(replaced->support_id, "end", replaced->max_progress, replaced->cur_progress);
        } else {
            ProcessErrorCode(result.err_code);
        }
        Send(HelpStateUpdate::Create(status ? &*status : nullptr));
    };
    Servers().CreateSupport({Team().GuildId()}, ForThisTeam<NBrandCreateSupportResult>(this, onReply));
}

void NBrandLogic::OnGetSupportInfo() {
    const auto onReply = [this](bool ok, const NBrandGetSupportInfoResult& result) {
        if (!ok) return LogError("[NBrandLogic] OnGetSupportInfo request failed!");
        if (result.ErrorCode() != ServerErrCode::OK) return ProcessErrorCode(result.ErrorCode());
        // Stored first, because ReportFullRequest below looks up the player's request through
        // NBrandHelper.
        NBrandHelper::AddSupportInfos(result.support_statuses);
        // Hearts that have come lie in the inbox, which is marked then.
        if (result.daily_get_award_count != Team().TodayAcceptHelpCount()) Send<MailFetchFromServer>();
        // Must follow the comparison above, or the difference would be lost. With 2 noted and 3 in
        // the reply the mail is fetched and 3 is noted, so another reply with 3 doesn't fetch it
        // again.
        Team().SetTodayAcceptHelpCount(result.daily_get_award_count);
        LogInfo("[NBrandLogic] OnGetSupportInfo ,update support info ,and update daily get award count:{0}",
                result.daily_get_award_count);
        ReportFullRequest();
        Send(HelpStateUpdate::Create(nullptr));
    };
    Servers().GetSupportInfo({Team().GuildId()}, ForThisTeam<NBrandGetSupportInfoResult>(this, onReply));
}

// Once for each of the player's own.
void NBrandLogic::ReportFullRequest() {
    static constexpr const char* reported = "brand_support_id";
    const long long id = Team().LastRequestSupportId();
    const auto request = NBrandHelper::GetSupportInfo(id);
    // True only for a known request still short of its goal, such as 3 of 5. At 5 of 5 it is
    // reported, and Settings then keeps its id, so that later replies about the same request send
    // nothing.
    const bool isOpen = request && request->cur_progress != request->max_progress;
    const std::string text = "\"" + NumberText(id) + "\"";
    if (id == 0 || isOpen || Settings::GetText(reported) == text) return;
    Report(id, "full");
    Settings::Set(reported, text);
}

void NBrandLogic::OnHelpSupport(const HelpSupport& event) {
    const auto request = event.chatInfo->GetSupportInfo();
    if (!request) return;
    // The message and the id are copied, as the event and its chatInfo need not live until the
    // reply.
    const auto onReply = [this, message = *event.chatInfo, id = request->support_id](
                             bool ok, const NBrandHelpSupportInfoResult& result) {
        if (!ok) {
            ProcessErrorCode("");
            return Send(HelpStateUpdate::Create(nullptr));
        }
        if (result.ErrorCode() != ServerErrCode::OK || !result.support_status) {
            ProcessErrorCode(result.ErrorCode());
            // Looked up again by id, since the stored requests may have changed in the meantime. A
            // refused request is marked as expired, and its message is hidden through
            // BrandSetMsgInvisible.
            if (const auto status = NBrandHelper::GetSupportInfo(id)) status->IsExpire = true;
            return Send(BrandSetMsgInvisible::Create(&message));
        }
        // The daily task, the achievement and the analytics count the help only here, once the
        // servers have confirmed it.
        Send(DailyTaskProgressAdded::Create(NDailyTaskType::SendBrandEnergy, 1));
        Send(AchievementAction{.type = EAchievementType::Send_Energy, .count = 1, .notify = true});
        NBrandHelper::AddSupportInfo(*result.support_status);
        CheckNewMsg();
        Send(HelpStateUpdate::Create(&*result.support_status));
        Send(NGB_SendEnergy::Create(1));
    };
    Servers().HelpSupportInfo({Team().GuildId(), request->support_id},
                              ForThisTeam<NBrandHelpSupportInfoResult>(this, onReply));
}

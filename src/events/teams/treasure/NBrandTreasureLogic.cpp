/*
 * Runs the team chest from its opening to the granting of its reward. Points are added to the save
 * first and then sent; the reply brings the team's total, and once that reaches the target
 * CheckStatus asks whether the player is rewarded. The answer is saved, and the dialogs and the
 * button read it through NBrandTreasureHelper. ClaimChests settles the run, and until then
 * CheckBlockedOpenEvent holds back the next one. A change of team resets the player's part and
 * goes through the same steps again.
 */
#include "events/teams/treasure/NBrandTreasureLogic.h"

#include "analytics/EventRecords.h"
#include "core/bus/DebugSetValue.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/framework/NEventHelper.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/ForThisTeam.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "tables/EventTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/framework/NCalenderData.h"

DESCRIBE(NBrandTreasureLogic) {}

using Chest = NBrandTreasureHelper;
using Rewards = NChestUtils::Rewards;

std::string NBrandTreasureLogic::ActivityTag() const { return Chest::ActivityTag; }
Found<NBrandTreasureData> NBrandTreasureLogic::EventData() const { return InSave(&NUserData::BrandTreasureData); }
// EventData() is tested first because the helper reads the save without checking that there is
// one.
bool NBrandTreasureLogic::IsEventRunning() const { return EventData() && Chest::IsEventRunning(); }
bool NBrandTreasureLogic::IsEventSettling() const { return EventData() && Chest::IsCheckSettlementState(); }

void NBrandTreasureLogic::Init() {
    Listen<AddBrandTreasureScore>([this](const auto& event) { AddScore(event.addScore); });
    Listen<LoginFinished>([this](const auto&) {
        // A player whose part the servers have not yet confirmed is left to EnterTeamEvent, which
        // sends his first points.
        if (EventData()->IsJoinFirstRequest()) SendScore([](bool) {});  // what he has won without a connection
    });
    // A new level may have unlocked the teams, without which CheckBlockedOpenEvent refuses the
    // run, so the opening is tried again.
    Listen<UserDataProps::Level>([this](const auto&) {
        if (EventData()->State() != EventState::Open && NBrandHelper::IsBrandUnlock()) RefreshEventState();
    });

    const auto join = [this](const auto& event) {
        if (event.Result && event.Result->Success()) OnTeamChanged(true);
    };
    Listen<OnJoinBrandResult>(join);
    Listen<OnCreateBrandResult>(join);
    Listen<QuickJoinBrandResult>(join);
    Listen<BrandKickedOut>([this](const auto&) { OnTeamChanged(false); });
    Listen<QuitBrandResult>([this](const auto& event) {
        // The result can name another member who left; only the player's own leaving changes his
        // part.
        if (event.res == ServerErrCode::OK && event.userId == NGameRuntime::UserData()->GetUserId())
            OnTeamChanged(false);
    });
    const auto refresh = [this](const auto&) {
        if (EventData()->State() != EventState::Close || Chest::IsSettlementNotCompleted()) RefreshEventState();
    };
    Listen<BrandStateUpdate>(refresh);
    Listen<BrandRefreshActiveUsers>(refresh);

    Listen(&NBrandTreasureLogic::OnPop);
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        if (event.isEnter && (event.condition == PopCondition::logged_in || event.condition == PopCondition::m3_fail ||
                              event.condition == PopCondition::switch_room))
            EnterTeamEvent(true);
    });
    NTimerManager::Repeat(*this, 1, [this] { CheckRankExpireClear(); });
}

// --- Its runs -----------------------------------------------------------------------------------------------------

void NBrandTreasureLogic::HandleAfterEventOpen(NActivityState activityState) {
    NBaseEventLogic::HandleAfterEventOpen(activityState);
    auto& data = *EventData();
    // An open run without a team becomes a waiting one. IsEventRunning wants Open and
    // IsNotJoinEvent wants Wait, so this state decides whether the player scores or is sent to
    // find a team.
    if (data.State() != EventState::Open || NBrandHelper::IsInBrand()) return;
    LogInfo("[NBaseEventLogic.NBrandTreasureLogic] {0} HandleAfterEventOpen eventEntry {1} JoinGuildId null",
            ActivityTag(), data.EventId());
    data.SetState(EventState::Wait);
}

bool NBrandTreasureLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    // There is one record for the chest in the save, so a result that still waits must be settled
    // before another run takes its place.
    return NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || !NBrandHelper::IsBrandUnlock() ||
           Chest::IsSettlementNotCompleted();
}

void NBrandTreasureLogic::OpenNewEvent(int uniqueId, int eventId) {
    NBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    // IsEventRunning is false while the period is empty, so a run without one takes no points and
    // sends none.
    if (const auto run = NGameRuntime::UserData()->calenderData().GetRunningEvent(eventId))
        EventData()->SaveEventStatus(run->period.value_or(""), run->stableEndTime);
    DebugPrint("OpenNewEvent");
    SendBegin("start");
}

void NBrandTreasureLogic::BeginSample(const NBrandActivityRankInfo& ranks) {
    // Once set, these ranks answer RequestRanks and RequestUserInfo at once, without the network.
    if (!ranks.rank_data.empty()) sampleRanks = std::make_shared<const NBrandActivityRankInfo>(ranks);
    NBaseEventLogic::BeginSample();
    EventData()->SaveEventStatus("sample", NTimeUtils::GetLocalStableTime() + CountDown());
}

bool NBrandTreasureLogic::Close() {
    const bool isFirst = NBaseEventLogic::Close();
    // The base tells whether this call is the one that closed the run; the settlement and the
    // report below must not be repeated.
    if (!isFirst) return false;
    auto& data = *EventData();
    // The servers have not told yet whether there is a reward.
    if (!Chest::IsEventCompleted() && !data.IsNotJoinGuildEvent() && data.SettlementId() < 0)
        data.SaveSettlementData("", -1);
    SendEnd("end", "");
    return true;
}

std::vector<std::string> NBrandTreasureLogic::GetEventManuallyBundleNames() const {
    // While a result waits its artwork is still needed: OpenDialog and OnPop do not show the
    // reward dialog before the bundle is ready.
    if (!Chest::IsSettlementNotCompleted() || !EventRow()) return {};
    return {EventRow()->ResName};
}

void NBrandTreasureLogic::CheckRankExpireClear() {
    const auto data = EventData();
    // Called every second by the timer from Init, even when there is no save. The limit is 15 * 24
    // * 3600 = 1296000 seconds after closing; at exactly that age the result is still kept.
    if (!data || !Chest::IsSettlementNotCompleted() ||
        NTimeUtils::GetLocalStableTime() - data->EventCloseTime() <= Chest::settlementTime)
        return;
    LogInfo("[NBaseEventLogic.NBrandTreasureLogic] ExpireClear");
    DebugPrint("CheckRankExpireClear");
    data->ExpireClear();
    RefreshEventState();
}

// --- Points -------------------------------------------------------------------------------------------------------

void NBrandTreasureLogic::AddScore(int score, std::function<void()> callback) {
    // The callback is run on the early return too, so callers can chain the next step without
    // knowing whether the points counted.
    if (!callback) callback = [] {};
    if (!Chest::BrandTreasureChestEntry() || !Chest::IsEventRunning() || Chest::IsJoinGuildFinish()) return callback();
    // Set anew with each accepted call; the 0 points of EnterTeamEvent therefore leave the button
    // nothing to show.
    Chest::LastAddScore = score;
    EventData()->AddScore(score);
    SendScore([=, this](bool) {
        // Compared whether or not the sending worked, with the last team total known. With a
        // target of 300, a reply of 302 leads to CheckStatus, and the callback then waits for its
        // answer.
        const bool isFull = Chest::TargetScore() <= EventData()->GuildScore();
        isFull ? CheckStatus(callback) : callback();
        SendPoint(score);
    });
}

void NBrandTreasureLogic::SendScore(std::function<void(bool ok)> callback) {
    auto& data = *EventData();
    if (NGameRuntime::Instance()->IsOffline() || !Chest::BrandTreasureChestEntry() || !Chest::IsEventRunning() ||
        Chest::IsJoinGuildFinish())
        return callback(false);
    const auto onReply = [=, this](bool ok, const NBrandActivityUpdateRankScore& reply) {
        const bool isTaken = ok && reply.ErrorCode() == ServerErrCode::OK;
        if (isTaken) {
            auto& record = *EventData();
            record.SyncScore(static_cast<int>(reply.guild_score), static_cast<int>(reply.self_score));
            // The flag is tested before it is set, so "begin" is reported for the first accepted
            // points and not for later ones. SyncScore comes before, since the report carries the
            // team's total.
            if (!record.IsJoinFirstRequest()) SendBegin("begin");
            record.SetIsJoinFirstRequest(true);
        }
        callback(isTaken);
        // Left to the end, because OnTeamChanged listens to this and resets the player's part,
        // which the callback may still want to read.
        if (ok && reply.ErrorCode() == ServerErrCode::NotHaveGuildYet) Send<BrandKickedOut>();
    };
    // Sends the score held by the save, not the last gain, so points whose request failed go along
    // with the next one.
    NGameNetwork::Instance()->GuildActivityUpdateRankScore({.activity_id = data.EventId(),
                                                            .guild_id = Chest::JoinGuildId(),
                                                            .period = data.Period(),
                                                            .self_score = data.Score()},
                                                           ForThisTeam<NBrandActivityUpdateRankScore>(this, onReply));
}

void NBrandTreasureLogic::RequestRanks(std::function<void(const Ranks& ranks)> callback) {
    if (sampleRanks) return callback(sampleRanks);
    const auto onRanks = [=, this](bool ok, const NBrandActivityRankInfo& reply) {
        const auto own = reply.SelfBrandUserRankItemData();
        // The list must be that of the present team and contain the player's own row; otherwise
        // the callback gets null, as it does after a failed request.
        const bool isGood = ok && reply.ErrorCode() == ServerErrCode::OK && reply.guild_info &&
                            reply.guild_info->guild_id == Chest::JoinGuildId() && own;
        // Synced before the callback, so that the save and the list show the same points.
        if (isGood) EventData()->SyncScore(static_cast<int>(reply.guild_score), static_cast<int>(own->score));
        callback(isGood ? std::make_shared<const NBrandActivityRankInfo>(reply) : nullptr);
        if (ok && reply.ErrorCode() == ServerErrCode::NotHaveGuildYet) Send<BrandKickedOut>();
    };
    // The points go first so that the list can include them. Whether they were taken is ignored:
    // with a full chest SendScore refuses at once, and the list is wanted all the same.
    SendScore([=, this](bool) {
        const auto& data = *EventData();
        if (data.EventId() < 1 || data.UniqueId() < 1 || NGameRuntime::Instance()->IsOffline()) return callback({});
        NGameNetwork::Instance()->GetGuildActivityGetRankInfo(
            {.activity_id = data.EventId(), .guild_id = Chest::JoinGuildId(), .period = data.Period()},
            ForThisTeam<NBrandActivityRankInfo>(this, onRanks));
    });
}

// --- The result ---------------------------------------------------------------------------------------------------

void NBrandTreasureLogic::RequestUserInfo(std::function<void(bool ok)> callback) {
    if (!callback) callback = [](bool) {};
    if (sampleRanks) return callback(true);
    const auto& data = *EventData();
    if (NGameRuntime::Instance()->IsOffline() || data.EventId() < 1 || data.Period().empty()) return callback(false);
    // The run is remembered when asking. If another has been opened by the time of the reply, the
    // answer is dropped instead of being saved as the result of the new run.
    const auto onInfo = [=, this, run = data.UniqueId()](bool ok, const NBrandActivityGetUserInfo& reply) {
        auto& record = *EventData();
        if (!ok || reply.ErrorCode() != ServerErrCode::OK || record.UniqueId() != run) return callback(false);
        if (!reply.reward_guild.empty()) {
            record.SaveSettlementData(reply.reward_guild, static_cast<int>(reply.reward_rank));
            Chest::LastAddScore = 0;
            // No reward although the team has reached the target: the chest was filled without
            // him. The row is checked first because TargetScore is 0 without one.
            RefreshEventState();
        } else if (Chest::BrandTreasureChestEntry() && Chest::IsEventRunning() &&
                   reply.guild_score >= Chest::TargetScore()) {
            record.SetIsNotJoinGuildEvent(true);
            RefreshEventState();
        }
        DebugPrint("OnGuildActivityGetUserInfo");
        // True means only that the servers have answered; callers must still ask IsHaveReward.
        callback(true);
    };
    NGameNetwork::Instance()->GuildActivityGetUserInfo({.activity_id = data.EventId(), .period = data.Period()},
                                                       ForThisTeam<NBrandActivityGetUserInfo>(this, onInfo));
}

void NBrandTreasureLogic::CheckStatus(std::function<void()> callback) {
    if (!callback) callback = [] {};
    // While one request is under way, further callers are called back at once, without waiting for
    // its answer.
    if (isAskingStatus || NGameRuntime::Instance()->IsOffline() || EventData()->State() == EventState::Close ||
        Chest::IsHaveReward() || Chest::IsEventCompleted())
        return callback();
    // Must be set before the request, which can call back immediately; set afterwards, it would
    // stay true and block later checks.
    isAskingStatus = true;
    RequestUserInfo([=, this](bool) {
        isAskingStatus = false;
        callback();
    });
}

Rewards NBrandTreasureLogic::ClaimChests() {
    if (!Chest::IsSettlementNotCompleted()) return {};
    auto& data = *EventData();
    const auto row = Chest::BrandTreasureChestEntry();
    std::vector<int> chests;
    // Without a reward or a table row the list stays empty and the run is settled nevertheless.
    // With rank 1 and a ChestCount of 3 he gets the chest of the team and the one at index 1, and
    // the reports name ranking 2.
    if (Chest::IsHaveReward() && row) {
        chests.push_back(row->BrandTreasureChest);
        if (Chest::GetRankHasReward(data.RewardRank())) chests.push_back(row->GetChestByIndex(data.RewardRank()));
    }
    SendEnd("settlement", chests.empty() ? "fail" : "success");
    for (const int chest : chests)
        Send(NGB_Brand_Chest_Reward{.eventId = NumberText(data.EventId()),
                                    .activityId = NumberText(data.UniqueId()),
                                    .point = data.Score(),
                                    .ranking = data.RewardRank() + 1,
                                    .chestId = NumberText(chest),
                                    .guildId = Chest::JoinGuildId()});
    auto rewards = NChestUtils::GrantChest(chests, EventRow() ? EventRow()->ResName : "");
    // Comes after the choice of chests and the reports, which depend on the unsettled result. Once
    // the run counts as completed, a second call returns nothing.
    data.CompletedSettlement();
    Chest::LastAddScore = 0;
    return rewards;
}

// --- The player's team --------------------------------------------------------------------------------------------

// His first points, none, tell the servers that he takes part.
void NBrandTreasureLogic::EnterTeamEvent(bool isInTeam) {
    constexpr int StatusRequestMinInterval = 20;
    const auto check = [this] {
        const int now = NTimeUtils::GetLocalStableTime();
        // At most one check in this many seconds: after one at 100, a call at 120 is dropped and
        // one at 121 goes through.
        if (now - lastStatusTime <= StatusRequestMinInterval) return;
        lastStatusTime = now;
        CheckStatus();
    };
    // A newcomer is announced first and the status is asked after that reply; otherwise the
    // servers could be asked about someone they do not know yet.
    if (isInTeam && !EventData()->IsJoinFirstRequest())
        AddScore(0, check);
    else
        check();
}

void NBrandTreasureLogic::OnTeamChanged(bool isInTeam) {
    if (EventData()->State() == EventState::Close) return;
    EventData()->ResetJoinData();
    SendPoint(0);
    RefreshEventState();
    // Lifts the waiting time, so that the change of team is checked at once even if the last check
    // was a moment ago.
    lastStatusTime = 0;
    EnterTeamEvent(isInTeam);
}

// --- Its dialogs --------------------------------------------------------------------------------------------------

void NBrandTreasureLogic::OnPop(const TryPopDialog& event) {
    if (event.eventType == PopEvent::brand_treasure_chest_start) {
        event.trigger(ShowBeginDialogOnce());
    } else if (event.eventType == PopEvent::brand_treasure_chest_end) {
        const bool isDue =
            IsBundleReady() && !NGameRuntime::Instance()->IsOffline() && Chest::IsSettlementNotCompleted();
        // A player who has left his team still sees the dialog if his reward is already known.
        const bool isMember = NBrandHelper::IsInBrand() || Chest::IsHaveReward();
        event.trigger(isDue && isMember ? ShowMainBrandChestRewardDialog() : nullptr);
        // Nothing is shown this time. If the servers do report a reward, it makes isMember true at
        // the next pop.
        if (isDue && !isMember) ForgetUnlessRewarded();
    }
}

// Without a team the chest is none of his concern, but he may have helped one that he has left.
void NBrandTreasureLogic::ForgetUnlessRewarded() {
    RequestUserInfo([this](bool ok) {
        // After a failed request the result is kept, and a later pop asks again.
        if (!ok || Chest::IsHaveReward()) return;
        ClaimChests();  // none, and the next run may begin
        RefreshEventState();
    });
}

Ref<NGameDialogBase> NBrandTreasureLogic::ShowBeginDialogOnce() {
    const auto& data = *EventData();
    // The setting holds the id of the last run announced, -1 if there was none. It is written only
    // after these tests, so a run whose bundle is not ready yet is still announced later.
    if (!IsBundleReady() || Chest::IsEventCompleted() || IsEventSettling() || data.State() == EventState::Close ||
        Settings::GetInt(Chest::KEY_SHOW_JOIN_BEGIN_DILAOG, -1) == data.UniqueId())
        return {};
    Settings::Set(Chest::KEY_SHOW_JOIN_BEGIN_DILAOG, data.UniqueId());
    return ShowMainBrandChestBeginDialog();
}

Ref<NGameDialogBase> NBrandTreasureLogic::ShowMainBrandChestBeginDialog() {
    return PushDialog("Main_Brand_Chest_Begin_Dialog");
}
Ref<NGameDialogBase> NBrandTreasureLogic::ShowMainBrandChestRewardDialog() const {
    return PushDialog("Main_Brand_Chest_Reward_Dialog");
}

Ref<NGameDialogBase> NBrandTreasureLogic::ShowMainBrandChestDetailDialog() {
    if (!Chest::IsEventRunning() || NUIManager::Instance()->FindDialogByName("Main_Brand_Chest_Detail_Dialog"))
        return {};
    // The dialog needs the details of the team. Without them they are requested and the player
    // gets a tip; he has to open it again himself.
    if (NBrandHelper::DetailData()) return PushDialog("Main_Brand_Chest_Detail_Dialog");
    Send(PromptShowTip::Create("TID_UI_NO_NETWORK_SYSTEM_DESC"));
    Send(GetBrandInfo{.IsSelfBrand = true});
    return {};
}

Ref<NGameDialogBase> NBrandTreasureLogic::OpenDialog() {
    if (NGameRuntime::Instance()->IsOffline())
        return NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
    if (!IsBundleReady()) {
        Send(PromptShowTip::Create("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD"));
        return {};
    }
    // A result goes before the announcement, and the announcement before the details. A player
    // without a team gets the begin dialog each time, since the details need a running event.
    if (IsEventSettling()) return ShowMainBrandChestRewardDialog();
    if (const auto dialog = ShowBeginDialogOnce()) return dialog;
    return Chest::IsNotJoinEvent() ? ShowMainBrandChestBeginDialog() : ShowMainBrandChestDetailDialog();
}

// --- Reports ------------------------------------------------------------------------------------------------------

static int MemberCount() {
    const auto team = NBrandHelper::DetailData();
    // Reported as 0 without a team, and also while its details are not there.
    return NBrandHelper::IsInBrand() && team ? team->current_member_count : 0;
}

void NBrandTreasureLogic::SendBegin(const char* action) {
    const auto& data = *EventData();
    // "start" marks the opening of the run, "begin" the first points that the servers accept.
    Send(NGB_Brand_Chest_Begin{.eventId = NumberText(data.EventId()),
                               .activityId = NumberText(data.UniqueId()),
                               .pointGain = static_cast<int>(data.GuildScore()),
                               .count = MemberCount(),
                               .action = action,
                               .guildId = Chest::JoinGuildId()});
}

void NBrandTreasureLogic::SendEnd(const char* action, const char* result) {
    const auto& data = *EventData();
    // Close reports "end" with no result, ClaimChests "settlement" with one. The ranking counts
    // from 1, so the rank of -1 that Close saves is reported as 0.
    Send(NGB_Brand_Chest_End{.eventId = NumberText(data.EventId()),
                             .activityId = NumberText(data.UniqueId()),
                             .point = data.Score(),
                             .pointGain = static_cast<int>(data.GuildScore()),
                             .ranking = data.RewardRank() + 1,
                             .count = MemberCount(),
                             .action = action,
                             .result = result,
                             .guildId = Chest::JoinGuildId()});
}

void NBrandTreasureLogic::SendPoint(int addNum) {
    const auto& data = *EventData();
    // The report names what scores, which comes from the table row. Points of 0 are reported too,
    // after a change of team or on first taking part.
    if (!Chest::BrandTreasureChestEntry()) return;
    Send(NGB_Brand_Chest_Point{.eventId = NumberText(data.EventId()),
                               .activityId = NumberText(data.UniqueId()),
                               .flag = Chest::GetTargetName(),
                               .addNum = addNum,
                               .afterNum = data.Score(),
                               .pointGain = static_cast<int>(data.GuildScore()),
                               .guildId = Chest::JoinGuildId()});
}

void NBrandTreasureLogic::DebugPrint(const char* tag) const {
    const auto& data = *EventData();
    const std::string text = Format(
        "cs:{0} gs:{1} joinGId:{2} rGld:{3} settId:{4} rRank:{5} receivedId:{6} closeTime:{7} joinRequest:{8} "
        "IsNotJoin:{9}",
        data.Score(), data.GuildScore(), Chest::JoinGuildId(), data.RewardGuild(), data.SettlementId(),
        data.RewardRank(), data.ReceiveUniqueId(), data.EventCloseTime(), data.IsJoinFirstRequest(),
        data.IsNotJoinGuildEvent());
    LogInfo("[NBaseEventLogic.NBrandTreasureLogic] {0} {1}", tag, text);
    NEventManager::Instance()->Send(DebugSetValue::Create("BrandTreasure", text));
}

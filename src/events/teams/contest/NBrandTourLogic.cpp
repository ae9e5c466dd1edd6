/*
 * Drives the contest from bus events: points from levels, joining or leaving a team, log-in and
 * requests for pop-ups. Points go into the save first, then to the servers, and after that the
 * rank lists are asked for again; NotifySelfBrandRank tells the button to read the place from the
 * save. Closing a run starts its settlement, which holds back the next run until the result is
 * dealt with. The cached lists belong to one team and are dropped whenever the player changes it.
 */
#include "events/teams/contest/NBrandTourLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/framework/NEventHelper.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/BrandTourEvents.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "home/main/PopEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBrandTourLogic) {}

using Tour = NBrandTourHelper;
using NBrandTourEvent::NotifySelfBrandRank;

std::string NBrandTourLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_BRAND_TOURNAMENT; }
Found<NBrandTourData> NBrandTourLogic::EventData() const { return InSave(&NUserData::BrandTourData); }
bool NBrandTourLogic::IsEventRunning() const { return EventData() && Tour::IsEventOpen(); }
bool NBrandTourLogic::IsEventSettling() const { return EventData() && Tour::IsEventSettling(); }

void NBrandTourLogic::Init() {
    Listen(&NBrandTourLogic::AddScore);
    // The result carries a user id, and only the player's own successful exit counts.
    Listen<QuitBrandResult>([this](const auto& event) {
        if (event.res == ServerErrCode::OK && event.userId == NGameRuntime::UserData()->GetUserId()) OnTeamLeft();
    });
    Listen<BrandKickedOut>([this](const auto&) { OnTeamLeft(); });
    const auto join = [this](const auto& event) {
        if (event.Result && event.Result->Success()) OnTeamJoined();
    };
    Listen<OnJoinBrandResult>(join);
    Listen<OnCreateBrandResult>(join);
    Listen<QuickJoinBrandResult>(join);
    Listen(&NBrandTourLogic::OnPop);
    Listen<LoginFinished>([this](const auto&) {
        // The flag is ignored: the ranks are asked for whether or not the points could be sent.
        const auto ask = [this](bool) { AskForRank(); };
        TakesPoints() ? SendBrandTourInfo(ask) : ask(false);  // first what he has won without a connection
    });
    Listen<UserDataProps::Level>([this](const auto&) { RefreshEventState(); });
    NTimerManager::Repeat(*this, 1, [this] { UpdateStatus(); });
}

// --- Its runs -----------------------------------------------------------------------------------------------------

bool NBrandTourLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    // A waiting result blocks a new run, which would otherwise take over the save before the
    // player has seen it.
    return NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || Tour::IsEventSettling() ||
           !NBrandHelper::IsBrandUnlock();
}

// The log-in comes before the calendar opens the run.
void NBrandTourLogic::OpenNewEvent(int uniqueId, int eventId) {
    NBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    AskForRank();
}

// The notice goes out after a failed answer too, so listeners must cope with an unchanged place or
// with -1.
void NBrandTourLogic::AskForRank() {
    RequestBrandTourInfo([this](bool, const Teams&) { Send<NotifySelfBrandRank>(); });
}

bool NBrandTourLogic::Close() {
    const bool isFirst = NBaseEventLogic::Close();
    // Only the first close starts the settlement; a repeated one must not bring back a result that
    // is already settled. The id is read after the base class has closed the run.
    if (isFirst) EventData()->StartSettlement(EventData()->CloseUniqueId());
    return isFirst;
}

std::vector<std::string> NBrandTourLogic::GetEventManuallyBundleNames() const {
    // The files are still needed once the run is over, because the end dialog opens only when the
    // bundle is ready.
    if (!IsEventSettling() || !EventRow()) return {};
    return {EventRow()->ResName};
}

void NBrandTourLogic::BeginSample(std::string_view name, NBrandRankListData teams, NBrandUserRankData members) {
    // An empty team list sets no sample lists.
    if (!teams.rank_data.empty())
        sampleLists = {std::make_shared<const NBrandRankListData>(std::move(teams)),
                       std::make_shared<const NBrandUserRankData>(std::move(members))};
    if (const auto run = NEventHelper::BeginSampleRun(ActivityTag(), name))
        EventData()->Open(EventState::Open, true, {.UniqueId = run->first, .EventId = run->second});
}

// Gives up a waiting result when the player has no team or the time for prizes has passed. In a
// team, a result 10 days old stays and one 16 days old is dropped; without a team it goes at the
// next call.
void NBrandTourLogic::UpdateStatus() {
    const auto data = EventData();
    if (!data || data->SettlementId() < 1 || (NBrandHelper::IsInBrand() && !Tour::IsEventExpired())) return;
    CompleteWithoutResult();
}

// --- Points -------------------------------------------------------------------------------------------------------

void NBrandTourLogic::AddScore(const AddBrandTourScore& event) {
    // A level without points adds nothing but still refreshes the lists.
    if (event.Score < 1) {
        LogInfo("<BrandTour> Cannot Add Score When Score Is Zero.");
        return RequestBrandTourInfo();
    }
    if (!Tour::IsEventOpen()) return LogInfo("<BrandTour> Cannot Add Score When Event Is Closed.");
    if (!NBrandHelper::IsInBrand()) return LogInfo("<BrandTour> Cannot Add Score When Not In Any Brands.");
    auto& data = *EventData();
    Tour::LastScore = event.Score;
    // Saved before sending, so a failed request loses no points. The whole score is sent, not the
    // addition: at 40, a gain of 5 sends 45, and if that fails, a later gain of 3 sends 48.
    data.AddScore(event.Score);
    SendBrandTourInfo([this](bool ok) {
        if (!ok) return LogError("<BrandTour> Send Tournament Info Failed!");
        // The lists are asked for only after the servers have taken the points, so that the answer
        // can include them.
        RequestBrandTourInfo();
    });
    Send(NGB_GuildPoint{.eventId = NumberText(data.EventId()),
                        .activityId = NumberText(data.UniqueId()),
                        .flag = event.Uid,
                        .addNum = event.Score,
                        .afterNum = data.Score()});
}

// The callback must not be empty, as it is called directly when there is nothing to send: offline,
// no team, no contest or rank id, or a score below 1.
void NBrandTourLogic::SendBrandTourInfo(std::function<void(bool ok)> callback) {
    const auto contest = Tour::TournamentEntry();
    const int score = EventData()->Score();
    if (NGameRuntime::Instance()->IsOffline() || !NBrandHelper::IsInBrand() || !contest || contest->RankId.empty() ||
        score < 1)
        return callback(false);
    NGameNetwork::Instance()->BrandUpdateUserRankScore(contest->RankId, score, Bind(this, std::move(callback)));
}

// --- Another team -------------------------------------------------------------------------------------------------

void NBrandTourLogic::OnTeamLeft() {
    teamsCache = {};
    membersCache = {};
    EventData()->SetSelfBrandRank(-1);
    EventData()->SetIsSendBeginBi(false);
    Send<NotifySelfBrandRank>();
}

// Points for a team stay with it. Those of the player's own chests go on.
void NBrandTourLogic::OnTeamJoined() {
    teamsCache = {};
    membersCache = {};
    if (NBattlePassHelper::IsActivityOpen() && NBattlePassHelper::EventData().NeedSendBrandGiftMsg())
        NBattlePassLogic::PostGift();
    auto& data = *EventData();
    if (Tour::IsEventOpen()) {
        // Read before the score is cleared, because the record reports the loss as a negative
        // gain: 40 points give an addNum of -40.
        const int lost = data.Score();
        data.ClearScore();
        Send(NGB_GuildPoint{.eventId = NumberText(data.EventId()),
                            .activityId = NumberText(data.UniqueId()),
                            .addNum = -lost,
                            .afterNum = data.Score()});
    }
    data.ClearLastRankData();
    // Until this is set again, OpenDialog leads to the begin dialog instead of the main one.
    Tour::IsBrandInTournament = false;
    AskForRank();
}

// --- Its dialogs --------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NBrandTourLogic::PushOnce(const std::string& name) const {
    return NUIManager::Instance()->FindDialogByName(name) ? nullptr : PushDialog(name);
}

static bool IsPk() { return Tour::GetTournamentType() == BrandTournamentType::brand_pk; }

// The order of the checks matters. Connection and files come first, since each failure has its own
// message. A waiting result comes before a running contest. The main dialog needs a team, a team
// that is counted and a begin dialog already seen; if one is missing, the begin dialog opens, also
// for a player without a team.
Ref<NGameDialogBase> NBrandTourLogic::OpenDialog() {
    if (NGameRuntime::Instance()->IsOffline())
        return NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
    if (!IsBundleReady()) {
        Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
        return {};
    }
    if (IsEventSettling()) return OpenEndDialog();
    if (!IsEventRunning()) return {};
    const bool isIn = NBrandHelper::IsInBrand() && Tour::IsBrandInTournament && EventData()->HasPopupBeginDialog();
    return isIn ? OpenMainDialog() : OpenBeginDialog();
}

Ref<NGameDialogBase> NBrandTourLogic::OpenMainDialog() {
    return PushOnce(IsPk() ? "Main_Brand_Pk_Dialog" : "Main_Brand_Tour_Detail_Dialog");
}

Ref<NGameDialogBase> NBrandTourLogic::OpenBeginDialog() {
    // Marked as seen before it is pushed, so OnPop does not offer it again and the next OpenDialog
    // can go on to the main dialog.
    EventData()->PopupBeginDialog();
    return PushOnce(IsPk() ? "Main_Brand_Pk_Begin_Dialog" : "Main_Brand_Tournament_Begin_Dialog");
}

// A tour uses the same dialog during and after its run; a match has one of its own for the end.
Ref<NGameDialogBase> NBrandTourLogic::OpenEndDialog() const {
    return PushOnce(IsPk() ? "Main_Brand_Pk_End_Dialog" : "Main_Brand_Tour_Detail_Dialog");
}

Ref<NGameDialogBase> NBrandTourLogic::OpenPkHelpDialog() const { return PushOnce("Main_Brand_Pk_Help_Dialog"); }

// For its two event types this calls the trigger in every case, with null when there is nothing to
// show. Other types are left without a call.
void NBrandTourLogic::OnPop(const TryPopDialog& event) {
    if (event.eventType == PopEvent::brand_pk_start) {
        if (EventData()->State() == EventState::Wait) RefreshEventState();  // its files may have come by now
        // Worked out after the refresh above, which can turn a waiting run into an open one.
        const bool isDue = IsEventRunning() && IsBundleReady() && !EventData()->HasPopupBeginDialog();
        event.trigger(isDue ? OpenBeginDialog() : nullptr);
    } else if (event.eventType == PopEvent::brand_pk_end) {
        event.trigger(IsEventSettling() && IsBundleReady() ? OpenEndDialog() : nullptr);
    }
}

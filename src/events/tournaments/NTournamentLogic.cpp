/*
 * Carries a contest from its start in the calendar to the prizes at its end. The events wired in
 * registerEvents lead to UpdateTournamentData, which closes a run that is over and opens the next
 * one once nothing is left to settle. Points go into the user record first and then to the rank
 * code, whose list comes back as lastOwnList and decides what PopUp may show. CompleteCup and
 * CompleteRace both end in Settle, which grants the chests, completes the settlement in the record
 * and then shows its dialogs one after another. The record holds the progress;
 * Helper::TournamentState is only derived from it and from the calendar.
 */
#include "events/tournaments/NTournamentLogic.h"

#include "analytics/EventRecords.h"
#include "core/bus/Ask.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "events/tournaments/cup/DivisionDialogs.h"
#include "home/main/NPopDialogLogic.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/ShareEvents.h"
#include "tables/EventTables.h"
#include "tables/MainTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Switches.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NTournamentLogic) {}

using Helper = NTournamentHelper;

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

// A/B groups whose events had days of their own may bring a contest along whose row is gone. It goes on as it began.
static TableRow<NTableEvent> EventOfOldGroup() {
    const bool isOld = (Data().IsOpen() || !Data().lastRankId().empty()) &&
                       NGameTableTools::NeedToMigrateActivityDataToCalendar(Data().EventId());
    return isOld ? Helper::GetTournamentEvent(Data().TournamentId()) : nullptr;
}

static bool IsOldGroupActivityOpen() {
    const auto event = EventOfOldGroup();
    if (!event || !Data().IsOpen()) return false;
    // The end day itself is left out, and a span that does not go upwards runs into the next week:
    // from 2 to 5 is 3 days, from 6 to 2 is 2 - 6 + 7 = 3, and from 4 to 4 is a whole 7.
    const int days = event->EndDay - event->StartDay + (event->StartDay < event->EndDay ? 0 : 7);
    return NTimeUtils::GetNormalRefreshTime() <
           NActivityHelper::GetLoopActivityStartDateByUniqueId(Data().EventUniqueId()).AddDays(days);
}

std::string NTournamentLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }
bool NTournamentLogic::IsEventRunning() const { return Helper::TournamentState == NTournamentState::OPEN; }
bool NTournamentLogic::IsEventSettling() const { return Helper::IsSettlementNotCompleted(); }
int NTournamentLogic::CurrentEventId() const {
    // Data() goes through UserData() without a check, so both uses are guarded here, and without
    // user data the id is 0. A contest of an old group answers with the event that opens its
    // tournament now, not with the id in its record.
    const auto old = NGameRuntime::UserData() ? EventOfOldGroup() : nullptr;
    return old ? old->Id : NGameRuntime::UserData() ? Data().EventId() : 0;
}

void NTournamentLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    // These are statics that outlive this object, so a reset of the process state has to put them
    // back by hand.
    ProcessState::OnReset([] {
        Helper::TournamentState = NTournamentState::CLOSE;
        Helper::ChangeScore = 0;
        Helper::isShowTips = false;
    });
    const auto update = [this](const auto&) { UpdateTournamentData(); };
    const auto updateOwn = [this](const auto& event) {
        if (event.activityTag == ActivityTag()) UpdateTournamentData();
    };
    Listen<ActivityStart>(updateOwn);
    Listen<ActivityEnd>(updateOwn);
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == ActivityTag()) UpdateTournamentData();
    });
    Listen<LoginFinished>([this](const auto&) {
        // The update comes first, because IsEventRunning reads the state that it sets.
        UpdateTournamentData();
        if (IsEventRunning()) SendTournamentRank();  // what he has won without a connection
    });
    Listen<CalenderInitialized>(update);  // now what has ended can be closed
    // UpdateTournamentState asks for a check; TournamentUpdateState, sent at the end of that
    // check, reports the result. Listening to the second one here would make each update set off
    // another.
    Listen<UpdateTournamentState>(update);
    // UpdateTournamentData holds the next run back while prizes are waiting, so the end of a
    // settlement is the moment to look again.
    Listen<TournamentSettlementCompleted>(update);
    Listen<AddTournamentScore>([this](const auto& event) { AddScore(event.addScore); });
    Listen(&NTournamentLogic::CompleteCup);
    Listen(&NTournamentLogic::CompleteRace);
    Listen<TryPopDialog>([this](const auto& event) {
        static constexpr PopEvent own[] = {PopEvent::square_tournament_detail, PopEvent::square_tournament_rank,
                                           PopEvent::square_tournament_end};
        if (Contains(own, event.eventType)) event.trigger(PopUp(event.eventType));
    });
    // Among others that pop up it has a turn of its own.
    const auto showNext = [this] {
        if (!NPopDialogLogic::ShowingPopDialog()) BehaviourExt::Delay(*this, 0.1f, [] { ShowTournamentDetail(false); });
    };
    Listen<NewFeatureShown>([showNext](const auto& event) {
        if (event.entry && event.entry->Id == "squre_tournament") showNext();
    });
    Listen<CloseTournamentRankDialog>([showNext](const auto& event) {
        if (event.isLastRank) showNext();
    });
    Listen<TournamentGetDivisionTourId>([](const auto& event) {
        // The callback is called in either case, and gets -1 without an event or when the event
        // opens no tournament for this player.
        const int id = event.eventEntry ? Helper::GetTournamentIdForEventParam(event.eventEntry->Id).first : -1;
        if (event.callBack) event.callBack(id);
    });
    ListenForRanks();
    UpdateTournamentData();  // one that goes on without a connection
}

// --- Its runs -------------------------------------------------------------------------------------------------------

// Two contests may begin on the same day.
static bool IsOfRecord(int eventId, int run) { return Data().EventUniqueId() == run && Data().EventId() == eventId; }

void NTournamentLogic::UpdateTournamentData() {
    if (!NActivityHelper::Instance().IsInitialized) return;
    const int eventId = Helper::GetTournamentEventId(),
              run = eventId < 0 ? -1 : NActivityHelper::GetLoopActivityUniqueId(eventId);
    // The state falls back to CLOSE on each pass, and Open sets it to OPEN again for a run that
    // goes on. A contest of an old group is open by its own dates, so it skips both CloseEndedRun
    // and Open, which would find no match for it in the calendar.
    Helper::TournamentState = IsOldGroupActivityOpen() ? NTournamentState::OPEN : NTournamentState::CLOSE;
    if (!IsEventRunning() && CloseEndedRun(eventId, run) && eventId > 0 && !Helper::IsSettlementNotCompleted())
        Open(eventId, run);
    if (Helper::IsSettlementNotCompleted() && EventRow() && !IsBundleReady())  // its end is shown in its own dialogs
        Send(ActivityLoadBundleManually{.bundleName = std::string(EventRow()->ResName)});
    Send(TournamentUpdateState::Create(Helper::TournamentState));
}

bool NTournamentLogic::CloseEndedRun(int eventId, int run) {
    auto& data = Data();
    if (data.IsOpen() && !IsOfRecord(eventId, run)) {
        // Until the calendar is there, an event that seems to be missing may just not be known
        // yet, and closing would end a run that still goes on. The answer is then false, and
        // UpdateTournamentData opens nothing either. A beginner tournament does not wait for this.
        if (!NEventHelper::IsActivityAndCalenderInit() && !Helper::IsBeginnerTournament(data.TournamentId()))
            return false;
        data.Close();
        Settings::Delete(Helper::LastScoreSetting);
        if (Helper::IsTournamentRaceType())
            Send(NGB_SendTournamentRaceBi{.act_type = NumberText(data.EventId()),
                                          .action = "end",
                                          .flag = NumberText(data.CloseEventUniqueId()),
                                          .point = data.score()});
        // With a list to settle, the chests on the way stay where they are, since CompleteRace
        // takes them along with the prize.
        if (data.lastRankId().empty()) GrantForgottenChests();
    }
    // Lists are kept for two weeks. Without its row there is no dialog that could show it.
    constexpr int kept = 14 * GameUtils::ONE_DAY;
    const long long closed = data.lastrankCloseTime() + NTimeUtils::GetNormalOffsetTime();
    // A close time of 0 means that none is known; it is tested first, as it would otherwise look
    // older than any limit. A list that closed exactly 14 days ago is still kept.
    const bool isForgotten = data.lastrankCloseTime() > 0 && NTimeUtils::StableServerTime() - closed > kept;
    if (!data.lastRankId().empty() && !data.IsOpen() && (isForgotten || !EventRow())) data.SetLastRankId("");
    return true;
}

void NTournamentLogic::Open(int eventId, int run) {
    auto& data = Data();
    const auto [tournamentId, division] = Helper::GetTournamentIdForEventParam(eventId);
    const bool isKnown = IsOfRecord(eventId, run);
    // Nothing is opened for a tournament without a row, nor for a run that the record knows and
    // has already closed: a finished run must not start a second time on the same day.
    if (!NTableManager::GetTournamentByID(tournamentId) || (isKnown && !data.IsOpen())) return;
    Helper::TournamentState = NTournamentState::OPEN;
    // A run that is open in the record only needed its state back. The steps below would begin its
    // record anew.
    if (isKnown) return;
    // This has to come before data.Open, because the chests are looked up through the tournament
    // in the record, which is about to be replaced.
    GrantForgottenChests();
    LogInfo("Tour SetTournamentState eventUniqueId:{0} TournamentId:{1} divisionIndex:{2}->{3}", run, tournamentId,
            data.DivisionIndex(), division);
    data.Open(run, tournamentId, eventId, true);
    // Without a division for this event (-1) the record keeps the one it has.
    if (division != -1) data.SetDivisionIndex(division);
    Send(EventOpen::Create(ActivityTag()));
}

void NTournamentLogic::BeginContest(int eventId) {
    constexpr int length = 59 * 3600;  // seconds
    auto& calendar = NGameRuntime::UserData()->calenderData();
    // The earlier run of the event is ended first, and the run id is read only after the calendar
    // has started the new one, since Open compares it with the record. The length is 59 * 3600 =
    // 212400 seconds.
    calendar.EndEvent(eventId);
    calendar.RunBeginnerEvent(eventId, length);
    Open(eventId, NActivityHelper::GetLoopActivityUniqueId(eventId));
}

static std::vector<int> TakeChestsOnTheWay() {
    std::vector<int> chests;
    const auto tournament = Helper::GetTournamentTableEntry();
    // Goes from the last chest to the first: with a RewardCount of 3 the indexes are 2, 1, 0, so
    // the furthest chest is at the front of the result, and without a tournament the loop does not
    // run. Each chest is marked as received at once, so a later call does not hand it out again.
    for (int i = tournament ? tournament->RewardCount : 0; i-- > 0;) {
        if (!Helper::IsProcChestCanClaim(i)) continue;
        chests.push_back(tournament->GetRewardByIndex(i));
        Data().ReceiveProcReward(i);
    }
    return chests;
}

// Of a race that had no place in a list of the servers: he never sees its end. When he is home he is told.
void NTournamentLogic::GrantForgottenChests() {
    auto rewards = NChestUtils::GrantChest(TakeChestsOnTheWay(), Helper::GetBiSlotName());
    // Appended and not assigned, as chests of more than one run may gather before PopUp gets to
    // show them.
    std::ranges::move(rewards, std::back_inserter(forgotten));
}

void NTournamentLogic::AddScore(int points) {
    if (!IsEventRunning() || points < 1) return;
    auto& data = Data();
    // The record gets the points before anything is sent, because SendTournamentRank reads the
    // total from there. Without a connection they stay in the record, and the next login sends
    // them. ChangeScore is overwritten, not summed: it holds the last gain only.
    data.AddScore(points);
    Helper::ChangeScore = points;
    if (Helper::IsTournamentRaceType())
        Send(NGB_SendTournamentRaceBi{.act_type = NumberText(data.EventId()),
                                      .action = "gain",
                                      .flag = NumberText(data.EventUniqueId()),
                                      .ranking = -1,
                                      .point = data.score(),
                                      .pointGain = points});
    SendTournamentRank(Bind(this, [this](bool ok) {
        if (ok) RefreshRank();
    }));
}

Ref<NGameDialogBase> NTournamentLogic::PopUp(PopEvent event) {
    auto& data = Data();
    // Comes before the check for a connection, since these rewards are already granted and need no
    // list. The exchange empties the store, so they are shown once.
    if (event == PopEvent::square_tournament_end && !forgotten.empty())
        return NMainRewardCommonDialog::Show(std::exchange(forgotten, {}), {});
    if (Helper::IsOutOfReach()) return {};
    if (event == PopEvent::square_tournament_end)
        return Helper::IsSettlementNotCompleted() ? ShowTournamentMainDialog() : nullptr;
    // While the list of the last contest is still to be settled, neither the introduction nor the
    // current list gets in its way.
    if (!data.lastRankId().empty()) return {};
    if (event == PopEvent::square_tournament_detail) return WasPresented() ? nullptr : ShowTournamentDetail(false);

    // The list shows itself after the first points, with the first place that wins something, and with the first one.
    const bool isDue = data.isFirstScore() || data.isFirstRewardRank() || data.isFirstNumOne();
    // Without lastOwnList there is nothing to show yet. The flags stay as they are, so a later
    // turn can still bring the dialog.
    if (!IsEventRunning() || Helper::IsTournamentRaceType() || !isDue || !lastOwnList) return {};
    if (!WasPresented())  // the list follows behind the next level
        if (const auto introduction = ShowTournamentDetail(false)) return introduction;
    const auto dialog = ShowTournamentMainDialog(lastOwnList);
    if (!dialog) return {};
    // The flags are cleared only after the dialog has opened, and all of them together: a player
    // who takes the first place with his first points sees the list once, not three times.
    if (data.isFirstNumOne()) data.SetIsFirstNumOne(false);
    if (data.isFirstRewardRank()) data.SetIsFirstRewardRank(false);
    if (data.isFirstScore()) data.SetIsFirstScore(false);
    return dialog;
}

// --- Prizes ---------------------------------------------------------------------------------------------------------

void NTournamentLogic::CompleteCup(const TournamentComplete& event) {
    // Once the settlement is complete, a repeated event must not grant the prizes again. The same
    // check guards CompleteRace.
    if (!Helper::IsSettlementNotCompleted()) return;
    const auto& data = Data();
    Send(NGB_SendTournamentRankEnd{.flag = data.lastRankId(),
                                   .ranking = event.selfRank,
                                   .point = event.selfScore,
                                   .act_type = NumberText(data.EventId()),
                                   .stage = data.DivisionIndex()});
    Settle({}, event.selfRank, "TID_UI_TOURNAMENT_SQUARE_TITLE");
}

NChestUtils::Rewards NTournamentLogic::ClaimProcReward(int idx) {
    // A chest that is out of reach or already taken gives an empty result, and neither the record
    // nor the listeners hear of it.
    if (!Helper::IsProcChestCanClaim(idx)) return {};
    auto rewards =
        NChestUtils::GrantChest(Helper::GetTournamentTableEntry()->GetRewardByIndex(idx), Helper::GetBiSlotName());
    Data().ReceiveProcReward(idx);
    NEventManager::Instance()->Send<TournamentProcessRewardClaimed>();
    return rewards;
}

void NTournamentLogic::CompleteRace(const RaceTournamentAutoCollectReward& event) {
    const auto tournament = Helper::GetLastTournamentTableEntry();
    const bool isDue = Helper::IsSettlementNotCompleted() && tournament;
    if (isDue) {
        const auto& data = Data();
        const bool isAmongBest = Helper::GetRankChest(tournament, event.selfRank) >= 0;
        NGB_SendTournamentRaceBi record{.act_type = NumberText(data.EventId()),
                                        .action = isAmongBest ? "reward" : "safe",
                                        .flag = NumberText(data.CloseEventUniqueId()),
                                        .ranking = event.selfRank,
                                        .point = data.score()};
        Send(record);
        if (isAmongBest) {
            record.action = "share";
            Send(record);
        }
        const auto row = NTableManager::GetEventByID(data.EventId());
        Settle(TakeChestsOnTheWay(), event.selfRank, row ? std::string(row->Title) : "TID_UI_RACE_TITLE");
    }
    // The caller gets his answer even when nothing was due; false tells him that no rewards were
    // granted here.
    if (event.callback) event.callback(isDue);
}

// Who has a place among the best may tell his friends, and then he learns where he plays next, unless he has seen
// enough by then. `chests`: what he has reached on the way and forgotten comes with it.
void NTournamentLogic::Settle(std::vector<int> chests, int rank, const std::string& title) {
    const auto tournament = Helper::GetLastTournamentTableEntry();
    const auto divisions = Helper::GetDivisionTourEntries(Data().EventId());
    // The division is read before CompletedSettlement, so that the division dialog gets the one he
    // has played in.
    const int division = Data().DivisionIndex(), prize = Helper::GetRankChest(tournament, rank);
    const bool isRace = Helper::IsTournamentRaceType(), isShared = prize >= 0;
    // A rank chest of -1 is no place among the best, while 0 is such a place without a chest. With
    // a prize of 7 and chests 5 and 4 from the way the order becomes 7, 5, 4. With -1 and a
    // GuaranteeChest of 9 it becomes 5, 4, 9. The first one chooses the animation.
    const int consolation = tournament && !isShared ? tournament->GuaranteeChest : 0;
    if (prize > 0) chests.insert(chests.begin(), prize);
    if (consolation > 0) chests.push_back(consolation);
    const std::string words = consolation > 0 ? GameUtils::Localization("TID_CODE_TOURNAMENT_GUARANTEE_REWARD_DESC")
                                              : GameUtils::Localization("TID_CODE_TOURNAMENT_REWARD_DESC_NEW",
                                                                        GameUtils::Localization(title));
    if (tournament)
        NEventManager::Instance()->Send(AchievementAction{.type = EAchievementType::Tournament_Rank_Number,
                                                          .prama1 = NumberText(Data().EventId()),
                                                          .prama2 = NumberText(rank),
                                                          .count = 1,
                                                          .notify = true});
    // Granted before any dialog opens; what follows only shows the rewards, so it may fail without
    // loss to the player.
    auto rewards = NChestUtils::GrantChest(chests, Helper::GetBiSlotName());
    Data().CompletedSettlement(isRace ? -1 : rank);

    const std::function<void()> showDivision = [=] { ShowTourDivisionChangeDialog(division, divisions); };
    const std::string chest = chests.empty() ? "" : NGameTableTools::GetChestAnimation(chests.front());
    const auto dialog = NMainRewardCommonDialog::Show(std::move(rewards), "TID_UI_GET_REWARD", words, chest);
    // If the reward dialog does not open, there is no closing to wait for, and the division is
    // shown right away.
    if (!dialog) return showDivision();
    dialog->ClosedEvent.Add([=] {
        if (NPopDialogLogic::HasSeenEnough()) return;
        const auto ui = NUIManager::Instance();
        const auto guard = ui->PushDialog("Common_Empty_Dialog");  // nothing else opens while the rewards fly
        // The delay hangs on the timer manager, because this function is static and the reward
        // dialog is gone by then. Everything is captured by value for the same reason.
        BehaviourExt::Delay(*NTimerManager::Instance(), 1.5f, [=] {
            if (guard) ui->PopDialog(guard);
            const std::string name =
                GameUtils::Localization(isRace ? "TID_UI_RACE_V2_TITLE" : "TID_UI_TOURNAMENT_SQUARE_TITLE");
            // Ranks 1 to 3 use share indexes 0 to 2, and from rank 4 on it is 3. If the question
            // is answered with yes, showDivision has been handed over and must not be called here
            // as well.
            if (!isShared ||
                !Ask(ShareRankReward::Create(std::string(tournament->GetShareIdByIndex(std::min(rank, 4) - 1)), name,
                                             showDivision)))
                showDivision();
        });
    });
}

void NTournamentLogic::ShowTourDivisionChangeDialog(int oldDivisionIndex,
                                                    const std::vector<TableRow<NTableTournament>>& divisions) {
    const auto ui = NUIManager::Instance();
    // The dialog appears only over the home screen and only for an event with divisions. Otherwise
    // this ends silently, and TournamentDivisionChangeDialogClose is not sent.
    const bool isHome = static_cast<bool>(ui->FindDialogByName("Main_Dialog"));
    const auto dialog =
        divisions.empty() || !isHome
            ? Ref<NMainTournamentDivisionChangeDialog>()
            : ui->PushDialog<NMainTournamentDivisionChangeDialog>("Main_Tournament_Division_Change_Dialog");
    if (!dialog) return;
    dialog->Init(oldDivisionIndex, divisions);
    dialog->ClosedEvent.Add([] { NEventManager::Instance()->Send<TournamentDivisionChangeDialogClose>(); });
}

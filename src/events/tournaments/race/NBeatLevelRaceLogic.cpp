/*
 * Leads a race from its offer to its settlement. The notice dialog stores a stretch that starts
 * with the next level; on coming home, TryToBegin waits until the player has reached it, then
 * InitPlayerData sets up the racers and a timer. That timer calls RefreshRank once a second, while
 * OnGameFinish notes when the player reached his newest level. FinishRace stops the timer and
 * clears the save, the device settings and the racers' timetable, so that the next offer starts
 * afresh. The dialogs open through Open, which also marks them as shown.
 */
#include "events/tournaments/race/NBeatLevelRaceLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/NBeatLevelRaceNode.h"
#include "events/tournaments/race/NMainRaceDetailDialog.h"
#include "home/main/MainButtonEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

DESCRIBE(NBeatLevelRaceLogic) {}

using Race = NBeatLevelRaceHelper;

static bool IsOnline() { return !NGameRuntime::Instance()->IsOffline(); }

std::string NBeatLevelRaceLogic::ActivityTag() const { return Race::ActivityTag; }
Found<NBeatLevelRaceData> NBeatLevelRaceLogic::EventData() const { return InSave(&NUserData::BeatLevelRaceData); }

void NBeatLevelRaceLogic::Init() {
    NEraseStepHelper::Register(this);
    // The save reports its changes through its own callback; this passes them on as an event,
    // which the race button listens to.
    EventData()->RaceDataChanged.Add(Bind(this, [this] { Send<BeatLevelRaceEvents::RaceDataChange>(); }));
    Listen(&NBeatLevelRaceLogic::OnPop);
    Listen<BeatLevelRaceEvents::TryPopRaceDialog>([this](const auto& event) {
        if (IsOnline()) Open(event.templateName);
    });
    Listen<BeatLevelRaceEvents::FinishRaceSettlement>([this](const auto&) { FinishRace(); });
    Listen<PopDialogEvents::PopCondition>([this](const auto& event) {
        if (event.condition == PopCondition::enter_home) TryToBegin();
    });
    Listen(&NBeatLevelRaceLogic::OnGameFinish);
    // A race from the save goes on after a restart. The timetable isn't built here: the first
    // refresh finds it empty and makes it.
    if (Race::IsEventRunning() && Race::IsInRace()) StartSchedule();
    Listen<BeatLevelRaceEvents::DebugSetLevel>([](const auto& event) {
        auto& race = Race::EventData();
        // This notes the time of arrival, not the level itself.
        if (Race::IsEventRunning() && Race::IsInRace() && race.CurLevel() < event.level)
            race.SetCurLevelTime(IsOnline() ? NTimeUtils::StableServerTime() : 0);
    });
}

bool NBeatLevelRaceLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    // No new run opens when too few levels are left for a race, or while the elite tournament
    // runs.
    return !Race::ShouldStartNewRoundRace() || NEliteTournamentHelper::IsEventRunning() ||
           NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

// Whoever comes back after its end is told so.
std::vector<std::string> NBeatLevelRaceLogic::GetEventManuallyBundleNames() const {
    const auto& race = *EventData();
    const bool isDue = race.State() == EventState::Close && race.AlreadyShowNoticeDialog() &&
                       !race.AlreadyShowEndDialog() && !Race::IsEventExpired();
    return isDue ? std::vector{Race::BundleName()} : std::vector<std::string>();
}

// A race, from its offer to its end ----------------------------------------------------------------------------------

void NBeatLevelRaceLogic::InitRaceData(int level) {
    // A start level below 1 means that nothing is offered yet. Opening the notice again therefore
    // leaves the first offer as it was.
    if (EventData()->LevelStart() < 1) EventData()->SetRaceData(level);
}

// He may have come past the first level before he was home again: then the race goes on from where he is.
void NBeatLevelRaceLogic::TryToBegin() {
    auto& race = *EventData();
    // An offer has a start level but no racers yet. Once they are made this is false, so a later
    // return home doesn't begin the same race twice.
    const bool isOffered = race.LevelStart() > 0 && race.Robots().empty();
    if (!Race::IsEventRunning() || !IsOnline() || !isOffered || race.CurLevel() < race.LevelStart()) return;
    // Offered on level 40, the race starts at 41. Back home on 40 he has to wait, on 41 it begins
    // as offered, and on 43 the stretch is set anew from 43.
    if (race.CurLevel() > race.LevelStart()) race.SetRaceData(race.CurLevel());
    if (race.LevelEnd() <= race.LevelStart()) return;  // there are no levels left
    InitPlayerData();
    Send(NGB_Beat_Level_Race_Begin{.eventId = NumberText(race.EventId()),
                                   .activityId = NumberText(race.UniqueId()),
                                   .stage = race.Rounds(),
                                   .point = race.LevelEnd()});
}

// The order matters. The start time has to be in the save and the racers have to exist before
// SetRobotRefreshTimeList, which counts each racer's times from that start.
void NBeatLevelRaceLogic::InitPlayerData() {
    auto& race = *EventData();
    const int now = NTimeUtils::StableServerTime();
    race.SetRounds(race.Rounds() + 1);
    // He starts in the place that matches his track, 2. The racers likewise start with their track
    // numbers as places, so the five places differ from the first moment.
    race.RefreshPlayerRank(2);
    race.SetTrack(Race::PlayerRaceTrack);
    race.SetCurLevelTime(now);
    race.SetRaceStartSeverTime(now);
    if (!GenerateRobotData()) LogError("Generate Robot Failed");
    SetRobotRefreshTimeList();
    // StartSchedule does nothing while a timer is held, so an old one has to go first.
    StopSchedule();
    StartSchedule();
}

void NBeatLevelRaceLogic::BeginSample() {
    NBaseEventLogic::BeginSample();
    EventData()->SetAlreadyShowNoticeDialog(true);
    Send(RecordStartDialogPopup{.ActivityTag = ActivityTag()});
    // Unlike an offer made by the notice, this starts from the present level, so the race can
    // begin without waiting for the next one.
    InitRaceData(EventData()->CurLevel());
    InitPlayerData();
}

// This comes before the player's level rises. Only a level that makes it rise brings him on, up to the goal; without a
// connection nobody knows the time, and it is noted once there is one.
void NBeatLevelRaceLogic::OnGameFinish(const EraseGameFinish& event) {
    auto& race = *EventData();
    if (!event.success || !Race::IsEventRunning() || !Race::IsInRace()) return;
    const bool isNext = event.runtime->gameMode == NGameMode::NORMAL && event.runtime->levelId == race.CurLevel();
    // With the goal at 50, winning level 49 notes the arrival at 50. Winning level 50 itself notes
    // nothing, so his time at the goal stays and can't cost him a tie.
    if (isNext && race.CurLevel() < race.LevelEnd())
        race.SetCurLevelTime(IsOnline() ? NTimeUtils::StableServerTime() : 0);
}

void NBeatLevelRaceLogic::FinishRace() {
    auto& race = *EventData();
    // The record reads the round and the place from the save, so it goes out before the reset.
    Send(NGB_Beat_Level_Race_End{.eventId = NumberText(race.EventId()),
                                 .activityId = NumberText(race.UniqueId()),
                                 .stage = race.Rounds(),
                                 .rank = race.Rank()});
    StopSchedule();
    race.ResetRaceData();
    Race::ClearPlayerPrefs();
    _robotRefreshTimeDict.clear();
}

void NBeatLevelRaceLogic::StartSchedule() {
    // The timer is kept so that it can be stopped, and so that a second call doesn't start another
    // beside it.
    if (!_loopedRefresh)
        _loopedRefresh =
            &NTimerManager::Instance()->ScheduleTimedCallback(1, Bind(this, [this] { return RefreshRank(); }));
}
void NBeatLevelRaceLogic::StopSchedule() {
    if (_loopedRefresh) _loopedRefresh->Stop();
    // Letting go of the stopped timer is what allows StartSchedule to make a new one.
    _loopedRefresh = {};
}

// Its dialogs --------------------------------------------------------------------------------------------------------

void NBeatLevelRaceLogic::OnPop(const TryPopDialog& event) {
    static constexpr PopEvent own[] = {PopEvent::beat_level_race_notice, PopEvent::beat_level_race_open,
                                       PopEvent::beat_level_race_main, PopEvent::beat_level_race_end};
    // PopUp treats whatever it doesn't name as the end dialog, so events of others must be held
    // back here.
    if (Contains(own, event.eventType)) event.trigger(PopUp(event.eventType));
}

Ref<NGameDialogBase> NBeatLevelRaceLogic::PopUp(PopEvent event) {
    auto& race = *EventData();
    if (!IsOnline() || !IsBundleReady()) return {};
    const bool isRunning = Race::IsEventRunning(), isInRace = Race::IsInRace();
    switch (event) {
        case PopEvent::beat_level_race_notice: {
            if (!isRunning || isInRace || !Race::ShouldStartNewRoundRace() || race.AlreadyShowNoticeDialog()) return {};
            // Noted before the dialog opens: the button asks for this flag while the event runs,
            // and the notice isn't offered a second time.
            race.SetAlreadyShowNoticeDialog(true);
            const auto dialog = Open("Main_Race_Notice_Dialog");
            Send(EventBase::UpdateState::Create(race.State(), ActivityTag()));
            return dialog;
        }
        case PopEvent::beat_level_race_open:
            if (!isRunning || !isInRace || race.AlreadyShowOpenDialog()) return {};
            race.SetAlreadyShowOpenDialog(true);
            return Open("Main_Race_Open_Dialog");
        case PopEvent::beat_level_race_main:
            // A race that can be settled brings this dialog up however often it was shown;
            // otherwise it comes once per race flag, while the race runs. Asking CanSettlement
            // first also renews CanClaimReward in each case.
            if (!Race::CanSettlement() && (!isRunning || !isInRace || race.AlreadyShowMainDialog())) return {};
            return Open("Main_Race_Detail_Dialog");
        default:
            // This is for players who saw the notice but have no race left to settle. Whoever
            // still has a place gets the detail dialog through CanSettlement instead.
            if (isRunning || isInRace || race.AlreadyShowEndDialog() || !race.AlreadyShowNoticeDialog()) return {};
            return Open("Main_Race_End_Dialog");
    }
}

Ref<NGameDialogBase> NBeatLevelRaceLogic::Open(const std::string& name) {
    auto& race = *EventData();
    // The offer is made here, whether the notice came up by itself or was asked for by an event.
    // On level 40 it starts at 41.
    if (name == "Main_Race_Notice_Dialog") InitRaceData(race.CurLevel() + 1);
    if (name == "Main_Race_Detail_Dialog" && !race.AlreadyShowMainDialog()) race.SetAlreadyShowMainDialog(true);
    if (name == "Main_Race_End_Dialog" && !race.AlreadyShowEndDialog()) race.SetAlreadyShowEndDialog(true);
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist(name, Race::BundleName());
    // Just the detail dialog needs Init; for the others the cast gives nothing.
    if (const auto detail = dialog.As<NMainRaceDetailDialog>()) detail->Init();
    return dialog;
}

// In the dialogs before a level --------------------------------------------------------------------------------------

bool NBeatLevelRaceLogic::IsEnable(NGameMode gameMode) {
    // Since the event must be open here, the button's rule comes down to two things: the notice
    // has been seen and no elite tournament runs.
    return gameMode == NGameMode::NORMAL && Race::IsEventRunning() && Race::ShouldShowRaceButton();
}

Ref<IEraseStepComponent> NBeatLevelRaceLogic::TryLoadComponent(NEraseStep step, int, const NEraseStepData& stepData,
                                                               NGameDialogBase&) {
    // The way into the race appears in the step before a level starts; in the other steps there is
    // nothing.
    if (step != NEraseStep::GameStart) return {};
    return Race::ShowBeatLevelRaceNode(*stepData.place);
}

/*
 * Opens and closes the season and turns won levels into progress. Calendar, download and log-in
 * events lead to CheckState, which compares the event that runs now with the season in the saved
 * data and calls Open or Close. A start counts the attempt; a win then advances quests or sends
 * points, which OnAddScore books. The saved data is shared by all these paths, so each changes it
 * first and notifies afterwards.
 */
#include "events/battlepass/NBattlePassLogic.h"

#include "analytics/EventRecords.h"
#include "core/text/StringUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "devtools/DebugEvents.h"
#include "engine/base/Log.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBattlePassLogic) {}

using Helper = NBattlePassHelper;

static NBattlePassData& Data() { return Helper::EventData(); }

std::string NBattlePassLogic::ActivityTag() const { return Helper::ActivityTag; }
bool NBattlePassLogic::IsEventRunning() const { return Helper::IsActivityOpen(); }
int NBattlePassLogic::CurrentEventId() const { return Data().eventId(); }
int NBattlePassLogic::CurrentRun() const { return Data().id(); }

void NBattlePassLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    // The state is computed whenever it is asked for, so a notification must follow the change of
    // data, not precede it.
    DefineProperty<BattlePassProp::State>([] { return BattlePassProp::State::Create(Data().state()); });
    ListenForStars();
    ListenForRewards();
    ListenForPurchases();
    ListenForPopUps();
    // This comes last because it may ask for a refresh at once, and the answer can open or close
    // the season while the other listeners are needed.
    ListenForSeason();
}

// The season -----------------------------------------------------------------------------------------------------

static TableRow<NTableBattlePass> PassOf(TableRow<NTableEvent> event) {
    return NTableManager::GetBattlePassByID(NGameTableTools::EventParamId(event));
}

void NBattlePassLogic::ListenForSeason() {
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == Helper::ActivityTag) CheckState();
    });
    // Art that was missing can have kept the season from opening, so its arrival is a reason to
    // check again.
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        if (event.activityTag == Helper::ActivityTag) RefreshState();
    });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { NotifyProperty<BattlePassProp::State>(); });
    // Close sends this event itself. The call that results ends at its first line, as the season
    // is no longer open by then.
    Listen<BattlePassEnd>([this](const auto&) { Close("it was ended"); });
    // Each log-in may bring another save.
    Listen<UserDataLoaded>([this](const auto&) {
        NotifyProperty<BattlePassProp::State>();
        NotifyHaveReward();
        Send<RefreshBattlePassUI>();
    });
    Listen<AutoCheckTask>([this](const auto& event) { _autoCheckTask = event.autoCheck; });
    NTimerManager::Repeat(*this, 1, [this] {
        if (_autoCheckTask) CheckBattlepassTaskCompleted();
    });
    // If the framework was ready before this module, its first events may have gone by unheard, so
    // the check is started here.
    if (NActivityHelper::Instance().IsInitialized) RefreshState();
}

void NBattlePassLogic::RefreshState() {
    Send(RefreshActivityState::Create(Helper::ActivityTag, [this](auto, auto) { CheckState(); }));
}

void NBattlePassLogic::CheckState() {
    if (!Helper::IsBattlePassSupport()) return;
    TableRow<NTableEvent> event;
    NActivityState state = NActivityState::NotExist;
    NActivityHelper::GetActivitieStateWithTag(Helper::ActivityTag, event, state);
    // An event whose pass has no row counts as not running. That also makes it safe to read the
    // event and its pass further down.
    const bool isRunning = IsRunning(state) && PassOf(event);
    const int run = isRunning ? NActivityHelper::GetLoopActivityUniqueId(event->Id) : 0;
    const bool isKnown = run == Data().id();
    if (Helper::IsActivityOpen()) {
        // These closings return at once, so a following season isn't opened in the same pass but
        // by a later check.
        if (!isRunning) return Close("it is over");
        if (!isKnown) return Close("another one has begun");  // which is offered once this one is settled
        if (Helper::IsNeedDownloadResource(event->ResName)) Close("its art is missing");
    } else if (isRunning && Helper::IsResourceReady(event->ResName) && NActivityHelper::IsActivityIdUnlock(event->Id)) {
        // After the clock was set back the season that is known stays.
        if (isKnown || (state == NActivityState::Running && run > Data().id())) Open(run, event->Id, !isKnown);
    }
}

// A new one waits until the player was offered it, and has all that the last one owed him.
void NBattlePassLogic::Open(int uniqueId, int eventId, bool isNew) {
    // The privilege replaces the offer only; unclaimed rewards still hold a new season back. A
    // known season skips both conditions.
    const bool isOffered =
        Data().canOpenBattlePass() || NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass);
    if (isNew && (!isOffered || Helper::HasRewardNotClaimed())) return;
    const auto event = NTableManager::GetEventByID(eventId);
    Data().Open(uniqueId, PassOf(event)->Id, eventId, isNew);
    LogInfo("Battle Pass opens: event {0}, run {1}", eventId, uniqueId);
    NotifyProperty<BattlePassProp::State>();
    Send(EventOpen::Create(Helper::ActivityTag));
    NotifyHaveReward();
    if (isNew) {
        const DateTime end = NActivityHelper::GetCurrentEndDate(eventId, NTimeUtils::GetNormalRefreshTime());
        Send(NGB_BattlePassState{.flag = NumberText(uniqueId),
                                 .endTime = NTimeUtils::UtcDateTimeToTimeStamp(end),
                                 .slot = NumberText(eventId)});
        // A new season gives no energy back; what follows is for one that closed and opens again.
        return;
    }
    // What its end had taken
    EnergyData& energy = NGameRuntime::UserData()->energyData();
    // What is returned is limited by the free room: with 3 taken, a maximum of 8 and 6 at hand, 2
    // come back. Above the maximum the result is negative and nothing is added. This has to follow
    // Data().Open, so that the maximum is the one of the open season.
    const int back = static_cast<int>(std::min<long long>(Data().LastEnergy(), energy.MaxEnergy() - energy.curValue()));
    if (back > 0) energy.IncreaseEnergy(back, false);
    // The debt is cleared even if there was room for only a part, so it can't be paid twice.
    Data().SetLastEnergy(0);
}

void NBattlePassLogic::Close(const char* reason) {
    if (!Helper::IsActivityOpen()) return;
    LogInfo("Battle Pass Close {0}", reason);
    // The quests must be settled while the season is still open, before Data().Close().
    if (Helper::GetBattlePassMode() == BattlePassMode::Quest) Data().TryRefreshTasks();  // what is done counts
    EnergyData& energy = NGameRuntime::UserData()->energyData();
    // The maximum is read before and after closing; the difference is the room that the pass gave.
    const int withPass = energy.MaxEnergy();
    Data().Close();
    // Hearts that only had room with the pass; gifts beyond the maximum stay.
    const int taken = std::clamp(energy.curValue() - energy.MaxEnergy(), 0, withPass - energy.MaxEnergy());
    if (taken > 0) energy.DecreaseEnergy(taken);
    // Open gives this amount back if the same season returns. A 0 is stored too, so no older
    // amount survives.
    Data().SetLastEnergy(taken);
    NotifyProperty<BattlePassProp::State>();
    NotifyHaveReward();
    Send<BattlePassEnd>();  // nobody offers the pass any more
}

void NBattlePassLogic::BeginSeason(int eventId) {
    constexpr int length = 12 * GameUtils::ONE_DAY;
    // The season opens as new without asking for an offer or for unclaimed rewards. The calendar
    // starts its run of 12 days first, and then the run's number is looked up.
    NGameRuntime::UserData()->calenderData().RunBeginnerEvent(eventId, length);
    const auto event = NTableManager::GetEventByID(eventId);
    Data().Open(NActivityHelper::GetLoopActivityUniqueId(eventId), PassOf(event)->Id, eventId, true);
    NEventManager::Instance()->NotifyProperty<BattlePassProp::State>();
}

void NBattlePassLogic::CheckBattlepassTaskCompleted() {
    // The old ids are copied before the refresh, which may replace them; the event needs both
    // lists. If nothing new came up, no event is sent.
    const auto timed = Data().TimedTaskIds(), normal = Data().NormalTaskIds();
    const auto change = Data().TryRefreshTasks();
    if (!change.newTimedTasks.empty() || !change.newNormalTasks.empty())
        Send(BattlepassQuestRefreshed{.newTimedQuests = change.newTimedTasks,
                                      .newNormalQuests = change.newNormalTasks,
                                      .oldTimeQuests = timed,
                                      .oldNormalQuests = normal});
}

// Stars ------------------------------------------------------------------------------------------------------------

void NBattlePassLogic::ListenForStars() {
    Listen<EraseStartGame>(&OnLevelStart);
    Listen(&NBattlePassLogic::OnLevelFinish);
    Listen(&NBattlePassLogic::OnAddScore);
    Listen<GameMayEnd>([](const auto&) {
        if (Helper::IsActivityOpen()) NGameRuntime::UserData()->NotifyDataChange();  // pieces that quests have counted
    });
}

void NBattlePassLogic::OnLevelStart(const EraseStartGame& event) {
    // The attempt counts from its start, so a first one reads 1 when the level is finished.
    if (Helper::IsActivityOpen()) Data().SetCurrentLevelPlayCount(Data().GetPlayCountByLevel(event.levelId) + 1);
}

// The level's own module hears of it later, and then forgets how often it was tried.
void NBattlePassLogic::OnLevelFinish(const EraseGameFinish& event) {
    const auto& play = *event.runtime;
    if (!IsMainLevel(play.gameMode)) return;
    const bool isWon = event.success && Helper::IsActivityOpen();
    // With quests a win gives no points: it goes to the quests, and the method ends without
    // touching the last score or the count.
    if (isWon && Helper::GetBattlePassMode() == BattlePassMode::Quest)
        return Helper::TriggerM3FinishTask(Data().GetPlayCountByLevel(play.levelId));
    const int points = isWon ? Helper::GetCurrentLevelCount(play.levelId, play.gameMode) : 0;
    // A lost main level stores 0, so the icon doesn't present an older gain again. Other modes
    // have left above and change nothing.
    Helper::SetLastScore(points);
    if (!isWon) return;
    // The count may be reset only now, after the points were worked out, because the score for a
    // level depends on the number of tries.
    Data().SetCurrentLevelPlayCount(0);
    // The points aren't booked yet, so they are added here: a score of 120 and 30 points report
    // 150. After the event below they would count twice.
    Send(NGB_Battlepass_Point{.process = Data().score() + points,
                              .flag = play.UUID,
                              .point = points,
                              .reason = Data().isBoughtCredit() ? 1 : 0,
                              .slot = "play_level"});
    Send(BattlePassAddScore::Create(points));
}

void NBattlePassLogic::OnAddScore(const BattlePassAddScore& event) {
    const int before = Data().score();
    Data().SetScore(before + event.addScore);
    // The flag is set anew with each gain, so it tells whether the latest one crossed a level, not
    // whether an earlier one did.
    Data().SetIsReachNewLevel(Helper::CheckIsLevelUp(before, Data().score()));
    // Rewards are announced after the score is stored, since a new level can make one claimable,
    // and the done event follows when all of it is in place.
    NotifyHaveReward();
    Send<BattlePassAddScoreDone>();
}

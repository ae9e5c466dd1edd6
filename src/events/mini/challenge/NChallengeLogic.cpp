/*
 * Runs the weekly challenge: opens and closes its runs, pays out and takes moves, and leads the
 * player along the path. The state lives in the user's challenge record; the calendar's answers
 * reach it through CheckChallengeState. Other modules ask by events, and learn of changes through
 * properties that are computed anew from the record, so the record has to be changed before a
 * property is notified. A won stage or an opened chest moves the position on by one, and the map
 * is told afterwards. Availability, recovery and the timer wait for the log-in.
 */
#include "events/mini/challenge/NChallengeLogic.h"

#include "analytics/LevelRecords.h"
#include "core/bus/Ask.h"
#include "core/numbers/NConsistentRandom.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "devtools/DebugEvents.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/challenge/NMainWeeklyChallengeDialog.h"
#include "events/mini/challenge/NMainWeeklyChallengeProgressDialog.h"
#include "events/rewards/chests/ChestEvents.h"
#include "events/tournaments/ranks/RankEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/LevelTables.h"
#include "tables/MainTables.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/SoundEvents.h"
#include "ui/common/NCommonMessageImageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NChallengeLogic) {}

using NodeType = NChallengeNode::NodeType;
using State = NUserChallengeData::State;
static constexpr const char* mapDialog = "Main_Weekly_Challenge_Dialog";

static NUserChallengeData& Record() { return NGameRuntime::UserData()->challengeData(); }
static const auto& Config() { return *NGameRuntime::GameConfig(); }
static bool IsPoped() { return NGameRuntime::UserData()->IsFeaturePoped(NChallengeHelper::activityTag); }
// Null while the map isn't open. It is looked up anew each time, because the dialog may have
// closed since the last call.
static auto* Map() {
    return NUIManager::Instance()->FindDialogByName(mapDialog).As<NMainWeeklyChallengeDialog>().Get();
}

void NChallengeLogic::registerEvents() {
    // The switch as it stood at the start. A later reload of the tables compares with it, to fetch
    // the map for players who had the challenge switched off until then.
    _defaultOpen = NChallengeHelper::IsChallengeOpen();
    NEventHelper::Instance().RegisterEventHandle(this);
    DefineProperties();
    ListenForPlay();
    Listen<LoginFinished>([this](const auto&) { OnLogin(); });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { NotifyProperty<ChallengeProps::State>(); });
    Listen<ActivityStateUpdated>([this](const auto& event) {
        // Before the log-in the record must not be opened or closed on the strength of the
        // calendar; OnLogin makes up for it.
        if (!event.cfg || event.cfg->Type != ActivityTag() || !NGameRuntime::Instance()->HasLoggedIn()) return;
        const auto dialogs = NUIManager::Instance();
        if (CheckChallengeState(event.state) && Map())  // what lies above it belongs to the last run
            dialogs->ClearDialogsTillLevel(dialogs->FindDialogIndex(Map()) + 1);
        NotifyProperty<ChallengeProps::Avaiable>();
        NotifyProperty<ChallengeProps::State>();
    });
    // Availability depends on the player's level, so it may change with each new one.
    Listen<UserDataProps::Level>([this](const auto&) { NotifyProperty<ChallengeProps::Avaiable>(); });
    Listen<PopNewFeature>([this](const auto& event) {
        if (event.newFeatureId != ActivityTag()) return;
        // CheckChallengeState opens no run before the feature has been presented, so the state is
        // asked for again at this moment.
        RefreshState();
        NotifyProperty<ChallengeProps::Avaiable>();
    });
    Listen<CheckChallengeActive>([this](const auto& event) {
        // The answer is written into this local variable during the Send and read right after it,
        // so it has to come before Send returns.
        bool isRunning = false;
        Send(RefreshActivityState::Create(
            ActivityTag(), [&](NActivityState state, const auto&) { isRunning = state == NActivityState::Running; }));
        event.callback(isRunning && NChallengeHelper::IsChallengeOpen());
    });
    Listen<GroupTableReloaded>([this](const auto&) {
        if (!_defaultOpen && NChallengeHelper::IsChallengeOpen()) Send<ReDownloadChallengeResource>();
    });
    Listen(&NChallengeLogic::OnPop);
}

void NChallengeLogic::DefineProperties() {
    DefineProperty<ChallengeProps::Avaiable>([this] { return ChallengeProps::Avaiable::Create(IsAvaliable()); });
    DefineProperty<ChallengeProps::State>(
        [this] { return ChallengeProps::State::Create(Record().state(), SecondsLeft(), CanChallengeContinue()); });
    DefineProperty<ChallengeProps::StepLeft>([] {
        const auto& record = Record();
        // A run that hasn't been started shows 0 moves, whatever the record holds. During recovery
        // the time is the start plus the cooldown: 1000 and 600 would give 1600.
        return ChallengeProps::StepLeft::Create(
            record.isNew() ? 0 : record.stepLeft(), record.isInRecovery(),
            record.isInRecovery() ? record.recoveryStartTime() + Config().WeeklyChMovesRcvCd : 0);
    });
    DefineProperty<ChallengeProps::RoomUnlocked>(
        [] { return ChallengeProps::RoomUnlocked::Create(NChallengeHelper::isRoomUnlock()); });
    DefineProperty<ChallengeProps::NewEventRoomSequence>(
        [this] { return ChallengeProps::NewEventRoomSequence::Create(_eventRoomOpened); });
}

void NChallengeLogic::ListenForPlay() {
    Listen(&NChallengeLogic::OnEnter);
    Listen<ChallengePlayM3>([this](const auto&) {
        if (!IsAvaliable()) return GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
        // The stage is looked up when the map answers, not when the player clicks, since entering
        // may have opened a new run. If that isn't started yet, a chest is next or no moves are
        // left, it stays with the map.
        Send(EnterChallenge{.showWaiting = true, .onEnter = Bind(this, [this](bool) {
                                                     const auto node = NChallengeHelper::GetCurrentNode();
                                                     const auto& record = Record();
                                                     if (!record.isNew() && node.type == NodeType::LEVEL &&
                                                         record.stepLeft() > 0)
                                                         TryOpenNode(node);
                                                 })});
    });
    Listen<ChallengeOpenNode>([this](const auto& event) { TryOpenNode(event.node); });
    Listen<ChallengeM3Success>([this](const auto& event) {
        const auto node = NChallengeHelper::GetCurrentNode();
        // A win counts just for the stage at which the player stands, so a win reported twice
        // moves him on once.
        if (node.type != NodeType::LEVEL || node.id != event.stageId) return;
        NextPosition();
        Send(ChallengePositionChanged::Create(NChallengeChangePositionReason::LEVEL_FINISH));
    });
    Listen<ChallengePrepare>([this](const auto&) { ChargeUnpaid(); });  // without servers there is no log-in
    Listen(&NChallengeLogic::OnCostStep);
    Listen(&NChallengeLogic::OnBuyStep);
    Listen(&NChallengeLogic::OnFlySteps);
    Listen(&NChallengeLogic::OnChestOpened);
    Listen<ShowChallengeShare>([](const auto& event) { NMainWeeklyChallengeProgressDialog::Show(event.showFx); });
    Listen<ChallengeReset>([this](const auto&) { OnReset(); });
    Listen<ChallengUnloadBundle>([this](const auto&) {
        constexpr int BUNDLE_UNLOAD_DELAY = 60;
        // The map's bundle stays for another minute, in case the player comes back. UpdatePerSec
        // unloads it then, and ShowMap calls that off.
        _bundleUnloadTime = NTimeUtils::GetLocalNowTime() + BUNDLE_UNLOAD_DELAY;
        if (!IsEventRunning()) RefreshState();  // the next run may have waited for the last one's chest
    });
}

std::string NChallengeLogic::ActivityTag() const { return NChallengeHelper::activityTag; }
bool NChallengeLogic::IsEventRunning() const { return Record().state() == State::OPEN; }
static bool IsChestReached() {
    return !Record().isNew() && NChallengeHelper::GetCurrentNode().type == NodeType::GIFT_BOX;
}
bool NChallengeLogic::IsEventSettling() const {
    // The run is over, but the player still stands before a chest that he can open.
    return !IsEventRunning() && IsChestReached() && NChallengeHelper::IsChallengeOpen();
}
int NChallengeLogic::CurrentEventId() const {
    const auto events = NActivityHelper::GetActivitiesWithTag(ActivityTag());
    // The calendar's first activity with the tag goes first. If it has none, the first row of that
    // type in the event table stands in, and 0 means there is none either.
    if (!events.empty()) return events.front();
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == ActivityTag()) return event.Id;
    return 0;
}

int NChallengeLogic::CurrentRun() const { return Record().id(); }

// Its run ------------------------------------------------------------------------------------------------------------

bool NChallengeLogic::IsAvaliable() const {
    const auto& user = *NGameRuntime::UserData();
    if (!_isLoginFinished || !NChallengeHelper::IsChallengeOpen() || user.GetLevel() < Config().WeeklyChPlayStartLevel)
        return false;
    const auto feature = NTableManager::GetNewFeatureByID(ActivityTag());
    // The table may ask for a room. If it names none, or one that has no row, the condition counts
    // as met.
    const auto room = feature && feature->RequestRoomId > 0 ? NTableManager::GetRoomByID(feature->RequestRoomId)
                                                            : TableRow<NTableRoom>();
    return (!room || user.ownedHouses().isRoomUnlocked(room)) && IsPoped();
}

bool NChallengeLogic::CanChallengeContinue() {
    const auto& record = Record();
    // Without moves the run goes on as long as they can recover. TryStartStepRecovery stops that
    // once the configured stage is passed, so from there 0 moves mean the end.
    return record.state() == State::OPEN &&
           (record.stepLeft() > 0 || !NChallengeHelper::IsPassedStage(Config().WeeklyChStageClearNum));
}

int NChallengeLogic::SecondsLeft() const {
    constexpr int sampleTime = 108'000;
    // Out of a run the countdown goes to the next start; within one it goes to the end, except for
    // a sample run, which shows a fixed 30 hours.
    if (!IsEventRunning()) return NActivityHelper::GetActivityStartCountdown(ActivityTag());
    return sampleRun == Record().id() ? sampleTime : NActivityHelper::GetActivityEndCountdown(ActivityTag());
}

// Nothing while nobody knows when the next one begins.
std::string NChallengeLogic::TimeLeft() const {
    if (!IsEventRunning() && SecondsLeft() < 1) return "";
    // A run may still be open in the record when its countdown has gone below 0; then the text
    // shows 0.
    const std::string time = GameUtils::DurationToHMSOrDayHour(
        std::max(0, SecondsLeft()), "TID_CODE_WEEKLY_CH_TIME_SHOW", "TID_CODE_TIME_MORE_THAN_ONE_DAY");
    return IsEventRunning() ? GameUtils::Localization("TID_CODE_WEEKLY_CH_LEFT_TIME_DESC", time) : time;
}

void NChallengeLogic::OnLogin() {
    if (!NChallengeHelper::IsChallengeOpen()) return;
    // This comes first, as IsAvaliable and TryStartStepRecovery refuse until it is set.
    _isLoginFinished = true;
    // A second log-in keeps the timer that is there, otherwise UpdatePerSec would run twice each
    // second.
    if (!_updatePerSec) _updatePerSec = &NTimerManager::Repeat(*this, 1, [this] { UpdatePerSec(); });
    RefreshState();
    NotifyProperty<ChallengeProps::Avaiable>();
    NotifyProperty<ChallengeProps::State>();
    // Owed moves are taken after the refresh. If that has opened a new run, the debt of the last
    // one stays under its own id and doesn't touch the new moves.
    ChargeUnpaid();
    // Needed even after the charge, which starts a recovery only if something was owed. If one has
    // begun already, this does nothing.
    TryStartStepRecovery();
    UpdateRedMark();
}

void NChallengeLogic::RefreshState() {
    Send(RefreshActivityState::Create(ActivityTag(),
                                      [this](NActivityState state, const auto&) { CheckChallengeState(state); }));
}

// Brings the record in line with the calendar. The order of the checks matters: the switch closes
// a run even if the calendar has it running, and an unopened chest keeps the next run waiting.
bool NChallengeLogic::CheckChallengeState(NActivityState state) {
    auto& record = Record();
    const bool isOpen = record.state() == State::OPEN;
    // A sample run isn't in the calendar, so the checks below would close it at once.
    if (isOpen && sampleRun == record.id()) return false;
    if (!NChallengeHelper::IsChallengeOpen()) return Close(), false;
    // Closes the run if it was open, and tells by the result whether there was one to close.
    if (state != NActivityState::Running) return isOpen && (Close(), true);
    if (!IsPoped()) return false;
    const int run = NActivityHelper::GetLoopActivityUniqueId(ActivityTag());
    // Ids of runs grow, so a smaller one in the record belongs to an earlier run.
    const bool isNew = record.id() < run;
    // Opening the new run would take the position, and with it the chest, from the player. The old
    // run is closed instead, and the new one gets its chance when the map closes.
    if (isNew && IsChestReached()) return isOpen && (Close(), true);
    if (!isOpen || isNew) OpenNewChallenge(run, isNew);
    return true;
}

void NChallengeLogic::OpenNewChallenge(int runId, bool isNew) {
    // The record changes before the properties are notified, as they read their values from it.
    Record().OpenNewChallenge(runId, Config().WeeklyChStartMoves, isNew);
    NotifyProperty<ChallengeProps::State>();
    NotifyProperty<ChallengeProps::StepLeft>();
    Send<UpdateChallengeRank>();
    UpdateRedMark();
    // An open map still shows the path of the run before, so it is entered again.
    if (Map()) Send(EnterChallenge());
    Send(EventOpen::Create(ActivityTag()));
}

void NChallengeLogic::Close() {
    Record().CloseChallenge();
    NotifyProperty<ChallengeProps::State>();
}

void NChallengeLogic::BeginSample() {
    // Fulfils what the normal way would wait for: the presented feature and, below, the log-in.
    NGameRuntime::UserData()->AddPopedFeature(ActivityTag());
    _isLoginFinished = true;
    // The larger id wins, so a record that is ahead of the calendar isn't set back.
    const int run = std::max(Record().id(), NActivityHelper::GetLoopActivityUniqueId(ActivityTag()));
    // Has to be set before the run opens, because a state check from then on would otherwise close
    // it.
    sampleRun = run;
    if (!IsEventRunning() || Record().id() < run) OpenNewChallenge(run, Record().id() < run);
    NotifyProperty<ChallengeProps::Avaiable>();
}

// Once in each run.
void NChallengeLogic::OnPop(const TryPopDialog& event) {
    if (event.eventType != PopEvent::weekly_challenge || !NChallengeHelper::IsChallengeOpen()) return;
    if (event.condition == PopCondition::logged_in) _isLoginFinished = true;
    if (!IsAvaliable() || !NChallengeHelper::IsResourceReady() || NEraseManager::Instance().IsInM3()) return;
    // The refresh may open a new run, so the key below is made from the id that holds afterwards.
    RefreshState();
    const std::string shown = "chpop-" + std::to_string(Record().id());
    // A run that was already started needs no introduction, nor does one whose popup this device
    // has shown.
    if (!IsEventRunning() || !Record().isNew() || Settings::GetInt(shown) != 0) return;
    Settings::Set(shown, 1);
    event.trigger(NUIManager::Instance()->PushDialog("Main_Weekly_Challenge_Detail_Dialog"));
}

// Moves --------------------------------------------------------------------------------------------------------------

void NChallengeLogic::UpdatePerSec() {
    if (!NChallengeHelper::IsChallengeOpen()) return;
    auto& record = Record();
    // Recovery gives its moves in one go when the cooldown is over, measured in stable server
    // time.
    if (IsEventRunning() && record.isInRecovery() &&
        NTimeUtils::StableServerTime() >= record.recoveryStartTime() + Config().WeeklyChMovesRcvCd) {
        record.RecoveryStep(Config().WeeklyChMovesRcvNum);
        // Keeps the red mark lit until FinishStepRecoveredDisplay is called.
        _stepRecovered = true;
        UpdateRedMark();
        NotifyProperty<ChallengeProps::StepLeft>();
    }
    // 0 means that no unloading is planned.
    if (_bundleUnloadTime == 0 || _bundleUnloadTime >= NTimeUtils::GetLocalNowTime()) return;
    _bundleUnloadTime = 0;
    NResourceManagerEx::Instance().UnloadAsset(NChallengeHelper::BUNDLE_NAME, true);
}

void NChallengeLogic::OnCostStep(const ChallengeCostStep& event) {
    auto& record = Record();
    if (!IsEventRunning() || record.isNew()) return;
    // What counts as used is the fall of the record, not the number in the event. If 8 are charged
    // but the record falls from 5 to 0, 5 are added.
    const int before = record.stepLeft();
    record.RemoveInGameSteps(event.step);
    record.SetStepUsed(record.stepUsed() + before - record.stepLeft());
    // The debt is paid with this; left in place, the next ChargeUnpaid would take the same moves
    // again.
    NChallengeHelper::SetUnpaidMoves(record.id(), 0);
    TryStartStepRecovery();
    NotifyProperty<ChallengeProps::StepLeft>();
    Send<UpdateChallengeRank>();
}

// The game was closed in the middle of a stage.
void NChallengeLogic::ChargeUnpaid() {
    const int unpaid = NChallengeHelper::UnpaidMoves(Record().id());
    // Goes the way of a normal charge, so OnCostStep also clears the debt and updates recovery,
    // counter and rank.
    if (unpaid > 0) Send(ChallengeCostStep::Create(unpaid));
}

void NChallengeLogic::TryStartStepRecovery() {
    auto& record = Record();
    // Recovery begins at 0 moves and not while another one is under way, as that would start its
    // cooldown again. Past the configured stage there is none.
    if (!_isLoginFinished || !IsEventRunning() || record.stepLeft() > 0 || record.isInRecovery() ||
        NChallengeHelper::IsPassedStage(Config().WeeklyChStageClearNum))
        return;
    record.BeginRecovery(NTimeUtils::StableServerTime());
    Send<NGB_SendWeeklyChallengeStepRecoveryBegin>();
}

void NChallengeLogic::OnBuyStep(const ChallengeBuyStep& event) {
    const bool isPaid = Wallet::Pay(ItemType::GEM, Config().WeeklyChMovesRcvGem, "challenge_buy_step");
    if (isPaid) {
        // The moves are in the record at once; the flight after it is just for the eye.
        Record().RecoveryStep(Config().WeeklyChMovesRcvNum);
        Send(ChallengeSyncStepWithAnim::Create(event.wordPos));
    }
    // The caller hears of a failed payment, too.
    if (event.callback) event.callback(isPaid);
}

void NChallengeLogic::OnFlySteps(const ChallengeSyncStepWithAnim& event) {
    // The counter is notified on landing. Done earlier, it would show the new number while the
    // moves are still in the air.
    const auto land = Bind(this, [this] {
        Send(UserResSyncAnim::Create(ItemType::CHALLENGE_STEP, false));  // the counter counts up to it
        NotifyProperty<ChallengeProps::StepLeft>();
    });
    const int item = NGameTableTools::GetItemIdOfType(ItemType::CHALLENGE_STEP);
    Send(FlyUserResourceAnim{.itemId = item, .fromPos = event.startPos, .onFinish = land});
}

void NChallengeLogic::UpdateRedMark() {
    const auto& record = Record();
    // Three things call for the player: recovered moves he hasn't seen, a run not started and
    // never reset, and a chest at his place.
    const bool isOn = _stepRecovered || (record.isNew() && record.resetTimes() == 0) ||
                      NChallengeHelper::GetCurrentNode().type == NodeType::GIFT_BOX;
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::WEEKLY_CHALLENGE, isOn);
}

void NChallengeLogic::FinishStepRecoveredDisplay() {
    // Clears the flag first, since UpdateRedMark reads it; a repeated call does nothing.
    if (std::exchange(_stepRecovered, false)) UpdateRedMark();
}

// On the map ---------------------------------------------------------------------------------------------------------

// The same board for everybody, in each run another one.
static int RandomM3Index(int runId, int stageId, int reset) {
    // Two runs have a fixed board for each stage until the player resets; then the draw below
    // holds for them as well.
    if (runId == 20180928 && reset == 0) return 1;
    if (runId == 20180921 && reset == 0) return 0;
    // Run 7, stage 3 after one reset gives 7000 + 31 = 7031. The sum is unsigned, so a large run
    // id wraps around instead of overflowing a signed number.
    const auto seed = static_cast<uint32_t>(runId) * 1000 + static_cast<uint32_t>(stageId * 10 + reset);
    NConsistentRandom random(static_cast<int>(seed));
    return random.Range(0, 9);
}

void NChallengeLogic::OnEnter(const EnterChallenge& event) {
    // Holds the event by reference and is meant for answers within this call. The loading below
    // ends later, so its callback carries a copy of the event and answers through that.
    const auto answer = [&event](bool hasEntered) {
        if (event.onEnter) event.onEnter(hasEntered);
    };
    if (!NChallengeHelper::IsResourceReady()) return answer(false);
    // The map should show the run that holds now, so the state is brought up to date before it is
    // drawn.
    RefreshState();
    if (Map()) return ShowMap(event, {});  // it has its picture
    if (event.showWaiting) NMainWaitingDialog::ShowWaiting();
    NResourceManager::CreateAsync<SceneObject>(NChallengeHelper::BUNDLE_PATH,
                                               Bind(this, [this, event](Ref<SceneObject> map) {
                                                   // The waiting dialog goes before the map comes, and
                                                   // also if loading has failed.
                                                   if (event.showWaiting) NMainWaitingDialog::HideWaiting();
                                                   if (map) return ShowMap(event, map);
                                                   if (event.onEnter) event.onEnter(false);
                                               }));
}

void NChallengeLogic::ShowMap(const EnterChallenge& event, Ref<SceneObject> map) {
    // Calls off an unloading that was planned when the map last closed; it would take the bundle
    // from under the open map.
    _bundleUnloadTime = 0;
    // Has to be read before the push, after which the map is there in either case.
    const bool isThere = Map();
    NUIManager::Instance()->PushDialogIfNotExist(mapDialog, NChallengeHelper::BUNDLE_NAME);
    auto* dialog = Map();
    // The push may have brought no map; then the caller gets a no instead of a crash on null.
    if (!dialog) return event.onEnter ? event.onEnter(false) : void();
    // In a run not yet started, or already over, there is no move along the path to show, so the
    // reason of the event is passed over.
    const bool isFresh = Record().isNew() || !IsEventRunning();
    dialog->Init(map, isFresh ? NChallengeChangePositionReason::INIT : event.reason);
    // An open map won't appear once more, so the check runs at once; a new one waits until it has
    // appeared.
    if (isThere)
        OnCheckNew();
    else
        dialog->AppearEvent.Add(Bind(this, [this] { OnCheckNew(); }));
    // Opening the map answers the red mark. After a won stage it stays as NextPosition has set it,
    // for there may be a chest to open now.
    if (event.reason != NChallengeChangePositionReason::LEVEL_FINISH)
        NMenuButtonManager::Instance().SetNotify(MenuButtonId::WEEKLY_CHALLENGE, false);
    if (event.onEnter) event.onEnter(true);
    Send<PlayChallengeMusic>();
    std::string files = std::to_string(Record().id()) + ": ";
    // Lists the board of each stage for the debug display, counted from 1 where RandomM3Index
    // counts from 0.
    for (const auto& node : NChallengeHelper::GetNodeList())
        if (node.type == NodeType::LEVEL)
            files += std::to_string(RandomM3Index(Record().id(), node.id, Record().resetTimes()) + 1) + ",";
    DEBUG_INFO("challeng_m3", files);
}

void NChallengeLogic::OnCheckNew() {
    // The conditions are tested when this runs, perhaps a second later: by then the map may be
    // closed, the run started or a story begun.
    const auto begin = [] {
        if (Map() && Record().isNew() && !IsStoryRunning())
            NUIManager::Instance()->PushDialogIfNotExist("Main_Weekly_Challenge_Start_Dialog");
    };
    // A story leads there, too, unless it can't be told.
    IsTrue<WeeklyOpenStoryNeeded>() ? void(BehaviourExt::Delay(*this, 1, begin)) : begin();
}

void NChallengeLogic::OutOfMove() {
    // Moves can be bought while they recover; without a recovery a tip has to do.
    if (Record().isInRecovery())
        NUIManager::Instance()->PushDialog("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
    else
        Send(PromptShowTip::Create(GameUtils::Localization("TID_UI_WEEKLY_CHALLENGE_MOVES_LOSE_DESC")));
}

void NChallengeLogic::TellOfNodeAhead(const NChallengeNode& node) {
    const bool isChest = node.type == NodeType::GIFT_BOX;
    const auto& nodes = NChallengeHelper::GetNodeList();
    // A chest is described by the stage before it: chest 1 is at position 5, so the id comes from
    // position 4.
    const int before = isChest && node.position > 0 ? nodes[static_cast<size_t>(node.position - 1)].id : 0;
    NCommonMessageImageDialog::Show()
        ->SetTitle(isChest ? "TID_CODE_WEEKLY_CH_CHEST_TITLE" : "TID_CODE_WEEKLY_CH_LEVEL_TITLE")
        .SetDesc(isChest ? GameUtils::Localization("TID_CODE_WEEKLY_CH_CHEST_DESC", before)
                         : "TID_CODE_WEEKLY_CH_LEVEL_DESC")
        .SetButtonText("TID_UI_GO")
        .SetImage("Icon/go_to_m3/pic_weekly_3", true, 1.205f)
        .SetDoneAction(Bind(this, [this] { TryOpenNode(NChallengeHelper::GetCurrentNode()); }));
}

// Decides what a click on the path leads to, with the player's position as the measure: nothing
// behind him, a hint ahead of him, and the chest or stage itself where he stands.
void NChallengeLogic::TryOpenNode(const NChallengeNode& node) {
    auto& record = Record();
    // While the new room is being opened the whole path is locked, until OnChestClosed lifts the
    // flag.
    if (_eventRoomOpened || node.position < record.position()) return;
    if (node.position > record.position()) return record.stepLeft() < 1 ? OutOfMove() : TellOfNodeAhead(node);
    // A chest costs no moves, so it comes before the test for them; a player with none left can
    // still open it.
    if (node.type == NodeType::GIFT_BOX) return OpenChest(node.id);
    const auto stage = node.type == NodeType::LEVEL ? NTableManager::GetM3StageWeeklyByID(node.id) : nullptr;
    // Behind the last place there is neither chest nor stage, so the click ends here.
    if (!stage) return;
    if (NGameRuntime::UserData()->GetLevel() < stage->NeedM3MainLevel)
        return Send(
            PromptShowTip::Create(GameUtils::Localization("TID_CODE_NEED_M3_MAIN_LEVEL", stage->NeedM3MainLevel)));
    if (record.stepLeft() < 1) return OutOfMove();
    Send(ChallengePrepare::Create(node.id, RandomM3Index(record.id(), node.id, record.resetTimes())));
}

void NChallengeLogic::NextPosition() {
    auto& record = Record();
    // The position may grow to the length of the list, which stands for the end, and no further:
    // with 12 places it stops at 12.
    if (record.position() >= static_cast<int>(NChallengeHelper::GetNodeList().size())) return;
    record.SetPosition(record.position() + 1);
    UpdateRedMark();
    // Whether the challenge can go on depends on the position, and that is part of this property.
    NotifyProperty<ChallengeProps::State>();
}

void NChallengeLogic::OnReset() {
    // A run that has been reset before isn't reset again.
    if (Record().resetTimes() > 0) return;
    Record().ResetChallenge(Config().WeeklyChStartMoves);
    NotifyProperty<ChallengeProps::StepLeft>();
    Send(ChallengePositionChanged::Create(NChallengeChangePositionReason::RESET));
    NUIManager::Instance()->PushDialogIfNotExist("Main_Weekly_Challenge_Start_Dialog");
}

// Chests, and the room that the first one opens ----------------------------------------------------------------------

// It ends with its dialog, whoever closes that.
void NChallengeLogic::OpenChest(int chestId) {
    // The leading colons are needed: within the class the bare name means this method, not the
    // event.
    Send(::OpenChest::Create(NChestType::CHALLENGE, chestId));
    // Counts on the chest's dialog being on top as soon as Send returns. If the map itself is on
    // top, no chest has opened and there is nothing to wait for.
    const auto dialog = NUIManager::Instance()->GetTop();
    if (dialog && dialog.Get() != Map())
        dialog->ClosedEvent.Add(Bind(this, [this, chestId] { OnChestClosed(chestId); }));
}

void NChallengeLogic::OnChestOpened(const ChallengeChestOpened& event) {
    // The chest must be the one at the player's place, so an event that comes twice doesn't pay
    // its moves twice.
    const auto node = NChallengeHelper::GetCurrentNode();
    if (node.type != NodeType::GIFT_BOX || node.id != event.chestId) return;
    const auto chest = NTableManager::GetWeeklyChallengeChestByID(event.chestId);
    if (chest && chest->StepNumber > 0) Record().AddRewardedStep(chest->StepNumber);
    // The step forward comes before the next place is read; otherwise that would still be this
    // chest.
    NextPosition();
    if (const auto next = NChallengeHelper::GetCurrentNode(); next.type == NodeType::LEVEL)
        Send(ChallengeShowM3Button::Create(next.id));
    auto& houses = NGameRuntime::UserData()->ownedHouses();
    const auto room = NTableManager::GetRoomByID(NChallengeHelper::EVENT_ROOM_ID);
    if (event.chestId != 1 || !room || houses.isRoomUnlocked(room)) return;
    // Set before the room is unlocked, so that the map knows of the sequence and TryOpenNode
    // refuses clicks until the room has been announced.
    _eventRoomOpened = true;
    NotifyProperty<ChallengeProps::NewEventRoomSequence>();
    houses.forceUnlockRoom(room->Id, true, true);
}

void NChallengeLogic::OnChestClosed(int chestId) {
    const auto here = NChallengeHelper::GetCurrentNode();
    // Taking the rewards moves the position on, so a player still at this chest has closed it
    // unopened and can try again.
    if (here.type == NodeType::GIFT_BOX && here.id == chestId) return;  // he has taken nothing
    if (chestId == 1 && _eventRoomOpened)
        BehaviourExt::Delay(*this, 2.8f, [this] {
            // The flag falls before the properties are notified, since one of them reports it;
            // from here on the path takes clicks again.
            _eventRoomOpened = false;
            Send(AnnounceNewRoom::Create(NChallengeHelper::EVENT_ROOM_ID));
            NotifyProperty<ChallengeProps::RoomUnlocked>();
            NotifyProperty<ChallengeProps::NewEventRoomSequence>();
        });
    else if (chestId == 3)
        BehaviourExt::Delay(*this, 0.5f, [this] { Send(ShowChallengeShare::Create(true)); });
    // Runs after every chest that was taken. For the first one the map moves on after 0.5 seconds,
    // while the room is announced after 2.8.
    BehaviourExt::Delay(*this, 0.5f,
                        [this] { Send(ChallengePositionChanged::Create(NChallengeChangePositionReason::GIFT_OPEN)); });
}

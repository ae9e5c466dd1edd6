/*
 * Brings the game up in a fixed order: device and services first, then a queue of InitTask steps,
 * then the waking of the logic modules. The level saved earlier is read ahead of the queue, since
 * it decides which steps go into it. InitTask reports progress to the loading screen and, at the
 * end, starts LoadingFinishCo, which wakes the modules and lets the screen go. Meanwhile _stage
 * records how far things have come, and OnUpdate reports it about once a second.
 */
#include "runtime/start/StartUp.h"

#include <iterator>

#include "ads/NAdIdfaLogic.h"
#include "analytics/NFunnelLogic.h"
#include "analytics/NTrackingManager.h"
#include "analytics/NTrackingProviderInHouse.h"
#include "analytics/NTrackingProviderMivoSdk.h"
#include "analytics/StartRecords.h"
#include "core/bus/NMainThreadRunner.h"
#include "core/numbers/RandomUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/ReadAhead.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "engine/window/Window.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/NGameHomeLogic.h"
#include "home/rooms/NOwnedHousesData.h"
#include "network/NGameNetwork.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "runtime/start/InitTask.h"
#include "runtime/start/NMainLoginDialog.h"
#include "runtime/start/StartEvents.h"
#include "sdk/MivoCoreWrapper.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NRemoteNotifications.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/LocalSave.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"

DESCRIBE(StartUp) {}

// All logic modules, in the order in which they wake. Of two that listen to one event, the later one hears it first.
static constexpr const char* logicModules[] = {
    "NUserDataLogic",
    "NGameLogic",
    "NLoginLogic",
    "NGameHomeLogic",
    "NEraseLogic",
    "NEraseGameLogic",
    "NEraseChallengeGameLogic",
    "NEraseMasterLogic",
    "NEraseEliteLevelLogic",
    "NEraseRecordLogic",
    "NSocialLogic",
    "NAudioLogic",
    "NPopDialogLogic",
    "NDailyTaskLogic",
    "NChestLogic",
    "NIntroLogic",
    "NAdLogic",
    "NRatingLogic",
    "NSevenDaysRewardLogic",
    "NMonthlySignInLogic",
    "NStoryLogic",
    "NNotificationLogic",
    "NShareLogic",
    "NMailLogic",
    "NTakePhotoLogic",
    "NAccountLogic",
    "NFunnelLogic",
    "NRoomChapterLogic",
    "NNewFeatureLogic",
    "NResourceLogic",
    "NChallengeLogic",
    "NSalePackageLogic",
    "NFestivalLogic",
    "NRankLogic",
    "NHalloweenExtraSalePackLogic",
    "NFestivalIapPackageLogic",
    "NConstantWinLogic",
    "NTotalRechargeLogic",
    "NActivityLogic",
    "NFestivalCurrencyPackageLogic",
    "NFestivalGiftLogic",
    "NDialogTransitionLogic",
    "NPiggyBankLogic",
    "NMemberShipLogic",
    "NLoginCycleRewardLogic",
    "N8DayTaskLogic",
    "NCalenderLogic",
    "NBeginnerEventLogic",
    "NNewBeginnerEventLogic",
    "NTournamentLogic",
    "NBeatLevelLogic",
    "NRecruitLogic",
    "NMonopolyLogic",
    "NWeekendRewardLogic",
    "NProfileLogic",
    "NBattlePassLogic",
    "NMainDialogButtonLogic",
    "NDialogConflictLogic",
    "NAchievementLogic",
    "NPetLogic",
    "NStoryMailLogic",
    "NHouseReturnLogic",
    "NJuiceStationLogic",
    "NUserTypeLogic",
    "NBeginnerPackageLineLogic",
    "NBrandLogic",
    "NBrandTourLogic",
    "NBakeCakeLogic",
    "NExtraLevelLogic",
    "NEraseExtraLevelLogic",
    "NBrandTreasureLogic",
    "NSnackBarLogic",
    "NEliteTournamentLogic",
    "NPackageExtendShowLogic",
    "NReviewLogic",
    "NBeatLevelRaceLogic",
    "NMapExploreQuestLogic",
    "NMapExploreEventLogic",
    "NMapExploreScoreLogic",
    "NDailyPackLogic",
};

// Makes a module but leaves it inactive, so that it can be woken later together with the others. A
// name without a class gives an empty reference, which callers have to check before use.
static Ref<NLogicBase> MakeLogic(const char* name) {
    const ClassInfo* type = ClassInfo::Find(name);
    return type ? NGameRuntime::Instance()->AddLogicInactive(*type) : Ref<NLogicBase>();
}

// The first frames ------------------------------------------------------------------------------------------------

void StartUp::OnWake() {
    // Before anything asks for the device's id: the save is named after it, and the id is kept with the settings.
    // Should those be lost, the save is not.
    Device::Id(NUserDataLogic::SearchUUIDForMigration());

    Input::multiTouch = false;
    Log::isWriting = false;
    // Holds until LoadingFinishCo turns it off again.
    Drawing::isHurried = true;  // steps are counted in frames
    Window::SetVerticalSync(false);
    NPlatformUtils::ClearNotifications();
    NResourceManagerEx::CreateInstance();
}

Routine StartUp::Start() {
    ReadAhead::Start();
    StartServices();
    // In other scenes _loginDialog stays empty, which is why each use of it is checked first.
    if (Loop::scene == "Scenes/Main") CreateLoginDialog();
    co_await NextFrame();
    StartRoutine(WarmUpShaders());
    // Has no work of its own: its weight of 5 moves the bar a little as soon as the queue starts.
    InitTask::AddTask([](InitTask& task) { task.Done(); }, 5);
    co_await NextFrame();
    const int savedLevel = TryToReadLocalLevel();
    co_await NextFrame();
    // All steps have to be in the queue before Execute starts. Their weights make up the total,
    // and a step added later would make the bar jump back.
    AddTasks(savedLevel);
    // Both listeners are added before Execute, whose first act is to report progress.
    InitTask::onProgresEvent.Add(Bind(this, [this](float progress) {
        if (_loginDialog) _loginDialog->SetLoadingProgress(progress);
    }));
    InitTask::onFinishEvent.Add(Bind(this, [this] { StartRoutine(LoadingFinishCo()); }));
    StartRoutine(InitTask::Execute());
}

// Behind the first picture, one a frame.
Routine StartUp::WarmUpShaders() {
    while (Gpu::WarmUp()) co_await NextFrame();
}

void StartUp::StartServices() {
    for (const char* name : {"NBiExLogic", "NAdIdfaLogic"})  // they hear all others from the start
        if (const auto logic = MakeLogic(name)) logic->sceneObject().SetActive(true);
    // Lets OnUpdate begin its reports. The start time is set in the same call, so no report counts
    // from an unset time.
    _startLoading = true;
    _startTime = NTimeUtils::GetLocalNow();
    NGameConfig::MainServerList.Load();
    // Has to come before the step that loads the tables, which asks for the group.
    ChooseABTestGroup();
    NMainThreadRunner::Init();
    NRemoteNotifications::Instance()->Init();

    auto& tracking = NTrackingManager::Instance();
    // The providers are registered before the first two funnel events below, so that they are in
    // place when these go out.
    tracking.RegisterProvider(std::make_unique<NTrackingProviderMivoSdk>());
    tracking.RegisterProvider(std::make_unique<NTrackingProviderInHouse>());
    NFunnelLogic::appLaunch();
    NFunnelLogic::startLoad();
}

// Drawn at the first start, by the device, and kept.
void StartUp::ChooseABTestGroup() {
    // Here -1 means that no group is stored. The group is then worked out from the device's id and
    // the configured weights.
    int group = Settings::GetInt(NUserData::AB_TEST_PREF_KEY, -1);
    if (group == -1) group = GameUtils::GroupByStringWithWeights(Device::Id(), NGameConfig::ABTEST_GROUP_WEIGHTS());
    NGameRuntime::Instance()->SetCurrentABTestGroup(group);
}

void StartUp::CreateLoginDialog() {
    // The festival screen needs both: art that is due for this player, and an id to find it by.
    const bool isFestival = NFestivalHelper::IsArtForPlayer() && !NFestivalHelper::FestivalArtResId().empty();
    _loginDialog = NUIManager::Instance()->PushDialog<NMainLoginDialog>(
        isFestival ? "Main_Festival_Login_Dialog" : "Main_Login_Dialog", {}, true);
}

int StartUp::TryToReadLocalLevel() {
    int level = Settings::GetInt(NUserData::LEVEL_PREF_KEY);
    // A level of 0 or less counts as not stored, and the number is then read straight from the
    // save's own document. The user data cannot be asked, as it is made only in a later step.
    if (level <= 0) ParseNumber(LocalSave(Device::Id()).Read().document["_level"].Text(), level);
    return level;
}

// The steps ---------------------------------------------------------------------------------------------------------

static void LoadLayer(const char* path) {
    InitTask::AddTask([path](InitTask& task) {
        // A missing template is passed over, and the step still ends.
        if (Template::Exists(path)) NUIManager::Instance()->LoadTemplateToFront(path);
        task.Done();
    });
}

// The order follows what each step needs: tables come first, the user data is created before the
// save is read into it, and the logic modules, the room and the consent come after the save.
void StartUp::AddTasks(int savedLevel) {
    const bool hasOwnContent = savedLevel >= NResourceLogic::BEGIN_DIFF_LEVEL;
    // Wraps work that is over when it returns. It gets the default weight of 1, and if it throws,
    // InitTask::Run logs the error and marks the step as done.
    const auto add = [](std::function<void()> work) {
        InitTask::AddTask([work = std::move(work)](InitTask& task) {
            work();
            task.Done();
        });
    };

    // With 120 out of 156 for all the steps queued by this class, the check fills about three
    // quarters of the bar. A player below the limit gets 5 out of 31 for the package instead, and
    // no room step.
    if (hasOwnContent)
        InitTask::AddTask([this](InitTask& task) { task.DoneAfter(*this, CheckResourcesCo(task)); }, 120);
    else
        InitTask::AddTask(LoadPackage, 5);
    InitTask::AddTask([this](InitTask& task) {
        _stage = "start_loading_table";
        NTableManager::LoadTableConfig(NGameConfig::TABLE_ROOT_PATH);
        LogInfo("TableManager AddLoadTableTasks {0}", NGameRuntime::CurrentABTestGroup());
        // The routine goes on over later frames and the step ends with it. The queue waits until
        // then, so the steps below start after it has ended.
        task.DoneAfter(
            *this, NTableManager::AddLoadTableTasksCo(NGameConfig::TABLE_ROOT_PATH, NGameRuntime::CurrentABTestGroup(),
                                                      [&task](float progress) { task.SetProgress(progress); }));
        _stage = "finish_loading_table";
    });
    add([] { NLocalizationManager::Instance()->Init(); });
    add([] { NGameSettings::Instance()->Init(); });
    add(NAdIdfaLogic::AskAtStart);
    add([] { NGameRuntime::Instance()->CreateUserData(); });
    add([this] {
        NUserDataLogic::LoadFromLocal(*NGameRuntime::UserData());
        _stage = "finish_loading_userdata";
    });
    LoadLayer("Dialogs/Common_Prompt_Layer");
    LoadLayer("Dialogs/Image_Prompt_Layer");
    add([] { NGameNetwork::Instance(); });
    AddLogicTasks();
    // The room is chosen from the houses in the save, so this has to follow LoadFromLocal.
    if (hasOwnContent) InitTask::AddTask([this](InitTask& task) { LoadRoom(task); }, 10);
    add([this] {
        LogInfo("GameRuntime.Init duration = {0}s", SecondsSinceStart());
        NFunnelLogic::completeLoading();
    });
    add([this] {
        _stage = "prompt_gdpr";
        TellConsent();
    });
}

Routine StartUp::CheckResourcesCo(const InitTask& task) {
    _stage = "start_checking_res";
    // An error here leaves the routine at once and skips the stage below. DoneAfter logs it and
    // ends the step, so loading goes on with the tables.
    co_await NResourceLogic::DiffCo(100, [&task](float progress) { task.SetProgress(progress); });
    _stage = "finish_checking_res";
}

// A new player has what came with the game, and nothing else is looked for yet.
void StartUp::LoadPackage(InitTask& task) {
    // Both callbacks keep a reference to the task, which holds because InitTask leaves finished
    // steps in its queue. The queue waits at this step until the first one is called.
    NResourceManagerEx::Instance().ForcePreloadPackageResources(
        NResourceLogic::GetNotDiffPreloadBundleNames(), [&task] { task.Done(); },
        [&task](float progress) { task.SetProgress(progress); });
}

void StartUp::LoadRoom(InitTask& task) {
    _stage = "start_preloading_res";
    const auto room = NGameRuntime::UserData()->ownedHouses().GetCurRoom();
    // Room 1 stands in when there is no current room, when it has no table entry, or when its
    // bundle is not ready.
    const bool isHere = room && room->entry() && NGameHomeLogic::CheckRoomBundleIsReady(room->entry());
    const int roomId = isHere ? room->id() : 1;
    LogInfo("NResourceManagere initTask roomId:{0}", roomId);
    // Bound to this object because it writes _stage, while the progress callback touches only the
    // task.
    const auto done = Bind(this, [this, &task] {
        _stage = "finish_preloading_res";
        task.Done();
    });
    NResourceManagerEx::Instance().PreloadResourcesForAssetNames(
        NResourceLogic::GetInitTaskEnterHomePreloadBundleNames(roomId), done,
        [&task](float progress) { task.SetProgress(progress); });
}

void StartUp::AddLogicTasks() {
    // The 80 modules in steps of 8 make 10 steps, which keep the order of the list.
    for (size_t first = 0; first < std::size(logicModules); first += LogicTaskSegment)
        InitTask::AddTask([first](InitTask& task) {
            // The upper limit covers a last step that is not full: with 83 modules it would take
            // 80 to 82.
            for (size_t i = first; i < std::min(first + LogicTaskSegment, std::size(logicModules)); ++i)
                MakeLogic(logicModules[i]);
            task.Done();
        });
}

// Who had agreed before the consent was part of the save.
void StartUp::TellConsent() {
    NUserData& user = *NGameRuntime::UserData();
    // The flag lies in the save, so the rest runs once for each save.
    if (user.GDPRMigrated()) return;  // opening the game changes nothing in the save
    // Only an earlier agreement is passed on. A player without one is flagged as well, and is not
    // looked at again here.
    if (Settings::Has(KEY_GDPR_AGREED)) MivoCoreWrapper::SetGotUserConsentWithUrl(NGameConfig::GDPRURL);
    user.SetGDPRMigrated(true);
}

// The end -------------------------------------------------------------------------------------------------------------

Routine StartUp::LoadingFinishCo() {
    // Ends the reports from OnUpdate, so the one sent below with the stage "finished" is the last.
    _startLoading = false;
    _stage = "finished";
    SendProgress();
    Send(NGB_Ads_Privacy::Create("", NAdIdfaLogic::IsAuthorized()));
    co_await NextFrame();
    // The modules have to be awake before LoadingFinish is sent, or they would not be there to
    // hear it.
    NGameRuntime::Instance()->ActivateLogics();
    GameUtils::LoadingLog("000 LoadingFinished");
    Send<LoadingFinish>();
    co_await NextFrame();
    Drawing::isHurried = false;
    if (!_loginDialog) co_return;
    _loginDialog->SetLoadingProgress(1);
    // Needs no callback, as the dialog itself begins the log-in after its last clip.
    _loginDialog->FinishAnim();
}

void StartUp::OnUpdate() {
    // Does nothing before StartServices and after loading. In between, at least a second passes
    // from one report to the next, however fast the frames come.
    if (!_startLoading || NTimeUtils::GetLocalNow() - _lastTimeSendLoadingBi < TimeSpan::FromSeconds(1)) return;
    _lastTimeSendLoadingBi = NTimeUtils::GetLocalNow();
    SendProgress();
}

int StartUp::SecondsSinceStart() const {
    // The cast drops the fraction: 3.9 seconds are reported as 3.
    return static_cast<int>((NTimeUtils::GetLocalNow() - _startTime).TotalSeconds());
}

void StartUp::SendProgress() { Send(NGB_SendLoginProgress::Create(SecondsSinceStart(), _stage)); }

/*
 * Turns bus events into whole-game behaviour: frame rates, quitting, lost or conflicting logins,
 * the change of the game day, and the welcome for returning players. The subscriptions are made in
 * registerEvents, and OnUpdate feeds the play-time counter each frame unless the game is paused. A
 * finished login starts both the day check and the returning-player check, and each of them leaves
 * a timer behind. The flag for a returning player lives in the save: CheckRegressUser sets it,
 * OfferRegressReward reads it to show the dialog, and OnRegressReward clears it when the present
 * is paid.
 */
#include "runtime/NGameLogic.h"

#include "core/bus/Ask.h"
#include "core/time/GameDay.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/window/Window.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/beatlevel/BeatLevelEvents.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "runtime/version/NMainVersionUpdateDialog.h"
#include "sdk/NNotificationLogic.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NGameLogic) {}

static NUserData& User() { return *NGameRuntime::UserData(); }

static void SetFrameRate(int frames) {
    Window::SetVerticalSync(false);
    Window::frameRate = frames;
}

void NGameLogic::registerEvents() {
    Listen<GameToHome>([](const auto&) { SetFrameRate(30); });
    Listen<EnterChallenge>([](const auto&) { SetFrameRate(30); });
    Listen<EraseStartGame>([](const auto&) { SetFrameRate(60); });
    Listen<EraseStartChallenge>([](const auto&) { SetFrameRate(60); });
    Listen(&NGameLogic::OnAskForQuit);
    Listen<GameQuit>([](const auto&) {
        // The notification logic is told of a pause before the exit calls, since nothing after
        // them can be relied on to run. The module may be absent, hence the test.
        if (const auto notifications = NGameRuntime::GetLogic<NNotificationLogic>()) notifications->OnPause(true);
        NPlatformUtils::Exit();
        Window::Close();
    });
    Listen(&NGameLogic::OnQuality);
    Listen(&NGameLogic::OnCheckUserOffline);
    Listen(&NGameLogic::OnUserConflict);
    Listen<SocialProps::UserInfo<NSocialFB>>([this](const auto& event) {
        if (!event._picture.empty()) StartRoutine(GameUtils::DownLoadSpriteByURL(event._picture));
    });
    Listen<LoginFinished>([this](const auto&) { CheckDay(); });
    Listen(&NGameLogic::OnLevel);
    Listen<LoginFinished>([this](const auto&) { CheckRegressUser(); });
    Listen(&NGameLogic::OfferRegressReward);
    Listen(&NGameLogic::OnRegressReward);
    Listen<UserDataLoaded>([this](const auto&) { BeginOnlineTime(); });
    // Stored counts are loaded before counting begins. OnQuit saves them again.
    online.Load();
    online.Begin();
    ListenToVersions();
}

void NGameLogic::OnUpdate() {
    // A paused game neither counts time nor reacts to the back key.
    if (pause) return;
    if (Input::backPressed && !NIntroManager::Instance()->IsIntroRunning) NUIManager::Instance()->OnBackKey();
    // The frame's time is added first, so a report sent below already includes it.
    online.Add(Time::delta, NEraseManager::Instance().IsInM3());
    online.CheckDateChange();
    if (online.IsDue()) online.Report("online");
}

void NGameLogic::OnQuality(const HighQualityEnabled& event) {
    // Writes the same field as SetFrameRate, so this value lasts only until the next home,
    // challenge or level-start event sets its own.
    Window::frameRate = event.enabled ? 60 : 30;
    LogInfo("[ Game Quality ]: frameRate={0}", Window::frameRate);
}

// Boosters are free in the level that unlocks them.
void NGameLogic::OnLevel(const UserDataProps::Level& event) {
    // Every booster is written, not just the matching one, so the next level takes the privilege
    // away again. With UnlockLevel 9 and UnlimitedIntro 1, level 9 stores true and level 10 stores
    // false.
    for (const auto& booster : NTableManager::GetBooster().entries())
        User().m3UserData().SetCurrentLevelBoosterUnlimited(
            booster.Id, booster.UnlockLevel == event.level && booster.UnlimitedIntro == 1);
}

// Leaving, and playing elsewhere ------------------------------------------------------------------------------------

void NGameLogic::OnAskForQuit(const GameAskForQuit&) {
    const auto dialogs = NUIManager::Instance();
    // With an update dialog already open, the request to quit adds no second dialog.
    if (!dialogs->FindDialogFromTop<NMainVersionUpdateDialog>()) dialogs->PushDialog("Main_Android_Quit_Dialog");
}

void NGameLogic::OnCheckUserOffline(const CheckUserOffline& event) {
    // Each path answers the callback: true at once when logged in, false only after the message
    // has closed.
    if (NGameRuntime::Instance()->HasLoggedIn()) return event.callback(true);
    const auto dialog = NCommonMessageDialog::Tell("", "TID_UI_NO_NETWORK_SYSTEM_DESC", "TID_UI_CONFIRM");
    dialog->ClosedEvent.Add([callback = event.callback] { callback(false); });  // the back key closes it, too
}

// Comes with every change that cannot be saved.
void NGameLogic::OnUserConflict(const ShowUserConflict&) {
    // Conflicts can arrive in quick succession. While the first message is still referenced, later
    // ones are dropped, so messages do not pile up.
    if (reconnectMessage) return;
    NUIManager::Instance()->ClearDialogsTillLevel(1);
    // The conflict is processed before the new login starts. Both wait for the player's button.
    const auto reconnect = [this] {
        Send<ProcessConflict>();
        Send(StartLogin::Create());
    };
    reconnectMessage = NCommonMessageDialog::Tell("", "TID_UI_OTHER_LOGIN", "TID_UI_RECONNECT", Bind(this, reconnect));
    // Without this the back key could close the message and leave the conflict unresolved.
    reconnectMessage->DisableBackKey();
}

// Days ----------------------------------------------------------------------------------------------------------------

void NGameLogic::BeginOnlineTime() {
    // Runs when the save has loaded and again on each return from a pause. The report goes out
    // before the new period begins.
    online.Report("login");
    online.Begin();
}

void NGameLogic::OnPause(bool isPaused) {
    pause = isPaused;
    if (isPaused)
        online.Report("logout");
    else
        BeginOnlineTime();
}

// Compares the current game day with the one in the save and stores it before returning true, so a
// second call on that day gives false. With 100 stored and day 101, the first call returns true
// and the next one false. The test is for inequality, so an earlier day counts as a change too.
bool NGameLogic::RefreshNormalDayChange() {
    const int day = GameDay();
    if (day == User().lastRefreshNormalTime()) return false;
    User().SetLastRefreshNormalTime(day);
    return true;
}

// Login sends exactly one of the two events, so listeners learn either way whether the day is new.
// The timer then catches a day that changes during play, when only NormalDayRefresh is sent.
void NGameLogic::CheckDay() {
    // Login can finish more than once in a session. The old timer is stopped so that two do not
    // run side by side.
    if (_updatePerSecHdl) _updatePerSecHdl->Stop();
    if (RefreshNormalDayChange())
        Send<NormalDayRefresh>();
    else
        Send<NormalDayNotRefreshWhenLogin>();
    _updatePerSecHdl = &NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] {
                                                                 if (RefreshNormalDayChange()) Send<NormalDayRefresh>();
                                                                 return false;
                                                             }));
}

// Players who come back ---------------------------------------------------------------------------------------------

void NGameLogic::CheckRegressUser() {
    // The timer handle doubles as a mark that the check has been made, so later logins leave the
    // flag alone.
    if (_onlineCheckHdl) return;
    const auto note = [] { User().SetLastOnlineTime(NTimeUtils::StableServerTime()); };
    // The old time must be read before note() overwrites it, or the absence would always come out
    // as zero.
    const int last = User().lastOnlineTime();
    // A stored time below 1 means there is nothing to measure from, so a new save is not taken for
    // a returning player. With 1000 stored, PlayerBackTime 500 and a server time of 1500, the
    // difference of 500 is just enough.
    const bool isBack =
        last >= 1 && NTimeUtils::StableServerTime() - last >= NGameRuntime::GameConfig()->PlayerBackTime;
    // He stays one until he has taken his present, also when a story or the end of the game came first.
    const bool isDue = User().isRegressUser() && User().GetLevel() >= NGameRuntime::GameConfig()->PlayerBackLevel;
    const bool isRegress = isBack || isDue || Settings::GetInt("debug.regress.user") == 1;
    if (isRegress != User().isRegressUser()) User().SetIsRegressUser(isRegress);
    note();
    _onlineCheckHdl = &NTimerManager::ScheduleTimedCallback(sceneObject(), 10, [note] {
        note();
        return false;
    });
}

// The event for won levels runs for him too, unless the calendar has one just now.
static bool OpensRegressEvent() {
    const int eventId = NGameRuntime::GameConfig()->PlayerBackEventId;
    // An event id below 1 counts as already running, so no event is opened.
    bool isRunning = eventId < 1;
    // The lambda writes to a local by reference and the result is read right after Send, so the
    // query has to be answered before Send returns.
    const auto look = [&](const std::optional<std::vector<NCalenderEvent>>& entries) {
        for (const auto& entry : entries.value_or(std::vector<NCalenderEvent>()))
            isRunning |= NActivityHelper::IsActivityRunning(entry.eventId);
    };
    NEventManager::Instance()->Send(CalenderQueryEventType::Create(NBeatLevelHelper::calenderType, look));
    return !isRunning && IsTrue<TryOpenRegressEvent>(eventId);
}

void NGameLogic::OfferRegressReward(const TryPopDialog& event) {
    if (event.eventType != PopEvent::regress_reward) return;
    // The queue is held from here on, so every path below must end in trigger, with or without a
    // dialog.
    event.holdQuene();
    const bool isWelcome = User().isRegressUser() && NGameRuntime::Feature()->IsPlayerBack != 0 &&
                           User().GetLevel() >= NGameRuntime::GameConfig()->PlayerBackLevel;
    const auto dialog = isWelcome ? NUIManager::Instance()->PushDialog("Main_Player_Back_Dialog") : nullptr;
    // The event is opened only when the welcome dialog really came up. If no event opens, the
    // queue simply gets the welcome dialog.
    if (!dialog || !OpensRegressEvent()) return event.trigger(dialog);
    // With an event opened, the queue receives the event's own dialog once the welcome has
    // disappeared.
    dialog->DisappearEvent.Add([trigger = event.trigger] {
        auto& data = NBeatLevelHelper::BeatLevelData();
        data.SetPoped();
        trigger(NBeatLevelHelper::ShowBeatLevelOpenDialog(data.beatLevelId(), true));
    });
    dialog->ClosedEvent.Add([trigger = event.trigger] { trigger({}); });  // a level has cleared it away
}

void NGameLogic::OnRegressReward(const GetRegressReward& event) {
    if (!User().isRegressUser()) return;
    // The flag is cleared before anything is granted, so a repeated request pays nothing.
    User().SetIsRegressUser(false);
    const int id = NGameRuntime::GameConfig()->PlayerBackChest;
    const auto chest = NTableManager::GetChestByID(id);
    auto place = event.rewardPoints.begin();
    // A missing chest grants nothing, and slots without a positive item and number are skipped
    // without using up a start point. When points run out, rewards are still granted but do not
    // fly: three rewards with two points give two flights.
    for (int i = 0; chest && i < chest->ItemIdCount; ++i) {
        if (chest->GetItemIdByIndex(i) <= 0 || chest->GetNumByIndex(i) <= 0) continue;
        const auto reward = Payout::Grant(chest->GetItemIdByIndex(i), chest->GetNumByIndex(i), "player_back_chest", id);
        if (place != event.rewardPoints.end()) reward.FlyFrom(*place++);
    }
}

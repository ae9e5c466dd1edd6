/*
 * Runs the first-days tasks: it opens them by day, counts progress, hands out rewards and keeps
 * the menu button and the dialog up to date. Game events come in through registerEvents and end in
 * Set, Add or OnLevel, which write progress for started tasks of the matching type. A timer calls
 * UpdateTasks each second to notice a new day or the end of the countdown. Changes finish in
 * UpdateEnter, which sets the button and sends Refresh8DayUI for the open dialog. The state itself
 * lies in N8DayTaskData; this class keeps just the timer and the last known "over" flag.
 */
#include "events/rewards/firststeps/N8DayTaskLogic.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/GameDay.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseStatistics.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "tables/RewardTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/RoomProgress.h"
#include "userdata/rewards/N8DayTaskData.h"

DESCRIBE(N8DayTaskLogic) {}

static constexpr const char *feature = "eight_days_task", *LAST_POP_TIME = "beginner_pack_pop_date";
static N8DayTaskData& Data() { return NGameRuntime::UserData()->new8DayTaskData(); }

// Passes over tasks that aren't started, so progress made before a task opens isn't counted for
// it. Claimed tasks aren't filtered here; a caller that cares must ask for itself.
template <class Function>
static void ForStarted(Function function) {
    for (const auto& task : NTableManager::GetQuestNew8days().entries())
        if (Data().IsTaskStarted(task.Id)) function(task);
}

static void Record(const char* what, const NTableQuestNew8days::Entry& task, int rate) {
    NEventManager::Instance()->Send(
        NGB_Quest8Days{.slot = what, .questId = task.Id, .rate = rate, .rewards = {{task.RewardItem, task.RewardNum}}});
}

void N8DayTaskLogic::registerEvents() {
    Listen<LoginFinished>([this](const auto&) {
        UpdateTasks();
        UpdateEnter();
        // LoginFinished can come more than once; the handle keeps a second login from adding a
        // second timer, while the two updates above still run.
        if (_updatePerSecHdl) return;
        _updatePerSecHdl = &NTimerManager::Repeat(*this, 1, [this] { UpdateTasks(); });
    });
    Listen<NewFeatureShown>([this](const auto& event) {
        if (event.entry->Id != feature) return;
        Start();
        BehaviourExt::Delay(*this, 0.1f, [] { ShowDialog(); });
    });
    Listen<Open8DayTaskDialog>([](const auto&) {
        if (NGameRuntime::Instance()->IsOffline())
            GameUtils::Prompt("TID_CODE_NEW_8DAYS_NO_NET");
        else
            ShowDialog();
    });
    Listen<MainDialogButtonLoaded>([this](const auto&) { UpdateEnter(); });
    Listen(&N8DayTaskLogic::OnTryPopDialog);
    Listen(&N8DayTaskLogic::OnLevel);
    Listen<New8DayTaskProgressAdded>([this](const auto& event) { Add(event.taskType, event.delta); });
    Listen<ObtainFurnitureGroup>([this](const auto&) { Add(N8DayTaskType::unlock_furniture, 1); });
    Listen<NewRoomUnlocked>(
        [this](const auto&) { Set(N8DayTaskType::room_unlock, NGameTableTools::GetOwnedRoomCount()); });
    Listen<UserDataProps::Level>(
        [this](const auto&) { Set(N8DayTaskType::main_level_get, NGameRuntime::UserData()->GetFinishedLevel()); });
}

// The days -------------------------------------------------------------------------------------------------------

bool N8DayTaskLogic::IsAvaliable() { return NNewFeatureUtils::IsFeatureUnlocked(feature); }
// Gives 0 both before the countdown starts and after it has run out. Callers that must tell these
// apart ask IsCountdownStarted too, as UpdateTasks and OnTryPopDialog do.
int N8DayTaskLogic::SecondsLeft() { return Data().IsCountdownStarted() ? std::max(Data().LeftSecs(), 0) : 0; }

// May be called again at any time: a running countdown is left as it is, and the rest merely
// refreshes.
void N8DayTaskLogic::Start() {
    if (!Data().IsCountdownStarted()) Data().StartCountdown();
    UpdateTasks();
    UpdateEnter();
}

void N8DayTaskLogic::UpdateTasks() {
    if (!Data().IsCountdownStarted()) return;
    // Has to come before the progress calls below, since those reach started tasks only. The login
    // is added as one more day, while level and rooms are set to their present totals, so a task
    // opened today at once counts what the player had reached earlier.
    if (Data().CheckTaskRefresh()) {
        for (const int id : Data().GetNewOpenedTasks()) Record("unlock", *NTableManager::GetQuestNew8daysByID(id), 0);
        Add(N8DayTaskType::login_sum, 1);
        Set(N8DayTaskType::main_level_get, NGameRuntime::UserData()->GetFinishedLevel());
        Set(N8DayTaskType::room_unlock, NGameTableTools::GetOwnedRoomCount());
    }
    const bool isOver = SecondsLeft() < 1;
    // End8DaysTask is asked only when time is up, and its answer decides whether the unclaimed
    // tasks are recorded as expired, with the progress they had got to.
    if (isOver && Data().End8DaysTask())
        ForStarted([](const auto& task) {
            if (!Data().IsTaskClaimed(task.Id)) Record("expired", task, Data().GetProgress(task.Id));
        });
    // This runs each second, so the button and the dialog are refreshed just when "over" changes,
    // not at each tick.
    if (std::exchange(_taskEnded, isOver) != isOver) UpdateEnter();
}

void N8DayTaskLogic::UpdateEnter() {
    const bool isShown = IsAvaliable() && SecondsLeft() > 0;
    NMenuButtonManager::Instance().SetVisible(MenuButtonId::EIGHT_DAYS_TASK, isShown);
    if (isShown)
        NMenuButtonManager::Instance().SetNotify(MenuButtonId::EIGHT_DAYS_TASK,
                                                 HasReward() ? NotifyType::RedPointAndAnim : NotifyType::None);
    // Sent even when the button is hidden, so that an open dialog also learns that the time has
    // run out.
    Send<Refresh8DayUI>();
}

bool N8DayTaskLogic::HasReward() {
    // The three chests are those with index 0 to 2, as in the dialog. An openable chest that was
    // opened already doesn't count.
    for (int chest = 0; chest < 3; ++chest)
        if (Data().IsChestOpenable(chest) && !Data().IsChestOpened(chest)) return true;
    return std::ranges::any_of(NTableManager::GetQuestNew8days().entries(),
                               [](const auto& task) { return GetTaskStatus(task.Id) == N8DayTaskState::Completed; });
}

// Progress -------------------------------------------------------------------------------------------------------

N8DayTaskState N8DayTaskLogic::GetTaskStatus(int taskId) {
    // Claimed is asked first and so wins over the other answers. Then an unopened task is
    // NoStarted whatever its progress, and only started ones are split into Completed and
    // InProgress.
    if (Data().IsTaskClaimed(taskId)) return N8DayTaskState::Claimed;
    if (!Data().IsTaskStarted(taskId)) return N8DayTaskState::NoStarted;
    return Data().IsTaskAcommplished(taskId) ? N8DayTaskState::Completed : N8DayTaskState::InProgress;
}

static void SetProgress(const NTableQuestNew8days::Entry& task, int value) {
    // The answer of the data decides whether "success" is recorded. The rate is read back after
    // the write, so it is the stored value and not necessarily the one passed in.
    if (Data().SetProgress(task.Id, value)) Record("success", task, Data().GetProgress(task.Id));
}

// For totals known from elsewhere, such as the finished level: calling it twice with the same
// value changes nothing. Equal values are skipped, so they aren't written or recorded again.
void N8DayTaskLogic::Set(N8DayTaskType wanted, int value) {
    ForStarted([&](const auto& task) {
        if (task.Type == wanted && Data().GetProgress(task.Id) != value) SetProgress(task, value);
    });
    UpdateEnter();
}

// For things that happen one by one. Unlike Set it isn't repeatable: two calls with 1 ask for a
// progress of 2 more, so each event must arrive here once.
void N8DayTaskLogic::Add(N8DayTaskType wanted, int delta) {
    ForStarted([&](const auto& task) {
        if (task.Type == wanted) SetProgress(task, Data().GetProgress(task.Id) + delta);
    });
    UpdateEnter();
}

static int CountOf(N8DayTaskType type, const NEraseStatistics& play) {
    switch (type) {
        case N8DayTaskType::make_cross_erase:
            return play.makeSquare;
        case N8DayTaskType::make_line_erase:
            return play.makeLineErase;
        case N8DayTaskType::make_bomb:
            return play.makeBomb;
        case N8DayTaskType::make_color_erase:
            return play.makeColorErase;
        case N8DayTaskType::use_double_bomb:
            return play.useDoubleBomb;
        case N8DayTaskType::use_color_erase:
            return play.useColorErase;
        case N8DayTaskType::use_one_erase:
            return play.useOneErase;
        case N8DayTaskType::use_line_erase:
            return play.useLineErase;
        case N8DayTaskType::coin_collect:
            return play.coinCollect;
        // Types that a level doesn't count, such as login_sum or room_unlock, get 0, and OnLevel
        // then leaves their tasks alone.
        default:
            return 0;
    }
}

// Adds the counts of one play to what each task has. It goes through the tasks itself instead of
// calling Add per type, so the button and the dialog are refreshed once for the whole play.
void N8DayTaskLogic::OnLevel(const UpdateM3Task& event) {
    ForStarted([&](const auto& task) {
        if (const int count = CountOf(task.Type, *event.eraseStatisticsData))
            SetProgress(task, Data().GetProgress(task.Id) + count);
    });
    UpdateEnter();
}

// Rewards --------------------------------------------------------------------------------------------------------

Payout N8DayTaskLogic::ClaimTask(int taskId) {
    const auto task = NTableManager::GetQuestNew8daysByID(taskId);
    // Data().ClaimTask both checks and marks the task, and must stay before the grant: on a second
    // call it refuses, and the caller gets an empty payout.
    if (!task || !Data().ClaimTask(taskId)) return {};
    const Payout reward = Payout::Grant(task->RewardItem, task->RewardNum, "new_8day_task");
    Record("finish", *task, std::max(task->Param, 1));
    UpdateEnter();
    return reward;
}

NChestUtils::Rewards N8DayTaskLogic::ClaimChest(int index) {
    const auto chest = NTableManager::GetChestByID(NGameRuntime::GameConfig()->GetNew8daysChestIdByIndex(index));
    // The same order as in ClaimTask: the chest is marked as taken before anything is granted, and
    // an unknown or refused one gives an empty list.
    if (!chest || !Data().ClaimChest(index)) return {};
    auto rewards = NChestUtils::GetSlots(chest->Id, NTableChest::Entry::ItemIdCount);
    NChestUtils::Grant(rewards, "new_8day_chest");
    Send(NGB_8DayTaskChestReward{.chestId = chest->Id,
                                 .questNum = Data().TaskCompletionCount(),
                                 .rewards = NMainRewardCommonDialog::RewardListToDict(rewards)});
    UpdateEnter();
    return rewards;
}

// The dialog -----------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> N8DayTaskLogic::ShowDialog() {
    constexpr const char* dialog = "Main_New_8days_Dialog";
    const auto open = NUIManager::Instance()->FindDialogByName(dialog);
    return open ? open : NUIManager::Instance()->PushDialog(dialog);
}

void N8DayTaskLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::eight_days_task) return;
    const int today = GameDay();
    // The check for a started countdown matters: before the start SecondsLeft is 0 too, and
    // without it the dialog could never pop up for the first time.
    const bool isOver = Data().IsCountdownStarted() && (SecondsLeft() == 0 || Data().IsAllDone());
    if (NGameRuntime::Instance()->IsOffline() || !IsAvaliable() || isOver || NEraseManager::Instance().IsInM3() ||
        Settings::GetInt(LAST_POP_TIME) >= today)
        return;
    // Noted by game day, so the dialog pops up by itself once a day at most. With day 12 stored,
    // requests on day 12 are refused and day 13 passes. Start then begins the countdown if this is
    // the first time.
    Settings::Set(LAST_POP_TIME, today);
    Start();
    event.trigger(ShowDialog());
}

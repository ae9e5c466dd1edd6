/*
 * Turns what the player does into progress on daily tasks, pays out done tasks and opened chests,
 * and keeps the menu button in step. Events heard in registerEvents lead to AddTaskProgress; a
 * claimed task changes the activity points and a claimed chest grants its items. The user data
 * behind Data() decides whether a step is allowed, and its bool answers gate the payments here.
 * Claims and day changes are announced with DailyTaskActivityRefreshed, which comes back to this
 * class to redraw the button.
 */
#include "events/rewards/tasks/NDailyTaskLogic.h"

#include "ads/AdEvents.h"
#include "analytics/PlayerRecords.h"
#include "engine/base/Log.h"
#include "events/rewards/ManageEvents.h"
#include "events/rewards/RewardBanner.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/manage/ManageHub.h"
#include "events/rewards/tasks/DailyTaskDialogs.h"
#include "events/shop/ShopEvents.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/ShareEvents.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "tables/RewardTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NDailyTaskData.h"
#include "userdata/rewards/NLoginCycleRewardData.h"

DESCRIBE(NDailyTaskLogic) {}

using Chests = NMainRewardCommonDialog;

static constexpr const char* feature = "daily_quest";
static NDailyTaskData& Data() { return NGameRuntime::UserData()->dailyTaskData(); }

// Points after the step are read here, so the caller has to read the earlier value before it
// claims and pass it in. A claim that lifts the points from 20 to 30 is recorded as 20 and 30.
// Gems are reported only when the first reward item is the gem item; else the count is 0.
static void Record(const NTableDailyQuest::Entry& task, const char* reason, int pointsBefore) {
    const int points = Data().DailyActivity();
    const bool hasGems = task.RewardItem1 == NGameTableTools::GetItemIdOfType(ItemType::GEM);
    NEventManager::Instance()->Send(NGB_SendDailyQuestBi{.questId = task.Id,
                                                         .questType = task.Type,
                                                         .reason = reason,
                                                         .beforeActivity = pointsBefore,
                                                         .afterActivity = points,
                                                         .rewardGem = hasGems ? task.RewardItemNum1 : 0,
                                                         .dailyActivity = points,
                                                         .weeklyActivity = Data().WeeklyActivity()});
}

void NDailyTaskLogic::registerEvents() {
    // The button is refreshed here as well because UpdateCheckTaskRefresh announces nothing when
    // no new day has begun.
    Listen<LoginFinished>([this](const auto&) {
        UpdateCheckTaskRefresh();
        RefreshDailyTaskEntrance();
    });
    Listen<NormalDayRefresh>([this](const auto&) { UpdateCheckTaskRefresh(); });
    Listen<DailyTaskProgressAdded>([this](const auto& event) { AddTaskProgress(event.taskType, event.deltaProgress); });
    Listen<ObtainFurnitureGroup>([this](const auto&) { AddTaskProgress(NDailyTaskType::UnlockNFurnitures, 1); });
    Listen<ShareCompleted>([this](const auto&) { AddTaskProgress(NDailyTaskType::ShareNTimes, 1); });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { AddTaskProgress(NDailyTaskType::Purchase, 1); });
    Listen<NGA_SuccessfullyCloseRv>([this](const auto&) {
        AddTaskProgress(NDailyTaskType::WatchNVideos, 1);
        Send<CheckPopTipsCondition>();
    });
    Listen<NewFeatureShown>([](const auto& event) {
        if (event.entry->Id == feature) ManageHub::Open("Quest");
    });
    Listen<OpenManageDialog>([](const auto& event) { ManageHub::Open(event.TabName); });
    // The trigger is called even when no banner opened, then with an empty Ref.
    Listen<TryPopDialog>([this](const auto& event) {
        if (event.eventType == PopEvent::daily_quest) event.trigger(CheckDailyTaskCompletion());
    });
    Listen<DailyTaskActivityRefreshed>([](const auto&) { RefreshDailyTaskEntrance(); });
    Listen<MainDialogButtonLoaded>([](const auto&) { RefreshDailyTaskEntrance(); });
}

bool NDailyTaskLogic::IsUnlocked() { return NNewFeatureUtils::IsFeatureUnlocked(feature); }

// Login and the turn of the day both come here, and the answer of CheckTaskRefresh alone decides
// whether a login day is counted. Moving a line above that check would count days on which nothing
// was renewed.
void NDailyTaskLogic::UpdateCheckTaskRefresh() {
    if (!Data().CheckTaskRefresh()) return;
    Send<DailyTaskActivityRefreshed>();
    Send(AchievementAction{.type = EAchievementType::Login_Days, .count = 1, .notify = true});
    NGameRuntime::UserData()->loginCycleRewardData().AddLoginDayCount();
}

// Progress for a kind without a task, or made while the feature is locked, is dropped and not kept
// for later.
void NDailyTaskLogic::AddTaskProgress(NDailyTaskType type, int delta) {
    const auto task = NGameTableTools::GetDailyTaskCfg(type);
    if (!task || !IsUnlocked()) return;
    // Points are given at the claim, not here, so this record carries the same number before and
    // after.
    if (Data().AddProgress(task->Id, delta)) Record(*task, "success", Data().DailyActivity());
    // Sent whatever AddProgress answered, so a list that is open can redraw the task.
    Send(DailyTaskListRefresh::Create(task->Id));
}

void NDailyTaskLogic::RefreshDailyTaskEntrance() {
    auto& buttons = NMenuButtonManager::Instance();
    buttons.SetVisible(MenuButtonId::DAILYTASK, IsUnlocked());
    // A chest that can be opened lights the red point; a done task that was not taken does not.
    const bool isReady = IsUnlocked() && Data().HasChestUnclaimed();
    buttons.SetNotify(MenuButtonId::DAILYTASK, isReady ? NotifyType::RedPointAndAnim : NotifyType::None);
}

// Rewards --------------------------------------------------------------------------------------------------------

Payout NDailyTaskLogic::ClaimDailyTask(int taskId) {
    const auto task = NTableManager::GetDailyQuestByID(taskId);
    // Must be read before ClaimDailyActivity in the next line, or the record would lose the value
    // from before the claim.
    const int points = Data().DailyActivity();
    // The claim itself happens inside this condition. When it is refused, nothing has been
    // recorded, granted or announced yet.
    if (!task || !Data().ClaimDailyActivity(taskId)) return {};
    Record(*task, "finish", points);
    const Payout reward = Payout::Grant(task->RewardItem1, task->RewardItemNum1, "daily_quest");
    Send(PlaySound::Create(reward ? "ui_questreward" : "ui_quest_reward"));
    // Comes after the claim and the grant, so listeners that read the points or the chests find
    // the new state.
    Send<DailyTaskActivityRefreshed>();
    Send(AchievementAction{.type = EAchievementType::Collect_Daily_Quest, .count = 1, .notify = true});
    return reward;
}

// Only looks into the chest and grants nothing. ClaimChest builds its payment from the same call,
// so a change of the slot count changes what is paid too.
NChestUtils::Rewards NDailyTaskLogic::InChest(TableRow<NTableCumulativeReward> chest) {
    constexpr int slots = 3;
    return NChestUtils::GetSlots(chest->ChestId, slots);
}

NChestUtils::Rewards NDailyTaskLogic::ClaimChest(int chestId, bool isDoubleReward) {
    const auto row = NGameTableTools::GetRewardItem(chestId);
    if (!row) return {};
    const bool isDaily = row->Type == "daily";
    // A daily row tries the daily claim. Any other row must be "weekly" before the weekly claim is
    // tried, so a row of a third type returns empty with no claim made. As above, the claim is
    // part of the condition and comes before the payment.
    if (isDaily ? !Data().ClaimDailyChest(chestId) : row->Type != "weekly" || !Data().ClaimWeeklyChest(chestId))
        return {};
    auto rewards = InChest(row);
    // Doubling is done on the list itself, ahead of Grant and the analytics, so the payment, the
    // record and the returned rewards agree: a count of 50 becomes 100 in all three.
    for (auto& reward : rewards) reward.Count *= isDoubleReward ? 2 : 1;
    const char* reason = isDaily ? "daily_activity" : "weekly_activity";
    NChestUtils::Grant(rewards, reason);
    Send<DailyTaskActivityRefreshed>();
    Chests::SendChestBI(chestId, reason, Chests::RewardListToDict(rewards));
    return rewards;
}

// The banner -----------------------------------------------------------------------------------------------------

// Done tasks are taken while it tells of them.
Ref<NGameDialogBase> NDailyTaskLogic::CheckDailyTaskCompletion() {
    // This is a copy, so the claims in the loop below can't change the list while it is walked.
    const auto tasks = Data().GetAllNotifyActivityUnclaimed();
    if (tasks.empty() || !IsUnlocked() || !NGameRuntime::Instance()->HasLoggedIn() || !MayShowBanner()) return {};
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainDailyQestNotificationDialog>("Main_Daily_Quest_Notification_Dialog");
    // Without a banner the tasks stay unclaimed and can be told of at a later try.
    if (!dialog) return {};
    dialog->Init(tasks);
    // Each claim grants, plays its sound and sends its events by itself: three successful claims
    // send DailyTaskActivityRefreshed three times.
    for (const auto& task : tasks) ClaimDailyTask(task->Id);
    return dialog;
}

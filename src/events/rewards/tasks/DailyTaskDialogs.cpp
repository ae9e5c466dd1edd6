/*
 * Shows daily tasks and the chests that their points open: a banner for finished tasks, the page
 * with its task rows, and a dialog where a video doubles a chest. What is drawn comes from
 * NDailyTaskData, while claims go through NDailyTaskLogic. The page sorts its own list of tasks,
 * lets recycled rows draw from it by index, and draws again when events report a change. A chest
 * is claimed either directly or by the video dialog, which pays at the latest when it closes.
 */
#include "events/rewards/tasks/DailyTaskDialogs.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/rewards/manage/ManageHub.h"
#include "events/rewards/tasks/NDailyTaskLogic.h"
#include "events/rewards/tasks/TaskRoad.h"
#include "runtime/CheckUtils.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "ui/ResourceEvents.h"
#include "ui/counters/FlyTargets.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NDailyTaskData.h"

DESCRIBE(NMainDailyQestNotificationDialog) {
    FIELD(num);
    FIELD(star);
}
DESCRIBE(NDailyTaskItem) {
    FIELD(imgTaskIcon);
    FIELD(imgItem);
    FIELD(txtTaskDesc);
    FIELD(txtRewardActivity);
    FIELD(txtProgress);
    FIELD(txtItem);
    FIELD(goTaskExecuting);
    FIELD(goButton);
    FIELD(goTaskDone);
    FIELD(goTaskClaimed);
    FIELD(ready);
    FIELD(goItem);
    HANDLER(OnGo);
    HANDLER(OnClaim);
}
DESCRIBE(NMainDailyQuestDialog) {
    FIELD(loopListView);
    FIELD(dailyActivity);
    FIELD(txtDailyActivity);
    FIELD(txtDailyActivityRefreshTime);
    FIELD(dailyChests);
    FIELD(weeklyRoot);
    FIELD(txtWeeklyActivity);
    FIELD(txtWeeklyActivityRefreshTime);
    FIELD(weeklyChests);
}
DESCRIBE(NMainDailyQuestRewardCollectDialog) {
    FIELD(rewards);
    FIELD(btnsObj);
    HANDLER(OnWatchVideo);
}

static NDailyTaskData& Data() { return NGameRuntime::UserData()->dailyTaskData(); }

SAMPLE(Main_Daily_Quest_Notification_Dialog) {
    NUIManager::Instance()->PushDialog<NMainDailyQestNotificationDialog>(name)->Init(
        {NTableManager::GetDailyQuest().entries()[0]});
}
SAMPLE(Main_Daily_Quest_Reward_Collect_Dialog) {
    NUIManager::Instance()->PushDialog<NMainDailyQuestRewardCollectDialog>(name)->Init(
        NGameTableTools::GetDailyActivityRewardItems()[0]);
}

// The banner -----------------------------------------------------------------------------------------------------

void NMainDailyQestNotificationDialog::Init(const DailyTasks& tasks) {
    // The banner adds up the points of all its tasks: 10 and 20 show as "+30".
    int stars = 0;
    for (const auto& task : tasks) stars += task->RewardActivity;
    num->SetText("+" + std::to_string(stars));
    // Needs at least one task; front() of an empty list is undefined.
    const auto& first = tasks.front();
    // A single task is shown with its own icon and description, several are merely counted.
    if (tasks.size() == 1)
        return Show(first->Icon, GameUtils::Localization("TID_CODE_A_DAILY_QUEST_HAVE_BEEN_FINISHED"),
                    GameUtils::Localization(first->Desc, first->Param));
    Show("", GameUtils::Localization("TID_CODE_MANY_DAILY_QUEST_HAVE_BEEN_FINISHED_TITLE", tasks.size()),
         GameUtils::Localization("TID_CODE_MANY_DAILY_QUEST_HAVE_BEEN_FINISHED_DESC"));
}

void NMainDailyQestNotificationDialog::Lead() { ManageHub::Open("Quest"); }

void NMainDailyQestNotificationDialog::OnTimeOver() {
    const auto ui = NUIManager::Instance();
    const auto target = ui->sceneObject().GetComponentInChildren<NDailyQuestNotificationTarget>();
    const auto layer = ui->ContentLayer();
    // Without a counter to fly to, or a layer to fly on, the banner ends without the star.
    if (!target || !layer) return;
    // A copy flies, on the content layer, so the flight doesn't depend on the banner's own star
    // staying alive.
    SceneObject& flying = Template::Copy(*star, layer.Get());
    Send(FlyEffectAnim{.flyObj = &flying,
                       .fromPos = star->transform().Position(),
                       .target = target->GetFlyTarget(),
                       .onFinish =
                           [target] {
                               // Asked again because the counter may have gone during the flight.
                               if (target) target->PlayAddEffect(target->transform().Position());
                           },
                       .TENSION = 0.3f,
                       .targetScale = 0.6f,
                       .startDelay = 0});
}

// A task ---------------------------------------------------------------------------------------------------------

void NDailyTaskItem::Init(TableRow<NTableDailyQuest> row) {
    // Rows are recycled, so each Init has to set every part both ways, on and off. Whatever is
    // skipped here would still show the task that the row held before.
    cfg = row;
    const bool isClaimed = Data().IsDailyTaskClaimed(row->Id), isDone = Data().IsDailyTaskAcommplished(row->Id);
    imgTaskIcon->SetSprite(row->Icon);
    NLocalizeLabel::SetText(txtTaskDesc, row->Desc, row->Param);
    txtRewardActivity->SetText(std::to_string(row->RewardActivity));
    const std::string progress = std::to_string(Data().GetProgress(row->Id));
    constexpr Color missing{181 / 255.0f, 0, 0, 1};
    // The count is red until the task is done: 2 of 5 gives a red 2 and "/5". A task whose Param
    // is 0 shows a goal of 1.
    txtProgress->SetText((isDone ? progress : GameUtils::ColorText(progress, missing)) + "/" +
                         std::to_string(std::max(row->Param, 1)));
    const auto item = NTableManager::GetItemByID(row->RewardItem1);
    // A task needn't have an item: without a table row for it, the item's part is hidden and its
    // old picture left alone.
    goItem->SetActive(static_cast<bool>(item));
    if (item) imgItem->SetSprite(item->Icon), txtItem->SetText(std::to_string(row->RewardItemNum1));
    // Just one of the three states shows: executing, done or claimed. Claimed wins over done, so a
    // task that is both offers no second claim.
    goTaskExecuting->SetActive(!isDone && !isClaimed);
    // Hangs on the table alone: there is a way to go only if the row names a dialog.
    goButton->SetActive(!GameUtils::IsConfigStringNull(row->RelevantDialog));
    goTaskDone->SetActive(isDone && !isClaimed);
    ready->SetActive(isDone && !isClaimed);
    goTaskClaimed->SetActive(isClaimed);
    GameUtils::GetOrAddComponent<CanvasGroup>(sceneObject()).alpha = isClaimed ? 0.6f : 1;
}

void NDailyTaskItem::OnGo() {
    // The page must not close under a chest that is still opening.
    if (ActivityChest::IsAnyOpening()) return;
    // The callback takes a copy of the row, because this item may be gone or show another task
    // once the hub has closed.
    ManageHub::Close(
        [row = cfg] { GoToTask(row->RelevantDialog, [row](auto& dialog) { dialog.InitForDailyTask(row->Id); }); });
}

void NDailyTaskItem::OnClaim() {
    Send(CheckUserOffline::Create(Bind(this, [this](bool isOnline) {
        // Fetched when the answer arrives; offline or without the logic, the task stays unclaimed.
        const auto logic = NGameRuntime::GetLogic<NDailyTaskLogic>();
        if (isOnline && logic) ManageHub::Keep(logic->ClaimDailyTask(cfg->Id));
    })));
}

// The page -------------------------------------------------------------------------------------------------------

void NMainDailyQuestDialog::OnStart() {
    weeklyRoot->SetActive(NGameRuntime::Feature()->IsWeeklyReward == 1);
    // Has to come before the list starts, which takes both its count and its rows from
    // sortedDailyTasks.
    SortTasks();
    loopListView->Start(static_cast<int>(sortedDailyTasks.size()), [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("dailyTaskItem");
        row->GetComponent<NDailyTaskItem>()->Init(sortedDailyTasks[index]);
        return row;
    });
    ShowChests();
    ShowTimes();
    NTimerManager::Repeat(*this, 1, [this] { ShowTimes(); });
    // New points can change the order and the chests, so everything is sorted and drawn again. The
    // list event below only redraws the rows in view, in the order they have.
    Listen<DailyTaskActivityRefreshed>([this](const auto&) { Refresh(); });
    Listen<DailyTaskListRefresh>([this](const auto&) { loopListView->RefreshShown(); });
}

void NMainDailyQuestDialog::Refresh() {
    // The list has no rows to recount until OnStart has started it.
    if (!loopListView->IsStarted()) return;
    SortTasks();
    // Follows the sort directly, so that the count and the indices given to the rows fit the new
    // list.
    loopListView->SetCount(static_cast<int>(sortedDailyTasks.size()), false);
    ShowChests();
}

// What can be taken stands first, what was taken last.
void NMainDailyQuestDialog::SortTasks() {
    sortedDailyTasks = NGameTableTools::GetInGameTasks();
    // Tasks above the player's level are left out: at level 5, one with ShowLevel 6 is missing.
    std::erase_if(sortedDailyTasks,
                  [](const auto& task) { return task->ShowLevel > NGameRuntime::UserData()->GetLevel(); });
    std::ranges::stable_sort(sortedDailyTasks, {}, [](const auto& task) {
        // False sorts before true. A task ready to claim gives (false, false), one in progress
        // (false, true), a claimed one (true, ...). Order decides within a group, and the stable
        // sort keeps the table's order for equals.
        return std::tuple(Data().IsDailyTaskClaimed(task->Id), !Data().IsDailyTaskAcommplished(task->Id), task->Order);
    });
}

void NMainDailyQuestDialog::ShowChest(ActivityChest& chest, TableRow<NTableCumulativeReward> row, bool isOpenable,
                                      bool isOpened) {
    chest.SetLabel(std::to_string(row->ActivityNum));
    chest.takenTip = "TID_CODE_QUEST_REWARD_TIPS";
    // False means that no video can double this chest. True hands it over to the dialog, which
    // then does the claiming itself.
    chest.askFirst = [row] {
        if (!NMainDailyQuestRewardCollectDialog::IsRvAvailable(row)) return false;
        if (const auto dialog = NUIManager::Instance()->PushDialog<NMainDailyQuestRewardCollectDialog>(
                "Main_Daily_Quest_Reward_Collect_Dialog"))
            dialog->Init(row);
        return true;
    };
    // The plain claim, never doubled. Both callbacks hold the row by value, as they are called
    // long after this method has returned.
    chest.onOpen = [row] {
        const auto logic = NGameRuntime::GetLogic<NDailyTaskLogic>();
        return logic ? logic->ClaimChest(row->Id, false) : NChestUtils::Rewards();
    };
    chest.Show(row->ChestId, isOpenable, isOpened);
}

void NMainDailyQuestDialog::ShowChests() {
    int most = 0;
    // Counts the tasks that SortTasks leaves out for the level too, so the bar's full length
    // doesn't depend on the level.
    for (const auto& task : NGameTableTools::GetInGameTasks()) most += task->RewardActivity;
    // At least 1, so that an empty task list doesn't divide by zero.
    const auto total = static_cast<float>(std::max(most, 1));
    const int points = Data().DailyActivity();
    txtDailyActivity->SetText(std::to_string(points));
    // Starts from the value the bar has now, so a refresh goes on from there instead of from zero.
    // With 45 of 60 points it runs to 0.75 in 0.4 s; more points than the total stop at 1.
    Tween(*this).Run(0.4f, Bind(this, [this, from = dailyActivity->GetValue(),
                                       to = std::min(static_cast<float>(points) / total, 1.0f)](float part) {
                         dailyActivity->SetValue(Lerp(from, to, part));
                     }));
    const auto daily = NGameTableTools::GetDailyActivityRewardItems();
    for (size_t i = 0; i < std::min(daily.size(), dailyChests.size()); ++i) {
        ActivityChest& chest = *dailyChests[i];
        // Uses the same scale as the bar, so the fill reaches a chest just when its points are
        // there: one for 30 of 60 stands at 0.5.
        chest.StandAt(std::min(static_cast<float>(daily[i]->ActivityNum) / total, 1.0f));
        ShowChest(chest, daily[i], Data().IsDailyChestOpenable(daily[i]->Id), Data().IsDailyChestOpened(daily[i]->Id));
    }
    txtWeeklyActivity->SetText(std::to_string(Data().WeeklyActivity()));
    const auto weekly = NGameTableTools::GetWeeklyActivityRewardItems();
    // These chests keep the places of the template: there is no bar to set them against.
    for (size_t i = 0; i < std::min(weekly.size(), weeklyChests.size()); ++i)
        ShowChest(*weeklyChests[i], weekly[i], Data().IsWeeklyChestOpenable(weekly[i]->Id),
                  Data().IsWeeklyChestOpened(weekly[i]->Id));
}

void NMainDailyQuestDialog::ShowTimes() {
    const DateTime now = NTimeUtils::GetLocalStableDateTime();
    const DateTime day = NDailyTaskData::NextLocalDailyRefreshDate(),
                   week = NDailyTaskData::NextLocalWeeklyRefreshDate();
    const auto clock = [](int hours, int minutes) { return Format("{0:D2}:{1:D2}", hours, minutes); };
    // Gives the hour of the reset and not the time left; the text says whether it falls on today
    // or tomorrow.
    NLocalizeLabel::SetText(
        txtDailyActivityRefreshTime,
        day.Date() == now.Date() ? "TID_CODE_DAILY_QUEST_RESET_TODAY" : "TID_CODE_DAILY_QUEST_RESET_TOMORROW",
        clock(day.Hour(), day.Minute()));
    // Whole minutes, with the seconds dropped: 5430 s are 90 minutes, shown as 01:30.
    const int left = static_cast<int>(NTimeUtils::TotalSeconds(week) - NTimeUtils::TotalSeconds(now)) / 60;
    // The countdown appears only on the day of the reset itself. Before that the day is named: day
    // 0 as Sunday, any other as Monday.
    if (week.Date() == now.Date())
        NLocalizeLabel::SetText(txtWeeklyActivityRefreshTime, "TID_CODE_WEEKLY_QUEST_RESET_TIME",
                                clock(left / 60, left % 60));
    else
        NLocalizeLabel::SetText(txtWeeklyActivityRefreshTime, "TID_CODE_WEEKLY_QUEST_RESET_DAY",
                                GameUtils::Localization(week.DayOfWeek() == 0 ? "Sunday" : "Monday"));
}

// A chest that a video can double --------------------------------------------------------------------------------

bool NMainDailyQuestRewardCollectDialog::IsRvAvailable(TableRow<NTableCumulativeReward> row) {
    // Asked both before the dialog opens and again in Init for the button, since a video may have
    // become unavailable in between.
    return row->VideoDoubleRewards == 1 && GameUtils::CheckRvAvailable(RvType::addDailyReward, false);
}

void NMainDailyQuestRewardCollectDialog::Init(TableRow<NTableCumulativeReward> row) {
    cfg = row;
    // Just a view of the contents. Nothing is granted before Claim.
    rewards->Show(NDailyTaskLogic::InChest(row));
    btnsObj->SetActive(IsRvAvailable(row));
    PlaySound("ui_daily_activity_reward");
}

void NMainDailyQuestRewardCollectDialog::OnWatchVideo() {
    // The claimed test goes first, so that isWatching isn't set for a chest that is already paid.
    // The exchange turns away a second tap while a video runs.
    if (isClaimed || std::exchange(isWatching, true)) return;
    GameUtils::WatchVideo(RvType::addDailyReward, Bind(this, [this](bool isRewarded) {
                              // Cleared on failure too, or the dialog could never be closed. After
                              // a broken-off video the player can try again or close for the
                              // single reward.
                              isWatching = false;
                              if (!isRewarded) return;
                              Claim(true);
                              btnsObj->SetActive(false);
                              PlaySound("ui_booster");
                          }));
}

void NMainDailyQuestRewardCollectDialog::Claim(bool isDouble) {
    const auto logic = NGameRuntime::GetLogic<NDailyTaskLogic>();
    // The logic is tested first: without it the chest doesn't count as claimed. After that only
    // one call gets through, be it the video's or the one from OnClose.
    if (!logic || std::exchange(isClaimed, true)) return;
    auto granted = logic->ClaimChest(cfg->Id, isDouble);
    // With nothing granted, the contents shown by Init stay as they are.
    if (granted.empty()) return;
    rewards->Show(std::move(granted));
    // The tiles jump only for a doubled reward, and after Show, which has just put the granted
    // rewards in place.
    for (const auto& tile : rewards->Tiles())
        if (isDouble) Tween(tile->sceneObject()).ScaleTo(1.3f, 0.15f).ScaleTo(1, 0.2f);
}

void NMainDailyQuestRewardCollectDialog::OnClose() {
    // While the video runs it is still open whether the chest is doubled; closing now would settle
    // it as single.
    if (isWatching) return;
    // Whoever closes without a video still gets the single contents. After a doubled claim this
    // call does nothing.
    Claim(false);
    CloseDialog();
}

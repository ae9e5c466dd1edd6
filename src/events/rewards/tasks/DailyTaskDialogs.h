#pragma once

#include <vector>

#include "events/rewards/RewardBanner.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NPageBase.h"

class ActivityChest;
class NSimpleRewardItem;
class RecyclingList;
class RewardRow;
class Slider;

using DailyTasks = std::vector<TableRow<NTableDailyQuest>>;

// Tells of tasks that are done. Their stars fly to the button of the tasks.
class NMainDailyQestNotificationDialog : public RewardBanner {
    DESCRIBED(NMainDailyQestNotificationDialog, RewardBanner)

public:
    void Init(const DailyTasks& tasks);

private:
    Ref<Text> num;
    Ref<SceneObject> star;

    void Lead() override;
    void OnTimeOver() override;
};

// A task of the day.
class NDailyTaskItem : public NComponentBase {
    DESCRIBED(NDailyTaskItem, NComponentBase)

public:
    void Init(TableRow<NTableDailyQuest> row);

private:
    Ref<Image> imgTaskIcon, imgItem;
    Ref<Text> txtTaskDesc, txtRewardActivity, txtProgress, txtItem;
    Ref<SceneObject> goTaskExecuting, goButton, goTaskDone, goTaskClaimed, ready, goItem;
    TableRow<NTableDailyQuest> cfg;

    void OnGo();
    void OnClaim();
};

// The page of the tasks, with the chests of the day and of the week.
class NMainDailyQuestDialog : public NPageBase {
    DESCRIBED(NMainDailyQuestDialog, NPageBase)

public:
    void Refresh() override;

private:
    Ref<RecyclingList> loopListView;
    Ref<Slider> dailyActivity;
    Ref<Text> txtDailyActivity, txtDailyActivityRefreshTime;
    std::vector<Ref<ActivityChest>> dailyChests;
    Ref<SceneObject> weeklyRoot;
    Ref<Text> txtWeeklyActivity, txtWeeklyActivityRefreshTime;
    std::vector<Ref<ActivityChest>> weeklyChests;
    DailyTasks sortedDailyTasks;

    void OnStart() override;
    void SortTasks();
    void ShowChests();
    void ShowChest(ActivityChest& chest, TableRow<NTableCumulativeReward> row, bool isOpenable, bool isOpened);
    void ShowTimes();
};

// What is in a chest of the day. A video doubles it.
class NMainDailyQuestRewardCollectDialog : public NGameDialogBase {
    DESCRIBED(NMainDailyQuestRewardCollectDialog, NGameDialogBase)

public:
    static bool IsRvAvailable(TableRow<NTableCumulativeReward> row);
    void Init(TableRow<NTableCumulativeReward> row);

private:
    Ref<RewardRow> rewards;
    Ref<SceneObject> btnsObj;
    TableRow<NTableCumulativeReward> cfg;
    bool isClaimed = false, isWatching = false;

    void OnWatchVideo();
    void Claim(bool isDouble);
    void OnClose() override;
};

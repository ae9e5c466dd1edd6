#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class ActivityChest;
class Image;
class NCountdownLabel;
class NSimpleRewardItem;
class RecyclingList;
class Slider;
class Text;

// A task of the first steps. What it brings flies from its own row.
class N8DayTaskItem : public NComponentBase {
    DESCRIBED(N8DayTaskItem, NComponentBase)

public:
    void Init(TableRow<NTableQuestNew8days> row);

private:
    Ref<Text> taskDays, taskDesc, taskProgress;
    Ref<Slider> progress;
    Ref<NSimpleRewardItem> reward;
    Ref<SceneObject> go, notYet, locked, claim, finish, ready;
    TableRow<NTableQuestNew8days> _cfg;

    void OnGo();
    void OnClaim();
};

// The small tasks of the first eight days, and three chests for doing them.
class NMain8DayTaskDialog : public NGameDialogBase {
    DESCRIBED(NMain8DayTaskDialog, NGameDialogBase)

private:
    Ref<RecyclingList> loopListView;
    Ref<NCountdownLabel> remain;
    Ref<Slider> chestProgress;
    Ref<Text> chestProgressLabel;
    std::vector<Ref<ActivityChest>> chests;
    std::vector<TableRow<NTableQuestNew8days>> _sortedTasks;

    void OnStart() override;
    void UpdateUI();
    void SortTasks();
    void InitChests();
};

// The way to it on the main screen.
class N8DayButton : public NComponentBase {
    DESCRIBED(N8DayButton, NComponentBase)

private:
    Ref<NCountdownLabel> countDown;
    void OnStart() override;
    void On8DayTask();
};

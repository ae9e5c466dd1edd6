/*
 * Shows the first-days tasks as a sorted list, the three chests along a progress bar and the
 * button that leads there. The dialog keeps no progress of its own: it reads N8DayTaskData and
 * asks N8DayTaskLogic for states, claims and the time left. A claim goes to the logic, which
 * answers with Refresh8DayUI, and UpdateUI then sorts and draws everything anew. Rows are filled
 * by their index in _sortedTasks, so that list must be sorted before the rows are drawn.
 */
#include "events/rewards/firststeps/NMain8DayTaskDialog.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/rewards/firststeps/N8DayTaskLogic.h"
#include "events/rewards/tasks/TaskRoad.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/RewardTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/N8DayTaskData.h"

DESCRIBE(N8DayTaskItem) {
    FIELD(taskDays);
    FIELD(taskDesc);
    FIELD(taskProgress);
    FIELD(progress);
    FIELD(reward);
    FIELD(go);
    FIELD(notYet);
    FIELD(locked);
    FIELD(claim);
    FIELD(finish);
    FIELD(ready);
    HANDLER(OnGo);
    HANDLER(OnClaim);
}
DESCRIBE(NMain8DayTaskDialog) {
    FIELD(loopListView);
    FIELD(remain);
    FIELD(chestProgress);
    FIELD(chestProgressLabel);
    FIELD(chests);
}
DESCRIBE(N8DayButton) {
    FIELD(countDown);
    HANDLER(On8DayTask);
}

using State = N8DayTaskState;
static N8DayTaskData& Data() { return NGameRuntime::UserData()->new8DayTaskData(); }

// Prepares a mix of states: four refreshes to open tasks, some with much progress, some with
// little, and one claimed.
SAMPLE(Main_New_8days_Dialog) {
    Data().StartCountdown();
    for (int day = 0; day < 4; ++day) Data().Refresh8DayTask();
    for (const int done : {1, 2, 4, 6}) Data().SetProgress(done, 30);
    for (const int half : {7, 8, 9}) Data().SetProgress(half, 2);
    Data().ClaimTask(1);
    NUIManager::Instance()->PushDialog(name);
}

// A task ---------------------------------------------------------------------------------------------------------

void N8DayTaskItem::Init(TableRow<NTableQuestNew8days> row) {
    _cfg = row;
    const State state = N8DayTaskLogic::GetTaskStatus(row->Id);
    // At least 1, since it divides below. A task with Param 5 and a count of 2 shows "2/5" and
    // fills the bar to 0.4; one with Param 0 is shown as out of 1.
    const int count = Data().GetProgress(row->Id), most = std::max(row->Param, 1);
    taskDays->SetText(std::to_string(row->DayNum));
    NLocalizeLabel::SetText(taskDesc, row->Desc, row->Param);
    taskProgress->SetText(Format("{0}/{1}", count, most));
    progress->SetValue(static_cast<float>(count) / static_cast<float>(most));
    reward->Init(row->RewardItem, row->RewardNum);
    // A task in progress gets the go button only if its row names a dialog; otherwise the "not
    // yet" mark stands in its place.
    const bool leadsOn = !GameUtils::IsConfigStringNull(row->LinkDialog);
    go->SetActive(state == State::InProgress && leadsOn);
    notYet->SetActive(state == State::InProgress && !leadsOn);
    locked->SetActive(state == State::NoStarted);
    claim->SetActive(state == State::Completed);
    ready->SetActive(state == State::Completed);
    finish->SetActive(state == State::Claimed);
    const bool isPale = state == State::NoStarted || state == State::Claimed;
    GameUtils::GetOrAddComponent<CanvasGroup>(sceneObject()).alpha = isPale ? 0.6f : 1;
}

// The main screen lies below.
void N8DayTaskItem::OnGo() {
    const auto dialog = sceneObject().GetComponentInParent<NGameDialogBase>();
    // The row is captured by value, because this item belongs to the dialog being closed and
    // mustn't be relied on in the callback. For "Main_Dialog" closing is enough; other names are
    // opened and told which task sent the player.
    NUIManager::Instance()->PopDialog(dialog, [row = _cfg] {
        if (row->LinkDialog != "Main_Dialog")
            GoToTask(row->LinkDialog, [row](auto& opened) { opened.InitFor8DayTask(row->Id); });
    });
}

void N8DayTaskItem::OnClaim() {
    if (NGameRuntime::Instance()->IsOffline()) return GameUtils::Prompt("TID_CODE_NEW_8DAYS_NO_NET_CHEST");
    // Taken before the claim: claiming sends Refresh8DayUI, which sorts the tasks and refills the
    // rows, so the reward shown here may then belong to another task.
    const Vector3 place = reward->transform().Position();
    if (const auto logic = NGameRuntime::GetLogic<N8DayTaskLogic>())
        logic->ClaimTask(_cfg->Id).FlyFrom(place, {.showsCounter = true});
}

// The dialog -----------------------------------------------------------------------------------------------------

void NMain8DayTaskDialog::OnStart() {
    remain->Init(&N8DayTaskLogic::SecondsLeft, {});
    // Must precede Start, which takes the number of rows from the sorted list.
    SortTasks();
    loopListView->Start(static_cast<int>(_sortedTasks.size()), [this](RecyclingList& list, int index) -> Ref<ListRow> {
        const auto row = list.NewRow("taskItem");
        row->GetComponent<N8DayTaskItem>()->Init(_sortedTasks[index]);
        return row;
    });
    InitChests();
    Listen<Refresh8DayUI>([this](const auto&) { UpdateUI(); });
}

void NMain8DayTaskDialog::UpdateUI() {
    SortTasks();
    // Redrawing the visible rows is enough, since sorting changes the order but not the number of
    // tasks.
    loopListView->RefreshShown();
    InitChests();
}

// What can be taken stands first, then what the player works at.
void NMain8DayTaskDialog::SortTasks() {
    _sortedTasks.clear();
    for (const auto& task : NTableManager::GetQuestNew8days().entries()) _sortedTasks.push_back(task);
    // The state is negated so that the highest enum value comes first: Completed, InProgress,
    // NoStarted, then Claimed. Within a state the day and then the row's order decide, and the
    // stable sort leaves full ties in table order.
    std::ranges::stable_sort(_sortedTasks, {}, [](const auto& task) {
        return std::tuple(-static_cast<int>(N8DayTaskLogic::GetTaskStatus(task->Id)), task->DayNum, task->Order);
    });
}

void NMain8DayTaskDialog::InitChests() {
    const auto config = NGameRuntime::GameConfig();
    // The last chest's requirement is the full length of the bar. If the chests need 5, 10 and 20
    // tasks, they stand at 0.25, 0.5 and 1, and 25 finished tasks are shown as 20/20. The lower
    // limit of 1 keeps the divisions from having a zero below.
    const int most = std::max(config->GetNew8daysChestParamByIndex(2), 1);
    const int done = std::min(Data().TaskCompletionCount(), most);
    chestProgressLabel->SetText(
        Format("{0}/{1}", GameUtils::ColorText(std::to_string(done), Color{0.25f, 0.6f, 0.1f, 1}), most));
    chestProgress->SetValue(static_cast<float>(done) / static_cast<float>(most));
    for (int i = 0; i < static_cast<int>(chests.size()); ++i) {
        ActivityChest& chest = *chests[i];
        const int needed = config->GetNew8daysChestParamByIndex(i);
        chest.StandAt(static_cast<float>(needed) / static_cast<float>(most));
        chest.SetLabel(std::to_string(needed));
        chest.takenTip = "TID_CODE_QUEST_REWARD_TIPS";
        // The index is captured by value, as the callback runs long after the loop. Without the
        // logic it yields an empty list.
        chest.onOpen = [i] {
            const auto logic = NGameRuntime::GetLogic<N8DayTaskLogic>();
            return logic ? logic->ClaimChest(i) : NChestUtils::Rewards();
        };
        chest.Show(config->GetNew8daysChestIdByIndex(i), Data().IsChestOpenable(i), Data().IsChestOpened(i));
    }
}

// The button -----------------------------------------------------------------------------------------------------

void N8DayButton::OnStart() { countDown->Init(&N8DayTaskLogic::SecondsLeft, {}); }
// Goes through the event and not straight to the dialog, so that N8DayTaskLogic can refuse when
// offline and reuse a dialog that is already open.
void N8DayButton::On8DayTask() { Send<Open8DayTaskDialog>(); }

/*
 * Answers questions about the current run and carries out the steps that the logic, the screen and
 * the dialogs share. Nothing is stored here: the answers are worked out on each call, mostly from
 * the saved data and the table row it points to. Without a row the numbers fall back to 0 or -1
 * and the chest lists are empty. Unclaimed chests tie the parts together: while there are some,
 * the closing stories hold back.
 */
#include "events/mini/extralevel/NExtraLevelHelper.h"

#include "core/bus/Ask.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/scene/Promise.h"
#include "engine/scene/Transform.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "events/mini/extralevel/NExtraLevelLogic.h"
#include "events/mini/extralevel/NMainExtraLevelDialog.h"
#include "home/main/NMainDialogUiElement.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NExtraLevelData.h"

using Helper = NExtraLevelHelper;

NExtraLevelData& Helper::EventData() { return NGameRuntime::UserData()->ExtraLevelData(); }
static const NExtraLevelData& Data() { return Helper::EventData(); }

TableRow<NTableExtraLevel> Helper::ExtraLevelEntry() { return NTableManager::GetExtraLevelByID(Data().EventParamId()); }
bool Helper::IsEventRunning() { return Data().State() == EventState::Open; }
bool Helper::IsEventClose() { return Data().State() == EventState::Close; }

// The levels ---------------------------------------------------------------------------------------------------------

int Helper::MaxLevelNum() { return ExtraLevelEntry() ? NTableExtraLevel::Entry::M3IdCount : 0; }

int Helper::GetLevelId() {
    const auto row = ExtraLevelEntry();
    return row ? row->GetM3IdByIndex(Data().LevelIndex()) : -1;
}

// The table counts from 0 and the result from 1: an id found at table index 2 gives 3.
int Helper::GetIndexByLevelId(int levelId) {
    const auto row = ExtraLevelEntry();
    for (int i = 0; row && i < row->M3IdCount; ++i)
        if (row->GetM3IdByIndex(i) == levelId) return i + 1;
    return -1;
}

// The level index is the number of levels won. With 8 levels, 7 leaves one to play and 8 is
// completed. Without a row the maximum is 0, so an index of 0 counts as completed too.
bool Helper::IsEventCompleted() { return Data().LevelIndex() >= MaxLevelNum(); }

// Looks in two places, since the running level may be gone while its win still stands in the user
// data. CheckRecovery in the logic leaves the run alone for as long as this is true.
bool Helper::IsInExtraLevel() {
    const auto level = NEraseMapController::Current();
    const auto& won = NGameRuntime::UserData()->m3UserData().wonLevel();
    return (level && level->eraseRuntime()->gameMode == NGameMode::EXTRALEVEL) ||
           (won && won->mode == static_cast<int>(NGameMode::EXTRALEVEL));
}

// The pencils --------------------------------------------------------------------------------------------------------

int Helper::MaxEnergy() {
    const auto row = ExtraLevelEntry();
    return row ? row->MaxEnergy : 0;
}
bool Helper::IsEmptyEnergy() { return Data().energy() < 1; }
bool Helper::IsEnergyFull() { return Data().energy() >= MaxEnergy(); }

int Helper::GetEnergyRecoveryFullCountDown() {
    const auto row = ExtraLevelEntry();
    // A start below 1 means that no wait is running, and gives 0 like one that is due. Otherwise,
    // with a wait of 3600, a start at 1000 and the time now 1600, 3000 seconds are left. Past the
    // end the result goes below 0.
    if (!row || Data().CdStart() < 1) return 0;
    return static_cast<int>(row->EnergyRecoverCd + Data().CdStart() - NTimeUtils::GetLocalStableTime());
}

// Chests and stories -------------------------------------------------------------------------------------------------

std::vector<int> Helper::GetReachRewardChestIds(int levelIndex) {
    std::vector<int> chests;
    const auto row = ExtraLevelEntry();
    // With chests at levels 3, 6 and 8, a level index of 6 yields the first two. An index of 0
    // yields none, whatever the row says.
    for (int i = 0; row && levelIndex > 0 && i < row->ChestIdCount; ++i)
        if (row->GetChestLevelByIndex(i) <= levelIndex) chests.push_back(row->GetChestIdByIndex(i));
    return chests;
}

std::vector<int> Helper::GetUnclaimedRewardChestIds(int levelIndex) {
    auto chests = GetReachRewardChestIds(levelIndex);
    std::erase_if(chests, [](int chest) { return Data().IsProcRewardClaimed(chest); });
    return chests;
}
std::vector<int> Helper::GetUnclaimedRewardChestIds() { return GetUnclaimedRewardChestIds(Data().LevelIndex()); }

Ref<NGameDialogBase> Helper::ShowChestRewardDialog(const std::vector<int>& chestIds, const Vector3& chestPosition) {
    // Granting and marking come before the dialog, so the chests are no longer unclaimed even if
    // nothing can be shown. The refresh has to follow the marks, because OwesPlayer in the logic
    // looks at them.
    auto rewards = NChestUtils::GrantChest(chestIds, ActivityTag);
    for (const int chest : chestIds) EventData().ReceiveProcReward(chest);
    // A run that is over has waited for this.
    NEventManager::Instance()->Send(EventBase::RefreshEventState::Create(ActivityTag));
    return NMainRewardCommonDialog::Show(std::move(rewards), chestPosition);
}

static bool IsStoryDue(StoryTiming timing) {
    return NEventHelper::IsStoryDue(Data().EventId(), timing) && Helper::GetUnclaimedRewardChestIds().empty();
}
// This and the finish story exclude each other: one needs levels left over, the other needs all of
// them won.
bool Helper::IsShowCloseStory() {
    return IsEventClose() && Data().IsRealClose() && !IsEventCompleted() && IsStoryDue(StoryTiming::End);
}
bool Helper::IsShowFinishStory() { return IsEventCompleted() && IsStoryDue(StoryTiming::Finish); }

// Dialogs ------------------------------------------------------------------------------------------------------------

static const NExtraLevelLogic& Logic() { return *NGameRuntime::GetLogic<NExtraLevelLogic>(); }

Ref<NMainExtraLevelDialog> Helper::ShowDialog() {
    return Logic().PushDialog<NMainExtraLevelDialog>("Main_Extra_Level_Dialog");
}
void Helper::ShowEnergyDialog() { Logic().PushDialog("Main_Extra_Level_Energy_Dialog"); }
void Helper::ShowHelpDialog() { Logic().PushDialog("Main_Extra_Level_Help_Dialog"); }
void Helper::ShowTimeOutDialog() { Logic().PushDialog("Main_Extra_Level_Time_Out_Dialog"); }

std::string Helper::GetShowFirstHelpKey() { return Format("show_first_extra_help_{0}", Data().UniqueId()); }

void Helper::ShowExpiredTips() {
    NEventManager::Instance()->Send(PromptShowTip::Create(GameUtils::Localization("TID_UI_EXTRA_LEVEL_EXPIRED_TIPS")));
}

Ref<NMainDialogUiElement> Helper::CreateEnergyTemplate() {
    const auto made = NResourceManager::CreateSync<SceneObject>(Logic().BundlePath() + "/Templates/extra_level_energy");
    // Null if the template can't be made; TryInitFaceEnergy then adds no counter.
    return made ? made->GetComponent<NMainDialogUiElement>() : nullptr;
}

// The home closes all dialogs as it opens. Where it can't, the screen closes alone.
void Helper::GoHome() {
    if (!NUIManager::Instance()->FindDialogByName("Main_Extra_Level_Dialog")) return;
    const auto leave = [](const std::function<void()>& uncover) {
        // The screen is closed when the answer comes, whether it is true or false. It is looked up
        // again then, since it may have gone in the meantime. Uncovering comes last, so that the
        // change stays hidden.
        NEventManager::Instance()->Send(ExtraLevelBackToMainRoom::Create(Promise<bool>([uncover](bool) {
            const auto ui = NUIManager::Instance();
            if (const auto screen = ui->FindDialogByName("Main_Extra_Level_Dialog")) ui->PopDialog(screen);
            if (uncover) uncover();
        })));
    };
    // If nobody takes up the fade, the way home starts at once without a cover. The empty function
    // passed here is why uncover is checked before it is called.
    if (!Ask(ScreenFade{.onFadeInFinish = leave})) leave({});
}

/*
 * Answers questions about the daily presents and the chests from the tables and the player's data,
 * and opens the dialog in the layout with or without chests. It keeps no state of its own, so an
 * answer holds only for the moment of the call.
 */
#include "events/rewards/logincycle/NLoginCycleRewardHelper.h"

#include <algorithm>

#include "events/rewards/logincycle/NLoginCycleRewardDialog.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NLoginCycleRewardData.h"

static NLoginCycleRewardData& Data() { return NGameRuntime::UserData()->loginCycleRewardData(); }

NLoginCycleRewardHelper::Present NLoginCycleRewardHelper::PresentOf(int id) {
    const auto row = NTableManager::Get8daysLoginByID(id);
    if (!row) return {};
    const bool isDone = Data().rewardIndex() == 0 && !Data().HasNewReward();
    // Round 0 uses the first set, later rounds the second. A round finished today has already
    // raised the number, so 1 goes back to 0 until a new reward comes; the clamp also keeps round
    // 5 at set 1.
    const int set = std::clamp(Data().rewardRound() - isDone, 0, 1);
    return {row->GetItemIdByIndex(set), row->GetItemNumByIndex(set), std::string(row->GetRewardIconResByIndex(set))};
}

bool NLoginCycleRewardHelper::AllClaimdOfCumulativeLoginReward() {
    return std::ranges::all_of(NGameTableTools::Get8DayCycleActivityRewardItems(),
                               [](const auto& chest) { return Data().IsCumulativeRewardOpened(chest->Id); });
}

bool NLoginCycleRewardHelper::HasCanClaimChestReward() {
    return std::ranges::any_of(NGameTableTools::Get8DayCycleActivityRewardItems(), [](const auto& chest) {
        return !Data().IsCumulativeRewardOpened(chest->Id) &&
               Data().IsCumulativeRewardOpenable(Data().CumulativeLoginDayCount(), chest->Id);
    });
}

int NLoginCycleRewardHelper::MaxActivityNumCumulativeReward() {
    const auto chests = NGameTableTools::Get8DayCycleActivityRewardItems();
    return chests.empty() ? 0 : chests.back()->ActivityNum;
}

// The day count is put right first, because Init reads it. A dialog that is already open is reused
// and not filled again.
void NLoginCycleRewardHelper::Show8daysDialog(const TryPopDialog* popEvt) {
    Data().FixCumulativeLoginDayCount();
    const char* name = AllClaimdOfCumulativeLoginReward() ? "Main_8days_Dialog" : "Main_8days_new_Dialog";
    auto dialog = NUIManager::Instance()->FindDialogByName(name).As<NLoginCycleRewardDialog>();
    if (!dialog) {
        dialog = NUIManager::Instance()->PushDialog<NLoginCycleRewardDialog>(name);
        if (dialog) dialog->Init();
    }
    // Called with a reused dialog or with null too, so the queue gets its answer.
    if (popEvt) popEvt->trigger(dialog);
}

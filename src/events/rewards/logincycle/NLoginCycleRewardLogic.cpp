/*
 * Connects the log-in presents with the rest of the game. Events open the dialog or refresh the
 * button on the main screen, and the dialog calls back here to claim a day or a chest. Both claims
 * first mark the reward as taken in the player's data and then grant it, and a refused claim
 * returns an empty result. A claimed day is announced by CycleRewardClaimed, which brings the
 * button up to date.
 */
#include "events/rewards/logincycle/NLoginCycleRewardLogic.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/time/BehaviourExt.h"
#include "events/rewards/logincycle/LoginCycleEvents.h"
#include "events/rewards/logincycle/NLoginCycleRewardHelper.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Switches.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NLoginCycleRewardData.h"

DESCRIBE(NLoginCycleRewardLogic) {}

using Chests = NMainRewardCommonDialog;

static constexpr const char* feature = "eight_days_login";
static NLoginCycleRewardData& Data() { return NGameRuntime::UserData()->loginCycleRewardData(); }

void NLoginCycleRewardLogic::registerEvents() {
    Listen<CycleRewardShowDialog>([](const auto&) {
        if (!NGameTableTools::HasEightDaysReward()) return;
        if (NGameRuntime::Instance()->IsOffline())
            GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
        else
            NLoginCycleRewardHelper::Show8daysDialog(nullptr);
    });
    Listen<NewFeatureShown>([](const auto& event) {
        if (event.entry->Id == feature && NGameTableTools::HasEightDaysReward())
            NLoginCycleRewardHelper::Show8daysDialog(nullptr);
    });
    Listen(&NLoginCycleRewardLogic::OnTryPopDialog);
    const auto refresh = [](const auto&) { RefreshEntrance(); };
    Listen<UserDataProps::Level>(refresh);
    Listen<LoginFinished>(refresh);
    Listen<NormalDayRefresh>(refresh);
    Listen<CycleRewardClaimed>(refresh);
    // Sets the button once at the start, without waiting for one of the events above.
    RefreshEntrance();
}

void NLoginCycleRewardLogic::RefreshEntrance() {
    const bool isThere = NNewFeatureUtils::IsFeatureUnlocked(feature);
    NMenuButtonManager::Instance().SetVisible(MenuButtonId::EIGHT_DAYS_SIGN_IN, isThere);
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::EIGHT_DAYS_SIGN_IN, isThere && Data().HasNewReward());
}

void NLoginCycleRewardLogic::OnTryPopDialog(const TryPopDialog& event) {
    // The queue asks for several kinds of pop-up; the others are left to their own listeners.
    if (event.eventType != PopEvent::eight_days || !NGameRuntime::Instance()->HasLoggedIn()) return;
    const bool isDue = NNewFeatureUtils::IsFeatureUnlocked(feature) && Data().HasNewReward();
    if (isDue) NLoginCycleRewardHelper::Show8daysDialog(&event);
}

Payout NLoginCycleRewardLogic::ClaimReward() {
    // Id and present are read before the claim, because PresentOf depends on the round, the index
    // and the new-reward state.
    const int id = Data().rewardId();
    const auto present = NLoginCycleRewardHelper::PresentOf(id);
    // An unknown item is refused before the day is marked, so the day isn't used up without a
    // present.
    if (!Data().HasNewReward() || !NTableManager::GetItemByID(present.item)) return {};
    Data().ClaimReward();
    const auto reward = Payout::Grant(present.item, present.count, "login_8days");
    Send(NGB_Login8Days{
        .rewardId = id, .rewardTime = Data().rewardRound() + 1, .rewards = {{present.item, present.count}}});
    Send<CycleRewardClaimed>();
    // The item's id is copied, since `present` is gone when the second is over.
    BehaviourExt::Delay(*this, 1, [this, id = present.item] { Send(ShowFurnitureGuide::Create(id, true)); });
    return reward;
}

NChestUtils::Rewards NLoginCycleRewardLogic::ClaimChest(int reward) {
    // This both checks and marks the chest; a second call for the same one must end here, before
    // anything is granted.
    if (!Data().ClaimCumulativeReward(reward)) return {};
    const auto row = NGameTableTools::GetRewardItem(reward);
    auto rewards = NChestUtils::GrantChest(row->ChestId, "accumulate_login");
    const auto chests = NGameTableTools::GetCumulativeRewardItems(row->Type);
    // The place of the chest among those of its type, counted from 1: the third is reported as
    // chest_accumulate_login_3.
    const auto number = std::ranges::find(chests, row) - chests.begin() + 1;
    Chests::SendChestBI(reward, Format("chest_accumulate_login_{0}", number), Chests::RewardListToDict(rewards));
    return rewards;
}

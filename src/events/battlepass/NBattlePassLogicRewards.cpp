// The rewards of a season: asked for one by one.
#include <algorithm>

#include "analytics/EventRecords.h"
#include "analytics/FunnelEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/battlepass/NMainRewardBattlePassDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "tables/BattlePassTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"

using Helper = NBattlePassHelper;
using Rewards = NChestUtils::Rewards;

static NBattlePassData& Data() { return Helper::EventData(); }

// The lessons of the pass: which of their steps analytics count, and under which names.
static const char* NameOfLesson(std::string_view step) {
    static constexpr std::pair<std::string_view, const char*> names[] = {
        {"basic_help_2", "battlepass_basic_help_1"},
        {"basic_help_3_1", "battlepass_basic_help_2"},
        {"basic_help_5", "battlepass_basic_help_3"},
        {"how_to_get_pass_2", "battlepass_get_pass_1"}};
    // Two kinds and four endings make eight steps, and both kinds share their names:
    // "intro_battlepass_quest_basic_help_5" is counted as "battlepass_basic_help_3", just like
    // "intro_battlepass_basic_help_5".
    for (const std::string_view kind : {"intro_battlepass_", "intro_battlepass_quest_"})
        for (const auto& [end, name] : names)
            if (step == std::string(kind) + std::string(end)) return name;
    // For other steps the listener gets null and sends nothing.
    return nullptr;
}

void NBattlePassLogic::ListenForRewards() {
    Listen<ClaimBattlePassReward>([this](const auto& event) {
        const bool isClaimed = ClaimReward(event.rewardLevel, event.isFree, event.showRewardDialog);
        // Refreshed before the callback, so that whoever asked finds the button up to date. The
        // callback runs for a refused claim too, with false.
        NotifyHaveReward();
        if (event.callback) event.callback(isClaimed);
    });
    Listen<BattlePassUnlockAnimationDone>([](const auto&) {
        // The player has now seen the levels unlock, so their rewards may light the mark. The
        // level has to be stored before NotifyHaveReward compares with it.
        Data().SetUnlockRewardLevel(Helper::GetLevelByScore(Data().score()));
        NotifyHaveReward();
    });
    Listen<ClickBattlePassIcon>([](const auto&) { Helper::ShowBattleBassMainDialog(); });
    Listen<FteStepFinishBi>([this](const auto& event) {
        if (const char* name = NameOfLesson(event.fteStepId)) Send(NGB_BattlePassIntro{.stepName = name});
    });
}

// Levels that the player has not seen unlock yet don't count.
void NBattlePassLogic::NotifyHaveReward() {
    // A closed season counts as having nothing to fetch, which also puts out a mark that is still
    // lit.
    const auto levels = Helper::IsActivityOpen() ? Helper::GetRewardsNotClaimed() : std::vector<int>();
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::BATTLE_PASS,
                                             !levels.empty() && levels.front() <= Data().unlockRewardLevel());
}

// What the player would have got besides with the paid pass, portraits, frames and more moves first.
static Rewards RewardsOfPass() {
    const int pass = Data().battlePassId();
    const Rewards paid = Helper::GetPaidChestRewardItems(pass);
    const auto isGreat = [](const auto& reward) {
        return reward.ItemEntry->Type == ItemType::AVATAR || reward.ItemEntry->Type == ItemType::AVATAR_FRAME ||
               reward.ItemEntry->TypeParam == "more_step";
    };
    // Only the great rewards at the front are taken, up to the first other one. From a portrait, a
    // frame, coins and more moves, the first two lead the list; the moves stay behind with the
    // coins.
    const auto rest = std::ranges::find_if_not(paid, isGreat);
    Rewards shown(paid.begin(), rest);
    // The extras of the pass go between the leading rewards and the rest. The second call starts
    // at the offset of the rest, 2 in the case above, so that the leading ones are not listed
    // twice.
    Helper::SetExtraRewardList(0, Helper::GetExtraPaidChestRewardItems(pass, true), shown);
    Helper::SetExtraRewardList(static_cast<int>(rest - paid.begin()), paid, shown);
    return shown;
}

static void Show(Rewards rewards) {
    const Rewards withPass = RewardsOfPass();
    // The plain dialog serves those for whom the pass would add nothing, because they hold it or
    // it has no rewards to show. It is also used during an intro.
    if (Data().isBoughtCredit() || withPass.empty() || NIntroManager::Instance()->IsIntroRunning) {
        NMainRewardCommonDialog::Show(std::move(rewards), {});
    } else if (const auto dialog =
                   NUIManager::Instance()->PushDialog<NMainRewardBattlePassDialog>("Main_Reward_Battle_Pass_Dialog")) {
        dialog->Init(std::move(rewards), "", {}, "TID_UI_GET_REWARD", "", false);
        dialog->InitExtraReward(Helper::GetBattlePassEntry()->PassName, withPass);
    }
}

bool NBattlePassLogic::ClaimReward(int rewardLevel, bool isFree, bool showDialog) {
    const auto step = Helper::GetBattlePassLevelEntry(Data().battlePassId(), rewardLevel);
    // Refused without any effect if the level has no row, is not reached yet or cannot be claimed.
    // With level 4 reached, a request for level 5 returns false and grants nothing.
    if (!step || rewardLevel > Helper::GetLevelByScore(Data().score()) || !Helper::CanClaim(rewardLevel, isFree))
        return false;
    const int chest = Helper::GetChestId(step, isFree);
    Rewards rewards = NChestUtils::GrantChest(chest, "battle_pass");
    // Free and paid are recorded apart, so claiming one side of a level leaves the other to be
    // fetched.
    Data().ClaimReward(rewardLevel, isFree);
    // The paid chest of level 7 is reported as "chest_paid_lv_7". The reason is 1 for holders of
    // the pass, as in the event of its purchase.
    Send(NGB_BattlePassReward{.process = Data().score(),
                              .gainType = (isFree ? "chest_free_lv_" : "chest_paid_lv_") + NumberText(rewardLevel),
                              .chestId = chest,
                              .reason = Data().isBoughtCredit() ? 1 : 0});
    // By now the chest is granted and recorded, so the dialog only presents it. Callers that pass
    // false lose nothing.
    if (showDialog) Show(std::move(rewards));
    return true;
}

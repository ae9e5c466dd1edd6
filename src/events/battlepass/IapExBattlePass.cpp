/*
 * Puts the paid pass among the offers for a play and answers what it would bring.
 * GetShowPackageEntries adds an entry only when season, purchase state, play, rewards and product
 * all allow it. The questions about boosters and gems read the rewards of the player's current
 * season afresh on each call, so an offer keeps no copy of them.
 */
#include "events/battlepass/IapExBattlePass.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "match3/model/NEraseDefine.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Packs.h"

static bool CanBuy() { return NBattlePassHelper::IsActivityOpen() && !NBattlePassHelper::EventData().isBoughtCredit(); }
static auto Rewards() {
    return NBattlePassHelper::GetExtraPaidChestRewardItems(NBattlePassHelper::EventData().battlePassId(), false);
}

void IapExBattlePass::GetShowPackageEntries(const NEraseRuntimeData& play,
                                            std::vector<std::shared_ptr<IapExNormal>>& offers) {
    const auto pack = NBattlePassHelper::GetBattlePassIapEntry();
    const auto hasPoints = [](NGameMode mode) { return mode != NGameMode::CHALLENGE; };
    // `pack` goes first because there may be no pass to sell. One that brings nothing at once
    // isn't offered.
    if (pack && CanBuy() && NBattlePassHelper::VerifyRuntimeData(play, true, false, hasPoints) && !Rewards().empty() &&
        NGameTableTools::IsProductActive(pack))
        offers.push_back(std::make_shared<IapExBattlePass>(pack));
}

static bool IsMoreSteps(const NBattlePassHelper::Reward& reward) {
    return NGameTableTools::IsBoosterItem(reward.ItemEntry->Id, NEraseDefine::BOOSTER_MORE_STEP);
}

bool IapExBattlePass::HasMoreStepBooster() const { return std::ranges::any_of(Rewards(), IsMoreSteps); }

int IapExBattlePass::GemCount() const {
    int gems = 0;
    // Several gem rewards add up: 50 and 100 give 150.
    for (const auto& reward : Rewards())
        if (reward.ItemEntry->Type == ItemType::GEM) gems += reward.Count;
    return gems;
}

bool IapExBattlePass::HasOtherBooster() const {
    // More steps are left to HasMoreStepBooster: if they are the only booster among the rewards,
    // this is false.
    return std::ranges::any_of(Rewards(), [](const auto& reward) {
        return reward.ItemEntry->Type == ItemType::BOOSTER && !IsMoreSteps(reward);
    });
}

int IapExBattlePass::GetPackageCountDown() const { return NBattlePassHelper::ActivityCountDown(); }

// A season may have a view of its own.
std::string IapExBattlePass::TemplateLoadPath() const {
    const std::string usual = IapExNormal::TemplateLoadPath();
    const auto event = NBattlePassHelper::GetBattlePassEvtEntry();
    const std::string own = event ? "Event/" + std::string(event->ResName) + "/" + usual : "";
    return !own.empty() && Template::Exists(own) ? own : usual;
}

// The season may have ended or the pass been bought since the offer was made, so CanBuy is asked
// again. The event only requests the dialog; whether it came up is found by looking for it
// afterwards.
bool IapExBattlePass::OnTryShowPackageDialog() const {
    if (!CanBuy()) return false;
    NEventManager::Instance()->Send(ShowBattlePassBuyDialog::Create("level_fail"));
    return static_cast<bool>(NUIManager::Instance()->FindDialogByName("Main_Battle_Pass_Buy_Dialog"));
}

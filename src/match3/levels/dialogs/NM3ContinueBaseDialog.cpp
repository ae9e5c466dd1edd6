/*
 * Lets the player pay gems to go on with a level that has run out of moves or time. Init looks up
 * the price for this attempt and fills in goals and extra boosters. Buying and giving up both end
 * in GoOn, which closes the dialog, runs the grant if there is one and then the exit callback.
 * Since GoOn empties onExit, that member also tells whether a choice has been made.
 */
#include "match3/levels/dialogs/NM3ContinueBaseDialog.h"

#include "analytics/LevelRecords.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Boosters.h"

DESCRIBE(NM3ContinueBaseDialog) {
    FIELD(targets);
    FIELD(costGem);
    FIELD(boosterPlus);
    FIELD(boosters);
    HANDLER(OnPurchase);
}

void NM3ContinueBaseDialog::Init(LevelPlay runtime, std::function<void()> exit) {
    runtimeData = std::move(runtime);
    onExit = std::move(exit);
    // The price depends on how often he went on before: with ContinueTimes 0 it is the row for 1.
    // Without a row the dialog shows 0 and OnPurchase does nothing.
    entry = NGameTableTools::FindM3TimesPriceCfg(runtimeData->ContinueTimes + 1);
    costGem->SetText(std::to_string(entry ? entry->CostGem : 0));
    InitTargets();
    InitBoosters();
}

void NM3ContinueBaseDialog::InitTargets() {
    for (const auto& slot : targets) slot->Hide();
    const auto& goals = runtimeData->goal.targets();
    // Goals beyond the number of slots aren't shown, and spare slots stay hidden.
    for (size_t i = 0; i < std::min(goals.size(), targets.size()); ++i) {
        auto& slot = *targets[i];
        slot.Show(goals[i].target, runtimeData->goal.swapSepcialTarget());
        // A finished goal gets its mark. Coins show what has been earned, the others what is left:
        // 34 coins worth 5 each read 170, while 20 of 34 collected pieces read 14.
        if (goals[i].isFinished())
            slot.SetReached();
        else if (goals[i].target == NLvTarget::COIN)
            slot.SetNumber(goals[i].current * NGameRuntime::GameConfig()->M3CoinLevelCoinValue);
        else
            slot.SetNumber(goals[i].totalLeft());
    }
}

void NM3ContinueBaseDialog::InitBoosters() {
    boosterPlus->SetActive(false);
    for (size_t i = 0; i < boosters.size(); ++i) {
        // An empty name means that nothing comes in this slot; a single filled one is enough to
        // show the plus.
        const std::string booster(entry ? entry->GetExtraBoosterByIndex(static_cast<int>(i)) : "");
        boosters[i]->sceneObject().SetActive(!booster.empty());
        if (booster.empty()) continue;
        boosters[i]->SetSprite("Icon/M3/icon_m3_" + booster);
        boosterPlus->SetActive(true);
    }
}

void NM3ContinueBaseDialog::OnPurchase() {
    // The order matters: Pay comes last, so a press that fails an earlier check costs nothing.
    if (!onExit || !entry || ButtonClickInterval() || !Pay()) return;
    const auto& play = *runtimeData;
    const bool isChallenge = play.gameMode == NGameMode::CHALLENGE;
    // Must go out before the grant, which raises the number that ContinueKey is made from.
    Send(NGB_SendBoosterUseBi{.levelType = isChallenge ? "weekly_challenge" : "level",
                              .levelId = isChallenge ? play.stageId : play.levelId,
                              .flag = play.UUID,
                              .itemType = ContinueKey()});
    // Holds its own copies of the row and the play, because for ordinary levels it runs when the
    // dialog has already closed.
    const auto grant = [entry = entry, play = runtimeData] {
        const auto bus = NEventManager::Instance();
        bus->Send<AddMoveOrTime>();
        bus->Send(PurchaseContinue::Create(entry, play->mode()));
        play->increaseContinueTimes();
    };
    // The moves of a weekly stage stay with the player after it: they are saved together with what they cost.
    if (isChallenge) grant();
    // A weekly stage has had its grant above; passing it on again would give the moves twice.
    GoOn(isChallenge ? std::function<void()>() : grant);
    PurchaseCallback();
}

bool NM3ContinueBaseDialog::Pay() {
    if (!Wallet::Pay(ItemType::GEM, entry->CostGem, ContinueKey())) return false;
    runtimeData->CostGemInGame(entry->CostGem);
    return true;
}

void NM3ContinueBaseDialog::OnClose() { GoOn({}); }

void NM3ContinueBaseDialog::GoOn(std::function<void()> grant) {
    // A second choice ends here, be it a close after a purchase or the other way round.
    if (!onExit) return;
    NUIManager::Instance()->PopDialog(this, [grant = std::move(grant), exit = std::exchange(onExit, {})] {
        if (grant) Guarded("what a continue brings", grant);
        exit();
    });
}

bool NM3ContinueBaseDialog::ButtonClickInterval() {
    constexpr double interval = 2;
    // A press that is turned down doesn't restart the wait: after one at 0 seconds, one at 1.5 is
    // ignored and one at 2.1 counts.
    if (Time::now - lastClickTime < interval) return true;
    lastClickTime = Time::now;
    return false;
}

std::string NM3ContinueBaseDialog::ContinueKey() const {
    const int times = runtimeData->ContinueTimes + 1;
    // The tenth continue is still "continue10"; from the eleventh on they share "continue10+".
    return times > 10 ? "continue10+" : "continue" + std::to_string(times);
}

#include "match3/levels/dialogs/NM3ContinueBaseDialog.h"

#include "analytics/LevelRecords.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Boosters.h"

DESCRIBE(NM3ContinueBaseDialog) { HANDLER(OnPurchase); }

void NM3ContinueBaseDialog::Init(LevelPlay runtime, std::function<void()> exit) {
    runtimeData = std::move(runtime);
    onExit = std::move(exit);
    entry = NGameTableTools::FindM3TimesPriceCfg(runtimeData->ContinueTimes + 1);
}

void NM3ContinueBaseDialog::OnPurchase() {
    if (!onExit || !entry || ButtonClickInterval() || !Pay()) return;
    const auto& play = *runtimeData;
    const bool isChallenge = play.gameMode == NGameMode::CHALLENGE;
    Send(NGB_SendBoosterUseBi{.levelType = isChallenge ? "weekly_challenge" : "level",
                              .levelId = isChallenge ? play.stageId : play.levelId,
                              .flag = play.UUID,
                              .itemType = ContinueKey()});
    GoOn([entry = entry, play = runtimeData] {
        const auto bus = NEventManager::Instance();
        bus->Send<AddMoveOrTime>();
        bus->Send(PurchaseContinue::Create(entry, play->mode()));
        play->increaseContinueTimes();
    });
    PurchaseCallback();
}

bool NM3ContinueBaseDialog::Pay() {
    if (!Wallet::Pay(ItemType::GEM, entry->CostGem, ContinueKey())) return false;
    runtimeData->CostGemInGame(entry->CostGem);
    return true;
}

void NM3ContinueBaseDialog::OnClose() { GoOn({}); }

void NM3ContinueBaseDialog::GoOn(std::function<void()> grant) {
    if (!onExit) return;
    NUIManager::Instance()->PopDialog(this, [grant = std::move(grant), exit = std::exchange(onExit, {})] {
        if (grant) Guarded("what a continue brings", grant);
        exit();
    });
}

bool NM3ContinueBaseDialog::ButtonClickInterval() {
    constexpr double interval = 2;
    if (Time::now - lastClickTime < interval) return true;
    lastClickTime = Time::now;
    return false;
}

std::string NM3ContinueBaseDialog::ContinueKey() const {
    const int times = runtimeData->ContinueTimes + 1;
    return times > 10 ? "continue10+" : "continue" + std::to_string(times);
}

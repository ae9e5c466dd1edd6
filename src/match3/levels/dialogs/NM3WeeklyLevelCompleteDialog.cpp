/*
 * Announces a won challenge stage by handing its ticket count and a message to the shared
 * completion dialog. The sample first adds the same count to the wallet, so the shown number and
 * the balance agree.
 */
#include "match3/levels/dialogs/NM3WeeklyLevelCompleteDialog.h"

#include "engine/ui/Text.h"
#include "match3/levels/NEraseChallengeGameLogic.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"

DESCRIBE(NM3WeeklyLevelCompleteDialog) {}

SAMPLE(Game_Weekly_Level_Complete_Dialog) {
    const auto play = SampleStage(7);
    Wallet::Add(ItemType::TICKET, NEraseChallengeGameLogic::TicketsOf(*play), "challenge_win");
    NUIManager::Instance()->PushDialog<NM3WeeklyLevelCompleteDialog>(name)->Init(play, {});
}

void NM3WeeklyLevelCompleteDialog::Init(LevelPlay runtime, std::function<void()> callback) {
    // Count and message are read first, because Show takes over `runtime` by move.
    const int tickets = NEraseChallengeGameLogic::TicketsOf(*runtime);
    NLocalizeLabel::SetText(message, "TID_CODE_STAGE_WON", runtime->stageId);
    Show(std::move(runtime), ItemType::TICKET, tickets, std::move(callback));
    PlaySound("ui_weekly_complete");
}

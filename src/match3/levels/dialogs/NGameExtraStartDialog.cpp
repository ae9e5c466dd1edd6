/*
 * Offers an extra level for the first time or, in the restart dialog, again after a loss. Both
 * share one path: MayStart turns the player away with a tip once the event has closed, and
 * StartLevel sends the map data and chosen boosters as an ErasePlayExtraLevel. The restart dialog
 * adds the price of the attempt, and closing it counts as giving up.
 */
#include "match3/levels/dialogs/NGameExtraStartDialog.h"

#include "core/time/RoutineManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "match3/levels/NEraseExtraLevelLogic.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NGameExtraStartDialog) {}
DESCRIBE(NM3GameExtraRestartDialog) { FIELD(power); }

static void OpenSample(const char* name) {
    SampleExtraLevel(3);
    NUIManager::Instance()->PushDialog<NGameExtraStartDialog>(name)->Init(NGameMode::EXTRALEVEL, 3, 0);
}
SAMPLE(Game_Extra_Start_Dialog) { OpenSample(name); }
SAMPLE(Game_Extra_Lose_Restart_Dialog) { OpenSample(name); }

bool NGameExtraStartDialog::MayStart() {
    if (!NExtraLevelHelper::IsEventClose()) return true;
    NExtraLevelHelper::ShowExpiredTips();
    return false;
}

void NGameExtraStartDialog::StartLevel(std::vector<ReplaceBooster> boosters, bool) {
    Send(ErasePlayExtraLevel{
        .levelId = levelId, .eraseMapDatas = eraseMapDatas, .usedItems = boosters, .endLastGame = endLastGame});
}

void NM3GameExtraRestartDialog::Init(NGameMode gameMode, int id, int index) {
    // StartLevel copies this into its event, which is how a retry differs from a first start.
    endLastGame = true;
    NGameExtraStartDialog::Init(gameMode, id, index);
    const auto event = NExtraLevelHelper::ExtraLevelEntry();
    // The sign is turned for display: a cost of 5 reads "-5". Without an event entry it shows 0.
    power->SetText(std::to_string(event ? -event->EnterM3Energy : 0));
}

void NM3GameExtraRestartDialog::OnClose() {
    // A close during a start must not cancel the level that is about to begin.
    if (isStarting()) return;
    NUIManager::Instance()->PopDialog(this, [] { NEraseExtraLevelLogic::GoBack(NEraseEndReason::CANCEL); });
    RoutineExtensions::DoDelay([] { NEventManager::Instance()->Send(SetGameEndCoverBg::Create(false)); }, 1);
}

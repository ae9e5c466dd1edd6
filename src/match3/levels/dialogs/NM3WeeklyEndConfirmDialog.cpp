/*
 * Asks what becomes of the used moves when a stage is given up, and leaves the stage by one of two
 * exits. OnEnd gives the moves away for free, while OnBuy pays gems and sends the event that
 * returns them. Either way the dialog is popped first and the exit event follows from its
 * callback.
 */
#include "match3/levels/dialogs/NM3WeeklyEndConfirmDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NUserChallengeData.h"

DESCRIBE(NM3WeeklyEndConfirmDialog) {
    FIELD(keep);
    FIELD(moveUsed);
    FIELD(gemCost);
    HANDLER(OnBuy);
}

SAMPLE(Game_Weekly_End_Confirm_Dialog) {
    NUIManager::Instance()->PushDialog<NM3WeeklyEndConfirmDialog>(name)->Init(SampleStage(7));
}

void NM3WeeklyEndConfirmDialog::Init(LevelPlay runtime) {
    _runtime = std::move(runtime);
    title->Show(0, "TID_UI_END_GAME_CONFIRM");
    UpdateTarget();
    // Shown as a loss: 12 used moves read "-12".
    moveUsed->SetText(std::to_string(-_runtime->moveUsed()));
    gemCost->SetText(std::to_string(NGameRuntime::GameConfig()->WeeklyChRestartGem));
}

bool NM3WeeklyEndConfirmDialog::CanKeepMoves() {
    const auto level = NEraseMapController::Current();
    // Without a running board, as in the sample, nothing can still fall.
    return !level || level->isWaitingForInput();
}

void NM3WeeklyEndConfirmDialog::OnUpdate() { keep->isInteractable = CanKeepMoves(); }

// Captures no dialog, so the callbacks can call it after the pop.
static void Exit(NEraseExitOption option) { NEventManager::Instance()->Send(EraseExitManually::Create(option)); }

void NM3WeeklyEndConfirmDialog::OnEnd() {
    NUIManager::Instance()->PopDialog(this, [] { Exit(NEraseExitOption::CHALLENGE_REDUCE_MOVE); });
}

void NM3WeeklyEndConfirmDialog::OnBuy() {
    const auto& challenge = NGameRuntime::UserData()->challengeData();
    const auto dialogs = NUIManager::Instance();
    // The button is only refreshed once a frame, so the click tests the board again.
    if (!dialogs->IsDialogShow(this) || !CanKeepMoves()) return;
    if (challenge.state() == NUserChallengeData::State::CLOSE || challenge.isNew())
        return Send(PromptShowTip::Create("TID_CODE_WEEKLY_CH_TIME_OUT"));
    // Paying comes after all other checks, so a refused click costs nothing. If it fails, the
    // dialog stays open.
    if (!Wallet::Pay(ItemType::GEM, NGameRuntime::GameConfig()->WeeklyChRestartGem, "reset_challenge_level")) return;
    Send(EraseChallengeGiveMoveBack());
    dialogs->PopDialog(this, [] { Exit(NEraseExitOption::CHALLENGE_FLY_STEP); });
}

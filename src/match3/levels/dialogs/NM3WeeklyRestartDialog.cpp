/*
 * Restarts a challenge stage while its old board may still be there. Init marks the start as a
 * restart and sets off the flight of the moves, and MayStart holds the buttons back until that is
 * over. StartLevel ends the old play before the new one begins, while OnClose leaves the stage
 * instead.
 */
#include "match3/levels/dialogs/NM3WeeklyRestartDialog.h"

#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "events/mini/challenge/NChallengeStepLabel.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserChallengeData.h"

DESCRIBE(NM3WeeklyRestartDialog) {
    FIELD(move);
    FIELD(startPos);
}

SAMPLE(Game_Weekly_Lose_Restart_Dialog) {
    SampleStage(7);
    NUIManager::Instance()->PushDialog<NM3WeeklyRestartDialog>(name)->Init(NGameMode::CHALLENGE, 7, 0);
}

void NM3WeeklyRestartDialog::Init(NGameMode gameMode, int id, int index) {
    // Set before the base class runs, as its Init and the later start events read it.
    endLastGame = true;
    NM3StartBaseDialog::Init(gameMode, id, index);
    initTime = Time::now;
    const auto level = NEraseMapController::Current();
    const int used = level ? level->eraseRuntime()->moveUsed() : 0;
    // The label begins without the used moves: 30 left and 8 used give 22. It never starts below
    // 0.
    move->SetInitValue(std::max(NGameRuntime::UserData()->challengeData().stepLeft() - used, 0));
    Send(ChallengeSyncStepWithAnim::Create(startPos->Position()));
    DimMusic();
}

bool NM3WeeklyRestartDialog::MayStart() {
    constexpr double delay = 1.5;  // seconds in which the moves arrive
    // Replaces the energy check of the base, for both start buttons.
    return !isLeaving && Time::now - initTime > delay;
}

void NM3WeeklyRestartDialog::StartLevel(std::vector<ReplaceBooster> boosters, bool isUnLimitEnergy) {
    Send(EraseChallengeRestartFinishLast());
    NM3StartBaseDialog::StartLevel(std::move(boosters), isUnLimitEnergy);
}

void NM3WeeklyRestartDialog::OnClose() {
    // The exchange lets only the first close through. During a start it is not reached, so
    // isLeaving stays false.
    if (isStarting() || std::exchange(isLeaving, true)) return;
    if (!NEraseMapController::Current()) return NM3StartBaseDialog::OnClose();
    Send(EraseExitManually::Create(NEraseExitOption::CHALLENGE_RESTART));
}

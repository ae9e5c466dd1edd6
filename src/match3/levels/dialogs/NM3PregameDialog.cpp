/*
 * Fits the shared start dialog to the moment before a level. It starts play when BeginPlayM3
 * arrives, lets a task refill it with the player's current level, and makes way for the energy
 * dialog when hearts run out. The samples prepare user data first and then open it.
 */
#include "match3/levels/dialogs/NM3PregameDialog.h"

#include "devtools/AutoPlayEvents.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "events/mini/snackbar/NSnackBarLogic.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(NM3PregameDialog) {}

static void OpenSample(const char* name, int level) {
    auto& user = *NGameRuntime::UserData();
    user.SetLevel(level);
    for (const char* booster : {"pre_line_erase", "pre_double_bomb"}) {
        user.m3UserData().UnlockBooster(booster);
        // Adds the difference to 2, so reopening the sample does not pile boosters up: 0 gets 2
        // more, 5 gets -3.
        user.m3UserData().AddBoosterCount(booster, 2 - user.m3UserData().GetBoosterCount(booster));
    }
    NUIManager::Instance()->PushDialog<NM3PregameDialog>(name)->Init(NGameMode::NORMAL, level, 0);
}

SAMPLE(Game_Start_Dialog) { OpenSample(name, 12); }
SAMPLE(Game_Start_Dialog, hard) { OpenSample(name, 15); }
SAMPLE(Game_Start_Dialog, very hard) { OpenSample(name, 60); }
SAMPLE(Game_Start_Dialog, coins) { OpenSample(name, 31); }
SAMPLE(Game_Start_Dialog, unlimited) {
    auto& boosters = NGameRuntime::UserData()->m3UserData();
    // Without this check each opening would add another 26 hours.
    if (!boosters.ifBoosterUnlimted("pre_line_erase"))
        boosters.IncreaseBoosterUnlimitedTimeStamp("pre_line_erase", 26 * 3600);
    OpenSample(name, 12);
}
SAMPLE(Game_Start_Dialog, events) {
    // The events begin before the dialog opens, so that it finds them running.
    NBeatLevelLogic::BeginSample(31, 8);
    NGameRuntime::GetLogic<NSnackBarLogic>()->BeginSample();
    SamplePlayOnStreak(WinType::COMMONRESKIN);
    OpenSample(name, 34);
}
SAMPLE(Game_Start_Dialog, jars) {
    SamplePlayOnStreak(WinType::COMMON6);
    OpenSample(name, 34);
}

void NM3PregameDialog::OnStart() {
    Listen<BeginPlayM3>([this](const auto&) { Play(); });
}

void NM3PregameDialog::InitForDailyTask(int) {
    // A dialog in another mode keeps its content. The mode is read before Init replaces it, and
    // the task's id plays no part.
    if (mode != NGameMode::NORMAL && mode != NGameMode::MASTER) return;
    const bool isFinished = NEraseManager::Instance().IsM3Finished();
    Init(isFinished ? NGameMode::MASTER : NGameMode::NORMAL, NGameRuntime::UserData()->GetLevel(), 0);
}

void NM3PregameDialog::InitFor8DayTask(int) { Init(NGameMode::NORMAL, NGameRuntime::UserData()->GetLevel(), 0); }

void NM3PregameDialog::OnEnergyOut() {
    // The event waits for the pop, so the energy dialog does not open on top of this one.
    NUIManager::Instance()->PopDialog(this, [] { NEventManager::Instance()->Send<ShowEnergyDialog>(); });
}

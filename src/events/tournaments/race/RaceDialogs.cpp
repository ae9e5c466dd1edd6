/*
 * Decides which race dialog comes next, from the connection, the downloaded bundle and the state
 * of the race. The race's dialogs are requested with TryPopRaceDialog; only the samples push them
 * directly.
 */
#include "events/tournaments/race/RaceDialogs.h"

#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/NBeatLevelRaceLogic.h"
#include "match3/levels/LevelEvents.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

void OpenRace() {
    const auto events = NEventManager::Instance();
    // The connection is checked first, so an offline player hears of that and not of a download
    // that can't go on.
    if (NGameRuntime::Instance()->IsOffline())
        NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
    else if (!NGameRuntime::GetLogic<NBeatLevelRaceLogic>()->IsBundleReady())
        events->Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
    else
        events->Send(BeatLevelRaceEvents::TryPopRaceDialog::Create(
            NBeatLevelRaceHelper::IsInRace() ? "Main_Race_Detail_Dialog" : "Main_Race_Notice_Dialog"));
}

void PlayFromRace(NGameDialogBase& dialog) {
    const auto ui = NUIManager::Instance();
    // One of these is already waiting underneath, so closing is enough. Otherwise the next level
    // starts from the callback, after the dialog has been popped.
    if (ui->FindDialogByName("Game_Start_Dialog") || ui->FindDialogByName("Game_Lose_Restart_Dialog"))
        return dialog.CloseDialog();
    ui->PopDialog(&dialog, PlayNextLevel);
}

std::string AfterTheRace() {
    // Another round is offered only while the event still runs; if either answer is no, the end
    // dialog follows.
    const bool goesOn = NBeatLevelRaceHelper::IsEventRunning() && NBeatLevelRaceHelper::ShouldStartNewRoundRace();
    return goesOn ? "Main_Race_Notice_Dialog" : "Main_Race_End_Dialog";
}

void OpenRaceSample(const char* dialog, void (*prepare)(NBeatLevelRaceData&)) {
    // The order counts: the level is set before the sample race begins, and prepare changes the
    // race before the dialog reads it.
    NGameRuntime::UserData()->SetLevel(32);
    NGameRuntime::GetLogic<NBeatLevelRaceLogic>()->BeginSample();
    if (prepare) prepare(NBeatLevelRaceHelper::EventData());
    NUIManager::Instance()->PushDialog(dialog, {}, false, NBeatLevelRaceHelper::BundleName());
}

/*
 * Switches music, sound and speed inside a level, and leads to the help, the way home or a new
 * start of a weekly stage. The switches write to NGameSettings; the music and sound buttons are
 * redrawn by its events, the speed buttons by hand. Init must run before OnStart, which already
 * reads the play. Whether the layout has a restart button decides if the weekly part is filled in.
 */
#include "match3/levels/dialogs/NM3GameSettingsDialog.h"

#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/dialogs/NGameHelpDialog.h"
#include "match3/levels/dialogs/NM3EndGameDialog.h"
#include "match3/levels/dialogs/NM3WeeklyEndConfirmDialog.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "runtime/SettingsEvents.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NUserChallengeData.h"

static constexpr const char* helpChecked = "m3_game_help_checked";  // the player has seen the help

DESCRIBE(NM3GameSettingsDialog) {
    FIELD(musicOn);
    FIELD(musicOff);
    FIELD(soundOn);
    FIELD(soundOff);
    FIELD(timeScaleOn);
    FIELD(timeScaleOff);
    FIELD(timeScaleDisable);
    FIELD(home);
    FIELD(helpRemind);
    // Layouts without a weekly part leave these out. The code tests only restart, so a layout that
    // has it needs the other four too.
    OPTIONAL_FIELD(restart);
    OPTIONAL_FIELD(costRoot);
    OPTIONAL_FIELD(tip);
    OPTIONAL_FIELD(cost);
    OPTIONAL_FIELD(recommendMove);
    HANDLER(OnMusicON);
    HANDLER(OnMusicOff);
    HANDLER(OnSoundOn);
    HANDLER(OnSoundOff);
    HANDLER(OnTimeScale);
    HANDLER(OnHelp);
    HANDLER(OnHome);
    HANDLER(OnRestart);
}

SAMPLE(Game_Settings_Dialog) {
    NUIManager::Instance()->PushDialog<NM3GameSettingsDialog>(name)->Init(SamplePlay(7), 0);
}
SAMPLE(Game_Weekly_Settings_Dialog) {
    const auto play = SamplePlay(7, NGameMode::CHALLENGE);
    // A move is made first, because price and tip are hidden in a play without one.
    play->DoMove();
    NUIManager::Instance()->PushDialog<NM3GameSettingsDialog>(name)->Init(play, 0);
}

// The margin above 1 absorbs rounding in the stored value: 1.005 still counts as normal speed.
static bool IsFast() { return NGameSettings::Instance()->eraseTimeScale() > 1.01f; }

void NM3GameSettingsDialog::Init(LevelPlay play, int earlierTimes) {
    runtime = std::move(play);
    times = earlierTimes;
}

void NM3GameSettingsDialog::OnStart() {
    // The pair follows the event and not the tap, so a change made elsewhere shows here too.
    Listen<MusicEnabled>([this](const auto& event) {
        musicOn->SetActive(event.enabled);
        musicOff->SetActive(!event.enabled);
    });
    Listen<SoundEnabled>([this](const auto& event) {
        soundOn->SetActive(event.enabled);
        soundOff->SetActive(!event.enabled);
    });
    home->isInteractable = runtime->levelId != 1 || !NUserData::IsNewFTEProcedureTest();
    helpRemind->SetActive(Settings::GetInt(helpChecked) == 0);
    // Against the clock only the disabled button shows; otherwise exactly one of the other two
    // does.
    const bool isAgainstClock = runtime->mode() == NMapMode::TIME;
    timeScaleDisable->SetActive(isAgainstClock);
    timeScaleOn->SetActive(!isAgainstClock && IsFast());
    timeScaleOff->SetActive(!isAgainstClock && !IsFast());
    if (restart) ShowRestart();
}

void NM3GameSettingsDialog::ShowRestart() {
    const bool hasMoved = runtime->moveUsed() > 0;
    costRoot->SetActive(hasMoved);
    // The tip is for the first two openings after a move: it shows with times at 0 or 1 and stays
    // away from 2 on.
    tip->SetActive(hasMoved && times < 2);
    cost->SetText(std::to_string(NGameRuntime::GameConfig()->WeeklyChRestartGem));
    // A stage without a row in the table gets an empty text instead of a number.
    const auto stage = NTableManager::GetM3StageWeeklyByID(runtime->stageId);
    recommendMove->SetText(stage ? std::to_string(stage->RecommendMoves) : "");
}

void NM3GameSettingsDialog::OnUpdate() {
    // Asked anew on each update, so the button follows CanKeepMoves while the dialog stands open.
    if (restart) restart->isInteractable = runtime->moveUsed() > 0 && NM3WeeklyEndConfirmDialog::CanKeepMoves();
}

// Sound and speed ---------------------------------------------------------------------------------------------------

void NM3GameSettingsDialog::OnMusicON() { NGameSettings::Instance()->SetMusicEnabled(true); }
void NM3GameSettingsDialog::OnMusicOff() { NGameSettings::Instance()->SetMusicEnabled(false); }
void NM3GameSettingsDialog::OnSoundOn() { NGameSettings::Instance()->SetSoundEnabled(true); }
void NM3GameSettingsDialog::OnSoundOff() { NGameSettings::Instance()->SetSoundEnabled(false); }

// The level takes the new speed when it goes on.
void NM3GameSettingsDialog::OnTimeScale() {
    // IsFast is read before the write here and after it below, so the buttons show the new state.
    // With M3Speed at 1.5, one tap turns 1 into 1.5 and the next turns it back.
    NGameSettings::Instance()->SetEraseTimeScale(IsFast() ? 1 : NGameRuntime::GameConfig()->M3Speed);
    timeScaleOn->SetActive(IsFast());
    timeScaleOff->SetActive(!IsFast());
    NGameRuntime::UserData()->m3UserData().SetClickedM3Speed(true);
    OnClose();
}

// Help --------------------------------------------------------------------------------------------------------------

void NM3GameSettingsDialog::OnHelp() {
    // The reminder is cleared and stored before the level is looked up, so the help counts as seen
    // even if there is no current level.
    helpRemind->SetActive(false);
    Send(M3HelpChecked());
    Settings::Set(helpChecked, 1);
    const auto level = NEraseMapController::Current();
    if (!level) return;
    const auto help = NUIManager::Instance()->PushDialog<NGameHelpDialog>("Game_Help_Dialog");
    help->Init(NGameHelpDialog::CardsOf(*level), this);
}

void NM3GameSettingsDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send(M3HelpClosed());
}

// Out of the level --------------------------------------------------------------------------------------------------

void NM3GameSettingsDialog::OnHome() {
    // A second tap finds the dialog no longer shown and does nothing.
    if (!NUIManager::Instance()->IsDialogShow(this)) return;
    // The callback holds its own LevelPlay, as it must not rely on this dialog after the pop.
    NUIManager::Instance()->PopDialog(this, [play = runtime] {
        if (play->gameMode == NGameMode::CHALLENGE && play->moveUsed() == 0)  // nothing is lost yet
            NEventManager::Instance()->Send(EraseExitManually::Create(NEraseExitOption::MANUALLY_EXIT));
        else
            NM3EndGameDialog::Ask(play);
    });
}

void NM3GameSettingsDialog::OnRestart() {
    const auto& challenge = NGameRuntime::UserData()->challengeData();
    // When the week is over the dialog stays open and only a tip appears; nothing has been paid
    // yet.
    if (challenge.state() == NUserChallengeData::State::CLOSE || challenge.isNew())
        return Send(PromptShowTip::Create("TID_CODE_WEEKLY_CH_TIME_OUT"));
    if (!NM3WeeklyEndConfirmDialog::CanKeepMoves()) return;
    // The pop comes before the payment, so a second tap fails here and cannot pay again. If Pay
    // refuses, neither event below is sent. The moves are given back before the restart is
    // announced.
    if (!NUIManager::Instance()->PopDialog(this)) return;  // it has begun anew
    if (!Wallet::Pay(ItemType::GEM, NGameRuntime::GameConfig()->WeeklyChRestartGem, "reset_challenge_level")) return;
    Send(EraseChallengeGiveMoveBack());
    Send(EraseChallengeRestart::Create(runtime->stageId, runtime->stageLevelIndex));
}

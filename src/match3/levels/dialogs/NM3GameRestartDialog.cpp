/*
 * Offers another attempt after a lost level and keeps its price in step with the player's energy.
 * Init fills the shared start dialog, shows the cost and dims the music; the volume returns once
 * the dialog has disappeared. Closing without a start pops the dialog and then sends the event
 * that ends the level.
 */
#include "match3/levels/dialogs/NM3GameRestartDialog.h"

#include "core/time/RoutineManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/mini/NUserConstantWinData.h"

DESCRIBE(NM3GameRestartDialog) {
    FIELD(energyBar);
    FIELD(power);
    FIELD(heart);
}

SAMPLE(Game_Lose_Restart_Dialog) {
    NUIManager::Instance()->PushDialog<NM3GameRestartDialog>(name)->Init(NGameMode::NORMAL, 24, 0);
}
SAMPLE(Game_Lose_Restart_Dialog, streak) {
    SamplePlayOnStreak(WinType::REDUCE);
    NGameRuntime::UserData()->constantWinData().ClearComboWin();
    NUIManager::Instance()->PushDialog<NM3GameRestartDialog>(name)->Init(NGameMode::NORMAL, 24, 0);
}

void NM3GameRestartDialog::Init(NGameMode gameMode, int id, int index) {
    // Set ahead of the base Init, so whatever that setup reads of it already sees true.
    endLastGame = true;
    NM3StartBaseDialog::Init(gameMode, id, index);
    // The table holds the price as a change to the balance, hence the minus: -1 is shown as 1.
    power->SetText(std::to_string(-NGameRuntime::GameConfig()->EnterLife));
    ShowCost();
    Listen<UserDataProps::Energy>([this](const auto&) { ShowCost(); });
    energyBar->SetActive(IsEnergyOut());
    DimMusic();
}

// Nothing, while hearts are unlimited.
void NM3GameRestartDialog::ShowCost() {
    const bool isUnlimited = NGameRuntime::UserData()->energyData().hasUnlimitedEnergy();
    power->sceneObject().SetActive(!isUnlimited);
    heart->sceneObject().SetActive(!isUnlimited);
}

void NM3GameRestartDialog::OnEnergyOut() { Send<ShowEnergyDialog>(); }

void NM3GameRestartDialog::OnClose() {
    // An attempt that is already starting must not be ended by a close as well.
    if (isStarting()) return;
    // Mode and exit option are copied, so the callback needs nothing from a dialog that may be
    // gone when it runs.
    NUIManager::Instance()->PopDialog(this, [mode = mode, option = exitOption] {
        NEventManager::Instance()->Send(EraseEndLevel::Create(mode, option));
    });
    RoutineExtensions::DoDelay([] { NEventManager::Instance()->Send(SetGameEndCoverBg::Create(false)); }, 0.4f);
}

// It makes way for the dialog about energy, which has a bar of its own.
void NM3GameRestartDialog::OnLoseTop() {
    NM3StartBaseDialog::OnLoseTop();
    energyBar->SetActive(false);
}

void NM3GameRestartDialog::OnBecomeTop(bool fromPush) {
    NM3StartBaseDialog::OnBecomeTop(fromPush);
    energyBar->SetActive(true);
}

// However soon the player has decided, the music is back.
void NM3GameRestartDialog::OnDisappearFinished() {
    NM3StartBaseDialog::OnDisappearFinished();
    Send(TurnMusicVolume::Create(1, WhereSwitchMusic::game));
}

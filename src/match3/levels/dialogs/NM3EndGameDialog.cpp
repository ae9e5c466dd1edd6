/*
 * Asks for confirmation before a level is given up, shows what would be lost and sends the exit
 * event once the player insists. Ask chooses the dialog by game mode and Init takes over the play,
 * which the goal slots, the title and the reprompt all read from _runtime. OnEnd may use up a
 * press on the reprompt, so giving up can take more than one press; OnPlay is the way back into
 * the level. Init has to run before OnEnd or ChangeReprompt.
 */
#include "match3/levels/dialogs/NM3EndGameDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/Reprompt.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NM3EndGameDialog) {
    FIELD(title);
    FIELD(targets);
    OPTIONAL_FIELD(_showMsg);
    OPTIONAL_FIELD(_energy);
    OPTIONAL_FIELD(energyRoot);
    FIELD(goldMore);
    HANDLER(OnEnd);
    HANDLER(OnPlay);
}

SAMPLE(Game_End_Confirm_Dialog) { NUIManager::Instance()->PushDialog<NM3EndGameDialog>(name)->Init(SamplePlay(29)); }
SAMPLE(Game_End_Confirm_Dialog, streak) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3EndGameDialog>(name);
    dialog->Init(SamplePlayOnStreak(WinType::REDUCE));
    dialog->OnEnd();
}

SAMPLE(Game_End_Confirm_Dialog, cake) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3EndGameDialog>(name);
    dialog->Init(SamplePlayWithCake(5));
    dialog->OnEnd();
}

void NM3EndGameDialog::Ask(const LevelPlay& play) {
    const auto dialogs = NUIManager::Instance();
    const char* name = play->gameMode == NGameMode::CHALLENGE    ? "Game_Weekly_End_Confirm_Dialog"
                       : play->gameMode == NGameMode::EXTRALEVEL ? "Game_Extra_End_Confirm_Dialog"
                                                                 : "Game_End_Confirm_Dialog";
    dialogs->PushDialog<NM3EndGameDialog>(name)->Init(play);
}

void NM3EndGameDialog::Init(LevelPlay runtime) {
    _runtime = std::move(runtime);
    UpdateTarget();
    const int hardness = LevelTitle::HardnessOf(*_runtime);
    title->Show(hardness, "TID_UI_END_GAME_CONFIRM");
    _showMsg->color = LevelTitle::WordColor(hardness);
    // Returns early, so _reprompt stays empty and the first OnEnd goes through. The energy
    // listener is not installed either, so it can't hide energyRoot and this message with it.
    if (const auto level = NEraseMapController::Current();
        level && level->HasWonCoins()) {  // he only gives up the time that he has bought
        // Children are compared by address, so the message must be a direct child of energyRoot to
        // stay visible.
        for (int i = 0; i < energyRoot->ChildCount(); ++i)
            energyRoot->Child(i).SetActive(&energyRoot->Child(i) == &_showMsg->sceneObject());
        NLocalizeLabel::SetText(_showMsg, "TID_UI_COINS_SO_FAR");
        return;
    }

    _reprompt = Reprompt::Factory(*_runtime, *energyRoot);
    // The sign is turned for display: an EnterLife of 1 is shown as -1 in both texts.
    const int hearts = NGameRuntime::GameConfig()->EnterLife;
    NLocalizeLabel::SetText(_showMsg, "TID_UI_END_GAME_INFO", -hearts);
    _energy->SetText(std::to_string(-hearts));
    Listen<EraseGameEnergyStatus>([this](const auto& event) { energyRoot->SetActive(!event.isUnlimited); });
}

Ref<Reprompt> NM3EndGameDialog::ChangeReprompt(int confirmId) {
    // The old reprompt goes before its successor is built on the same root. The root is switched
    // on again because unlimited energy may have hidden it.
    if (_reprompt) _reprompt->sceneObject().DestroyNow();
    energyRoot->SetActive(true);
    return _reprompt = Reprompt::Factory(*_runtime, *energyRoot, confirmId);
}

void NM3EndGameDialog::UpdateTarget() {
    goldMore->sceneObject().SetActive(_runtime->goal.IsCoinGoal());
    goldMore->SetText("x" + std::to_string(_runtime->glodMultiply));
    const auto& goals = _runtime->goal.targets();
    // Runs over the slots, not the goals: with four slots and two goals the last two are hidden,
    // and goals beyond the last slot are not shown.
    for (size_t i = 0; i < targets.size(); ++i) {
        auto& slot = *targets[i];
        if (i >= goals.size()) {
            slot.Hide();
            continue;
        }
        const auto& goal = goals[i];
        slot.Show(goal.target, _runtime->goal.swapSepcialTarget());
        // Coins have no reached or missed mark, only their worth: 12 collected at a value of 5
        // give 60.
        if (goal.target == NLvTarget::COIN)
            slot.SetNumber(goal.current * NGameRuntime::GameConfig()->M3CoinLevelCoinValue);
        else
            goal.isFinished() ? slot.SetReached() : slot.SetMissed();
    }
}

void NM3EndGameDialog::OnEnd() {
    const auto dialogs = NUIManager::Instance();
    // The order matters: while the reprompt is new the press is dropped before DoReprompt is
    // called. When DoReprompt returns true the press is spent and the dialog stays.
    if (!dialogs->IsDialogShow(this) || (_reprompt && (_reprompt->IsNew() || _reprompt->DoReprompt()))) return;
    // The callback captures nothing, so it doesn't depend on this dialog still existing.
    dialogs->PopDialog(
        this, [] { NEventManager::Instance()->Send(EraseExitManually::Create(NEraseExitOption::MANUALLY_EXIT)); });
    Send(SetGameEndCoverBg::Create(true));
}

void NM3EndGameDialog::OnPlay() {
    NUIManager::Instance()->PopDialog("Game_Settings_Dialog");
    OnClose();
}

/*
 * Introduces the goal of a level and passes on the player's choice of a coin factor. Init shows
 * either the coin and gem layout or the list of goals. Without an offer the dialog closes itself
 * after a short reading time; with one it waits for a button. Choose sends the factor, then
 * OnClose pops the dialog and gives the callback away. Both check that the dialog is still shown,
 * so a late tap changes nothing.
 */
#include "match3/levels/dialogs/NM3GameTargetDisplayDialog.h"

#include "core/time/BehaviourExt.h"
#include "core/time/RoutineManager.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/Wallet.h"

DESCRIBE(NM3GameTargetDisplayDialog) {
    FIELD(targets);
    FIELD(normalLevelRoot);
    FIELD(coinLevelRoot);
    FIELD(gemIcon);
    FIELD(btnX);
    FIELD(gemText);
    FIELD(coinDescText);
    FIELD(CoinImg);
    FIELD(portraitAnimation);
    HANDLER(OnClickX1);
    HANDLER(OnClickX2);
    HANDLER(OnClickX3);
}

static void OpenSample(const char* name) {
    // Gives the sample gems to spend on a factor.
    Wallet::Add(ItemType::GEM, 100, "sample");
    NUIManager::Instance()->PushDialog<NM3GameTargetDisplayDialog>(name)->Init(SamplePlay(31), false, {});
}
SAMPLE(Game_Target_Display_Dialog) { OpenSample(name); }
SAMPLE(Game_Extra_Target_Display_Dialog) { OpenSample(name); }
SAMPLE(Game_Festival_Target_Display_Dialog) { OpenSample(name); }
SAMPLE(Game_Target_Display_Dialog, gems) {
    NUIManager::Instance()->PushDialog<NM3GameTargetDisplayDialog>(name)->Init(SamplePlay(46), false, {});
}
SAMPLE(Game_Target_Display_Dialog, goals) {
    NUIManager::Instance()->PushDialog<NM3GameTargetDisplayDialog>(name)->Init(SamplePlay(60), false, {});
}

void NM3GameTargetDisplayDialog::Init(LevelPlay play, bool isInEditor, std::function<void()> onClosed) {
    isEditor = isInEditor;
    callback = std::move(onClosed);
    const bool isCounted = play->goal.IsCoinGoal() || play->goal.IsGemGoal();
    coinLevelRoot->SetActive(isCounted);
    normalLevelRoot->SetActive(!isCounted);
    // Hidden for a start; only a coin level with an offer shows it again.
    gemIcon->SetActive(false);
    isCounted ? ShowCoins(*play) : ShowGoals(*play);
    // The manager's value stretches durations while the portrait's is a rate, hence the
    // reciprocal: at 0.5 the waits are halved and the portrait plays twice as fast.
    portraitAnimation->timeScale = 1 / NEraseManager::Instance().timeScale;
    portraitAnimation->Play("open", false, Bind(this, [this] { portraitAnimation->Play("idle", true); }));
}

void NM3GameTargetDisplayDialog::ShowCoins(const NEraseRuntimeData& play) {
    const bool isAgainstClock = play.mode() == NMapMode::TIME;
    // A gem level returns before the offer is worked out, so autoContinue stays true and the
    // dialog closes by itself.
    if (play.goal.IsGemGoal()) {
        NLocalizeLabel::SetText(coinDescText, "TID_CODE_GEM_REWARD_LEVEL_DESC");
        return CoinImg->SetSprite("Icon/M3/pic_coin_level_coin4");
    }
    const auto config = NGameRuntime::GameConfig();
    // Both conditions must hold. With a start level of 31, level 31 against the clock has the
    // offer; level 30, or level 31 counted in moves, has none.
    const bool hasOffer = play.levelId >= config->M3CoinLevelMultiplyStart && isAgainstClock;
    autoContinue = !hasOffer;
    gemIcon->SetActive(hasOffer);
    NLocalizeLabel::SetText(coinDescText, hasOffer         ? "TID_UI_MULTIPLY_COINS_DESC_2"
                                          : isAgainstClock ? "TID_UI_MULTIPLY_COINS_DESC"
                                                           : "TID_UI_MULTIPLY_COINS_DESC_3");
    for (int i = 0; i < static_cast<int>(gemText.size()); ++i) {
        const bool isOffered = i < config->M3CoinLevelMultiplyRatioCount;
        // The first button is the free choice, so price i belongs to button i + 1, and btnX needs
        // one entry more than gemText. With a ratio count of 1, button 1 shows with price 0 and
        // button 2 is hidden.
        btnX.at(static_cast<size_t>(i) + 1)->SetActive(isOffered);
        if (isOffered)
            gemText[static_cast<size_t>(i)]->SetText(std::to_string(config->GetM3CoinLevelMultiplyGemByIndex(i)));
    }
}

void NM3GameTargetDisplayDialog::ShowGoals(const NEraseRuntimeData& play) {
    const auto& goals = play.goal.targets();
    for (size_t i = 0; i < targets.size(); ++i) {
        // Slots beyond the goals are hidden and skipped, which keeps the index inside the list:
        // with four slots and two goals, slots 2 and 3 disappear.
        if (i >= goals.size()) {
            targets[i]->Hide();
            continue;
        }
        targets[i]->Show(goals[i].target, play.goal.swapSepcialTarget());
        targets[i]->SetNumber(goals[i].totalNeed);
    }
}

void NM3GameTargetDisplayDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    constexpr float reading = 1.55f;
    // Counted from the end of the appearance: 1.55 seconds at a time scale of 1, 0.775 at 0.5. It
    // goes straight to OnClose, so no factor is sent.
    if (autoContinue) BehaviourExt::Delay(*this, reading * NEraseManager::Instance().timeScale, [this] { OnClose(); });
}

// The choice ---------------------------------------------------------------------------------------------------------

void NM3GameTargetDisplayDialog::OnClickX1() { Choose(1); }

void NM3GameTargetDisplayDialog::Multiply(int offer, const char* slot) {
    // In the editor nothing is paid and the factor is 1.
    if (isEditor) return OnClickX1();
    const auto config = NGameRuntime::GameConfig();
    // The dialog is checked before the payment, so a tap after the choice costs no gems. A refused
    // payment leaves the dialog open.
    if (!NUIManager::Instance()->IsDialogShow(this) ||
        !Wallet::Pay(ItemType::GEM, config->GetM3CoinLevelMultiplyGemByIndex(offer), slot))
        return;
    PlaySound("ui_gem");
    Choose(config->GetM3CoinLevelMultiplyRatioByIndex(offer));
}

void NM3GameTargetDisplayDialog::Choose(int factor) {
    if (!NUIManager::Instance()->IsDialogShow(this)) return;  // the first choice counts
    // Sent before the close, so the factor is out before the callback can run.
    Send(GoldMultiply::Create(factor));
    OnClose();
}

void NM3GameTargetDisplayDialog::OnClose() {
    if (!NUIManager::Instance()->IsDialogShow(this)) return;
    OnCommonCloseAction();
    // The exchange empties the member, so the callback cannot be handed over twice.
    NUIManager::Instance()->PopDialog(this, std::exchange(callback, {}));
    if (!portraitAnimation->Play("close")) LogError("set _portrait failed!");
}

void NM3GameTargetDisplayDialog::OnCommonCloseAction() {
    // Captures nothing and is not tied to a dialog, so the closing one may vanish during the wait.
    RoutineExtensions::DoDelay(
        [] {
            NEventManager::Instance()->Send(
                TurnMusicVolume{.targetVolume = 1, .where = WhereSwitchMusic::game, .time = 1.5f});
        },
        NEraseManager::Instance().timeScale);
}

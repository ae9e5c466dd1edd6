/*
 * Sets up the parts around the board for one play, then hands calls, bus events and play events on
 * to them. Init takes the play from the controller and gives it to Show, which subscribes to its
 * events and prepares each part; UpdateNewLevel repeats only what changes with a page. Losing the
 * top place pauses the controller and may drop the speed to 1, and regaining it resumes and
 * restores the chosen speed unless the game has ended. Without a controller, as in samples,
 * pausing and the settings dialog are skipped.
 */
#include "match3/levels/screen/NEraseGameDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/bakecake/NBakeCakePotUI.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/NM3GameSettingsDialog.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/levels/screen/BattlePassBadge.h"
#include "match3/levels/screen/BoosterBar.h"
#include "match3/levels/screen/ChallengeHeader.h"
#include "match3/levels/screen/EnergyPlane.h"
#include "match3/levels/screen/GoalPanel.h"
#include "match3/levels/screen/LimitLabel.h"
#include "match3/levels/streak/NGameConstantWinBaseDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/tournaments/NEliteTourData.h"

DESCRIBE(NEraseGameDialog) {
    FIELD(content);
    FIELD(_mapArea);
    FIELD(limit);
    FIELD(goals);
    FIELD(plane);
    FIELD(boosters);
    FIELD(battlePassUIRoot);
    FIELD(challenge);
    FIELD(levelTitle);
    FIELD(normalLevelGo);
    FIELD(hardLevelGo);
    FIELD(superHardLevelGo);
    FIELD(masterImage);
    FIELD(goldMul);
    FIELD(festivalNode);
    FIELD(festivalImg);
    FIELD(festivalText);
    FIELD(bakeCakePotRoot);
    FIELD(gameEndCoverBg);
    HANDLER(OnSetting);
}

// There is no board, so it lies above the other dialogs.
static Ref<NEraseGameDialog> OpenSample(const char* name, const LevelPlay& play) {
    auto& user = *NGameRuntime::UserData();
    for (const auto& [booster, count] : {std::pair("in_one_erase", 3), std::pair("in_line_erase", 0)}) {
        Settings::Set("booster" + user.GetUserId() + booster, 1);
        user.m3UserData().UnlockBooster(booster);
        // Adds the difference, so the count ends at exactly the wanted number: a user with 5 gets
        // 3 - 5 = -2 and holds 3.
        user.m3UserData().AddBoosterCount(booster, count - user.m3UserData().GetBoosterCount(booster));
    }
    const auto dialog = NUIManager::Instance()->PushDialog<NEraseGameDialog>(name);
    dialog->GetComponent<Canvas>()->SetOverridesSorting(false);
    dialog->Show(play, false);
    return dialog;
}
SAMPLE(Game_Dialog) { OpenSample(name, SamplePlay(7)); }
SAMPLE(Game_Dialog, unlimited) {
    auto& tools = NGameRuntime::UserData()->m3UserData();
    // Asked first, so that opening the sample again does not pile up more time.
    if (!tools.ifBoosterUnlimted("in_one_erase")) tools.IncreaseBoosterUnlimitedTimeStamp("in_one_erase", 26 * 3600);
    tools.SetCurrentLevelBoosterUnlimited("in_line_erase", true);
    OpenSample(name, SamplePlay(7));
}
SAMPLE(Game_Dialog, pass) {
    const auto dialog = OpenSample(name, SamplePlayWithPass(29));
    BehaviourExt::Delay(*dialog, 0, [] { NEventManager::Instance()->Send(GameLevelPageStarted::Create("29_0")); });
}
SAMPLE(Game_Dialog, challenge) {
    const auto play = SamplePlay(7, NGameMode::CHALLENGE);
    play->extraMapData->isEnergyPlaneSupport = true;
    OpenSample(name, play);
}
SAMPLE(Game_Dialog, cake) {
    constexpr int forks = 5;
    const auto dialog = OpenSample(name, SamplePlayWithCake(forks));
    for (int i = 0; i < forks; ++i) dialog->PlayBakeCakePotCollect();
}

// Set-up ------------------------------------------------------------------------------------------------------------

void NEraseGameDialog::Init(NEraseMapController& controller) {
    _controller = &controller;
    Show(controller.eraseRuntime(), controller.isEditor);
}

void NEraseGameDialog::Show(LevelPlay play, bool isEditor) {
    runtime = std::move(play);
    // Show adds handlers to the play and takes none away, so call it once per play. Further pages
    // go through UpdateNewLevel.
    runtime->MoveChangeEvent.Add(Bind(this, [this] {
        limit->MoveChanged();
        challenge->MoveChanged();
    }));
    runtime->EnergyScoreUpdateEvent.Add(Bind(this, [this] { plane->UpdateEnergy(); }));
    festivalNode->SetActive(runtime->hasFestivalActivity());
    // This check also guards the access to extraMapData below.
    if (runtime->hasFestivalActivity()) {
        festivalImg->SetOverrideSprite(runtime->extraMapData->currencyIcon);
        festivalText->SetText(std::to_string(runtime->festivalCurrencyCount));
    }
    goldMul->sceneObject().SetActive(false);
    gameEndCoverBg->sceneObject().SetActive(false);
    InitLevelDifficulty(isEditor);
    InitTitle();
    InitBakeCakePot();
    challenge->Init(*runtime);
    // Must run before UpdateNewLevel: UpdateEnergy does nothing until the plane has its play. Init
    // also empties the bar, so it then fills up from zero to the current score.
    plane->Init(*runtime, isEditor);
    boosters->InitBooster(isEditor);
    battlePassUIRoot->Init(*runtime, isEditor);
    UpdateNewLevel();
    _cacheLabelMovePostion = limit->NumberPosition();
}

// The label and the goals start afresh, while the energy bar only moves on to the present score,
// so a new page does not empty it.
void NEraseGameDialog::UpdateNewLevel() {
    limit->Init(*runtime);
    goals->InitTarget(*runtime);
    plane->UpdateEnergy();
}

void NEraseGameDialog::InitLevelDifficulty(bool isEditor) {
    const int difficulty = isEditor ? 0 : LevelTitle::HardnessOf(*runtime);
    // The three tests exclude each other, so one background shows for any number: 0 the normal
    // one, 1 the hard one, 2 and above the super hard one.
    normalLevelGo->SetActive(difficulty < 1);
    hardLevelGo->SetActive(difficulty == 1);
    superHardLevelGo->SetActive(difficulty > 1);
}

void NEraseGameDialog::InitTitle() {
    masterImage->SetActive(runtime->gameMode == NGameMode::MASTER);
    // In MASTER mode the image replaces the title. The switch below still writes the level number
    // through its default case, but into a hidden label.
    levelTitle->sceneObject().SetActive(runtime->gameMode != NGameMode::MASTER);
    switch (runtime->gameMode) {
        case NGameMode::CHALLENGE:
            NLocalizeLabel::SetText(levelTitle, "TID_CODE_STAGE_NUM", runtime->stageId);
            break;
        case NGameMode::EXTRALEVEL:
            NLocalizeLabel::SetText(levelTitle, "TID_CODE_EXTRA_LEVEL_TITLE",
                                    NExtraLevelHelper::GetIndexByLevelId(runtime->levelId));
            break;
        default:
            NLocalizeLabel::SetText(levelTitle, "TID_CODE_LEVEL", runtime->levelId);
    }
}

void NEraseGameDialog::InitBakeCakePot() {
    const bool hasCake = runtime->extraMapData && runtime->extraMapData->HasBakeCake();
    bakeCakePotRoot->SetActive(hasCake);
    if (!hasCake) return;
    const auto pot = Template::Instantiate(NBakeCakeHelper::GetResPath("Templates/bake_cake"), bakeCakePotRoot.Get());
    // The template may yield nothing. bakeCakePot is then null, which PlayBakeCakePotCollect
    // checks before it adds a fork.
    bakeCakePot = pot ? pot->GetComponent<NBakeCakePotUI>() : nullptr;
    if (bakeCakePot) bakeCakePot->Init(runtime->extraMapData->BakeCakeId);
}

void NEraseGameDialog::OnStart() {
    Listen(&NEraseGameDialog::OnGoldMultiply);
    Listen(&NEraseGameDialog::OnFestivalCurrency);
    Listen(&NEraseGameDialog::OnGameEndCover);
    Listen<EraseIncreaseTargetDisplay>([this](const auto& event) { goals->IncreaseTargetDisplay(event.target); });
    Listen<EraseSyncTargetNeedDisplay>([this](const auto& event) { goals->SyncTargetDisplay(event.target); });
    Listen<EraseHideFestivalCurrency>([this](const auto&) {
        // Set for good: later currency is still counted in OnFestivalCurrency, but no longer
        // replaces the "0" written here.
        festivalFlyCompleted = true;
        festivalText->SetText("0");
    });
    // From now on OnBecomeTop leaves the time scale alone, so closing a dialog after the end does
    // not bring back the player's speed.
    Listen<EraseGameFinish>([this](const auto&) { isGameEnded = true; });
    Listen<EraseChallengeFinish>([this](const auto&) { isGameEnded = true; });
    Listen<BreakSetEraseTimeScale>([this](const auto&) { breakSetEraseTimeScale = true; });
    // SetTimeScale sends this same event, so changes made by this dialog reach the label by this
    // way too.
    Listen<SetEraseTimeScale>([this](const auto& event) { limit->SetTimeScale(event.timeScale); });
    gameEndCoverBg->SetSprite(NEraseManager::Instance().CurrentMatchBackground);
}

// Covered by other dialogs ------------------------------------------------------------------------------------------

void NEraseGameDialog::OnLoseTop() {
    NGameDialogBase::OnLoseTop();
    if (!_controller) return;
    _controller->Pause(true);
    // The covering dialog gets normal speed, except when the goals are done or
    // BreakSetEraseTimeScale came beforehand. The flag is cleared right after, so one such event
    // spares one cover only.
    if (!runtime->goal.IsTargetFinished() && !breakSetEraseTimeScale) SetTimeScale(1);
    breakSetEraseTimeScale = false;
}

void NEraseGameDialog::OnBecomeTop(bool fromPush) {
    NGameDialogBase::OnBecomeTop(fromPush);
    if (!_controller) return;  // the push itself
    _controller->Resume();
    // Read anew from the settings, so a speed changed in the covering dialog takes effect on
    // return.
    if (!isGameEnded) SetTimeScale(NGameSettings::Instance()->eraseTimeScale());
}

void NEraseGameDialog::SetTimeScale(float scale) { Send(SetEraseTimeScale::Create(scale)); }

void NEraseGameDialog::HideAnimation(std::function<void()> callback) {
    PlayAnimation("UI_game_disappear", std::move(callback));
}

void NEraseGameDialog::ShowAnimation(std::function<void()> callback) {
    PlayAnimation("UI_game_appear", std::move(callback));
}

void NEraseGameDialog::OnGameEndCover(const SetGameEndCoverBg& event) {
    gameEndCoverBg->sceneObject().SetActive(event.openOrClose);
    // Closing ends here, as the clip belongs to the appearance alone.
    if (!event.openOrClose) return;
    if (const auto clips = gameEndCoverBg->GetComponent<ClipPlayer>()) clips->Play("Bg_appear");
}

// The player wants a break ------------------------------------------------------------------------------------------

void NEraseGameDialog::OnSetting() {
    const auto& lessons = *NIntroManager::Instance();
    // A running lesson blocks the button, with the one exception of Intro_M3_Speed.
    const bool isInLesson = lessons.CurrentRunningGroupValue != IntroGroup::None &&
                            lessons.CurrentRunningGroupValue != IntroGroup::Intro_M3_Speed;  // which is about it
    // The test for a controller stands first because later ones dereference it. The rest ignore
    // the press while the level is decided or loading away, no move is left, an animation or the
    // board is in motion, or a booster button is held.
    if (!_controller || isInLesson || lessons.IsLoadingToMainDialog || runtime->goal.IsTargetFinished() ||
        runtime->IsLevelEnded() || !_controller->HasMoveLeft() || _controller->animPlaying() ||
        _controller->eraseMapBoard().isMoving() || _controller->boosterButtonPressed())
        return;
    const bool isChallenge = runtime->gameMode == NGameMode::CHALLENGE;
    const auto settings = NUIManager::Instance()->PushDialog<NM3GameSettingsDialog>(
        isChallenge ? "Game_Weekly_Settings_Dialog" : "Game_Settings_Dialog");
    settings->Init(runtime, openSettingTimes);
    // Raised after Init, so the settings dialog receives the number of earlier openings: the first
    // one after a move gets 0, the second gets 1. Openings before the first move do not count.
    if (isChallenge && runtime->moveUsed() > 0) ++openSettingTimes;
}

// An armed tool is put back first.
void NEraseGameDialog::OnBackKey() { boosters->boosterId.empty() ? NGameDialogBase::OnBackKey() : boosters->OnMask(); }

void NEraseGameDialog::FinishBooster(const std::string& boosterId, bool success) {
    boosters->FinishBooster(boosterId, success);
}

// What the board sends here -----------------------------------------------------------------------------------------

void NEraseGameDialog::HideGoals() {
    // The label ends a warning by itself only when its number is next set, so a blinking one would
    // otherwise go on through the tweens below.
    limit->EndWarning();
    // It beckons: what is left flies off from there next.
    Tween(limit->transform()).Wait(0.8f).ScaleTo(1.2f, 0.15f).ScaleTo(1, 0.35f).Ease(Easing::OutBack);
    // The panel shrinks first and is then switched off. Neither UpdateNewLevel nor InitTarget
    // restores its scale or turns it on, so call this only when no further page follows.
    Tween(goals->transform()).ScaleTo(0, 0.2f).Ease(Easing::InQuad).Then(Bind(this, [this] {
        goals->sceneObject().SetActive(false);
    }));
}
// Stays true as long as PrepareTargetCollect has been called more often than PlayTargetCollect.
// Each flight therefore needs both calls, or whoever waits for the pieces would never see the last
// one land.
bool NEraseGameDialog::HaveFlyTarget() const { return goals->HaveFlyTarget(); }
Vector3 NEraseGameDialog::GetTargetPosition(NLvTarget target) { return goals->GetTargetPosition(target); }
bool NEraseGameDialog::IsTargetDisplayFinished(NLvTarget target) { return goals->IsTargetDisplayFinished(target); }
void NEraseGameDialog::PrepareTargetCollect(NLvTarget target) { goals->PrepareTargetCollect(target); }
void NEraseGameDialog::PlayTargetCollect(NLvTarget target) { goals->PlayTargetCollect(target); }

void NEraseGameDialog::CheckUnlockEnergy(bool init) { plane->CheckUnlockEnergy(init); }
Vector3 NEraseGameDialog::energyRoot() { return plane->transform().Position(); }
void NEraseGameDialog::EnergyPrepare() { plane->EnergyPrepare(); }
void NEraseGameDialog::EnergyEnd() { plane->EnergyEnd(); }
// Takes the same path as the play's own move event. If that has already started the count, this
// call finds the same target and lets it run on.
void NEraseGameDialog::PlayAddMoveOrTime() { limit->MoveChanged(); }

void NEraseGameDialog::OnGoldMultiply(const GoldMultiply& event) {
    // The factor goes into the play as well as onto the screen, so code that reads the play finds
    // it there.
    runtime->glodMultiply = event.multiply;
    goldMul->sceneObject().SetActive(true);
    goldMul->SetText("x" + std::to_string(event.multiply));
}

void NEraseGameDialog::OnFestivalCurrency(const EraseFestivalCurrency&) {
    ++festivalCurrencyCount;
    // The count rises even when the text is frozen. Before that, each event shows one more than
    // the last.
    if (!festivalFlyCompleted) festivalText->SetText(std::to_string(festivalCurrencyCount));
}

Vector3 NEraseGameDialog::GetFestivalCurrencyPosition() { return festivalImg->transform().Position(); }
void NEraseGameDialog::PlayCurrencyCollect() {
    // Pieces may land faster than the 0.2 seconds of one pulse. Ending the old tween first keeps
    // them from scaling the icon against each other.
    Tweens::Kill(festivalImg->transform());
    Tween(festivalImg->transform()).ScaleTo(1.3f, 0.1f).ScaleTo(1, 0.1f);
}
Vector3 NEraseGameDialog::GetBakeCakePotFlyPosition() { return bakeCakePotRoot->transform().Position(); }
void NEraseGameDialog::PlayBakeCakePotCollect() {
    if (bakeCakePot) bakeCakePot->AddFork();
}
Ref<SceneObject> NEraseGameDialog::GetBoosterTransform(NCoordinate cell) {
    const auto streak = NGameConstantWinBaseDialog::Instance;
    // Without an open streak dialog the result is an empty Ref, so callers have to test it before
    // use.
    return streak ? streak->GetBoosterTransform(cell) : Ref<SceneObject>();
}
void NEraseGameDialog::CloseConstantWinDialog() {
    // Does nothing when no such dialog is open, so the board may call it at any time.
    if (const auto streak = NGameConstantWinBaseDialog::Instance) streak->CloseConstantWinDialog();
}

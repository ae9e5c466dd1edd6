/*
 * Offers a way to go on when moves or time run out, and otherwise leads the player out of the
 * level. Init fills the texts, chooses between the booster button and the common buttons, and
 * outside the weekly challenge adds a shop pack and a reprompt. Going on runs through Pay or
 * through a rewarded video, while giving up runs through OnClose, which the reprompt can hold
 * back. onExit doubles as a lock: while it is empty, neither the video button nor OnClose does
 * anything. A purchase from the pack runs InitContinueButton again, so the offer can change while
 * the dialog is open.
 */
#include "match3/levels/dialogs/NM3GameContinueDialog.h"

#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "analytics/EconomyRecords.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/inlevel/IapExNormal.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/levels/dialogs/M3Target.h"
#include "match3/levels/dialogs/NM3ContinueShowPackageRegion.h"
#include "match3/levels/dialogs/Reprompt.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "tables/ShopTables.h"
#include "ui/counters/FlyTargets.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(NM3GameContinueDialog) {
    FIELD(title);
    FIELD(targetUncollectedDesc);
    OPTIONAL_FIELD(desc);
    OPTIONAL_FIELD(power);
    FIELD(move);
    FIELD(time);
    FIELD(amount);
    FIELD(commonButtonRoot);
    FIELD(boosterButtonRoot);
    FIELD(moreStepFlySrc);
    FIELD(videoGo);
    FIELD(giveUp);
    FIELD(videoRemain);
    FIELD(packageRegionParentTrans);
    FIELD(biscuit);
    HANDLER(OnContinueWithVideo);
}

static NM3UserData& Match3() { return NGameRuntime::UserData()->m3UserData(); }

// In a play, by the newer rules.
static bool OffersOneVideo() { return NGameRuntime::GameConfig()->AddsteprvNewRules == 1; }

static void OpenSample(const char* name, int level, int continues, int boosters) {
    NGameRuntime::UserData()->SetLevel(level);
    // AddBoosterCount takes a difference, so the stock ends at the wanted number: with 5 owned and
    // 2 wanted, -3 is added.
    Match3().AddBoosterCount(NEraseDefine::BOOSTER_MORE_STEP,
                             boosters - Match3().GetBoosterCount(NEraseDefine::BOOSTER_MORE_STEP));
    const auto play = SamplePlay(level);
    play->ContinueTimes = continues;
    const auto& goal = play->goal.targets().front();
    // Fills the first goal completely, so that the sample shows a level which is partly won.
    play->goal.IncreaseTarget(goal.target, goal.totalNeed);
    NUIManager::Instance()->PushDialog<NM3GameContinueDialog>(name)->Init(play, [] {});
}
SAMPLE(Game_Continue_Dialog) { OpenSample(name, 24, 0, 0); }
SAMPLE(Game_Continue_Dialog, again) { OpenSample(name, 60, 3, 0); }
SAMPLE(Game_Continue_Dialog, offer) {  // the gems don't suffice
    NGameRuntime::UserData()->ModifyGems(-NGameRuntime::UserData()->GetGems(), true);
    OpenSample(name, 29, 0, 0);
}
SAMPLE(Game_Continue_Dialog, streak) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameContinueDialog>(name);
    dialog->Init(SamplePlayOnStreak(WinType::COMMON), [] {});
    dialog->OnClose();
}
SAMPLE(Game_Continue_Dialog, pass) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameContinueDialog>(name);
    dialog->Init(SamplePlayWithPass(29), [] {});
    dialog->OnClose();
}
SAMPLE(Game_Weekly_Continue_Dialog) {
    NUIManager::Instance()->PushDialog<NM3GameContinueDialog>(name)->Init(SampleStage(7), [] {});
}
SAMPLE(Game_Continue_Dialog, booster) { OpenSample(name, 15, 0, 2); }

void NM3GameContinueDialog::OnWake() { PlaySound("m_fail"); }

void NM3GameContinueDialog::Init(LevelPlay runtime, std::function<void()> exit) {
    // Must come first: both arguments are moved away here, and everything below reads runtimeData
    // instead.
    NM3ContinueBaseDialog::Init(std::move(runtime), std::move(exit));
    const auto& play = *runtimeData;
    const int hardness = LevelTitle::HardnessOf(play);
    title->Show(hardness, play.mode() == NMapMode::TIME ? "TID_CODE_NO_MORE_TIME" : "TID_CODE_NO_MORE_STEP");
    InitDescription(hardness);
    InitContinueButton();
    // With this return reprompt stays empty, so in a challenge the first OnClose already leaves.
    if (play.gameMode == NGameMode::CHALLENGE) return;  // it loses nothing but its moves, and sells only those
    InitShowPackageRegion();
    reprompt = Reprompt::Factory(play, desc->sceneObject());
    Reprompt::SendPlayPopBi(play, reprompt, "first_pop");
}

Ref<Reprompt> NM3GameContinueDialog::ChangeReprompt(int confirmId) {
    if (reprompt) reprompt->sceneObject().DestroyNow();
    desc->sceneObject().SetActive(true);
    return reprompt = Reprompt::Factory(*runtimeData, desc->sceneObject(), confirmId);
}

void NM3GameContinueDialog::InitDescription(int hardness) {
    for (const auto& words : {desc, targetUncollectedDesc}) words->color = LevelTitle::WordColor(hardness);
    if (runtimeData->gameMode == NGameMode::CHALLENGE) {
        const bool isFar = NChallengeHelper::IsPassedStage(10);
        NLocalizeLabel::SetText(desc, isFar ? "TID_CODE_WEEKLY_BUY_STEP_DESC" : "TID_CODE_WEEKLY_WAIT_CD_DESC");
        // Shown as a loss: 25 used moves become -25.
        return power->SetText(std::to_string(-runtimeData->moveUsed()));
    }
    const bool hasStreak = Match3().GetWinCount() > 0;
    NLocalizeLabel::SetText(desc, hasStreak ? "TID_CODE_STREAK" : "TID_CODE_NO_STREAK");
    // The streak is read once, when the dialog opens. With unlimited energy a streak is all that
    // can be lost, so without one the whole line disappears.
    Listen<EraseGameEnergyStatus>([this, hasStreak](const auto& event) {
        if (!event.isUnlimited) return;  // else no heart is at stake
        hasStreak ? void(NLocalizeLabel::SetText(desc, "TID_CODE_ONLY_STREAK")) : desc->sceneObject().SetActive(false);
    });
}

// The offer ----------------------------------------------------------------------------------------------------------

bool NM3GameContinueDialog::OnlyDisplayBoosterMoreStep(const NEraseRuntimeData& play) {
    // Looks only at the play and the stock and needs no dialog. With ContinueTimes at 1 the common
    // buttons return, however many boosters are left.
    return IsMainLevel(play.gameMode) && play.ContinueTimes == 0 &&
           Match3().GetBoosterCount(NEraseDefine::BOOSTER_MORE_STEP) > 0;
}

// Runs on opening and again after a pack is bought, so each part is set to shown or hidden
// explicitly rather than relying on its earlier state.
void NM3GameContinueDialog::InitContinueButton() {
    const auto config = NGameRuntime::GameConfig();
    const bool isTimed = runtimeData->mode() == NMapMode::TIME;
    move->sceneObject().SetActive(!isTimed);
    time->SetActive(isTimed);
    NBoosterTargetMoreStep::SetMoreSprite(-1, *move);
    NLocalizeLabel::SetText(amount, isTimed ? "TID_CODE_MORE_SECONDS" : "TID_CODE_MORE_MOVES",
                            isTimed ? config->M3BuyTimeNum : config->M3BuyStepNum);

    // Kept in a member because Pay decides by it later, so the payment matches the button that is
    // on screen. If a pack raises the stock from 0 to 1 before the first continue, the second run
    // switches to the booster.
    useBoosterMoreStep = OnlyDisplayBoosterMoreStep(*runtimeData);
    boosterButtonRoot->SetActive(useBoosterMoreStep);
    commonButtonRoot->SetActive(!useBoosterMoreStep);
    moreStepFlySrc->sceneObject().SetActive(useBoosterMoreStep);
    moreStepFlySrc->Sync();
    if (useBoosterMoreStep) FlyMoreStep();

    // The booster offer suppresses videos. The video button and the give-up button exclude each
    // other: one video or more shows the first, none shows the second.
    const int videos = useBoosterMoreStep ? 0 : WatchVideoRemain();
    videoGo->SetActive(videos > 0);
    giveUp->SetActive(videos < 1);
    videoRemain->sceneObject().SetActive(!OffersOneVideo());
    NLocalizeLabel::SetText(videoRemain, "TID_CODE_REMAINING_VIDEO_TIME", videos);
}

// One of the boosters comes out of the stock and takes its place in the offer.
void NM3GameContinueDialog::FlyMoreStep() {
    auto& moves = move->transform();
    // Has to be read before lieOnStock moves the image, or the flight would end where it starts.
    const Vector3 home = moves.LocalPosition();
    const auto lieOnStock = [this](float) { move->transform().SetPosition(moreStepFlySrc->transform().Position()); };
    lieOnStock(0);  // which comes in with the window
    // For the first 0.95 seconds the image is held on the stock, which is still moving, and then
    // it takes 0.7 seconds to reach its own place.
    Tween(moves).Run(0.95f, Bind(this, lieOnStock)).MoveTo(home, 0.7f).Ease(Easing::InOutQuad).Then(Bind(this, [this] {
        // Changes only what is displayed: a stock of 3 reads 2, while the user data still holds 3
        // at this point. That is why the next line compares with 1: a single booster has moved
        // into the offer and leaves no stock to show.
        moreStepFlySrc->Sync(-1, [](int owned) { return owned - 1; });
        moreStepFlySrc->sceneObject().SetActive(Match3().GetBoosterCount(NEraseDefine::BOOSTER_MORE_STEP) > 1);
    }));
}

bool NM3GameContinueDialog::Pay() {
    // Gems and whatever else the base class does to pay are bypassed in booster mode. The use is
    // reported by an event, and true is returned without waiting for an answer.
    if (!useBoosterMoreStep) return NM3ContinueBaseDialog::Pay();
    Send(UseBoosterItemDone{
        .success = true, .boosterId = std::string(NEraseDefine::BOOSTER_MORE_STEP), .boosterNum = 1});
    return true;
}

// A pack beside it ---------------------------------------------------------------------------------------------------

void NM3GameContinueDialog::InitShowPackageRegion() {
    std::shared_ptr<IapExNormal> offer;
    // The callback writes to a local variable by reference, so it has to be called before Send
    // returns. If nobody answers, offer stays null and no pack is shown.
    Send(CheckShowPackageRegion::Create(runtimeData, [&](const auto& chosen) { offer = chosen; }));
    const auto view = offer ? Template::Instantiate(offer->TemplateLoadPath(), &*packageRegionParentTrans) : nullptr;
    // Also reached when the template can't be instantiated. The biscuit keeps its place then, and
    // no purchase listener is installed.
    if (!view) return;
    showPackageRegion = view->GetComponent<IContinuePackage>();
    showPackageRegion->Init(offer, dialogName(), runtimeData->ContinueTimes == 0);
    biscuit->SetActive(false);
    // Both listeners hold their own share of the offer, so its product ids can still be checked
    // after the pack's view is gone.
    Listen<IAP_BuyProduct>([this, offer](const auto& event) {
        if (offer->IsExist(event.id))
            Send(NGB_LostPop{.reason = dialogName(), .step = "iap", .productId = std::to_string(event.id)});
    });
    Listen<IAP_PurchaseSuccessFinal>([this, offer](const auto& event) {
        if (!offer->IsExist(event.id)) return;
        if (showPackageRegion) showPackageRegion->sceneObject().DestroyNow();  // it may have ended while he paid
        biscuit->SetActive(true);
        InitContinueButton();  // the booster for more moves may have been in it
    });
}

// Videos -------------------------------------------------------------------------------------------------------------

// How many are left today; 0 when none is offered now. One helps a player who is close to winning and has not gone on
// yet. Whom the level is eased for may always watch.
int NM3GameContinueDialog::WatchVideoRemain() const {
    const auto& play = *runtimeData;
    const auto& extra = *play.extraMapData;
    // Coin and gem goals, challenges and extra levels never get a video, whatever the counters
    // below say.
    if (play.goal.IsCoinGoal() || play.goal.IsGemGoal() || play.gameMode == NGameMode::CHALLENGE ||
        play.gameMode == NGameMode::EXTRALEVEL)
        return 0;
    const RvTypeBase& videos = NAdLogic::GetRvType(RvType::addSteps);
    const int remaining = videos.GetRemainingCount(), wait = videos.GetCdCountDown();
    const int need = play.goal.GetTotalTargetNeedNum(), left = play.goal.GetTotalTargetRemainCount();
    LogInfo("video for more moves: {0} left, {1} s to wait, bought {2}, watched {3}, goals {4}/{5}", remaining, wait,
            play.ContinueTimes, extra.WatchRvAddStepCount, left, need);
    // The older rules ask only that the play has not been continued yet. The newer ones add the
    // tests below, unless IsOpenProtect holds, which skips them all.
    if (!OffersOneVideo()) {
        if (play.ContinueTimes > 0) return 0;
    } else if (!extra.IsOpenProtect()) {
        // Bought and watched continues count together, so either kind uses up the one chance. A
        // running cooldown also rules the video out.
        if (play.ContinueTimes + extra.WatchRvAddStepCount > 0 || wait > 0) return 0;
        const bool usedBoosters = extra.IsUseInventoryPreBooster() || extra.IsUseInventoryInBooster();
        // The third is rounded up: for a need of 10 the limit is 4, so at most 3 may be left; for
        // 30 it is 10, so at most 9. A win count of 5 or more also rules the video out. Having
        // used a booster from the inventory lifts both conditions.
        if (!usedBoosters && (Match3().GetWinCount() > 4 || left >= (need + 2) / 3)) return 0;
    }
    // The count alone is not enough: with videos left for the day but none available now, the
    // result is still 0.
    return GameUtils::CheckRvAvailable(RvType::addSteps) ? remaining : 0;
}

void NM3GameContinueDialog::OnContinueWithVideo() {
    if (!onExit) return;
    // Emptying onExit blocks a second video request and OnClose until the answer arrives. The
    // callback keeps a copy to put back.
    const auto exit = std::exchange(onExit, {});  // no button does anything meanwhile
    Send(EraseContinueWithVideo::Create(runtimeData, Bind(this, [this, exit](bool isRewarded) {
                                            // Restored before the reward is looked at, so that
                                            // after an unrewarded video the player can still
                                            // choose another way or leave.
                                            onExit = exit;
                                            if (!isRewarded) return;
                                            PurchaseCallback();
                                            GoOn({});
                                        })));
}

void NM3GameContinueDialog::PurchaseCallback() { Reprompt::SendPlayPopBi(*runtimeData, reprompt, "add_step"); }

// The first time he hears what that costs him.
void NM3GameContinueDialog::OnClose() {
    // An empty onExit means that a video is pending. A reprompt that is still new swallows the
    // press, so that a quick second tap can't skip it.
    if (!onExit || (reprompt && reprompt->IsNew())) return;
    // Called once and remembered, since the answer decides both which step is reported and whether
    // the dialog stays. Without a reprompt the first press is reported as over and closes.
    const bool isTold = reprompt && reprompt->DoReprompt();
    Reprompt::SendPlayPopBi(*runtimeData, reprompt, isTold ? "second_pop" : "over");
    if (isTold) return;
    if (runtimeData->gameMode == NGameMode::NORMAL) Send(TurnMusicVolume::Create(0.2f, WhereSwitchMusic::game, 0));
    Send(SetGameEndCoverBg::Create(true));
    NM3ContinueBaseDialog::OnClose();
}

/*
 * Leads a level with hearts from the energy check through the start and the board to the rewards
 * or the second try, and then home or to the map. Several modes share it, each handling just the
 * events of its own mode. A win is first noted in the user data, then granted in full, and only
 * then shown, so closing the game in between costs the player nothing: what was noted is paid when
 * he next enters home. Changes of scene happen under a covered screen, with one callback for the
 * hidden part and another for when the screen is clear again.
 */
#include "match3/levels/NBaseEraseLevelLogic.h"

#include <algorithm>

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/shop/piggybank/NPiggyBankHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/story/IntroEvents.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/LevelMode.h"
#include "match3/levels/LevelRewards.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayReports.h"
#include "match3/levels/dialogs/NM3GameLevelCompleteDialog.h"
#include "match3/levels/dialogs/NM3SavingPot.h"
#include "match3/levels/dialogs/NM3StartBaseDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/Switches.h"
#include "userdata/shop/NPiggyBankData.h"

DESCRIBE(NBaseEraseLevelLogic) {}

template <class T>
static void Tell(const T& event) {
    NEventManager::Instance()->Send(event);
}

// Returns the work and doesn't do it, because the board may only go once the screen is covered.
static std::function<void()> EndPlay(NEraseEndReason reason) {
    return [reason] {
        Tell(EraseEndGame::Create(reason));
        Tell(PauseMusic::Create(false, WhereSwitchMusic::game));
    };
}

// levelId is read only for m3_pass, so failed levels can pass -1.
void NBaseEraseLevelLogic::PopUp(PopCondition condition, int levelId) {
    Tell(PopDialogEvents::PopCondition::Create(condition));
    if (condition == PopCondition::m3_pass) Tell(PassedOneMainLevel::Create(levelId));
}

void NBaseEraseLevelLogic::GoBackToHome(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    GoBackToHome(EndPlay(reason), [popCondition, levelId] { PopUp(popCondition, levelId); });
}

void NBaseEraseLevelLogic::GoBackToMap(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    const bool isWon = popCondition == PopCondition::m3_pass;
    GoBackToMap(isWon ? EMapExploreContext::GameSucceed : EMapExploreContext::GameFailed, EndPlay(reason),
                [popCondition, levelId] { PopUp(popCondition, levelId); });
}

void NBaseEraseLevelLogic::GoBackToMap(EMapExploreContext context, std::function<void()> onCovered,
                                       std::function<void()> onClosed) {
    // onCovered is copied and not moved, since the way home below needs it if nobody opens the
    // map.
    const auto openMap = [onCovered](const Uncover& goOn) {
        if (onCovered) Guarded("the end of a level", onCovered);
        goOn();
    };
    // If no one answers the request for the map, the same two callbacks go to the way home, so the
    // board is ended in either case.
    if (!Ask(EnterMap{.Reason = context, .ShowFade = true, .FadeInFinishAction = openMap, .CloseAction = onClosed}))
        GoBackToHome(onCovered, onClosed);
}

void NBaseEraseLevelLogic::GoBackToHome(std::function<void()> onCovered, std::function<void()> onShown) {
    CoverScreen(
        [onCovered = std::move(onCovered)](const Uncover& uncover) {
            // The old board is ended before home is told to appear, and the screen is uncovered
            // last, so the player sees neither step.
            if (onCovered) Guarded("the end of a level", onCovered);
            Tell(GameToHome());
            uncover();
        },
        onShown);
}

// onCovered must be set and must call the Uncover that it gets, at once or later. Otherwise the
// screen stays covered and onShown doesn't run.
void NBaseEraseLevelLogic::CoverScreen(const std::function<void(Uncover)>& onCovered,
                                       const std::function<void()>& onShown) {
    if (Ask(ScreenFade{
            .fadeType = NGameTableTools::GetScreenFadeType(), .onFadeInFinish = onCovered, .onFadeOutFinish = onShown}))
        return;
    // Nobody fades the screen, so the work is done openly and its Uncover leads straight to
    // onShown, which may be empty.
    onCovered([onShown] {
        if (onShown) onShown();
    });
}

// Without pages nothing happens at all, and start is not called. The last page must exist, as its
// pieces are loaded ahead.
void NBaseEraseLevelLogic::OpenPlay(NGameMode mode, const LevelPages& pages, bool endLastGame,
                                    std::function<void()> start) {
    if (pages.empty()) return;
    const auto& rules = LevelMode::Of(mode);
    // Asks whether the mode has a value, not whether it is true. Normal levels hold false and
    // still send the event, while challenge and master levels hold none and send nothing.
    if (rules.newLessons) Tell(ResetLevelFte::Create(*rules.newLessons));
    CoverScreen([pages, endLastGame, start = std::move(start), ending = rules.replaced](const Uncover& uncover) {
        // The old board has to go before the new one is prepared. An extra level that is replaced
        // counts as failed, the others as cancelled.
        if (endLastGame) Tell(EraseEndGame::Create(ending));
        // start waits for the pieces, and the screen for start, so the board isn't seen half
        // built.
        NEraseElementPool::Instance()->Preload(*pages.back(), [start, uncover] {
            Guarded("the start of a level", start);
            uncover();
        });
    });
}

// With hearts -------------------------------------------------------------------------------------------------------

bool NBaseEraseLevelLogic::isUnlimitEnergy = false;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NM3UserData& Match3() { return User().m3UserData(); }

void NBaseEraseLevelLogic::registerEvents() {
    Listen(&NBaseEraseLevelLogic::OnPlayLevel);
    Listen(&NBaseEraseLevelLogic::OnGameFinish);
    Listen(&NBaseEraseLevelLogic::OnLevelEnd);
    // Entering home is the moment to pay a win that was noted but not granted before the game
    // closed.
    Listen<CurrentlyEnterHome>([this](const auto&) { PayLeftLevel(); });
}

// Runs play at once or hands it to the energy dialog, which may call it much later or not at all.
// Nothing is taken here: PlayGame checks again and takes the energy.
void NBaseEraseLevelLogic::AskForEnergy(std::function<void()> play) {
    const auto& energy = User().energyData();
    if (energy.hasUnlimitedEnergy() || energy.curValue() >= NGameRuntime::GameConfig()->EnterLife)
        play();
    else
        Tell(ShowEnergyDialog::Create(std::move(play)));
}

void NBaseEraseLevelLogic::OpenStartDialog(int levelId) {
    AskForEnergy([mode = GameMode(), levelId] {
        if (NUIManager::Instance()->FindDialogByName("Game_Start_Dialog")) return;  // hearts came in two ways at once
        NUIManager::Instance()->PushDialog<NM3StartBaseDialog>("Game_Start_Dialog")->Init(mode, levelId, 0);
    });
}

// It opens ----------------------------------------------------------------------------------------------------------

void NBaseEraseLevelLogic::OnPlayLevel(const ErasePlayLevel& event) {
    if (event.gameMode != GameMode()) return;
    // The event is copied into the callback, because the fade and the loading may outlast the
    // send.
    OpenPlay(GameMode(), event.eraseMapDatas, event.endLastGame, Bind(this, [this, level = event] {
                 if (!PlayGame(level.levelId, level.usedItems, level.eraseMapDatas, level.isUnLimitEnergy))
                     Send(GameToHome());  // the energy is gone, and so are the dialogs that have led here
             }));
}

static bool IsFurnitureToBuy() {
    bool isPaid = false;
    // The answer must come before the send returns. If nobody answers, isPaid stays false and
    // there counts as being furniture left to buy.
    Tell(CheckCoinEnoughUnlockAllMainFur::Create([&](bool isEnough, long long) { isPaid = isEnough; }));
    return !isPaid;
}

// Used for a real start and for PayLeftLevel, so a win paid late gets its events and prizes from
// what runs at that time.
std::shared_ptr<NEraseMapExtraData> NBaseEraseLevelLogic::MakeExtraData(int levelId, const LevelPages& pages) const {
    const auto& page = *pages.back();
    const auto extra = std::make_shared<NEraseMapExtraData>(pages.back());
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*extra);
    CollectForEvents(page, *extra);
    ChooseForKitchens(GameMode(), levelId, page, *extra);
    // Master levels never count as replaced, even if a replacement is noted in the user data.
    extra->isReplaceLevel = GameMode() != NGameMode::MASTER && !Match3().replaceLevel().empty();
    extra->isM3FinishedWhenEnter = GameMode() == NGameMode::MASTER || NEraseManager::Instance().IsM3Finished();
    extra->IsMasterAddCoin = IsFurnitureToBuy();
    return extra;
}

// Returns false before anything has changed if the energy is short, so the caller can simply go
// home. After that check the order matters: the costs and the attempt are recorded before the
// board opens.
bool NBaseEraseLevelLogic::PlayGame(int levelId, const std::vector<ReplaceBooster>& usedItems,
                                    const LevelPages& eraseMapDatas, bool isUnLimitEnergy) {
    const auto config = NGameRuntime::GameConfig();
    auto& energy = User().energyData();
    // The energy was checked before the start dialog and may have been spent or changed since.
    if (!isUnLimitEnergy && energy.curValue() < config->EnterLife) return false;
    _origin.SaveLastScene();
    // Kept in a static, as the end of the level needs it: GameSuccess must not give back energy
    // that was never taken.
    isUnlimitEnergy = isUnLimitEnergy;
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::ChallengeNLevels, 1));
    Match3().StartLevel(levelId);
    // The first level is free in the test of the new introduction. GameSuccess has the same
    // condition, and the two must stay alike.
    if (!isUnlimitEnergy && !(levelId == 1 && NUserData::IsNewFTEProcedureTest())) {
        // Taken for the time being; OnGameFinish clears this state once the play is over.
        energy.TempDecreaseEnergy(config->EnterM3Energy);
        Send(NGB_SendCostItemBi::Create(NGameTableTools::GetItemIdOfType(ItemType::ENERGY), config->EnterM3Energy,
                                        "play_level"));
    }

    const auto extra = MakeExtraData(levelId, eraseMapDatas);
    // Comes after the shared choices, so a mode can still change them before the board reads them.
    FillExtraData(levelId, *eraseMapDatas.back(), *extra);
    Match3().IncreaseLevelFail(levelId);  // every attempt counts as lost until it is won
    // Read after this attempt has been added. GameSuccess takes 1 off the same count to get the
    // lost ones: a count of 1 shows 0 lost.
    extra->SetPlayCount(Match3().GetPlayCount(levelId));

    const auto& streak = User().constantWinData();
    // The play keeps the id of the streak, by which ContinueStreak later knows whether the same
    // run is still on. The board must stand when this returns, as the code below asks for it.
    Send(EraseStartGame{.levelId = levelId,
                        .mapDatas = eraseMapDatas,
                        .extraData = extra,
                        .usedItems = usedItems,
                        .constantWinId = streak.id(),
                        .mode = GameMode()});

    Send(PauseMusic::Create(false, WhereSwitchMusic::game));
    Send(NGA_PrepareInterForInterType::Create("level_failed"));
    const auto level = NEraseMapController::Current();
    const bool isOnStreak = streak.state() == NUserConstantWinData::State::OPEN;
    // If no board has opened, the report of the start is left out, but the level still counts as
    // started.
    if (level)
        Send(NGB_SendEnterLevelBi{
            .flag = level->eraseRuntime()->UUID,
            .constantSlot = isOnStreak ? NConstantWinHelper::GetConstantWinTypeString(streak.winType()) : "none",
            .constantWin = isOnStreak ? streak.constantWinCount() : 0,
            .playType = LevelMode::PlayType(*level->eraseRuntime()),
            .levelName = NGameTableTools::GetLevelFile(GameMode(), levelId)});
    DEBUG_INFO("festival_bonus_rate", NumberText(extra->currencyPercent));
    NGameRuntime::Instance()->SetCurrentBILevel(User().GetLevel());
    return true;
}

// Builds the play for a level that isn't shown, with no boosters. Only the last page is loaded, so
// that its goals can be filled by hand.
LevelPlay NBaseEraseLevelLogic::PlayWithoutBoard(int levelId, const LevelPages& pages,
                                                 std::shared_ptr<NEraseMapExtraData> extra, NGameMode mode) {
    const auto runtime =
        std::make_shared<NEraseRuntimeData>(levelId, pages, std::vector<ReplaceBooster>(), extra, mode);
    ErasePlay play(extra.get());
    runtime->LoadPage(runtime->totalPage() - 1, NEraseMap(play, *pages.back(), true));
    return runtime;
}

// Saves just what PayLeftLevel needs to rebuild the win. The note stands until OnGameFinish or
// PayLeftLevel clears it.
void NBaseEraseLevelLogic::NoteWin(const NEraseRuntimeData& play) {
    WonLevel won{.level = play.stageId,
                 .mode = static_cast<int>(play.gameMode),
                 .challengeId = play.challengeId,
                 .festivalCurrency = play.festivalCurrencyCount,
                 .multiply = play.glodMultiply,
                 .isUnlimitedEnergy = isUnlimitEnergy};
    // Coin and gem levels share one field. PayLeftLevel finds out from the goal which of the two
    // it means.
    if (play.goal.IsCoinGoal() || play.goal.IsGemGoal())
        won.coins = play.goal.targets().front().current;
    else if (User().GetLevel() > NGameRuntime::GameConfig()->M3AnimationShowLevel)
        won.bonusSteps = play.GetBonusStep();
    Match3().SetWonLevel(won);
    User().constantWinData().EndLevel();
}

// The game was closed before a won level was paid. What is left there pays as its plainest pieces do.
void NBaseEraseLevelLogic::PayLeftLevel() {
    const auto won = Match3().wonLevel();
    // The note is left alone if it belongs to another mode, whose own logic will take it, or if a
    // board is open, whose end will pay it.
    if (!won || won->mode != static_cast<int>(GameMode()) || NEraseMapController::Current()) return;
    // Cleared before paying, so that entering home again can't pay the same win twice.
    Match3().SetWonLevel({});
    const auto pages = NGameTableTools::LoadLevelMapDatas(won->level, GameMode());
    if (pages.empty()) return;
    const auto play = PlayWithoutBoard(won->level, pages, MakeExtraData(won->level, pages), GameMode());
    // The old id wasn't saved. With the present one ContinueStreak lets this win count for the run
    // that is on now.
    play->constantWinId = User().constantWinData().id();
    play->glodMultiply = won->multiply;
    play->festivalCurrencyCount = won->festivalCurrency;
    constexpr int most = 999;  // a damaged save may name any number
    // A note of 1200 coins raises the goal 999 times, and a negative one not at all.
    for (int left = std::min(won->coins, most); left > 0; --left)
        play->goal.IncreaseTarget(play->goal.IsGemGoal() ? NLvTarget::GEM : NLvTarget::COIN, 1);
    // A line piece stands for each move that was left, as nobody knows any more what the moves
    // would have become.
    for (int left = std::min(won->bonusSteps, most); left > 0; --left) play->IncreaseBonus(NElementName::LINE_H);
    // Restored from the note, because the static has lost its value since and GameSuccess decides
    // by it whether to give energy back.
    isUnlimitEnergy = won->isUnlimitedEnergy;
    // Takes the same way as a played win. As no board stands, GameSuccess grants everything and
    // shows nothing.
    Send(EraseGameFinish::Create(play, true, NEraseExitOption::NULL_));
}

// It is over --------------------------------------------------------------------------------------------------------

void NBaseEraseLevelLogic::OnGameFinish(const EraseGameFinish& event) {
    if (event.runtime->gameMode != GameMode()) return;
    // Keeps the play alive beyond the event, since the dialogs and delayed steps below still use
    // it.
    const LevelPlay runtime = event.runtime;
    User().energyData().ClearTempEnergy();
    // From here on the win is paid directly, so the note must be gone or PayLeftLevel would pay it
    // again.
    Match3().SetWonLevel({});
    if (LevelMode::Of(GameMode()).endsInSilence) Send(PauseMusic::Create(true, WhereSwitchMusic::game));
    event.success ? GameSuccess(runtime) : GameFail(runtime, event.option);
    if (LevelMode::Of(GameMode()).countsForTasks) Send(UpdateM3Task::Create(&runtime->EraseStatisticsData));
}

std::optional<BankSavingState> NBaseEraseLevelLogic::FillPiggyBank(const LevelRewards& rewards) {
    auto& bank = User().piggyBankData();
    const int before = bank.CurrencyNum();
    // The bank is offered the coins even while it isn't active. In that case the result is dropped
    // and nothing is reported.
    const auto saved = bank.TryToSave(rewards.coins, rewards.basicCoins);
    if (!NPiggyBankHelper::IsPiggyBankActive()) return {};
    // The amount added is the difference: from 100 before to 120 now makes 20. It can be 0, and is
    // reported all the same.
    Tell(NGB_PiggyBank{.bankId = bank.BankId(),
                       .eventId = bank.EventId(),
                       .reason = "add",
                       .bankGem = bank.CurrencyNum(),
                       .addNum = bank.CurrencyNum() - before,
                       .afterAdd = bank.CurrencyNum()});
    return saved;
}

// Grants first and shows afterwards, so the amounts don't depend on a dialog being opened or
// closed. It also runs for wins without a board, and then must not touch dialogs or music.
void NBaseEraseLevelLogic::GameSuccess(const LevelPlay& runtime) {
    auto& play = *runtime;
    const int level = play.levelId;
    const bool isSeen = !!NEraseMapController::Current();
    if (isSeen) {
        NUIManager::Instance()->ClearDialogsTillLevel(1);
        LowerMusicForWin(*this, play);
    }
    CountSpecials(play);
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::PassNLevels, 1));

    // Taken before the win is recorded, and used further down for the achievements, the mode's own
    // step and the dialog.
    const int playCount = Match3().GetPlayCount(level);
    const std::string levelFile = NGameTableTools::GetLevelFile(GameMode(), level);
    Match3().IncreaseWinCount();
    DEBUG_INFO("m3(win,fail)", Format("{0},0", Match3().GetWinCount()));
    User().AddM3PassedNumDFestival();
    Match3().LevelFinish(level);
    // Mirrors the condition in PlayGame, so energy comes back only for a level that has cost some.
    if (!isUnlimitEnergy && !(level == 1 && NUserData::IsNewFTEProcedureTest()))
        User().energyData().GameSuccessTurnBackEnergy(NGameRuntime::GameConfig()->SuccessM3Energy);
    // Worked out once, so that wallet, piggy bank, report and dialog share the same sums.
    const auto rewards = LevelRewards::Of(play);
    OnWon(play, playCount);

    // rewards.coins keeps the full sum where the play pays none; only the paid amount goes to the
    // wallet and the statistics.
    const int coins = PaysCoins(play) ? rewards.coins : 0;
    play.EraseStatisticsData.coinCollect = coins;
    Wallet::Add({.item = ItemType::COIN, .count = coins, .slot = "level", .flag = play.UUID});
    rewards.GrantGems(play.UUID);
    GrantForEvents(play);
    const auto saved = FillPiggyBank(rewards);  // as much as if coins had been paid

    SendSuccessAchievementInfo(play, playCount);
    User().NotifyDataChange();
    auto settlement = WonPlay(play, levelFile);
    // The report names what was granted, so an extra level shows 0 coins here even if its sum is
    // higher.
    settlement.coinAward = coins;
    settlement.gemAward = rewards.Gems();
    settlement.candyAward = FestivalCurrencyOf(play);
    settlement.moveLeftAward = PaysCoins(play) ? rewards.bonusCoins : 0;
    Send(settlement);
    Send(EraseTracking::Create(runtime));

    // All is granted. What follows only shows it.
    if (!isSeen) return;
    // Runs when the saving pot closes, which may be after the board has gone. Then there is
    // nothing left to show.
    auto show = Bind(this, [this, runtime, rewards, lost = playCount - 1] {
        if (NEraseMapController::Current()) ShowRewards(runtime, rewards, lost);
    });
    const auto pot = saved ? NUIManager::Instance()->PushDialog<NM3SavingPot>("M3_Saving_Pot_Dialog") : nullptr;
    // Without savings to show, or if the dialog doesn't open, the rewards follow at once.
    if (!pot) return show();
    pot->Init(*saved);
    pot->ClosedEvent.Add(show);
}

void NBaseEraseLevelLogic::ShowRewards(const LevelPlay& runtime, const LevelRewards& rewards, int lost) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameLevelCompleteDialog>("Game_Level_Complete_Dialog");
    // Closing the dialog is what leads away from the board; until then it stands behind it.
    dialog->Init(runtime, rewards.coins, rewards.Gems(), lost, Bind(this, [this, level = runtime->levelId] {
                     Leave(NEraseEndReason::SUCCESS, PopCondition::m3_pass, level);
                 }));
}

static void BreakStreak() {
    auto& streak = User().constantWinData();
    streak.EndLevel();  // also while it is closed: the same run may go on
    if (streak.state() != NUserConstantWinData::State::OPEN) return;
    // Must be read before ClearComboWin, which ends the streak that it asks about.
    const bool hadStreak = streak.constantWinCount() > 0;
    streak.ClearComboWin();
    // Losing without a single won step breaks nothing, so the flag is taken back.
    if (!hadStreak) streak.SetClearWin(false);
}

// The energy is not given back, and the failure was already counted at the start. What remains is
// to break the streaks, report the loss and offer another try.
void NBaseEraseLevelLogic::GameFail(const LevelPlay& runtime, NEraseExitOption option) {
    const auto& play = *runtime;
    // The music stays low behind the dialogs. If the board has gone before the restart dialog can
    // open, the volume is put back below.
    Send(TurnMusicVolume::Create(0.2f, WhereSwitchMusic::game));
    CountSpecials(play);
    Match3().ClearComboWin();
    DEBUG_INFO("m3(win,fail)", Format("{0},{1}", Match3().GetWinCount(), Match3().GetPlayCount(play.levelId)));
    BreakStreak();
    SendFailAchievementInfo(play);
    User().NotifyDataChange();
    Send(LostPlay(play, option));
    Send(EraseTracking::Create(runtime));

    // Made once for two ways: the advertisement calls it when it is over, or it is called directly
    // if there is none.
    const std::function<void()> tryAgain = Bind(this, [this, level = play.levelId, option] {
        BehaviourExt::Delay(*this, 0.2f, [this, level, option] {
            if (!NEraseMapController::Current())  // another save has come meanwhile
                return Send(TurnMusicVolume::Create(1, WhereSwitchMusic::game));
            const auto dialog = NUIManager::Instance()->PushDialog<NM3StartBaseDialog>("Game_Lose_Restart_Dialog");
            dialog->Init(GameMode(), level, 0);
            // Hands on how the play was left, so that it can be given back in EraseEndLevel if the
            // player doesn't try again.
            dialog->exitOption = option;
        });
    });
    // The play is captured as well, which keeps it alive through the wait and the advertisement.
    BehaviourExt::Delay(*this, 0.05f, [tryAgain, runtime] {
        if (!Ask(NGA_ShowInterstitial::Create("level_failed", tryAgain, runtime))) tryAgain();
    });
}

void NBaseEraseLevelLogic::OnLevelEnd(const EraseEndLevel& event) {
    if (event.Mode != GameMode() || !NEraseMapController::Current()) return;
    // Only the bare option counts as giving up. Together with CHALLENGE_RESTART it is 1 + 4 = 5,
    // which doesn't equal 1, and the level ends as failed.
    const bool isGivenUp = event.ExitOption == NEraseExitOption::MANUALLY_EXIT;
    Leave(isGivenUp ? NEraseEndReason::CANCEL : NEraseEndReason::FAILED, PopCondition::m3_fail, -1);
}

void NBaseEraseLevelLogic::Leave(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    // Asked once for each way out, as the question itself may clear the remembered events.
    if (_origin.LeadsToMap())
        GoBackToMap(reason, popCondition, levelId);
    else
        GoBackToHome(reason, popCondition, levelId);
}

/*
 * Runs the stages of a challenge, where the moves belong to the challenge as a whole and a stage
 * is paid in tickets. Events drive it: a stage is prepared with a dialog, played with the moves
 * left in the challenge record, and finished by a win or a loss that settles moves and tickets.
 * Settling comes before the way back, which covers the screen, ends the game and enters the
 * challenge map, or the home if the map can't open. The challenge record, the wallet and the note
 * of a won level are shared user data, so the order in which they are written and read matters.
 */
#include "match3/levels/NEraseChallengeGameLogic.h"

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/challenge/NChallengeStepLabel.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayReports.h"
#include "match3/levels/dialogs/NM3GameContinueDialog.h"
#include "match3/levels/dialogs/NM3PregameDialog.h"
#include "match3/levels/dialogs/NM3WeeklyLevelCompleteDialog.h"
#include "match3/levels/dialogs/NM3WeeklyRestartDialog.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NEraseChallengeGameLogic) {}

static NM3UserData& Match3() { return NGameRuntime::UserData()->m3UserData(); }
static NUserChallengeData& Record() { return NGameRuntime::UserData()->challengeData(); }
// The challenge may have been replaced by the next one since the play began.
static bool IsOfThisChallenge(const NEraseRuntimeData& play) { return play.challengeId == Record().id(); }

void NEraseChallengeGameLogic::registerEvents() {
    Listen(&NEraseChallengeGameLogic::OnPrepare);
    Listen(&NEraseChallengeGameLogic::OnPlay);
    Listen(&NEraseChallengeGameLogic::OnTryContinue);
    Listen(&NEraseChallengeGameLogic::OnIncreaseMove);
    Listen(&NEraseChallengeGameLogic::OnRestart);
    Listen(&NEraseChallengeGameLogic::OnFinish);
    Listen<CurrentlyEnterHome>([this](const auto&) { PayLeftStage(); });
    // Once the moves are given back, nothing may stay owed for the stage, or they would be charged
    // after all.
    Listen<EraseChallengeGiveMoveBack>([](const auto&) { NChallengeHelper::SetUnpaidMoves(Record().id(), 0); });
    Listen<EraseChallengeRestartFinishLast>([](const auto&) {
        if (const auto level = NEraseMapController::Current()) CountSpecials(*level->eraseRuntime());
    });
}

// Before and in a stage ---------------------------------------------------------------------------------------------

void NEraseChallengeGameLogic::OnPrepare(const ChallengePrepare& event) {
    const int stageId = event.stageId, index = event.index;
    const auto stage = NTableManager::GetM3StageWeeklyByID(stageId);
    // A stage without a table row gives no page, so the background stays as it is and the dialog
    // still opens.
    if (const auto page = stage ? NGameTableTools::LoadOneMap(stage->GetM3FileByIndex(index)) : nullptr)
        NEraseManager::Instance().SetMatchBackground(*page, -1);
    Send(EraseCheckBoosterUnlock());
    NUIManager::Instance()
        ->PushDialog<NM3PregameDialog>("Game_Start_Dialog")
        ->Init(NGameMode::CHALLENGE, stageId, index);
    // Prepared under the same name that ShowInterstitial asks for after a loss or before a
    // restart.
    Send(NGA_PrepareInterForInterType::Create("challenge_level_failed"));
}

// On a restart the previous play may still be on the board, so `isRestart` tells OpenPlay to end
// it first. The event is copied into the callback because the start comes later, when the
// reference may no longer be valid.
void NEraseChallengeGameLogic::OnPlay(const ErasePlayChallenge& event) {
    NBaseEraseLevelLogic::OpenPlay(NGameMode::CHALLENGE, event.eraseMapDatas, event.isRestart,
                                   Bind(this, [this, stage = event] {
                                       PlayGame(stage.stageId, stage.index, stage.usedItems, stage.eraseMapDatas);
                                   }));
}

void NEraseChallengeGameLogic::PlayGame(int stageId, int index, const std::vector<ReplaceBooster>& usedItems,
                                        const LevelPages& eraseMapDatas) {
    // The extra data is made from the last page, so `eraseMapDatas` must not be empty.
    const auto extra = std::make_shared<NEraseMapExtraData>(eraseMapDatas.back());
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*extra);
    ShowFestival(*extra, true, true);
    // The stage starts with what the challenge has left, not with a number of its own: with 20
    // moves in the record, it opens with 20.
    extra->moveLeft = Record().stepLeft();
    extra->isEnergyPlaneSupport = NGameTableTools::IsEnergyPlaneSupport();
    Send(EraseStartChallenge{.chanllengeId = Record().id(),
                             .stageId = stageId,
                             .index = index,
                             .mapDatas = eraseMapDatas,
                             .extraData = extra,
                             .usedItems = usedItems});
    Send(PauseMusic::Create(false, WhereSwitchMusic::game));
}

void NEraseChallengeGameLogic::OnTryContinue(const EraseTryContinueGame& event) {
    const LevelPlay play = event.runtime;
    // The event is shared with the other modes, which answer it themselves.
    if (play->gameMode != NGameMode::CHALLENGE) return;
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameContinueDialog>("Game_Weekly_Continue_Dialog");
    // The answer is worked out when the dialog calls back, not when it opens: it is true if the
    // play has not ended by then.
    dialog->Init(play, [play, answer = event.callback] { answer(!play->IsLevelEnded()); });
}

// Moves that are bought in a stage stay with the player after it.
void NEraseChallengeGameLogic::OnIncreaseMove(const EraseIncreaseMove& event) {
    const auto level = NEraseMapController::Current();
    const bool isInStage = level && level->eraseRuntime()->gameMode == NGameMode::CHALLENGE;
    // Moves bought in a play of an earlier challenge must not be added to the record of the
    // present one. The music goes on in either case.
    if (isInStage && IsOfThisChallenge(*level->eraseRuntime())) Record().AddInGameStep(event.move);
    Send(PauseMusic::Create(false, WhereSwitchMusic::game));
}

static void ShowInterstitial(const std::function<void()>& onFinish) {
    // When the request is turned down, `onFinish` is called here, so that the step after the ad
    // still happens.
    if (!Ask(NGA_ShowInterstitial::Create("challenge_level_failed", onFinish))) onFinish();
}

void NEraseChallengeGameLogic::OnRestart(const EraseChallengeRestart& event) {
    Send(SetGameEndCoverBg::Create(true));
    ShowInterstitial([stageId = event.stageId, index = event.levelIndex] {
        NUIManager::Instance()
            ->PushDialog<NM3WeeklyRestartDialog>("Game_Weekly_Lose_Restart_Dialog")
            ->Init(NGameMode::CHALLENGE, stageId, index);
    });
}

// It is over --------------------------------------------------------------------------------------------------------

// The game was closed before a won stage was paid. The moves are owed as in any stage that is left so.
void NEraseChallengeGameLogic::PayLeftStage() {
    // Paid on entering home, and just for a challenge win with no level on the board. Notes of
    // other modes are left untouched for their own logic.
    const auto won = Match3().wonLevel();
    if (!won || won->mode != static_cast<int>(NGameMode::CHALLENGE) || NEraseMapController::Current()) return;
    // The note is cleared before the payment, so the next entry into home finds nothing to pay
    // again.
    Match3().SetWonLevel({});
    // Progress counts just for the challenge that was played, but the tickets below are paid even
    // if another has replaced it. With 4 bonus steps and a stage reward of 10 that makes 14, or 4
    // if the stage is no longer in the table.
    if (won->challengeId == Record().id()) Send(ChallengeM3Success::Create(won->level));
    const auto stage = NTableManager::GetM3StageWeeklyByID(won->level);
    Wallet::Add(ItemType::TICKET, won->bonusSteps + (stage ? stage->RewardTicket : 0), "challenge_win");
}

void NEraseChallengeGameLogic::OnFinish(const EraseChallengeFinish& event) {
    const LevelPlay runtime = event.runtime;
    // From here the win is paid by ChallengeSuccess. If the note stayed, PayLeftStage would pay
    // the same stage once more at home.
    Match3().SetWonLevel({});
    LowerMusicForWin(*this, *runtime);
    Send(UpdateM3Task::Create(&runtime->EraseStatisticsData));
    CountSpecials(*runtime);
    event.success ? ChallengeSuccess(runtime) : ChallengeFail(runtime, event.option);
}

// Adds both scores of the play to the stage's own reward: 3, 2 and 10 give 15 tickets, and without
// a table row 5.
int NEraseChallengeGameLogic::TicketsOf(const NEraseRuntimeData& play) {
    const auto stage = NTableManager::GetM3StageWeeklyByID(play.stageId);
    return play.bonusScore() + play.recommendMoveScore() + (stage ? stage->RewardTicket : 0);
}

// Reads the record and the wallet at the moment of the call, so it has to come after moves and
// tickets are settled, or the "after" values would be those from before. A `resetTimes` of 1 is
// reported as 0 bought, and 0 as 1.
static NGB_SendWeeklyChallenge Report(const NEraseRuntimeData& play, const char* result, int tickets) {
    return {.level_result = result,
            .playTime = play.endTime() - play.startTime(),
            .levelStartTime = play.startTime(),
            .flag = play.UUID,
            .stage = play.stageId,
            .useSteps = play.moveUsed(),
            .afterSteps = Record().stepLeft(),
            .buyTimes = 1 - Record().resetTimes(),
            .ticketAward = tickets,
            .ticketAfter = Wallet::Balance(ItemType::TICKET),
            .candyAfter = Wallet::Balance(play.extraMapData->currencyId)};
}

void NEraseChallengeGameLogic::ChallengeSuccess(const LevelPlay& runtime) {
    const auto& play = *runtime;
    NUIManager::Instance()->ClearDialogsTillLevel(1);
    SendSuccessAchievementInfo(play, 0);
    if (IsOfThisChallenge(play)) {
        Send(ChallengeM3Success::Create(play.stageId));
        Send(ChallengeCostStep::Create(play.moveUsed()));
    }
    // Uses the challenge id of the play, not of the record, so the debt is cleared for the right
    // challenge even after a change.
    NChallengeHelper::SetUnpaidMoves(play.challengeId, 0);
    const int tickets = TicketsOf(play);
    Wallet::Add(ItemType::TICKET, tickets, "challenge_win");
    NGameRuntime::UserData()->NotifyDataChange();

    NUIManager::Instance()
        ->PushDialog<NM3WeeklyLevelCompleteDialog>("Game_Weekly_Level_Complete_Dialog")
        ->Init(runtime, Bind(this, [this] { GoBackAfterWin(); }));
    Send(NGA_PrepareInterForInterType::Create("challenge_level_complete"));
    Send(Report(play, "success", tickets));
    Send(EraseTracking::Create(runtime));
}

void NEraseChallengeGameLogic::ChallengeFail(const LevelPlay& runtime, NEraseExitOption option) {
    const auto& play = *runtime;
    SendFailAchievementInfo(play);
    // The moves are charged just when the exit option asks for it. Without that flag the record
    // keeps them, as when they were bought back.
    if (IsOfThisChallenge(play) && Has(option, NEraseExitOption::CHALLENGE_REDUCE_MOVE))
        Send(ChallengeCostStep::Create(play.moveUsed()));
    NChallengeHelper::SetUnpaidMoves(play.challengeId, 0);  // paid, or bought back
    NGameRuntime::UserData()->NotifyDataChange();
    // The music stays paused through the way back, until GoBackAfterLoss has entered the map or
    // the home.
    Send(PauseMusic::Create(true, WhereSwitchMusic::game));
    Send(Report(play, "fail", 0));
    Send(EraseTracking::Create(runtime));
    GoBackAfterLoss(play.moveUsed(), option);
}

// Back to its map ---------------------------------------------------------------------------------------------------

// Where the map can't open, the player goes home.
static void EnterMap(NEraseEndReason end, NChallengeChangePositionReason reason, std::function<void(bool)> onEnter) {
    const auto bus = NEventManager::Instance();
    bus->Send(EraseEndGame::Create(end));
    const auto enter = [onEnter = std::move(onEnter)](bool hasEntered) {
        if (!hasEntered) NEventManager::Instance()->Send(GameToHome());
        onEnter(hasEntered);
    };
    if (!Ask(EnterChallenge{.reason = reason, .onEnter = enter})) enter(false);
}

// Uncovers whether the map or the home came up, since a screen left covered would block the
// player. The pop-ups are checked shortly after it is shown.
void NEraseChallengeGameLogic::GoBackAfterWin() {
    NBaseEraseLevelLogic::CoverScreen(
        [](const auto& uncover) {
            EnterMap(NEraseEndReason::SUCCESS, NChallengeChangePositionReason::LEVEL_FINISH,
                     [uncover](bool) { uncover(); });
        },
        Bind(this, [this] { BehaviourExt::Delay(*this, 0.1f, [this] { Send<CheckPopTipsCondition>(); }); }));
}

// Moves that were bought back fly to their counter, which shows them as spent until then.
void NEraseChallengeGameLogic::GoBackAfterLoss(int moveUsed, NEraseExitOption option) {
    const bool isBoughtBack = Has(option, NEraseExitOption::CHALLENGE_FLY_STEP);
    const bool isRestart = Has(option, NEraseExitOption::CHALLENGE_RESTART);
    const std::function<void()> flySteps = Bind(this, [this, isBoughtBack] {
        if (isBoughtBack) Send(ChallengeSyncStepWithAnim());
    });
    NBaseEraseLevelLogic::CoverScreen(
        [moveUsed, isBoughtBack](const auto& uncover) {
            // The record still holds the bought-back moves, so the spent ones are taken off for
            // display: 20 left and 8 used show 12, and the flight then brings the counter to 20.
            // It never starts below 0.
            const int shown = std::max(Record().stepLeft() - moveUsed, 0);
            EnterMap(NEraseEndReason::FAILED, NChallengeChangePositionReason::INIT, [=](bool hasEntered) {
                const auto bus = NEventManager::Instance();
                bus->Send(NGA_PrepareInterForInterType::Create("challenge_level_failed"));
                bus->Send(PauseMusic::Create(false, WhereSwitchMusic::game));
                const auto& dialogs = NUIManager::Instance()->sceneObject();
                // Looked up after entering, when the map's counter can exist. At home, or with no
                // moves bought back, it is left alone.
                if (const auto counter = dialogs.GetComponentInChildren<NChallengeStepLabel>(true);
                    counter && hasEntered && isBoughtBack)
                    counter->SetInitValue(shown);
                uncover();
            });
        },
        Bind(this, [this, isRestart, flySteps] {
            // A restart goes straight to the flying moves, without an ad or a check for pop-ups.
            if (isRestart) return flySteps();
            // The moves fly when the ad is finished, so that the player sees them; without an ad
            // they fly at once.
            ShowInterstitial(flySteps);
            BehaviourExt::Delay(*this, 0.1f, [this] { Send<CheckPopTipsCondition>(); });
        }));
}

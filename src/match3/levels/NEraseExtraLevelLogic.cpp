/*
 * Carries a level of the extra-level event from its start dialog through the play to the return to
 * the event. PlayGame books the entry cost and starts the map, and the finish event then splits
 * into GameSuccess and GameFail. Pay gives the gems and energy of a win, both for a normal finish
 * and for a win that was still recorded when the player came home. Both ways clear that record
 * before they pay, so that one win isn't paid twice. GoBack ends the game under a covered screen
 * and then looks for a screen to show.
 */
#include "match3/levels/NEraseExtraLevelLogic.h"

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/LevelMode.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayReports.h"
#include "match3/levels/dialogs/NGameExtraConitinueDialog.h"
#include "match3/levels/dialogs/NGameExtraLevelCompleteDialog.h"
#include "match3/levels/dialogs/NGameExtraStartDialog.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "tables/MiniEventTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NEraseExtraLevelLogic) {}

static NUserData& User() { return *NGameRuntime::UserData(); }

void NEraseExtraLevelLogic::registerEvents() {
    Listen(&NEraseExtraLevelLogic::OnPrepare);
    // The event is copied into the callback, as the reference may no longer be valid when OpenPlay
    // runs it.
    Listen<ErasePlayExtraLevel>([this](const auto& event) {
        NBaseEraseLevelLogic::OpenPlay(
            NGameMode::EXTRALEVEL, event.eraseMapDatas, event.endLastGame,
            Bind(this, [this, level = event] { PlayGame(level.levelId, level.usedItems, level.eraseMapDatas); }));
    });
    Listen(&NEraseExtraLevelLogic::OnTryContinue);
    Listen(&NEraseExtraLevelLogic::OnGameFinish);
    Listen<CurrentlyEnterHome>([](const auto&) { PayLeftLevel(); });
}

void NEraseExtraLevelLogic::OnPrepare(const ExtraLevelPrepare& event) {
    const int levelId = event.extraLevelId;
    if (const auto page = NGameTableTools::LoadOneMap(NGameTableTools::GetLevelFile(NGameMode::EXTRALEVEL, levelId)))
        NEraseManager::Instance().SetMatchBackground(*page, levelId);
    Send(EraseCheckBoosterUnlock());
    NUIManager::Instance()
        ->PushDialog<NGameExtraStartDialog>("Game_Extra_Start_Dialog")
        ->Init(NGameMode::EXTRALEVEL, levelId, 0);
    // Names the same place, "level_failed", for which GameFail later asks to show the ad, so
    // loading can begin long before it is needed.
    Send(NGA_PrepareInterForInterType::Create("level_failed"));
}

// Nothing of what other levels collect for events is in it.
void NEraseExtraLevelLogic::PlayGame(int levelId, const std::vector<ReplaceBooster>& usedItems,
                                     const LevelPages& eraseMapDatas) {
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::ChallengeNLevels, 1));
    const auto event = NExtraLevelHelper::ExtraLevelEntry();
    // The entry cost is booked here, before the result is known, and not at the loss. Without an
    // entry for the event it is 0.
    NExtraLevelHelper::EventData().EnterGame(event ? event->EnterM3Energy : 0);
    // The extra data and the target count below both come from the last page, so the list must not
    // be empty.
    const auto extra = std::make_shared<NEraseMapExtraData>(eraseMapDatas.back());
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*extra);
    // Needs fewer than three targets on that page: with two the plane can come, with three it
    // can't.
    extra->isEnergyPlaneSupport = NGameTableTools::IsEnergyPlaneSupport() && eraseMapDatas.back()->targets.size() < 3;
    // Counted before the game starts, so a play that is broken off has been counted as well.
    User().m3UserData().IncreaseExtraLevelFail(NExtraLevelHelper::GetIndexByLevelId(levelId));
    Send(EraseStartGame{.levelId = levelId,
                        .mapDatas = eraseMapDatas,
                        .extraData = extra,
                        .usedItems = usedItems,
                        .mode = NGameMode::EXTRALEVEL});

    Send(PauseMusic::Create(false, WhereSwitchMusic::game));
    Send(NGA_PrepareInterForInterType::Create("level_failed"));
    // Has to follow EraseStartGame, since it needs the game which that opens. The id of the
    // event's present run is kept in the play, and Pay compares it when the level is won.
    if (const auto level = NEraseMapController::Current()) {
        level->eraseRuntime()->challengeId = NExtraLevelHelper::EventData().UniqueId();
        Send(NGB_SendEnterLevelBi{.flag = level->eraseRuntime()->UUID,
                                  .constantSlot = "none",
                                  .playType = LevelMode::PlayType(*level->eraseRuntime()),
                                  .levelName = NGameTableTools::GetLevelFile(NGameMode::EXTRALEVEL, levelId)});
    }
}

void NEraseExtraLevelLogic::OnTryContinue(const EraseTryContinueGame& event) {
    const LevelPlay play = event.runtime;
    if (play->gameMode != NGameMode::EXTRALEVEL) return;
    // A timed level gets no offer to go on: the answer is no at once. Otherwise the dialog may
    // change the play, and the answer is whether the level is still unended when the dialog calls
    // back.
    if (play->mode() == NMapMode::TIME) return event.callback(false);
    NUIManager::Instance()
        ->PushDialog<NGameExtraConitinueDialog>("Game_Extra_Continue_Dialog")
        ->Init(play, [play, answer = event.callback] { answer(!play->IsLevelEnded()); });
}

// It is over --------------------------------------------------------------------------------------------------------

// What a won level brings however it is shown. Answers the gems. The event may have begun anew since.
static int Pay(int levelId, int run, const std::string& play) {
    const auto row = NTableManager::GetExtraLevelM3ByID(levelId);
    // A level that is no longer in the table pays 0 gems, but the rest of the payment still runs.
    const int gems = row ? row->GemReward : 0;
    Wallet::Add({.item = ItemType::GEM, .count = gems, .slot = "extra_level", .flag = play});
    const auto event = NExtraLevelHelper::ExtraLevelEntry();
    // The gems are paid in any case, the energy just to the run in which the level was played. If
    // the play noted run 7 and the event is now at run 8, the new run's record stays untouched.
    if (auto& record = NExtraLevelHelper::EventData(); record.UniqueId() == run)
        record.Success(event ? event->SuccessM3Energy : 0);
    // Comes after both the wallet and the event's record have changed, so that listeners see them
    // together.
    User().NotifyDataChange();
    return gems;
}

// The game was closed before a won level was paid.
void NEraseExtraLevelLogic::PayLeftLevel() {
    const auto won = User().m3UserData().wonLevel();
    // With a game open the win is left to OnGameFinish, which pays it itself.
    if (!won || won->mode != static_cast<int>(NGameMode::EXTRALEVEL) || NEraseMapController::Current()) return;
    // Cleared before paying, so that the next entry to home finds nothing more to pay.
    User().m3UserData().SetWonLevel({});
    Pay(won->level, won->challengeId, "");
}

void NEraseExtraLevelLogic::OnGameFinish(const EraseGameFinish& event) {
    if (event.runtime->gameMode != NGameMode::EXTRALEVEL) return;
    const LevelPlay runtime = event.runtime;
    // From here on GameSuccess pays, so the record must go first, or PayLeftLevel would pay the
    // same win again at home.
    User().m3UserData().SetWonLevel({});
    CountSpecials(*runtime);
    event.success ? GameSuccess(runtime) : GameFail(runtime, event.option);
}

// Gems and energy are read at the moment of the call, so its place matters. GameSuccess calls it
// ahead of Pay to catch the gems before the reward and renews the energy afterwards; GameFail
// calls it after Fail, when the energy has already changed. The last field is the level's index
// less one: index 3 gives 2.
static NGB_ExtraLevel Report(const NEraseRuntimeData& play, const char* result) {
    const auto& event = NExtraLevelHelper::EventData();
    return {.eventId = "\"" + std::to_string(event.EventId()) + "\"",
            .flag = play.UUID,
            .gemBefore = User().GetGems(),
            .energyAfter = event.energy(),
            .level_result = result,
            .levelStartTime = play.startTime(),
            .playTime = play.endTime() - play.startTime(),
            .afterSteps = NExtraLevelHelper::GetIndexByLevelId(play.levelId) - 1};
}

void NEraseExtraLevelLogic::GameSuccess(const LevelPlay& runtime) {
    const auto& play = *runtime;
    NUIManager::Instance()->ClearDialogsTillLevel(1);
    LowerMusicForWin(*this, play);
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::PassNLevels, 1));
    Send(AddTournamentScore::Create(play.EraseStatisticsData.tournamentScore));

    auto report = Report(play, "success");
    // Paid before the dialog is pushed: the dialog shows the sum that was really given, and
    // closing the game while it is open loses nothing.
    const int gems = Pay(play.levelId, play.challengeId, play.UUID);

    NUIManager::Instance()
        ->PushDialog<NGameExtraLevelCompleteDialog>("Game_Extra_Level_Complete_Dialog")
        ->Init(runtime, gems, [] { GoBack(NEraseEndReason::SUCCESS); });
    const int position = NExtraLevelHelper::GetIndexByLevelId(play.levelId);
    SendSuccessAchievementInfo(play, User().m3UserData().GetExtraPlayCount(position));
    auto settlement = WonPlay(play, NGameTableTools::GetLevelFile(NGameMode::EXTRALEVEL, play.levelId));
    settlement.gemAward = report.gemAward = gems;
    settlement.candyAward = FestivalCurrencyOf(play);
    Send(settlement);
    report.energyAfter = NExtraLevelHelper::EventData().energy();
    Send(report);
    Send(EraseTracking::Create(runtime));
}

// Without pencils the player begins again at the first level of the row.
void NEraseExtraLevelLogic::GameFail(const LevelPlay& runtime, NEraseExitOption option) {
    const auto& play = *runtime;
    // The music stays low until GoBack or the early return in the delayed step below sets it back
    // to 1.
    Send(TurnMusicVolume::Create(0.2f, WhereSwitchMusic::game));
    NExtraLevelHelper::EventData().Fail();
    SendFailAchievementInfo(play);
    User().NotifyDataChange();
    Send(LostPlay(play, option));
    Send(Report(play, Has(option, NEraseExitOption::MANUALLY_EXIT) ? "exit" : "fail"));
    Send(EraseTracking::Create(runtime));

    // What follows the loss, with or without an ad. It runs after a short delay, so the game may
    // be gone by then and is looked up again. With at least 1 energy left the same level is
    // offered once more, with less the player returns to the event.
    const std::function<void()> goOn = Bind(this, [this, levelId = play.levelId] {
        BehaviourExt::Delay(*this, 0.2f, [this, levelId] {
            if (!NEraseMapController::Current())  // another save has come meanwhile
                return Send(TurnMusicVolume::Create(1, WhereSwitchMusic::game));
            if (NExtraLevelHelper::EventData().energy() < 1) return GoBack(NEraseEndReason::FAILED);
            NUIManager::Instance()
                ->PushDialog<NGameExtraStartDialog>("Game_Extra_Lose_Restart_Dialog")
                ->Init(NGameMode::EXTRALEVEL, levelId, 0);
        });
    });
    // An ad that is taken on gets goOn and leads on from there. It is called here just when the
    // request is refused, so the player isn't left on the lost board.
    if (!Ask(NGA_ShowInterstitial::Create("level_failed", goOn, runtime))) goOn();
}

// To the screen of the event; where it can't open, home.
void NEraseExtraLevelLogic::GoBack(NEraseEndReason reason) {
    // With no game open there is nothing to end or to leave, so a late call does nothing.
    if (!NEraseMapController::Current()) return;
    NBaseEraseLevelLogic::CoverScreen(
        [reason](const auto& uncover) {
            // The game ends first, while the screen is covered, and the next screen opens
            // afterwards.
            NEventManager::Instance()->Send(EraseEndGame::Create(reason));
            // Told whether the event's screen has opened. If not, the main room is asked to take
            // the player, and GameToHome is the last resort. The cover is lifted at the end in
            // each case, or the player would stay behind it.
            const auto enter = [uncover](bool hasEntered) {
                const auto bus = NEventManager::Instance();
                bus->Send(TurnMusicVolume::Create(1, WhereSwitchMusic::game, 0.5f));
                if (!hasEntered && !Ask(ExtraLevelBackToMainRoom())) bus->Send(GameToHome());
                uncover();
            };
            // If nobody takes the request, enter would not be called, so it is called here with
            // false.
            if (!Ask(EnterExtraLevel::Create(NExtraLevelPositionReason::LEVEL_FINISH, enter))) enter(false);
        },
        [] { NEventManager::Instance()->Send(PopDialogEvents::PopCondition::Create(PopCondition::m3_extra)); });
}

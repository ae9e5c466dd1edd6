/*
 * Makes plays without a board for the samples of dialogs. The variants first bring the user data
 * or an event into the state that their dialog needs, then get a play through PlayOf, and some set
 * fields on it afterwards. What they change in the user data is not put back here.
 */
#include "match3/levels/dialogs/SamplePlay.h"

#include "events/framework/NEventHelper.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Levels.h"

// The extra data is made from the last page, so there must be at least one page. Every sample gets
// the same 20 moves.
static LevelPlay PlayOf(int levelId, const LevelPages& pages, NGameMode mode) {
    const auto extra = std::make_shared<NEraseMapExtraData>(pages.back());
    extra->moveLeft = 20;
    return NBaseEraseLevelLogic::PlayWithoutBoard(levelId, pages, extra, mode);
}

LevelPlay SamplePlay(int levelId, NGameMode mode) {
    return PlayOf(levelId, NGameTableTools::LoadLevelMapDatas(levelId, mode), mode);
}

LevelPlay SamplePlayWithPass(int levelId) {
    NEventHelper::Instance().Find(NGameTableTools::EVENT_TYPE_BATTLE_PASS)->BeginSample();
    NGameRuntime::UserData()->battlePassData().SetScore(12);
    NGameRuntime::UserData()->SetLevel(levelId);
    const auto play = SamplePlay(levelId);
    // The flag is set on the play itself, because BattlePassBadge stays hidden without it, even
    // when the pass is running.
    play->extraMapData->isBattlePassOpen = true;
    return play;
}

LevelPlay SampleStage(int stageId) {
    auto& challenge = NGameRuntime::UserData()->challengeData();
    challenge.OpenNewChallenge(1, 40, true);
    challenge.SetIsNew(false);
    // A stage is named by its weekly row, and the first of the files in that row stands for it.
    const auto file = NTableManager::GetM3StageWeeklyByID(stageId)->GetM3FileByIndex(0);
    const auto play = PlayOf(stageId, {NGameTableTools::LoadOneMap(file)}, NGameMode::CHALLENGE);
    // Nine moves are made, so this play is already under way, unlike the other samples.
    for (int i = 0; i < 9; ++i) play->DoMove();
    return play;
}

LevelPlay SampleExtraLevel(int levelId) {
    constexpr int event = 18;
    auto& record = NGameRuntime::UserData()->ExtraLevelData();
    record.Open(EventState::Open, true, {.UniqueId = 1, .EventId = event});
    record.EnterGame(2);
    const auto file = NGameTableTools::GetLevelFile(NGameMode::EXTRALEVEL, levelId);
    return PlayOf(levelId, {NGameTableTools::LoadOneMap(file)}, NGameMode::EXTRALEVEL);
}

LevelPlay SamplePlayOnStreak(WinType type) {
    // The streak begins before its entry is read below and put on the play.
    NConstantWinLogic::BeginSample(type, 3);
    const auto play = SamplePlay(24);
    play->extraMapData->constantWinEntry = NConstantWinHelper::GetConstantWinEntry();
    return play;
}

LevelPlay SamplePlayWithCake(int forks) {
    NGameRuntime::GetLogic<NBakeCakeLogic>()->BeginSample();
    constexpr int doughnut = 4;
    const auto play = SamplePlay(7);
    // Level, cake and flags are fixed here; the caller varies only the number of forks.
    play->extraMapData->isBakeCakeOpen = play->extraMapData->isEnergyPlaneSupport = true;
    play->extraMapData->BakeCakeId = doughnut;
    play->bakeCakeForkCount = forks;
    return play;
}

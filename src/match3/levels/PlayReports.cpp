/*
 * Turns a finished play into events for tasks, achievements and music, and into settlement records
 * for analytics. The events go out at once through Tell, whereas WonPlay and LostPlay send
 * nothing: they return a record, built on the common part from Settlement, for the caller to
 * complete.
 */
#include "match3/levels/PlayReports.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "match3/levels/LevelMode.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "ui/SoundEvents.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Levels.h"
#include "userdata/teams/NBrandData.h"

template <class T>
static void Tell(const T& event) {
    NEventManager::Instance()->Send(event);
}

void CountSpecials(const NEraseRuntimeData& play) {
    const auto& counts = play.EraseStatisticsData;
    Tell(DailyTaskProgressAdded::Create(NDailyTaskType::CombineElementsNTimes, counts.genSpecialCount));
    Tell(DailyTaskProgressAdded::Create(NDailyTaskType::CombineSpecials, counts.specialSwap));
}

void SendSuccessAchievementInfo(const NEraseRuntimeData& play, int playCount) {
    const auto tell = [](EAchievementType type, int count, std::string first = {}, std::string second = {}) {
        Tell(AchievementAction{.type = type, .prama1 = std::move(first), .prama2 = std::move(second), .count = count});
    };
    for (const auto& [praise, count] : play.PraiseDic) tell(EAchievementType::Praise, count, std::to_string(praise));
    tell(EAchievementType::Level_Sucess, 1);
    // Plays for coins or gems are kept out of the achievement for winning with no moves left.
    const bool hasEnd = !play.goal.IsCoinGoal() && !play.goal.IsGemGoal();
    if (hasEnd && play.successMoveLeft() == 0) tell(EAchievementType::Level_Sucess_Zero, 1);
    if (playCount == 1) tell(EAchievementType::Level_Success_No_Failed, 1);
    // A special made 3 times sends Create_Booster with count 3, then Create_Booster_In_One_Level
    // with count 1 and "3" as its second parameter: the number made in this level is a condition
    // there, not an amount.
    for (const auto& [special, count] : play.NormalcreateSpecialDic) {
        tell(EAchievementType::Create_Booster, count, special);
        tell(EAchievementType::Create_Booster_In_One_Level, 1, special, std::to_string(count));
    }
    tell(EAchievementType::Combine_Booster, play.EraseStatisticsData.specialSwap);
    tell(EAchievementType::Challenge_Level, 1);
}

void SendFailAchievementInfo(const NEraseRuntimeData& play) {
    // A loss counts as a challenged level only when the moves are used up; leaving with moves in
    // hand sends nothing. A win sends the same type in any case.
    if (play.moveLeft() == 0) Tell(AchievementAction{.type = EAchievementType::Challenge_Level, .count = 1});
}

// Energy, coins and candy are read as they stand at the call, so whatever is granted or taken
// later is not in them. The play must have its extraMapData, which is dereferenced unchecked.
static NGB_SendSettleLevelBi Settlement(const NEraseRuntimeData& play, std::string levelFile) {
    const auto& user = *NGameRuntime::UserData();
    const auto& extra = *play.extraMapData;
    return {.levelStartTime = play.startTime(),
            .energyAfter = user.energyData().curValue(),
            .coinAfter = user.GetCoins(),
            .candyAfter = Wallet::Balance(extra.currencyId),
            .flag = play.UUID,
            .easyMode = extra.protectLevel,
            .playType = LevelMode::PlayType(play),
            .isMaster = play.gameMode == NGameMode::MASTER,
            .guildId = user.BrandData().GuildId(),
            .levelName = std::move(levelFile)};
}

NGB_SendSettleLevelBi WonPlay(const NEraseRuntimeData& play, std::string levelFile) {
    auto settlement = Settlement(play, std::move(levelFile));
    settlement.success = 1;
    settlement.playTime = play.endTime() - play.startTime();
    // One field serves both modes: seconds left in TIME, moves left otherwise.
    settlement.moveLeft = play.mode() == NMapMode::TIME ? play.successTimeLeft() : play.successMoveLeft();
    return settlement;
}

NGB_SendSettleLevelBi LostPlay(const NEraseRuntimeData& play, NEraseExitOption option) {
    auto settlement = Settlement(play, NGameTableTools::GetLevelFile(play.gameMode, play.levelId));
    // Leaving by hand gives -1 and other losses 0, against the 1 of WonPlay.
    settlement.success = option == NEraseExitOption::MANUALLY_EXIT ? -1 : 0;
    // Measured up to this call, while WonPlay relies on the end time stored in the play.
    settlement.playTime = NTimeUtils::GetLocalStableTime() - play.startTime();
    settlement.moveLeft = play.mode() == NMapMode::TIME ? static_cast<int>(play.timeLeft()) : play.moveLeft();
    settlement.remainGoal = play.goal.GetTargetLeftBiMsg();
    return settlement;
}

void LowerMusicForWin(Component& host, const NEraseRuntimeData& play) {
    const auto& mode = LevelMode::Of(play.gameMode);
    Tell(TurnMusicVolume::Create(0.2f, WhereSwitchMusic::game));
    // The volume has dropped at once; after the mode's musicWait it returns to 1 over its
    // musicFade.
    BehaviourExt::Delay(host, mode.musicWait,
                        [fade = mode.musicFade] { Tell(TurnMusicVolume::Create(1, WhereSwitchMusic::game, fade)); });
}

#pragma once

#include <functional>
#include <optional>

#include "core/bus/NGameEvent.h"
#include "match3/model/LevelPages.h"
#include "match3/model/ReplaceBooster.h"

class NEraseMapExtraData;
class NEraseRuntimeData;

// How a level is played, from the player's wish to the way home. Of several modes each listens to its own.

using LevelPlay = std::shared_ptr<NEraseRuntimeData>;  // dialogs may need it longer than the board lives

// --- The player wants to play ---------------------------------------------------------------------------------------

struct ErasePrepare : NGameEventBase<ErasePrepare> {  // this main level
    int levelId = 0;
};
void PlayNextLevel();  // the player's own

struct ErasePrepareLevel : NGameEventBase<ErasePrepareLevel> {
    int LevelId = 0;
    NGameMode GameMode = NGameMode::NORMAL;
};
struct ExtraLevelPrepare : NGameEventBase<ExtraLevelPrepare> {
    int extraLevelId = 0;
};
struct ChallengePrepare : NGameEventBase<ChallengePrepare> {
    int stageId = 0;
    int index = 0;  // of the level in its stage
};
struct MaterPrepare : NGameEventBase<MaterPrepare> {  // all main levels are won
    int levelId = 0;
};
struct EraseDirectlyStart : NGameEventBase<EraseDirectlyStart> {  // without a start dialog
    int levelId = 0;
};

// Energy is short: shows where there is more, and calls back once there is enough.
struct ShowEnergyDialog : NGameEventBase<ShowEnergyDialog> {
    std::function<void()> callback;
};
struct EraseCheckBoosterUnlock : NGameEventBase<EraseCheckBoosterUnlock> {};  // the player may have reached a new one

// The player takes a video for a booster. Calls back with the one that he got, or with none.
struct EraseTryPlayWithVideo : NGameEventBase<EraseTryPlayWithVideo> {
    bool isPreGame = false;
    std::function<void(std::optional<ReplaceBooster> booster)> callback;
};

// --- Start ----------------------------------------------------------------------------------------------------------

struct ErasePlayLevel : NGameEventBase<ErasePlayLevel> {
    int levelId = 0;
    LevelPages eraseMapDatas;
    std::vector<ReplaceBooster> usedItems;
    bool isUnLimitEnergy = false;
    bool endLastGame = false;  // one still runs behind the dialogs
    NGameMode gameMode = NGameMode::NORMAL;
};
struct ErasePlayMaster : NGameEventBase<ErasePlayMaster> {
    int levelId = 0;
    LevelPages eraseMapDatas;
    std::vector<ReplaceBooster> usedItems;
    bool isUnLimitEnergy = false;
    bool endLastGame = false;
};
struct ErasePlayExtraLevel : NGameEventBase<ErasePlayExtraLevel> {
    int levelId = 0;
    LevelPages eraseMapDatas;
    std::vector<ReplaceBooster> usedItems;
    bool endLastGame = false;
};
struct ErasePlayChallenge : NGameEventBase<ErasePlayChallenge> {
    int stageId = 0;
    int index = 0;
    LevelPages eraseMapDatas;
    std::vector<ReplaceBooster> usedItems;
    bool isRestart = false;
};

// All is paid and set: the board opens before the send returns.
struct EraseStartGame : NGameEventBase<EraseStartGame> {
    int levelId = 0;
    LevelPages mapDatas;
    std::shared_ptr<NEraseMapExtraData> extraData;
    std::vector<ReplaceBooster> usedItems;
    int constantWinId = 0;
    NGameMode mode = NGameMode::NORMAL;
    bool isEditor = false;

    static EraseStartGame CreateEditor(int levelId, std::shared_ptr<const NEraseMapData> mapData,
                                       std::vector<ReplaceBooster> usedItems,
                                       std::shared_ptr<NEraseMapExtraData> extraData) {
        return {{}, levelId, {std::move(mapData)}, std::move(extraData), std::move(usedItems), -1, {}, true};
    }
};
struct EraseStartChallenge : NGameEventBase<EraseStartChallenge> {
    int chanllengeId = 0, stageId = 0, index = 0;
    LevelPages mapDatas;
    std::shared_ptr<NEraseMapExtraData> extraData;
    std::vector<ReplaceBooster> usedItems;
};

// --- End ------------------------------------------------------------------------------------------------------------

ENUM(NEraseEndReason, SUCCESS, FAILED, CANCEL)

ENUM(NEraseExitOption, NULL_ = 0, MANUALLY_EXIT = 1, CHALLENGE_REDUCE_MOVE = 2, CHALLENGE_RESTART = 4,
     CHALLENGE_FLY_STEP = 8)
ENUM_FLAGS(NEraseExitOption)

// The play is over, and its board still stands behind the dialogs that follow.
struct EraseGameFinish : NGameEventBase<EraseGameFinish> {
    LevelPlay runtime;
    bool success = false;
    NEraseExitOption option{};
};
struct EraseChallengeFinish : NGameEventBase<EraseChallengeFinish> {
    LevelPlay runtime;
    bool success = false;
    NEraseExitOption option{};
};

// The player gives up.
struct EraseExitManually : NGameEventBase<EraseExitManually> {
    NEraseExitOption option = NEraseExitOption::MANUALLY_EXIT;

    static EraseExitManually Create(NEraseExitOption option) { return {{}, option | NEraseExitOption::MANUALLY_EXIT}; }
};

// The board goes away.
struct EraseEndGame : NGameEventBase<EraseEndGame> {
    NEraseEndReason reason{};
};
struct EraseExitGame : NGameEventBase<EraseExitGame> {  // it is going
    LevelPlay runtime;
};

// The player doesn't want to try a lost level again.
struct EraseEndLevel : NGameEventBase<EraseEndLevel> {
    NGameMode Mode = NGameMode::NORMAL;
    NEraseExitOption ExitOption{};
};
struct PassedOneMainLevel : NGameEventBase<PassedOneMainLevel> {
    int levelId = 0;
};
struct EraseTracking : NGameEventBase<EraseTracking> {  // what was used in the play is written down
    LevelPlay runtimeData;
};

// A property: whether the level that is played was entered with unlimited energy.
struct EraseGameEnergyStatus : NGameEventBase<EraseGameEnergyStatus> {
    bool isUnlimited = false;
};

struct EraseChallengeRestart : NGameEventBase<EraseChallengeRestart> {
    int stageId = 0;
    int levelIndex = 0;
};
struct EraseChallengeRestartFinishLast : NGameEventBase<EraseChallengeRestartFinishLast> {};
// The player has paid for the moves that he used in the stage.
struct EraseChallengeGiveMoveBack : NGameEventBase<EraseChallengeGiveMoveBack> {};

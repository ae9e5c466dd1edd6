#pragma once

#include "core/bus/NLogicBase.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelOrigin.h"
#include "match3/levels/PlayEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "tables/NTableManager.h"

struct BankSavingState;
struct LevelRewards;

// The main levels, from the player's wish to play one to the way home: what a play costs, how hard it is for him, and
// what it brings. Some of its answers serve the levels of other modes, too.
class NEraseGameLogic : public NLogicBase {
    DESCRIBED(NEraseGameLogic, NLogicBase)

public:
    NESTED_ENUM(M3Performence, EXCELLENT, GOOD, NORMAL, SOSO, BAD, TERRIBLE)

    // How well a level was won with so many attempts, and what that changes of the player's ability (0 to 3).
    static M3Performence GetPerformence(TableRow<NTableM3Level> level, int count);
    static float GetAbilityDt(M3Performence performance, TableRow<NTableM3Level> level, int count);

    // The levels that are played again when all are won: "12;30_45". What is wrong in the list is logged and left out.
    static std::vector<int> GetMasterLevels(const std::string& masterGroup);
    static int GetTableLvRewardBasicCoin(int level);  // of the next one below that gives coins
    static void CheckBoosterUnlock();                 // gives the boosters that the player's level has reached

    // The player has bought unlimited energy because he wanted to play: he does once he has seen what he got.
    static bool buyEnergyUnlimitEnergy;

    bool PlayGame(int levelId, const std::vector<ReplaceBooster>& usedItems, const LevelPages& eraseMapDatas,
                  bool isUnLimitEnergy);

private:
    static constexpr float _musicTurnTime = 5, _musicFadeTime = 1;  // until the music is back after a win

    bool isUnlimitEnergy = false;       // the level was entered with unlimited energy
    bool noProtectWaiting = false;      // such a free attempt doesn't count yet: too little was played
    bool isM3ClearedWhenEnter = false;  // all levels were won before

    LevelOrigin _origin;

    void registerEvents() override;

    // Before a level.
    void OnPrepare(const ErasePrepare& event);
    void OnDirectlyStart(const EraseDirectlyStart& event);
    void OnPlayLevel(const ErasePlayLevel& event);
    void PrepareMaster();
    void ShowEraseGame();
    void OnTryPlayWithVideo(const EraseTryPlayWithVideo& event);
    void AskForEnergy(std::function<void()> play);
    void OnMoveChange(const EraseMoveChange& event);

    // In it: NEraseGameLogicPlay.cpp.
    void OnTryContinueGame(const EraseTryContinueGame& event);
    void OnPurchaseContinue(const PurchaseContinue& event);
    void OnContinueWithVideo(const EraseContinueWithVideo& event);
    void OnBoosterUsed(const UseBoosterItemDone& event);
    void OnTracking(const EraseTracking& event);
    void OnTryPopDialog(const TryPopDialog& event);
    Ref<NGameDialogBase> TellAllFurnitureIsPaid();

    // After it: NEraseGameLogicEnd.cpp.
    void OnGameFinish(const EraseGameFinish& event);
    void OnEndLevel(const EraseEndLevel& event);
    void GameSuccess(const LevelPlay& runtime);
    void GameFail(const LevelPlay& runtime, NEraseExitOption option);
    void OnLevelComplete(const LevelPlay& runtime);
    void Leave(NEraseEndReason reason, PopCondition popCondition, int levelId);
    static std::optional<BankSavingState> FillPiggyBank(int coins, int level);
    void ShowRewards(const LevelPlay& runtime, const LevelRewards& rewards, int lost);
    static void UpdateUserAbility(const NEraseRuntimeData& runtime);
    static void SendSuccessAchievementInfo(const NEraseRuntimeData& runtime, int playCount);
};

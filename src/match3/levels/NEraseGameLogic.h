#pragma once

#include "home/main/PopEvents.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/levels/PlayEvents.h"
#include "tables/NTableManager.h"

// The main levels, from the player's wish to play one to the way home: what a play costs, how hard it is for him, and
// what it brings. Some of its answers serve the levels of other modes, too.
class NEraseGameLogic : public NBaseEraseLevelLogic {
    DESCRIBED(NEraseGameLogic, NBaseEraseLevelLogic)

public:
    NESTED_ENUM(M3Performence, EXCELLENT, GOOD, NORMAL, SOSO, BAD, TERRIBLE)

    // How well a level was won with so many attempts, and what that changes of the player's ability (0 to 3).
    static M3Performence GetPerformence(TableRow<NTableM3Level> level, int count);
    static float GetAbilityDt(M3Performence performance, TableRow<NTableM3Level> level, int count);

    // The levels that are played again when all are won: "12;30_45". What is wrong in the list is logged and left out.
    static std::vector<int> GetMasterLevels(const std::string& masterGroup);
    static void CheckBoosterUnlock();  // gives the boosters that the player's level has reached

    // The player has bought unlimited energy because he wanted to play: he does once he has seen what he got.
    static bool buyEnergyUnlimitEnergy;

private:
    bool noProtectWaiting = false;  // a free attempt doesn't count yet: too little was played

    void registerEvents() override;
    NGameMode GameMode() const override { return NGameMode::NORMAL; }
    void FillExtraData(int levelId, const NEraseMapData& page, NEraseMapExtraData& extra) override;

    // Before a level.
    void OnPrepare(const ErasePrepare& event);
    void OnDirectlyStart(const EraseDirectlyStart& event);
    void PrepareMaster();
    void ShowEraseGame();
    void OnTryPlayWithVideo(const EraseTryPlayWithVideo& event);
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
    void OnWon(const NEraseRuntimeData& play, int playCount) override;
    static void UpdateUserAbility(const NEraseRuntimeData& play, int playCount);
};

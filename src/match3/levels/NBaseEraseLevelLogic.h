#pragma once

#include "core/bus/NLogicBase.h"
#include "events/explore/map/MapExploreEvents.h"
#include "home/main/PopTypes.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/LevelOrigin.h"

struct BankSavingState;
struct LevelRewards;

// The road of a level that costs hearts, from the player's wish to play it to the way home. Main, master and elite
// levels take it, and add what is their own.
class NBaseEraseLevelLogic : public NLogicBase {
    DESCRIBED(NBaseEraseLevelLogic, NLogicBase)

public:
    // --- For all modes ------------------------------------------------------------------------------------------
    // Behind a covered screen the play ends and the home takes its place; then its pop-ups of that moment come. After a
    // won level `levelId` is that level.
    static void GoBackToHome(NEraseEndReason reason, PopCondition popCondition, int levelId);
    static void GoBackToMap(NEraseEndReason reason, PopCondition popCondition, int levelId);  // of the exploration
    static void GoBackToHome(std::function<void()> onCovered, std::function<void()> onShown);
    static void GoBackToMap(EMapExploreContext context, std::function<void()> onCovered,
                            std::function<void()> onClosed);

    static void PopUp(PopCondition condition, int levelId);  // what is due at home after a level

    // Covers the screen; `onCovered` gets what shows it again.
    using Uncover = std::function<void()>;
    static void CoverScreen(const std::function<void(Uncover)>& onCovered, const std::function<void()>& onShown = {});

    // Covers the screen, ends the last play if it still runs, loads what the board shows, and starts the next.
    static void OpenPlay(NGameMode mode, const LevelPages& pages, bool endLastGame, std::function<void()> start);

    // The main page of a play whose board nobody sees.
    static LevelPlay PlayWithoutBoard(int levelId, const LevelPages& pages, std::shared_ptr<NEraseMapExtraData> extra,
                                      NGameMode mode);

    // Whatever becomes of the game now, the player gets this level.
    static void NoteWin(const NEraseRuntimeData& play);

    // --- With hearts --------------------------------------------------------------------------------------------
    bool PlayGame(int levelId, const std::vector<ReplaceBooster>& usedItems, const LevelPages& eraseMapDatas,
                  bool isUnLimitEnergy);

protected:
    void registerEvents() override;
    virtual NGameMode GameMode() const = 0;

    static void AskForEnergy(std::function<void()> play);
    void OpenStartDialog(int levelId);
    void OnPlayLevel(const ErasePlayLevel& event);

    // What a mode adds, at its place on the road.
    virtual void FillExtraData(int /*levelId*/, const NEraseMapData& /*page*/, NEraseMapExtraData& /*extra*/) {}
    virtual void OnWon(const NEraseRuntimeData& /*play*/, int /*playCount*/) {}  // before it is rewarded
    virtual void Leave(NEraseEndReason reason, PopCondition popCondition, int levelId);

    static bool isUnlimitEnergy;  // the level was entered with unlimited energy
    LevelOrigin _origin;

private:
    std::shared_ptr<NEraseMapExtraData> MakeExtraData(int levelId, const LevelPages& pages) const;
    void PayLeftLevel();
    void OnGameFinish(const EraseGameFinish& event);
    void OnLevelEnd(const EraseEndLevel& event);
    void GameSuccess(const LevelPlay& runtime);
    void GameFail(const LevelPlay& runtime, NEraseExitOption option);
    static std::optional<BankSavingState> FillPiggyBank(const LevelRewards& rewards);
    void ShowRewards(const LevelPlay& runtime, const LevelRewards& rewards, int lost);
};

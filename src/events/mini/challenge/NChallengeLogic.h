#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/challenge/ChallengeEvents.h"

class LoopedCallback;
class NGameDialogBase;
struct ChallengeChestOpened;
struct TryPopDialog;

// The weekly challenge: stages on a path, all of which share one stock of moves. Moves come back once the stock is
// empty, as long as the player is not near the end. A run follows the calendar; its record goes on where it was when it
// meets its own run again.
class NChallengeLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NChallengeLogic, NLogicBase)

public:
    bool IsAvaliable() const;  // the player may take part
    static bool CanChallengeContinue();
    std::string TimeLeft() const;  // until it ends, or until the next one begins
    int SecondsLeft() const;
    static void UpdateRedMark();
    static bool stepRecovered() { return _stepRecovered; }  // moves have come back, and the map hasn't shown it yet
    static void FinishStepRecoveredDisplay();

    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    bool IsEventSettling() const override;  // a chest was reached and not opened
    int CurrentEventId() const override;
    int CurrentRun() const override;
    void BeginSample() override;

private:
    void registerEvents() override;
    void DefineProperties();
    void ListenForPlay();

    // --- Its run ------------------------------------------------------------------------------------------------
    void OnLogin();
    void RefreshState();
    bool CheckChallengeState(NActivityState state);  // whether there is anything new
    void OpenNewChallenge(int runId, bool isNew);
    void Close();
    void OnPop(const TryPopDialog& event);

    // --- Moves --------------------------------------------------------------------------------------------------
    void UpdatePerSec();
    void OnCostStep(const ChallengeCostStep& event);
    void ChargeUnpaid();
    void TryStartStepRecovery();
    void OnBuyStep(const ChallengeBuyStep& event);
    void OnFlySteps(const ChallengeSyncStepWithAnim& event);

    // --- On the map ---------------------------------------------------------------------------------------------
    void OnEnter(const EnterChallenge& event);
    void ShowMap(const EnterChallenge& event, Ref<SceneObject> map);
    void OnCheckNew();
    void TryOpenNode(const NChallengeNode& node);
    void TellOfNodeAhead(const NChallengeNode& node);
    void OutOfMove();
    void NextPosition();
    void OnReset();

    // --- Chests, and the room that the first one opens --------------------------------------------------------------
    void OpenChest(int chestId);
    void OnChestOpened(const ChallengeChestOpened& event);
    void OnChestClosed(int chestId);

    static inline bool _stepRecovered = false;
    bool _isLoginFinished = false;
    bool _eventRoomOpened = false;  // the first chest is just opening it: the map takes no taps
    bool _defaultOpen = false;      // the feature was switched on from the start
    int _bundleUnloadTime = 0;      // local seconds; 0: never
    int sampleRun = -1;             // goes on whatever the calendar says
    Ref<LoopedCallback> _updatePerSec;
};

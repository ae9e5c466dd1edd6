#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/beatlevel/BeatLevelEvents.h"
#include "events/rewards/chests/NChestUtils.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/Payout.h"

struct TryPopDialog;

// The event for won levels: who wins some while it runs gets a chest for each of its steps. It opens and closes with
// its rows in the calendar, apart from the runs of new players and of those who are back after a long time, which end
// by themselves.
class NBeatLevelLogic : public NLogicBase, public IEventHandle, public IEraseStepCompHandler {
    DESCRIBED(NBeatLevelLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;

    // What the last win has brought. The player has it; its counters wait until it has flown to them at home.
    NChestUtils::Rewards TakeRewards() { return std::exchange(wonRewards, {}); }

    void BeginSample() override { BeginSample(31, 0), NotifyState(); }
    // For samples of its dialogs: this event runs, and the player has won so many levels in it.
    static void BeginSample(int eventId, int passNum);

private:
    void registerEvents() override;

    // --- Its run ------------------------------------------------------------------------------------------------
    void CheckState();  // as it stands in the calendar
    void CheckStateForLimitTime();
    void Open(int uniqueId, int eventId, bool isNew);
    void OpenLimitTime(int uniqueId, int eventId, int duration);
    void Close();
    void NotifyState();
    static bool IsOverCD(int eventId);
    static bool FixOldGroupStateIfNeed();  // it goes on although the calendar has moved
    bool TryOpenRegress(int eventId);

    // --- The player in it ---------------------------------------------------------------------------------------
    void OnWin(const BeatLevel& event);
    int Reward(int step);  // answers the chest

    // --- What pops up at home -----------------------------------------------------------------------------------
    void OnPop(const TryPopDialog& event);
    Ref<NGameDialogBase> Present();
    Ref<NGameDialogBase> FlyRewards();
    static Ref<NGameDialogBase> PresentLastFlowers();

    // --- In the dialogs of levels ---------------------------------------------------------------------------------
    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;

    NChestUtils::Rewards wonRewards;
    std::vector<Payout> payouts;
};

#pragma once

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"

class NGameDialogBase;
struct TryPopDialog;

// The first week: new players meet one timed event after the other, each for two days, and get a chest for the way. The
// calendar runs them as it does all others; until the last one is over it keeps back what clashes with them.
class NBeginnerEventLogic : public NLogicBase {
    DESCRIBED(NBeginnerEventLogic, NLogicBase)

public:
    Ref<NGameDialogBase> ShowBeginnerEventDialog(bool fromPopup);  // the path; none when it is open already
    void OpenCurrentBeginnerEventDetailDialog();                   // of the event that runs
    // Once the last event has begun: what is in the chest, granted. Empty before, and the next time.
    NChestUtils::Rewards ClaimReward();

private:
    void registerEvents() override;
    void OnPop(const TryPopDialog& event);
    TableRow<NTableBeginnerEvent> GetNextBeginnerEvent() const;
    void OpenBeginnerEvent(TableRow<NTableBeginnerEvent> row);
    void UpdateEventState();
    void CheckBeginnerFinished();

    bool isAtHome = false;  // all modules are awake, and tell which events there are
};

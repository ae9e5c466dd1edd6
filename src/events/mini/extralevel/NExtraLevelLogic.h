#pragma once

#include "core/time/NTimerManager.h"
#include "events/framework/NBaseEventLogic.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "userdata/mini/NExtraLevelData.h"

struct TryPopDialog;

// The sketchbook: eight extra levels in a row, a drawing for each, and chests on the way. They cost pencils. Who has
// none left begins again at the first level, and gets all of them back together.
class NExtraLevelLogic : public NBaseEventLogic<NExtraLevelData> {
    DESCRIBED(NExtraLevelLogic, NBaseEventLogic<NExtraLevelData>)

public:
    std::string ActivityTag() const override;
    Found<NExtraLevelData> EventData() const override;
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;

private:
    int _enterGameLevelIndex = 0;  // where the player stood when he began the last level
    Ref<LoopedCallback> _recoveryFullCallBack;

    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    bool OwesPlayer() const override;

    void OnEnter(const EnterExtraLevel& event);
    void OnCheckStart(const CheckStartExtraLevel& event);
    void OnBackToMainRoom(const ExtraLevelBackToMainRoom& event);
    void OnPop(const TryPopDialog& event);
    Ref<NGameDialogBase> PayOut();
    void StartRecovery();
    void CheckRecovery();
    void TryInitFaceEnergy();
};

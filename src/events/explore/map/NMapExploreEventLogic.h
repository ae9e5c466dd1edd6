#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/explore/NMapExploreEventData.h"

// The explored map: levels bring the energy with which the player goes on there.
class NMapExploreEventLogic : public NBaseEventLogic<NMapExploreEventData>, public IEraseStepCompHandler {
    DESCRIBED(NMapExploreEventLogic, NBaseEventLogic<NMapExploreEventData>)

public:
    std::string ActivityTag() const override;
    Found<NMapExploreEventData> EventData() const override;
    bool IsEventRunning() const override;
    bool BeginsRuns() const override { return false; }  // before there is a map to go to

private:
    void Init() override { NEraseStepHelper::Register(this); }

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};

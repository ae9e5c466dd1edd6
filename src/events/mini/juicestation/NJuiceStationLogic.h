#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/mini/juicestation/JuiceStationEvents.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/mini/NJuiceStationData.h"

// The juice station: levels bring fruit, with which the player fills orders.
class NJuiceStationLogic : public NBaseEventLogic<NJuiceStationData>, public IEraseStepCompHandler {
    DESCRIBED(NJuiceStationLogic, NBaseEventLogic<NJuiceStationData>)

public:
    std::string ActivityTag() const override;
    Found<NJuiceStationData> EventData() const override;
    bool IsEventRunning() const override;               // orders are left
    bool BeginsRuns() const override { return false; }  // before there is a place to make juice

private:
    void Init() override;
    void AddElement(const AddJuiceElement& event);

    bool IsEnable(NGameMode gameMode) override { return IsMainLevel(gameMode) && IsEventRunning(); }
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};

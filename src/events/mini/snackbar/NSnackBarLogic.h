#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/mini/NSnackBarEventData.h"

// The snack bar: levels bring materials, from which the player cooks.
class NSnackBarLogic : public NBaseEventLogic<NSnackBarEventData>, public IEraseStepCompHandler {
    DESCRIBED(NSnackBarLogic, NBaseEventLogic<NSnackBarEventData>)

public:
    std::string ActivityTag() const override;
    Found<NSnackBarEventData> EventData() const override;
    bool BeginsRuns() const override { return false; }  // before there is a place to cook

private:
    void Init() override;
    void RefreshEventStateAfterHandle() override;

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};

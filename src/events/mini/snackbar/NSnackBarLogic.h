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

private:
    void Init() override;
    // No run begins before there is a place to cook. One that the save brings along goes on.
    bool CheckBlockedOpenEvent(int, int, NActivityState) const override { return true; }
    void RefreshEventStateAfterHandle() override;

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};

#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "userdata/mini/NSnackBarEventData.h"

// The snack bar: levels bring materials, from which the player cooks.
class NSnackBarLogic : public NBaseEventLogic<NSnackBarEventData> {
    DESCRIBED(NSnackBarLogic, NBaseEventLogic<NSnackBarEventData>)

public:
    std::string ActivityTag() const override;
    Found<NSnackBarEventData> EventData() const override;

private:
    void Init() override;
    // No run begins before there is a place to cook. One that the save brings along goes on.
    bool CheckBlockedOpenEvent(int, int, NActivityState) const override { return true; }
    void RefreshEventStateAfterHandle() override;
};

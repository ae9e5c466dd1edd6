#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/mini/bakecake/BakeCakeEvents.h"
#include "userdata/mini/NBakeCakeEventData.h"

// The baking event: each level has a cake, which is the player's when he wins it with a full pot.
class NBakeCakeLogic : public NBaseEventLogic<NBakeCakeEventData> {
    DESCRIBED(NBakeCakeLogic, NBaseEventLogic<NBakeCakeEventData>)

public:
    std::string ActivityTag() const override;
    Found<NBakeCakeEventData> EventData() const override;

private:
    void Init() override;
    // No run begins before there is a place to bake. One that the save brings along goes on.
    bool CheckBlockedOpenEvent(int, int, NActivityState) const override { return true; }
    void OnCollectCake(const CollectCake& event);
};

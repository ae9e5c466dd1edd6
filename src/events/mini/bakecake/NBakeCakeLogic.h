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
    bool BeginsRuns() const override { return false; }  // before there is a place to bake

private:
    void Init() override;
    void OnCollectCake(const CollectCake& event);
};

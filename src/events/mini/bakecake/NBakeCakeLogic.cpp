#include "events/mini/bakecake/NBakeCakeLogic.h"

#include "analytics/EventRecords.h"
#include "engine/base/Log.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/bakecake/NBakeCakePoolHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBakeCakeLogic) {}

std::string NBakeCakeLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_BAKE_CAKE; }
Found<NBakeCakeEventData> NBakeCakeLogic::EventData() const { return InSave(&NUserData::BakeCakeData); }
void NBakeCakeLogic::Init() { Listen(&NBakeCakeLogic::OnCollectCake); }

void NBakeCakeLogic::OnCollectCake(const CollectCake& event) {
    auto& data = *EventData();
    data.PassLevel();
    NBakeCakePoolHelper::UpdateCakePool(false);
    LogInfo("<BakeCake> Collect Cake: `{0}'.", event.CakeId);
    data.ReceiveCake(event.CakeId, 1);
    Send(NGB_CakeGain{.addNum = 1,
                      .afterAdd = data.GetCakeCount(event.CakeId),
                      .flag = event.UUID,
                      .slot = NumberText(event.CakeId),
                      .eventId = QuotedId(data.EventId())});
    NBakeCakePoolHelper::TakeCake(event.CakeId);
    if (!NBakeCakePoolHelper::IsPoolEmpty()) return;
    LogInfo("<BakeCake> CakePool Empty! Refresh...");
    data.ClearPassNum();
    NBakeCakePoolHelper::InitPool();
}

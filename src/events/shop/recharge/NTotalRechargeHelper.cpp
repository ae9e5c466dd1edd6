#include "events/shop/recharge/NTotalRechargeHelper.h"

#include "events/framework/NActivityHelper.h"
#include "userdata/queries/Events.h"

TableRow<NTableEvent> NTotalRechargeHelper::CurrentEventEntry() {
    const int id = NActivityHelper::GetRunningActivitiesWithTag(NGameTableTools::EVENT_TYPE_TOTAL_RECHARGE);
    return NTableManager::GetEventByID(id);
}

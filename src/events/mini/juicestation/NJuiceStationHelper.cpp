#include "events/mini/juicestation/NJuiceStationHelper.h"

#include <algorithm>

#include "runtime/NGameRuntime.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NJuiceStationData.h"

std::vector<TableRow<NTableJuice>> NJuiceStationHelper::GetCurrentEventJuiceEntries() {
    std::vector<TableRow<NTableJuice>> orders;
    const int group = NGameRuntime::UserData()->JuiceStationData().EventParamId();
    for (const auto& order : NTableManager::GetJuice().entries())
        if (order.Group == group) orders.push_back(order);
    std::stable_sort(orders.begin(), orders.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return orders;
}

/*
 * Takes the event id from the player's juice data, reads that event's parameter as a group number
 * and returns the juice rows of this group.
 */
#include "events/mini/NJuiceStationHelper.h"

#include <algorithm>

#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NJuiceStationData.h"
#include "userdata/NUserData.h"

std::vector<TableRow<NTableJuice>> NJuiceStationHelper::GetCurrentEventJuiceEntries() {
    std::vector<TableRow<NTableJuice>> orders;
    const auto event = NTableManager::GetEventByID(NGameRuntime::UserData()->JuiceStationData().EventId());
    int group;
    // An unknown event, or a parameter that does not parse as a number, gives an empty list.
    if (!event || !ParseLooseNumber(event->EventParam, group)) return orders;
    for (const auto& order : NTableManager::GetJuice().entries())
        if (order.Group == group) orders.push_back(order);
    // Stable, so rows with equal Order keep the order they have in the table.
    std::stable_sort(orders.begin(), orders.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return orders;
}

#include "events/mini/juicestation/NJuiceStationHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NJuiceStationData.h"

struct Fruit {
    NElementName element;
    const char* name;
    int NTableGameConfig::Entry::*limit;  // of the stock: from there on levels bring no more
};
static constexpr Fruit fruits[] = {{NElementName::NORMAL_E, "red", &NTableGameConfig::Entry::JuiceRedLimit},
                                   {NElementName::NORMAL_A, "blue", &NTableGameConfig::Entry::JuiceBlueLimit},
                                   {NElementName::NORMAL_D, "green", &NTableGameConfig::Entry::JuiceGreenLimit}};

NJuiceStationData& NJuiceStationHelper::EventData() { return NGameRuntime::UserData()->JuiceStationData(); }

std::vector<TableRow<NTableJuice>> NJuiceStationHelper::GetCurrentEventJuiceEntries() {
    std::vector<TableRow<NTableJuice>> orders;
    const int group = EventData().EventParamId();
    for (const auto& order : NTableManager::GetJuice().entries())
        if (order.Group == group) orders.push_back(order);
    std::stable_sort(orders.begin(), orders.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return orders;
}

static bool IsAvailable(const NJuiceStationOrderData& order) {
    if (Contains(NJuiceStationHelper::EventData().CollectedOrderList(), order._id)) return false;
    const auto row = NTableManager::GetJuiceByID(order._id);
    const bool isTimed = order._startTime > 0 && row && row->LimitTime > 0;
    return !isTimed || NTimeUtils::TotalSeconds(NTimeUtils::GetNormalRefreshTime()) - order._startTime < row->LimitTime;
}

bool NJuiceStationHelper::IsEventPlayable() {
    const auto& data = std::as_const(EventData());
    return data.State() == EventState::Open && std::ranges::any_of(data.OrderList(), IsAvailable);
}

// What levels bring --------------------------------------------------------------------------------------------------

std::vector<NElementName> NJuiceStationHelper::GetCollectibleElements() {
    const auto config = NGameRuntime::GameConfig();
    std::vector<NElementName> elements;
    for (const Fruit& fruit : fruits)
        if (EventData().ElementNumMap().Get(fruit.name) < (*config).*fruit.limit) elements.push_back(fruit.element);
    return elements;
}

NJuiceStationHelper::ElementCounts NJuiceStationHelper::SortCollectedElements(const ElementCounts& counts) {
    ElementCounts sorted;
    for (const Fruit& fruit : fruits)
        if (const auto count = counts.Find(fruit.element)) sorted.Add(fruit.element, *count);
    return sorted;
}

std::string NJuiceStationHelper::NameOf(NElementName element) {
    const auto fruit = std::ranges::find(fruits, element, &Fruit::element);
    return fruit == std::end(fruits) ? "" : fruit->name;
}

std::string NJuiceStationHelper::GetBundlePath() { return NEventHelper::GetBundlePath(EventData().EventId()); }
std::string NJuiceStationHelper::GetElementIconPath(NElementName element) {
    return GetBundlePath() + "/UI/" + NameOf(element) + "_juice_station_common";
}

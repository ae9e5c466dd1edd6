#include "events/mini/juicestation/NJuiceStationHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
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

static bool IsAvailable(const NJuiceStationOrderData& order) {
    if (Contains(NGameRuntime::UserData()->JuiceStationData().CollectedOrderList(), order._id)) return false;
    const auto row = NTableManager::GetJuiceByID(order._id);
    const bool isTimed = order._startTime > 0 && row && row->LimitTime > 0;
    return !isTimed || NTimeUtils::TotalSeconds(NTimeUtils::GetNormalRefreshTime()) - order._startTime < row->LimitTime;
}

bool NJuiceStationHelper::IsEventPlayable() {
    const auto& data = std::as_const(NGameRuntime::UserData()->JuiceStationData());
    return data.State() == EventState::Open && std::ranges::any_of(data.OrderList(), IsAvailable);
}

std::vector<NElementName> NJuiceStationHelper::GetCollectibleElements() {
    const auto config = NGameRuntime::GameConfig();
    const auto& stock = NGameRuntime::UserData()->JuiceStationData().ElementNumMap();
    std::vector<NElementName> elements;
    const auto add = [&](const char* colour, NElementName element, int limit) {
        if (stock.Get(colour) < limit) elements.push_back(element);
    };
    add("red", NElementName::NORMAL_E, config->JuiceRedLimit);
    add("blue", NElementName::NORMAL_A, config->JuiceBlueLimit);
    add("green", NElementName::NORMAL_D, config->JuiceGreenLimit);
    return elements;
}

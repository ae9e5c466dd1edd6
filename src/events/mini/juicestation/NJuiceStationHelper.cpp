/*
 * Answers what the juice station's screens and logic ask about fruit, orders, points and stories,
 * working each answer out anew from the save and the config tables. Nothing is cached here, so an
 * answer holds only until the save or the clock changes. The shown orders are the hub:
 * OngoingOrderList picks them, and the fruit needed, the clocks to start and whether juice can be
 * made all follow from it. StartClocks is the one function here that itself changes the save,
 * though EventData, OngoingOrderList and FindOrder hand out access through which callers can.
 */
#include "events/mini/juicestation/NJuiceStationHelper.h"

#include <algorithm>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NJuiceStationData.h"
#include "userdata/queries/Tasks.h"

struct Fruit {
    NElementName element;
    const char* name;
    int NTableGameConfig::Entry::*forJuice;
    int NTableGameConfig::Entry::*limit;
};
// One row per fruit, in the same order as elementNames. The name is the key in the save, and the
// last two members point to the fruit's columns in the game config.
static constexpr Fruit fruits[] = {
    {NElementName::NORMAL_E, "red", &NTableGameConfig::Entry::JuiceOrderRed, &NTableGameConfig::Entry::JuiceRedLimit},
    {NElementName::NORMAL_A, "blue", &NTableGameConfig::Entry::JuiceOrderBlue,
     &NTableGameConfig::Entry::JuiceBlueLimit},
    {NElementName::NORMAL_D, "green", &NTableGameConfig::Entry::JuiceOrderGreen,
     &NTableGameConfig::Entry::JuiceGreenLimit}};

NJuiceStationData& NJuiceStationHelper::EventData() { return NGameRuntime::UserData()->JuiceStationData(); }
static const NJuiceStationData& Data() { return NJuiceStationHelper::EventData(); }

// On the clock by which orders begin.
static int Now() { return static_cast<int>(NTimeUtils::TotalSeconds(NTimeUtils::GetNormalRefreshTime())); }

bool NJuiceStationHelper::IsEventOpen() { return Data().State() == EventState::Open; }
std::string NJuiceStationHelper::GetBundlePath() { return NEventHelper::GetBundlePath(Data().EventId()); }

// Fruit --------------------------------------------------------------------------------------------------------------

static int ConfigOf(std::string_view name, int NTableGameConfig::Entry::*Fruit::*column) {
    // The column is a pointer to a member that is itself a pointer to a member: &Fruit::limit with
    // "blue" leads to JuiceBlueLimit and then to its value in the config.
    for (const Fruit& fruit : fruits)
        if (fruit.name == name) return (*NGameRuntime::GameConfig()).*(fruit.*column);
    LogError("<JuiceStation> Cannot Find Requirement for Element `{0}'!", name);
    // An unknown name gives 0, so whoever divides by the requirement has to test for it first.
    return 0;
}
int NJuiceStationHelper::GetJuiceElementRequirement(std::string_view name) { return ConfigOf(name, &Fruit::forJuice); }
int NJuiceStationHelper::GetElementCollectLimit(std::string_view name) { return ConfigOf(name, &Fruit::limit); }

std::vector<NElementName> NJuiceStationHelper::GetCollectibleElements() {
    std::vector<NElementName> elements;
    // A stock that is exactly at its limit has no more room.
    for (const Fruit& fruit : fruits)
        if (Data().ElementNumMap().Get(fruit.name) < GetElementCollectLimit(fruit.name))
            elements.push_back(fruit.element);
    return elements;
}

NJuiceStationHelper::ElementCounts NJuiceStationHelper::SortCollectedElements(const ElementCounts& counts) {
    ElementCounts sorted;
    // Walking the table instead of the counts gives the result the table's order and drops
    // whatever is no fruit.
    for (const Fruit& fruit : fruits)
        if (const auto count = counts.Find(fruit.element)) sorted.Add(fruit.element, *count);
    return sorted;
}

std::string NJuiceStationHelper::NameOf(NElementName element) {
    const auto fruit = std::ranges::find(fruits, element, &Fruit::element);
    return fruit == std::end(fruits) ? "" : fruit->name;
}

std::string NJuiceStationHelper::GetElementIconPath(NElementName element) {
    return GetBundlePath() + "/UI/" + NameOf(element) + "_juice_station_common";
}

// Orders -------------------------------------------------------------------------------------------------------------

std::vector<TableRow<NTableJuice>> NJuiceStationHelper::GetCurrentEventJuiceEntries() {
    std::vector<TableRow<NTableJuice>> orders;
    const int group = Data().EventParamId();
    for (const auto& order : NTableManager::GetJuice().entries())
        if (order.Group == group) orders.push_back(order);
    // Rows with the same Order keep their order in the table.
    std::stable_sort(orders.begin(), orders.end(), [](const auto& a, const auto& b) { return a->Order < b->Order; });
    return orders;
}

bool NJuiceStationHelper::IsOrderCollected(int orderId) { return Contains(Data().CollectedOrderList(), orderId); }

static bool IsAvailable(const NJuiceStationOrderData& order) {
    if (NJuiceStationHelper::IsOrderCollected(order._id)) return false;
    const auto row = NTableManager::GetJuiceByID(order._id);
    // A limited order whose clock has not started yet cannot run out. Once started at 1000 with a
    // limit of 3600, it is available up to 4599 and gone at 4600.
    const bool isTimed = order._startTime > 0 && row && row->LimitTime > 0;
    return !isTimed || Now() - order._startTime < row->LimitTime;
}

// Orders that have run out count as done just like collected ones, and an empty list is completed
// too.
bool NJuiceStationHelper::IsEventCompleted() { return std::ranges::none_of(Data().OrderList(), IsAvailable); }

NJuiceStationHelper::Orders NJuiceStationHelper::OngoingOrderList() {
    Orders shown;
    // The first three available orders in the save are picked before the sorting, so that only
    // decides their places. The result refers to the orders in the save itself, and filling one
    // through it changes the save.
    for (NJuiceStationOrderData& order : EventData().OrderList())
        if (shown.size() < DisplayOrderNum && IsAvailable(order)) shown.push_back(&order);
    // False sorts before true, so orders with a running clock come first, then the lower ids: 4
    // and 5 without a clock and 7 with one become 7, 4, 5.
    std::ranges::stable_sort(shown, {},
                             [](const auto& order) { return std::pair(order->_startTime == 0, order->_id); });
    return shown;
}

Found<NJuiceStationOrderData> NJuiceStationHelper::FindOrder(int orderId) {
    auto& orders = EventData().OrderList();
    const auto order = std::ranges::find(orders, orderId, &NJuiceStationOrderData::_id);
    return order == orders.end() ? nullptr : &*order;
}

void NJuiceStationHelper::StartClocks() {
    for (const auto& order : OngoingOrderList()) {
        const auto row = NTableManager::GetJuiceByID(order->_id);
        // A clock that runs is left alone, so calling this again gives no order more time.
        if (!row || row->LimitTime < 1 || order->_startTime > 0) continue;
        order->StartNow();
        NGameRuntime::UserData()->NotifyDataChange();
    }
}

int NJuiceStationHelper::OngoingOrderRequirement(std::string_view name) {
    int juices = 0;
    // Two orders that lack 2 and 1 juices, at 5 fruit for each juice, need 15.
    for (const auto& order : OngoingOrderList()) juices += std::max(order->_leftMap.Get(name), 0);
    return juices * GetJuiceElementRequirement(name);
}

bool NJuiceStationHelper::CanMakeJuice() {
    // One kind with enough for a single juice will do. With a requirement of 0 the need is 0 as
    // well, so such a fruit never passes.
    return std::ranges::any_of(elementNames, [](const char* name) {
        return OngoingOrderRequirement(name) > 0 &&
               Data().ElementNumMap().Get(name) >= GetJuiceElementRequirement(name);
    });
}

int NJuiceStationHelper::GetOrderCountdown(const NJuiceStationOrderData& order) {
    const auto row = NTableManager::GetJuiceByID(order._id);
    // Below 0 once the time is over: started at 1000 with a limit of 3600, at 4700 it gives -100.
    // Who shows it has to clamp it.
    return order._startTime < 1 || !row ? 0 : order._startTime + row->LimitTime - Now();
}

// Points and their chests --------------------------------------------------------------------------------------------

std::vector<TableRow<NTableCumulativeReward>> NJuiceStationHelper::GetJuiceRewardEntries() {
    auto chests = NGameTableTools::GetCumulativeRewardItems("juice");
    // GetMaxScore takes the last chest as the highest, so the order must be ascending.
    std::ranges::stable_sort(chests, {}, [](const auto& chest) { return +chest->ActivityNum; });
    return chests;
}

int NJuiceStationHelper::GetMaxScore() {
    const auto chests = GetJuiceRewardEntries();
    // Without chests it is 1 and not 0, so that it can serve as a divisor.
    return chests.empty() ? 1 : chests.back()->ActivityNum;
}

int NJuiceStationHelper::GetCurrentScore() {
    int score = 0;
    // The points are not stored but summed from the collected orders, so collecting one raises the
    // score at once. Orders that pay coins or gems add nothing.
    for (const int id : Data().CollectedOrderList()) {
        const auto row = NTableManager::GetJuiceByID(id);
        if (!row) LogError("<JuiceStation> Cannot Find Entry for `{0}'!", id);
        if (row && row->RewardType == static_cast<int>(RewardType::Score)) score += row->RewardScore;
    }
    return score;
}

// Stories ------------------------------------------------------------------------------------------------------------

bool NJuiceStationHelper::IsShowFinishStory() {
    return IsEventCompleted() && NEventHelper::IsStoryDue(Data().EventId(), StoryTiming::Finish);
}

bool NJuiceStationHelper::IsShowCloseStory() {
    // A day later nobody would know what it is about.
    return Now() < Data().RecentEventEndTime() + GameUtils::ONE_DAY && Data().State() == EventState::Close &&
           Data().IsRealClose() && !IsEventCompleted() && NEventHelper::IsStoryDue(Data().EventId(), StoryTiming::End);
}

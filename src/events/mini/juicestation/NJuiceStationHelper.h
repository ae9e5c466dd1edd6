#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "engine/base/Found.h"
#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

class NJuiceStationData;
struct NJuiceStationOrderData;

// The juice station: its run, its stock of fruit and its orders.
class NJuiceStationHelper {
public:
    using ElementCounts = OrderedMap<NElementName, int>;

    static constexpr const char* PointTipPopKey = "Juice_Point_Tip_Popup";  // 1: he knows that there is no more room
    static constexpr const char* HelpPopKey = "Juice_Help_Popup";           // 1: the help has opened by itself
    static constexpr int DisplayOrderNum = 3;
    NESTED_ENUM(RewardType, None, Score, Coin, Gem)  // REWARD_TYPE of an order

    static NJuiceStationData& EventData();
    static bool IsEventOpen();
    static bool IsEventCompleted();  // no order is left
    static bool IsEventPlayable() { return IsEventOpen() && !IsEventCompleted(); }
    static std::string GetBundlePath();  // the folder of the event's own files; "": it has none

    // --- Fruit, by its name in the save -------------------------------------------------------------------------
    static constexpr std::array<const char*, 3> elementNames{"red", "blue", "green"};  // always in this order
    static std::string NameOf(NElementName element);                                   // "": it is no fruit
    static std::string GetElementIconPath(NElementName element);
    static int GetJuiceElementRequirement(std::string_view name);  // for one juice; 0: none can be made
    static int GetElementCollectLimit(std::string_view name);      // of the stock: from there on levels bring no more
    static bool CanCollectElement() { return !GetCollectibleElements().empty(); }
    static std::vector<NElementName> GetCollectibleElements();                // of which there is still room for more
    static ElementCounts SortCollectedElements(const ElementCounts& counts);  // the fruit among the counted pieces

    // --- Orders -------------------------------------------------------------------------------------------------
    using Orders = std::vector<Found<NJuiceStationOrderData>>;
    static std::vector<TableRow<NTableJuice>> GetCurrentEventJuiceEntries();  // those of the run, in their order
    static Orders OngoingOrderList();                                         // those that are shown; keep their ids
    static Found<NJuiceStationOrderData> FindOrder(int orderId);  // none once there is another run, or another save
    static void StartClocks();                                    // of shown orders that are in a hurry
    static int OngoingOrderRequirement(std::string_view name);    // fruit for the shown orders
    static bool CanMakeJuice();
    static bool IsOrderCollected(int orderId);
    static int GetOrderCountdown(const NJuiceStationOrderData& order);  // seconds; 0: its clock stands

    // --- Points and their chests --------------------------------------------------------------------------------
    static std::vector<TableRow<NTableCumulativeReward>> GetJuiceRewardEntries();  // by their points
    static int GetCurrentScore();
    static int GetMaxScore();

    // --- Stories that are still to be told ----------------------------------------------------------------------
    static bool IsShowFinishStory();  // all orders are filled
    static bool IsShowCloseStory();   // the time was up before
};

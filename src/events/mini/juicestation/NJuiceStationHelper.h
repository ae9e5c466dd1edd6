#pragma once

#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

class NJuiceStationData;

// The juice station.
class NJuiceStationHelper {
public:
    using ElementCounts = OrderedMap<NElementName, int>;

    static NJuiceStationData& EventData();
    static bool IsEventPlayable();                                            // it is open, and orders are left
    static std::vector<NElementName> GetCollectibleElements();                // of which there is still room for more
    static std::vector<TableRow<NTableJuice>> GetCurrentEventJuiceEntries();  // the orders of the run, in their order

    // The fruit among the counted pieces, in the order in which the station always shows it.
    static ElementCounts SortCollectedElements(const ElementCounts& counts);
    static std::string NameOf(NElementName element);  // "red", "blue" or "green", as in the save; "": it is no fruit
    static std::string GetElementIconPath(NElementName element);
    static std::string GetBundlePath();  // the folder of the event's own files; "": it has none
};
